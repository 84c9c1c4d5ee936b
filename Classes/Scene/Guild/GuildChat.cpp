/*
 * Shows the guild's chat and keeps it up to date. updateScrollView() rebuilds the list from
 * guilds().chats, with a row for each type of entry that makeChatRow() knows. updateChat() polls
 * for newer entries and, after a good answer, starts its own next round; showOlder() halts that
 * polling while it fetches earlier ones. Both put the scroll position back after a rebuild,
 * because the rebuild itself jumps to the bottom.
 */
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Guild/GuildMainScene.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UIPopups.h"

namespace RV {

namespace {

constexpr float kPollSeconds = 5;
// The values are compared with GuildChat::type, so they have to match what the entries carry.
enum Kind { Own = 0, Others = 1, Invitation = GuildChat::kInvitation, Taken = 3, Result = 4 };

void showTier(Node* row, const char* place, int tier) {
    // Tiers count from 0 and the pictures from 1: tier 0 shows tier_tiny_icon_1.png.
    setChildTexture(row, place, format("GUI_resource/icon_tier_tiny/tier_tiny_icon_%d.png", tier + 1));
}

Node* messageRow(const GuildChat& entry) {
    const bool isOwn = entry.type == Own;
    Node* row = playCSNode(isOwn ? "Node/guild_chat_2.csb" : "Node/guild_chat_1.csb", true);
    setTextOfChildNode(row, isOwn ? "f_Text_chat_me" : "f_Text_chat_name", entry.member.nick);
    setTextOfChildNode(row, isOwn ? "f_Text_chat_talk_me" : "f_Text_chat_talk_other", entry.msg);
    setTextOfChildNode(row, "f_Text_grade", entry.member.getPosition());
    showTier(row, "tier_icon_diamond_t_6", entry.member.tier);
    showAge(row, "f_Text_date", entry.createdTime);
    return row;
}

Node* resultRow(const GuildChat& entry) {
    struct Side {
        const char *member, *nick, *score, *tier;
    };
    constexpr Side kSides[] = {
        {"winTeam", "f_Text_freegame_winner", "f_Text_freegame_score_win", "tier_icon_bronze_t_160"},
        {"loseTeam", "f_Text_freegame_loser", "f_Text_freegame_score_lose", "tier_icon_champion_t_161"}};
    Node* row = playCSNode("Node/list_guild_game_result.csb", true);
    const rapidjson::Document match = JSON::parse(entry.matchInfo, "A match of the guild");
    // A draw changes only the two captions. The players are still read from winTeam and loseTeam.
    if (JSON::getBool(match, "draw"))
        setLabels(row, "Tessel_league_Lang", {{"f_Text_freegame_win", "DRAW"}, {"f_Text_freegame_lose", "DRAW"}});
    else
        setLabels(row, "Common_Lang", {{"f_Text_freegame_win", "WIN"}, {"f_Text_freegame_lose", "DEFEAT"}});
    for (const Side& side : kSides) {
        const JSON::Value* player = JSON::find(match, side.member);
        // A side that the match lacks keeps the texts of the layout.
        if (!player) continue;
        setTextOfChildNode(row, side.nick, JSON::getStr(*player, "nick"));
        setTextOfChildNode(row, side.score, JSON::getInt(*player, "kill"));
        showTier(row, side.tier, JSON::getInt(*player, "tier"));
    }
    return row;
}

}  // namespace

/// Null for what this version doesn't know.
Node* GuildMainScene::makeChatRow(const GuildChat& entry) {
    if (entry.type == Own || entry.type == Others) return messageRow(entry);
    if (entry.type == Result) return resultRow(entry);
    if (entry.type != Invitation && entry.type != Taken) return nullptr;
    Node* row = playCSNode("Node/list_guild_game_ready.csb", true);
    setTextOfChildNode(row, "f_Text_freegame_name", entry.member.nick);
    setLabels(row, "Guild_Lang",
              {{"f_Text_freegame_request", "REQUEST_GUILD_MEMBER_GAME"},
               {"f_Text_low_tier_1", "LOW_TIER_1"},
               {"f_Text_freegame_join", "JOIN_GAME"}});
    // Players can't join their own invitation, nor one that is already taken; a taken one is also
    // dimmed.
    const bool isOpen = entry.type == Invitation && entry.member.seq != guilds().myMember.seq;
    if (entry.type == Taken) row->opacity = 150;
    for (const char* join : {"Button_freegame_join", "f_Text_freegame_join"}) setChildVisible(row, join, isOpen);
    for (const char* cancel : {"Button_freegame_cancel", "f_Text_freegame_cancel"}) hideChildNode(row, cancel);
    // The entry is captured by value, so the button doesn't depend on the chat list staying as it
    // is.
    bind(row, {{"Button_freegame_join", [this, entry] { joinFriendlyMatch(entry); }}});
    return row;
}

void GuildMainScene::updateScrollView() {
    auto* view = find<ScrollView>(page_, "ScrollView_1");
    if (!view) return;
    {
        // The inner block ends the life of rows before the jump to the bottom; keep the jump
        // outside it.
        RowFlow rows(view, 20);
        for (const GuildChat& entry : guilds().chats) {
            if (Node* row = makeChatRow(entry)) rows.row(row).gap(20);
        }
        rows.gap(30);
    }
    view->jumpToBottom();
    view->onRest = [this](bool isPulled) {
        if (isPulled && !guilds().chats.empty()) showOlder();
    };
    updateMatchButtons();
}

Act GuildMainScene::updateChat() {
    // The wait comes first and the next round starts from the answer, so a slow reply delays
    // polling instead of letting requests overlap.
    co_await wait(kPollSeconds);
    Http::Req::Guild::getChatList(
        guilds().getLastChatSeq() + 1, 0, whileOnScreen(this, [this](int code, const JSON::Value& reply) {
            if (code != 0 || isLeaving()) return;
            auto* view = find<ScrollView>(page_, "ScrollView_1");
            const bool hasChanged =
                !JSON::elements(reply, "list").empty() || !JSON::elements(reply, "deletedSeq").empty();
            if (view && hasChanged) {
                // What the player reads stays where it is. At the end that is what comes next.
                const float place = view->inner->position.y, height = view->inner->size.height;
                updateScrollView();
                // New messages lengthen the list at its bottom and push the older ones up. At
                // place -300, growth from 1000 to 1080 gives -380, which shows the same messages.
                // At place 0 the jump to the bottom stands.
                if (place < 0) view->jumpTo(place - (view->inner->size.height - height));
            }
            updateGuildMain();
            run(updateChat(), "updateChat");
        }));
}

void GuildMainScene::showOlder() {
    // Polling would rebuild the list and move it while the older messages are on their way. goOn
    // starts it again, whether the request succeeds or fails.
    stopChat();
    auto* view = find<ScrollView>(page_, "ScrollView_1");
    const auto goOn = [=, this, first = guilds().getEarlyChatSeq(), place = view->inner->position.y] {
        // A changed first number means that older messages came. They are added at the top and the
        // position counts from the bottom, so the old place fits without a correction.
        if (guilds().getEarlyChatSeq() != first) {
            updateScrollView();
            view->jumpTo(place);
        }
        run(updateChat(), "updateChat");
    };
    // Asks for what lies before the earliest message held: if that is 120, the bound is 119.
    Http::Req::Guild::getChatList(0, guilds().getEarlyChatSeq() - 1, then(goOn, goOn));
}

void GuildMainScene::showChatPopup() {
    UISupport::showInputPopup(
        popupLayer, "",
        [this](const std::string& text) {
            if (text.empty()) return;
            Http::Req::Guild::sendChat(text, guilds().getLastChatSeq(), then([this] { updateScrollView(); }));
        },
        kLongestChat);
}

}  // namespace RV
