/*
 * Answers of the server are given as JSON texts to the requests for account, adventure, gifts,
 * items and missions, and the tests look at what is then stored in the settings, the account and
 * the lists. NetTest::reply() takes the text, the request and the request's arguments. Many
 * answers are incomplete or of the wrong type on purpose, to show which values they must leave
 * alone. Within a test the order counts, since later answers meet what earlier ones have stored.
 */
#include "Classes/Data/GiftList.h"
#include "Classes/Data/GuildList.h"
#include "Classes/Data/ItemList.h"
#include "Classes/Data/MissionList.h"
#include "Classes/Data/ShopLimits.h"
#include "tests/Net/NetTest.h"

using namespace RV;
using namespace testing;
namespace Req = RV::Http::Req;

namespace {

struct AccountRepliesTest : NetTest {
    Settings& settings = Settings::main();
};

TEST_F(AccountRepliesTest, HalfAnAccountIsNone) {
    reply(R"({"userKey": "u1", "secretKey": "s1"})", Req::Account::create, std::string("Ann"));
    EXPECT_EQ(UserInfo::getLastPartySlot(2), 2);
    // No secret, an empty one, a list and no text at all. The two keys are taken together or not
    // at all: with the first answer, storing just the user key would give "u2s1".
    for (const char* json : {R"({"userKey": "u2"})", R"({"userKey": "u2", "secretKey": ""})", "[]", ""}) {
        reply(json, Req::Account::getByGooglePlayId, std::string("g"));
        EXPECT_EQ(settings.getText("USERKEY") + settings.getText("SECRETKEY"), "u1s1") << json;
    }
    reply(R"({"sessionKey": "one"})", Req::Account::login);
    // A number is not accepted as a session key, so the earlier text stays.
    reply(R"({"sessionKey": 2})", Req::Account::login);
    EXPECT_EQ(settings.getText("SESSIONKEY"), "one");
}

TEST_F(AccountRepliesTest, TheNicknameMeansThatThereIsAnAccount) {
    reply(R"({"nick": "Ann", "goldLimit": 77})", Req::Account::getInfo);
    // The answer names no nick, and the name asked for is not taken over from the request: it
    // stays Ann. The "null" after it changes nothing either.
    reply("{}", Req::Account::changeNick, std::string("Bob"));
    reply("null", Req::Account::getInfo);
    EXPECT_EQ(account.nick, "Ann");
    EXPECT_EQ(ShopLimits::getInstance()->gold, 77);
    // The answer set no limit for gems, so this one keeps its default.
    EXPECT_EQ(ShopLimits::getInstance()->gem, 990000);
}

TEST_F(AccountRepliesTest, AProfileHasNothingOfTheOneBefore) {
    for (const char* json : {R"({"info": {"nick": "Ann", "party": [{"heroId": 5}]}})", R"({"info": {"nick": "Bob"}})"})
        reply(json, Req::Account::getUserInfo, std::string("x"));
    // The second profile replaces the first as a whole. Were it merged in, Bob would have Ann's
    // party.
    EXPECT_EQ(GuildList::getInstance()->memberInfo.nick, "Bob");
    EXPECT_TRUE(GuildList::getInstance()->memberInfo.party.empty());
}

TEST_F(AccountRepliesTest, ProgressOfTheAdventure) {
    // Stage 9 has no star and so does not count as cleared. The result is 7, the highest stage
    // with a star, although the list is not sorted.
    reply(R"({"stage": [{"stage": 5, "star": 3}, {"stage": 9, "star": 0}, {"stage": 7, "star": 1}],
              "episode": [{"episode": 2}, {"episode": 0}]})",
          Req::Adventure::list);
    EXPECT_EQ(settings.getInt("CLEARSTAGE"), 7);
    EXPECT_EQ(settings.getInt("STAR5"), 3);
    EXPECT_EQ(settings.getInt("EPISODE_REWARD_2"), 1);
    // A list that is missing, null or a number must not wipe the progress stored before.
    for (const char* nothing : {"{}", R"({"stage": null})", R"({"stage": 3, "episode": 3})"}) {
        reply(nothing, Req::Adventure::list);
        EXPECT_EQ(settings.getInt("CLEARSTAGE"), 7) << nothing;
        EXPECT_EQ(settings.getInt("STAR5"), 3) << nothing;
    }
    // Another user key means another player, so the progress of the one before is removed.
    reply(R"({"userKey": "another", "secretKey": "s"})", Req::Account::create, std::string("Bob"));
    EXPECT_EQ(settings.getInt("CLEARSTAGE") + settings.getInt("STAR5") + settings.getInt("EPISODE_REWARD_2"), 0);

    for (const int lock : {0, 1}) {
        // The unlocking is announced just to an account that was locked until now. Either way the
        // lock is 0 afterwards.
        account.leagueLock = lock;
        reply(R"({"league_unlock": 1})", Req::Adventure::clear, 7, 3, 1000);
        EXPECT_EQ(account.showUnlockArena, lock == 1);
        EXPECT_EQ(account.leagueLock, 0);
    }
}

TEST_F(AccountRepliesTest, ACollectedGiftLeavesTheMailbox) {
    reply(R"({"list": [{"seq": 4, "num": 10}, {"seq": 6, "title": "Hello"}]})", Req::Giftbox::getList);
    // An answer without a list does not empty the mailbox.
    reply("{}", Req::Giftbox::getList);
    EXPECT_EQ(account.giftCount, 2);
    reply(R"({"giftId": 4, "reward": {"reward": {"type": 2, "num": 10}, "result": {"gold": 30}}})",
          Req::Giftbox::getGift, 4);
    EXPECT_EQ(account.giftCount, 1);
    // The gold comes from the result, as the new total, and not from the 10 in the reward.
    EXPECT_EQ(account.gold, 30);
    EXPECT_EQ(RewardQueue::entries.size(), 1);
    // The gift with seq 4 is gone, so the one with seq 6 has moved to the front.
    EXPECT_EQ(GiftList::getInstance()->gifts[0].title, "Hello");
}

TEST_F(AccountRepliesTest, ItemsAndMissions) {
    const std::vector<ItemInfo>& items = ItemList::getInstance()->items;
    // Items are numbered from 1 in the answer and from 0 in the list: item3 is items[2].
    reply(R"({"payResult": {"gold": 5}, "item": {"item1": 2, "item3": 4}})", Req::Item::buy, 3);
    EXPECT_EQ(account.gold, 5);
    EXPECT_EQ(items[2].count, 4);
    // An item that the answer leaves out is one of which nothing is left: items[2] falls from 4 to
    // 0.
    reply(R"({"item1": 2})", Req::Item::use, 3);
    EXPECT_EQ(items[0].count, 2);
    EXPECT_EQ(items[2].count, 0);

    reply(R"({"list": [{"missionId": 1, "counter": 5, "maxCount": 5}, {"missionId": 2}]})", Req::Mission::getList);
    // The answer brings the mission's next state, which replaces the one in the list: maxCount
    // goes from 5 to 9.
    reply(R"({"info": {"missionId": 1, "maxCount": 9, "level": 2, "allClear": 1}, "result": {"result": {"gold": 6}}})",
          Req::Mission::getReward, 1);
    const MissionInfo& mission = *MissionList::getInstance()->get(1);
    EXPECT_EQ(mission.maxCount, 9);
    EXPECT_TRUE(mission.allClear);
    EXPECT_EQ(account.gold, 6);

    reply(R"({"day": 2, "remainTime": "soon", "list": [{"ID": 1}, {"ID": 2, "QUEST_TYPE": 3}]})",
          Req::Mission::getDailyQuest);
    // Day 2 picks the second quest of the list.
    EXPECT_EQ(MissionList::getInstance()->dailyQuest()->questType, 3);
}

}  // namespace
