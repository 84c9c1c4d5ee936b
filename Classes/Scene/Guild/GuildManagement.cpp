/*
 * Runs the three tabs for managing a guild: requests to join, settings and members. Each tab is a
 * popup of its own, opened through openManagement(), which closes the others first; actions on
 * requests and members end by opening their tab again. Settings are written to guilds().myGuild,
 * drawn from there and sent one by one. Accepting or banishing somebody first reloads the guild,
 * so that the rows are drawn from current members.
 */
#include <algorithm>

#include "Classes/Net/NetworkManager.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Guild/GuildMainScene.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UIPopups.h"

namespace RV {

namespace {

constexpr const char* kTable = "Guild_Lang";
// Positions rank from the lowest number up; the members' tab relies on that as well.
constexpr int kMaster = 1;

void drawSettings(Node* popup) {
    const GuildInfo& guild = guilds().myGuild;
    setTextOfChildNode(popup, "nl_Text_guild_trophy", guild.joinTrophy);
    setTextOfChildNode(popup, "f_Text_guild_language", languageName(guild.language));
    showEmblem(popup, "emblem_007_20", guild.emblem);
    // An empty message shows the prompt instead, so the field is never blank for lack of one.
    setTextOfChildNode(popup, "Text_input", guild.msg.empty() ? localText(kTable, "INPUT_PR_MESSAGE") : guild.msg);
    showJoinType(popup);
}

}  // namespace

Node* GuildMainScene::openManagement(int tab) {
    // Switching tabs goes through here too, so the previous tab is closed before the next one
    // opens.
    openPopups().clear();
    Node* popup = openPopup({.layout = format("Layer/pop_guild_management_%d.csb", tab),
                             .name = "GuildManagePopup",
                             .close = "Button_close"});
    setLabels(popup, kTable,
              {{"Text_GUILD_MANAGEMENT", "GUILD_MANAGEMENT", 439},
               {"f_Text_tap_request", "JOIN_REQUEST"},
               {"f_Text_tab_set", "GUILD_SETTING", 167},
               {"f_Text_tab_member", "MANAGE_MEMBER"}});
    bind(popup, {{"Button_tab_request", [this] { showGuildManagePopup1(); }},
                 {"Button_tab_set", [this] { showGuildManagePopup2(); }},
                 {"Button_tab_member", [this] { showGuildManagePopup3(); }}});
    return popup;
}

// --- who wants to join ---

void GuildMainScene::showGuildManagePopup1() {
    const Weak<Node> popup = openManagement(1);
    setTextWithUI(popup, "f_Text_notice", kTable, "DSC_REQUEST_DELET_TIME_1");
    for (const char* unused : {"FileNode_1", "Button_list_more", "f_Text_list_more"}) hideChildNode(popup, unused);
    const auto load = [=, this] {
        const auto show = [=, this] { drawRequests(popup); };
        // The list is drawn after a failure too, from the requests held at that time.
        Http::Req::Guild::getGuildJoinList(0, then(show, show));
    };
    bind(popup, {{"Button_refresh", [=] {
                      playFx("SE/btn_normal.mp3");
                      load();
                  }}});
    // Requests already held are drawn at once, and only an empty list is loaded. The refresh
    // button loads in either case.
    guilds().requests.empty() ? load() : drawRequests(popup);
}

void GuildMainScene::drawRequests(Node* popup) {
    RowFlow rows(getChild(popup, "ScrollView_1"));
    for (const GuildMember& request : guilds().requests) {
        Node* row = playCSNode("Node/list_guild_management_request.csb", true);
        fillMember(row, request);
        // Drops the answered request locally and opens the tab again. If it was the last one, the
        // list is now empty and the tab asks the server for more. The number is copied, as the
        // entry itself is removed here.
        const auto goOn = [this, seq = request.seq] {
            guilds().removeRequest(seq);
            showGuildManagePopup1();
        };
        // Accepting changes the members, so the guild is reloaded before the tab returns.
        // Declining doesn't, and goes straight to goOn.
        const auto reload = [=, this] { reloadMembers(goOn); };
        bind(row, {{"Button_manage_accept",
                    [=, this, seq = request.seq] { Http::Req::Guild::acceptGuildJoinRequest(seq, then(reload)); }},
                   {"Button_manage_del",
                    [=, this, seq = request.seq] { Http::Req::Guild::removeGuildJoinRequest(seq, then(goOn)); }}});
        rows.row(row).gap(10);
    }
}

/// After somebody has come or gone, all have new ranks.
void GuildMainScene::reloadMembers(const Callback& goOn) {
    // Goes on after a failed reload as well: the change to the members has already been accepted
    // by then.
    Http::Req::Guild::getInfo(0, then(goOn, goOn));
}

// --- settings: each change is sent at once ---

void GuildMainScene::showGuildManagePopup2() {
    using namespace Http::Req::Guild;
    const Weak<Node> popup = openManagement(2);
    setLabels(popup, kTable,
              {{"f_Text_make_language", "LANGUAGE_GUILD"},
               {"f_Text_make_trophy", "MEMBER_TROPHY_CONDITION"},
               {"f_Text_make_emblem", "GUILD_EMBLEM"},
               {"f_Text_make_introduce", "GUILD_PR_MESSAGE"},
               {"Text_guild_manage_1_0", "DELETE_GUILD", 225}});
    setTextWithUI(popup, "f_Text_guild_make_1_1", "Common_Lang", "CHANGE");
    // Only the master sees the button that deletes the guild.
    for (const char* end : {"Button_guild_manage_2", "Text_guild_manage_1_0"})
        setChildVisible(popup, end, guilds().myMember.position == kMaster);

    const auto nothing = [] {};
    // Serves the settings that need nothing more than a request with one value. The form is
    // redrawn before the answer arrives, so the new value must be in the record by the time of the
    // call.
    const auto send = [=, this](const auto& request, const auto& value) {
        drawSettings(popup);
        request(value, then(nothing));
    };
    bind(popup,
         {{"Button_guild_manage_2", [this] { removeGuild(); }},
          {"btn_guild_language",
           [=, this] { showLanguagePopup(*this, [=] { send(changeGuildLanguage, guilds().myGuild.language); }); }},
          {"btn_guild_trophy",
           [=, this] { showTrophyPopup(*this, [=] { send(changeGuildJoinTrophy, guilds().myGuild.joinTrophy); }); }},
          {"Button_guild_make_2_0",
           [=, this] {
               // The emblem also appears on the page behind the popup, so it doesn't use send:
               // that page is redrawn after the answer, good or bad.
               showEmblemPopup(*this, [=, this] {
                   const auto redraw = [this] { updateGuildMain(); };
                   drawSettings(popup);
                   setEmblem(guilds().myGuild.emblem, then(redraw, redraw));
               });
           }},
          {"guild_input", [=, this] {
               UISupport::showInputPopup(
                   popupLayer, "",
                   [=](const std::string& text) {
                       // Stored first, because send draws the form from the record. Empty text is
                       // accepted here, unlike when making a guild: it clears the message and
                       // brings back the prompt.
                       guilds().myGuild.msg = text;
                       send(changeGuildMsg, text);
                   },
                   kLongestGuildMessage);
           }}});
    bindJoinType(popup, [=] { send(changeGuildJoinType, guilds().myGuild.joinType); });
    drawSettings(popup);
}

void GuildMainScene::removeGuild() {
    showConfirmPopup(localText(kTable, "DSC_DELETE_GUILD_1"), [this] {
        // Polling and an open friendly match both belong to the guild, so they end before the
        // request to remove it goes out.
        stopChat();
        link().cancelFriendlyMatch();
        Http::Req::Guild::removeGuild(then([this] {
            // The scene changes even if the recommendations fail to load. The new one then asks
            // for them itself if it has none.
            const auto goOn = [this] { change(createGuildMain); };
            Http::Req::Guild::recommendList("", then(goOn, goOn));
        }));
    });
}

// --- members ---

void GuildMainScene::showGuildManagePopup3() {
    Node* popup = openManagement(3);
    for (const char* unused : {"FileNode_2", "FileNode_1", "FileNode_1_0"}) hideChildNode(popup, unused);
    // A copy is sorted, which leaves the order in the record alone. The stable sort keeps members
    // of equal position in their given order.
    std::vector<GuildMember> members = guilds().myGuild.members;
    std::ranges::stable_sort(members, {}, &GuildMember::position);
    RowFlow rows(getChild(popup, "ScrollView_1"));
    // Only members ranked below the player can be removed. For a player at position 2, those at 1
    // and 2 get a row without the button, and those at 3 get one with it.
    for (const GuildMember& member : members) {
        // The player is one of them.
        const bool isSafe = member.position <= guilds().myMember.position;
        Node* row = playCSNode(
            isSafe ? "Node/list_guild_management_member_1.csb" : "Node/list_guild_management_member.csb", true);
        fillMember(row, member);
        if (!isSafe) {
            bind(row, {{"Button_manage_del", [this, seq = member.seq] {
                            showConfirmPopup(localText(kTable, "DSC_DELETE_MEMBER_1"), [this, seq] {
                                // Runs after the reload, so the banished member is no longer in
                                // the new list if that succeeded. The message comes second,
                                // because opening the tab clears the open popups.
                                const auto goOn = [this] {
                                    showGuildManagePopup3();
                                    showMsgPopup(localText(kTable, "DSC_DELETE_MEMBER_2"), {});
                                };
                                Http::Req::Guild::banishGuildMember(seq, then([=, this] { reloadMembers(goOn); }));
                            });
                        }}});
        }
        rows.row(row).gap(10);
    }
}

}  // namespace RV
