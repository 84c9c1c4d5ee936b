/*
 * Opens the league's information, records, replays and rankings from the main menu and checks what
 * they show and when they ask the server again. The pages read shared lists such as
 * RecentGameList, SeasonRecordList and RankingList. Several tests write a telltale value into such
 * a list: while it is still on the page the data is held, and once it has gone the data was
 * fetched anew. The fixture opens the main menu first, and home() depends on that.
 */
#include "Classes/Data/GameInfo.h"
#include "Classes/Data/RankingList.h"
#include "Classes/Data/SeasonInfo.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Scene/Home/HomePages.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

UserInfo player(const std::string& nick, int kills) {
    UserInfo info;
    info.nick = nick;
    info.killpoint = kills;
    info.level = 12;
    info.trophy = 1540;
    info.party = {{1, 5}, {12, 3}, {30, 15}};
    info.spellId = 2;
    info.spellLevel = 4;
    return info;
}

// The result serves as both the game's number and its outcome: game(1, 4) is number 1, won with 4
// kills, while the outcomes 2 and 3 count as defeats in the record.
GameInfo game(int result, int kills) {
    return {.seq = result,
            .win = result,
            .playedTime = "2026-12-20 10:00:00",
            .first = player("Mina", kills),
            .second = player("Brunhilde", 1)};
}

struct LeaguePagesTest : ScreenTest {
    LeaguePagesTest() { open(createTesselLeagueMain()); }
    // Dereferences the running screen, so it may be used only while that is the main menu. A test
    // that has gone into a battle must open the menu again first.
    MainMenuScene& home() { return *screen<MainMenuScene>(); }
    // Overwrites lists that are shared by the whole process, so whatever the server had sent
    // before is lost until the next request.
    static void fillRecords() {
        RecentGameList::getInstance()->games = {game(1, 4), game(2, 2), game(3, 2)};
        SeasonRecordList::getInstance()->records = {{.season = 3, .tierId = 9, .tier = 3},
                                                    {.season = 5, .tierId = 7, .tier = 3}};
    }
};

TEST_F(LeaguePagesTest, CanBeRead) {
    const struct {
        const char* page;
        void (*open)(MainMenuScene&);
        // The arrays behind these lists live as long as the table itself, because it is
        // initialised in place with braces.
        std::initializer_list<const char*> taps;
    } cases[] = {{"info_reward", showInfoReward, {}},
                 {"info_rules", showInfoReward, {"Button_tab_league_info"}},
                 {"info_story", showInfoReward, {"Button_tab_story"}},
                 {"record_recent", showRecord1, {}},
                 {"record_hero", showRecord1, {"Button_tab_hero"}},
                 {"record_season", showRecord1, {"Button_tab_all_season"}},
                 {"replays", [](MainMenuScene& screen) { showReplayListPopup(screen, 0); }, {}},
                 {"rank_player", showRankAllPlayer, {}},
                 {"rank_local", showRankAllPlayer, {"Button_rank_local"}},
                 {"rank_hero", showRankAllPlayer, {"Button_tab_hero"}},
                 {"rank_hero_detail", showRankAllPlayer, {"Button_tab_hero", "Button_rank"}},
                 {"rank_guild", showRankAllPlayer, {"Button_tab_guild"}},
                 {"champions", showRankAllPlayer, {"Button_champions"}}};
    // The cases share one scene, so the popups of one page have to be closed before the next is
    // opened.
    for (const auto& c : cases) {
        lookAt(c.page, [&] {
            fillRecords();
            c.open(home());
            settle();
            for (const char* button : c.taps) tap(button);
        });
        while (!kx::openPopups().empty()) pressBack();
    }
}

TEST_F(LeaguePagesTest, TheRecordCountsDrawsAsDefeats) {
    fillRecords();
    showRecord1(home());
    settle();
    // Of the outcomes 1, 2 and 3 the first is the one win, and the other two make 2 defeats. The
    // space after the number keeps 1 from matching 10 or 12. The kills 4, 2 and 2 make 8 in three
    // games, hence 2.67.
    EXPECT_TRUE(text("f_Text_ALL_SEASON\n_0_0").starts_with("1 "));
    EXPECT_TRUE(text("f_Text_ALL_SEASON\n_0_0_0").starts_with("2 "));
    EXPECT_EQ(text("f_Text_ALL_SEASON\n_0_0_0_0_0_0"), "2.67");
    tap("Button_tab_all_season");
    // Tier id 9 comes from season 3 and 7 from season 5, so the best and the last cannot be mixed
    // up unnoticed.
    EXPECT_EQ(text("f_Text_GET_TIER_1"), UserInfo::getTierNameFromTierId(9)) << "the best";
    EXPECT_EQ(text("f_Text_GET_TIER_2"), UserInfo::getTierNameFromTierId(7)) << "the last";
    pressBack();
    EXPECT_TRUE(kx::openPopups().empty());
}

TEST_F(LeaguePagesTest, ABattleOfOthersIsWatchedAndMarked) {
    // Puts a replay straight into the server's world: number 7, played by two others, with a seed,
    // both sides and no events. The sides differ in nothing but the name.
    server->change([](Json& world) {
        const auto side = [](const char* nick) {
            const Json heroes = {{{"id", 1}, {"level", 5}}, {{"id", 2}, {"level", 5}}, {{"id", 3}, {"level", 5}}};
            return Json{{"nick", nick},  {"level", 5},   {"emblem", 1},     {"tierId", 2},
                        {"trophy", 300}, {"guildId", 0}, {"party", heroes}, {"spell", {{"id", 1}, {"level", 2}}}};
        };
        world["replays"] = {{{"seq", 7},
                             {"win", 1},
                             {"playedTime", "2026-12-20 10:00:00"},
                             {"data", {{"seed", 1}, {"blue", side("Ember")}, {"red", side("Pebble")}, {"event", {}}}}}};
    });
    lookAt("replay", [&] {
        while (!kx::openPopups().empty()) pressBack();
        showReplayListPopup(home(), 1);
    });
    EXPECT_FALSE(find("Text_watched"));
    // The way into the battle goes through this hook, so it has to be set before the button is
    // tapped.
    ServerScreens::battleLoading = [] { engine::Director::main().replaceScene(createLoading()); };
    tap("Button_replay");
    EXPECT_TRUE(stage().isReplay());
    // Loading takes time. The test waits for the battle's own node before it leaves, so that the
    // replay has really been opened.
    EXPECT_TRUE(letPassUntil([] { return kx::runningChild("INGAMESCENE"); }));
    // The battle has replaced the main menu, and home() needs it back.
    open(createTesselLeagueMain());
    showReplayListPopup(home(), 1);
    settle();
    look("replay_watched");
    EXPECT_TRUE(find("Text_watched"));
}

TEST_F(LeaguePagesTest, ARankingIsAskedForOnceUntilItCloses) {
    showRankAllPlayer(home());
    settle();
    ASSERT_FALSE(RankingList::getInstance()->all.empty());
    // The marker: the server does not know this name, so it can be on the page only while the held
    // ranking is used.
    RankingList::getInstance()->all.front().nick = "still held";
    tap("Button_tab_hero");
    tap("Button_tab_player");
    EXPECT_TRUE(says("still held"));
    // This button drops the ranking, unlike a change of tabs, so the next opening asks the server
    // and the marker is gone.
    tap("Button_close");
    showRankAllPlayer(home());
    settle();
    EXPECT_FALSE(says("still held"));
}

TEST_F(LeaguePagesTest, ABattleMakesRecordsAndRankingsOld) {
    // Opens a page, taps a tab if one is named, and tells whether the words are on it. Where the
    // result is ignored, the call is there to have the page's data loaded.
    const auto shows = [&](const char* words, void (*open)(MainMenuScene&), const char* tab = "") {
        open(home());
        settle();
        if (*tab) tap(tab);
        const bool isShown = says(words);
        pressBack();  // unlike the button, it keeps what is held
        return isShown;
    };
    fillRecords();
    shows("", showRankAllPlayer);
    RankingList::getInstance()->all.front().nick = "still held";
    EXPECT_TRUE(shows("Brunhilde", showRecord1));
    EXPECT_TRUE(shows("still held", showRankAllPlayer));
    // Loads the heroes' records before the battle, so that the medals changed below would show up
    // if they were still held afterwards.
    shows("", showRecord1, "Button_tab_hero");

    // Until here the held lists were shown with their markers. The end of a battle makes them
    // outdated, so "Brunhilde", "still held" and 777 must all give way to what the server answers.
    EXPECT_EQ(ask(Req::TesselLeague::aiBattleEnd, 1, 3, 0), 0);
    HeroInfoList::getInstance()->get(1)->medal = 777;
    EXPECT_FALSE(shows("Brunhilde", showRecord1));
    EXPECT_FALSE(shows("still held", showRankAllPlayer));
    EXPECT_FALSE(shows("777", showRecord1, "Button_tab_hero"));
}

// The address changes after the first page has loaded, so just the hero tab's request fails. Once
// the error is closed, the tab has to be filled from what the client held before.
TEST_F(LeaguePagesTest, TheHeroesOfBeforeAreShownWithoutAnAnswer) {
    showRecord1(home());
    settle();
    ServerAddr::getInstance()->address = "http://127.0.0.1:1";  // nobody is there
    tap("Button_tab_hero");
    pressBack();  // the error
    EXPECT_TRUE(find("nl_Text_pos_win"));
}

}  // namespace
