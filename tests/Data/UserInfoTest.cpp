/*
 * Checks the rules of the player's account: hearts that return with time, parties, tiers, unlock
 * conditions and the reading of server replies. Most tests set fields on the shared fixture's
 * account and then ask it for the derived value. Party slots and tier names go through static
 * calls instead, so those tests first store the slots or texts they depend on.
 */
#include <climits>
#include <ctime>

#include "Classes/Util/TimeFormat.h"
#include "tests/Data/RecordTest.h"

using namespace RV;

namespace {

using UserInfoTest = RecordTest;

// Formats the time in UTC through gmtime, so the result does not depend on the time zone of the
// machine. A negative argument gives a moment in the future.
std::string serverTime(long secondsAgo) {
    const std::time_t time = std::time(nullptr) - secondsAgo;
    char text[32];
    std::strftime(text, sizeof(text), "%Y-%m-%d %H:%M:%S", std::gmtime(&time));
    return text;
}

TEST_F(UserInfoTest, HeartsGrowBack) {
    TimeFormat::setServerTime(0);
    // The rows agree with one heart per 600 seconds: 1500 seconds hold two whole periods, so 2
    // hearts become 4. Growth stops at 5, but a count already above that is kept, and a time in
    // the future takes nothing away.
    const struct {
        int heart;
        long secondsAgo;
        int expected;
    } cases[] = {{2, 1500, 4}, {2, 1801, 5}, {2, 1000000, 5}, {5, 0, 5}, {7, 1500, 7}, {2, -700, 2}};
    for (const auto& [heart, secondsAgo, expected] : cases) {
        account.heart = heart;
        account.heartLastUpdateTime = serverTime(secondsAgo);
        EXPECT_EQ(account.getHeart(), expected) << heart << " hearts, " << secondsAgo << " s ago";
    }
}

TEST_F(UserInfoTest, EmptyPartiesGetTheFirstHeroes) {
    const auto party = [](int id) {
        std::vector<int> heroIds;
        for (int slot = 1; slot <= 4; ++slot) heroIds.push_back(UserInfo::getPartySlot(id, slot));
        return heroIds;
    };
    // The slots are not fields of this account, so all twelve are cleared before the test fills
    // two of them.
    for (int id = 1; id <= 3; ++id) {
        for (int slot = 1; slot <= 4; ++slot) UserInfo::setPartySlot(id, slot, 0);
    }
    UserInfo::setPartySlot(1, 2, 9);
    UserInfo::setPartySlot(3, 4, 9);
    UserInfo::setCurrentPartyId(3);

    // At tier 8 the fourth slot counts, so the lone hero there keeps party 3 from being empty. At
    // tier 7 only the first three slots decide; they are filled with heroes 1 to 3, and the fourth
    // keeps its 9.
    account.tierId = 8;
    account.checkAndInitPartyInfo();
    EXPECT_EQ(party(1), (std::vector{0, 9, 0, 0}));
    EXPECT_EQ(party(2), (std::vector{1, 2, 3, 4}));
    EXPECT_EQ(party(3), (std::vector{0, 0, 0, 9}));
    EXPECT_EQ(UserInfo::getCurrentPartyId(), 3);

    account.tierId = 7;
    account.checkAndInitPartyInfo();
    EXPECT_EQ(party(3), (std::vector{1, 2, 3, 9})) << "the fourth slot is not in play yet";
}

TEST_F(UserInfoTest, TiersHaveClassesAndDivisions) {
    texts("Tessel_league_Lang", {{"NO_TIER", "-"},
                                 {"BRONZE_3", "b3"},
                                 {"BRONZE_1", "b1"},
                                 {"SIVER_3", "s3"},
                                 {"GOLD_1", "g1"},
                                 {"CHAMPION_1", "c1"},
                                 {"CHAMPION", "c"}});
    // From tier 2 on, three tiers make a class and its divisions count down from 3 to 1. Tier 10
    // is 8 steps above tier 2: two whole classes and two more steps, hence GOLD_1. Tiers outside 2
    // to 19 have no name.
    const std::pair<int, const char*> names[] = {{1, "-"},   {2, "b3"},  {4, "b1"}, {5, "s3"},
                                                 {10, "g1"}, {19, "c1"}, {20, "-"}};
    for (const auto& [tierId, name] : names) EXPECT_EQ(UserInfo::getTierNameFromTierId(tierId), name) << tierId;
    EXPECT_EQ(UserInfo::getTierName(6), "c");
    EXPECT_EQ(UserInfo::getTierName(7), "-");

    // The class is (tier - 2) / 3 + 1, so tier 16 gives 14 / 3 + 1 = 5. It stays at 0 below tier 2
    // and at 6 for even the largest number.
    const std::pair<int, int> classes[] = {{-9, 0}, {1, 0}, {2, 1}, {4, 1}, {5, 2}, {8, 3}, {16, 5}, {17, 6}, {INT_MAX, 6}};
    for (const auto& [tierId, tierClass] : classes) {
        account.bestTierId = tierId;
        EXPECT_EQ(account.getUnlockValue(2), tierClass) << tierId;
    }
}

TEST_F(UserInfoTest, UnlockConditionsNameTiers) {
    texts("Tessel_league_Lang", {{"GOLD", "Gold"}});
    texts("Hero_common_Lang", {{"UNLOCK_1", "level %d"}, {"UNLOCK_2", "reach %s"}, {"UNLOCK_5", "soon %n"}});
    EXPECT_EQ(UserInfo::getUnlockDesc(1, 7), "level 7");
    EXPECT_EQ(UserInfo::getUnlockDesc(2, 3), "reach Gold");
    // The text must come back unformatted, since %n tells a printf-style function to write to
    // memory.
    EXPECT_EQ(UserInfo::getUnlockDesc(5, 3), "soon %n");
}

TEST_F(UserInfoTest, AReplyOverwritesAllButTheGroupsItLeavesOut) {
    account.setData(JSON::parse(R"({"nick": "Ann", "gold": 70, "cash": 5, "profileThum": 4, "payingUser": 1,
        "freeChest": {"lastUpdateTime": "now"}, "treasureChest": {"box": 2},
        "party": [{"heroId": 3, "level": 5}, 7]})",
                                "reply"));
    // Having exactly the price is enough. Kind 1 is refused even at a price of zero.
    EXPECT_TRUE(account.isEnoughMoney(2, 70));
    EXPECT_FALSE(account.isEnoughMoney(3, 6));
    EXPECT_FALSE(account.isEnoughMoney(1, 0));

    // Plain fields missing from the second reply fall back to their defaults, and a text where a
    // number belongs reads as 0. The chests and the party are absent as whole groups and therefore
    // keep their earlier values.
    account.setData(JSON::parse(R"({"gold": "many"})", "reply"));
    EXPECT_EQ(account.nick, "");
    EXPECT_EQ(account.gold, 0);
    EXPECT_EQ(account.profileThum, 1);
    EXPECT_FALSE(account.payingUser);
    EXPECT_EQ(account.freeChestLastUpdateTime, "now");
    EXPECT_EQ(account.treasureBox, 2);
    // The 7 in the party list is no object, yet it still takes up an entry.
    ASSERT_EQ(account.party.size(), 2);
    EXPECT_EQ(account.party[0].level, 5);
}

}  // namespace
