/*
 * Sets a gimmick on a small board written as text, lets it take its turn, and reads the result
 * from the units around it. Probes, which log a hit and stay, tell who was struck and how hard;
 * other tests compare hp, the board's text or the units of a side. Side 1 is the player's, side 2
 * the gimmick's. gimmick() and teams() are asked without naming a battle, so one has to be built
 * first.
 */
#include <regex>

#include "Classes/InGame/Block/BlockGimic.h"
#include "tests/InGame/GimmickTurn.h"
#include "tests/InGame/Probe.h"

using namespace RV;
using namespace testing;

namespace {

// Has no expectation of its own; what counts is that a turn runs on each board, from a crowded one
// to the last, where M stands between two walls.
TEST(Gimmicks, EachHandsBackOnceWhereverItActs) {
    constexpr int kFirstColoured = 46;  // from there on, the classes come again
    for (int id = 1; id < kFirstColoured; ++id) {
        if (!GimicKind::find(id)) continue;
        for (const std::string rows : {"v v v v v\nr r r r H\nb H M H b\ng g H H g", "v v v\nr b H\nM H g",
                                       "r b r\nb M b\nr b r", "H # M # H"}) {
            SCOPED_TRACE(format("gimmick %d\n", id) + rows);
            BattleTest battle(rows, withGimmick(id));
            takeTurn(battle);
        }
    }
}

/// The gimmick between eight units of the player's, "a" to "h" in reading order; "e" and "g" are the weakest. Tells who
/// is hit: "a" in full, "a'" by a blast beside it.
std::string hitsOf(int id) {
    BattleTest battle(". . .\n. M .\n. . .", withGimmick(id));
    BlockBase& unit = gimmick();
    unit.skAtk = 1000;
    Probe::Log log;
    // The place is also the index into the letters: 0 to 3 give a to d, 4 is the gimmick's own
    // cell, and 5 to 8 give e to h. So the 400 hp of places 5 and 6 go to e and f. The braces make
    // a string of the single char.
    for (const int place : {0, 1, 2, 3, 5, 6, 7, 8}) {
        Probe* probe = Probe::put(battle.cell(place), log, {static_cast<char>("abcd_efgh"[place])});
        teams().addBlock(1, probe);
        probe->hp = place == 5 || place == 6 ? 400 : 500;
    }
    unit.remainTurn = 0;
    takeTurn(battle);
    EXPECT_EQ(unit.remainTurn, unit.maxTurn);
    std::string hits;
    for (const std::string& hit : log) hits += hit + " ";
    // An entry such as "b 1000 of 0" shrinks to "b", and "a 300 of 0" to "a'". A hit of another
    // damage or kind keeps its numbers and so fails the comparison.
    hits = std::regex_replace(hits, std::regex(" 300 of 0"), "'");
    return std::regex_replace(hits, std::regex(" 1000 of 0"), "");
}

TEST(Gimmicks, WhomEachStrikes) {
    constexpr int kWarrior = 9, kWizard = 10, kBomber = 11, kArcher = 12, kBlueArcher = 49, kAssassin = 45, kWolf = 8,
                  kGolem = 41, kInferno = 38, kCrossbow = 40;
    // The hits stand in the order they are logged. The bomber's row shows the geometry: b is place
    // 1, and around it lie a, c, d, e and the gimmick's own cell.
    const std::pair<int, const char*> rows[]{
        {kWarrior, "a b c d e f g h "},
        {kWizard, "d e "},
        {kBomber, "a' c' d' e' b "},
        {kArcher, "b "},
        {kBlueArcher, "b d "},
        {kAssassin, "a c f h "},
        {kWolf, "e "},
        {kGolem, "e "},
        {kInferno, "f "},
        {kCrossbow, "c "},
    };
    for (const auto& [id, hits] : rows) EXPECT_EQ(hitsOf(id), hits) << id;
}

TEST(Minion, FeelsEnemiesOnlyAndRewardsItsKiller) {
    BattleTest battle("M . .", withGimmick(9));
    TestHero &enemy = addHero(battle, 1, 1), &ally = addHero(battle, 2, 2);
    // Held weakly, since the last check is that the unit is gone.
    const Weak<BlockBase> minion = &gimmick();
    minion->giveSkPoint = 10;
    minion->explode(&ally, nullptr, 1000, kPlainHit);
    EXPECT_EQ(minion->hp, minion->maxHp);
    minion->explode(&enemy, nullptr, minion->maxHp - 1, kPlainHit);
    EXPECT_EQ(minion->hp, 1);
    // With 1 hp left, a hit of 0 must not count as a death.
    minion->explode(nullptr, nullptr, 0, kPlainHit);
    EXPECT_TRUE(minion->isLive());
    minion->explode(&enemy, nullptr, 1, kPlainHit);
    EXPECT_EQ(enemy.gainedSp, 10);
    battle.board.realign();
    battle.settle();
    battle.board.realign();
    battle.settle();
    EXPECT_FALSE(minion) << "its death has been shown";
}

TEST(Minion, ASingleEnemyGetsBothArrows) {
    BattleTest battle("M .", withGimmick(56));
    Probe::Log log;
    teams().addBlock(1, Probe::put(battle.cell(1), log, "a"));
    takeTurn(battle);
    EXPECT_EQ(log.size(), 2u);
}

TEST(Minion, SummonersCallWarriorsTwiceInPlaceOfBlocks) {
    BattleSetup setup = withGimmick(57);
    setup.letters['w'] = {.type = BlockCategory::Gimmick, .id = 53, .team = 2};
    BattleTest battle(
        "r r r\n"
        "M R #\n"
        "b b b",
        setup);
    const auto warriors = [] { return teams().getTeamInfo(2)->units.size() - 1; };
    takeTurn(battle);
    EXPECT_EQ(warriors(), 2u);
    takeTurn(battle);
    EXPECT_EQ(battle.text(), "w w w\nM R #\nb b b") << "only one block could go";
    EXPECT_EQ(battle.draws(), 3);
    // Makes room again, so that a third call would show: three warriors less the dead one are 2,
    // and it has to stay at that.
    battle.at(0)->die();
    BlockBase::create(battle.cell(0), BlockCategory::Color, 1);
    takeTurn(battle);
    EXPECT_EQ(warriors(), 2u) << "it calls no more";
}

TEST(Minion, HealersHealTheirSide) {
    BattleTest battle("M . .", withGimmick(44));
    BlockBase *brick = BlockBase::create(battle.cell(1), BlockCategory::Gimmick, 14),
              *foe = BlockBase::create(battle.cell(2), BlockCategory::Gimmick, 14);
    teams().addBlock(2, brick);
    teams().addBlock(1, foe);
    gimmick().skParam[0] = 0.2f;
    brick->hp = foe->hp = 100;
    takeTurn(battle);
    EXPECT_EQ(brick->hp, 100 + brick->maxHp / 5);
    EXPECT_EQ(foe->hp, 100);
}

TEST(Minion, AssassinsWalkUntilAWallTurnsThem) {
    // The first board in steps: M swaps with the b on its left, turns at the edge and swaps back,
    // goes on past r, and turns at the wall. Between two walls it stays where it is for all four
    // turns.
    for (const auto& [rows, walk] :
         {std::pair{"b M r #", "M b r #|b M r #|b r M #|b M r #|"}, {"# M # b", "# M # b|# M # b|# M # b|# M # b|"}}) {
        BattleTest battle(rows, withGimmick(45));
        std::string seen;
        for (int turn = 0; turn < 4; ++turn) {
            takeTurn(battle);
            seen += battle.text() + "|";
        }
        EXPECT_EQ(seen, walk);
    }
}

TEST(Minion, WarnsWhenItActsNext) {
    const BattleTest battle("M", withGimmick(46));
    BlockBase& minion = gimmick();
    for (const auto& [turns, motion] : {std::pair{1, "m001_b_idle_atk"}, {2, "m001_b_idle"}}) {
        minion.remainTurn = turns;
        minion.idle();
        EXPECT_EQ(minion.motions["idle"], motion);
    }
}

}  // namespace
