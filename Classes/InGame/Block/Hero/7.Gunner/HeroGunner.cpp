/*
 * Fires at a single target, and grants one more shot when a hero falls by the first. Both skills
 * fire through shoot(), which reports whether a hero fell, and then go on to shootAgain(), which
 * makes her ready to aim anew. isSecondShot_ carries the state between the two acts: attackReady()
 * clears it, shootAgain() sets it, and it lowers or raises the power and rules out a third shot.
 */
#include "Classes/InGame/Block/Hero/7.Gunner/HeroGunner.h"

#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk_wait", "sk_wait"}, {"sk_idle", "sk_idle"}};
const DirOrder kBurst{Up, Down, Left, Right, UpLeft, DownRight, DownLeft, UpRight};
constexpr Vec2 kAbove{0, kCell / 2};

}  // namespace

constexpr HeroLook HeroGunner::kLook{
    .id = 7,
    .attack = {"attack_06", "attack_05", "attack_01", "attack_04", "attack_03"},
    .sk = {"sk_06", "sk_05", "sk_01", "sk_04", "sk_03"},
    .more = kMotions,
    .hurt = "SE/cha_007_hurt.mp3",
    .pick = "SE/vocie_pick_rose.mp3",
    .sheets = "_fx_01",
    .sounds = "action_hero_atk_rose_fire action_hero_sk_rose_ready action_hero_sk_rose_fire action_hero_ssk_rose"};

void HeroGunner::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillGunnerAttack, SkillGunnerSkill, SkillGunnerSuperSkill>();
}

Act SkillGunnerAttack::act(BoardCell* target) {
    const float angle = getDegree(here()->position, target->position);
    playAttackAnimation(target);
    const Weak<Node> shot = fx("cha_007_fx_01/cha_007_atk_target", target);
    shot->rotation = angle;
    playFx("SE/action_hero_atk_rose_fire.mp3");
    fx("cha_007_fx_01/cha_007_atk_cha", here())->rotation = angle - 90;
    if (target->block) strike({target}, power);
    co_await endOf(shot);
}

SkillGunnerSkill::SkillGunnerSkill(BlockChar* owner, int power, SkillKind kind) : HuntingSkill(owner, power, kind) {
    // A boss can be aimed at even when it is not attackable; others must be attackable and not of
    // her side.
    area =
        targets([owner](const BlockBase& unit) { return unit.isBoss() || (unit.attackable && !owner->isAlly(&unit)); });
    aiArea = everywhere(&BoardCell::isChainable);
    box = {"animation/cha_007_fx_01", "cha_007_sk"};
}

void SkillGunnerSkill::attackReady() {
    // shootAgain() calls makeReady() and not this method, otherwise the flag would be lost and the
    // shots could go on without end.
    isSecondShot_ = false;
    makeReady();
    Skill::attackReady();
}

void SkillGunnerSkill::makeReady() {
    owner->playAni("sk_wait");
    playFx("SE/action_hero_sk_rose_ready.mp3");
}

Act SkillGunnerSkill::act(BoardCell* target) {
    const bool hasFallen = shoot(target);
    if (hasFallen && !isSecondShot_) co_return co_await shootAgain(target);
    co_await wait(hasFallen ? 0.4f : 1);
}

bool SkillGunnerSkill::shoot(BoardCell* target) {
    const float angle = getDegree(here()->position, target->position);
    playFx("SE/action_hero_sk_rose_fire.mp3");
    playSkillAnimation(target);
    fx("cha_007_fx_01/cha_007_sk_cha", here())->rotation = angle - 90;
    fx("cha_007_fx_01/cha_007_sk_target", target)->rotation = angle;

    // Has to be read before the strike, since the cell may be empty afterwards.
    const bool wasHero = target->hasHero();
    // The shield goes first, so that the strike meets none.
    if (target->block) target->block->shieldOff();
    // With a power of 200 and an sk(2) of 0.5 the second shot has 100.
    strike({target}, isSecondShot_ ? scaled(power, owner->sk(2)) : power);
    return wasHero && !target->hasHero();
}

/// The star of the fallen flies to her. The act that begins with the next target takes the place of this one.
Act SkillGunnerSkill::shootAgain(const BoardCell* fallen) {
    co_await wait(0.2f);
    fx("cha_007_fx_01/cha_007_sk_kill_star_start", fallen, {.shift = kCorner});
    co_await wait(0.4f);
    Node* star = fxLoop("cha_007_fx_01/cha_007_sk_kill_star_move", fallen, {.shift = kAbove});
    co_await fly(star, here()->position + kAbove, {.seconds = 0.4f, .height = 200});
    fx("cha_007_fx_01/cha_007_sk_kill_star_end", here(), {.shift = kAbove});
    co_await wait(0.6f);

    hideAttackedTargets();
    isSecondShot_ = true;
    makeReady();
    fire();
    co_await wait(0.15f);
    if (owner->isAI()) owner->selectSkillTargetForAI();
    // The act must not end here: the second shot has no target yet. It idles until the next act
    // replaces it.
    for (;;) co_await nextTick();
}

Act SkillGunnerSuperSkill::act(BoardCell* target) {
    // Chosen before the shot, while the cells around the target are as she aimed at them.
    Cells beside = around(target, kBurst);
    std::erase_if(beside, [](const BoardCell* cell) { return !cell->isNormalCell(); });
    playFx("SE/action_hero_ssk_rose.mp3");
    showAttackedTargets(beside);
    const bool hasFallen = shoot(target);
    // The second shot has no burst, and whoever falls by it earns nothing.
    if (isSecondShot_) {
        hideAttackedTargets();
        co_return co_await wait(0.3f);
    }
    co_await wait(0.5f);
    fx("cha_007_fx_01/cha_007_ssk_smoke", target);
    co_await wait(0.3f);
    explodeTargets(beside, damageOver(beside, scaled(power, owner->sk(1))), hitKind);
    co_await wait(0.8f);
    // Only the shot itself counts: a hero who falls by the burst brings no second one. The burst
    // comes first because shootAgain() does not return.
    if (hasFallen) co_await shootAgain(target);
}

}  // namespace RV
