/*
 * Strikes with a power that grows with the owner's stack of kills, which the attack and the skill
 * both read through strengthOf(). The skill moves only her picture: it hides, travels unseen,
 * shows itself for the dance and travels back to the cell she never gave up. What dance() hides or
 * moves to another layer, comeBack() restores, so the two must stay a pair.
 */
#include "Classes/InGame/Block/Hero/22.Shangrila/HeroShangrila.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"ssk", "ssk"}};

/// What her kills add to it included.
int strengthOf(const Skill& skill) {
    // With three stacks and a psv(1, 1) of 5, power is raised by 15. The stack is read before the
    // blow, so a kill counts only from the next one on.
    const BlockChar& owner = *skill.owner;
    return raised(skill.power, static_cast<float>(owner.passiveCount) * owner.psv(1, 1));
}

}  // namespace

constexpr HeroLook HeroShangrila::kLook{
    .id = 22,
    .attack = {"attack_up", "attack_up", "attack_down", "attack_down", "attack_down"},
    .more = kMotions,
    .hurt = "SE/cha_022_shag_hurt.mp3",
    .pick = "SE/cha_022_shag_pick.mp3",
    .sheets = "_fx_02 common_fx_03",
    .sounds = "_shag_attack _shag_sk_pop _shag_sk"};

void HeroShangrila::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillShangrilaAttack, SkillShangrilaSkill, SkillShangrilaSuperSkill>();
}

void HeroShangrila::doPassivOnKillEnemy(BlockBase* victim) {
    if (isEnemy(victim)) gainStack(*this, countUp(psv(1, 2)));
}

Act SkillShangrilaAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx("SE/cha_022_shag_attack.mp3");
    // On an empty cell the animation and the sound still play, but nothing is struck.
    if (target->block) strike({target}, strengthOf(*this));
    co_await wait(0.2f);
}

SkillShangrilaSkill::SkillShangrilaSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = everywhere(holdsColor);
    aiArea = isSuper() ? reach2(kCounterClockwiseDiagonals) : chainables();
}

Act SkillShangrilaSkill::act(BoardCell* target) {
    const Weak<Node> body = owner->node;
    const float way = isSuper() ? 0.1f : 0.3f;
    puff(here());
    body->visible = false;
    co_await wait(0.2f);
    co_await moveTo(body, target->position, way);
    co_await wait(0.3f);
    co_await dance(target);
    puff(target);
    // dance() made her visible, so she has to be hidden again before the way back.
    body->visible = false;
    co_await wait(0.2f);
    co_await moveTo(body, here()->position, way);
    co_await wait(isSuper() ? 0.2f : 0.3f);
    puff(here());
    co_await wait(0.3f);
    comeBack();
    co_await wait(0.5f);
}

void SkillShangrilaSkill::puff(const BoardCell* cell) {
    playFx("SE/cha_022_shag_sk_pop.mp3");
    fx("common_fx_03/common_smoke_pop_01", cell, {.z = 4});
}

Act SkillShangrilaSkill::dance(BoardCell* target) {
    owner->hideHPBar();
    owner->hidePlatForm();
    owner->node->visible = true;
    owner->addToEffectLayer();
    if (isSuper()) {
        owner->playAni("sk");
    } else {
        playThenIdle("sk");
    }
    playFx("SE/cha_022_shag_sk.mp3");
    fx("cha_022_fx_02/shangriLa_sk_fx", target);
    Cells cells = around(target, kClockwiseFromTop);
    // The neighbours do not include the middle cell, so it is added for the block she dances on.
    cells.push_back(target);
    explodeTargets(cells, damageOver(cells, strengthOf(*this)), hitKind);
    co_await wait(1.4f);
    // The super skill left "sk" without a return to idle, so that "ssk" can follow it here.
    if (isSuper()) playThenIdle("ssk");
    co_await wait(0.75f);
}

void SkillShangrilaSkill::comeBack() {
    owner->node->visible = true;
    owner->addToLayer();
    owner->showHPBar();
    owner->showPlatForm();
    if (!isSuper()) return;
    // The cast drops any fraction: 2.9 gives 2 points.
    owner->increaseSuperSkillGauge(static_cast<int>(owner->sk(1)));
    owner->holyEffect();
}

}  // namespace RV
