/*
 * Sets up a hero whose attack strikes one cell and whose skills drop a bomb that hits the enemies
 * and shields heroes of her own team. The attack goes on into burst in the league. Both skills run
 * the same act, which marks its targets, waits for dropBomb, hands out the shields and then deals
 * the damage; isSuper() decides in shielded() whether heroes of her own type are included.
 */
#include "Classes/InGame/Block/Hero/16.DrJane/HeroDrJane.h"

#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"

namespace RV {

constexpr HeroLook HeroDrJane::kLook{.id = 16,
                                     .attack = {"attack_04", "attack_04", "attack_01", "attack_01", "attack_03"},
                                     .hurt = "SE/cha_016_jane_hurt.mp3",
                                     .pick = "SE/cha_016_pick_jane.mp3",
                                     .sheets = "_fx_01",
                                     .sounds = "_jane_attack _jane_sk_bip_wave _jane_sk_bomb"};

void HeroDrJane::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillDrJaneAttack, SkillDrJaneSkill, SkillDrJaneSuperSkill>();
}

// --- the attack ---

Act SkillDrJaneAttack::act(BoardCell* target) {
    const bool isLeague = stage().isTesselLeague();
    playAttackAnimation(target);
    playFx("SE/cha_016_jane_attack.mp3");
    Node* spark = fx("cha_016_fx_01/attack", here(), {.turn = dirTo(here(), target)});
    if (isLeague) spark->run(after(0.3f, [spark] { spark->remove(); }));
    // The target cell may hold no block. The strike is then skipped, but the wait and the league
    // burst still follow.
    if (target->block) strike({target}, power);
    co_await wait(0.7f);
    if (isLeague) co_await followUp(burst());
}

Act SkillDrJaneAttack::burst() {
    const Cells cells = around(here(), kCrossFirst);
    showAttackedTargets(cells);
    explodeTargets(cells, damageOver(cells, scaled(power, owner->psv(1, 1))), kFollowUpHit);
    owner->passiveEffect();
    fx("cha_016_fx_01/cha_016_passive", here());
    co_await wait(1);
}

// --- the skills ---

SkillDrJaneSkill::SkillDrJaneSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    aiArea = everywhere(&BoardCell::isChainable);
}

Act SkillDrJaneSkill::act(BoardCell*) {
    // The enemy cells are gathered once, before the bomb's waits of 1.7, 0.9 and 1 seconds, so the
    // cells marked here are the ones hit at the end.
    const Cells enemies = enemyCells();
    for (const BlockBase* hero : shielded()) {
        if (!hero->untargetable) showAttackedTargets({hero->getCell()});
    }
    showAttackedTargets(enemies);
    co_await dropBomb();
    // The list is built afresh, since heroes may have changed while the bomb fell. Untargetable
    // heroes merely go unmarked above; here attackable decides who gets a shield.
    for (BlockBase* hero : shielded()) {
        if (hero->attackable) hero->shieldOn(nullptr);
    }
    co_await wait(0.5f);
    explodeTargets(enemies, owner->caculateDamage(power), hitKind);
    co_await wait(0.6f);
}

/// In the middle of the board, where it has one.
Act SkillDrJaneSkill::dropBomb() {
    const BoardCell* middle = board().getCell(2, 3);
    if (!middle) middle = here();
    const FxStyle atCorner{.shift = -kCorner};
    playThenIdle("sk");
    playFx("SE/cha_016_jane_sk_bip_wave.mp3");
    co_await wait(1.7f);
    fx("cha_016/sk_bomb_end", middle, atCorner);
    co_await wait(0.9f);
    playFx("SE/cha_016_jane_sk_bomb.mp3");
    fx("cha_016_fx_01/sk_wave", middle, atCorner);
    co_await wait(1);
}

Units SkillDrJaneSkill::shielded() const {
    Units heroes = owner->team->units;
    std::erase_if(heroes, [this](const BlockBase* unit) {
        // Comparing typeId leaves out the owner and any other hero of her type, unless this is the
        // super skill.
        const bool isLeftOut = !isSuper() && unit->typeId == owner->typeId;
        return isLeftOut || !unit->isHero() || unit->isWideBlock() || !unit->anchor;
    });
    return heroes;
}

Cells SkillDrJaneSkill::enemyCells() const {
    Cells cells;
    for (const BlockBase* unit : teams().getPossibleTargetUnitOfOtherTeam(owner->team)) {
        if (unit->isHero() || unit->attackable) cells.push_back(unit->getCell());
    }
    return cells;
}

}  // namespace RV
