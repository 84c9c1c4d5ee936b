/*
 * Checks a volley in which a kill earns an extra rocket, and a bonus for the last hero standing.
 */
#include "Classes/InGame/Block/Hero/55.Rami/HeroRami.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

TEST(Rami, EveryKillEarnsARocketForTheWeakestOfTheOthers) {
    BattleTest battle("H r E r E E", withHero(55));
    BlockBase &strong = *battle.at(2), &weak = *battle.at(5);
    strong.hp = strong.maxHp = weak.maxHp = 10000;
    weak.hp = 9000;
    // Exactly one hit's worth, so this is the one kill of the volley.
    battle.at(4)->hp = 1000;
    hero().multiAtk = 0;
    hero().skParam = {0, 0.5f};
    hero().skSkill = std::make_shared<SkillRamiSkill>(&hero(), 1000);
    use(SkillKind::Skill);
    battle.settle();
    EXPECT_FALSE(battle.at(4));
    EXPECT_EQ(strong.hp, 9000);
    // The volley takes 1000 and the rocket 1000 * 1.5. After the volley this enemy has 8000
    // against 9000, so the rocket is his.
    EXPECT_EQ(weak.hp, 6500);
}

TEST(Rami, TheLastOfASideIsStronger) {
    BattleSetup setup = withHero(55);
    setup.letters['A'] = ours(1);
    BattleTest battle("H A # E", setup);
    BlockBase& enemy = *battle.at(3);
    enemy.hp = enemy.maxHp = 10000;
    hero().psvParam[0] = {0.2f, 0.1f};
    hero().skParam = {0.5f};
    hero().superSkSkill = std::make_shared<SkillRamiSuperSkill>(&hero(), 1000);
    // With an ally alive there is nothing to announce yet.
    EXPECT_EQ(hero().doPassivOnTeamReady(), 0);
    battle.at(1)->explode(nullptr, nullptr, 1000000, kPlainHit);
    battle.pass(1);
    EXPECT_EQ(hero().doPassivOnTeamReady(), 0.5f);
    EXPECT_EQ(hero().doPassivOnTeamReady(), 0) << "once a battle";
    use(SkillKind::SuperSkill);
    battle.settle();
    // 1000 * 1.5 from the skill, times 1.2 for being the last: 1800 lost.
    EXPECT_EQ(enemy.hp, 8200);
}

}  // namespace
