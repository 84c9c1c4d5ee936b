/*
 * Sets up a hero who throws fire as a small form and whose skills turn him into a dragon of two by
 * two cells. The skill picks a victim with room around it, pays HP, flies there, lands on the
 * square, brings back whoever was thrown off and breathes fire around himself. transform and
 * unTransform switch size, look, flags and the board's wideBlocks together. doPassivOnTeamReady
 * counts down the turns until he shrinks again.
 */
#include "Classes/InGame/Block/Hero/20.Ragoon/HeroRagoon.h"

#include <algorithm>

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kBabyMotions[]{{"idle", "idle"}, {"idle1", "idle1"}, {"idle2", "idle2"}};
constexpr HeroLook::Motion kDragonMotions[]{
    {"idle", "y_dragon_idle"},        {"idle1", "y_dragon_idle2"},
    {"idle2", "y_dragon_idle2"},      {"damaged", "y_dragon_damaged"},
    {"landing", "y_dragon_fly_down"}, {"flying", "y_dragon_flying"},
    {"jumping", "y_dragon_jump"},     {"sk", "y_dragon_sk"},
};
constexpr HeroLook kDragon{.id = 20, .more = kDragonMotions};

constexpr const char *kTouchdown = "SE/action_dragon_sk2_landing.mp3", *kFire = "SE/action_dragon_sk1_firebeam.mp3";

// Slides him into his cell after a short pause. The weak reference allows for the node going away
// during it.
Act stepInto(Weak<Node> body, Vec2 cell) {
    co_await wait(0.4f);
    co_await moveTo(body, cell, 0.3f);
}

bool isWide(const BoardCell* cell) {
    return cell->block && cell->block->isWideBlock();
}

/// Whoever is wide and gives way needs as much room elsewhere.
bool leavesRoom(const Cells& square) {
    // An empty square also returns here, so front() below always has a cell. A wide unit's new
    // place must avoid both the square itself and the cells of other wide units.
    if (std::none_of(square.begin(), square.end(), isWide)) return true;
    const auto isFree = [&square](const BoardCell* cell) { return !isWide(cell) && !contains(square, cell); };
    return !wideLandings(*square.front()->board, isFree).empty();
}

/// Where he can land on a unit. Empty without room.
Cells landingOn(BoardCell* cell) {
    // Takes the first square that leaves room. Its first cell matters to the callers, who use it
    // as the corner he lands on.
    const std::vector<Cells> squares = squaresWith(cell);
    const auto square = std::find_if(squares.begin(), squares.end(), leavesRoom);
    return square == squares.end() ? Cells{} : *square;
}

}  // namespace

constexpr HeroLook HeroRagoon::kLook{.id = 20,
                                     .attack = {"attack", "attack", "attack", "attack", "attack"},
                                     .more = kBabyMotions,
                                     .hurt = "SE/cha_020_ragoon_hurt.mp3",
                                     .pick = "SE/cha_020_ragoon_pick.mp3",
                                     .sheets = "_fx_01 common_fx_a_04 common_fx_a_05 common_fx_a_02 common_fx_a_06",
                                     .sounds =
                                         "action_dragon_sk2_landing action_dragon_sk1_firebeam action_hero_bomber_boom "
                                         "_ragoon_sk_dragonstart _ragoon_sk_flying action_dragon_sk1_get_fire"};

// --- his two forms ---

void HeroRagoon::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillRagoonAttack, SkillRagoonSkill, SkillRagoonSuperSkill>();
}

void HeroRagoon::transform() {
    // The turn of the change counts as the first. With sk(1) at 3 this holds 2: his next turn
    // makes it 1, the one after makes it 0 and he shrinks. It must start at 1 or more, since zero
    // is tested after the countdown.
    turnsLeft_ = static_cast<int>(sk(1) - 1);
    // The board cell has to be cleared before the size changes and set after it, so that he leaves
    // the cells he held and takes those he now covers. flyTo and unTransform both keep to this
    // order.
    width = height = 2;
    defaultFacing = Facing::Left;
    wear(kDragon);
    readTargetFlags({"HeroTransform", typeId});
    // Set after readTargetFlags, so that the flags read there can't undo it.
    untargetable = skipShuffle = true;
    attackTimes = 0;
    hideHPBar();
    currentBoard()->wideBlocks.push_back(this);
}

void HeroRagoon::unTransform() {
    // A second call does nothing, because width and height are back to 1 by then.
    if (!isWideBlock()) return;
    BoardCell* cell = anchor ? anchor : prevAnchor;  // a room can end before he is back on the board
    clearBoardCell();
    width = height = 1;
    setBoardCell(cell);
    initAnimation();
    wear(kLook);
    readTargetFlags({stage().isAdventure() ? "HeroAdventure" : "Hero", typeId});
    untargetable = false;
    // Undoes the entry made by transform, which would otherwise keep listing him as wide.
    std::erase(cell->board->wideBlocks, this);

    playFx(kTouchdown);
    EffectCS::once("common_fx_a_04", "dragon_smoke_back", cell->board->layer(Layer::Fx), cell->position + kHalfCell);
    // He starts half a cell off, and stepInto then moves him to the cell's own position.
    node->position = cell->position + kHalfCell;
    node->run(stepInto(node, cell->position));
    toIdle();
    showHPBar();
    showAIPlatform();
    if (teams().isPlayerTurnNow()) hidePlatForm();
}

float HeroRagoon::doPassivOnTeamReady() {
    if (!isWideBlock() || !isOurTurn()) return 0;
    // Only his own side's turns count, and only while he is a dragon.
    if (--turnsLeft_ == 0) unTransform();
    return 1;
}

void HeroRagoon::comboReady() {
    if (!isWideBlock()) BlockChar::comboReady();
}

void HeroRagoon::updateAttackTimes() {
    // As a dragon he keeps the 0 attacks that transform gave him.
    if (!isWideBlock()) BlockChar::updateAttackTimes();
}

void HeroRagoon::onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    // He can be wide without an anchor, between leaving his old cell and landing, and there is
    // then no place to show the strike.
    if (isWideBlock() && anchor) showStrike("common_fx_a_05/shield_fx_dead", *anchor);
    BlockChar::onHit(attacker, cell, damage, kind);
}

// --- the attack ---

Act SkillRagoonAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx(kFire);
    Node* fire = fxLoop("cha_020_fx_01/ragoon_sk_fx", here(), {.turn = Left});
    leavePuffs(fire, {.folder = "cha_020_fx_01", .name = "ragoon_sk_smoke_fx", .scatter = 11});
    // The blast waits for the fire to arrive, 0.7 seconds after it sets off.
    co_await fly(fire, target->position, {.seconds = 0.7f, .height = 300, .ease = easeIn(1.3f), .spin = 180});
    playFx("SE/action_hero_bomber_boom.mp3");
    co_await detonate(target);
    fx("common_fx_a_02/atk_wave_fx", target, {.z = 4});
    co_await wait(0.7f);
}

// --- the flight ---

SkillRagoonSkill::SkillRagoonSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    const Area enemies = targets([owner](const BlockBase& unit) {
        // A boss counts without a look at its team or attackable; others need a team, must be
        // attackable and must not be allies.
        return unit.isBoss() || (unit.team && unit.attackable && !owner->isAlly(&unit));
    });
    // The lambda keeps its own copy of enemies, because it is called after this constructor has
    // ended.
    area = [enemies](BoardCell* from) {
        Cells cells = enemies(from);
        // Drops the units he has no room to land on, so that act finds a square for whichever
        // target it picks.
        std::erase_if(cells, [](const BoardCell* cell) { return landingOn(cell->block->anchor).empty(); });
        return cells;
    };
}

int SkillRagoonSkill::strength() const {
    return isSuper() ? raised(power, owner->sk(2)) : power;
}

Act SkillRagoonSkill::act(BoardCell*) {
    // Minions only where nobody leads them.
    const Units enemies = unitsOn(getAttackArea(here()));
    Units leaders = enemies;
    std::erase_if(leaders, [](const BlockBase* unit) { return !unit->isHero() && !unit->isBoss(); });
    const BlockBase* target = weakestOf(leaders.empty() ? enemies : leaders);
    // Without a target the skill ends before payHp, so it costs nothing.
    if (!target) co_return;
    const Cells square = landingOn(target->anchor);
    payHp();
    // The damage is fixed before he takes off and changes; the fire at the end works out its own.
    const int damage = damageOver(square, strength());
    co_await takeOff();
    showAttackedTargets(square);
    co_await flyTo(square.front());
    land(square, damage);
    co_await bringOthersBack();
    co_await wait(0.4f);
    co_await breatheFire();
}

/// Never his last HP: below the floor he even gains some.
void SkillRagoonSkill::payHp() {
    // If the cost comes to 300 HP and the floor to 100, then 800 HP become 500, 350 become 100,
    // and 60 rise to 100.
    owner->hp = std::max(owner->hp - owner->hpShare(owner->sk(3)), owner->hpShare(owner->sk(4)));
    owner->updateHpBar();
}

Act SkillRagoonSkill::takeOff() {
    owner->setVisible(false);
    // Stays in the effect layer throughout the flight; land puts him back with addToLayer.
    owner->addToEffectLayer();
    owner->hidePlatForm();
    playFx("SE/cha_020_ragoon_sk_dragonstart.mp3");
    fx("common_fx_a_04/dragon_smoke_back_small", here());
    // Shield, lasting damage and seals are dropped before the change, so the dragon doesn't take
    // them along.
    owner->shieldOff();
    owner->dots.clear();
    owner->seals.clear();
    co_await wait(isSuper() ? 0.2f : 0.5f);
}

Act SkillRagoonSkill::flyTo(BoardCell* corner) {
    const Weak<Node> body = owner->node;
    owner->setDirection(corner);
    // Reads here() while he still stands on his cell, which the next line clears.
    body->position = here()->position - kHalfCell;
    owner->clearBoardCell();
    owner->transform();
    corner = owner->footprint(corner).front();  // where he is drawn, whichever way blocks fall
    AODInfo::checkAODState();

    owner->playAni("jumping");
    co_await moveBy(body, {0, 50}, 0.3f, easeOut(1.3f));
    co_await wait(0.2f);
    owner->playAni("flying");
    playFx("SE/cha_020_ragoon_sk_flying.mp3");
    // The goal is absolute, so the 50 gained by the jump don't add up. He stops 200 above the
    // corner, and the landing takes off exactly those 200.
    co_await moveTo(body, corner->position + Vec2{0, 200}, 0.6f, easeInOut(0.5f));
    owner->playAni("landing");
    co_await moveBy(body, {0, -200}, 0.3f, easeIn(4));
    playFx(kTouchdown);
    fx("common_fx_a_04/dragon_smoke_back", corner, {.shift = kHalfCell});
    co_await wait(0.3f);
}

/// Blocks break below him; others who survive it fly off the board.
void SkillRagoonSkill::land(const Cells& square, int damage) {
    const BoardCell& corner = *square.front();
    for (BoardCell* cell : square) {
        hitEach(*owner, {cell}, damage);
        if (clearCell(cell)) continue;
        // Cells in the corner's column or left of it throw to the left, the others to the right.
        // With the corner at x 3, a block at x 4 flies right.
        board().throwOff(cell->block, cell->x <= corner.x ? -1 : 1, cell->y > corner.y ? 1.5f : 1);
    }
    hideAttackedTargets();
    // Comes after the loop, when the four cells have been cleared or their blocks thrown off.
    owner->setBoardCell(square.front());
    owner->addToLayer();
    owner->toIdle();
    owner->showAIPlatform();
}

/// First off, first back. Whoever gives way to a wide one comes last.
Act SkillRagoonSkill::bringOthersBack() {
    // align and spawn both get this by pointer and can change it. The wait below covers the time
    // they leave in it.
    float longest = 0.5f;
    board().maskOn();
    board().align(&longest);
    board().spawn(&longest);
    co_await wait(longest + 0.2f);
    // A reference to the board's own list, not a copy: putBack has to take the front unit out of
    // it for the loop to end.
    for (const Units& away = board().randomRespawnList; !away.empty(); co_await wait(0.3f)) {
        board().putBack(away.front(), board().drawLanding(*away.front()));
    }
}

/// A multi-shot counts as he breathes in, and again as he breathes out.
Act SkillRagoonSkill::breatheFire() {
    AODInfo::checkAODState();
    Cells cells;
    for (const auto& [x, y] : kRowRing) {
        // Neighbours beyond the border come back as null and are left out, so at an edge the ring
        // is smaller.
        if (BoardCell* cell = board().getCell(owner->anchor->x + x, owner->anchor->y + y)) cells.push_back(cell);
    }
    // The result isn't used; the call is there for the multi-shot count. The damage is worked out
    // anew below, after that count.
    damageOver(cells, strength());
    playThenIdle("sk");
    playFx(kFire);
    co_await wait(0.3f);
    const int damage = damageOver(cells, strength());
    showAttackedTargets(cells);
    for (size_t i = 0; i < cells.size(); ++i) {
        Node* flame = fxLoop("common_fx_a_06/ex_fx", cells[i]);
        // The looping flame needs this to go away. It runs on the flame itself, so the loop
        // doesn't wait for it.
        flame->run(after(0.8f, [flame] { flame->remove(); }));
        playFx("SE/action_dragon_sk1_get_fire.mp3", 10);
        hitEach(*owner, {cells[i]}, damage);
        // Twelve cells make six pauses, 0.3 seconds in all.
        if (i % 2) co_await wait(0.05f);  // two at a time
    }
    co_await wait(0.2f);
}

}  // namespace RV
