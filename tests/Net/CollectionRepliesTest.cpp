/*
 * Answers of the server about heroes, runes, spells, the shop and chests are fed in as JSON, and
 * the tests look at the lists, the account and the queue of rewards afterwards. Amounts of money
 * are new totals that replace the old ones, not sums to add. What a missing field means depends on
 * the request: after a hero's level up the cash stays as it was, after a spell's level up the gold
 * is gone. Each test builds up its state answer by answer, so their order matters.
 */
#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RuneList.h"
#include "Classes/Data/ShopInfo.h"
#include "Classes/Data/SpellInfoList.h"
#include "tests/Net/NetTest.h"

using namespace RV;
using namespace testing;
namespace Req = RV::Http::Req;

namespace {

struct CollectionRepliesTest : NetTest {
    static std::vector<int> runeSeqs() {
        std::vector<int> seqs;
        for (const RuneInfo& rune : RuneList::getInstance()->runes) seqs.push_back(rune.seq);
        return seqs;
    }
};

TEST_F(CollectionRepliesTest, Heroes) {
    reply(R"([{"heroId": 3, "cur_piece": 30}, {"heroId": 4}])", Req::Heroes::getList);
    HeroInfo& hero = *HeroInfoList::getInstance()->get(3);
    account.cash = 9;
    // The 30 pieces from the list move to prevPiece when the answer brings 10 as the new count.
    // The hero is updated in place, so the reference above stays good.
    reply(
        R"({"gold": 100, "heroInfo": {"heroId": 3, "level": 2, "cur_piece": 10, "needed_piece": 40, "lvupGold": 70}})",
        Req::Heroes::levelUp, 3);
    EXPECT_EQ(account.gold, 100);
    EXPECT_EQ(account.cash, 9);
    EXPECT_EQ(std::vector({hero.level, hero.prevPiece, hero.curPiece, hero.neededPiece, hero.lvupGold}),
              std::vector({2, 30, 10, 40, 70}));
    EXPECT_FALSE(RewardQueue::hasReward());

    reply(R"({"heroInfo": {"heroId": 4, "level": 1}, "gold": 60})", Req::Heroes::buyByCash, 4);
    // No list in this test has named hero 99. The gold is still taken over, but nothing is added
    // to the rewards, which hold hero 4 alone.
    reply(R"({"heroInfo": {"heroId": 99}, "gold": 50})", Req::Heroes::buyByUnlock, 99);
    EXPECT_TRUE(HeroInfoList::getInstance()->get(4)->owned);
    EXPECT_EQ(account.gold, 50);
    EXPECT_THAT(RewardQueue::entries, ElementsAre(RewardEntry{100, 4}));
}

TEST_F(CollectionRepliesTest, Runes) {
    reply(R"([{"seq": 1, "itemId": 5}, {"seq": 2}, {"seq": 3}, {"seq": 4}])", Req::Rune::getList);
    // The rune taken off the hero returns to the list as number 9, and the gems of the answer are
    // stored as cash.
    reply(R"({"gold": 10, "gem": 3, "runeInfo": {"seq": 9, "itemId": 7, "runeType": 1}})", Req::Heroes::removeRune, 3,
          1, 1);
    EXPECT_EQ(account.cash, 3);
    reply(R"({"runeSeq": 2, "reward": {"gold": 20}})", Req::Rune::sell, 2);
    // Number 77 is not in the list and must not keep 1 from being removed. The list goes from 1,
    // 2, 3, 4, 9 to 1, 3, 4, 9 and then to 3, 4.
    reply(R"({"seqList": [9, 77, 1], "gold": 30})", Req::Rune::sells, std::vector{9, 77, 1});
    EXPECT_EQ(account.gold, 30);
    EXPECT_THAT(runeSeqs(), ElementsAre(3, 4));
}

TEST_F(CollectionRepliesTest, Spells) {
    // Buying makes the spell both owned and unlocked, though the answer says neither.
    reply(R"({"info": {"spellId": 5}, "user": {"cash": 40}})", Req::Spell::buyByCash, 5);
    const SpellInfo& spell = *SpellInfoList::getInstance()->get(5);
    EXPECT_TRUE(spell.owned && spell.unlocked);
    account.gold = 500;
    reply(R"({"cash": 40, "info": {"spellId": 5, "level": 2, "cur_piece": 3}})", Req::Spell::levelUp, 5);
    EXPECT_EQ(spell.level, 2);
    EXPECT_EQ(spell.curPiece, 3);
    EXPECT_EQ(account.gold, 0) << "a reply without gold leaves none";
    // A new list replaces the old one, so spell 5 is gone and the reference above must not be used
    // from here on.
    reply(R"([{"spellId": 2, "owned": 1}])", Req::Spell::getList);
    EXPECT_EQ(SpellInfoList::getInstance()->spells.size(), 1);
}

TEST_F(CollectionRepliesTest, TheShop) {
    const ShopInfo& shop = *ShopInfo::getInstance();
    reply(R"({"HeartPrice": 35, "ShopGold": 1, "directBox": {"count1": 2, "PRICE1": 30}, "adreward": {"value": 5}})",
          Req::Shop::list);
    EXPECT_EQ(Prices::getInstance()->heart, 35);
    // The answer gave no prices for items, so the default holds.
    EXPECT_EQ(Prices::getInstance()->items[1], 400);
    EXPECT_TRUE(shop.gold);
    EXPECT_FALSE(shop.runeBox);
    EXPECT_EQ(shop.nextAdReward.value, 5);

    // The index becomes part of the keys: 1 stands for count1 and PRICE1, which change from 2 to 3
    // and from 30 to 35. REMAIN_PRICE1 was not in the list and is not added to it.
    reply(R"({"asset": {"cash": 8}, "reward": {"type": 100, "value": 3},
              "info": {"index": 1, "count": 3, "price": 35, "remainPrice": 60}})",
          Req::Shop::directBox, 1, 100, 3, 1);
    const JSON::Value& offers = *JSON::find(shop.list, "directBox");
    EXPECT_EQ(JSON::getInt(offers, "count1"), 3);
    EXPECT_EQ(JSON::getInt(offers, "PRICE1"), 35);
    EXPECT_EQ(JSON::find(offers, "REMAIN_PRICE1"), nullptr);
    EXPECT_EQ(account.cash, 8);
    EXPECT_THAT(RewardQueue::entries, ElementsAre(RewardEntry{100, 3}));

    // An empty answer brings back the default price and closes the offers.
    reply("{}", Req::Shop::list);
    EXPECT_EQ(Prices::getInstance()->heart, 20);
    EXPECT_FALSE(shop.gold);
    // The list has no directBox any more, and the answer must cope with that.
    reply(R"({"info": {"index": 1, "count": 3}})", Req::Shop::directBox, 1, 100, 3, 1);
}

TEST_F(CollectionRepliesTest, Chests) {
    account.treasureBox = 2;
    account.treasureAdRemainTime = "later";
    // The time in nextInfo belongs to the ordinary chest and must not touch the one for chests
    // with an ad.
    reply(R"({"nextInfo": {"box": 4, "remainTime": "soon"}, "reward": {"type": 2, "value": 5}})",
          Req::Shop::treasureChest);
    // Without a nextInfo the box stays at 4.
    reply(R"({"reward": {"type": 3, "num": 6}})", Req::Shop::treasureChestWithAd);
    EXPECT_EQ(account.treasureBox, 4);
    EXPECT_EQ(account.treasureAdRemainTime, "later");
    account.shopBadge = 1;
    // Gold appears twice here, and the one in asset is what remains.
    reply(R"({"lastUpdateTime": "tomorrow", "result": {"result": {"gold": 1}}, "asset": {"gold": 2}})",
          Req::Shop::runebox, 1);
    EXPECT_EQ(ShopInfo::getInstance()->freeRuneBoxTimer, "tomorrow");
    EXPECT_EQ(account.shopBadge, 0);
    EXPECT_EQ(account.gold, 2);
    reply(R"({"freeChest": {"lastUpdateTime": "now"}, "reward": {"type": 4, "num": 9}})", Req::Shop::freeChest);
    EXPECT_EQ(account.freeChestLastUpdateTime, "now");
    // The first chest tells its amount as value, the one with an ad as num. The free chest's num
    // is not read, so its entry has 0. The rune box adds no entry.
    EXPECT_THAT(RewardQueue::entries, ElementsAre(RewardEntry{2, 5}, RewardEntry{3, 6}, RewardEntry{4, 0}));
}

}  // namespace
