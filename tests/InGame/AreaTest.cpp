/*
 * Checks which cells an attack area covers and in which order it names them, since the order
 * decides who is hit first. One test compares single areas with lists of places; the other
 * compares each hero's attack with the sign shown for its class.
 */
#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/Reach.h"
#include "Classes/InGame/Block/Skill.h"
#include "tests/InGame/HeroIds.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

TEST(Area, OrderIsPartOfTheBattle) {
    //                0 1 2 3
    BattleTest battle(
        "r r r r\n"     //  0
        "r r # r\n"     //  4
        "r r r {14}\n"  //  8
        "r r r r");     // 12
    // The wall is at place 6 and the gimmick at 11. Cells beyond the edge are left out, so the
    // corner at 12 has two neighbours, while a wall still counts as one.
    const struct {
        const char* name;
        Area area;
        int from;
        Places expected;
    } rows[]{
        {"near", near({Up, Right, Down, Left}), 5, {1, 6, 9, 4}},
        {"near, in a corner", near({Up, Right, Down, Left}), 12, {8, 13}},
        {"blow", near(kClockwise), 5, {0, 1, 2, 6, 10, 9, 8, 4}},
        {"rays pass over what cannot be chained", rays({Up, Left, Right, Down}), 5, {1, 4, 7, 9, 13}},
        {"rays along diagonals", rays({UpLeft, UpRight, DownLeft, DownRight}), 9, {4, 3, 12, 14}},
        {"chainable neighbours", chainables(), 6, {1, 5, 9, 10, 7, 3, 2}},
        {"two steps away", second({Up, Right, Down, Left}), 9, {1, 11}},
        {"one and two steps away", reach2({Left, Right}), 9, {8, 10, 11}},
        {"two steps around", rim5(), 9, {0, 1, 3, 2, 7, 11, 15}},
    };
    for (const auto& [name, area, from, expected] : rows) {
        EXPECT_EQ(battle.places(area(battle.cell(from))), expected) << name;
    }
}

TEST(Area, HeroesHitWhomTheSignOfTheirClassShows) {
    for (const int id : heroIds()) {
        BattleTest battle(
            "r r r r r\n"
            "r r r r r\n"
            "r r H r r\n"
            "r r r r r\n"
            "r r r r r",
            withHero(id));
        Places shown;
        // The sign counts x to the right and y upwards from the hero at place 12, in rows of five:
        // (1, 1) is 12 + 1 - 5 = 8.
        for (const auto [x, y] : reachOfClass(static_cast<int>(hero().classType))) shown.push_back(12 + x - 5 * y);
        const Places hit = battle.places(hero().attackSkill->getAttackAreaForAI(battle.cell(12)));
        // The sign has no order, so only the set of cells is compared.
        EXPECT_THAT(hit, testing::UnorderedElementsAreArray(shown)) << "hero " << id;
    }
    for (const int none : {0, 9}) EXPECT_TRUE(reachOfClass(none).empty());
}

}  // namespace
