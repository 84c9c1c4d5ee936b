/*
 * Strikes by sending bats, and repeats part of the damage dealt in the areas he lays. The skill
 * lays a Debuff area with a rate; the stage holds records of damage and rate in areaDamageRecords,
 * and doPassivOnBeginRealign turns them into echoes, which are delayed plain hits. An echo runs as
 * a coroutine held by the board, so it has to check again that its victim lives.
 */
#include "Classes/InGame/Block/Hero/28.VampireX/HeroVampireX.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr const char *kBat = "cha_028_fx_01/vampireX_bat_fx", *kBurst = "cha_028_fx_01/vampireX_attack_fx";

/// A blow of the victim's own side would do nothing.
Act echo(Weak<BlockBase> sender, Weak<BlockBase> victim, int damage) {
    Node* layer = currentBoard()->layer(Layer::Fx);
    // The effect removes itself when it ends, which empties the Weak pointer and so ends the loop
    // below.
    const Weak<Node> bat = EffectCS::once("cha_028_fx_01", "vampireX_bat_atk_fx", layer, victim->node->position);
    while (bat) co_await nextTick();
    if (!victim || !victim->isLive()) co_return;
    BlockBase* attacker = victim->isAlly(sender) ? nullptr : sender;
    // Off for this one blow, so that an echo does not echo again. No wait stands between the two
    // settings, so no other coroutine sees it off.
    stage().keepAreaDamage = false;
    victim->explode(attacker, victim->getCell(), damage, kPlainHit);
    stage().keepAreaDamage = true;
}

}  // namespace

constexpr HeroLook HeroVampireX::kLook{.id = 28,
                                       .attack = {"attack", "attack", "attack", "attack", "attack"},
                                       .hurt = "SE/cha_028_vamp_hurt.mp3",
                                       .pick = "SE/cha_028_vamp_pick.mp3",
                                       .sheets = "_fx_01 _fx_02",
                                       .sounds = "_vamp_passive _vamp_attack _vamp_sk"};

void HeroVampireX::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillVampireXAttack, SkillVampireXSkill, SkillVampireXSuperSkill>();
}

/// The areas go even if a shield takes the blow.
void HeroVampireX::onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    // Reckoned before the base class takes the hit; damage equal to hp is deadly. Each pass ends
    // one area and looks for the next until findArea gives none.
    const bool isDeadly = hp <= damage && !isAlly(attacker);
    while (AODInfo* area = isDeadly ? findArea(*this, AODInfo::Kind::Debuff) : nullptr) area->end();
    BlockChar::onHit(attacker, cell, damage, kind);
}

void HeroVampireX::doPassivOnAbsorbSpPoint(BlockBase* attacker) {
    passiveEffect();
    playFx("SE/cha_028_vamp_passive.mp3");
    giveSkillPoints(*attacker, *this, static_cast<int>(psv(1, 1)));
}

/// The first one asked sends the bats of every side.
float HeroVampireX::doPassivOnBeginRealign() {
    // Takes the records and leaves the shared list empty in one step, so the next one asked finds
    // nothing and returns 0. A record of 200 at a rate of 0.3 makes an echo of 60.
    const auto records = std::exchange(stage().areaDamageRecords, {});
    for (const auto& [rate, damage, unit] : records) {
        if (unit && unit->isLive()) currentBoard()->hold(echo(this, unit, scaled(damage, rate)));
    }
    return records.empty() ? 0 : 1;
}

Act SkillVampireXAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx("SE/cha_028_vamp_attack.mp3");
    co_await fly(fxLoop(kBat, here(), {.turn = Left}), target->position, {.seconds = 0.3f});
    co_await detonate(target);
    fx(kBurst, target, {.z = 4});
    co_await wait(1);
}

SkillVampireXSkill::SkillVampireXSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = everywhere(holdsColor);
    aiArea = near(kCounterClockwiseCross);
}

Act SkillVampireXSkill::act(BoardCell* target) {
    playFx("SE/cha_028_vamp_sk.mp3");
    playThenIdle("sk");
    Cells cells = target->getNeighbors();
    cells.insert(cells.begin(), target);
    showAttackedTargets(cells);
    const int way = cellsBetween(here()->position, target->position);
    co_await fly(fxLoop(kBat, here()), target->position, {.seconds = 0.1f * static_cast<float>(way)});
    hideAttackedTargets();
    fx(kBurst, target);
    explodeTargets(cells, damageOver(cells, power), hitKind);
    co_await wait(0.2f);
    // Laid after the blast, which therefore does not fall inside the new area. The super skill
    // takes its rate from sk(3) instead of sk(2); sk(1) gives the turns for both.
    layArea(*owner, target,
            {.kind = AODInfo::Kind::Debuff,
             .rate = owner->sk(isSuper() ? 3 : 2),
             .turns = owner->sk(1),
             .front = fxLoop("cha_028_fx_02/vampireX_skill_fx", target, {.layer = Layer::LowFx}),
             .ground = {100, 0, 255}});
    co_await wait(0.3f);
}

}  // namespace RV
