/*
 * Takes the player through the league's team page, the search for an opponent and the pages after
 * a battle. The fixture starts with empty parties and a battle server that does not answer, so a
 * search finds nobody and ends in the offer of a training. The tests pick heroes by tapping their
 * cards and read the party back from UserInfo. Some change the account first, or take the server
 * away and start it again.
 */
#include "Classes/Data/GameInfo.h"
#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Home/TesselLeagueMainScene.h"
#include "Classes/Util/SocketIO.h"
#include "engine/system/Host.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

/// A battle server that never answers.
struct SilentSocket : engine::SocketClient {
    // Reports success while isConnected stays false, so a search is neither refused nor answered
    // and runs until its time is up.
    bool connect(const std::string&) override { return true; }
    bool isConnected() const override { return false; }
    void emit(const std::string&, const std::string&) override {}
    void disconnect() override {}
};

struct LeagueTest : ScreenTest {
    LeagueTest() {
        engine::Host::main().makeSocket = [](auto) { return std::make_unique<SilentSocket>(); };
        arrange({{"tierId", 2}});
        // Empties the four slots of all three parties, so the tests start from "0 0 0 0 ". In tier
        // 2, set above, a party is full with three heroes and the fourth slot stays 0.
        for (int party = 1; party <= 3; ++party) {
            for (int slot = 1; slot <= 4; ++slot) UserInfo::setPartySlot(party, slot, 0);
        }
    }
    // The hero ids of the current party in slot order, 0 for a free slot and a space after each:
    // heroes 2, 1 and 3 give "2 1 3 0 ".
    static std::string party() {
        std::string ids;
        for (int slot = 1; slot <= 4; ++slot) ids += std::to_string(UserInfo::getCurrentPartySlot(slot)) + ' ';
        return ids;
    }
    // Uses change just to read the server's world. The callback writes to a local variable, so it
    // has to be done when change returns.
    bool hasBegunBattle() {
        bool hasBegun = false;
        server->change([&](Json& world) {
            for (const Json& player : world["players"]) hasBegun |= !player["battles"].empty();
        });
        return hasBegun;
    }
    /// The first tap shows the way to more about a hero, the second takes them.
    void pick(int heroId) {
        const std::string card = kx::format("thum_hero_owned_%d", heroId);
        tap(card);
        tap(card);
    }
};

TEST_F(LeagueTest, APartyIsPickedHeroByHero) {
    open(createMakeTeam());
    pick(2);
    pick(1);
    // Hero 1 is already in the party, so picking it again brings a notice and leaves the slots as
    // they are.
    pick(1);
    EXPECT_EQ(text("Text_notice"), kx::localText("Error_popup_Lang", "TEAM_CAUTION_SAME_HERO_1"));
    tap("Button_ok");
    pick(3);
    EXPECT_EQ(party(), "2 1 3 0 ");
    pick(4);
    EXPECT_EQ(party(), "2 1 3 0 ") << "it is full";
    EXPECT_TRUE(says(kx::localText("Tessel_league_Lang", "TAP_TO_FREE")));
    // Frees the second slot without moving the others up; the next hero goes into the gap and not
    // behind hero 3.
    tap("Button_slot_0");
    EXPECT_EQ(party(), "2 0 3 0 ");
    pick(1);
    EXPECT_EQ(party(), "2 1 3 0 ") << "the freed slot comes first";
    // The parties are kept apart: the second is still empty. Back in the first, the reset clears
    // its three heroes, and a start without heroes is refused.
    tap("Button_team_2");
    EXPECT_EQ(party(), "0 0 0 0 ");
    tap("Button_team_1");
    tap("Button_reset");
    EXPECT_EQ(party(), "0 0 0 0 ");
    tap("Button_start");
    EXPECT_EQ(text("Text_notice"), kx::localText("Popup_Lang", "NOT_ENOUGH_HERO"));
}

TEST_F(LeagueTest, TheListShowsWhoIsInTheTeamAndWhatTheSecondTapDoes) {
    open(createMakeTeam());
    // Looks for the sign inside the hero's own card, and a sign that is absent counts as one that
    // is hidden. The card itself must be on the page.
    const auto shows = [&](int heroId, const std::string& sign) {
        const engine::Node* card = find(kx::format("thum_hero_owned_%d", heroId))->child("thum_hero_owned");
        const engine::Node* child = card->child(sign);
        return child && child->visible;
    };
    tap("thum_hero_owned_2");
    EXPECT_TRUE(find("tap_again"));
    tap("thum_hero_owned_2");
    EXPECT_TRUE(shows(2, "thum_in_team"));
    EXPECT_FALSE(shows(3, "thum_in_team"));
    // Hero 2 is in the team by now, so this tap shows the hero without the offer to tap again.
    tap("thum_hero_owned_2");
    EXPECT_TRUE(shows(2, "thum_deck_equip"));
    EXPECT_FALSE(find("tap_again")) << "nobody comes twice";
    tap("Button_slot");
    EXPECT_FALSE(shows(2, "thum_in_team"));
}

TEST_F(LeagueTest, TheHeroesOfTheWeekCanBePlayedByEverybody) {
    // The answer tells which heroes are in rotation, so it has to come before the search below.
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    const auto& heroes = HeroInfoList::getInstance()->heroes;
    const auto free = std::ranges::find(heroes, true, &HeroInfo::inRotation);
    ASSERT_NE(free, heroes.end());
    EXPECT_FALSE(free->owned) << "nobody needs what everybody has";
    // Taken out before the next request, since an answer that renews the hero list would leave the
    // iterator dangling.
    const int heroId = free->heroId;
    EXPECT_EQ(ask(Req::Heroes::getList), 0);
    open(createMakeTeam());
    tap("Button_reset");
    pick(heroId);
    EXPECT_EQ(UserInfo::getCurrentPartySlot(1), heroId);
    // The same answer a second time must not remove a hero from the party just because the player
    // does not own it.
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    EXPECT_EQ(UserInfo::getCurrentPartySlot(1), heroId);
}

TEST_F(LeagueTest, AHeroOfThePartyIsLookedAtAndImproved) {
    arrange({{"gold", 50000}});
    open(createMakeTeam());
    tap("thum_hero_owned_3");
    engine::Node* info = find("thum_deck_equip");
    ASSERT_TRUE(info);
    info = info->child("Button_info");
    ASSERT_TRUE(info);
    // Tapped by its place on the screen, because the page has another Button_info, the one that
    // opens the help.
    tapAt(info->toWorld(engine::Vec2(info->size) * 0.5f));
    EXPECT_EQ(text("Text_HERO_NAME"), kx::localText("Hero_name_Lang", "HERO_NAME_3"));
    EXPECT_EQ(party(), "0 0 0 0 ") << "nobody was chosen";
    // The first tap opens the upgrade and the second pays for it; both buttons have the same name.
    tap("Button_upgrade");
    tap("Button_upgrade");
    EXPECT_EQ(text("nl_Text_level"), "Level 2");
    tapAt({320, 300});
    EXPECT_EQ(text("Text_HERO_NAME"), kx::localText("Hero_name_Lang", "HERO_NAME_3")) << "the page is there again";
    pressBack();
    EXPECT_TRUE(find("Button_practice"));
}

TEST_F(LeagueTest, ItsPagesCanBeRead) {
    EXPECT_EQ(ask(Req::TesselLeague::info), 0);
    // Leaves a slot free, so that hero 4 can still be chosen on the page.
    UserInfo::setCurrentPartySlot(3, 0);
    lookAt("team_choice", [&] {
        open(createMakeTeam());
        tap("thum_hero_owned_4");
    });
    for (int slot = 1; slot <= 3; ++slot) UserInfo::setCurrentPartySlot(slot, slot);
    lookAt("team", [&] { open(createMakeTeam()); });
    lookAt("team_spell", [&] {
        open(createMakeTeam());
        tap("btn_spell");
    });
    lookAt("team_help", [&] {
        open(createMakeTeam());
        tap("Button_info");
    });
    lookAt("team_help_2", [&] {
        open(createMakeTeam());
        tap("Button_info");
        tap("Button_next");
    });
    lookAt("searching", [&] { open(createSearching()); });
    lookAt("no_match", [&] {
        open(createSearching());
        // Past the end of the search, which has found nobody.
        pass(31);
    });
    arrange({{"tierId", 9}});
    lookAt("team_4", [&] { open(createMakeTeam()); });
    // The pairs are medals and hero: 3 for hero 5, 7 for hero 12 and 7 for hero 20. The page puts
    // the most medals first and hero 12 before hero 20, so the second place shows 7 as well.
    LeagueGains::getInstance()->medals = {{3, 5}, {7, 12}, {7, 20}};
    stage().battleType = 2;
    lookAt("mvp", [&] { open(createArenaMVP()); });
    // Opens a training and ends it at once with the given gains, then waits for the result to come
    // up. Empty gains must leave out the line about the reward.
    const auto end = [&](const BattleGains& gains) {
        open(createTraining(3, false, 1));
        battleView().battleOver(gains);
        pass(4);
    };
    lookAt("result", [&] { end({.trophy = 25, .gold = 140, .exp = 30, .bonusGold = 20}); });
    EXPECT_TRUE(find("f_Text_REWARD_COLON"));
    lookAt("result_of_practice", [&] { end({}); });
    EXPECT_FALSE(find("f_Text_REWARD_COLON")) << "nothing was at stake";
    open(createArenaMVP());
    EXPECT_EQ(text("Text_HERO_NAME_1"), kx::localText("Hero_name_Lang", "HERO_NAME_12"));
    EXPECT_EQ(text("nl_Text_medal_score_2"), "7");
}

TEST_F(LeagueTest, WhoeverLosesTheConnectionInTheSearchComesHomeHoweverLongItTakes) {
    open(createSearching());
    server.reset();
    // The way home is asked for while the server is gone, and the time of the search runs out
    // meanwhile. Once the server is back, the button must still lead to the league's main screen.
    ServerScreens::leagueHome();
    pass(31);
    startServer();
    tap("Button_ok");
    EXPECT_TRUE(letPassUntil([&] { return screen<TesselLeagueMainScene>() != nullptr; }));
}

TEST_F(LeagueTest, AnOpponentIsSoughtUntilThePlayerGivesUpOrPractises) {
    // The search starts only with enough heroes, so three slots are filled first. The same three
    // are expected in the training's team.
    for (int slot = 1; slot <= 3; ++slot) UserInfo::setCurrentPartySlot(slot, slot);
    open(createMakeTeam());
    tap("Button_start");
    EXPECT_TRUE(find("searching_earth_01_2"));
    pressBack();
    EXPECT_TRUE(find("Button_practice")) << "back with the team";
    tap("Button_start");
    pass(31);
    Settings::main().set("SECONDMATCH", true);
    tap("Button_TRAINING_WITH_AI");
    EXPECT_TRUE(stage().isTraining());
    EXPECT_EQ(teams().getPlayerTeamInfo()->heroInfos.size(), 3);
    // The start of the battle reaches the server in the background. Polling up to 1000 times, a
    // millisecond apart, gives it at least a second, so that the end is not reported before the
    // start.
    for (int i = 0; i < 1000 && !hasBegunBattle(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_EQ(ask(Req::TesselLeague::aiBattleEnd, 1, 2, 0), 0) << "a new player's first matches count";
}

}  // namespace
