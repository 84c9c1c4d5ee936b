/*
 * Shuts a hero into a cube, takes its thrower off the board, and brings both back on a later turn.
 * The skill's act() throws the cube and hands its target to box(), which keeps the hero in boxed_
 * and the healing share in healing_. When his side's turn comes, doPassivOnTeamReady() starts
 * open(), which throws the cube to a drawn cell, sets him down there through comeBack() and frees
 * the hero through release(). The end of the room takes the same steps at once, without the throw.
 * boxed_ is weak, so it is tested before each use.
 */
#include "Classes/InGame/Block/Hero/56.MrGreen/HeroMrGreen.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

constexpr const char* kGreenCube = "GREEN_CUBE";
constexpr const char *kVanish = "SE/cha_056_sk_start.mp3", *kCatch = "SE/cha_056_sk_atk.mp3",
                     *kStrike = "SE/cha_056_attack_se.mp3";

void show(const char* name, const BoardCell& at, Vec2 shift = {}) {
    EffectCS::once("cha_056_fx_01", name, at.board->layer(Layer::Fx), at.position + shift);
}

// The flight lasts one second on its own and this returns at once, so the callers time their next
// steps with waits.
void throwBox(const BoardCell& from, Vec2 target) {
    Node* box =
        EffectCS::create("cha_056", "box_rotation", from.board->layer(Layer::Fx), from.position + Vec2{0, kCell});
    box->rotation = 180;
    leavePuffs(box, {.folder = "cha_056_fx_01", .name = "sk_water"});
    from.board->run(fly(box, target, {.seconds = 1, .height = 500, .ease = easeIn(1.6f), .spin = 180}));
}

void showHitOnCube(Weak<Node> cube) {
    cube->visible = false;
    // The cube may be removed while the damage animation still plays, so the weak pointer is
    // tested again here.
    const auto showAgain = [cube] {
        if (cube) cube->visible = true;
    };
    EffectCS::once("cha_056", "damaged_box", cube->parent(), showAgain)->scale = {0.75f, 0.75f};
}

void putInCube(BlockChar& unit) {
    // These two flags are turned back in release(), while takeOutOfCube() only undoes the looks.
    // In between, the hero is seen at full size but is still switched off.
    unit.enabled = false;
    unit.untargetable = true;
    unit.attackTimes = 0;
    unit.toIdle();
    if (unit.visual) unit.visual->stopActs();
    unit.hideHPBar();
    unit.node->scale = {0.5f, 0.5f};
    Node* cube = EffectCS::create("cha_056", "box_idle", unit.node, {-kCell / 4, -0.2f * kCell});
    cube->setZ(10);
    cube->name = kGreenCube;
    cube->scale = {1.5f, 1.5f};
    unit.shell = [cube = Weak<Node>(cube)] { showHitOnCube(cube); };
}

void takeOutOfCube(BlockChar& unit) {
    // The shell goes first, because its function touches the cube without testing it.
    unit.shell = {};
    if (Node* cube = unit.node->child(kGreenCube)) cube->remove();
    unit.node->scale = {1, 1};
    unit.showHPBar();
}

}  // namespace

constexpr HeroLook HeroMrGreen::kLook{.id = 56,
                                      .attack = {"attack_03", "attack_02", "attack_01", "attack_01", "attack_02"},
                                      .hurt = "SE/cha_056_hurt.mp3",
                                      .pick = "SE/cha_056_pick.mp3"};

void HeroMrGreen::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillMrGreenAttack, SkillMrGreenSkill, SkillMrGreenSuperSkill>();
}

/// A boxed ally is none of its side until the cube opens.
void HeroMrGreen::box(BlockChar& unit, float healing) {
    if (isAlly(&unit)) {
        unit.dots.clear();
        unit.seals.clear();
        unit.resetCombo();
        unit.team->removeUnit(&unit);
    }
    putInCube(unit);
    boxed_ = &unit;
    healing_ = healing;
    node->visible = false;
    clearBoardCell();
    currentBoard()->addToInvisibleBlocks(this);
}

float HeroMrGreen::doPassivOnTeamReady() {
    if (!isOurTurn()) return 0;
    // While he is away he has no cell. If no cell can be drawn either, nothing is started and he
    // is still away when this is asked again.
    if (!anchor) {
        if (BoardCell* landing = drawCell(currentBoard()->getColorBlockOrEmptyCells())) {
            currentBoard()->hold(open(landing));
        }
    }
    // Both acts start together. open() waits 0.4 + 0.5 + 1.4 = 2.3 seconds before it sets him
    // down, and sharePoints() waits 2.5, so the points come after the landing.
    currentBoard()->hold(sharePoints());
    return 4;
}

Act HeroMrGreen::open(BoardCell* landing) {
    // The cube flies from where the hero was shut in. If that hero is gone, it starts and ends at
    // the landing cell.
    const BoardCell& from = boxed_ ? *boxed_->getCellOrPrevCell() : *landing;
    playFx(kVanish);
    show("sk_bubble_end", from);
    show("sk_cube_start", from, kCorner);
    if (boxed_) takeOutOfCube(*boxed_);
    co_await wait(0.4f);
    if (boxed_) boxed_->idle();
    throwBox(from, landing->position);
    co_await wait(0.5f);
    // The cube is only halfway through its flight here; the cell is emptied before it arrives.
    clearCell(landing);
    playFx(kCatch);
    show("sk_back", *landing, kCorner);
    co_await wait(1.4f);

    // If he can't be set down, the hero is not released and boxed_ stays set.
    if (!comeBack(landing) || !boxed_) co_return;
    BlockChar& unit = *boxed_;
    release(unit);
    // An enemy is struck only after release(), which makes it targetable again.
    if (!isAlly(&unit)) unit.explode(this, unit.getCell(), scaled(skAtk, 1.2f), kPlainHit);
}

/// The cube opens at once, and nobody is struck any more.
void HeroMrGreen::doPassivOnRoomEnd() {
    if (!boxed_) return;
    takeOutOfCube(*boxed_);
    boxed_->idle();
    comeBack(drawCell(currentBoard()->getColorBlockOrEmptyCells()));
    release(*boxed_);
}

bool HeroMrGreen::comeBack(BoardCell* landing) {
    // On failure he stays hidden and on the list of invisible blocks; both change only once he has
    // a cell.
    if (!setDown(*this, landing)) return false;
    currentBoard()->removeFromInvisibleBlocks(this);
    node->visible = true;
    idle();
    return true;
}

void HeroMrGreen::release(BlockChar& unit) {
    boxed_ = {};
    unit.untargetable = false;
    unit.enabled = true;
    if (!isAlly(&unit)) return;
    // box() took the ally out of its team, so this must run once for each boxing, or the ally
    // would be listed twice.
    team->units.push_back(&unit);
    // The amount is reckoned from the boxed hero's HP alone, and he gains the same number whatever
    // his own HP is.
    const int amount = unit.hpShare(healing_);
    for (BlockBase* healed : {static_cast<BlockBase*>(&unit), static_cast<BlockBase*>(this)}) {
        healed->healHp(amount, nullptr);
        healed->healEffect();
    }
}

/// Without a panel nobody is given any, and none is drawn.
Act HeroMrGreen::sharePoints() {
    co_await wait(2.5f);
    if (!statusPanel) co_return;
    Units allies = teams().getAllTeamHeroUnits();
    // He receives points anyway, so he is left out of the draw and can't get them twice.
    std::erase_if(allies, [this](const BlockBase* unit) { return unit == this || !isAlly(unit); });
    Units receivers{this};
    if (!allies.empty()) receivers.push_back(kx::random_value(allies));
    for (BlockBase* hero : receivers) {
        if (hero->isLive()) giveSkillPoints(*this, *hero, scaled(100, psv(1, 1)));
    }
}

// --- the attack ---

Act SkillMrGreenAttack::act(BoardCell* target) {
    owner->addToEffectLayer();
    playAttackAnimation(target);
    playFx(kStrike);
    const Dir dir = dirTo(here(), target);
    const char* name = dir == Up ? "attack_up" : dir == Down ? "attack_down" : "attack_side";
    fx(std::string("cha_056_fx_01/") + name, target, {.facing = dir == Right ? Facing::Left : Facing::Right});
    if (target->block) strike({target}, power);
    co_await wait(0.7f);
    owner->addToLayer();
}

// --- the cube ---

SkillMrGreenSkill::SkillMrGreenSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    // Heroes of both sides qualify. hasHero() comes before the tests that read the block, and it
    // is also what allows act() to cast the target to BlockChar.
    area = everywhere([owner](const BoardCell* cell) {
        return cell->isNormalCell() && cell->hasHero() && cell->block != owner && !cell->block->isOverWhelmBlock();
    });
    aiArea = everywhere(&BoardCell::isChainable);
}

BoardCell* SkillMrGreenSkill::selectSkillTarget() const {
    const Cells cells = getAttackArea(here());
    return cells.empty() ? nullptr : cells.front();
}

Act SkillMrGreenSkill::act(BoardCell* target) {
    playFx("SE/cha_056_sk_voice.mp3");
    co_await wait(0.5f);
    playFx(kVanish);
    owner->node->visible = false;
    show("sk_start", *here(), kCorner);
    co_await wait(0.5f);
    throwBox(*here(), target->position + Vec2{0, kCell});
    co_await wait(0.95f);
    playFx(kCatch);
    EffectCS::once("cha_056", "sk", target->block->node, Vec2{})->setZ(10);
    co_await wait(0.2f);
    show("sk_attack", *target);
    // From here on he has given up his cell, so the rest of the act goes by the target and no
    // longer by here().
    static_cast<HeroMrGreen*>(owner)->box(static_cast<BlockChar&>(*target->block), owner->sk(isSuper() ? 3 : 2));
    co_await wait(0.5f);
    if (!isSuper()) co_return;
    playFx(kStrike);
    show("ssk_attack", *target);
    // The neighbours are struck with one and a half times the power, 150 for a power of 100. The
    // boxed hero itself is not struck now.
    explodeTargets(target->getNeighbors(), scaled(power, 1.5f), hitKind);
    co_await wait(0.6f);
}

}  // namespace RV
