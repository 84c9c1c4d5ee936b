/*
 * Checks that the hero's super skill reaches the ally in her row but not the one set diagonally,
 * and that the start of her side's turn feeds the latter in one stage mode. Both tests share a
 * fixture with these two allies.
 */
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

struct Supporter : testing::Test {
    BattleSetup setup = [] {
        BattleSetup setup = withHero(8);
        setup.letters['A'] = ours(1);
        return setup;
    }();
    BattleTest battle{
        "H r A\n"
        "r A r",
        setup};
    // Has to stand below battle: members are initialised in the order they are declared, and these
    // references are taken from its board.
    BlockChar &inLine = static_cast<BlockChar&>(*battle.at(2)), &aside = static_cast<BlockChar&>(*battle.at(4));
};

TEST_F(Supporter, HealsAndFeedsTheHeroesOnHerLines) {
    hero().skParam = {0.2f, 7};
    for (BlockChar* unit : {&inLine, &aside}) {
        unit->maxHp = 1000;
        unit->hp = 100;
    }
    use(SkillKind::SuperSkill);
    battle.settle();
    // 100 + 0.2 * 1000.
    EXPECT_EQ(inLine.hp, 300);
    EXPECT_EQ(inLine.spGauge, 7);
    EXPECT_EQ(aside.hp, 100);
    EXPECT_EQ(aside.spGauge, 0);
}

TEST_F(Supporter, FeedsHerSideWhenItsTurnBeginsInTheLeague) {
    hero().psvParam[0] = {5};
    const struct {
        StageMode mode;
        int turnOf, points;
    } rows[]{{StageMode::League, 1, 5}, {StageMode::League, 2, 0}, {StageMode::Adventure, 1, 0}};
    for (const auto& row : rows) {
        stage().mode = row.mode;
        teams().currentTeamId = row.turnOf;
        aside.spGauge = 0;
        hero().doPassivOnTeamReady();
        EXPECT_EQ(aside.spGauge, row.points);
    }
}

}  // namespace
