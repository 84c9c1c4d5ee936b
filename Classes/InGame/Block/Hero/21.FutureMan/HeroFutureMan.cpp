/*
 * Arms a hero with a two-cell shot and with a skill that moves an enemy next to him. The skill
 * picks a landing cell, works out the damage for it, and then runs two motions side by side, one
 * for the saucer and one for the victim. They share no signal, so their waits have to add up
 * alike. Only after the victim's motion ends does the board change, in drop().
 */
#include "Classes/InGame/Block/Hero/21.FutureMan/HeroFutureMan.h"

#include <cmath>

#include "Classes/Data/HeroInfo.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr Vec2 kUp{0, kCell};

/// From where it hovers over its victim.
Act carry(Weak<Node> saucer, Vec2 landing, float way, float pause) {
    // Matches the victim's 0.2 second lift and 1.1 second wait, so both leave at the same moment.
    // The saucer jumps to three cells above the landing and the victim to two, which keeps them
    // one cell apart. A change to either wait has to be made in both.
    co_await wait(1.3f);
    co_await jumpTo(saucer, landing + kUp * 3, way, 20);
    co_await wait(pause);
    co_await moveTo(saucer, screenPoint({0.5f, 1}) + kUp * 3, 0.2f);
    if (saucer) saucer->remove();
}

Act beCarried(Weak<Node> victim, Vec2 landing, float way) {
    co_await moveBy(victim, kUp, 0.2f);
    co_await wait(1.1f);
    co_await jumpTo(victim, landing + kUp * 2, way, 20);
    co_await moveTo(victim, landing, 0.1f);
}

/// Warriors, fighters and assassins hit harder whoever was carried off.
constexpr Seal kDaze{.icon = 4, .addsTo = [](const BlockBase* attacker) {
                         if (!attacker || !attacker->isHero()) return false;
                         const int fights = HeroInfo::getClassType(attacker->typeId);
                         return fights == 1 || fights == 5 || fights == 6;
                     }};

}  // namespace

constexpr HeroLook HeroFutureMan::kLook{.id = 21,
                                        .attack = {"attack_up", "attack", "attack_dn", "attack", "attack"},
                                        .hurt = "SE/cha_021_futureman_hurt.mp3",
                                        .pick = "SE/cha_021_futureman_pick.mp3",
                                        .sheets = "_fx_01 _fx_02",
                                        .sounds = "_futureman_attack _futureman_sk _futureman_sk_drop"};

void HeroFutureMan::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillFutureManAttack, SkillFutureManSkill, SkillFutureManSuperSkill>();
}

void HeroFutureMan::doPassivOnHPUpdate() {
    // The attack area reads passiveActive each time it is asked, so this update is enough to
    // change his directions. Nothing has to be armed again.
    watchLowHp(*this, psv(1, 1));
}

SkillFutureManAttack::SkillFutureManAttack(BlockChar* owner, int power) : Skill(owner, power, SkillKind::Attack) {
    area = [owner](const BoardCell* from) {
        return around(from, owner->passiveActive ? DirOrder{Right, Left, Up, Down} : DirOrder{Right, Left});
    };
    // Stays on the row even while the passive opens the column.
    aiArea = reach2({Left, Right});
}

Act SkillFutureManAttack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    playAttackAnimation(target);
    playFx("SE/cha_021_futureman_attack.mp3");
    const Weak<Node> shot = fx("cha_021_fx_01/futureman_atk_fx", here(), {.turn = dir, .mirrors = true, .ahead = 1.5f});
    const Cells cells = reach2({dir})(here());
    showAttackedTargets(cells);
    // The last cell in reach takes the full share and the first the lesser one. With a single cell
    // in reach, front and back are the same, so it is hit once, in full.
    const auto [full, part] = splitDamage(cells, power, 0.8f);
    explodeTargets({cells.back()}, full, hitKind);
    if (cells.size() > 1) explodeTargets({cells.front()}, part, hitKind);
    co_await endOf(shot);
}

SkillFutureManSkill::SkillFutureManSkill(BlockChar* owner, int power, SkillKind kind)
    : HuntingSkill(owner, power, kind) {
    area = targets([owner](const BlockBase& unit) {
        // A hero must be both attackable and open to effects; of all other units only decoys
        // count. Allies are then ruled out in either case.
        const bool isPrey = unit.isHero() ? unit.attackable && unit.takesEffects : unit.isDecoy;
        return isPrey && !owner->isAlly(&unit);
    });
    aiArea = everywhere(&BoardCell::isChainable);
}

Act SkillFutureManSkill::act(BoardCell* target) {
    const Weak<BlockBase> victim = target->block;
    // Without room beside him the skill ends here, before a sound or picture has started.
    BoardCell* landing = drawRoomBeside(*owner, target->position);
    if (!landing) co_return;
    const int damage = damageOver({landing}, isSuper() ? raised(power, owner->sk(1)) : power);
    // A tenth of a second for each cell: over three cells the flight takes 0.3 seconds, and the
    // closing wait is 0.4. The two always add up to 0.7, so distance does not change the length of
    // the skill.
    const float way = 0.1f * static_cast<float>(cellsBetween(target->position, landing->position));
    playFx("SE/cha_021_futureman_sk.mp3");

    const Weak<Node> saucer = fxLoop("cha_021/sk_idle", here());
    saucer->position = screenPoint({0, 1});
    const Vec2 above = target->position + kUp * 2;
    const float arc = std::abs(saucer->position.y - above.y);
    co_await curveTo(saucer, {arc / 2, arc / 4}, {arc / 2, -0.75f * arc}, above, 1.3f, easeIn(2));
    fx("cha_021_fx_02/futureman_sk_fx", target, {.shift = kUp * 0.75f});
    showAttackedTargets({landing});
    // Runs on its own while act() waits for the victim alone. The saucer removes itself at the end
    // of its way out.
    saucer->run(carry(saucer, landing->position, way, isSuper() ? 0.3f : 0.1f));
    co_await beCarried(victim->node, landing->position, way);
    drop(*victim, landing, damage);
    co_await wait(0.7f - way);
}

void SkillFutureManSkill::drop(BlockBase& victim, BoardCell* landing, int damage) {
    // If the victim cannot be put on the landing cell, its picture goes back to the cell it still
    // holds. The blow and the seal follow in both cases.
    if (!setDown(victim, landing)) victim.setPosition(victim.getCell());
    playFx("SE/cha_021_futureman_sk_drop.mp3");
    fx("cha_021_fx_02/futureman_sk_drop_fx", landing);
    victim.explode(owner, landing, damage, hitKind);
    victim.addSealEffect(kDaze, owner->sk(2), 1);
    hideAttackedTargets();
}

}  // namespace RV
