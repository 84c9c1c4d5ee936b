/*
 * Checks a bonus that comes and goes with the hero's hp, and a charge along a row that ends on
 * another cell.
 */
#include "Classes/InGame/Block/Hero/25.Pitbull/HeroPitbull.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;
using namespace testing;

namespace {

TEST(Pitbull, RagesWhileHeIsWeak) {
    BattleTest battle("H .", withHero(25));
    Probe::Log log;
    Probe::put(battle.cell(1), log, "target");
    hero().psvParam[0] = {0.4f, 0.3f};
    hero().maxHp = hero().hp = 1000;
    hero().attackSkill = std::make_shared<SkillPitbullAttack>(&hero(), 1000);
    hero().applyDamage(600);
    // The first hit leaves 400 of 1000 hp, the second 399. Being hurt again while weak must not
    // add a second bonus.
    hero().applyDamage(1);
    EXPECT_THAT(hero().comboBonuses, SizeIs(1));
    EXPECT_THAT(hero().blockBonuses, SizeIs(1));
    use(SkillKind::Attack);
    battle.settle();
    // 499 hp is above 0.4 of maxHp, so both bonuses go and the next attack falls from 1300 to
    // 1000.
    hero().healHp(100, nullptr);
    EXPECT_THAT(hero().comboBonuses, IsEmpty());
    EXPECT_THAT(hero().blockBonuses, IsEmpty());
    use(SkillKind::Attack);
    battle.settle();
    EXPECT_EQ(log, (Probe::Log{"target 1300 of 0", "target 1000 of 0"}));
}

TEST(Pitbull, RunsDownALineAndLandsOnABlock) {
    for (const SkillKind kind : {SkillKind::Skill, SkillKind::SuperSkill}) {
        BattleTest battle(
            "H E E r\n"
            "b g b g\n"
            "g b g b",
            withHero(25));
        const BlockBase &first = *battle.at(1), &second = *battle.at(2);
        // Both enemies come from the same letter, so one starting value serves for both.
        const int hp = first.hp;
        use(kind, battle.cell(1));
        battle.settle();
        EXPECT_LT(first.hp, hp);
        EXPECT_LT(second.hp, hp);
        EXPECT_TRUE(first.anchor && second.anchor) << "whoever he knocks off comes back\n" << battle.text();
        EXPECT_NE(hero().getCell(), battle.cell(0));
        EXPECT_TRUE(hero().node->visible);
        // The charge may turn and hide his node; both have to be restored when he lands.
        EXPECT_EQ(hero().node->rotation, 0);
    }
}

}  // namespace
