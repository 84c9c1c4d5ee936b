/*
 * Hands replies of the server to the functions that fold them into the account, the heroes and the
 * runes, without any request. fold() parses the text and passes it on; the tests then compare the
 * records and the queue of rewards to be shown. The replies vary in shape, with objects, lists,
 * bare numbers and unknown ids, as whatever a reply leaves out must not change.
 */
#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RuneList.h"
#include "tests/Net/NetTest.h"

using namespace RV;
using namespace testing;
namespace Res = RV::Http::Res;

namespace {

struct RewardsTest : NetTest {
    // The one hero in the list, so that replies can name a hero who is known, 3, and one who is
    // not, 99.
    RewardsTest() { HeroInfoList::getInstance()->heroes.emplace_back().heroId = 3; }

    static auto Entry(int type, int value) { return RewardEntry{type, value, RewardOption::Normal}; }
    // The parsed value lives only until the call returns, so whatever the records keep has to be
    // copied out of it.
    static void fold(void (*fold)(const JSON::Value&), const std::string& json) { fold(JSON::parse(json, "reply")); }
};

TEST_F(RewardsTest, AreShownInTheirOrder) {
    account.level = 7;
    HeroInfo& hero = *HeroInfoList::getInstance()->get(3);
    hero.curPiece = 2;
    fold(Res::gainRewards, R"({"reward": {"type": 2, "num": 500},
                               "result": {"gold": 1500, "level": 9, "gem": 10, "cash": 20},
                               "hero": [{"heroId": 3, "cur_piece": 7}, {"heroId": 99}],
                               "gold": [{"reward": {"type": 3, "value": 20}}]})");
    // The order is fixed: first the reward itself, then (500, 0) from the result, then hero 3, and
    // last the list under "gold". Hero 99 is not in the list and adds nothing.
    EXPECT_THAT(RewardQueue::entries, ElementsAre(Entry(2, 500), Entry(500, 0), Entry(100, 3), Entry(3, 20)));
    EXPECT_EQ(account.gold, 1500);
    EXPECT_EQ(account.cash, 20);
    // The count from before the reply is kept beside the new one: 2, then 7.
    EXPECT_EQ(hero.prevPiece, 2);
    EXPECT_EQ(hero.curPiece, 7);
    EXPECT_TRUE(hero.owned);

    // The queue is static, so the entries of the first reply would still be in it.
    RewardQueue::entries.clear();
    // The same call also takes a list. In its second entry both "value" and "num" are given, and
    // the value of 5 counts.
    fold(Res::gainRewards, R"([{"reward": {"type": 2, "num": 500}}, {"reward": {"type": 2, "value": 5, "num": 500}}])");
    EXPECT_THAT(RewardQueue::entries, ElementsAre(Entry(2, 500), Entry(2, 5)));
}

TEST_F(RewardsTest, WhatIsNotNamedStays) {
    account.level = 7;
    account.gold = 40;
    account.heart = 1;
    account.heartLastUpdateTime = "before";
    // The first two are no objects and change nothing. The third gives the hearts as a bare
    // number, which leaves the time of their update alone; its level is the one the account has,
    // so no reward is queued.
    for (const char* json : {"[]", "7", R"({"heart": 4, "level": 7})"}) fold(Res::updateReward, json);
    EXPECT_EQ(account.heart, 4);
    EXPECT_EQ(account.heartLastUpdateTime, "before");
    // Here the hearts come as an object, and both of its members are taken.
    fold(Res::updateReward, R"({"heart": {"heart": 3, "heartLastUpdateTime": "now"}})");
    EXPECT_EQ(account.heart, 3);
    EXPECT_EQ(account.heartLastUpdateTime, "now");
    EXPECT_EQ(account.gold, 40);
    EXPECT_FALSE(RewardQueue::hasReward());
}

TEST_F(RewardsTest, RunesAndSkins) {
    HeroInfo& hero = *HeroInfoList::getInstance()->get(3);
    // The same reply twice: neither the rune with its seq of 5 nor the skin may be added again.
    for (int time = 0; time < 2; ++time) {
        fold(Res::updateReward,
             R"({"rune": {"seq": 5, "itemId": 12, "runeType": 2}, "skin": {"heroId": 3, "skinId": 4}})");
    }
    EXPECT_THAT(hero.skins, ElementsAre(4));
    EXPECT_EQ(account.runeBadge, 1) << "told twice, it is still one rune";
    EXPECT_EQ(RuneList::getInstance()->runes[0].itemId, 12);
}

}  // namespace
