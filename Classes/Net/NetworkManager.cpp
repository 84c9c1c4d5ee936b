#include "Classes/Net/NetworkManager.h"

#include <utility>

#include "Classes/InGame/OtherPlayer.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/Replies.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/OnScreen.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/SocketIO.h"
#include "Classes/Util/Version.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

constexpr const char *kPing = "PING", *kWaitPong = "WAIT_PONG";
constexpr float kPingPause = 10, kLongestPong = 15;  // seconds
constexpr int kErrorsInMatch = 10;

/// On the next tick: a scene that is giving way to the battle by then would take the notice with it.
Act tell(const char* textKey, std::function<void()> next) {
    hideLoadingBar();
    Scene* scene = Director::main().runningScene();
    if (!scene) co_return;
    makeNoticePopup(scene, localText("Error_popup_Lang", textKey), true, {});
    onceRead(scene, std::move(next));
}

}  // namespace

const NetworkManager::Event NetworkManager::kEvents[] = {
    {"auth", &NetworkManager::onAuth},
    {"event", &NetworkManager::onReceiveEvent},
    {"battleStart", &NetworkManager::onBattleStart},
    {"loadingDone", &NetworkManager::onLoadingDone},
    {"onEnterInGameScene", &NetworkManager::onEnterInGameScene},
    {"lostOpponent", &NetworkManager::onLostOpponent},
    {"chat", &NetworkManager::onSendChat},
    {"makeFriendlyMatch", &NetworkManager::onMakeFriendlyMatch},
    {"joinFriendlyMatch", &NetworkManager::onJoinFriendlyMatch},
    {"battleOverRes", &NetworkManager::battleOverRes},
    {"Error", &NetworkManager::onArenaError},
    {"reqPacket", &NetworkManager::onReqPacket},
    {"resAllPacket", &NetworkManager::onResAllPacket},
    {"pong", &NetworkManager::pong},
};

// --- open and closed ---

void NetworkManager::connectServer(std::function<void(int)> callback) {
    clear();
    onConnected_ = std::move(callback);
    if (isConnected()) {
        // Who has been greeted is not greeted again.
        if (const auto connected = onConnected_; connected && contact_ == Contact::Greeted) connected(0);
        return;
    }
    contact_ = Contact::Greeting;
    if (!SocketIO::connect(ServerAddr::getInstance()->arena)) return loseConnection();
    const auto listen = [this](const std::string& event, Handler handler) {
        SocketIO::on(event, [this, handler](const std::string& text) { (this->*handler)(text); });
    };
    listen("connect", &NetworkManager::onConnect);
    listen("disconnect", &NetworkManager::onClose);
    listen("error", &NetworkManager::onError);
    for (const auto& [name, handler] : kEvents) listen(kLinkPrefix + name, handler);
}

bool NetworkManager::isConnected() const {
    return SocketIO::isConnected();
}

void NetworkManager::disconnectServer() {
    errorCount_ = 0;
    setGuildMatch({});
    pingOff();
    clearQueue();
    packets_.clear();
    scheduleReqPacketOff();
    // Also without a connection: the client would go on trying to get one.
    if (std::exchange(contact_, Contact::Closed) != Contact::Closed) SocketIO::disconnect();
}

void NetworkManager::emit(const std::string& event, const std::string& text) {
    if (contact_ != Contact::Closed) SocketIO::emit(kLinkPrefix + event, text);
}

bool NetworkManager::reach(MatchStep step) {
    if (match_ >= step) return false;
    match_ = step;
    return true;
}

void NetworkManager::onClose(const std::string&) {
    // Somebody waits for a greeting: it is repeated over the next connection.
    if (contact_ == Contact::Closed || contact_ == Contact::Greeting || isUnderWay()) return;
    contact_ = Contact::Closed;
    SocketIO::release();
    setGuildMatch({});
    clearQueue();
    pingOff();
}

void NetworkManager::onError(const std::string&) {
    if (contact_ == Contact::Closed) return;
    if (isUnderWay() && errorCount_ < kErrorsInMatch) {
        ++errorCount_;
        return;
    }
    loseConnection();
}

void NetworkManager::loseConnection() {
    disconnectServer();
    if (isBattleOver()) return;  // nobody misses it, and the result goes another way
    tellLoss("NETWORK_LOST_CONNECT_2", [] { ServerScreens::leagueHome(); });
}

void NetworkManager::tellLoss(const char* textKey, std::function<void()> next) {
    Director::main().run(tell(textKey, std::move(next)));
}

void NetworkManager::onArenaError(const std::string& code) {
    // It has given the battle away, or forgotten it: the return is refused.
    if (contact_ == Contact::Returning) return isUnderWay() ? loseConnection() : disconnectServer();
    hideLoadingBar();
    Http::Res::onError(std::atoi(code.c_str()));
    if (match_ > MatchStep::Searching) return;
    // Whoever is refused an opponent waits for none. In the guild they can go on where they are.
    const bool isInGuild = guildMatch_.step != GuildMatch::Idle;
    disconnectServer();
    if (!isInGuild) onceRead(Director::main().runningScene(), ServerScreens::leagueHome);
}

// --- who the player is ---

void NetworkManager::auth() {
    if (contact_ == Contact::Greeted) contact_ = Contact::Returning;
    JSON::Object message;
    message("version", std::string(kAppVersion))("sessionKey", Settings::main().getText("SESSIONKEY"));
    if (contact_ == Contact::Returning) message("reconnect", true);
    emit("auth", message.text());
}

void NetworkManager::onAuth(const std::string&) {
    if (std::exchange(contact_, Contact::Greeted) != Contact::Greeting) {
        ping();
        return OtherPlayer::rejoin();
    }
    if (auto* screen = runningChild<LinkScreen>("Scene")) screen->onConnect();
    // It may open the next connection.
    if (const auto connected = onConnected_) connected(0);
}

// --- signs of life ---

/// Timers end with the scene in which they began.
void NetworkManager::startTimer(const char* name, Act act) {
    if (Scene* scene = Director::main().runningScene()) scene->run(std::move(act), name);
}

void NetworkManager::stopTimer(const char* name) {
    if (Scene* scene = Director::main().runningScene()) scene->stop(name);
}

void NetworkManager::ping() {
    if (!isConnected()) return;
    emit("ping");
    startTimer(kWaitPong, after(kLongestPong, [] { getInstance()->loseConnection(); }));
}

void NetworkManager::pong(const std::string&) {
    stopTimer(kWaitPong);
    startTimer(kPing, after(kPingPause, [] { getInstance()->ping(); }));
}

void NetworkManager::pingOn() {
    if (stage().isPVPMode()) ping();
}

void NetworkManager::pingOff() {
    stopTimer(kPing);
    stopTimer(kWaitPong);
}

}  // namespace RV
