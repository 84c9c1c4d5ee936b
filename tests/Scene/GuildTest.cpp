/*
 * Goes through the life of a guild by tapping: searching, founding, joining, chatting, managing
 * and leaving. The constructor opens the home page and the guild panel on it for a player without
 * a guild, and `joinGuild` makes the player a member of guild 1. What other people do is written
 * straight into the server's world with server->change. The game learns of it through a new visit,
 * or by itself while time passes.
 */
#include "Classes/Data/GuildList.h"
#include "Classes/Scene/Guild/GuildPopups.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Util/TimeFormat.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;
using engine::Rect, engine::Vec2;

namespace {

struct GuildTest : ScreenTest {
    GuildTest() {
        arrange({{"gold", 50000}, {"cash", 5000}, {"trophy", 3000}});
        open(createTesselLeagueMain());
        visit();
    }
    // Needs the home page as the running scene. Called again, it loads the guild anew, which is
    // how tests bring in what has changed on the server.
    void visit() {
        screen<MainMenuScene>()->goGuild();
        settle();
    }
    // Joins by a request of its own, past the page, which therefore has to be visited again to
    // show the guild.
    void joinGuild() {
        ask(Req::Guild::join, 1);
        visit();
    }
    /// All that the server's chat of that guild holds.
    Json& chat(Json& world) { return world["guilds"]["1"]["chat"]; }
    // Looks at the server's side, not at what the page shows. `change` is used here just to read:
    // the lambda alters nothing and hands its finding out through `isThere`.
    bool isInvited() {
        bool isThere = false;
        server->change([&](Json& world) {
            for (const Json& entry : chat(world)) isThere = isThere || entry["type"] == GuildChat::kInvitation;
        });
        return isThere;
    }
    // An input must be open already, so a tap on its button comes first.
    void type(const std::string& text) {
        director.input.textTyped(text);
        tap("Button_ok");
    }
};

TEST_F(GuildTest, CanBeReadWithoutAGuild) {
    lookAt("guild_none", [&] { open(createGuildMain()); });
    lookAt("guild_make", [&] {
        open(createGuildMain());
        tap("Button_make_guild");
    });
    lookAt("guild_emblems", [&] {
        open(createGuildMain());
        tap("Button_make_guild");
        tap("Button_guild_make_2_0");
    });
    lookAt("guild_trophies", [&] {
        open(createGuildMain());
        tap("Button_make_guild");
        tap("Button_guild_trophy");
    });
    lookAt("guild_other", [&] {
        open(createGuildMain());
        tap("Button_guild_detail");
    });
    lookAt("guild_search", [&] {
        open(createGuildSearch());
        tap("Button_guild_search_2");
    });
}

TEST_F(GuildTest, AFoundedGuildTalksAndIsManaged) {
    tap("Button_make_guild");
    tap("Button_make");
    EXPECT_EQ(text("Text_notice"), kx::localText("OS_error_Lang", "1105")) << "without a name";
    tap("Button_ok");
    tap("Button_7");
    type("Owls");
    tap("Button_make");
    EXPECT_EQ(text("Text_guild_name"), "Owls");
    expectInStep();

    tap("Button_guild_chat");
    type("Hello!");
    EXPECT_EQ(text("f_Text_chat_talk_me"), "Hello!");
    visit();
    lookAt("guild", [&] { open(createGuildMain()); });
    lookAt("guild_info", [&] {
        open(createGuildMain());
        tap("Button_guild_info");
    });
    for (const char* tab : {"Button_tab_request", "Button_tab_set", "Button_tab_member"}) {
        lookAt(std::string("guild_") + tab, [&] {
            open(createGuildMain());
            tap("Button_guild_info");
            tap("btn_guild_manage");
            tap(tab);
        });
    }
    // The loop above ended on the members' tab of the management page, and the test goes on from
    // there.
    tap("Button_tab_set");
    tap("btn_guild_trophy");
    tapAt({320, 780});  // the second step
    EXPECT_GT(GuildList::getInstance()->myGuild.joinTrophy, 0);
    tap("Button_guild_manage_2");
    tap("Button_ok");
    EXPECT_TRUE(find("Button_make_guild")) << "without a guild again";
    expectInStep();
}

TEST_F(GuildTest, AnOpenGuildLetsThePlayerInAndAnotherOneIsAsked) {
    // This guild takes members on request, so its popup says "Join request". The guild opened from
    // the list further down is open to all and says "Join", and there the tap makes the player a
    // member without waiting for consent.
    constexpr int kAsksFirst = 3;
    ask(Req::Guild::getInfo, kAsksFirst);
    showGuildInfoPopup(*screen<MainMenuScene>());
    settle();
    EXPECT_EQ(text("f_Text_guild_join"), "Join request");
    pressBack();
    tap("Button_guild_detail");
    EXPECT_EQ(text("f_Text_guild_join"), "Join");
    tap("btn_guild_join");
    EXPECT_TRUE(find("Button_guild_chat")) << "at home at once";
    lookAt("guild_living", [&] { open(createGuildMain()); });
    tap("Button_guild_info");
    tap("btn_leave");
    tap("Button_ok");
    EXPECT_TRUE(find("Button_make_guild"));
}

TEST_F(GuildTest, AnInvitationThatIsTakenBackGoesFromTheChatOfOthers) {
    joinGuild();
    server->change([&](Json& world) {
        // A copy of the last entry keeps the other fields that the chat needs. There must be at
        // least one entry, or back() has nothing to give.
        Json entry = chat(world).back();
        entry.update({{"type", GuildChat::kInvitation}, {"seq", 1000}});
        chat(world).push_back(entry);
    });
    visit();
    EXPECT_TRUE(find("Button_freegame_join"));
    server->change([&](Json& world) { chat(world) = Json::array(); });
    // Without a new visit: the open chat has to notice by itself that the invitation is gone.
    EXPECT_TRUE(letPassUntil([this] { return !find("Button_freegame_join"); }));
}

TEST_F(GuildTest, TheGuildTabOffersGuildsAfterAVainSearch) {
    tap("Button_tab_search");
    tap("btn_input_search");
    type("nowhere");
    tap("Button_guild_search_1");
    EXPECT_TRUE(find("Text_guild_search_detail_1_0_0"));
    // The vain search must not leave its empty result behind: for a player without a guild, the
    // chat tab lists guilds to look at again.
    tap("Button_tab_chat");
    EXPECT_TRUE(find("Button_guild_detail"));
}

TEST_F(GuildTest, TheChatFollowsWhoeverReadsItsEnd) {
    joinGuild();
    auto& view = dynamic_cast<engine::ScrollView&>(*find("ScrollView_1"));
    // Lets someone say one more thing, waits until the content has grown by it, and returns where
    // the content then stands. 0 means that the end is in view.
    const auto hear = [&] {
        const float height = view.inner->size.height;
        server->change([&](Json& world) {
            Json entry = chat(world).back();
            // The next number makes the copy a new entry instead of one that is known already.
            entry["seq"] = int(entry["seq"]) + 1;
            chat(world).push_back(entry);
        });
        letPassUntil([&] { return view.inner->size.height != height; });
        return view.inner->position.y;
    };
    EXPECT_EQ(hear(), 0);
    view.jumpTo(-100);
    // Away from the end, the content must move down by the height of the new entry. From -100, one
    // that is 60 high leads to -160, and the lines being read stay where they are.
    EXPECT_LT(hear(), -150) << "what is read stays in its place";
}

TEST_F(GuildTest, WhatWasSaidGetsOlder) {
    joinGuild();
    const std::string age = text("f_Text_date");
    // Three days in minutes, 3 x 24 x 60 = 4320. The time that passes next lets the page write the
    // ages anew.
    kx::TimeFormat::setServerTime(-3 * 24 * 60);
    pass(1.5f);
    EXPECT_NE(text("f_Text_date"), age);
}

TEST_F(GuildTest, NobodyIsInvitedByAPlayerWhoHasLeft) {
    for (int slot = 1; slot <= 4; ++slot) UserInfo::setCurrentPartySlot(slot, slot);
    ServerAddr::getInstance()->arena = server->url();
    joinGuild();
    const Rect box = find("Button_make_freegame")->fullBox();
    const Vec2 middle = box.origin + Vec2(box.size) * 0.5f;
    // Touched by hand, so that control comes back as soon as the finger is lifted and the test can
    // step in before the reply.
    director.input.began(1, middle);
    pass(0.05f);
    director.input.ended(1, middle);
    // Small steps, checked after each one, stop at the moment when the server holds the invitation
    // but the player has not heard of it yet. Leaving right then must still take it back.
    for (int tries = 0; tries < 5000 && !isInvited(); ++tries) pass(0.01f);
    EXPECT_TRUE(isInvited());
    pressBack();  // before the reply
    EXPECT_FALSE(isInvited());
}

TEST_F(GuildTest, WhoeverWasPutOutIsToldSoAtTheDoor) {
    joinGuild();
    tap("Button_close");
    // Changed behind the player's back: the game still believes in the membership, and learns
    // better from the next visit.
    server->change([&](Json& world) {
        for (Json& player : world["players"]) {
            if (player["nick"] == user().nick) player["guildId"] = 0;
        }
    });
    visit();
    EXPECT_TRUE(says("You are no longer a member of this guild."));
    tap("Button_ok");
    EXPECT_TRUE(find("Button_make_guild"));
}

TEST_F(GuildTest, ACoMasterMayRemoveMembersOnly) {
    joinGuild();
    server->change([&](Json& world) {
        for (Json& player : world["players"]) {
            // Position 2 is the co-master, and 3 counts as a plain member below.
            if (player["nick"] == user().nick) player["position"] = 2;
        }
    });
    // The page has to be left and visited again, or it would go on showing the old position.
    tap("Button_close");
    visit();
    tap("Button_guild_info");
    tap("btn_guild_manage");
    tap("Button_tab_member");
    const int members = std::ranges::count(GuildList::getInstance()->myGuild.members, 3, &GuildMember::position);
    const auto drawn = shown();
    // One button for each plain member, so none stands beside the master or the player.
    EXPECT_EQ(std::ranges::count(drawn, "Button_manage_del", &engine::Node::name), members);
}

TEST_F(GuildTest, WhoeverIsLetInIsAMember) {
    tap("Button_make_guild");
    tap("Button_7");
    type("Owls");
    tap("Button_make");
    tap("Button_guild_info");
    tap("btn_guild_manage");
    // Accepts the request of Feather, who must then be listed among the members.
    tap("Button_manage_accept");
    tap("Button_tab_member");
    EXPECT_TRUE(says("Feather"));
    tap("Button_manage_del");
    tap("Button_ok");
    // Feather was the one other member, and the founder gets no button to remove themselves.
    EXPECT_FALSE(find("Button_manage_del"));
}

}  // namespace
