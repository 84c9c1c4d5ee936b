/*
 * Checks which units TargetList picks and in what order. Five units stand in a single row, so the
 * column is enough to name a unit: the fixture gives them hit points, and targets() turns the
 * resulting list into columns.
 */
#include <gmock/gmock.h>

#include "Classes/InGame/Team/TargetList.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;
using namespace testing;

namespace {

struct TargetTest : Test {
    TargetTest() {
        for (const auto& [place, hp] : std::map<int, int>{{0, 30}, {1, 20}, {2, 20}, {3, 50}, {4, 40}}) {
            battle.at(place)->hp = hp;
        }
    }

    Places targets(const std::vector<TargetKind>& kinds, bool strongestFirst = false,
                   TargetSide side = TargetSide::All) const {
        Places places;
        for (const BlockBase* unit : TargetList::createByBlock(kinds, strongestFirst, side)) {
            places.push_back(unit->getCell()->x);
        }
        return places;
    }

    BattleTest battle{"r b {14} {21} {14}"};
};

TEST_F(TargetTest, ComeByCategoryThenByHp) {
    // Gimmicks come before colours although colours are asked for first. Within each category hp
    // decides: 20, 40, 50, then 20, 30.
    EXPECT_EQ(targets({TargetKind::Color, TargetKind::Gimmick}), cells({2, 4, 3, 1, 0}));
    EXPECT_EQ(targets({TargetKind::Color, TargetKind::Gimmick}, true), cells({3, 4, 2, 0, 1}));
    // With equal hp both directions keep the order of the board.
    battle.at(0)->hp = battle.at(1)->hp;
    for (const bool strongestFirst : {false, true})
        EXPECT_EQ(targets({TargetKind::Color}, strongestFirst), cells({0, 1}));
}

TEST_F(TargetTest, FurtherKindsNarrowTheirCategory) {
    battle.at(2)->attackable = true;
    battle.at(4)->attackable = false;
    // The narrower kind keeps 2 and drops 4, but leaves the colours alone. Without its category,
    // as in the next line, it selects nothing.
    EXPECT_EQ(targets({TargetKind::Gimmick, TargetKind::GimmickAttackable, TargetKind::Color}), cells({2, 1, 0}));
    EXPECT_EQ(targets({TargetKind::GimmickAttackable}), cells({}));
}

TEST_F(TargetTest, UnitsWithoutASideAreOnEverySide) {
    // Unit 4 joins no team and therefore turns up for both sides.
    teams().addBlock(1, battle.at(2));
    teams().addBlock(2, battle.at(3));
    const auto of = [&](TargetSide side) { return targets({TargetKind::Gimmick}, true, side); };
    EXPECT_THAT(of(TargetSide::Own), UnorderedElementsAre(2, 4));
    EXPECT_THAT(of(TargetSide::Others), UnorderedElementsAre(3, 4));
    // No team has the id 3, so no unit is ruled out.
    teams().currentTeamId = 3;  // between two rounds
    EXPECT_THAT(of(TargetSide::Own), UnorderedElementsAre(2, 3, 4));
}

}  // namespace
