/*
 * Checks how the client recovers when the server has carried out a request but the answer never
 * arrives. A door between the two counts requests and, by flags that the tests flip, passes them
 * on, keeps them from the server or replaces the answer with an HTML page. The fixture's
 * constructor already loses one purchase, so a test starts with 1500 gold taken by the server that
 * the client knows nothing of. The tests then send more requests and compare the client's records,
 * the server's world and the number of requests.
 */
#include <atomic>
#include <filesystem>

#include "Classes/Data/GameInfo.h"
#include "Classes/Data/StageProgress.h"
#include "Classes/Net/LostAnswers.h"
#include "Classes/Net/NetworkManager.h"
#include "tests/server/Door.h"
#include "tests/server/OnlineTest.h"

namespace {

/// The server sells a rune, but its answer gets lost on the way.
struct LostAnswer : OnlineTest {
    LostAnswer() {
        RV::ServerAddr::getInstance()->address = door.url;
        losesAnswers = true;
        EXPECT_EQ(buy(), RV::Http::kNoAnswer);
        losesAnswers = false;
    }
    int buy() { return ask(Req::Shop::runebox, 2); }
    /// Asks for the rune while something else is on its way.
    void buyBesides(const RV::Http::Change<int>& other, int value) {
        // The callback of the other request writes to this local, so the function has to wait for
        // that answer before it returns.
        int waiting = 1;
        other(value, [&](int, const rapidjson::Value&) { --waiting; });
        buy();
        letPassUntil([&] { return waiting == 0; });
    }
    /// What the player has, by the server.
    Json purse() {
        Json held;
        server->change([&](const Json& world) {
            for (const Json& player : world["players"]) {
                // Callers rely on this order: purse()[0] is the gold.
                if (player["nick"] == "Mina") held = {player["gold"], player["cash"], player["items"]};
            }
        });
        return held;
    }

    /// How many requests it takes.
    template <class Request, class... Values>
    int count(const Request& request, const Values&... values) {
        // A result of 1 means that the request went out alone, with no other sent to make up for a
        // lost answer.
        const int before = requests;
        ask(request, values...);
        return requests - before;
    }

    // Read before the constructor's body runs, so this is the balance from before the lost
    // purchase.
    const int gold = user().gold, price = 1500;
    // The flags stand before the door, whose handler reads them, so that they are destroyed after
    // it.
    std::atomic<bool> losesAnswers = false, isDown = false;
    std::atomic<const char*> broken = "none";  // an operation that never answers
    std::atomic<int> requests = 0;
    Door door{[this](const httplib::Request& request, httplib::Response& response) {
        ++requests;
        if (!isDown) Door::letThrough(server->url(), request, response);
        // Under isDown the server never hears of the request. In the other two cases it has done
        // its work before the answer is overwritten.
        if (isDown || losesAnswers || request.path.ends_with(broken)) {
            response.set_content("<html>Bad gateway</html>", "text/html");
        }
    }};
};

TEST_F(LostAnswer, ComesWhenThePlayerAsksAgainAndNothingIsPaidTwice) {
    losesAnswers = true;
    EXPECT_EQ(buy(), RV::Http::kNoAnswer);
    losesAnswers = false;
    // This is the third call, counting the constructor's, but the first two were lost, so all
    // three together cost 1500 once.
    EXPECT_EQ(buy(), 0);
    EXPECT_TRUE(RV::RewardQueue::hasReward());
    EXPECT_EQ(user().gold, gold - price);
    expectInStep();

    EXPECT_EQ(buy(), 0);
    EXPECT_EQ(user().gold, gold - 2 * price) << "that is another one";
}

TEST_F(LostAnswer, TellsNothingOlderThanTheRecordsWhenItComes) {
    server->change([&](Json& world) {
        for (Json& player : world["players"]) player["gold"] = 70000;  // a battle was won meanwhile
    });
    // The repeated purchase is neither charged again, which would leave 68500, nor may its old
    // balance replace the newer 70000.
    EXPECT_EQ(buy(), 0);
    EXPECT_EQ(user().gold, 70000);
}

/// The reward's page shows how many have come.
TEST_F(LostAnswer, BringsPiecesThatAreCountedFromBefore) {
    // Settles the purchase that the constructor lost, so that the chest below is the one thing
    // outstanding.
    ASSERT_EQ(buy(), 0);
    arrange({{"heroes", everyHero()}});
    const auto expectPieces = [&] {
        int heroes = 0;
        for (const RV::HeroInfo& hero : RV::HeroInfoList::getInstance()->heroes) {
            // A hero still at 100 got no pieces from the chest. For the others prevPiece has to
            // stay at the count from before it.
            if (hero.curPiece == 100) continue;
            ++heroes;
            EXPECT_EQ(hero.prevPiece, 100);
        }
        EXPECT_GT(heroes, 0);
    };
    losesAnswers = true;
    EXPECT_NE(ask(Req::Shop::treasureChest), 0);
    losesAnswers = false;
    EXPECT_EQ(ask(Req::Shop::treasureChest), 0);
    expectPieces();

    losesAnswers = true;
    EXPECT_NE(buy(), 0);
    losesAnswers = false;
    EXPECT_EQ(ask(Req::Item::get), 0);
    expectPieces();
}

TEST_F(LostAnswer, IsNothingToAnotherStartOfTheGame) {
    arrange({{"gold", 2 * price}});
    for (int start = 0; start < 2; ++start) {
        // Dropping the instance stands for a new start, which has forgotten the lost purchase.
        // Both turns therefore pay: 3000 - 1500 - 1500 = 0.
        RV::Http::LostAnswers::instance.reset();
        EXPECT_EQ(buy(), 0);
    }
    EXPECT_EQ(user().gold, 0);
}

TEST_F(LostAnswer, MayBeOneOfSeveral) {
    arrange({{"gold", 10 * price}});
    losesAnswers = true;
    buyBesides(Req::Item::buy, 1);
    losesAnswers = false;
    const Json paid = purse();
    // The same pair again has to be taken for the two lost requests, so the server's purse stays
    // as it was.
    buyBesides(Req::Item::buy, 1);
    EXPECT_EQ(purse(), paid);
}

TEST_F(LostAnswer, IsRememberedWhileTheRecordsAreRenewed) {
    buyBesides(Req::Item::use, 1);
    EXPECT_EQ(purse()[0], gold - price);
}

TEST_F(LostAnswer, LeavesNoVictoryBehind) {
    EXPECT_EQ(ask(Req::Adventure::begin, 1), 0);
    losesAnswers = true;
    EXPECT_NE(ask(Req::Adventure::clear, 1, 2, 700), 0);
    losesAnswers = false;
    // The clear is not asked for again by the test; this unrelated request has to bring its two
    // stars.
    EXPECT_EQ(ask(Req::Item::get), 0);
    EXPECT_EQ(RV::StageProgress::stars(1), 2);
}

TEST_F(LostAnswer, IsAllThatAServerGivesThatCannotSave) {
    ASSERT_EQ(ask(Req::Adventure::begin, 1), 0);
    const std::filesystem::path accounts = folder + "accounts.json";
    std::filesystem::remove(accounts);
    // A directory in place of the file makes writing it fail, so the clear cannot be saved until
    // the directory is gone.
    std::filesystem::create_directory(accounts);
    EXPECT_NE(ask(Req::Adventure::clear, 1, 2, 700), 0);
    std::filesystem::remove(accounts);
    EXPECT_EQ(ask(Req::Item::get), 0);
    EXPECT_EQ(RV::StageProgress::stars(1), 2);
}

TEST_F(LostAnswer, IsNotWhatAResultGetsThatMakesNoSense) {
    for (const char* side : {"{", R"({"info": [{"id": 1}]})"}) {
        const RV::Http::Order result{"/tesselleague/aiBattleEnd",
                                     {{"win", 1}, {"kill", 0}, {"seed", 7}, {"myTeam", side}},
                                     {},
                                     RV::Http::Effect::Result};
        EXPECT_EQ(ask(RV::Http::call, result), 100);
        EXPECT_FALSE(RV::Http::LostAnswers::getInstance()->hasUnsentResult()) << "it would come again for ever";
    }
}

TEST_F(LostAnswer, OfADeadLineStopsNothingElse) {
    broken = "/rune/list";
    EXPECT_EQ(ask(Req::Item::use, 1), 0);
    EXPECT_EQ(buy(), 0);
    EXPECT_EQ(purse()[0], gold - price);
}

TEST_F(LostAnswer, ThatGetsLostOnceMoreIsToldBeforeTheRecordsAreRenewed) {
    std::atomic<bool> isTold = false;
    // Holds requests other than the purchase until isTold is set, which happens only after buy()
    // has returned. If the client waited for its records before reporting the loss, buy() would
    // not get its answer.
    const Door slow([&](const auto& request, auto& response) {
        while (!isTold && !request.path.ends_with("/shop/runebox")) std::this_thread::yield();
        response.status = 500;
    });
    RV::ServerAddr::getInstance()->address = slow.url;
    EXPECT_EQ(buy(), RV::Http::kNoAnswer);
    isTold = true;
    // The door has to outlive the requests that it still holds.
    letPassUntil([] { return !engine::isAwaitingHttp(); });
}

TEST_F(LostAnswer, LostAgainWhileTheRecordsAreRenewedIsStillPaidOnce) {
    broken = "/shop/runebox";
    buyBesides(Req::Item::use, 1);
    broken = "none";
    EXPECT_EQ(buy(), 0);
    EXPECT_EQ(purse()[0], gold - price);
}

TEST_F(LostAnswer, IsMissedOnlyWhereSomethingMayHaveChanged) {
    ASSERT_EQ(buy(), 0);
    EXPECT_EQ(ask(Req::Rune::sell, 999), 100) << "a refusal is an answer";
    EXPECT_EQ(ask(Req::Adventure::clear, 99, 3, 700), 100) << "to a result, too";
    EXPECT_EQ(count(Req::Shop::list), 1);
    losesAnswers = true;
    // A list changes nothing on the server, so losing it leaves nothing to make up for.
    ask(Req::Shop::list);
    losesAnswers = false;
    EXPECT_EQ(count(Req::Shop::list), 1);
}

/// Of a league battle, which the server takes for lost when it is asked for the league first.
TEST_F(LostAnswer, KeepsNoResultFromArriving) {
    // Either the server has handled the result and the answer is lost, or the result never reached
    // it. Both have to end at 100 + 30 trophies, also after a new start.
    for (const bool isDone : {false, true}) {
        for (const bool isNextStart : {false, true}) {
            arrange({{"trophy", 100}});
            ASSERT_EQ(ask(Req::TesselLeague::battleBegin), 0);
            (isDone ? losesAnswers : isDown) = true;
            EXPECT_NE(ask(Req::TesselLeague::battleEnd, 1, 3, 0), 0);
            losesAnswers = isDown = false;
            if (isNextStart) {
                RV::Http::LostAnswers::instance.reset();
                logIn();
            }
            EXPECT_EQ(ask(Req::TesselLeague::info), 0);
            EXPECT_EQ(user().trophy, 130);
            EXPECT_EQ(count(Req::Shop::list), 1);
        }
    }
}

TEST_F(LostAnswer, HoldsUpResultsOfSeveralBattlesButLosesNone) {
    engine::Settings& settings = engine::Settings::main();
    const std::string account = settings.getText("USERKEY"), session = settings.getText("SESSIONKEY");
    isDown = true;
    for (const int seed : {7, 8}) {
        RV::link().setSeed(seed);
        EXPECT_NE(ask(Req::TesselLeague::aiBattleEnd, 1, 3, 0), 0);
    }
    isDown = false;
    signUp("Zoe");
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    EXPECT_EQ(user().trophy, 0) << "they are another player's";

    // Earlier versions kept one, without saying whose.
    settings.set("RESULT", R"({"operation": "/tesselleague/aiBattleEnd", "key": "1-1",
                               "fields": {"win": "1", "kill": "0", "myTeam": "", "enemyTeam": "", "seed": "9"}})");
    settings.set("USERKEY", account);
    settings.set("SESSIONKEY", session);
    RV::Http::LostAnswers::instance.reset();
    forgetRecords();
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    // Three results at 30 each: seeds 7 and 8 from above and seed 9 from the older setting.
    EXPECT_EQ(user().trophy, 90);
    EXPECT_EQ(RV::LeagueGains::getInstance()->trophy, 90) << "the home screen counts it in";
    EXPECT_EQ(count(Req::Shop::list), 1);
}

TEST_F(LostAnswer, IsNothingToAnotherAccount) {
    ASSERT_EQ(ask(Req::Adventure::begin, 1), 0);
    isDown = true;
    bool isAnswered = false;
    Req::Adventure::clear(1, 2, 700, [&](int, const rapidjson::Value&) { isAnswered = true; });
    engine::Settings::main().set("USERKEY", "another");
    RV::Http::LostAnswers::forget();
    // The door stays shut until the answer is in, so the clear surely fails, and does so after the
    // account has changed.
    letPassUntil([&] { return isAnswered; });
    isDown = false;
    EXPECT_EQ(count(Req::Shop::list), 1);

    isAnswered = false;
    Req::Account::getInfo([&](int, const rapidjson::Value&) { isAnswered = true; });
    engine::Settings::main().set("USERKEY", "a third");
    user().nick = "Zoe";
    letPassUntil([&] { return isAnswered; });
    // The answer belongs to the account that asked, so it may not overwrite the records of the
    // next one.
    EXPECT_EQ(user().nick, "Zoe");
}

TEST_F(LostAnswer, OfAResultThatCannotBeReadStopsNothing) {
    ASSERT_EQ(buy(), 0);
    // The first text does not parse; the second does, but its entries are an empty object and a
    // number.
    for (const char* stored : {"{", R"({"list": [{}, 3]})"}) {
        engine::Settings::main().set("RESULTS", stored);
        RV::Http::LostAnswers::instance.reset();
        EXPECT_EQ(count(Req::Shop::list), 1) << stored;
    }
}

TEST_F(LostAnswer, IsMadeUpForBeforeAnythingElseHappens) {
    EXPECT_EQ(user().gold, gold);
    EXPECT_EQ(ask(Req::Item::get), 0);
    EXPECT_EQ(user().gold, gold - price);
    expectInStep();
}

}  // namespace
