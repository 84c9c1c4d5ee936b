#include "host/server/Matches.h"

#include <algorithm>
#include <cstdlib>

#include "engine/system/Log.h"
#include "host/server/Account.h"
#include "host/server/Battles.h"
#include "host/server/GuildChat.h"
#include "host/server/Players.h"
#include "host/server/Residents.h"
#include "host/server/Season.h"
#include "host/server/Secrets.h"
#include "host/server/Tables.h"

namespace server {

namespace {

const std::string kPrefix = "uzjqkrbji5fxctfrx/";

int newSeed() {
    return randomFrom(1, 1 << 30);
}

Json read(const std::string& text) {
    Json message = Json::parse(text, nullptr, false);
    return message.is_object() ? message : Json::object();
}

/// Heroes and spell are the player's choice. Who it is, the server knows best.
Json broughtBy(Store& store, int playerId, const std::string& text) {
    const Json said = read(text);
    Json data;
    store.change([&](Json& world) { data = profile(world, playerOf(world, playerId)); });
    for (const char* choice : {"party", "spell"}) data[choice] = said.value(choice, Json());
    require(data["party"].is_array());
    return data;
}

bool areOfOneSize(const Json& one, const Json& other) {
    return needsFour(one["tierId"]) == needsFour(other["tierId"]);
}

/// What players send may be anything.
template <class Work>
void unlessItFails(Work work) {
    try {
        work();
    } catch (Refusal) {
    } catch (const std::exception& failure) {
        engine::logLine(std::string("Server: a match failed: ") + failure.what());
    }
}

/// What a client is told about its opponent.
std::string startMessage(const char* side, int seed, Json opponent, bool isAI) {
    const Json party = opponent["party"];
    opponent.erase("party");
    return Json{
        {"value", side}, {"seed", seed}, {"aiBattle", isAI}, {"opponentParty", party}, {"opponentData", opponent}}
        .dump();
}

}  // namespace

const std::map<std::string, Matches::Handler> Matches::kHandlers{
    {"ping", &Matches::ping},
    {"matchStart", &Matches::search},
    {"makeFriendlyMatch", &Matches::invite},
    {"setFriendlyMatchSeq", &Matches::nameInvitation},
    {"joinFriendlyMatch", &Matches::accept},
    {"loadingDone", &Matches::load},
    {"onEnterInGameScene", &Matches::enter},
    {"event", &Matches::act},
    {"reqPacket", &Matches::askAgain},
    {"chat", &Matches::chat},
    {"battle_kill", &Matches::kill},
    {"battleOver", &Matches::end},
    {"giveup", &Matches::giveUp},
};

Matches::Matches(Store& store, Patience patience)
    : store_(store),
      patience_(patience),
      sockets_([this](const auto& peer, const auto& event, const auto& text) { hear(peer, event, text); }),
      watch_([this] { watch(); }) {}

Matches::~Matches() {
    {
        const std::lock_guard guard(lock_);
        isEnding_ = true;
    }
    ending_.notify_all();
    watch_.join();
}

void Matches::hear(const std::string& peer, const std::string& event, const std::string& text) {
    const std::lock_guard guard(lock_);
    unlessItFails([&] {
        if (event == "disconnect") return disconnect(peer);
        if (!event.starts_with(kPrefix)) return;
        const std::string name = event.substr(kPrefix.size());
        if (name == "auth") return authenticate(peer, read(text));
        const auto handler = kHandlers.find(name);
        const auto place = players_.find(peer);
        if (place == players_.end() || handler == kHandlers.end()) return;
        const PlayerPtr player = place->second;
        (this->*handler->second)(player, text);
        closeFinished();
    });
}

void Matches::send(const Player& player, const std::string& event, const std::string& text) {
    if (!player.peer.empty()) sockets_.send(player.peer, kPrefix + event, text);
}

// --- who is there ---

void Matches::authenticate(const std::string& peer, const Json& message) {
    int id = 0;
    store_.change([&](Json& world) {
        const Json* player = findSession(world, message.value("sessionKey", ""));
        if (player) id = (*player)["id"];
    });
    const bool comesBack = message.value("reconnect", false);
    const auto searching = searchingAway_.extract(id);
    const PlayerPtr player = !comesBack  ? std::make_shared<Player>(Player{.id = id})
                             : searching ? searching.mapped()
                                         : playingWith(id);
    if (id == 0 || !player) {
        const Refusal why = id == 0 ? Refusal::SessionEnded : Refusal::Unknown;
        return sockets_.send(peer, kPrefix + "Error", std::to_string(static_cast<int>(why)));
    }
    players_.erase(player->peer);
    player->peer = peer;
    players_[peer] = player;
    send(*player, "auth");
    if (player->state == Player::Searching) return findOpponent(player);
    if (comesBack) tellMissed(*player);
}

Matches::PlayerPtr Matches::playingWith(int id) const {
    for (const Match& match : matches_) {
        for (const PlayerPtr& side : {match.blue, match.red}) {
            if (side && side->id == id && side->state == Player::Playing) return side;
        }
    }
    return nullptr;
}

/// The packets of the battle they ask for themselves.
void Matches::tellMissed(const Player& player) {
    const Player* opponent = opponentOf(player);
    if (opponent && opponent->hasLeft) return send(player, "lostOpponent");
    if (!player.hasLoaded) send(player, "battleStart", player.start);
    if (areBoth(&Player::hasLoaded, player)) send(player, "loadingDone");
    if (areBoth(&Player::hasEntered, player)) send(player, "onEnterInGameScene");
}

void Matches::disconnect(const std::string& peer) {
    const auto place = players_.extract(peer);
    if (!place) return;
    Player& player = *place.mapped();
    player.peer.clear();
    player.since = Clock::now();
    if (player.state == Player::Searching) searchingAway_[player.id] = place.mapped();
    if (player.state == Player::Inviting) {
        store_.change([&](Json& world) { takeBackInvitation(world, player.id, player.invitation); });
    }
}

// --- finding an opponent ---

void Matches::ping(const PlayerPtr& player, const std::string&) {
    send(*player, "pong");
}

void Matches::search(const PlayerPtr& player, const std::string& text) {
    player->data = broughtBy(store_, player->id, text);
    player->state = Player::Searching;
    findOpponent(player);
}

void Matches::findOpponent(const PlayerPtr& player) {
    player->since = Clock::now();
    const auto other = std::ranges::find_if(players_, [&](const auto& entry) {
        return entry.second->state == Player::Searching && entry.second->id != player->id &&
               areOfOneSize(entry.second->data, player->data);
    });
    if (other != players_.end()) begin({other->second, player, newSeed()});
}

void Matches::invite(const PlayerPtr& player, const std::string& text) {
    player->data = broughtBy(store_, player->id, text);
    player->state = Player::Inviting;
    player->key = newSecret();
    send(*player, "makeFriendlyMatch", Json{{"matchKey", player->key}}.dump());
}

void Matches::nameInvitation(const PlayerPtr& player, const std::string& text) {
    player->invitation = read(text).value("seq", 0);
}

void Matches::accept(const PlayerPtr& player, const std::string& text) {
    player->data = broughtBy(store_, player->id, text);
    const std::string key = read(text).value("key", "");
    const auto host = std::ranges::find_if(players_, [&](const auto& entry) {
        return entry.second->state == Player::Inviting && entry.second->key == key && entry.second->id != player->id;
    });
    const bool isOpen = host != players_.end();
    send(*player, "joinFriendlyMatch", isOpen ? "success" : "100");
    if (isOpen) begin({host->second, player, newSeed(), true});
}

void Matches::begin(Match match) {
    for (const PlayerPtr& player : {match.blue, match.red}) player->state = Player::Playing;
    if (!match.isFriendly) {
        store_.change([&](Json& world) {
            for (const PlayerPtr& player : {match.blue, match.red}) beginBattle(playerOf(world, player->id));
        });
    }
    match.blue->start = startMessage("blue", match.seed, match.red->data, false);
    match.red->start = startMessage("red", match.seed, match.blue->data, false);
    for (const PlayerPtr& player : {match.blue, match.red}) send(*player, "battleStart", player->start);
    matches_.push_back(std::move(match));
}

void Matches::beginAgainstResident(const PlayerPtr& player) {
    player->state = Player::Playing;
    Json resident;
    store_.change([&](Json& world) {
        beginBattle(playerOf(world, player->id));
        resident = residentFor(world, player->data);
    });
    matches_.push_back({player, nullptr, newSeed()});
    player->start = startMessage("blue", matches_.back().seed, resident, true);
    send(*player, "battleStart", player->start);
}

// --- the battle ---

Matches::Match* Matches::matchOf(const Player& player) {
    for (Match& match : matches_) {
        if (match.blue.get() == &player || match.red.get() == &player) return &match;
    }
    return nullptr;
}

Matches::Player* Matches::opponentOf(const Player& player) {
    const Match* match = matchOf(player);
    if (!match) return nullptr;
    return match->blue.get() == &player ? match->red.get() : match->blue.get();
}

bool Matches::areBoth(bool Player::*ready, const Player& player) {
    const Player* opponent = opponentOf(player);
    return player.*ready && (!opponent || opponent->*ready);
}

void Matches::sendWhenBoth(bool Player::*ready, Player& player, const std::string& event) {
    player.*ready = true;
    if (!areBoth(ready, player)) return;
    send(player, event);
    if (const Player* opponent = opponentOf(player)) send(*opponent, event);
}

void Matches::load(const PlayerPtr& player, const std::string&) {
    sendWhenBoth(&Player::hasLoaded, *player, "loadingDone");
}

void Matches::enter(const PlayerPtr& player, const std::string&) {
    sendWhenBoth(&Player::hasEntered, *player, "onEnterInGameScene");
}

void Matches::act(const PlayerPtr& player, const std::string& text) {
    const int seq = read(text).value("seq", 0);
    if (Match* match = matchOf(*player); match && seq > 0) match->events.emplace(seq, text);
    if (const Player* opponent = opponentOf(*player)) send(*opponent, "event", text);
}

void Matches::askAgain(const PlayerPtr& player, const std::string& text) {
    const Match* match = matchOf(*player);
    if (!match) return;
    auto event = match->events.find(read(text).value("seq", 0));
    if (event == match->events.end()) {
        // What never came here the other client may still have.
        if (const Player* opponent = opponentOf(*player)) send(*opponent, "reqPacket", text);
        return;
    }
    Json missed = Json::array();
    for (; event != match->events.end(); ++event) missed.push_back(event->second);
    send(*player, "resAllPacket", missed.dump());
}

void Matches::chat(const PlayerPtr& player, const std::string& text) {
    if (const Player* opponent = opponentOf(*player)) send(*opponent, "chat", text);
}

void Matches::kill(const PlayerPtr& player, const std::string& text) {
    player->kills += read(text).contains("myTeam");
}

void Matches::end(const PlayerPtr& player, const std::string& text) {
    player->remainHp = read(text).value("remainHP", 0);
    player->state = Player::Done;
    send(*player, "battleOverRes");
}

void Matches::giveUp(const PlayerPtr& player, const std::string&) {
    leave(*player);
}

/// The battle goes to the other player, whose own game brings it to its end.
void Matches::leave(Player& player) {
    player.state = Player::Done;
    player.hasLeft = true;
    const Player* opponent = opponentOf(player);
    if (opponent && opponent->state == Player::Playing) send(*opponent, "lostOpponent");
}

void Matches::closeFinished() {
    const auto isOver = [](const Match& match) {
        return std::ranges::all_of(std::array{match.blue, match.red},
                                   [](const PlayerPtr& player) { return !player || player->state == Player::Done; });
    };
    for (auto next = matches_.begin(); next != matches_.end();) {
        const auto match = next++;
        if (!isOver(*match)) continue;
        const Match finished = std::move(*match);
        matches_.erase(match);
        if (finished.red) keepResult(finished);
    }
}

void Matches::keepResult(const Match& match) {
    const auto sideOf = [](const Player& player) {
        Json side = player.data;
        side["kill"] = player.kills;
        return side;
    };
    const Json blue = sideOf(*match.blue), red = sideOf(*match.red);
    const int lead = match.blue->remainHp - match.red->remainHp;  // only the winner has some left
    store_.change([&](Json& world) {
        if (match.isFriendly) {
            tellResult(world, match.blue->id, lead >= 0 ? blue : red, lead >= 0 ? red : blue, lead == 0);
        } else if (!match.blue->hasLeft && !match.red->hasLeft) {  // what was given up has no end to watch
            addReplay(world, lead > 0 ? 1 : lead < 0 ? 0 : 2, blue, red, match.seed, match.events);
        }
    });
}

void Matches::watch() {
    const auto hasWaited = [](const Player& player, double seconds) {
        return std::chrono::duration<double>(Clock::now() - player.since).count() > seconds;
    };
    std::unique_lock guard(lock_);
    while (!ending_.wait_for(guard, std::chrono::milliseconds(100), [this] { return isEnding_; })) {
        std::vector<PlayerPtr> alone;
        for (const auto& [peer, player] : players_) {
            if (player->state == Player::Searching && hasWaited(*player, patience_.alone)) alone.push_back(player);
        }
        for (const PlayerPtr& player : alone) unlessItFails([&] { beginAgainstResident(player); });
        for (const Match& match : matches_) {
            for (const PlayerPtr& player : {match.blue, match.red}) {
                const bool isLost = player && player->state == Player::Playing && player->peer.empty();
                if (isLost && hasWaited(*player, patience_.lost)) leave(*player);
            }
        }
        unlessItFails([&] { closeFinished(); });
    }
}

}  // namespace server
