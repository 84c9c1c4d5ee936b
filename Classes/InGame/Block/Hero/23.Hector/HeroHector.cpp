/*
 * Throws roses at single targets and leaves a bomb behind when the hero dies. The skill is a loop
 * that checks its target before each throw and moves on to the weakest enemy hero once the old
 * target can no longer be hit. The bomb is described by gimmicks(), planted on death and given its
 * strength at that moment; from then on it acts by itself.
 */
#include "Classes/InGame/Block/Hero/23.Hector/HeroHector.h"

#include "Classes/InGame/Block/Hero/23.Hector/HectorBomb.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

// The entries that begin with "sk_end_" serve the closing pose, which act() asks for by the stem
// "sk_end".
constexpr HeroLook::Motion kMotions[]{
    {"sk_wait", "idle"},          {"sk_idle", "idle"},          {"sk_end_up", "sk_06_end"},
    {"sk_end_uplr", "sk_05_end"}, {"sk_end_down", "sk_01_end"}, {"sk_end_downlr", "sk_04_end"},
    {"sk_end_lr", "sk_03_end"},
};

/// Roses are drawn upwards.
float flightAngle(const BoardCell* from, const BoardCell* to) {
    return getDegree(from->position, to->position) + 90;
}

bool canBeHit(const BoardCell* cell) {
    return cell->block && cell->block->attackable && cell->block->isPossibleTarget();
}

}  // namespace

constexpr HeroLook HeroHector::kLook{
    .id = 23,
    .attack = {"attack_06", "attack_05", "attack_01", "attack_04", "attack_03"},
    .sk = {"sk_06", "sk_05", "sk_01", "sk_04", "sk_03"},
    .more = kMotions,
    .hurt = "SE/cha_023_hector_hurt.mp3",
    .pick = "SE/cha_023_hector_pick.mp3",
    .sheets = "_fx_01 common_fx_01 common_fx_a_07",
    .sounds =
        "action_hero_bomber_boom _hector_passive_bomb _hector_attack action_hero_sk_rose_ready _hector_sk_start_voice "
        "_hector_sk_end _hector_sk_fx"};

std::vector<GimicKind> HeroHector::gimmicks() {
    return {{.id = HectorBomb::kId,
             .make = fresh<HectorBomb>,
             .folder = "cha_023_fx_01",
             .motions = {{"idle", "hector_bomb_idle"}, {"blast", "hector_bomb_fx"}}}};
}

void HeroHector::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillHectorAttack, SkillHectorSkill, SkillHectorSuperSkill>();
}

void HeroHector::doPassivOnDead() {
    if (!team || !fightsOn(*team)) return;
    // Planting can yield no bomb, and then there is nothing to arm. The strength comes from his
    // attack value at death and is not updated later.
    auto* bomb = plant<HectorBomb>(HectorBomb::kId, getPrevCell(), {.team = team, .hiddenFor = 0.3f, .z = 5});
    if (bomb) bomb->arm(scaled(atk, psv(1, 1)));
}

Act SkillHectorAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx("SE/cha_023_hector_attack.mp3");
    const Weak<Node> rose = fx("cha_023_fx_01/hector_attack2_fx", target);
    rose->rotation = flightAngle(here(), target);
    // The shield has to go before the strike, or the blow would still meet it. The passive shows
    // only when there was a shield to take.
    if (target->hasHero() && target->block->isShielded) {
        target->block->shieldOff();
        owner->passiveEffect();
    }
    if (target->block) strike({target}, power);
    co_await endOf(rose);
}

SkillHectorSkill::SkillHectorSkill(BlockChar* owner, int power, SkillKind kind) : HuntingSkill(owner, power, kind) {
    area = targets([owner](const BlockBase& unit) {
        // Bosses pass before the checks for side and attackability. Other gimmicks need HP to be a
        // target.
        if (unit.isBoss()) return true;
        return unit.attackable && !owner->isAlly(&unit) && (unit.isHero() || (unit.isGimic() && unit.hasHp()));
    });
    aiArea = everywhere(&BoardCell::isChainable);
    box = {"animation/common_fx_a_07", "ui_rose_target"};
}

void SkillHectorSkill::attackReady() {
    owner->playAni("sk_wait");
    playFx("SE/action_hero_sk_rose_ready.mp3");
    Skill::attackReady();
}

Act SkillHectorSkill::act(BoardCell* target) {
    playFx("SE/cha_023_hector_sk_start_voice.mp3");
    const int roses = countUp(owner->sk(1));
    for (int thrown = 0; thrown < roses; ++thrown) {
        // Checked before every rose. If the second of five fells the target, the third looks for
        // the weakest enemy hero and the rest follow it there. With no such hero left the loop
        // ends early, but the closing pose still plays.
        if (!canBeHit(target)) {
            const BlockChar* next = weakestEnemyHero(*owner);
            if (!next) break;
            target = next->getCell();
        }
        // Clears the mark of the rose before, so that only the present target is marked.
        hideAttackedTargets();
        showAttackedTargets({target});
        co_await wait(0.3f);
        throwRose(target);
    }
    playFx("SE/cha_023_hector_sk_end.mp3");
    hideAttackedTargets();
    // By now target may be another cell than the player chose, so he ends facing the last one.
    playSkillAnimation(target, "sk_end");
    co_await wait(0.5f);
}

void SkillHectorSkill::throwRose(BoardCell* target) {
    playSkillAnimation(target);
    playFx("SE/cha_023_hector_sk_fx.mp3");
    fx("cha_023_fx_01/hector_sk2_fx", target)->rotation = flightAngle(here(), target);
    // Damage is worked out anew for each rose, as the target may have changed. Nothing waits here;
    // the 0.3 seconds in the loop set the pace.
    explodeTargets({target}, damageOver({target}, isSuper() ? raised(power, owner->sk(2)) : power), hitKind);
}

}  // namespace RV
