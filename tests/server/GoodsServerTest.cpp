/*
 * Plays single requests of the stages, heroes, runes, shop, gifts, missions and notices against a
 * test server and compares the answer codes and the player's records. A test usually arranges the
 * stored state, sends a request through ask(), where 0 means success, and then reads user(),
 * hero() or one of the client's list singletons. Those lists hold what the latest answers brought,
 * so a list request has to come before its entries are read. Steps within a test build on each
 * other: balances and counts carry over from line to line, and moving a request changes the sums
 * expected further down.
 */
#include <algorithm>
#include <set>

#include "Classes/Data/GiftList.h"
#include "Classes/Data/ItemList.h"
#include "Classes/Data/MissionList.h"
#include "Classes/Data/NoticeList.h"
#include "Classes/Data/ShopInfo.h"
#include "Classes/Scene/Languages.h"
#include "Classes/Util/Protocol.h"
#include "tests/server/OnlineTest.h"

using engine::Settings;

namespace {

using GoodsServer = OnlineTest;

// Follows stage 1 from a refused start to a third clear. A begin pays for one clear, so a clear
// without a begin before it answers 100, both at the start and right after a success.
TEST_F(GoodsServer, AStageCostsAHeartAndRewardsItsFirstClear) {
    EXPECT_EQ(ask(Req::Adventure::begin, 2), 403) << "the stage before comes first";
    const int gold = user().gold;
    EXPECT_EQ(ask(Req::Adventure::clear, 1, 3, 500), 100) << "never begun";
    EXPECT_EQ(ask(Req::Adventure::begin, 1), 0);
    EXPECT_EQ(user().getHeart(), 4);
    // One more turn costs 50 gems, from the 150 a new player has down to 100.
    EXPECT_EQ(ask(Req::Adventure::increaseTurn, 1), 0);
    EXPECT_EQ(user().cash, 100);
    EXPECT_EQ(ask(Req::Adventure::clear, 1, 0, 500), 0);
    EXPECT_EQ(user().gold, gold + 410);
    EXPECT_EQ(ask(Req::Adventure::list), 0);
    EXPECT_EQ(Settings::main().getInt("CLEARSTAGE"), 1) << "also without a star";
    EXPECT_EQ(ask(Req::Adventure::clear, 1, 3, 500), 100) << "cleared once";
    // Two more clears with 2 stars and then 1 show that gold is paid for the first clear alone,
    // and that a worse result doesn't replace a better one.
    EXPECT_EQ(ask(Req::Adventure::begin, 1), 0);
    EXPECT_EQ(ask(Req::Adventure::clear, 1, 2, 500), 0);
    EXPECT_EQ(ask(Req::Adventure::begin, 1), 0);
    EXPECT_EQ(ask(Req::Adventure::clear, 1, 1, 500), 0);
    EXPECT_EQ(user().gold, gold + 410);
    expectInStep();
    EXPECT_EQ(ask(Req::Adventure::list), 0);
    EXPECT_EQ(Settings::main().getInt("STAR1"), 2) << "the best result stays";

    // The update time lies far ahead, so no time has passed that could bring hearts back before
    // begin is asked. The refill to 5 hearts then costs 20 of the 100 gems left.
    arrange({{"heart", 0}, {"heartLastUpdateTime", "2099-01-01 00:00:00"}});
    EXPECT_EQ(ask(Req::Adventure::begin, 2), 100);
    EXPECT_EQ(ask(Req::Account::heartFullCharge), 0);
    EXPECT_EQ(user().getHeart(), 5);
    EXPECT_EQ(user().cash, 80);
}

TEST_F(GoodsServer, TheFifthStageOpensTheLeague) {
    // Four cleared stages make stage 5 the next one that may begin. A single star there is enough
    // to take leagueLock from 1 to 0.
    arrange({{"stars", {3, 3, 3, 3}}});
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    EXPECT_EQ(user().leagueLock, 1);
    EXPECT_EQ(ask(Req::Adventure::begin, 5), 0);
    EXPECT_EQ(ask(Req::Adventure::clear, 5, 1, 500), 0);
    EXPECT_EQ(user().leagueLock, 0);
}

// The two arrangements stand on either side of the limit: 49 stages with 3 stars make 147 and are
// refused, 50 make 150 and bring 100 gems.
TEST_F(GoodsServer, StarsOfAnEpisodeAreRewardedOnce) {
    arrange({{"stars", std::vector(49, 3)}});
    EXPECT_EQ(ask(Req::Adventure::getEpisodeReward, 1), 403);
    arrange({{"stars", std::vector(50, 3)}});
    EXPECT_EQ(ask(Req::Adventure::getEpisodeReward, 1), 0);
    EXPECT_EQ(user().cash, 250);
    EXPECT_EQ(ask(Req::Adventure::getEpisodeReward, 1), 403);
}

TEST_F(GoodsServer, HeroesAndSpellsAreBoughtAndRise) {
    EXPECT_EQ(ask(Req::Heroes::buyByUnlock, 5), 403) << "asks for level 2";
    EXPECT_EQ(ask(Req::Heroes::buyByCash, 13), 1102);
    EXPECT_EQ(ask(Req::Spell::levelUp, 1), 100) << "no pieces";
    // Hero 1 and spell 1 get just a few pieces while gold and gems are plentiful, so the level-ups
    // depend on the pieces and the sums below on the prices.
    arrange({{"level", 2},
             {"cash", 1000},
             {"gold", 20000},
             {"heroes", {{"1", {{"cur_piece", 3}}}}},
             {"spells", {{"1", {{"cur_piece", 2}}}}}});

    EXPECT_EQ(ask(Req::Heroes::buyByUnlock, 5), 0);
    EXPECT_EQ(ask(Req::Heroes::buyByUnlock, 5), 100) << "owned";
    EXPECT_EQ(ask(Req::Heroes::buyByCash, 13), 0);
    EXPECT_EQ(ask(Req::Heroes::levelUp, 1), 0);
    EXPECT_EQ(hero(1).level, 2);
    // Rising to level 2 uses up 2 of the 3 pieces.
    EXPECT_EQ(hero(1).curPiece, 1);
    EXPECT_EQ(ask(Req::Spell::buyByCash, 2), 0);
    EXPECT_EQ(ask(Req::Spell::buyByUnlock, 3), 0);
    EXPECT_EQ(ask(Req::Spell::levelUp, 1), 0);
    // The 600 belong to hero 13, which 150 gems could not buy above, and the 100 to spell 2.
    // Refused requests take nothing, so 300 gems remain.
    EXPECT_EQ(user().cash, 1000 - 600 - 100);
    EXPECT_EQ(user().gold, 20000 - 2000 - 600 - 9000 - 600);
    expectInStep();

    // Level 15 is the highest: even 9999 pieces don't lift a hero beyond it, and the answer is 302
    // instead of the 100 for missing pieces.
    arrange({{"heroes", {{"1", {{"level", 15}, {"cur_piece", 9999}}}}}});
    EXPECT_EQ(ask(Req::Heroes::levelUp, 1), 302);
}

TEST_F(GoodsServer, RunesGoFromTheBagToAHeroAndBack) {
    constexpr int kAttack = 1, kDefence = 2, kSlot = 1;
    // Builds a bag whose seq numbers run from 1 in the order given, since size() is read before
    // the push. Twelve items share a rune type: item 6 gives 1 + 5 / 12 = 1, an attack rune, and
    // item 13 gives 1 + 12 / 12 = 2, a defence rune. lastRune has to match the highest seq handed
    // out.
    const auto runes = [](std::initializer_list<int> items) {
        Json bag = Json::array();
        for (const int item : items) {
            bag.push_back({{"seq", bag.size() + 1}, {"itemId", item}, {"runeType", 1 + (item - 1) / 12}});
        }
        return Json{{"runes", bag}, {"lastRune", bag.size()}};
    };
    // Requests name runes by seq and not by item, so 3 below means item 13, and 4 and 5 are the
    // two runes of item 4.
    arrange(runes({6, 1, 13, 4, 4}));
    EXPECT_EQ(ask(Req::Heroes::addRune, 1, 3, kDefence, kSlot), 100) << "closed on level 1";
    EXPECT_EQ(ask(Req::Heroes::addRune, 1, 3, kAttack, kSlot), 100) << "a defence rune";
    EXPECT_EQ(ask(Req::Heroes::addRune, 1, 1, kAttack, kSlot), 0);
    EXPECT_EQ(ask(Req::Heroes::addRune, 1, 2, kAttack, kSlot), 801) << "exchanging costs something";
    loadRecords();
    // The refused exchange has left item 6, the rune with seq 1, in its slot.
    EXPECT_EQ(hero(1).atkRunes[0].itemId, 6);

    // An exchange costs 30 gems and taking a rune out 5. Emptying a slot that holds nothing
    // answers 100, for the attack slot just emptied as well as for the defence slot never filled.
    EXPECT_EQ(ask(Req::Heroes::swapRune, 1, 2, kAttack, kSlot), 0);
    EXPECT_EQ(user().cash, 150 - 30);
    EXPECT_EQ(ask(Req::Heroes::removeRune, 1, kAttack, kSlot), 0);
    EXPECT_EQ(user().cash, 150 - 30 - 5);
    EXPECT_EQ(ask(Req::Heroes::removeRune, 1, kAttack, kSlot), 100);
    EXPECT_EQ(ask(Req::Heroes::removeRune, 1, kDefence, kSlot), 100);
    loadRecords();
    // Both runes that were in the slot are back in the bag, so exchanging and removing destroy
    // none.
    EXPECT_EQ(RV::RuneList::getInstance()->runes.size(), 5u);

    const int gold = user().gold;
    EXPECT_EQ(ask(Req::Rune::sell, 3), 0);
    // Seq 99 doesn't exist, and the whole sale is refused. Rune 4 must still be there, or the next
    // sale of 4 and 5 would fail too.
    EXPECT_EQ(ask(Req::Rune::sells, std::vector{4, 99}), 100) << "all or none";
    EXPECT_EQ(ask(Req::Rune::sells, std::vector{4, 5}), 0);
    // Rune 3 brings 100 gold and the two of item 4 bring 800 each, 1700 together.
    EXPECT_EQ(user().gold, gold + 100 + 2 * 800);
    expectInStep();
}

TEST_F(GoodsServer, ItemsAreBoughtAndUsedUp) {
    // Looks the item up anew at each call, so it reads the count as the latest answer left it. One
    // was there at the start, and buying makes it 2.
    const auto count = [] { return RV::ItemList::getInstance()->get(2)->count; };
    EXPECT_EQ(ask(Req::Item::buy, 2), 0);
    EXPECT_EQ(user().gold, 3000 - 400);
    EXPECT_EQ(count(), 2);
    EXPECT_EQ(ask(Req::Item::use, 2), 0);
    EXPECT_EQ(ask(Req::Item::use, 2), 0);
    EXPECT_EQ(count(), 0);
    EXPECT_EQ(ask(Req::Item::use, 2), 100);
    expectInStep();
}

TEST_F(GoodsServer, TheShopChargesWhatItsListSays) {
    // One row of the price list: the request, the index sent with it, and a price in one of the
    // two currencies, the other being 0. The request is held by reference, so it has to outlive
    // the row.
    struct Offer {
        const RV::Http::Change<int>& request;
        int index, gold, gems;  // the price
    };
    EXPECT_EQ(ask(Req::Shop::list), 0);
    const Offer offers[] = {{Req::Shop::gold, 1, 0, 20},      {Req::Shop::gold, 3, 0, 400},
                            {Req::Shop::runebox, 2, 1500, 0}, {Req::Shop::runebox, 3, 0, 60},
                            {Req::Shop::gemBox, 1, 0, 80},    {Req::Shop::gemBox, 3, 0, 500},
                            {Req::Shop::limitItem, 1, 0, 10}, {Req::Shop::limitItem, 3, 0, 70}};
    for (const Offer& offer : offers) {
        SCOPED_TRACE(testing::Message() << "for " << offer.gold << " gold and " << offer.gems << " gems");
        const bool forGems = offer.gems > 0;
        // Takes one away from the currency that is asked for: 1500 gold become 1499 with 0 gems,
        // 20 gems become 19 with 0 gold. The refusal then names what is missing, 1101 for gold and
        // 1102 for gems.
        arrange({{"gold", offer.gold - !forGems}, {"cash", offer.gems - forGems}});
        EXPECT_EQ(ask(offer.request, offer.index), forGems ? 1102 : 1101);
        expectInStep();
        // With exactly the price in hand the purchase must succeed and leave 0 of the currency it
        // was paid in.
        arrange({{"gold", offer.gold}, {"cash", offer.gems}});
        EXPECT_EQ(ask(offer.request, offer.index), 0);
        EXPECT_EQ(forGems ? user().cash : user().gold, 0);
        EXPECT_TRUE(RV::RewardQueue::hasReward());
        expectInStep();
    }
}

TEST_F(GoodsServer, WhatIsFreeComesBackAfterItsTime) {
    // Pointers let one loop run over requests that take no arguments. The free runebox needs an
    // index, has another type and is therefore asked separately below.
    const RV::Http::Change<>* const chests[] = {&Req::Shop::freeChest, &Req::Shop::treasureChest,
                                                &Req::Shop::getADReward};
    for (const auto* chest : chests) {
        EXPECT_EQ(ask(*chest), 0);
        EXPECT_TRUE(RV::RewardQueue::hasReward());
        expectInStep();
        EXPECT_EQ(ask(*chest), 403);
    }
    EXPECT_EQ(ask(Req::Shop::runebox, 1), 0);
    EXPECT_EQ(ask(Req::Shop::runebox, 1), 403);
    EXPECT_EQ(ask(Req::Shop::treasureChestWithAd), 403);
    // Instead of waiting, the test rewrites the stored times. The same requests that answered 403
    // a moment ago succeed now.
    arrange({{"freeChest", {{"lastUpdateTime", "2020-01-01 00:00:00"}}}, {"treasureChest", {{"adRemainTime", ""}}}});
    EXPECT_EQ(ask(Req::Shop::freeChest), 0);
    EXPECT_EQ(ask(Req::Shop::treasureChestWithAd), 0);
    expectInStep();
}

TEST_F(GoodsServer, TodaysHeroesAreSoldPieceByPiece) {
    // kFirst, kAllLeft and kOne are the three ways to buy from an offer, sent as the last argument
    // of directBox.
    constexpr int kPieces = RV::Good::HeroPieces, kFirst = 1, kAllLeft = 2, kOne = 3;
    arrange({{"gold", 99999}, {"cash", 9999}});
    EXPECT_EQ(ask(Req::Shop::list), 0);
    // Reads one number of today's offers from the list as it is now, so calls before and after a
    // purchase may differ. The list must have been fetched, because the result of find is used
    // without a check.
    const auto offer = [](const char* name) {
        return RV::JSON::getInt(*RV::JSON::find(RV::ShopInfo::getInstance()->list, "directBox"), name);
    };
    const int id = offer("value2");
    // A null record takes the hero away from the player. Single pieces are then refused, while the
    // first purchase, which is paid in gems, is open.
    arrange({{"heroes", {{std::to_string(id), nullptr}}}});
    EXPECT_EQ(ask(Req::Shop::directBox, 2, kPieces, id, kOne), 403) << "not owned";
    // Picks an id that surely isn't the one on offer: 1, or 2 if today's hero is 1 itself.
    EXPECT_EQ(ask(Req::Shop::directBox, 2, kPieces, id == 1 ? 2 : 1, kFirst), 403) << "yesterday's";
    EXPECT_EQ(ask(Req::Shop::directBox, 2, kPieces, id, kFirst), 0);
    EXPECT_EQ(user().cash, 9999 - offer("PRICE_FIRST2"));
    EXPECT_EQ(ask(Req::Shop::directBox, 2, kPieces, id, kOne), 0);
    // Of the two purchases so far only the single piece counts here, not the first one.
    EXPECT_EQ(offer("count2"), 1);
    // The price for the remainder is kept before buying, since the purchase changes the offer it
    // is read from.
    const int gold = user().gold, rest = offer("REMAIN_PRICE2");
    EXPECT_EQ(ask(Req::Shop::directBox, 2, kPieces, id, kAllLeft), 0);
    EXPECT_EQ(user().gold, gold - rest);
    EXPECT_EQ(hero(id).curPiece, 5 + offer("SELL_NUM2"));
    EXPECT_EQ(ask(Req::Shop::directBox, 2, kPieces, id, kOne), 100) << "sold out";

    // At level 15 the hero has no use for pieces, so the next list must put somebody else in the
    // second place, with a count that starts from 0.
    arrange({{"heroes", {{std::to_string(id), {{"level", 15}}}}}});
    EXPECT_EQ(ask(Req::Shop::list), 0);
    EXPECT_NE(offer("value2"), id);
    EXPECT_EQ(offer("count2"), 0) << "nobody has bought any of the next one";
    expectInStep();
}

// Raises heroes to the highest level and checks that neither the daily offers nor the boxes give
// pieces to them.
TEST_F(GoodsServer, WhoeverCannotRiseAnyMoreGetsNoPieces) {
    const auto offered = [this] {
        EXPECT_EQ(ask(Req::Shop::list), 0);
        const RV::JSON::Value* offers = RV::JSON::find(RV::ShopInfo::getInstance()->list, "directBox");
        // A multiset keeps an id that is offered twice. With heroes 3 and 5 left, offers of 3 and
        // 3 would then fail the includes check below, where a plain set would hide the repetition.
        std::multiset<int> ids;
        for (const char* name : {"value1", "value2", "value3"}) {
            // With few heroes left there are fewer than three offers, or none, so missing names
            // are skipped and not read as 0.
            if (offers && RV::JSON::find(*offers, name)) ids.insert(RV::JSON::getInt(*offers, name));
        }
        return ids;
    };
    // Sets the heroes named in others to level 1 and the rest to 15, with no pieces, so that
    // pieces counted later come from the test itself.
    const auto raiseAllBut = [this](const std::set<int>& others) {
        Json heroes;
        for (const int id : heroIds())
            heroes[std::to_string(id)] = {{"level", others.contains(id) ? 1 : 15}, {"cur_piece", 0}};
        arrange({{"heroes", heroes}, {"cash", 9999}});
    };
    for (const std::set<int>& others : {std::set{3, 4, 5, 6}, std::set{3, 5}, std::set<int>{}}) {
        raiseAllBut(others);
        const std::multiset<int> ids = offered();
        // Four heroes left fill the three places, two fill two, and with nobody left nothing is
        // offered.
        EXPECT_EQ(ids.size(), std::min<size_t>(3, others.size()));
        EXPECT_TRUE(std::ranges::includes(others, ids)) << "each one once";
    }
    EXPECT_EQ(ask(Req::Shop::directBox, 1, RV::Good::HeroPieces, 3, 3), 403) << "from a page of before";

    // With hero 3 as the only one who can still rise, five boxes of 10 pieces must add up to 50
    // for that hero. The 9999 gems cover the 80 for each box.
    raiseAllBut({3});
    for (int i = 0; i < 5; ++i) EXPECT_EQ(ask(Req::Shop::gemBox, 1), 0);
    EXPECT_EQ(hero(3).curPiece, 5 * 10);
}

// The code is accepted in mixed case, and in capitals it counts as the same code, already used. It
// puts a gift into the mailbox, and collecting that gift works a single time, for 50 gems.
TEST_F(GoodsServer, ACodeSendsAGiftOnce) {
    EXPECT_EQ(ask(Req::Giftbox::getCodeGift, std::string("Welcome")), 0) << "however it is typed";
    EXPECT_EQ(ask(Req::Giftbox::getCodeGift, std::string("WELCOME")), 404);
    EXPECT_EQ(ask(Req::Giftbox::getList), 0);
    const int gift = RV::GiftList::getInstance()->gifts.back().seq;
    EXPECT_EQ(ask(Req::Giftbox::getGift, gift), 0);
    EXPECT_EQ(ask(Req::Giftbox::getGift, gift), 100);
    EXPECT_EQ(user().cash, 200);
    expectInStep();
}

TEST_F(GoodsServer, TellsItsNewsInEveryLanguage) {
    kx::JsonTable& tables = *kx::JsonTable::getInstance();
    const std::string own = tables.getLocalCode();
    // Fetches the notices once per offered language and gathers their texts in a set. A language
    // that showed the text of another would add nothing, and the total would fall below three per
    // language.
    const std::vector<std::string> languages = RV::offeredLanguages();
    std::set<std::string> messages;
    for (const std::string& language : languages) {
        tables.setLocalCode(language);
        EXPECT_EQ(ask(Req::Notice::getMoreRead), 0);
        for (const RV::NoticeInfo& notice : RV::NoticeList::getInstance()->notices) messages.insert(notice.msg);
    }
    // The table is shared by the whole process, so the language of before has to be set again for
    // the tests that follow.
    tables.setLocalCode(own);
    EXPECT_EQ(messages.size(), 3 * languages.size());
}

TEST_F(GoodsServer, AKeyFromTheMailIsThereAtOnce) {
    ASSERT_EQ(ask(Req::TesselLeague::info), 0);
    ASSERT_EQ(ask(Req::Giftbox::getList), 0);
    // The number of keys is read after both requests, so that whatever they bring isn't counted as
    // the gift. The mailbox must contain a gift of keys, since the result of findBy is used
    // without a check.
    const int keys = user().sword,
              gift = RV::findBy(RV::GiftList::getInstance()->gifts, &RV::GiftInfo::type, RV::Good::Keys)->seq;
    EXPECT_EQ(ask(Req::Giftbox::getGift, gift), 0);
    EXPECT_EQ(user().sword, keys + 1);
}

TEST_F(GoodsServer, MissionsRiseWithEachReward) {
    EXPECT_EQ(ask(Req::Mission::getReward, 2), 403);
    arrange({{"win", 7}});
    EXPECT_EQ(ask(Req::Mission::getList), 0);
    // The reference stays on the same entry while rewards move its goal, from 1 to 5. It would
    // dangle if the list were rebuilt between the requests.
    const RV::MissionInfo& wins = *RV::MissionList::getInstance()->get(2);
    EXPECT_EQ(wins.maxCount, 1);
    EXPECT_EQ(ask(Req::Mission::getReward, 2), 0);
    EXPECT_EQ(wins.maxCount, 5);
    // Seven wins reach the goals 1 and 5 and are not enough for the one after, so the third
    // request is refused. The two rewards are 10 and 20 gems.
    EXPECT_EQ(ask(Req::Mission::getReward, 2), 0);
    EXPECT_EQ(ask(Req::Mission::getReward, 2), 403);
    EXPECT_EQ(user().cash, 150 + 10 + 20);
    EXPECT_EQ(ask(Req::Mission::getReward, 1), 0);
    EXPECT_TRUE(RV::MissionList::getInstance()->get(1)->allClear);
    expectInStep();
}

TEST_F(GoodsServer, TheQuestOfTheDayIsRewardedOnce) {
    EXPECT_EQ(ask(Req::Mission::getDailyQuestReward), 403);
    // The end far ahead keeps the arranged quest current. With 9 stored, the count shown must be
    // exactly questNum and not exceed it.
    arrange({{"quest", {{"until", "2099-01-01 00:00:00"}, {"count", 9}}}});
    EXPECT_EQ(ask(Req::Mission::getDailyQuest), 0);
    const RV::DailyQuestInfo& quest = *RV::MissionList::getInstance()->dailyQuest();
    EXPECT_EQ(quest.count, quest.questNum);
    EXPECT_EQ(ask(Req::Mission::getDailyQuestReward), 0);
    EXPECT_EQ(ask(Req::Mission::getDailyQuestReward), 403);
    expectInStep();
}

}  // namespace
