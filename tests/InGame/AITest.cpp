/*
 * Checks how the AI picks its moves, its ways over the board and its targets, first through the
 * static functions of EnemyAI and then through heroes that take whole turns. The move in
 * EnemyAI::currentMove is shared by all battles and steers both the way and the target. A new
 * BattleTest sets it to kWeakest, so a test has to choose its own move after making the battle.
 */
#include <set>

#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;

namespace {

/// A: played by the AI, S: a brick that belongs to the other side.
const BattleSetup kSetup{.letters = {{'A', theirs(1)}, {'S', {.type = BlockCategory::Gimmick, .id = 14, .team = 1}}}};

// The cast to a reference throws if no hero stands there, which ends the test at once.
BlockChar& heroAt(const BattleTest& battle, int place) {
    return dynamic_cast<BlockChar&>(*battle.at(place));
}

Places placesOf(const BattleTest& battle, const Units& way) {
    Cells cells;
    for (const BlockBase* unit : way) cells.push_back(unit->getCell());
    return battle.places(cells);
}

TEST(EnemyAI, MovesFollowTierAndType) {
    const struct {
        int tier, type;
        std::vector<int> moves;
    } rows[]{
        {0, 1, {2, 2, 1, 5, 2, 1, 2, 4, 2, 5, 2, 2, 2, 2, 1}},
        {1, 2, {2, 2, 2, 2, 2, 5}},
        {2, 7, {3, 2, 2, 3, 3, 2, 4}},
        {5, 3, {3, 3, 3, 2}},
    };
    // Tier and type select a sequence, and each call to setNextMove takes one step in it. An
    // additional call in this loop would shift all the moves after it.
    for (const auto& row : rows) {
        UserInfo::getInstance()->tier = row.tier;
        EnemyAI::setAIType(row.type);
        for (const int move : row.moves) EXPECT_EQ(EnemyAI::setNextMove(), move) << row.tier << " " << row.type;
    }
}

TEST(EnemyAI, ShortWaysAndLongOnes) {
    BattleTest battle(
        "A r b r\n"
        "b r b r\n"
        "b r r r",
        kSetup);
    // Both searches run from the hero at place 0 to the red block at place 3. The first cuts
    // corners diagonally, as from 5 to 10 and on to 7; the second goes through all seven red
    // blocks.
    const auto way = [&](auto search) { return placesOf(battle, search(battle.cell(0), battle.cell(3))); };
    EXPECT_EQ(way(EnemyAI::searchPathType1), cells({0, 1, 5, 10, 7, 3}));
    EXPECT_EQ(way(EnemyAI::searchPath), cells({0, 1, 5, 9, 10, 11, 7, 3}));
}

TEST(EnemyAI, ChoosesAmongTheWaysByItsMove) {
    BattleTest battle("y r r A r r r . b", kSetup);
    // Only places 1 and 6 can be reached: 0 has another colour than the blocks before it, 3 is the
    // hero's own cell and 7 is empty. The ways to them take three and four cells.
    const Cells targets{battle.cell(0), battle.cell(1), battle.cell(3), battle.cell(6), battle.cell(7)};
    const struct {
        EnemyAI::Move move;
        std::set<Places> ways;
    } rows[]{
        {EnemyAI::kStrongest, {{3, 4, 5, 6}}}, {EnemyAI::kEither, {{3, 2, 1}, {3, 4, 5, 6}}},
        {EnemyAI::kWeakest, {{3, 4, 5, 6}}},   {EnemyAI::kEitherAtOnce, {{3, 2, 1}, {3, 4, 5, 6}}},
        {EnemyAI::kSurround, {{3, 4, 5, 6}}},
    };
    for (const auto& row : rows) {
        EnemyAI::currentMove = row.move;
        std::set<Places> ways;
        // Repeated calls let a random move show each of its ways. The sets must be equal, so a way
        // that never turns up fails the test as well as an unexpected one.
        for (int i = 0; i < 20; ++i) {
            ways.insert(placesOf(battle, EnemyAI::getPathByAIType(battle.cell(3), targets)));
        }
        EXPECT_EQ(ways, row.ways) << row.move;
    }
}

// All random numbers come from one sequence, so a draw more or less would change everything that
// follows in a battle with the same seed. The way here has two steps and costs two draws; kEither
// pays a third for its choice, and kSurround draws nothing.
TEST(EnemyAI, DrawsForEachStepAndForTheChoice) {
    const struct {
        EnemyAI::Move move;
        int draws;
    } rows[]{{EnemyAI::kStrongest, 2}, {EnemyAI::kEither, 3}, {EnemyAI::kWeakest, 2}, {EnemyAI::kSurround, 0}};
    for (const auto& row : rows) {
        BattleTest battle("A r r H", kSetup);
        EnemyAI::currentMove = row.move;
        EXPECT_EQ(EnemyAI::getPathByAIType(battle.cell(0), {battle.cell(2)}).size(), 3u);
        EXPECT_EQ(battle.draws(), row.draws) << row.move;
    }
}

TEST(HeroAI, StrikesInTheOrderOfItsMove) {
    const struct {
        EnemyAI::Move move;
        std::set<Places> orders;
    } rows[]{
        {EnemyAI::kStrongest, {{4, 0, 2}}},
        {EnemyAI::kWeakest, {{0, 4, 2}}},
        {EnemyAI::kEither, {{0, 4, 2}, {4, 0, 2}}},
    };
    for (const auto& row : rows) {
        std::set<Places> orders;
        for (int seed = 0; seed < 20; ++seed) {
            BattleTest battle(
                "H r S r H\n"
                "r r A r r",
                kSetup);
            EnemyAI::currentMove = row.move;
            // The heroes differ in health, so the strongest is at place 4 and the weakest at 0.
            // The brick at 2 has more than either and still comes last in every order.
            battle.at(0)->hp = 900;
            battle.at(4)->hp = 1200;
            battle.at(2)->hp = 5000;
            Places order;
            for (int i = 0; i < 3; ++i) {
                // The constructor sets its own seed, so this one has to come later. Repeating it
                // before each strike keeps a choice independent of the draws made by the strike
                // before.
                setSeed(seed);
                heroAt(battle, 7).attackForAI();
                order.push_back(battle.places({heroAt(battle, 7).aiTargetCell}).front());
                // A target already chosen is taken out of play, which forces the next call to name
                // another one.
                battle.at(order.back())->untargetable = true;
            }
            orders.insert(order);
        }
        EXPECT_EQ(orders, row.orders) << row.move;
    }
}

TEST(HeroAI, WalksThereAndStrikes) {
    BattleTest battle("A r r H", kSetup);
    EnemyAI::currentMove = EnemyAI::kWeakest;
    EXPECT_TRUE(heroAt(battle, 0).hasPath());
    battle.at(0)->takeTurn();
    battle.settle();
    EXPECT_EQ(battle.at(2)->typeId, 1);
    EXPECT_LT(battle.at(3)->hp, battle.at(3)->maxHp);
}

TEST(HeroAI, WandersWhenNobodyCanBeReached) {
    BattleTest battle(
        "A r r # H\n"
        "# # r # #",
        kSetup);
    BlockChar& hero = heroAt(battle, 0);
    EXPECT_FALSE(hero.hasPath());
    hero.takeTurn();
    // The way stops at place 1 while the target cell is one step further, at 2 or 7. The hero
    // therefore ends up at 1 and not on its target.
    EXPECT_EQ(placesOf(battle, hero.pathBlocks), cells({0, 1}));
    EXPECT_THAT(battle.places({hero.aiTargetCell}), testing::AnyOf(cells({2}), cells({7})));
    battle.settle();
    EXPECT_EQ(battle.at(1), &hero);
}

TEST(HeroAI, PassesWithoutAWayOut) {
    BattleTest battle("A # r H", kSetup);
    battle.at(0)->takeTurn();
    // The turn has to be handed back even though nothing moved, or settle would report a failure.
    battle.settle();
    EXPECT_EQ(battle.text(), "A # r H");
    EXPECT_EQ(battle.at(0)->attackTimes, 0);
}

}  // namespace
