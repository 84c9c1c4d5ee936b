/*
 * Follows one shot through two enemies and the probes around them, checking order, damage per
 * stage and the points it earns.
 */
#include "Classes/InGame/Block/Hero/50.Orga/HeroOrga.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Orga, EveryEnemyHeroSplitsTheMaceOnceMore) {
    BattleTest battle(
        ". . E . .\n"
        "H . E . .",
        withHero(50));
    BlockBase &first = *battle.at(7), &second = *battle.at(2);
    first.hp = first.maxHp = second.hp = second.maxHp = 10000;
    Probe::Log log;
    for (const int place : {0, 1, 3, 8}) Probe::put(battle.cell(place), log, std::to_string(place));
    hero().multiAtk = 0;
    hero().skParam = {0, 0.5f, 0.75f};
    hero().psvParam[0] = {7, 9};
    hero().skSkill = std::make_shared<SkillOrgaSkill>(&hero(), 1000);
    use(SkillKind::Skill, battle.cell(6));
    battle.settle();
    // Cell 8, behind the first enemy, takes the plain 1000. Around the second enemy it is 1000 *
    // 1.75, going left through 1 and 0 before 3.
    EXPECT_EQ(log, (Probe::Log{"8 1000 of 0", "1 1750 of 0", "0 1750 of 0", "3 1750 of 0"}));
    EXPECT_EQ(first.hp, 9000);
    // Between the two stages: 1000 * 1.5 = 1500 lost.
    EXPECT_EQ(second.hp, 8500);
    EXPECT_EQ(hero().spGauge, 7) << "for a double shot";
}

}  // namespace
