/*
 * Checks the hero's attack on two cells and the skills that ring him with blocks that stay.
 * Whoever stood beside him is hit and moved elsewhere, so the enemies here have enough health to
 * outlive the blow. The ring also changes how a shuffle treats him, until his side's next turn
 * begins.
 */
#include "Classes/InGame/Block/Hero/13.Teo/HeroTeo.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Teo, StrikesTheFarCellHarder) {
    for (const bool isAlone : {false, true}) {
        BattleTest battle("H . .", withHero(13));
        Probe::Log log;
        for (int place = 1; place <= (isAlone ? 1 : 2); ++place) {
            Probe* enemy = Probe::put(battle.cell(place), log, place == 1 ? "near" : "far");
            enemy->team = teams().getTeamInfo(2);
            enemy->attackable = true;
        }
        hero().multiAtk = 0.2f;
        hero().attackSkill = std::make_shared<SkillTeoAttack>(&hero(), 1240);
        use(SkillKind::Attack);
        battle.settle();
        // The near cell takes 0.8 of 1240, which is 992. With two targets multiAtk adds a fifth to
        // both: 1190.4, cut to 1190, and 1488.
        EXPECT_EQ(log, (isAlone ? Probe::Log{"near 992 of 0"} : Probe::Log{"near 1190 of 0", "far 1488 of 0"}));
        EXPECT_EQ(stage().score, isAlone ? 0 : 200);
    }
}

TEST(Teo, ShutsHimselfInAndThrowsSurvivorsOff) {
    for (const auto kind : {SkillKind::Skill, SkillKind::SuperSkill}) {
        BattleTest battle(
            "r b r b r\n"
            "b r g r b\n"
            "r b H E r\n"
            "b r g r b",
            withHero(13));
        BlockBase& enemy = *battle.at(13);
        enemy.hp = enemy.maxHp = 10000;
        hero().skParam = {0.2f};
        hero().skSkill = std::make_shared<SkillTeoSkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillTeoSuperSkill>(&hero(), 1000);
        use(kind);
        battle.settle();

        const bool isSuper = kind == SkillKind::SuperSkill;
        EXPECT_EQ(hero().getCell(), battle.cell(12));
        for (const BoardCell* cell : hero().getCell()->getNeighbors()) {
            EXPECT_TRUE(cell->block && cell->block->isStay()) << battle.text();
        }
        // He has been thrown off, not lost: he must still stand on a cell.
        EXPECT_TRUE(enemy.anchor);
        // The super skill deals 1000 * 1.2.
        EXPECT_EQ(enemy.hp, isSuper ? 8800 : 9000);
        EXPECT_EQ(hero().isShielded, isSuper);

        EXPECT_TRUE(hero().isShuffleSkip()) << "he stays, though he cannot move";
        // The turn has to be his side's before the call that ends the skip.
        teams().currentTeamId = 1;
        hero().doPassivOnTeamReady();
        EXPECT_FALSE(hero().isShuffleSkip());
    }
}

TEST(Teo, WhoeverHeThrowsOffBreaksACageWhereThereIsNothingElse) {
    BattleTest battle(
        "r b E\n"
        "b H r\n"
        "r b r",
        withHero(13));
    // With the hero in the middle of nine cells, every other cell is beside him, counting
    // diagonals, so there is no farther cell to land on.
    BlockBase& enemy = *battle.at(2);
    enemy.hp = enemy.maxHp = 1000000;
    use(SkillKind::Skill);
    battle.settle();
    EXPECT_TRUE(enemy.anchor) << battle.text();
}

}  // namespace
