#include <atomic>

#include "Classes/Data/StageProgress.h"
#include "Classes/Net/LostAnswers.h"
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
    void buyBesides(const RV::Http::Request<int>& other, int value) {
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
                if (player["nick"] == "Mina") held = {player["gold"], player["cash"], player["items"]};
            }
        });
        return held;
    }

    const int gold = user().gold, price = 1500;
    std::atomic<bool> losesAnswers = false;
    Door door{[this](const httplib::Request& request, httplib::Response& response) {
        Door::letThrough(server->url(), request, response);
        if (losesAnswers) response.set_content("<html>Bad gateway</html>", "text/html");
    }};
};

TEST_F(LostAnswer, ComesWhenThePlayerAsksAgainAndNothingIsPaidTwice) {
    losesAnswers = true;
    EXPECT_EQ(buy(), RV::Http::kNoAnswer);
    losesAnswers = false;
    EXPECT_EQ(buy(), 0);
    EXPECT_TRUE(RV::RewardQueue::hasReward());
    EXPECT_EQ(user().gold, gold - price);
    expectInStep();

    EXPECT_EQ(buy(), 0);
    EXPECT_EQ(user().gold, gold - 2 * price) << "that is another one";
}

TEST_F(LostAnswer, IsNothingToAnotherStartOfTheGame) {
    arrange({{"gold", 2 * price}});
    for (int start = 0; start < 2; ++start) {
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
    EXPECT_EQ(ask(Req::Item::get), 0);
    EXPECT_EQ(RV::StageProgress::stars(1), 2);
}

TEST_F(LostAnswer, IsMadeUpForBeforeAnythingElseHappens) {
    losesAnswers = true;
    EXPECT_NE(ask(Req::Shop::list), 0);
    losesAnswers = false;
    EXPECT_EQ(user().gold, gold);
    EXPECT_EQ(ask(Req::Item::get), 0);
    EXPECT_EQ(user().gold, gold - price);
    expectInStep();
}

}  // namespace
