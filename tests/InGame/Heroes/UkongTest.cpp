/*
 * Checks whom the illusions of the super skill strike, how hard they strike after some kills, and
 * how much the hero is healed.
 */
#include "Classes/InGame/Block/Hero/49.Ukong/HeroUkong.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

TEST(Ukong, EachIllusionStrikesTheWeakestHeroNextToIt) {
    BattleTest battle(
        "E r # r\n"
        "r H E #",
        withHero(49));
    BlockBase &far = *battle.at(0), &near = *battle.at(6);
    far.hp = far.maxHp = near.maxHp = 10000;
    near.hp = 5000;
    hero().maxHp = 1000;
    hero().hp = 100;
    hero().skParam = {0.3f};
    hero().psvParam[0] = {0.1f, 2};
    // Reported by hand while far is still alive. Two of the three kills count, so 1000 grows to
    // 1200.
    for (int kills = 0; kills < 3; ++kills) hero().doPassivOnKillEnemy(&far);
    hero().superSkSkill = std::make_shared<SkillUkongSuperSkill>(&hero(), 1000);
    use(SkillKind::SuperSkill);
    battle.settle();
    // Cell 1 touches both enemies and picks near, which has less hp; cell 4 touches far alone. So
    // each of them loses one strike.
    EXPECT_EQ(near.hp, 5000 - 1200) << "only the illusion above reaches both";
    EXPECT_EQ(far.hp, 10000 - 1200);
    EXPECT_EQ(hero().hp, 400);
}

}  // namespace
