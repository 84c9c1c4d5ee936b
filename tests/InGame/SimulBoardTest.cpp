/*
 * Realigns small boards drawn as text, lets them settle and compares the text that comes out.
 * Units of two by two cells, or units that return after dropping out, are added by hand to the
 * drawn board; a place counts the cells along the rows from the top. In the text '?' marks an
 * added unit's lower left cell and '-' the rest of a wide one.
 */
#include "Classes/InGame/Rules/SimulBoard.h"
#include "tests/InGame/TestHero.h"

using namespace RV;
using namespace testing;

namespace {

/// A unit of two by two cells; `place` is its lower left one.
TestHero& addWide(BattleTest& battle, int place) {
    // The unit gives up its cell while it is still one by one and takes it again at its full size,
    // so that it stands on all four cells.
    TestHero& unit = addHero(battle, place, 1);
    unit.clearBoardCell();
    unit.width = unit.height = 2;
    unit.setBoardCell(battle.cell(place));
    battle.board.wideBlocks.push_back(&unit);
    return unit;
}

TEST(SimulBoard, WideUnitsFallAsFarAsBothTheirColumnsLet) {
    struct Case {
        const char* before;
        int place;
        const char* after;
    };
    // In the last case the wide unit starts on the top two rows and sinks a single one: {14} stops
    // it in the right column, though the left one is empty to the bottom.
    const Case cases[]{{"r .\n. .\n. .\n. .\n. .", 4, ". .\n. .\nr .\n- -\n? -"},
                       {". .\n. .\nr .\n. .\n. .", 2, ". .\n. .\n- -\n? -\nr ."},
                       {". .\n. .\n. .\n. {14}\n. .", 2, ". .\n- -\n? -\n. {14}\n. ."}};
    for (const Case& given : cases) {
        BattleTest battle(given.before);
        addWide(battle, given.place);
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(battle.text(), given.after);
    }
}

/// Units that come back when they have dropped out of the board: '?' in its text.
TEST(SimulBoard, WhoDropsOut) {
    struct Case {
        const char* about;
        const char *before, *after;
        Places droppers, wide;
        bool stay = false;
    };
    // What stood above a unit that drops out moves down: in the third case b sinks from the second
    // row to the fourth, and both units come back above it.
    const Case cases[]{
        {"round and round", "v\n.\n.\nu", "v\n?\n?\nu", {1, 2}, {}},
        {"held in place", "v\nb\n.\nu", "v\nb\n?\nu", {2}, {}, true},
        {"one after the other", "v\nb\n.\n.\nu", "v\n?\n?\nb\nu", {2, 3}, {}},
        {"a wide one", "v v\nb g\n. .\n. .\nu u", "v v\n- -\n? -\nb g\nu u", {}, {6}},
        {"two wide ones",
         "v v v v\nb g y b\n. . . .\n. . . .\nu u u u",
         "v v v v\n- - - -\n? - ? -\nb g y b\nu u u u",
         {},
         {12, 14}},
    };
    for (const Case& given : cases) {
        BattleTest battle(given.before);
        std::vector<TestHero*> units;
        for (const int place : given.droppers) units.push_back(&addHero(battle, place, 1));
        for (const int place : given.wide) units.push_back(&addWide(battle, place));
        for (TestHero* unit : units) {
            unit->falls = unit->respawns = unit->skipShuffle = true;
            unit->stays = given.stay;
            battle.board.droppableBlocks.push_back(unit);
        }
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(battle.text(), given.after) << given.about;
    }
}

}  // namespace
