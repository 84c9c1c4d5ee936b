/*
 * Gives a hero an attack that grows at low HP and a skill in which he rolls off the board and
 * drops back in as a ball. The skill runs in fixed stages: run down a line, let the board refill,
 * bounce, land. His cell stays his own until land() sets him down elsewhere. His node is hidden
 * when the run starts and shown again as the ball, and becomeDog() undoes what becomeBall()
 * changed.
 */
#include "Classes/InGame/Block/Hero/25.Pitbull/HeroPitbull.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kPassive[]{{"passive", "passive"}};
// All three idle names lead to the ball, so it shows whichever one is played. kDogMotions names
// the same three and so puts back exactly these.
constexpr HeroLook::Motion kBallMotions[]{{"idle", "ball"}, {"idle1", "ball"}, {"idle2", "ball"}};
constexpr HeroLook::Motion kDogMotions[]{{"idle", "idle"}, {"idle1", "idle1"}, {"idle2", "idle2"}};
constexpr HeroLook kBall{.id = 25, .more = kBallMotions}, kDog{.id = 25, .more = kDogMotions};

constexpr const char* kDrop = "SE/cha_025_pitbull_sk_drop_ball.mp3";
constexpr float kBeyond = 3;  // cells that he runs on past the border

}  // namespace

constexpr HeroLook HeroPitbull::kLook{.id = 25,
                                      .attack = {"attack_01", "attack_02", "attack_03", "attack_04", "attack_05"},
                                      .sk = {"sk_01", "sk_02", "sk_03", "sk_04", "sk_05"},
                                      .more = kPassive,
                                      .hurt = "SE/cha_025_pitbull_hurt.mp3",
                                      .pick = "SE/cha_025_pitbull_pick.mp3",
                                      .sheets = "_fx_01 common_fx_a_02",
                                      .sounds = "_pitbull_sk_drop_ball _pitbull_attack _pitbull_sk"};

void HeroPitbull::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillPitbullAttack, SkillPitbullSkill, SkillPitbullSuperSkill>();
}

void HeroPitbull::doPassivOnHPUpdate() {
    // If watchLowHp() returns false while passiveActive is still set, neither branch runs, so the
    // bonuses are neither added twice nor taken away. Both lists are keyed by typeId, which is how
    // the erasing finds them.
    if (watchLowHp(*this, psv(1, 1))) {
        addIncreaseComboAtk(typeId, psv(1, 2), -1);
        addIncreaseBlockAtk(typeId, psv(1, 2), -1);
        playAni("passive", [this] { toIdle(); });
    } else if (!passiveActive) {
        eraseIncreaseComboAtkList(typeId);
        eraseIncreaseBlockAtkList(typeId);
    }
}

int HeroPitbull::rageOf(int power) const {
    // Only the extra part. Callers add it to their own base, and it is zero while the passive is
    // off.
    return passiveActive ? scaled(power, psv(1, 2)) : 0;
}

void HeroPitbull::becomeBall() {
    wear(kBall);
    toIdle();
    hidePlatForm();
    shieldHide();
    hideHPBar();
}

void HeroPitbull::becomeDog() {
    wear(kDog);
    toIdle();
    showPlatForm();
    shieldShow();
    showHPBar();
}

Act SkillPitbullAttack::act(BoardCell* target) {
    playFx("SE/cha_025_pitbull_attack.mp3");
    playAttackAnimation(target);
    owner->addToEffectLayer();
    co_await wait(0.2f);
    fx("cha_025_fx_01/pitbull_attack_fx", target, {.turn = dirTo(here(), target), .mirrors = true});
    strike({target}, power + static_cast<HeroPitbull*>(owner)->rageOf(power));
    co_await wait(0.2f);
    owner->addToLayer();
    co_await wait(0.1f);
}

SkillPitbullSkill::SkillPitbullSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = near(kRing);
    aiArea = chainables();
}

Act SkillPitbullSkill::act(BoardCell* target) {
    const Weak<Node> body = owner->node;
    const Dir dir = dirTo(here(), target);
    const Cells path = line(here(), dir);
    showAttackedTargets(path);
    roll(dir, path);
    co_await runDown(path, damageOver(path, power + hero().rageOf(power)));
    board().showTextEffect();
    hideAttackedTargets();
    // The refill has to finish before the bounces are drawn, since they are drawn from the cells
    // that hold a block now.
    co_await board().randomRespawn(Board::Return::Respawn);

    // The lesser skill draws, too, but bounces on none of them.
    const int bounces = static_cast<int>(owner->sk(2)) - (isSuper() ? 0 : 1);
    // With sk(2) at 3 the super skill bounces on up to three blocks and then crashes once more in
    // land(); the lesser one only lands. The cells are fixed here, so one emptied by an earlier
    // crash still gets its bounce.
    Cells cells = drawCells(cellsWhere(board(), &BoardCell::hasBlock), bounces);
    if (!isSuper()) cells.clear();

    co_await wait(0.15f);
    hero().becomeBall();
    // Starts three cells above the middle of the top edge, out of sight, before he is made
    // visible.
    body->position = screenPoint({0.5f, 1}) + Vec2{0, 3 * kCell};
    body->visible = true;
    co_await moveTo(body, screenPoint({0.5f, 0.5f}), 0.3f, easeIn(3));
    playFx(kDrop);
    for (BoardCell* cell : cells) {
        co_await hop(cell->position, 180);
        crash(cell);
        co_await wait(0.1f);
        hideAttackedTargets();
    }
    co_await land();
}

/// A picture of him runs; he is out of sight.
void SkillPitbullSkill::roll(Dir dir, const Cells& path) {
    const auto [x, y] = kSteps[dir];
    const Vec2 step = Vec2{static_cast<float>(x), static_cast<float>(y)} * kCell;
    // The path must hold at least one cell, as its front and back are read below. A path of four
    // gives 4 - 1 + 3 = 6, so the run takes 1.2 seconds.
    const float cells = static_cast<float>(path.size()) - 1 + kBeyond;
    playFx("SE/cha_025_pitbull_sk.mp3");
    owner->node->visible = false;
    Node* ball = fxLoop("cha_025/" + owner->motions[motionTo("sk", here(), path.front())], here(),
                        {.facing = x < 0 ? Facing::Left : Facing::Right});
    // On a sideways run the puffs sit a quarter of a cell lower than his middle; on an upright one
    // they trail straight behind.
    const Vec2 behind = y ? -step : -step - Vec2{0, kCell / 4};
    leavePuffs(ball,
               {.folder = "cha_025_fx_01", .name = "pitbull_smoke_fx", .shift = behind, .turn = degreesOf(dir) + 180});
    ball->run(fly(ball, path.back()->position + step * kBeyond, {.seconds = 0.2f * cells, .ease = easeIn(2)}));
}

/// Heroes who survive it fly off the board.
Act SkillPitbullSkill::runDown(Cells path, int damage) {
    for (BoardCell* cell : path) {
        const BlockBase* unit = cell->block;
        explodeTargets({cell}, damage, hitKind);
        // The old pointer is only compared, not read, because the blow may have removed the block.
        // The same hero still on the cell means that he survived.
        if (cell->hasHero() && cell->block == unit) knockOff(*owner, *cell);
        co_await wait(0.3f);
    }
    co_await wait(0.2f);
}

Act SkillPitbullSkill::hop(Vec2 target, float spin) {
    const Weak<Node> body = owner->node;
    // Turn and jump both last 0.5 seconds, so they end together. A target to his left reverses the
    // spin.
    body->run(rotateBy(body, target.x < body->position.x ? -spin : spin, 0.5f));
    co_await jumpTo(body, target, 0.5f, 200);
}

void SkillPitbullSkill::crash(BoardCell* cell) {
    playFx(kDrop);
    fx("common_fx_a_02/cha_025_sk_wave_fx", cell);
    Cells cells = cell->getNeighbors();
    if (cell->isNormalCell()) cells.push_back(cell);
    const auto whole = static_cast<float>(power);
    // Rage is added whole, outside the share: with power 200, rage 60 and sk(1) at 0.5 the blow is
    // 60 + 100 = 160.
    strike(cells, static_cast<int>(static_cast<float>(hero().rageOf(power)) + whole * owner->sk(1)));
    board().showTextEffect();
}

/// Without a block to land on he is back where he was.
Act SkillPitbullSkill::land() {
    BoardCell* cell = drawCell(cellsWhere(board(), holdsColor));
    if (!cell) cell = here();
    co_await hop(cell->position, 1080);
    co_await wait(0.1f);
    // An odd number of half turns would leave him upside down, so the angle is reset.
    owner->node->rotation = 0;
    // Crashes before he is set down, so the blow meets the block on that cell and not him.
    crash(cell);
    setDown(*owner, cell);
    hero().becomeDog();
    co_await wait(0.5f);
}

}  // namespace RV
