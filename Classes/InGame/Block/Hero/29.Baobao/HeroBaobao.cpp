/*
 * Takes hits meant for others, strikes two cells in a row with his attack, and heals himself at
 * the end of his skill. For a guarded hit, doPassivOnChainDamage returns what the ally still has
 * to take and puts a share on him through a separate explode.
 */
#include "Classes/InGame/Block/Hero/29.Baobao/HeroBaobao.h"

#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk_root", "sk_root"}, {"sk_root_idle", "sk_root_idle"}};

}  // namespace

constexpr HeroLook HeroBaobao::kLook{
    .id = 29,
    .attack = {"attack", "attack", "attack", "attack", "attack"},
    .more = kMotions,
    .hurt = "SE/cha_029_baobao_hurt.mp3",
    .pick = "SE/cha_029_baobao_pick.mp3",
    .sheets = "_fx_01 common_fx_a_07",
    .sounds = "buff_shield_break _baobao_attack _baobao_sk_start _baobao_sk_ing buff_guage_up"};

void HeroBaobao::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillBaobaoAttack, SkillBaobaoSkill, SkillBaobaoSuperSkill>();
}

/// What he takes for others is asked of him again, and is then his own. Of two guardians only one steps in.
int HeroBaobao::doPassivOnChainDamage(BlockBase* attacker, BoardCell* cell, int damage) {
    const BlockBase* ally = cell ? cell->block : nullptr;
    const bool isFromEnemy = !attacker || isEnemy(attacker);
    // A damage of 0 or a dead guardian changes nothing, and a hit without an attacker counts as
    // hostile. The type check covers his own cell too, which keeps the explode below from being
    // guarded again without end.
    if (!ally || ally->typeId == typeId || !isFromEnemy || !isLive() || damage == 0) return damage;
    showGuard(*ally);
    // With psv(1, 1) at 0.6, a hit of 100 costs him 60 and the ally 0.
    explode(attacker, getCell(), scaled(damage, psv(1, 1)), kPlainHit);
    return 0;
}

void HeroBaobao::showGuard(const BlockBase& ally) const {
    Node* layer = currentBoard()->layer(Layer::Fx);
    const Vec2 from = ally.getCell()->position;
    playFx("SE/buff_shield_break.mp3");
    SpEffect::blockToBlock(&ally, this, {255, 100, 100},
                           EffectCS::create("common_fx_a_07", "fx_addeffect_sword", layer, from));
    EffectCS::once("common_fx_a_07", "fx_addeffect_shield", layer, from + kCorner);
}

Act SkillBaobaoAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx("SE/cha_029_baobao_attack.mp3");
    // The middle of the two struck cells, which lie 1 and 2 cells away.
    const float side = owner->facing == Facing::Left ? -1.5f : 1.5f;
    const Weak<Node> blow =
        fx("cha_029_fx_01/baobao_attack_fx", here(), {.facing = owner->facing, .shift = {side * kCell, 0}});
    Cells cells = reach2({dirTo(here(), target)})(here());
    showAttackedTargets(cells);
    // Worked out over both cells before they are parted. The last cell is the farther one and
    // takes the full damage; if that is 100, the nearer one takes 80.
    const auto [full, part] = splitDamage(cells, power, 0.8f);
    explodeTargets({cells.back()}, full, hitKind);
    cells.pop_back();
    explodeTargets(cells, part, hitKind);
    co_await endOf(blow);
}

SkillBaobaoSkill::SkillBaobaoSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = foesOf(*owner);
}

Act SkillBaobaoSkill::act(BoardCell* target) {
    playFx("SE/cha_029_baobao_sk_start.mp3");
    fx("cha_029/sk_root", target, {.shift = kCorner});
    explodeTargets({target}, damageOver({target}, power), hitKind);
    co_await wait(0.5f);
    playFx("SE/cha_029_baobao_sk_ing.mp3");
    owner->playAni("sk");
    fx("cha_029/sk_root_idle", target, {.shift = kCorner});
    co_await wait(2);
    owner->toIdle();
    co_await wait(0.5f);
    // Comes last and does not depend on what the blow did. The super skill differs in this act
    // only by taking sk(2).
    owner->healHpByPercent(owner->sk(isSuper() ? 2 : 1), nullptr);
    owner->healEffect();
    playFx("SE/buff_guage_up.mp3");
}

}  // namespace RV
