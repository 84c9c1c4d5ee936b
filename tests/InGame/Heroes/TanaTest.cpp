/*
 * Follows the hero through repeated blows, hiding and her illusion. doPassivOnTeamReady() plays
 * the start of her turn, which brings her back from hiding or settles what the illusion has
 * earned. The tests set her health and parameters first, since the expected results are worked out
 * from them.
 */
#include "Classes/InGame/Block/Hero/38.Tana/HeroTana.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

TEST(Tana, GrowsStrongerWithEachFurtherBlowAtTheSameHero) {
    BattleTest battle(
        ". E\n"
        "H {14}",
        withHero(38));
    BlockBase& prey = *battle.at(1);
    hero().psvParam[1] = {1, 0.1f};
    hero().attackSkill = std::make_shared<SkillTanaAttack>(&hero(), 1000);
    for (const int damage : {1000, 1000, 1100, 1100}) {
        // Refilled for every blow, so that the loss below is that of one blow alone. The third is
        // the first to gain the 0.1, and the fourth gains no more than that.
        prey.maxHp = prey.hp = 1000000;
        use(SkillKind::Attack);
        battle.settle();
        EXPECT_EQ(prey.maxHp - prey.hp, damage);
    }
}

TEST(Tana, HidesAfterASkillUntilHerNextTurnSoManyTimesABattle) {
    BattleTest battle("H {14} r", withHero(38));
    hero().skParam = {0, 1};
    use(SkillKind::Skill);
    battle.settle();
    EXPECT_FALSE(hero().anchor);
    EXPECT_GT(hero().doPassivOnTeamReady(), 0);
    EXPECT_TRUE(hero().anchor);
    EXPECT_TRUE(hero().node->visible);

    // The one hiding that skParam allows is spent, so this time she stays on the board.
    use(SkillKind::SuperSkill);
    battle.settle();
    EXPECT_TRUE(hero().anchor);
}

TEST(Tana, IsBackWhenTheNextRoomGivesHerACell) {
    BattleTest battle("H r r", withHero(38));
    hero<HeroTana>().hideInTheShadows();
    hero().setBoardCell(battle.cell(0));
    hero().doPassivOnTeamReady();
    // Her cell was set before her turn began, so none has to be drawn.
    EXPECT_EQ(battle.draws(), 0);
    EXPECT_EQ(hero().anchor, battle.cell(0));
}

TEST(Tana, TheIllusionEndsWithTheFirstBlowOrElseHealsHer) {
    for (const bool isStruck : {false, true}) {
        BattleTest battle("H r r r", withHero(38));
        hero().maxHp = 1000;
        hero().hp = 300;
        hero().psvParam[0] = {0.3f, 0.2f};
        battle.board.realign();
        battle.settle();
        const auto illusions = [&battle] {
            return battle.board.getBlocks([](auto* unit) { return unit->isGimic(63); });
        };
        ASSERT_EQ(illusions().size(), 1u);

        if (isStruck) hero().explode(nullptr, nullptr, 100, kPlainHit);
        EXPECT_EQ(illusions().size(), isStruck ? 0 : 1);
        hero().doPassivOnTeamReady();
        battle.pass(1);
        // Struck, she has 300 - 100 and gets no healing; left alone, she has 300 + 0.2 * 1000 =
        // 500.
        EXPECT_EQ(hero().hp, isStruck ? 200 : 500);
        EXPECT_TRUE(illusions().empty());
    }
}

TEST(Tana, LeavesNoIllusionOnceSheHasFallen) {
    BattleTest battle("H r r r", withHero(38));
    hero().hp = 1;
    battle.board.realign();
    // Lets a moment pass instead of settling, so that she dies soon after the realign that would
    // bring the illusion.
    battle.pass(0.4f);
    hero().die();
    battle.settle();
    EXPECT_EQ(battle.text(), ". r r r");
}

}  // namespace
