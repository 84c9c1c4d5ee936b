/*
 * Feeds short server replies and hand-made entries to the lists of an account and checks the
 * numbers that come out. The common theme is what survives: limits, tables and names that a later
 * reply leaves out stay as they were, while counters stop at their maximum. The badges are checked
 * along with the counters, since they follow from them.
 */
#include "Classes/Data/AttendanceInfo.h"
#include "Classes/Data/GuildList.h"
#include "Classes/Data/ItemList.h"
#include "Classes/Data/MissionList.h"
#include "Classes/Data/RankInfo.h"
#include "tests/Data/RecordTest.h"

using namespace RV;

namespace {

using AccountListsTest = RecordTest;

TEST_F(AccountListsTest, KillboxHoldsNoMoreThanItsLastStep) {
    auto box = read<GuildKillbox>(R"({"killpoint": 120, "GuildKillPoint": {"First": 30, "Second": 60, "Third": 100}})");
    EXPECT_EQ(box.killpoint, 100);
    // This reply brings no steps, so 101 is cut to the 100 that the first reply gave as its third
    // step.
    box.setData(JSON::parse(R"({"killpoint": 101})", "reply"));
    EXPECT_EQ(box.killpoint, 100) << "the steps of before still hold";
}

TEST_F(AccountListsTest, ChatKeepsItsOrder) {
    GuildList list;
    EXPECT_EQ(list.getLastChatSeq(), 0);
    for (int seq : {4, 5, 6, 7}) list.chats.emplace_back().seq = seq;
    // 5 and 7 go, 99 matches nothing and changes nothing, which leaves 4 and 6 as the first and
    // the last.
    for (int seq : {5, 7, 99}) list.removeChat(seq);
    EXPECT_EQ(list.getEarlyChatSeq(), 4);
    EXPECT_EQ(list.getLastChatSeq(), 6);
}

TEST_F(AccountListsTest, MissionsAreCountedOnTheDevice) {
    auto& heroes = HeroInfoList::getInstance()->heroes;
    for (int id = 1; id <= 6; ++id) heroes.emplace_back().heroId = id;
    for (HeroInfo& hero : heroes) hero.owned = true;
    heroes[0].level = 3;
    Settings::main().set("CLEARSTAGE", 12);
    account.bestTierId = 8;

    MissionList list;
    for (const char* mission :
         {R"({"missionId": 1, "counter": 12, "maxCount": 10})", R"({"missionId": 3, "maxCount": 20})",
          R"({"missionId": 4, "maxCount": 5})", R"({"missionId": 6, "maxCount": 9})",
          R"({"missionId": 7, "maxCount": 3})", R"({"missionId": 8, "counter": 1, "maxCount": 1, "allClear": true})"}) {
        list.missions.push_back(read<MissionInfo>(mission));
    }
    // Missions 1, 4, 7 and 8 stand at their maximum, but 8 is already marked allClear, so the
    // badge shows 3 and not 4.
    EXPECT_EQ(list.updateBadge(), 3);
    std::vector<int> counters;
    for (const MissionInfo& mission : list.missions) counters.push_back(mission.counter);
    // The server's 12 is cut to the maximum of 10, and the 12 cleared stages fill mission 3 up to
    // 12 of 20.
    EXPECT_EQ(counters, (std::vector{10, 12, 5, 3, 3, 1}));
}

TEST_F(AccountListsTest, OnlyTodaysQuestCounts) {
    MissionList list;
    // There is no quest yet, and the call has to cope with the empty list.
    list.increaseDailyQuest(0);
    list.dailyQuests = {{.id = 1, .questType = 2, .questNum = 1}, {.id = 2, .questType = 3, .questNum = 2}};
    // Day 2 picks the second quest, so type 2 counts for nothing below and type 3 raises the count
    // to 1.
    list.day = 2;
    for (int questType : {2, 3}) list.increaseDailyQuest(questType);
    EXPECT_EQ(list.dailyQuest()->count, 1);
    EXPECT_EQ(account.dailyQuestBadge, 0);
    // Together with the step above these make three, but the count stops at questNum, which is 2,
    // and the badge lights up.
    for (int i = 0; i < 2; ++i) list.increaseDailyQuest(3);
    EXPECT_EQ(list.dailyQuest()->count, 2);
    EXPECT_EQ(account.dailyQuestBadge, 1);

    account.dailyQuestBadge = 0;
    list.dailyQuest()->gained = 1;
    list.increaseDailyQuest(3);
    EXPECT_EQ(account.dailyQuestBadge, 0) << "the reward was taken";
}

TEST_F(AccountListsTest, AttendanceKeepsItsRewardsUntilTheyAreCollected) {
    auto attendance = read<AttendanceInfo>(R"({"day": 2, "table": [{"day": 1, "num": 100}, {"day": 2, "num": 200}],
                                               "result": {"gold": 200}})");
    EXPECT_EQ(attendance.table[1].num, 200);
    EXPECT_EQ(JSON::getInt(attendance.result, "gold"), 200);
    // Without a table in the reply the old one stays, whereas a missing result clears the old
    // result, so rewards are not shown twice.
    attendance.setData(JSON::parse(R"({"day": 3})", "reply"));
    EXPECT_EQ(attendance.table.size(), 2);
    EXPECT_TRUE(attendance.result.IsNull());
}

TEST_F(AccountListsTest, ChampionsKeepThePlacesThatAReplyLeavesOut) {
    ChampionsInfo champions;
    champions.set(JSON::parse(R"({"season": 4, "first": {"nick": "Ann"}, "second": {"nick": "Bob"}})", "reply"));
    // A place that holds 0 in place of an object counts as left out, so Bob stays second.
    champions.set(JSON::parse(R"({"season": 5, "first": {"nick": "Cy"}, "second": 0})", "reply"));
    EXPECT_EQ(champions.first.nick, "Cy");
    EXPECT_EQ(champions.second.nick, "Bob");
}

}  // namespace
