/*
 * Shows the popups of a guild and of a member, and lets the player join, leave, manage and hand
 * out roles from them. The popups read guilds().info and guilds().memberInfo, which must be filled
 * before they open. An action sends a request, and its callback changes guilds() and user() and
 * then opens the popups again or moves to another screen, so nothing is patched in place. Acting
 * needs a screen that is a GuildScene; on other screens the popups are only for looking.
 */
#include "Classes/Net/NetworkManager.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Guild/GuildScene.h"
#include "Classes/Scene/Menu/Players.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Button.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

constexpr const char* kTable = "Guild_Lang";
enum Position { Master = 1, CoMaster = 2, Member = 3 };

// The label is a node of its own beside the button, so the two have to be shown and hidden
// together.
void showButton(Node* popup, const char* button, const char* label, bool isOffered) {
    for (const char* part : {button, label}) setChildVisible(popup, part, isOffered);
}

// --- joining and leaving ---

void join(GuildScene& screen, int guildId) {
    Http::Req::Guild::join(guildId, screen.then([&screen, guildId] {
        guilds().info.requestJoin = true;
        guilds().requestGuildId = guildId;
        // Some guilds let everybody in at once.
        if (user().guildId > 0) return screen.goGuild();
        // Still without a guild, so the request is pending. Drawn again with requestJoin set, the
        // popup offers to cancel instead of to join.
        showGuildInfoPopup(screen);
        screen.update();
    }));
}

void cancelRequest(GuildScene& screen, int guildId) {
    Http::Req::Guild::cancelRequest(guildId, screen.then([&screen] {
        guilds().info.requestJoin = false;
        guilds().requestGuildId = 0;
        showGuildInfoPopup(screen);
        screen.update();
    }));
}

void leave(GuildScene& screen) {
    screen.showConfirmPopup(localText(kTable, "DSC_CAN_NOT_REQUEST_2"), [&screen] {
        // The chat and an open invitation belong to the guild, so both are ended after the player
        // confirms and before the request goes out.
        screen.stopChat();
        link().cancelFriendlyMatch();
        Http::Req::Guild::leave(screen.then([&screen] {
            // Cleared before the next screen is made, since a guildId above 0 means membership
            // throughout this code.
            user().guildId = 0;
            user().guildName.clear();
            const auto goOn = [&screen] { screen.change(createGuildMain); };
            // The same callback serves success and failure, so the main guild screen opens even
            // when no recommendations could be fetched.
            Http::Req::Guild::recommendList("", screen.then(goOn, goOn));
        }));
    });
}

void drawButtons(MainMenuScene& screen, Node* popup) {
    // Null on screens outside the guilds. All four buttons are then hidden and none is bound.
    auto* inside = dynamic_cast<GuildScene*>(&screen);
    const GuildInfo& guild = guilds().info;
    const int position = guilds().myMember.position;
    // The check above 0 keeps a player without a guild from matching a record whose id is 0 as
    // well.
    const bool isOwn = user().guildId > 0 && guild.guildId == user().guildId, isFree = user().guildId <= 0;
    // In the own guild a master can manage but not leave, a co-master can do both, and a plain
    // member can only leave. Without a guild, requestJoin decides between joining and cancelling,
    // so those two never show together.
    showButton(popup, "btn_leave", "f_Text_leave", inside && isOwn && position != Master);
    showButton(popup, "btn_guild_manage", "f_Text_guild_manage", inside && isOwn && position != Member);
    showButton(popup, "btn_guild_join", "f_Text_guild_join", inside && isFree && !guild.requestJoin);
    showButton(popup, "btn_guild_cancel", "f_Text_guild_cancel", inside && isFree && guild.requestJoin);
    if (!inside) return;
    bind(popup, {{"btn_leave", [inside] { leave(*inside); }},
                 {"btn_guild_manage",
                  [inside, popup] {
                      closePopup(popup, true, false);
                      inside->showGuildManagePopup();
                  }},
                 {"btn_guild_join", [inside, id = guild.guildId] { join(*inside, id); }},
                 {"btn_guild_cancel", [inside, id = guild.guildId] { cancelRequest(*inside, id); }}});
}

void drawMembers(MainMenuScene& screen, Node* popup) {
    Node* view = getChild(popup, "ScrollView_1");
    RowFlow rows(view);
    for (const GuildMember& member : guilds().info.members) {
        Node* row = playCSNode("Node/list_guild_info_member.csb");
        if (!row) continue;
        fillMember(row, member);
        setChildSwallow(row, "Button_list", false);
        // Copies the number, since the member list is replaced whenever guilds().info is assigned
        // anew.
        Button2* button = tappable(row, view, [&screen, seq = member.seq] {
            Http::Req::Guild::getGuildMemberInfo(seq, screen.then([&screen] { showGuildMemberInfoPopup(screen); }));
        });
        button->name = "member_" + member.nick;
        rows.row(button).gap(10);
    }
}

// --- what a master decides about a member ---

/// Both popups tell of positions.
void setPosition(MainMenuScene& screen, int seq, int position) {
    GuildList& list = guilds();
    // Changes the local list as the server has just confirmed it, without asking for the guild
    // again. A member who is no longer in the list leaves the positions as they are, but the
    // popups are still redrawn.
    if (auto* member = findBy(list.myGuild.members, &GuildMember::seq, seq)) {
        member->position = position;
        // Handing over the guild changes two members: the chosen one goes to 1 and the player
        // falls from 1 to 3, not to 2. myMember is a separate copy that drawButtons reads, so it
        // has to be renewed too.
        if (auto* self = list.getMemberInfo(user().nick); self && position == Master) {
            self->position = Member;
            list.myMember = *self;
        }
    }
    // Copied after the changes, because the guild popup draws from info and not from myGuild.
    list.info = list.myGuild;
    showGuildInfoPopup(screen);
    showGuildMemberInfoPopup(screen);
}

void askForRole(MainMenuScene& screen, const char* question, const Http::Change<int>& request, int seq, int position) {
    // The request is held by reference until the player confirms and must live that long. The
    // callers here pass the named requests of Http::Req::Guild, not temporaries.
    screen.showConfirmPopup(localText(kTable, question), [&screen, &request, seq, position] {
        request(seq, screen.then([&screen, seq, position] { setPosition(screen, seq, position); }));
    });
}

void drawRoles(MainMenuScene& screen, Node* popup, const GuildMember& member) {
    using namespace Http::Req::Guild;
    const int seq = member.seq;
    // One button serves both directions. A co-master at 2 is offered the way down to 3, a member
    // at 3 the way up to 2. The value is fixed when drawn, and setPosition opens the popup again
    // after a change.
    const bool isCoMaster = member.position == CoMaster;
    setLabels(popup, kTable,
              {{"f_Text_appoint", isCoMaster ? "CANCEL_APPOINT" : "APPOINT_CO_MASTER", 217},
               {"f_Text_guild_give", "MANDATE_MASTER", 219}});
    bind(popup, {{"Button_appoint",
                  [=, &screen] {
                      isCoMaster
                          ? askForRole(screen, "CONFIRM_EDIT_CO_MASTER_1", dropGuildManager, seq, Member)
                          : askForRole(screen, "CONFIRM_MAKE_CO_MASTER_1", setGuildMemberAsManager, seq, CoMaster);
                  }},
                 {"Button_guild_give",
                  [=, &screen] { askForRole(screen, "CONFIRM_MAKE_MASTER_1", setGuildMemberAsBoss, seq, Master); }}});
}

}  // namespace

void showGuildInfoPopup(MainMenuScene& screen) {
    const GuildInfo& guild = guilds().info;
    const int position = guilds().myMember.position;
    // The second layout is for those who belong to a guild and either look at another one or are
    // plain members of their own. Somebody in guild 7 looking at guild 9 gets it; the master of
    // guild 7 looking at 7, or a player without a guild, gets the first.
    const bool isPlain = user().guildId > 0 && (guild.guildId != user().guildId || position == Member);
    Node* popup = screen.openPopup({.layout = isPlain ? "Layer/pop_guild_info_2.csb" : "Layer/pop_guild_info_1.csb",
                                    .name = "GuildInfoPopup",
                                    .close = "Button_close"});
    setLabels(popup, kTable,
              {{"Text_GUILD_MANAGEMENT", "GUILD_INFO"},
               {"f_Text_status_1", "GUILD_MEMBERS"},
               {"f_Text_status_2", "MEMBER_CONDITION", 168},
               {"f_Text_status_3", "LANGUAGE_GUILD"},
               {"f_Text_status_4", "GUILD_ACTIVITY"},
               {"f_Text_status_5", "MEMBER_TROPHY_CONDITION"},
               {"f_Text_leave", "DEACTIVATE", 134},
               {"f_Text_guild_manage", "GUILD_MANAGEMENT", 196},
               {"f_Text_guild_join", guild.isOpen() ? "JOIN_GUILD" : "JOIN_REQUEST"},
               {"f_Text_guild_cancel", "JOIN_REQUEST_CANCEL"}});
    showEmblem(popup, "emblem_004_7", guild.emblem);
    const std::pair<const char*, std::string> values[] = {
        {"f_Text_guild_name", guild.name},
        {"f_Text_status_1_a", format("%d/%d", guild.memberCount, kGuildSize)},
        {"f_Text_status_2_a", guild.getJoinType()},
        {"f_Text_status_3_a", languageName(guild.language)},
        {"f_Text_status_4_a", guild.getActivity()},
        {"f_Text_status_5_a", std::to_string(guild.joinTrophy)},
        {"nl_Text_trophy", std::to_string(guild.totalTrophy)},
        {"Text_guild_message", guild.msg}};
    for (const auto& [label, value] : values) setTextOfChildNode(popup, label, value);
    drawButtons(screen, popup);
    drawMembers(screen, popup);
}

void showGuildMemberInfoPopup(MainMenuScene& screen) {
    const UserInfo& player = guilds().memberInfo;
    const GuildMember *member = guilds().getMemberInfo(player.nick), *self = guilds().getMemberInfo(user().nick);
    // Roles are offered only to a master looking at somebody else. Both lookups go by nick and can
    // give null, so they are tested before the position is read, and drawRoles may dereference the
    // member because of this check.
    const bool isDecided =
        dynamic_cast<GuildScene*>(&screen) && member && self && self->position == Master && player.nick != user().nick;
    Node* popup =
        screen.openPopup({.layout = isDecided ? "Layer/pop_user_info_guild_master.csb" : "Layer/pop_user_info.csb",
                          .name = "GuildMemberInfoPopup",
                          .close = "Button_close"});
    showProfile(popup, player);
    if (isDecided) drawRoles(screen, popup, *member);
}

}  // namespace RV
