/*
 * Checks potions as units on the board: who can take one, how long it lasts and what happens when
 * a box scatters several. The fixture plants a single healing potion for the hero's side; the
 * other tests use her skills on boards laid out so that the result does not hang on the draws.
 */
#include "Classes/InGame/Block/Hero/32.Party/HeroParty.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

Units potions(BattleTest& battle) {
    return battle.board.getBlocks([](const BlockBase* unit) { return unit->isGimic(HeroPartyPotion::kId); });
}

struct Potion : testing::Test {
    BattleTest battle{"H . E", withHero(32)};
    // Needs the battle declared above it, since it is planted on one of its cells.
    HeroPartyPotion& potion =
        *plant<HeroPartyPotion>(HeroPartyPotion::kId, battle.cell(1), {.team = teams().getTeamInfo(1)});

    void SetUp() override { potion.fill({PartyMix::Heal, 0.1f, 10}, 1); }
};

TEST_F(Potion, HealsTheHeroOfItsSideWhoTakesIt) {
    hero().maxHp = 1000;
    hero().hp = 100;
    potion.explode(battle.at(2), battle.cell(1), 1000, kPlainHit);
    // A hit by the enemy leaves the potion where it is.
    EXPECT_EQ(battle.at(1), &potion);
    potion.explode(&hero(), battle.cell(1), 1000, kPlainHit);
    battle.pass(2);
    EXPECT_FALSE(battle.at(1));
    // 100 + 0.1 * 1000. maxHp was set after fill(), so the share is worked out when the potion is
    // taken.
    EXPECT_EQ(hero().hp, 200);
}

TEST_F(Potion, LastsUntilTheNextTurnOfItsSide) {
    teams().currentTeamId = 2;
    EXPECT_EQ(potion.doPassivOnTeamReady(), 0);
    EXPECT_EQ(battle.at(1), &potion);
    teams().currentTeamId = 1;
    EXPECT_GT(potion.doPassivOnTeamReady(), 0);
    // Gone at once; the time returned is not played first.
    EXPECT_FALSE(battle.at(1));
}

TEST(Party, HerBoxShieldsAlliesAndLeavesTheOtherPotions) {
    BattleSetup setup = withHero(32);
    setup.letters['A'] = ours(1);
    BattleTest battle(
        "H r b\n"
        "r b r\n"
        "b g A\n"
        "r b r",
        setup);
    const BlockBase* ally = battle.at(8);
    use(SkillKind::Skill, battle.cell(7));
    battle.pass(3);
    EXPECT_EQ(battle.draws(), 4) << "one for each potion, shields too";
    battle.settle();
    EXPECT_TRUE(ally->isShielded);
    // Four were drawn, but the shield went to the ally.
    EXPECT_EQ(potions(battle).size(), 3u);
}

TEST(Party, WhoeverTheBoxHitsComesBackInPlaceOfABlock) {
    BattleTest battle(
        "# E #\n"
        ". . .\n"
        "H . R",
        withHero(32));
    BlockBase* enemy = battle.at(1);
    enemy->hp = enemy->maxHp = 1000000;
    hero().skParam = {0.4f};
    hero().superSkSkill = std::make_shared<SkillPartySuperSkill>(&hero(), 1000);
    use(SkillKind::SuperSkill, battle.cell(1));
    battle.settle();
    // 1000 * (1 + 0.4).
    EXPECT_EQ(enemy->maxHp - enemy->hp, 1400);
    // R is the only block on this board, so there is just one place to come back to.
    EXPECT_EQ(enemy->anchor, battle.cell(8)) << "blocks in cubes and in the lowest row will do";
}

}  // namespace
