/*
 * Builds battles from stage JSON, one that ships and others written here, and compares the rooms,
 * cells and teams with what the JSON asks for. StagePlay takes the stage, and the tests then read
 * the result through the shared stage(), teams() and currentBoard(). One test goes on to strike
 * what was built.
 */
#include "Classes/InGame/Block/BlockColor.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/Util/Nodes.h"
#include "tests/InGame/StagePlay.h"

using namespace RV;
using namespace testing;

namespace {

// Keeps the order of the units, so the tests check the order in a team as well as who is in it.
std::vector<int> idsOf(const Units& units) {
    std::vector<int> ids;
    for (const BlockBase* unit : units) ids.push_back(unit->typeId);
    return ids;
}

TEST(BattleBuilder, LaysOutAStageThatShips) {
    StagePlay play("stage/stage003.json");
    ASSERT_EQ(stage().getRoomCount(), 2);
    const Room &first = *stage().rooms()[0], &second = *stage().rooms()[1];
    EXPECT_EQ(stage().getCurrentRoom(), &first);
    EXPECT_EQ(stage().turnCount, stage().turnLimit);
    for (const auto& cell : first.board.cells()) {
        EXPECT_FALSE(cell->isEmptyBlock()) << cell->x << ", " << cell->y;
        // Whatever is not a hero has to be one of the four colours.
        if (cell->block && !cell->hasHero()) EXPECT_THAT(cell->block->typeId, AllOf(Ge(1), Le(4)));
    }
    EXPECT_THAT(idsOf(teams().getPlayerTeamUnits()), ElementsAre(3, 2, 1));
    EXPECT_EQ(second.entryPoints.size(), 3u);
    EXPECT_EQ(second.board.orientation, Gravity::Right);

    const auto place = [](const Room& room) { return room.board.layer(Layer::Root)->position; };
    EXPECT_EQ(place(first), visibleCenter());
    // The second room stands one screen width to the right of the first.
    EXPECT_EQ(place(second), visibleCenter() + (Vec2{Director::main().visibleArea().size.width, 0}));
}

TEST(BattleBuilder, FollowsEveryWordOfTheMap) {
    StagePlay play(R"({"team": {"count": 2}, "rooms": [{
        "info": {"width": 5, "height": 2, "gravity": 6},
        "r1": [{"type": 3, "id": 21, "team": 2, "turn": 4}],
        "hidden": [{"type": 3, "id": 14, "team": 2}, {"type": 1, "id": 2}],
        "ice": {"1-1": 2, "4-0": 1},
        "map": {
            "0": {"0": {"type": 1, "id": 21}, "1": {"type": 1, "id": 22}},
            "1": {"0": {"type": 1, "id": 3, "cube": 2}, "1": {"type": 1, "id": 3, "chain": true}},
            "2": {"0": {"type": 2, "id": 1, "team": 1, "controlType": 1}, "1": {"type": 0, "id": 1}},
            "3": {"0": {"type": 2, "id": 2, "team": 2}, "1": {"type": 3, "id": 14, "team": 2, "topGauge": true}},
            "4": {"direction": "right", "1": {"type": 2, "id": 3, "team": 2}}}}]})");
    const Room& room = *stage().getCurrentRoom();
    const auto at = [&room](int x, int y) { return room.board.getCell(x, y)->block; };

    BlockBase* drawn = at(0, 0);
    // The 21 in the map leads to the rail r1, the 21 in the rail is the gimmick it gives. The
    // colour 22 next to it finds no rail with anything in it.
    ASSERT_TRUE(drawn && drawn->isGimic(kBomb)) << "a rail may turn a colour into something else";
    EXPECT_EQ(drawn->remainTurn, 4);
    EXPECT_EQ(drawn->maxTurn, 4);
    EXPECT_EQ(at(0, 1), nullptr) << "an empty rail leaves the cell empty";
    EXPECT_THAT(room.board.triggerGimmicks, ElementsAre(drawn, at(3, 1)));

    EXPECT_EQ(static_cast<const BlockColor*>(at(1, 0))->cubeLevel(), 2);
    EXPECT_TRUE(at(1, 1)->addOn);
    EXPECT_EQ(at(2, 1), nullptr);
    EXPECT_TRUE(at(2, 0)->isUser());
    EXPECT_TRUE(at(3, 0)->isAI());
    // Without a direction in its column a unit faces left; the word in column 4 turns the one
    // there to the right.
    EXPECT_EQ(at(2, 0)->facing, Facing::Left);
    EXPECT_EQ(at(4, 1)->facing, Facing::Right);
    ASSERT_EQ(room.topGaugeUnits.size(), 1u);
    EXPECT_EQ(room.topGaugeUnits[0], at(3, 1));

    // Cell 1-1 holds a block, so its ice of two layers becomes a cover. Cell 4-0 is not in the map
    // and gets the ice as its block.
    const BoardCell &iced = *room.board.getCell(1, 1), &free = *room.board.getCell(4, 0);
    EXPECT_EQ(iced.cover->remainLife, 2);
    EXPECT_TRUE(free.block && free.block->isGimic(kIce)) << "over a free cell the ice itself stands there";
    std::vector<int> hidden{iced.hidden->typeId, free.hidden->typeId};
    // Two hidden units for two iced cells; which goes where is left open.
    EXPECT_THAT(hidden, UnorderedElementsAre(14, kBlueBlock));
    // By column, from below. The one 14 is the gimmick at 3-1; the other, under the ice, is not in
    // the team yet.
    EXPECT_THAT(idsOf(teams().getTeamInfo(2)->units), ElementsAre(21, 2, 14, 3)) << "what is hidden waits";
}

TEST(BattleBuilder, IceOverAFreeCellLosesOneLayerAtABlow) {
    StagePlay play(R"({"rooms": [{"info": {"width": 2, "gravity": 6}, "ice": {"1-0": 2},
                                  "map": {"0": {"0": {"type": 2, "id": 1, "team": 1, "controlType": 1}}}}]})");
    const Board& board = *currentBoard();
    BoardCell* iced = board.getCell(1, 0);
    // A cast to a reference throws if the unit is no BlockChar, so the test cannot go on with a
    // wrong one.
    const auto& hero = dynamic_cast<BlockChar&>(*board.getCell(0, 0)->block);
    // The blow of 100 is far more than the two layers, yet it takes just one: the ice counts
    // blows, not damage.
    hero.attackSkill->explodeTargets({iced}, 100, kPlainHit);
    ASSERT_TRUE(iced->block);
    EXPECT_EQ(iced->block->remainLife, 1);
}

}  // namespace
