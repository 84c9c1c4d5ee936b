/*
 * Runs friendly matches between guild members over the battle server, and passes chat during a
 * battle. The player's side sends with emit, and the matching on... handler takes in what the
 * server says. guildMatch_ holds the step and seq of the guild's match; setGuildMatch is where
 * leaving or replacing an open one also takes it out of the chat and cancels it with the guild.
 * The guild screen is redrawn from that state and never holds its own.
 */
#include <utility>

#include "Classes/Data/GuildList.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/NetworkManager.h"
#include "Classes/Net/Requests.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/OnScreen.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/UIPopups.h"

namespace RV {

namespace {

const std::string kServer = "The battle server";

}  // namespace

void NetworkManager::makeFriendlyMatch(std::function<void(const std::string&)> callback) {
    if (!isConnected()) connectServer({});
    stage().setBattleTypeByTierId(UserInfo::getInstance()->tierId);
    emit("makeFriendlyMatch", makeMatchData());
    // An empty callback leaves the one from before in place.
    if (callback) onMatchKey_ = std::move(callback);
}

void NetworkManager::onMakeFriendlyMatch(const std::string& text) {
    // It may ask for the next match.
    if (const auto tell = onMatchKey_) tell(JSON::getStr(JSON::parse(text, kServer), "matchKey"));
}

void NetworkManager::setFriendlyMatchSeq(int seq) {
    guildMatch_ = {GuildMatch::Open, seq};
    emit("setFriendlyMatchSeq", JSON::Object()("seq", seq).text());
    drawGuildMatch();
}

void NetworkManager::joinFriendlyMatch(const std::string& key) {
    if (!reach(MatchStep::Searching)) return;
    stage().setBattleTypeByTierId(UserInfo::getInstance()->tierId);
    emit("joinFriendlyMatch", matchData()("key", key).text());
}

void NetworkManager::onJoinFriendlyMatch(const std::string& result) {
    if (result == "success") {
        reach(MatchStep::Searching);
        return tellGuildOfMatch();
    }
    const auto* guild = runningChild<LinkScreen>("Scene");
    // Two texts count as a refusal: an empty one and the number of Refusal::Unknown. Apart from
    // "success", any other text changes nothing here.
    const bool isRefused = result.empty() || result == std::to_string(Refusal::Unknown);
    // Another battle may have begun by then.
    if (!isRefused || match_ > MatchStep::Searching || !guild || !guild->isGuildHome()) return;
    hideLoadingBar();
    UISupport::showMsgPopup(runningChild("Scene"), localText("Guild_Lang", "DSC_CAN_NOT_JOIN_GAME_1"), {}, false);
    match_ = MatchStep::None;
    // Needs the seq, so it comes before setGuildMatch clears it. That method takes out the chat
    // itself only when the step was Open.
    GuildList::getInstance()->removeChat(guildMatch_.seq);
    setGuildMatch({});
}

void NetworkManager::cancelFriendlyMatch() {
    if (guildMatch_.step != GuildMatch::Idle) disconnectServer();
}

void NetworkManager::setGuildMatch(GuildMatch next) {
    // The new state stands before anything is drawn. Going from Open with seq 7 to Idle removes
    // chat 7, cancels 7 with the guild, hides the loading bar and redraws; going from Open 7 to
    // Open 8 cancels 7 but ends before the redraw.
    const GuildMatch before = std::exchange(guildMatch_, next);
    if (before.step == GuildMatch::Open) {
        GuildList::getInstance()->removeChat(before.seq);
        Http::Req::Guild::cancelFriendlyMatch(before.seq, {});
    }
    if (before.step == next.step) return;
    if (next.step == GuildMatch::Idle) hideLoadingBar();
    drawGuildMatch();
}

void NetworkManager::drawGuildMatch() const {
    auto* guild = runningChild<LinkScreen>("Scene");
    if (guild && guild->isGuildHome()) guild->updateScrollView();
}

/// Nobody else joins it then.
void NetworkManager::tellGuildOfMatch() {
    // onBattleStart calls this for every battle, so without a positive seq nothing is sent.
    if (guildMatch_.seq > 0) Http::Req::Guild::joinFriendlyMatch(guildMatch_.seq, {});
}

// --- chat ---

void NetworkManager::sendChat(int chatId) {
    if (!isOffline_) emit("chat", JSON::Object()("chatId", chatId).text());
}

void NetworkManager::onSendChat(const std::string& text) {
    const int chatId = JSON::getInt(JSON::parse(text, kServer), "chatId");
    if (Board* board = currentBoard()) board->onReceiveChat(chatId);
}

}  // namespace RV
