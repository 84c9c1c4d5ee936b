/*
 * Plays battles over the server's socket link, with one Link object for each player's connection.
 * The fixture signs players up once, keeps their sessions by nick and brings two links through
 * search, loading and entering; the tests then break connections, restart the server or send odd
 * messages. Outcomes are read from the events a link hears, from the server's world and from
 * trophies asked for over HTTP. In the league a victory brings 30 trophies and a battle that was
 * left costs 20, so the tests mostly start from 50 and look for 30, 50 or 80. HTTP requests speak
 * for whichever session was set last, which signing up, trophiesOf and tellResult change.
 */
#include "Classes/Data/GameInfo.h"
#include "Classes/Net/NetworkManager.h"
#include "engine/system/Host.h"
#include "host/PollingSocket.h"
#include "tests/server/OnlineTest.h"

using engine::Settings;
using testing::ElementsAre;

namespace {

/// What the link of a player's game says and hears.
class Link {
 public:
    using Json = nlohmann::json;

    // Returns once the greeting is sent, without waiting for its answer. Whoever needs to know
    // that the server has taken the connection hears "auth" or "Error" next.
    Link(const std::string& url, const std::string& session, bool comesBack = false) {
        socket_->connect(url);
        hear("connect", false);
        Json hello{{"version", "1.0.0"}, {"sessionKey", session}};
        if (comesBack) hello["reconnect"] = true;
        say("auth", hello);
    }

    void say(const std::string& event, const Json& message = Json::object()) { sayText(event, message.dump()); }
    // Sends text as it is, for messages that a Json value could not carry, such as numbers beyond
    // the integer range.
    void sayText(const std::string& event, const std::string& text) { socket_->emit(kPrefix + event, text); }
    /// The text of the next event of this name. What comes before it is forgotten.
    std::string hear(std::string event, bool isOurs = true) {
        // Events of the connection itself, "connect" and "disconnect", come without the prefix.
        if (isOurs) event = kPrefix + event;
        const auto isNext = [&] {
            while (!heard_.empty() && heard_.front().first != event) heard_.pop_front();
            return !heard_.empty();
        };
        // When the event does not come in time, the test is marked as failed but goes on with an
        // empty text.
        if (!letPassUntil(isNext)) {
            ADD_FAILURE() << "no " << event;
            return {};
        }
        const std::string text = heard_.front().second;
        heard_.pop_front();
        return text;
    }
    // Text that is not JSON gives a discarded value instead of an exception.
    Json read(const std::string& event) { return Json::parse(hear(event), nullptr, false); }
    void hangUp() { socket_->disconnect(); }

 private:
    static inline const std::string kPrefix = "uzjqkrbji5fxctfrx/";
    // Declared before the socket, whose callback fills it, so that it exists first and is
    // destroyed last. The callback holds this, which is why links are handed around by pointer and
    // never moved.
    std::deque<std::pair<std::string, std::string>> heard_;
    const std::unique_ptr<engine::SocketClient> socket_ =
        makePollingSocket([this](const auto& event, const auto& text) { heard_.emplace_back(event, text); });
};

struct Matches : OnlineTest {
    // Long waits, so that no battle ends by itself while a test runs. Tests about waiting start
    // the server again with short ones.
    Matches() { startServer({.alone = 60, .lost = 60}); }

    std::unique_ptr<Link> link(const std::string& nick) {
        // Signing up makes the new player the one for whom ask() speaks. A later link for the same
        // nick leaves the current session alone.
        if (!sessions.contains(nick)) {
            signUp(nick);
            sessions[nick] = Settings::main().getText("SESSIONKEY");
        }
        return std::make_unique<Link>(server->url(), sessions[nick]);
    }
    using Pair = std::array<std::unique_ptr<Link>, 2>;
    /// Two players who load their battle.
    Pair meet(const std::string& one, const std::string& other) {
        // Braces are evaluated from left to right, so after two new players have met, requests
        // speak for the second.
        std::array players{link(one), link(other)};
        players[0]->say("matchStart", party(one));
        players[1]->say("matchStart", party(other));
        // Both are told the same seed, so it does not matter whose is kept. tellResult uses it to
        // name the battle.
        for (const auto& player : players) seed = player->read("battleStart").value("seed", 0);
        return players;
    }
    /// Two players in a battle.
    Pair play(const std::string& one, const std::string& other) {
        Pair players = meet(one, other);
        enter(players[0], players[1]);
        return players;
    }
    static void enter(const std::unique_ptr<Link>& blue, const std::unique_ptr<Link>& red) {
        for (const char* step : {"loadingDone", "onEnterInGameScene"}) {
            // Both say the step before either waits for it, so this works also where the server
            // answers only once both have spoken.
            for (const auto* player : {&blue, &red}) (*player)->say(step);
            for (const auto* player : {&blue, &red}) (*player)->hear(step);
        }
    }
    std::unique_ptr<Link> comeBack(const std::string& nick) {
        // The nick needs a session from link() first. The old connection may still be open when
        // this one greets the server.
        return std::make_unique<Link>(server->url(), sessions[nick], true);
    }
    /// As the league's home shows it.
    int trophiesOf(const std::string& nick) {
        Settings::main().set("SESSIONKEY", sessions[nick]);
        // Asking is not without effect: a league battle that is still open counts as lost from
        // here on and costs 20.
        EXPECT_EQ(ask(Req::TesselLeague::info), 0);
        return user().trophy;
    }
    /// Of the latest battle, or another one.
    int tellResult(const std::string& nick, int win, int ofSeed = 0) {
        Settings::main().set("SESSIONKEY", sessions[nick]);
        // The seed tells the server which battle the result is for; 0 stands for the latest one.
        RV::link().setSeed(ofSeed != 0 ? ofSeed : seed);
        return ask(Req::TesselLeague::battleEnd, win, 0, 0);
    }
    /// Those in the first guild's chat, once there are so many.
    Json friendlyResults(size_t count) {
        constexpr int kResult = 4;
        Json results;
        const auto look = [&](const Json& world) {
            // Starts afresh on each look, as the same entries are read again until there are
            // enough.
            results = Json::array();
            for (const Json& entry : world["guilds"]["1"]["chat"]) {
                // The result lies in the chat entry as JSON text, so it is parsed a second time.
                if (entry["type"] == kResult) results.push_back(Json::parse(std::string(entry["matchInfo"])));
            }
        };
        EXPECT_TRUE(letPassUntil([&] {
            server->change(look);
            return results.size() >= count;
        }));
        return results;
    }
    void giveTrophies(int trophies) {
        server->change([&](Json& world) {
            for (Json& player : world["players"]) player["trophy"] = trophies;
        });
    }
    static Json party(const std::string& nick) {
        // This is what the player claims. The server checks it against the account and corrects
        // nick, levels and runes.
        return {{"nick", nick},
                {"tierId", 4},
                {"trophy", 320},
                {"spell", {{"id", 1}, {"level", 1}}},
                {"party", {{{"id", 1}, {"level", 3}}, {{"id", 2}, {"level", 3}}}}};
    }

    std::map<std::string, std::string> sessions;
    int seed = 0;  // of the latest battle
};

TEST_F(Matches, TwoPlayersShareASeedAndHearEachOther) {
    const auto blue = link("Bo"), red = link("Ida");
    Json strong = party("Bo");
    strong["power"] = 9.5;
    blue->say("matchStart", strong);
    // A message without a party must neither start a battle nor keep the proper one that follows
    // from counting.
    red->say("matchStart", {{"tierId", "no party"}});
    red->say("matchStart", party("Ember"));
    const Json forBlue = blue->read("battleStart"), forRed = red->read("battleStart");
    EXPECT_EQ(forBlue["seed"], forRed["seed"]);
    EXPECT_NE(forBlue["value"], forRed["value"]);
    EXPECT_EQ(forBlue["opponentData"]["nick"], "Ida") << "nobody plays under another name";
    EXPECT_EQ(forRed["opponentParty"].size(), 2u);
    EXPECT_FALSE(forRed["opponentData"].contains("power")) << "only the server makes heroes stronger";

    enter(blue, red);
    blue->say("event", {{"seq", 1}, {"type", 6}});
    EXPECT_EQ(red->read("event")["type"], 6);
    red->say("reqPacket", {{"seq", 1}});
    // The server still has step 1 and answers by itself. Each entry of the list is the text of a
    // step.
    EXPECT_EQ(Json::parse(std::string(red->read("resAllPacket")[0]))["type"], 6);
    // Step 2 is left out on purpose. The server cannot supply it, so the request below has to be
    // passed on to blue.
    blue->say("event", {{"seq", 3}, {"type", 7}});
    red->hear("event");
    red->say("reqPacket", {{"seq", 2}});
    EXPECT_EQ(blue->read("reqPacket")["seq"], 2) << "the other client may have it";
    red->say("chat", {{"chatId", 3}});
    EXPECT_EQ(blue->read("chat")["chatId"], 3);
    blue->say("ping");
    blue->hear("pong");

    blue->say("battleOver", {{"remainHP", 120}});
    blue->hear("battleOverRes");
    red->say("battleOver", {{"remainHP", 0}});
    red->hear("battleOverRes");
    EXPECT_EQ(ask(Req::TesselLeague::getReplayList, 1), 0);
    // The server hands out the sides, so the link named blue may play either. It won with 120
    // against 0, hence win is true just when its own side is "blue".
    EXPECT_EQ(RV::ReplayInfoList::getInstance()->games.at(0).win, forBlue["value"] == "blue");
    server->change([&](Json& world) {
        EXPECT_EQ(world["replays"][0]["data"]["seed"], forBlue["seed"]);
        // Steps 1 and 3 were said; the missing one adds nothing.
        EXPECT_EQ(world["replays"][0]["data"]["event"].size(), 2u);
    });
}

TEST_F(Matches, NobodyBringsMoreThanTheyHave) {
    const auto blue = link("Bo"), red = link("Ida");
    // Fills the hero list, from which the free hero is taken below.
    ASSERT_EQ(ask(Req::TesselLeague::info), 0);
    const auto& heroes = RV::HeroInfoList::getInstance()->heroes;
    const int ofWeek = std::ranges::find(heroes, true, &RV::HeroInfo::inRotation)->heroId;
    // Ida signed up last, so this gives her hero 1 at level 7 with a single rune, in the second
    // place.
    arrange({{"heroes", {{"1", {{"level", 7}, {"atk_rune_02", 5}}}}}});
    const auto bring = [&](const Json& party, int spell = 1) {
        red->say("matchStart", {{"party", party}, {"spell", {{"id", spell}, {"level", 15}}}});
    };
    const Json first{{"id", 1}, {"level", 15}}, free{{"id", ofWeek}, {"level", 15}};
    // The same hero twice, then two heroes that she does not have. After each refusal the
    // connection goes on, as the next party is sent over it.
    const Json refused[]{{first, first}, {{{"id", 56}, {"level", 1}}}, {{{"id", 999}, {"level", 1}}}};
    for (const Json& party : refused) {
        bring(party);
        EXPECT_EQ(red->hear("Error"), "100") << party;
    }
    bring({first}, 8);
    EXPECT_EQ(red->hear("Error"), "100") << "a spell that they lack";

    Json runes = first;
    // Claims a rune in all six places. Only the second is hers, so {9, 5, 9, 9, 9, 9} becomes {0,
    // 5, 0, 0, 0, 0}, and level 15 becomes 7.
    runes["atk_rune"] = {9, 5, 9, 9, 9, 9};
    bring({runes, free});
    blue->say("matchStart", party("Bo"));
    const Json start = blue->read("battleStart"), party = start["opponentParty"];
    EXPECT_EQ(party[0]["level"], 7);
    EXPECT_EQ(party[0]["atk_rune"], Json({0, 5, 0, 0, 0, 0}));
    EXPECT_EQ(party[1]["level"], 1) << "free heroes are beginners";
    EXPECT_EQ(start["opponentData"]["spell"]["level"], 1);
}

TEST_F(Matches, ABrokenConnectionMayComeBack) {
    auto [blue, red] = play("Bo", "Ida");
    // The new connection is made before the assignment drops the old one, so the end of the old
    // one must not take the player out of the battle.
    red = comeBack("Ida");
    // Waits until the server knows the new connection; the step that blue sends next has to reach
    // that one.
    red->hear("auth");
    blue->say("event", {{"seq", 1}});
    red->hear("event");
}

TEST_F(Matches, ASearchOutlivesTheConnection) {
    auto blue = link("Bo"), red = link("Ida");
    blue->say("matchStart", party("Bo"));
    // Messages of one link are handled in order, so the pong shows that the search has begun
    // before the connection is replaced.
    blue->say("ping");
    blue->hear("pong");
    for (int i = 0; i < 2; ++i) {  // before there is an opponent, and then before the battle has loaded
        blue = comeBack("Bo");
        blue->hear("auth");
        if (i == 0) red->say("matchStart", party("Ida"));
        // In the second turn the battle exists already, and the server has to tell its start again
        // to the new connection.
        EXPECT_EQ(blue->read("battleStart")["opponentData"]["nick"], "Ida");
    }
}

TEST_F(Matches, WhoStaysAwayLosesToTheOther) {
    startServer({.lost = 0.1});
    auto [blue, red] = play("Bo", "Ida");
    giveTrophies(50);
    red->hangUp();
    blue->hear("lostOpponent");
    EXPECT_EQ(trophiesOf("Bo"), 50) << "their game may end before it tells of the victory";
    EXPECT_EQ(comeBack("Ida")->hear("Error"), "100");
    // 50 - 20 for the battle that she left, while Bo keeps his 50 until his game reports the
    // victory.
    EXPECT_EQ(trophiesOf("Ida"), 30);
    server->change([](const Json& world) {
        for (const Json& player : world["players"]) {
            if (player["nick"] == "Ida") EXPECT_EQ(player["exp"], 0) << "a battle that was left teaches nothing";
        }
    });
    blue->say("battleOver", {{"remainHP", 120}});
    blue->hear("battleOverRes");
    server->change([](Json& world) { EXPECT_TRUE(world["replays"].empty()) << "it would stop half-way"; });
}

TEST_F(Matches, WhoSaysNothingForLongerThanATurnIsAway) {
    startServer({.silent = 1});
    auto [blue, red] = play("Bo", "Ida");
    // Blue speaks ten times with 100 ms between, so for at least the one second that red stays
    // silent.
    for (int i = 0; i < 10; ++i) {
        blue->say("ping");
        blue->hear("pong");
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    red->hear("disconnect", false);
    EXPECT_EQ(comeBack("Ida")->hear("Error"), "100");
    // The news is told also to a connection that was opened after the battle had ended.
    comeBack("Bo")->hear("lostOpponent");
}

TEST_F(Matches, NobodyLosesABattleThatNeverOpened) {
    startServer({.lost = 0.1});
    auto [blue, red] = meet("Bo", "Ida");
    giveTrophies(50);
    // Only one of them has loaded, so the battle has not opened, and leaving it costs neither side
    // trophies.
    blue->say("loadingDone");
    red->hangUp();
    blue->hear("lostOpponent");
    EXPECT_EQ(trophiesOf("Bo"), 50);
    EXPECT_EQ(trophiesOf("Ida"), 50);
}

TEST_F(Matches, NobodyWaitsLongForOneWhoHasLoadedAndDoesNotCome) {
    startServer({.missing = 1});
    auto [blue, red] = meet("Bo", "Ida");
    giveTrophies(50);
    for (const auto* player : {&blue, &red}) (*player)->say("loadingDone");
    blue->hear("loadingDone");
    // Red has loaded but never enters. After the short wait blue is released, and red can neither
    // come back nor lose trophies.
    blue->say("onEnterInGameScene");
    blue->hear("lostOpponent");
    EXPECT_EQ(comeBack("Ida")->hear("Error"), "100");
    EXPECT_EQ(trophiesOf("Ida"), 50);
}

TEST_F(Matches, NobodyLosesABattleThatTheServerForgets) {
    // Holding the links keeps both connections open until the server is replaced, so that nobody
    // has hung up before.
    auto players = play("Bo", "Ida");
    giveTrophies(50);
    startServer();
    for (const char* nick : {"Bo", "Ida"}) {
        EXPECT_EQ(comeBack(nick)->hear("Error"), "100");
        EXPECT_EQ(trophiesOf(nick), 50);
    }
    // Told twice, the victory counts once: 50 + 30 = 80 both times, though the second report is
    // accepted as well.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(tellResult("Bo", 1), 0) << "it was over before";
        EXPECT_EQ(trophiesOf("Bo"), 80);
    }
}

TEST_F(Matches, WhoeverEndsTheirOwnServerHasLeftTheBattle) {
    startServer({.alone = 0.1});
    const auto player = link("Bo");
    player->say("matchStart", party("Bo"));
    for (const char* step : {"battleStart", "loadingDone", "onEnterInGameScene"}) {
        player->hear(step);
        // Each step that is heard is answered with the next one, until the player is in the battle
        // against the server's own opponent.
        player->say(step == std::string("battleStart") ? "loadingDone" : "onEnterInGameScene");
    }
    giveTrophies(50);
    // Unlike the restart in the test before, this one is told that the player ended the server,
    // and the open battle costs 50 - 20 = 30.
    startServer({}, true);
    EXPECT_EQ(trophiesOf("Bo"), 30);
}

TEST_F(Matches, NobodyLosesWhenBothAreCutOff) {
    // Long enough for the second to hang up before the first has lost, and shorter than the sleep
    // below.
    startServer({.lost = 0.5});
    auto [blue, red] = play("Bo", "Ida");
    giveTrophies(50);
    blue->hangUp();
    red->hangUp();
    std::this_thread::sleep_for(std::chrono::seconds(1));
    EXPECT_EQ(trophiesOf("Bo"), 50);
    EXPECT_EQ(trophiesOf("Ida"), 50);
}

TEST_F(Matches, WhoMissesTheirVictoryDoesNotLose) {
    startServer({.lost = 0.1});
    auto [blue, red] = play("Bo", "Ida");
    giveTrophies(50);
    // With 0 left, blue concedes. Red is gone before it can say that it won, and must still not be
    // counted as the one who left.
    blue->say("battleOver", {{"remainHP", 0}});
    blue->hear("battleOverRes");
    red->hangUp();
    std::this_thread::sleep_for(std::chrono::seconds(1));
    EXPECT_EQ(comeBack("Ida")->hear("Error"), "100");
    EXPECT_EQ(trophiesOf("Ida"), 50);
}

TEST_F(Matches, AResultCountsAlsoAfterThePlayerHasComeHome) {
    auto players = play("Bo", "Ida");
    giveTrophies(50);
    // Coming home with the battle open counts it as lost, 50 - 20. The result that follows takes
    // this back before it adds the victory: 30 + 20 + 30 = 80.
    EXPECT_EQ(trophiesOf("Bo"), 30);
    EXPECT_EQ(tellResult("Bo", 1), 0);
    EXPECT_EQ(trophiesOf("Bo"), 80);
    EXPECT_EQ(user().lose, 0);
}

TEST_F(Matches, EachResultCountsForItsOwnBattle) {
    auto players = play("Bo", "Ida");
    const int first = seed;
    giveTrophies(50);
    EXPECT_EQ(trophiesOf("Bo"), 30);
    players = play("Bo", "Ida");
    EXPECT_EQ(tellResult("Bo", 1, first), 0);
    // The first battle's victory makes 30 + 20 + 30 = 80, and asking then counts the open second
    // one as lost: 60. Its own result below brings 60 + 20 + 30 = 110.
    EXPECT_EQ(trophiesOf("Bo"), 60) << "now the second one is left";
    EXPECT_EQ(tellResult("Bo", 1), 0);
    EXPECT_EQ(trophiesOf("Bo"), 110);
}

TEST_F(Matches, WhoeverSeesTheBattleFirstMayWinIt) {
    auto [blue, red] = meet("Bo", "Ida");
    for (const auto* player : {&blue, &red}) (*player)->say("loadingDone");
    blue->hear("loadingDone");
    // Red gives up before entering. Blue's victory counts nevertheless, while red loses nothing.
    red->say("giveup");
    blue->hear("lostOpponent");
    giveTrophies(50);
    EXPECT_EQ(tellResult("Bo", 1), 0);
    EXPECT_EQ(trophiesOf("Bo"), 80);
    EXPECT_EQ(trophiesOf("Ida"), 50);
}

TEST_F(Matches, AFriendlyMatchIsJoinedByItsKey) {
    // The links are dropped at once, which leaves a league battle behind. Its cost shows at the
    // end, apart from the friendly match.
    play("Bo", "Ida");
    const auto host = link("Bo"), guest = link("Ida");
    host->say("makeFriendlyMatch", party("Bo"));
    Json joining = party("Ida");
    joining["key"] = "guessed";
    guest->say("joinFriendlyMatch", joining);
    // The answer is plain text and not JSON, hence hear() and not read(). A wrong key leaves the
    // guest free to try again.
    EXPECT_EQ(guest->hear("joinFriendlyMatch"), "100");
    joining["key"] = host->read("makeFriendlyMatch")["matchKey"];
    guest->say("joinFriendlyMatch", joining);
    EXPECT_EQ(guest->hear("joinFriendlyMatch"), "success");
    guest->hear("battleStart");
    host->hear("battleStart");
    enter(host, guest);
    guest->say("giveup");
    host->hear("lostOpponent");
    giveTrophies(50);
    EXPECT_EQ(trophiesOf("Ida"), 50) << "it does not count for the league";
    EXPECT_EQ(trophiesOf("Bo"), 30) << "but the battle that they have left does";
}

TEST_F(Matches, AnInvitationOutlivesAShortBreak) {
    auto host = link("Bo");
    host->say("makeFriendlyMatch", party("Bo"));
    const auto guest = link("Ida");
    Json joining = party("Ida");
    joining["key"] = host->read("makeFriendlyMatch")["matchKey"];
    host = comeBack("Bo");
    // The guest joins only after the server has taken the host's new connection, since battleStart
    // has to go there.
    host->hear("auth");
    guest->say("joinFriendlyMatch", joining);
    EXPECT_EQ(guest->hear("joinFriendlyMatch"), "success");
    host->hear("battleStart");
}

TEST_F(Matches, AnInvitationMayWaitForLong) {
    startServer({.lost = 60, .silent = 1});
    const auto host = link("Bo"), guest = link("Ida");
    host->say("makeFriendlyMatch", party("Bo"));
    Json joining = party("Ida");
    joining["key"] = host->read("makeFriendlyMatch")["matchKey"];
    // Longer than the allowed silence of 1, which must not end an invitation. The host's long wait
    // may not be held against them while the battle loads, either.
    std::this_thread::sleep_for(std::chrono::milliseconds(1200));
    guest->say("joinFriendlyMatch", joining);
    for (const auto* player : {&host, &guest}) (*player)->hear("battleStart");
    std::this_thread::sleep_for(std::chrono::milliseconds(200));  // while it loads
    enter(host, guest);
}

TEST_F(Matches, TwoWhoJoinEachOtherPlayOneBattle) {
    const std::array players{link("Bo"), link("Ida")};
    std::array joining{party("Bo"), party("Ida")};
    for (const int i : {0, 1}) {
        players[i]->say("makeFriendlyMatch", joining[i]);
        // Each player gets the key of the other's invitation.
        joining[1 - i]["key"] = players[i]->read("makeFriendlyMatch")["matchKey"];
    }
    for (const int i : {0, 1}) players[i]->say("joinFriendlyMatch", joining[i]);
    for (const auto& player : players) player->hear("battleStart");
    // The second join may come when the first has already begun the battle. Entering works only if
    // both are in the same one.
    enter(players[0], players[1]);
}

TEST_F(Matches, TheGuildHearsHowAFriendlyMatchEndedUnlessBothClaimIt) {
    // Signs Bo up and drops the link again; what counts is that the guild is joined in his name.
    link("Bo");
    EXPECT_EQ(ask(Req::Guild::join, 1), 0);
    // Ida wins the first match, both claim the second, and neither claims the third, which is a
    // draw.
    const std::array<int, 2> remainingHp[]{{0, 120}, {120, 999}, {0, 0}};
    for (const auto& said : remainingHp) {
        const std::array players{link("Bo"), link("Ida")};
        players[0]->say("makeFriendlyMatch", party("Bo"));
        Json joining = party("Ida");
        joining["key"] = players[0]->read("makeFriendlyMatch")["matchKey"];
        players[1]->say("joinFriendlyMatch", joining);
        for (const auto& player : players) player->hear("battleStart");
        enter(players[0], players[1]);
        for (const int i : {0, 1}) {
            players[i]->say("battleOver", {{"remainHP", said[i]}});
            players[i]->hear("battleOverRes");
        }
    }
    // Three matches but two results: had the second been told, it would stand at index 1 in place
    // of the draw.
    const Json told = friendlyResults(2);
    EXPECT_EQ(told[0]["winTeam"]["nick"], "Ida");
    EXPECT_EQ(told[1]["draw"], true);
}

TEST_F(Matches, WhoFindsNobodyMeetsOneOfTheServersOwn) {
    startServer({.alone = 0.1, .lost = 60});
    const auto player = link("Bo");
    player->say("matchStart", party("Bo"));
    const Json start = player->read("battleStart");
    EXPECT_EQ(start["aiBattle"], true);
    EXPECT_EQ(start["opponentParty"].size(), 2u);
    // The player's heroes are at level 3, so the opponent's level is not copied from them.
    EXPECT_LT(start["opponentParty"][0]["level"], 3) << "a beginner, whatever the player brings";
    EXPECT_LT(start["opponentData"]["power"], 0.5);
    player->say("loadingDone");
    // The answer comes although there is no second player to load.
    player->hear("loadingDone");
}

TEST_F(Matches, ThreeHeroesDoNotMeetFour) {
    startServer({.alone = 0.3, .lost = 60});
    const auto three = link("Bo");
    const auto four = link("Ida");
    // Ida signed up last, so the tier is hers. The two search at the same time, yet each is given
    // one of the server's own opponents.
    arrange({{"tierId", 8}});
    for (const auto* player : {&three, &four}) (*player)->say("matchStart", party(""));
    for (const auto* player : {&three, &four}) EXPECT_EQ((*player)->read("battleStart")["aiBattle"], true);
}

TEST_F(Matches, StrangersAreTurnedAway) {
    Link stranger(server->url(), "guessed");
    // An unknown session is told 105, while a known player whose battle is over gets 100.
    EXPECT_EQ(stranger.hear("Error"), "105");
}

TEST_F(Matches, StepsThatNobodyPlaysAreNotKept) {
    auto [blue, red] = play("Bo", "Ida");
    for (const char* number : {"1e20", "2147483647", "99999999999", "-1"}) {
        // Sent as raw text, since some of these numbers fit no int. Each is still passed on to the
        // opponent.
        blue->sayText("event", kx::format(R"({"seq": %s})", number));
        red->hear("event");
    }
    for (int seq = 1; seq <= 50; ++seq) {
        // Fifty steps of 100,000 characters make five million, while the saved world has to stay
        // below one million.
        blue->say("event", {{"seq", seq}, {"data", std::string(100'000, 'x')}});
        red->hear("event");
    }
    for (const auto* player : {&blue, &red}) {
        (*player)->say("battleOver", {{"remainHP", player == &blue ? 120 : 0}});
        (*player)->hear("battleOverRes");
    }
    server->change([](const Json& world) { EXPECT_LT(world.dump().size(), 1'000'000u); });
}

TEST_F(Matches, NestedMessagesEndNobodysServer) {
    // A parser that calls itself for each bracket could use up its stack at this depth and end the
    // whole server.
    const std::string deep(100000, '['), end(100000, ']');
    Link stranger(server->url(), "guessed");
    stranger.sayText("auth", R"({"sessionKey":)" + deep + end + "}");
    // The greeting is refused like that of any stranger, and the requests below show that the
    // server still runs.
    EXPECT_EQ(stranger.hear("Error"), "105");
    EXPECT_EQ(ask(Req::TesselLeague::battleBegin), 0);
    // Wrapped so that ask() can supply the callback, as it does for the ready-made requests.
    const auto told = [&](const RV::Http::ResponseCallback& done) {
        RV::Http::call(
            {"/tesselleague/battleEnd", {{"win", 1}, {"kill", 0}, {"myTeam", R"({"info":)" + deep + end + "}"}}, {}},
            done);
    };
    EXPECT_EQ(ask(told), 100);
}

}  // namespace
