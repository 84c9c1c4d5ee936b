/*
 * Plays friendly matches in a guild, from the invitation in the chat to the result shown there.
 * For a match between two players, one test starts `Player` twice through other_game::play, as
 * Guest and as Host, against the same server. Each run gets its server address, nick, button and
 * notes file as one line of words, and reports by writing the result to that file. The last test
 * needs no second run, since the server's own member accepts the invitation.
 */
#include "Classes/App/App.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "tests/Scene/ScreenTest.h"
#include "tests/server/Duellist.h"
#include "tests/server/OtherGame.h"

using namespace RV;

namespace {

/// Two members of a guild play against each other, from the invitation in the chat to the result there.
struct FriendlyMatch : ScreenTest {
    FriendlyMatch() {
        engine::Host::main().makeSocket = [](auto onEvent) { return std::make_unique<duel::FastSocket>(onEvent); };
    }
    // Needs a running server at `url`, which serves as the general address and as the arena's.
    // Signs up, fills party slots 1 to 4, joins guild 1 and ends in its chat, where the buttons
    // for a match are.
    void startGame(const std::string& url, const std::string& nick) {
        ServerAddr::getInstance()->address = ServerAddr::getInstance()->arena = url;
        engine::Files::main().setWritablePath(folder + "downloads");
        signUp(nick);
        for (int slot = 1; slot <= 4; ++slot) UserInfo::setCurrentPartySlot(slot, slot);
        ASSERT_EQ(ask(Req::Guild::join, 1), 0);
        launch(createTesselLeagueMain);
        settle();
        visitGuild();
    }
    void visitGuild() {
        screen<MainMenuScene>()->goGuild();
        settle();
    }
    /// Lets the game run until there is something to see. The other one needs time, too.
    bool playUntil(const std::string& sight) {
        // The limit is in real time, because the game's own time runs at two speeds below.
        const auto latest = duel::Time::now() + std::chrono::seconds(100);
        while (!find(sight) && duel::Time::now() < latest) {
            const bool isFighting = currentBoard() && currentBoard()->logic;
            // Ten steps make 10 x 0.1 = 1 of game time in a battle, but 0.1 elsewhere, where the
            // answers of others are awaited. The short sleep in each step gives them real time to
            // arrive.
            for (int step = 0; step < 10; ++step) {
                pass(isFighting ? 0.1f : 0.01f);
                if (isFighting) player.act();
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
            }
        }
        // False if the time ran out, so callers assert on it.
        return find(sight);
    }

    duel::LeaguePlayer player{7};
};

TEST_F(FriendlyMatch, Player) {
    // Without a task this is an ordinary test run, in which there is no one to play against.
    if (!other_game::task()) GTEST_SKIP() << "is played by the other test";
    std::istringstream words(other_game::task());
    std::string url, nick, button, notes;
    words >> url >> nick >> button >> notes;
    startGame(url, nick);
    ASSERT_TRUE(playUntil(button));
    visitGuild();  // the chat then shows its end
    tap(button);
    ASSERT_TRUE(playUntil("winner_1"));
    pass(5);
    tap("Button_ok");
    ASSERT_TRUE(playUntil("f_Text_freegame_winner"));
    std::ofstream(notes) << text("f_Text_freegame_winner") << " beats " << text("f_Text_freegame_loser") << '\n';
}

TEST_F(FriendlyMatch, LeadsFromTheInvitationToTheResultInTheChat) {
    // The waits are long because two runs have to start and find each other. The next test sets
    // `member` to 0.1 instead, and so meets the server's own member.
    startServer({.alone = 60, .member = 60, .lost = 60});
    const auto play = [&](const std::string& nick, const std::string& button) {
        const std::string notes = folder + nick;
        other_game::play("FriendlyMatch.Player", server->url() + ' ' + nick + ' ' + button + ' ' + notes,
                         notes + ".log");
    };
    // Both runs must go on at the same time, as each waits for the other. The guest gets a thread
    // and the host this one; the join makes sure that both files are written before they are read.
    std::thread guest([&] { play("Guest", "Button_freegame_join"); });
    play("Host", "Button_make_freegame");
    guest.join();
    const auto seen = other_game::linesOf(folder + "Host");
    ASSERT_EQ(seen.size(), 1u);
    EXPECT_THAT(seen[0], testing::AnyOf("Host beats Guest", "Guest beats Host"));
    // Both players must have seen the same winner in the chat.
    EXPECT_EQ(other_game::linesOf(folder + "Guest"), seen);
}

TEST_F(FriendlyMatch, WhoeverInvitesInVainMeetsAMemberOfTheServersOwn) {
    startServer({.member = 0.1, .lost = 60});
    startGame(server->url(), "Solo");
    const int trophies = user().trophy;
    tap("Button_make_freegame");
    ASSERT_TRUE(playUntil("winner_1"));
    EXPECT_TRUE(stage().isFriendlyMatch());
    const TeamInfo &mine = *teams().getPlayerTeamInfo(), &theirs = *teams().getTesselLeagueEnemyTeamInfo();
    // The chat names the winner first, so the teams are put in that order before names and scores
    // are noted. This happens on the result page, before Button_ok leaves it.
    const TeamInfo &first = theirs.hasWon ? theirs : mine, &second = theirs.hasWon ? mine : theirs;
    const std::vector<std::string> result{first.nick, std::to_string(first.killScore), second.nick,
                                          std::to_string(second.killScore)};
    pass(5);
    tap("Button_ok");
    ASSERT_TRUE(playUntil("f_Text_freegame_winner"));
    const std::vector told{text("f_Text_freegame_winner"), text("f_Text_freegame_score_win"),
                           text("f_Text_freegame_loser"), text("f_Text_freegame_score_lose")};
    EXPECT_EQ(told, result);
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    // A friendly match must leave the trophies as they were, even after the server has been asked
    // again.
    EXPECT_EQ(user().trophy, trophies);
}

}  // namespace
