/*
 * Gives one hero a bomb attack, two skills that drop bombs on drawn cells, and a cannon that is
 * planted when he dies in the league. Both skills run the same act, which branches on isSuper()
 * for the strength and the closing wait. In act the cells are drawn once at the start, then drop
 * brings down one bomb at a time, and damage and poison are worked out only after it has landed.
 */
#include "Classes/InGame/Block/Hero/12.Louis/HeroLouis.h"

#include "Classes/InGame/Block/Hero/12.Louis/HeroLouisCannon.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr const char *kWave = "common_fx_a_02/atk_wave_fx", *kBoom = "SE/cha_012_louis_bomb_explotion.mp3";

constexpr Wound kPoison{.icon = 1};

}  // namespace

constexpr HeroLook HeroLouis::kLook{.id = 12,
                                    .attack = {"attack", "attack", "attack", "attack", "attack"},
                                    .hurt = "SE/cha_012_louis_hurt.mp3",
                                    .pick = "SE/cha_012_louis_pick.mp3",
                                    .sheets = "gimmick_bomb common_fx_a_02",
                                    .sounds = "_louis_bomb_explotion _louis_sk_bomb_drop action_hero_bomber_boom"};

std::vector<GimicKind> HeroLouis::gimmicks() {
    // All five attack names lead to the same motion, so the shot looks alike in each direction.
    return {{.id = HeroLouisCannon::kId,
             .make = fresh<HeroLouisCannon>,
             .folder = "cha_012",
             .motions = {{"idle", "passive_canon_idle"},
                         {"idle2", "passive_canon_idle"},
                         {"attack_up", "passive_canon_attack"},
                         {"attack_uplr", "passive_canon_attack"},
                         {"attack_down", "passive_canon_attack"},
                         {"attack_downlr", "passive_canon_attack"},
                         {"attack_lr", "passive_canon_attack"}},
             .hurtBy = HurtBy::Nobody}};
}

void HeroLouis::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillLouisAttack, SkillLouisSkill, SkillLouisSuperSkill>();
}

void HeroLouis::doPassivOnDead() {
    if (!stage().isTesselLeague()) return;
    constexpr float kArrival = 0.15f;
    // The same kArrival hides the cannon and delays the effect that load starts, so the cannon and
    // its effect appear together. No cannon may come back from plant, hence the check before load.
    auto* cannon =
        plant<HeroLouisCannon>(HeroLouisCannon::kId, getPrevCell(), {.team = team, .hiddenFor = kArrival, .z = 5});
    if (cannon) cannon->load(scaled(skAtk, psv(1, 1)), psv(1, 2), kArrival);
}

Act SkillLouisAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx(kBoom);
    // Waiting for the flight keeps the damage from coming before the bomb lands.
    co_await throwBomb(board().layer(Layer::Fx), here()->position, target->position);
    playFx(kBoom);
    fx(kWave, target, {.z = 4});
    blast(target, power);
    co_await wait(0.5f);
}

SkillLouisSkill::SkillLouisSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    aiArea = everywhere(&BoardCell::isChainable);
}

/// The last one drawn is the first one hit.
Act SkillLouisSkill::act(BoardCell*) {
    const auto isTarget = [](const BoardCell* cell) { return cell->block && isInside(cell); };
    Cells targets = drawCells(cellsWhere(board(), isTarget), countUp(owner->sk(1)));
    const int strength = isSuper() ? raised(power, owner->sk(4)) : power;
    // Starts as the bare strength, which is what the first bomb deals if its cell has emptied.
    // Later values are worked out from strength again, not from the previous damage, so nothing
    // adds up from bomb to bomb.
    int damage = strength;
    co_await wait(0.5f);
    for (; !targets.empty(); targets.pop_back()) {
        BoardCell* target = targets.back();
        showAttackedTargets(targets);
        co_await drop(target);
        // The cell had a block when it was drawn, but earlier bombs may have cleared it, so this
        // is asked again after the landing.
        const Cells cells = target->block ? square(target) : around(target, kReading);
        // A bomb that finds nobody below it is as strong as the one before.
        if (target->block) damage = damageOver(cells, strength);
        showAttackedTargets(cells);
        explodeTargets(cells, damage, hitKind);
        poison(cells);
        co_await wait(0.1f);
    }
    co_await wait(isSuper() ? 1.5f : 1);
}

Act SkillLouisSkill::drop(const BoardCell* target) {
    playFx("SE/cha_012_louis_sk_bomb_drop.mp3");
    playThenIdle("sk");
    // The shift differs from the end point of the flight by (-200, 400), which is the whole way
    // the bomb travels in 0.4 seconds.
    Node* bomb = fxLoop("gimmick_bomb/bomb_damaged_fx", target, {.shift = Vec2{-200, 400} + kCorner});
    co_await fly(bomb, target->position + kCorner, {.seconds = 0.4f});
    fx(kWave, target, {.z = 4});
    playFx(kBoom);
}

void SkillLouisSkill::poison(const Cells& cells) {
    for (BlockBase* unit : unitsOn(cells)) {
        if (!unit->attackable || !owner->isEnemy(unit)) continue;
        // Works from the plain power, so the raised strength of the super skill does not reach the
        // poison. The cast drops any fraction: 2.5 counts as 2.
        unit->addDOTDamage(kPoison, scaled(power, owner->sk(3)), static_cast<int>(owner->sk(2)));
    }
}

}  // namespace RV
