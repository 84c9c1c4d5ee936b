#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>

#include "Classes/InGame/BattleLink.h"
#include "Classes/Util/JsonObject.h"
#include "Classes/Util/Singleton.h"
#include "Classes/Util/TimeFormat.h"
#include "engine/time/Act.h"

namespace RV {

/// What the link tells the menu on screen, which is the running scene's child "Scene".
struct LinkScreen {
    virtual ~LinkScreen() = default;
    /// The server knows the player: a match may be asked for.
    virtual void onConnect() {}
    /// The home of the guild, whose chat shows invitations to friendly matches.
    virtual bool isGuildHome() const { return false; }
    virtual void updateScrollView() {}
};

/// Steps of a battle, as their packets name them.
enum class BattleEventType {
    Move = 1,
    Attack = 2,
    SkillTarget = 4,
    SkillValue = 5,
    TimeOver = 6,
    TurnOver = 7,
    TouchBegan = 8,
    TouchMoved = 9,
    TouchEnded = 10,
    PickHero = 11,
    UnPickHero = 12,
    CastSpell = 13,
};

/// How the server and this device stand. The connection may break and come back at any point of a match.
enum class Contact {
    Closed,     // by this device: it stays so, and no error is told
    Greeting,   // the server does not know the player yet
    Greeted,    // a match may be asked for
    Returning,  // after a break the server has yet to find the player again
};

/// How far a match has come. It only ever goes on.
enum class MatchStep {
    None,
    Searching,  // asked for or joined
    Loading,    // the opponent is known
    Open,       // on this player's screen
    Running,    // on both screens
    Cancelled,  // the other player has left before it opened
    Deserted,   // the other player has left a battle
    Over,       // for this player
};

/// The player's part in a match between members of a guild, until the battle begins.
struct GuildMatch {
    enum Step {
        Idle,
        Opening,  // the invitation is not in the chat yet
        Open,
        Joining,  // somebody else's
    } step = Idle;
    int seq = 0;  // of the invitation in the chat
};

/// The real-time link to the battle server: brings two players together, and lets each one's board repeat what the
/// other does. Their steps make up one numbered stream, so that a step that got lost is missed, and asked for again.
class NetworkManager : public kx::Singleton<NetworkManager>, public BattleLink {
 public:
    NetworkManager() { connected = this; }

    // --- the connection (NetworkManager.cpp) ---
    /// Opens the link for a new match. Calls back with 0 once the server knows the player.
    void connectServer(std::function<void(int)> callback);
    bool isConnected() const;
    /// Closes it for good: it does not come back by itself, and no error of it is shown any more.
    void disconnectServer() override;
    void pingOn() override;
    void pingOff();
    bool mayGoOn() const override { return isConnected(); }

    // --- from the search for an opponent to the result (MatchStart.cpp) ---
    std::string makeMatchData();
    void matchStart();
    /// This device has loaded the battle, and then shows it.
    void loadingDone();
    void enterInGameScene() override;
    void battleOver() override;
    void giveup() override;
    void showBattleLostOpponentPopup();
    void battleEnd(Outcome outcome, int kills, const Gained& done) override;
    void aiBattleEnd(Outcome outcome, int kills, const Gained& done) override;
    bool isMatchStart() const { return match_ != MatchStep::None; }
    bool isMatchLoading() const { return match_ == MatchStep::Loading && contact_ != Contact::Closed; }
    bool hasBegun() const override { return match_ != MatchStep::Open; }
    bool isLostOpponent() const override { return match_ == MatchStep::Deserted; }
    bool isBattleOver() const override { return match_ == MatchStep::Over; }
    int getSeed() const override { return seed_; }
    void setSeed(int seed) { seed_ = seed; }

    // --- friendly matches and chat (FriendlyMatch.cpp) ---
    /// The callback gets the key by which another player can join.
    void makeFriendlyMatch(std::function<void(const std::string&)> callback);
    /// The invitation is in the chat, and may be joined.
    void setFriendlyMatchSeq(int seq);
    void joinFriendlyMatch(const std::string& key);
    /// The player won't come, whatever they have begun.
    void cancelFriendlyMatch();
    const GuildMatch& guildMatch() const { return guildMatch_; }
    /// Takes back an invitation of the player's own that is still open.
    void setGuildMatch(GuildMatch next);
    void sendChat(int chatId) override;

    // --- the steps of both players (BattleEvents.cpp) ---
    void battlePickHero(const BoardCell& hero) override;
    void battleUnPickHero() override;
    void battleEnemyMove(const Cells& path) override;
    void battleEnemyAttack(const BoardCell& hero, const BoardCell* target) override;
    void battleEnemySelectSkillTarget(const BoardCell& hero, const BoardCell& target) override;
    void battleSkillSelectValue(const BoardCell& hero, int value) override;
    void battleCastSpell(const BoardCell* target) override;
    void battleTimeOver() override;
    void battleTurnOver() override;
    void turnBegin() override;
    void turnEnd() override;
    void updateKillpoint(const TeamInfo& side) override;

    void pop() override;
    void startPop() override { isPaused_ = false; }
    void pausePop() override { isPaused_ = true; }
    void scheduleReqPacketOn() override;
    void scheduleReqPacketOff() override;

    // A replay puts the recorded steps in line, and tells nobody of the battle.
    void clear();
    void setAsOffline() { isOffline_ = true; }
    void push(const std::string& packet);

 private:
    using Handler = void (NetworkManager::*)(const std::string& text);
    struct Event {
        const char* name;
        Handler handler;
    };
    static const Event kEvents[];

    void emit(const std::string& event, const std::string& text = "{}");
    /// False when the match has come that far already.
    bool reach(MatchStep step);
    /// The client finds back to it by itself.
    bool isUnderWay() const { return isMatchStart() && !isBattleOver(); }

    void auth();
    void ping();
    void onConnect(const std::string&) { auth(); }
    void onClose(const std::string&);
    void onError(const std::string&);
    void onAuth(const std::string&);
    void pong(const std::string&);
    void onArenaError(const std::string& code);
    void loseConnection();
    /// `next` comes when the player has closed the notice.
    static void tellLoss(const char* textKey, std::function<void()> next);
    static void startTimer(const char* name, engine::Act act);
    static void stopTimer(const char* name);

    kx::JSON::Object matchData();
    void onBattleStart(const std::string& text);
    void onLoadingDone(const std::string&);
    void onEnterInGameScene(const std::string&);
    void onLostOpponent(const std::string&);
    void onBattleLostOpponentPopup();
    void battleOverRes(const std::string&) { disconnectServer(); }

    void onMakeFriendlyMatch(const std::string& text);
    void onJoinFriendlyMatch(const std::string& result);
    void tellGuildOfMatch();
    void drawGuildMatch() const;
    void onSendChat(const std::string& text);

    void sendData(BattleEventType type, const kx::JSON::Object& data);
    void onReceiveEvent(const std::string& text);
    void onReqPacket(const std::string& text);
    void onResAllPacket(const std::string& text);
    void clearQueue();

    Contact contact_ = Contact::Closed;
    int errorCount_ = 0;
    std::function<void(int)> onConnected_;
    std::function<void(const std::string&)> onMatchKey_;

    MatchStep match_ = MatchStep::None;
    GuildMatch guildMatch_;
    bool isOffline_ = false;  // the opponent is played here
    kx::TimeFormat beginning_;
    int seed_ = 1;

    int nextSeq_ = 0;
    std::map<int, std::string> packets_;  // of both players, by number
    std::deque<std::string> queue_;
    bool isPaused_ = false;
};

inline NetworkManager& link() {
    return *NetworkManager::getInstance();
}

}  // namespace RV
