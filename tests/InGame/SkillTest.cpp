/*
 * Strikes cells through the attack skill of the hero on cell 0, then checks who was hit, in what
 * order, and how combos are counted. Probes write down the hits they take; the combo test reads
 * the counters of the board and the stage.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Skill.h"
#include "tests/InGame/BattleTest.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

struct SkillTest : testing::Test {
    BattleTest battle{
        "H r . .\n"  // 0
        "H . . .\n"  // 4
        "H . . ."};  // 8
    BlockChar* hero(int place) { return static_cast<BlockChar*>(battle.at(place)); }
    void hit(const Places& places, int kind) {
        Cells cells;
        for (const int place : places) cells.push_back(battle.cell(place));
        hero(0)->attackSkill->explodeTargets(cells, 70, kind);
    }
};

TEST_F(SkillTest, EveryUnitIsHitOnceThenWhatCoversIt) {
    Probe::Log log;
    Probe* wide = Probe::put(battle.cell(9), log, "wide", 2);
    Probe::put(battle.cell(3), log, "small");
    Probe* cover = Probe::put(nullptr, log, "cover");
    wide->weakPoint = battle.cell(6);
    battle.cell(3)->cover = battle.cell(11)->cover = cover;

    // Cell 3 comes twice, and 9, 6 and 10 all belong to the wide unit, yet each of the two units
    // is hit once. The weak point 6 wins over 9, which was named first. The cover lies on 3 and 11
    // and is hit once for each, after the units.
    hit({9, 3, 6, 10, 11, 3}, kShockHit);
    EXPECT_EQ(log, (Probe::Log{"wide 70 of 3", "small 70 of 3", "cover 0 of 0", "cover 0 of 0"}));
    EXPECT_EQ(battle.places(wide->hitCells), cells({6}));
    EXPECT_EQ(battle.places(cover->hitCells), cells({3, 11}));
}

TEST_F(SkillTest, AnActionCountsOneCombo) {
    // The rows build on each other in one battle: two heroes are hit each time, but the count
    // rises by one.
    const struct {
        int combos, score;
        bool good, great;
    } rows[]{{1, 100, true, false}, {2, 300, false, true}, {3, 300, false, true}};
    for (const auto& row : rows) {
        hero(4)->comboReadyFlag = hero(8)->comboReadyFlag = true;
        // Cleared so that the next hit counts as a new action.
        hero(0)->comboChecked = false;
        hit({4, 8}, kPlainHit);
        EXPECT_EQ(battle.board.comboCount, row.combos);
        EXPECT_EQ(stage().score, row.score);
        EXPECT_EQ(battle.board.comboGood, row.good);
        EXPECT_EQ(battle.board.comboGreat, row.great);
    }
}

}  // namespace
