/*
 * Builds rooms from short JSON texts and checks what they read and supply: size, colours,
 * difficulty, mission and the units from their rails. The rooms stand outside any stage, so a
 * battle made beforehand lends the cell on which units are spawned. Some expectations are exact
 * results of a seeded generator, and callCount tells how many numbers were drawn, so an added or
 * dropped draw shows up.
 */
#include <gmock/gmock.h>

#include "Classes/InGame/Stage/Room.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Json.h"
#include "engine/system/Files.h"
#include "engine/system/Settings.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;
using namespace testing;

namespace {

/// A room by itself, which supplies the cells of some battle.
struct LooseRoom {
    explicit LooseRoom(const std::string& text, int stageId = 1)
        : json(JSON::parse(text, "room")), room(json, stageId) {}

    /// The next units of the rail, as category/id, each on the board's first cell.
    std::vector<std::string> spawn(BattleTest& battle, int count) {
        std::vector<std::string> units;
        while (count-- > 0) {
            const BlockBase* unit = room.getOneFromRail(battle.cell(0));
            units.push_back(unit ? format("%d/%d", static_cast<int>(unit->category), unit->typeId) : "none");
        }
        return units;
    }

    // Declared before the room, so that it is parsed first, and the room is then built from it.
    const rapidjson::Document json;
    Room room;
};

TEST(Rail, GivesEveryEntryOnceAPass) {
    const auto take = [](bool random) {
        const rapidjson::Document json = JSON::parse(R"({"rail": ["A", "B", "C"]})", "rail");
        Rail rail(JSON::elements(json, "rail"), random);
        std::string taken;
        for (int i = 0; i < 9; ++i) taken += rail.get()->GetString();
        return taken;
    };
    setSeed(1);
    EXPECT_EQ(take(false), "ABCABCABC");
    EXPECT_EQ(callCount, 0);
    // In order the rail draws no numbers. At random it makes one draw per entry and still gives
    // each letter once in three: BCA, CAB, BCA.
    EXPECT_EQ(take(true), "BCACABBCA");
    EXPECT_EQ(callCount, 9);
    EXPECT_EQ(Rail().get(), nullptr);
}

TEST(Room, DrawsItsColoursAndLooksThemUp) {
    BattleTest battle(".");
    setSeed(42);
    LooseRoom loose(
        R"({"rail1": [{"type": 1, "id": 13}, {"type": 1, "id": 22, "team": 1}], "r2": [{"type": 3, "id": 14}]})");
    // One draw for each colour. Id 13 then comes out as colour 3 and id 22 as the only unit of r2;
    // with the third unit the rail starts over.
    EXPECT_THAT(loose.room.colorMap, ElementsAre(2, 4, 3, 1));
    EXPECT_EQ(callCount, 4);
    EXPECT_EQ(loose.room.width, 6);
    EXPECT_EQ(loose.room.gravity, Gravity::Down);
    EXPECT_THAT(loose.spawn(battle, 3), ElementsAre("1/3", "3/14", "1/3"));
    EXPECT_THAT(teams().getAllTeamUnits(), IsEmpty()) << "the rail that is drawn from says whose a unit is";
}

TEST(Room, GetsHarderWithThePlays) {
    TempFolder folder;
    Files::main().addSearchPath(folder + "");
    Files::write(folder + "table/difficulty.json", R"({"10": {"3": {"begin": 2, "end": 4}}})");
    const auto difficultyAfter = [](int plays) {
        Settings::main().set("PlayCount007", plays);
        setSeed(42);
        const LooseRoom loose(R"({"info": {"width": 7, "height": 8, "difficulty": 3}})", 7);
        return std::pair(loose.room.difficulty, loose.room.colorMap);
    };
    // The difficulty is 3 both times, so the draws tell the cases apart: after 9 plays one more is
    // spent on the table's range of 2 to 4, which also shifts the colours. After 10 plays the
    // room's own 3 stands.
    EXPECT_EQ(difficultyAfter(9), std::pair(3, std::vector{3, 4, 1, 2}));
    EXPECT_EQ(callCount, 5);
    EXPECT_EQ(difficultyAfter(10), std::pair(3, std::vector{2, 4, 3, 1}));
    EXPECT_EQ(callCount, 4);
}

TEST(Room, SupplyFollowsItsDifficulty) {
    BattleTest battle(".");
    const std::string rails = R"("rail1": [{"type": 1, "id": 1}], "rail3": [{"type": 1, "id": 3}], "rail4": []})";
    // Difficulty 3 finds its own rail; 4 has an empty one and 9 has none, and both fall back on
    // rail1.
    for (const auto& [difficulty, unit] : std::map<int, std::string>{{1, "1/1"}, {3, "1/3"}, {4, "1/1"}, {9, "1/1"}}) {
        LooseRoom loose(format(R"({"info": {"difficulty": %d}, )", difficulty) + rails);
        EXPECT_THAT(loose.spawn(battle, 1), ElementsAre(unit)) << difficulty;
    }
    // Nothing comes from a room without rails, from id 24 when no r4 is given, or from an unknown
    // id.
    EXPECT_THAT(LooseRoom("{}").spawn(battle, 1), ElementsAre("none"));
    EXPECT_THAT(LooseRoom(R"({"rail1": [{"type": 1, "id": 24}]})").spawn(battle, 1), ElementsAre("none"));
    EXPECT_THAT(LooseRoom(R"({"rail1": [{"type": 3, "id": 9999}]})").spawn(battle, 1), ElementsAre("none"));
}

TEST(Room, SpecialRailServesOnceForTheLastOpponent) {
    BattleTest battle(". {14} {14}");
    for (const int place : {1, 2}) teams().addBlock(2, battle.at(place));
    LooseRoom loose(
        R"({"rail1": [{"type": 1, "id": 1}], "railSpecial": [{"type": 1, "id": 2}, {"type": 1, "id": 3}]})");
    EXPECT_THAT(loose.spawn(battle, 2), ElementsAre("1/1", "1/1"));

    TeamInfo& opponents = *teams().getTeamInfo(2);
    opponents.removeUnit(battle.at(1));
    // With one opponent left the special rail begins. It runs to its end, 2 and then 3, although a
    // second opponent is back by then, and after that rail1 serves again.
    EXPECT_THAT(loose.spawn(battle, 1), ElementsAre("1/2"));
    teams().addBlock(2, battle.at(1));
    EXPECT_THAT(loose.spawn(battle, 3), ElementsAre("1/3", "1/1", "1/1"));
}

TEST(Room, WhatItAsksFor) {
    const std::string list =
        R"("missionList": [{"type": 3, "typeid": 5, "value": 2}, {"type": 1}, {}, {"type": 2}, {}]})";
    const auto objectives = [&](int type) {
        std::string text;
        const LooseRoom loose(format(R"({"missionType": %d, )", type) + list);
        for (const auto& each : loose.room.mission.subjects) {
            text += format("%d/%d x%d ", each->category, each->typeId, each->target);
        }
        return text;
    };
    // A collecting room takes the list as it is, with absent fields as 0. The two other types
    // ignore it and have a single fixed subject.
    EXPECT_EQ(objectives(Mission::kCollect), "3/5 x2 1/0 x0 0/0 x0 0/0 x0 0/0 x0 ");
    EXPECT_EQ(objectives(Mission::kEscape), "3/28 x1 ");
    EXPECT_EQ(objectives(Mission::kSurvive), "3/37 x1 ");
}

}  // namespace
