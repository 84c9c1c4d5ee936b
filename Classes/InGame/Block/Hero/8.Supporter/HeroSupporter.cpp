/*
 * Strikes the row and column of the hero, heals the allies found there and, with the stronger
 * skill, gives them skill points. The passive hands out points the same way through feed(), but to
 * the heroes of the whole side and only in the league. heroesInLine() narrows heroesOf() down to
 * the cross and is asked again for each step of the skill, so each step works with whoever stands
 * there at that moment.
 */
#include "Classes/InGame/Block/Hero/8.Supporter/HeroSupporter.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

/// Sparks fly from panel to panel: a hero without one gains the points on the board.
void feed(const BlockBase& giver, BlockBase& hero, float points) {
    // The giver's panel decides, not the receiver's.
    if (giver.statusPanel) {
        showSkillPoints(giver, hero);
    } else {
        hero.holyEffect();
    }
    // Fractions are dropped: 12.7 points count as 12.
    hero.increaseSuperSkillGauge(static_cast<int>(points));
}

Units heroesOf(const TeamInfo& team) {
    Units heroes = team.getPossibleTargetUnit();
    std::erase_if(heroes, [](const BlockBase* unit) { return !unit->isHero(); });
    return heroes;
}

/// The heroes of her side on her row or column, herself among them.
Units heroesInLine(const BlockBase& unit) {
    Units heroes = heroesOf(*unit.team);
    std::erase_if(heroes, [&here = *unit.getCell()](const BlockBase* ally) {
        // An ally goes only if both coordinates differ. With her at (2, 3), one at (2, 5) stays
        // and one at (4, 4) is left out.
        return ally->getCell()->x != here.x && ally->getCell()->y != here.y;
    });
    return heroes;
}

}  // namespace

constexpr HeroLook HeroSupporter::kLook{
    .id = 8,
    .attack = {"attack_04", "attack_04", "attack_01", "attack_01", "attack_03"},
    .hurt = "SE/cha_008_hurt.mp3",
    .pick = "SE/vocie_pick_uniconi.mp3",
    .sheets = "_fx_01",
    .sounds = "action_hero_atk_uniconi action_hero_atk_target action_hero_sk action_hero_ssk_star"};

void HeroSupporter::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillSupporterAttack, SkillSupporterSkill, SkillSupporterSuperSkill>();
}

float HeroSupporter::doPassivOnTeamReady() {
    // The passive also runs when the other side's turn begins, hence the second test.
    if (!stage().isTesselLeague() || !isOurTurn()) return 0;
    if (!statusPanel) passiveEffect();
    for (BlockBase* ally : heroesOf(*team)) feed(*this, *ally, psv(1, 1));
    return statusPanel ? 1.5f : 0;
}

Act SkillSupporterAttack::act(BoardCell* target) {
    co_await flash(target->block ? Cells{target} : Cells{});
    playAttackAnimation(target);
    fx("cha_008_fx_01/cha_008_atk_target", target);
    playFx("SE/action_hero_atk_uniconi.mp3");
    playFx("SE/action_hero_atk_target.mp3");
    if (target->block) explodeTargets({target}, damageOver({target}, power), hitKind);
    co_await wait(0.2f);
}

SkillSupporterSkill::SkillSupporterSkill(BlockChar* owner, int power, SkillKind kind)
    : Skill(owner, power, kind, Aim::None) {
    aiArea = rays(kReadingCross);
}

Act SkillSupporterSkill::act(BoardCell*) {
    Cells struck = lines(here(), kColumnThenRow);
    // Empty cells are dropped, as are heroes and gimmicks that can't be attacked. Other blocks
    // stay, whether attackable or not.
    std::erase_if(struck, [](const BoardCell* cell) {
        return !cell->block || ((cell->hasHero() || cell->hasGimmick()) && !cell->block->attackable);
    });
    for (BlockBase* ally : heroesInLine(*owner)) showAttackedTargets({ally->getCell()});
    playThenIdle("sk");
    playFx("SE/action_hero_sk.mp3");
    fx("cha_008_fx_01/cha_008_sk", here(), {.layer = isSuper() ? Layer::Fx : Layer::Root, .z = 4});
    explodeTargets(struck, damageOver(struck, power), hitKind);

    co_await wait(0.5f);
    // The strike and the pause may have changed who is in line, so the earlier list is not reused.
    for (BlockBase* ally : heroesInLine(*owner)) {
        fx("cha_008_fx_01/cha_008_sk_heal", ally->getCell(), {.layer = isSuper() ? Layer::Fx : Layer::SkillFx, .z = 4});
        ally->healHpByPercent(owner->sk(1), nullptr);
    }
    co_await wait(0.5f);
    // The plain skill ends one second after its strike; what follows is the points of the stronger
    // one.
    if (!isSuper()) co_return;
    playThenIdle("sk");
    playFx("SE/action_hero_ssk_star.mp3");
    for (BlockBase* ally : heroesInLine(*owner)) feed(*owner, *ally, owner->sk(2));
    co_await wait(1.5f);
}

}  // namespace RV
