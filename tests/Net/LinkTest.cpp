/*
 * Plays the battle server against the `NetworkManager` and watches what the player would notice:
 * popups, calls to the current screen and the way home. A test usually connects, lets `FakeServer`
 * answer the greeting and then feeds it events, losses or silence, with `ticks` moving the clock.
 * The rules at stake are when a lost link is forgiven, when it ends a match and who is told. The
 * last tests turn to the host callbacks for sign-in and ads, which must be answered once.
 */
#include <gmock/gmock.h>

#include "Classes/Data/GuildList.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/Native.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/Popup.h"
#include "engine/system/Settings.h"
#include "tests/Net/FakeServer.h"
#include "tests/Util/UiKit.h"

using namespace RV;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct LinkTest : UiKit {
    LinkTest() {
        layouts["Layer/s_pop_notice.csb"] = {"Text_notice", "Button_ok"};
        layouts["Layer/s_pop_confirm_1.csb"] = {"Text_notice", "Button_ok"};
        stage().mode = StageMode::League;
    }

    // Both a node, so that the scene can own it, and a `LinkScreen`, so that the link can call it.
    // It records the calls in order, which lets a test see repeated ones as well as missing ones.
    struct Menu : Node, LinkScreen {
        void onConnect() override { events.push_back("screen"); }
        bool isGuildHome() const override { return isGuild; }
        void updateScrollView() override { events.push_back("chat"); }
        std::vector<std::string> events;
        bool isGuild = false;
    };
    Menu* menu() {
        Menu* node = scene->add(engine::make<Menu>());
        node->name = "Scene";
        return node;
    }
    // One second is taken as 60 ticks.
    void pass(int seconds) { ticks(seconds * 60); }
    size_t popups() const { return openPopups().size(); }

    // Must stay above link, because members are built in this order. The server's constructor
    // drops the old manager and installs the fake socket; a reference fetched earlier would point
    // to the dropped manager.
    FakeServer server;
    NetworkManager& link = *NetworkManager::getInstance();
};

TEST_F(LinkTest, GreetsTheServerAndTellsItWhenItComesBack) {
    Settings::main().set("SESSIONKEY", "se\"cret");
    Menu& screen = *menu();
    link.connectServer([&](int code) { screen.events.push_back("callback " + std::to_string(code)); });
    server.raw("connect");
    EXPECT_THAT(server.heard("auth"), ElementsAre(R"({"version":"1.0.0","sessionKey":"se\"cret"})"));
    server.tell("auth");
    EXPECT_THAT(screen.events, ElementsAre("screen", "callback 0"));

    // A second connect on the same link greets with the reconnect flag. The answer then brings one
    // ping but no further call to the screen or the callback, so there are still two events.
    server.raw("connect");
    EXPECT_THAT(server.heard("auth"), ElementsAre(R"({"version":"1.0.0","sessionKey":"se\"cret","reconnect":true})"));
    server.tell("auth");
    EXPECT_EQ(server.heard("ping").size(), 1u);
    EXPECT_EQ(screen.events.size(), 2u);

    // Another match over the same connection: the server still knows the player.
    link.connectServer([&](int) { screen.events.push_back("open"); });
    EXPECT_EQ(screen.events.back(), "open");
    server.raw("connect");
    EXPECT_THAT(server.heard("auth").front(), testing::HasSubstr("reconnect"));
    Settings::main().remove("SESSIONKEY");
}

TEST_F(LinkTest, AGreetingThatGetsLostIsRepeated) {
    const Menu& screen = *menu();
    link.connectServer({});
    server.raw("connect");
    // The connection drops before the greeting is answered. The next connect must greet again, and
    // the screen hears of the connection only once.
    server.raw("disconnect");
    server.welcome();
    EXPECT_THAT(screen.events, ElementsAre("screen"));
}

TEST_F(LinkTest, AMatchStandsTenErrorsAndTheEleventhEndsIt) {
    // Static because the handler captures nothing; it keeps its value after the test, hence the
    // explicit reset.
    static int returns;
    returns = 0;
    ServerScreens::leagueHome = [] { ++returns; };
    link.connectServer({});
    server.welcome();
    link.matchStart();
    showLoadingBar();
    server.raw("disconnect");
    // The disconnect itself is not counted: ten errors after it pass silently and the next one
    // brings the popup.
    for (int i = 0; i < 10; ++i) server.raw("error");
    EXPECT_EQ(popups(), 0u);
    server.raw("error");
    ASSERT_EQ(popups(), 1u);
    server.raw("error");
    EXPECT_EQ(popups(), 1u) << "errors of a closed link are nobody's business";
    pass(1);
    tap(openPopups().front()->child("Button_ok"));  // below the loading indicator it could not be reached
    pass(1);
    EXPECT_EQ(returns, 1);

    link.connectServer({});
    server.raw("error");
    ASSERT_EQ(popups(), 1u) << "outside a match the first one counts";
    // Closing the popup this way must lead home just as its button did, which makes the second
    // return.
    closePopup(openPopups().front(), true, true);  // by the back key
    pass(1);
    EXPECT_EQ(returns, 2);
}

TEST_F(LinkTest, ABattleThatTheServerNoLongerKnowsLeadsHome) {
    static int returns;
    returns = 0;
    ServerScreens::leagueHome = [] { ++returns; };
    link.connectServer({});
    server.welcome();
    link.matchStart();
    server.raw("disconnect");
    server.raw("connect");
    // During a match, the error that follows a reconnect is final: the link closes at once, but
    // the way home waits until the popup is closed.
    server.tell("Error", "100");
    ASSERT_EQ(popups(), 1u);
    EXPECT_FALSE(link.isConnected());
    closePopup(openPopups().front(), true, true);
    pass(1);
    EXPECT_EQ(returns, 1);
    ServerScreens::leagueHome = [] {};
}

TEST_F(LinkTest, WhoeverIsRefusedAnOpponentWaitsForNone) {
    static int returns;
    returns = 0;
    ServerScreens::leagueHome = [] { ++returns; };
    // What a refusal has in common whatever was asked for: one popup, a closed link and no guild
    // match left over. A failed ASSERT leaves only this lambda, not the test.
    const auto refuse = [&] {
        server.tell("Error", "100");
        ASSERT_EQ(popups(), 1u);
        EXPECT_FALSE(link.isConnected());
        EXPECT_EQ(link.guildMatch().step, GuildMatch::Idle);
        closePopup(openPopups().front(), true, true);
        pass(1);
    };
    link.connectServer({});
    server.welcome();
    link.matchStart();
    refuse();
    EXPECT_EQ(returns, 1);

    // The same refusal while a guild match is being opened ends that match but does not lead home,
    // so the count stays at 1.
    link.setGuildMatch({GuildMatch::Opening});
    link.connectServer({});
    server.welcome();
    refuse();
    EXPECT_EQ(returns, 1) << "in the guild one can go on";

    ServerScreens::start = [] { engine::Director::main().replaceScene(engine::make<engine::Scene>()); };
    link.connectServer({});
    server.raw("connect");
    server.tell("Error", "105");
    pass(1);
    tap(openPopups().front()->child("Button_ok"));
    pass(1);
    EXPECT_EQ(returns, 1) << "whose session has ended logs in again";
    ServerScreens::start = [] {};
    ServerScreens::leagueHome = [] {};
}

TEST_F(LinkTest, NobodyMissesABattleThatIsOver) {
    link.connectServer({});
    server.welcome();
    link.matchStart();
    server.raw("disconnect");
    // Given up while the link is down. When it comes back and the server refuses, the link is
    // closed without a popup, as there is no battle left to lose.
    link.giveup();
    server.raw("connect");
    server.tell("Error", "100");
    EXPECT_EQ(popups(), 0u);
    EXPECT_FALSE(link.isConnected());

    link.connectServer({});
    server.welcome();
    link.matchStart();
    link.giveup();
    server.raw("error");
    EXPECT_EQ(popups(), 0u);
}

TEST_F(LinkTest, ASilentServerIsGivenUp) {
    link.connectServer({});
    server.welcome();
    link.pingOn();
    // Silence of 14 seconds is still accepted, while the 16 seconds further down end the link. The
    // pong in between starts the wait anew, otherwise the next 9 seconds would exceed the limit.
    pass(14);
    server.tell("pong");
    pass(9);
    // Asking also takes the pings out of the record, so the next count covers only the two seconds
    // that follow.
    EXPECT_EQ(server.heard("ping").size(), 1u);
    pass(2);
    EXPECT_EQ(server.heard("ping").size(), 1u);
    link.disconnectServer();
    pass(20);
    EXPECT_EQ(popups(), 0u) << "whoever left waits for no answer";

    link.connectServer({});
    server.welcome();
    link.pingOn();
    pass(16);
    EXPECT_EQ(popups(), 1u);
    EXPECT_FALSE(link.isConnected());
}

TEST_F(LinkTest, FriendlyMatchesAreOpenedJoinedAndRefused) {
    std::string key;
    link.makeFriendlyMatch([&](const std::string& told) { key = told; });
    server.raw("connect");
    server.tell("makeFriendlyMatch", R"({"matchKey":"k1"})");
    EXPECT_EQ(key, "k1");

    Menu& guild = *menu();
    GuildList& list = *GuildList::getInstance();
    list.chats.resize(2);
    list.chats[0].seq = 7;
    link.setGuildMatch({GuildMatch::Joining, 7});
    link.connectServer({});
    server.said.clear();
    link.joinFriendlyMatch("k\"2");
    // A second join while the first is unanswered must not be sent. The key has to be the last
    // field of the message, and its quote must survive the escaping.
    link.joinFriendlyMatch("k2");
    const auto joins = server.heard("joinFriendlyMatch");
    ASSERT_EQ(joins.size(), 1u);
    const auto message = JSON::parse(joins[0], "join");
    ASSERT_TRUE(message.IsObject());
    EXPECT_STREQ((message.MemberEnd() - 1)->name.GetString(), "key");
    EXPECT_EQ(JSON::getStr(message, "key"), "k\"2");

    // The same refusal is told twice. Without a guild home on screen the match start stands; with
    // one it is withdrawn, a popup appears and the chat with seq 7 is removed, leaving the other.
    server.tell("joinFriendlyMatch", "100");
    EXPECT_TRUE(link.isMatchStart()) << "only the guild's home asks for it";
    guild.isGuild = true;
    server.tell("joinFriendlyMatch", "100");
    EXPECT_FALSE(link.isMatchStart());
    EXPECT_EQ(popups(), 1u);
    EXPECT_EQ(list.chats.size(), 1u);
    EXPECT_THAT(guild.events, ElementsAre("chat"));
}

TEST_F(LinkTest, AnOpenInvitationEndsWithWhateverKeepsItsPlayerAway) {
    Menu& guild = *menu();
    guild.isGuild = true;
    std::vector<GuildChat>& chats = GuildList::getInstance()->chats;
    const std::pair<const char*, std::function<void()>> endings[]{
        {"the connection ends", [&] { server.raw("disconnect"); }},
        {"the player leaves the guild, its page or the game", [&] { link.cancelFriendlyMatch(); }},
        {"the player joins another one",
         [&] {
             link.setGuildMatch({GuildMatch::Joining, 8});
         }},
    };
    for (const auto& [what, end] : endings) {
        // Each ending empties the chats, so the invitation is put back before the next one.
        chats.resize(1);
        chats[0].seq = 7;
        link.connectServer({});
        server.welcome();
        link.setGuildMatch({GuildMatch::Opening});
        // Ties the match being opened to the chat with seq 7, the entry that each ending has to
        // remove.
        link.setFriendlyMatchSeq(7);
        // Connecting may have called the screen too, so the record is cleared to hold only what
        // the ending causes.
        guild.events.clear();
        end();
        EXPECT_TRUE(chats.empty()) << what;
        EXPECT_NE(link.guildMatch().step, GuildMatch::Open) << what;
        EXPECT_THAT(guild.events, ElementsAre("chat")) << what;
    }
    GuildList::instance.reset();
}

// --- the host ---

TEST_F(LinkTest, SignInAnswersOnceAndFailsWithoutAHost) {
    std::vector<std::string> answers;
    const auto keep = [&](int code, const std::string& id) { answers.push_back(std::to_string(code) + id); };
    // With no signIn on the host the answer is an immediate failure, code 1 with no id.
    Native::connectGooglePlay(keep);
    EXPECT_THAT(answers, ElementsAre("1"));
    Host::main().signIn = [] { Native::onConnectGooglePlayCallback("me"); };
    Native::connectGooglePlay(keep);
    // The request was already answered by the callback inside signIn, so this late failure must
    // add nothing.
    Native::onErrorConnectGooglePlayCallback();
    ticks(1);
    EXPECT_THAT(answers, ElementsAre("1", "0me"));
}

TEST_F(LinkTest, AnAdRewardsOnceAndMayBeFollowedByAnother) {
    std::vector<std::string> events;
    const auto note = [&](const char* event) { return [&events, event] { events.push_back(event); }; };
    // The first success starts another ad from within its own callback. That new pair must survive
    // the end of the first, so the failure that follows reports "skipped", and the last success
    // finds nobody waiting.
    Native::Heyzap::playAds([&] { Native::Heyzap::playAds(note("second"), note("skipped")); }, {});
    Native::onAdsPlaySuccess();
    Native::onAdsPlayFailure();
    Native::onAdsPlaySuccess();
    ticks(1);
    EXPECT_THAT(events, ElementsAre("skipped"));

    struct Shop : Node, Native::AdShop {
        void androidAdsSuccessReward() override { ++rewards; }
        int rewards = 0;
    };
    Shop* shop = scene->add(engine::make<Shop>());
    shop->name = "Scene";
    // No callback is waiting now, so the reward goes to the shop on screen, and only once however
    // many ticks follow.
    Native::onAdsPlaySuccess();
    ticks(10);
    EXPECT_EQ(shop->rewards, 1);
}

}  // namespace
