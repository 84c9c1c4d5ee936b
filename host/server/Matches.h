#pragma once

#include <chrono>
#include <condition_variable>
#include <list>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>

#include "host/server/Server.h"
#include "host/server/SocketServer.h"
#include "host/server/Store.h"

namespace server {

/// Brings players together for real-time battles, and passes on what the two say to each other.
class Matches {
 public:
    Matches(Store& store, Patience patience);
    ~Matches();

    void mount(httplib::Server& http) { sockets_.mount(http); }
    /// Call it before the HTTP server stops.
    void stop() { sockets_.stop(); }

 private:
    using Json = nlohmann::json;
    using Clock = std::chrono::steady_clock;

    /// How far a player has come.
    enum class Step {
        Idle,
        Searching,
        Inviting,
        // In a battle:
        Loading,
        Loaded,
        Fighting,
        // After it:
        Finished,
        Gone,
    };

    /// Somebody who has said who they are.
    struct Player {
        int id = 0;
        std::string peer = {};                   // empty without a connection
        Clock::time_point heard = Clock::now();  // the last sign of life
        Step step = Step::Idle;
        Clock::time_point waitingSince = {};
        Json data = {};  // what they bring to the battle

        std::string key = {};      // of the friendly match that they have opened
        bool isAnnounced = false;  // in the guild's chat
        std::string start = {};    // what began their battle
        int kills = 0;
        bool hasWon = false;  // as they say

        bool isInBattle() const { return step >= Step::Loading && step <= Step::Fighting; }
    };
    using PlayerPtr = std::shared_ptr<Player>;

    struct Match {
        PlayerPtr blue, red;  // nobody is red when the client's own AI plays
        int seed = 0;
        bool isFriendly = false;
        bool hasBegun = false;  // both were there
        std::map<int, std::string> events = {};
        size_t length = 0;     // of their texts together, also of those that were too much
        Player resident = {};  // whom that AI plays
    };

    using Handler = void (Matches::*)(const PlayerPtr& player, const std::string& text);
    static const std::map<std::string, Handler> kHandlers;

    void hear(const std::string& peer, const std::string& event, const std::string& text);
    void take(const std::string& peer, const std::string& event, const std::string& text);
    void send(const Player& player, const std::string& event, const std::string& text = "{}");

    void authenticate(const std::string& peer, const Json& message);
    /// Null for a stranger.
    PlayerPtr whoIs(const std::string& peer) const;
    void comeBack(const std::string& peer, const PlayerPtr& player);
    void disconnect(const std::string& peer, bool isBroken);
    void tellMissed(const Player& player);
    /// For good. A battle then belongs to the other player, whose own game brings it to its end.
    void part(Player& player);
    void tellKey(const Player& player);
    void takeBackInvitation(Player& player);

    // What players say.
    void ping(const PlayerPtr& player, const std::string& text);
    void search(const PlayerPtr& player, const std::string& text);
    void invite(const PlayerPtr& player, const std::string& text);
    void nameInvitation(const PlayerPtr& player, const std::string& text);
    void accept(const PlayerPtr& player, const std::string& text);
    void load(const PlayerPtr& player, const std::string& text);
    void enter(const PlayerPtr& player, const std::string& text);
    void act(const PlayerPtr& player, const std::string& text);
    void askAgain(const PlayerPtr& player, const std::string& text);
    void chat(const PlayerPtr& player, const std::string& text);
    void kill(const PlayerPtr& player, const std::string& text);
    void end(const PlayerPtr& player, const std::string& text);
    void giveUp(const PlayerPtr& player, const std::string& text);

    void findOpponent(const PlayerPtr& player);
    void begin(Match match);
    void beginAgainstResident(const PlayerPtr& player);
    Match* matchOf(const Player& player);
    /// Null when there is none, or none any more.
    Player* opponentOf(const Player& player);
    bool haveBothReached(Step step, const Player& player);
    void reach(Step step, Player& player, const std::string& event);
    /// A league battle that has not begun costs nobody anything.
    void count(Match& match);
    void excuse(const Player& player);
    bool isAway(const Player& player) const;
    /// The other one sees the battle already, and waits.
    bool isMissing(const Player& player);
    void giveAway(const Match& match);
    void dismiss(const PlayerPtr& player);
    void lookAfter(const PlayerPtr& player);
    void closeFinished();
    void keepResult(const Match& match);
    void watch();

    Store& store_;
    const Patience patience_;
    std::mutex lock_;
    std::map<int, PlayerPtr> players_;  // by id; also those whose connection may come back
    std::list<Match> matches_;
    bool isEnding_ = false;
    std::condition_variable ending_;
    SocketServer sockets_;
    std::thread watch_;
};

}  // namespace server
