/*
 * Pairs up players who hold a session, relays what they say in battle and keeps the result when
 * both sides are through. Socket events enter by hear and go through take to a handler, while the
 * thread in watch wakes about every 100 ms to deal with long waits and lost connections. Both
 * paths hold lock_, which guards players_ and matches_ and is not recursive. A player's step
 * decides what is allowed: once neither side is between Loading and Fighting, closeFinished
 * removes the match and stores what is worth keeping.
 */
#include "host/server/Matches.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "engine/system/Log.h"
#include "host/server/Account.h"
#include "host/server/Battles.h"
#include "host/server/GuildChat.h"
#include "host/server/Party.h"
#include "host/server/Players.h"
#include "host/server/Residents.h"
#include "host/server/Season.h"
#include "host/server/Secrets.h"
#include "host/server/Tables.h"

namespace server {

namespace {

/// What is kept of a battle, in steps and in bytes. Most take some hundred steps and 20 kB.
constexpr int kMostSteps = 10'000;
constexpr size_t kLongestRecord = 300'000;

int newSeed() {
    return randomFrom(1, 1 << 30);
}

// Anything but an object becomes an empty one, since value() throws on other kinds of Json. A
// field of the wrong type can still throw, which unlessItFails catches in the end.
Json read(const std::string& text) {
    Json message = readJson(text);
    return message.is_object() ? message : Json::object();
}

/// Heroes and spell are the player's choice. Who it is, the server knows best.
Json broughtBy(Store& store, int playerId, const std::string& text) {
    // Only party and spell are taken from the message, and both go through a check against the
    // stored player. The rest comes from the store, so a client cannot claim another name or tier
    // by this way.
    const Json said = read(text);
    Json data;
    store.change([&](Json& world) {
        const Json& me = playerOf(world, playerId);
        data = profile(world, me);
        data["party"] = chosenParty(me, said.value("party", Json()));
        data["spell"] = chosenSpell(me, said.value("spell", Json()));
    });
    return data;
}

bool areOfOneSize(const Json& one, const Json& other) {
    // The two answers only have to be equal: two players whose tiers do not field four heroes fit
    // together as well.
    return RV::fieldsFourHeroes(one["tierId"]) == RV::fieldsFourHeroes(other["tierId"]);
}

/// What players send may be anything.
template <class Work>
void unlessItFails(Work work) {
    // Refusals are dropped without a word, other exceptions are logged. Without this, an exception
    // in the watch thread would leave its function and end the whole process.
    try {
        work();
    } catch (Refusal) {
    } catch (const std::exception& failure) {
        engine::logLine(std::string("Server: a match failed: ") + failure.what());
    }
}

bool hasPassed(std::chrono::steady_clock::time_point since, double seconds) {
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - since).count() > seconds;
}

/// What a client is told about its opponent.
std::string startMessage(const char* side, int seed, Json opponent, bool isAI) {
    // The opponent comes by value, so the party can be moved to its own field here without
    // touching the player's data, which keepResult needs whole.
    const Json party = opponent["party"];
    opponent.erase("party");
    return Json{
        {"value", side}, {"seed", seed}, {"aiBattle", isAI}, {"opponentParty", party}, {"opponentData", opponent}}
        .dump();
}

}  // namespace

// Names as they stand after the link prefix. "auth" is not here, because take deals with it before
// it asks for a known player; these handlers can rely on having one.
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

// The members are built in the order of the header, where watch_ comes last, so the thread starts
// when all it uses is there. The pulse is given in seconds: 2.5 becomes 2500 ms.
Matches::Matches(Store& store, Patience patience)
    : store_(store),
      patience_(patience),
      sockets_([this](const auto& peer, const auto& event, const auto& text) { hear(peer, event, text); },
               std::chrono::milliseconds(std::lround(1000 * patience.pulse))),
      watch_([this] { watch(); }) {}

Matches::~Matches() {
    {
        // Set under the lock, or the watch could check the flag, miss the notification and sleep
        // out its interval. The join must follow after the lock is released, as the watch needs it
        // to wake up.
        const std::lock_guard guard(lock_);
        isEnding_ = true;
    }
    ending_.notify_all();
    watch_.join();
}

void Matches::hear(const std::string& peer, const std::string& event, const std::string& text) {
    const std::lock_guard guard(lock_);
    unlessItFails([&] {
        // A refusal is answered with its number on the same connection, even to somebody who has
        // not signed in. Other failures go on to the log.
        try {
            take(peer, event, text);
        } catch (Refusal why) {
            sockets_.send(peer, RV::kLinkPrefix + "Error", std::to_string(why));
        }
    });
}

void Matches::take(const std::string& peer, const std::string& event, const std::string& text) {
    if (event == "disconnect") return disconnect(peer, text == SocketServer::kSilent);
    if (!event.starts_with(RV::kLinkPrefix)) return;
    const std::string name = event.substr(RV::kLinkPrefix.size());
    if (name == "auth") return authenticate(peer, read(text));
    const auto handler = kHandlers.find(name);
    const PlayerPtr player = whoIs(peer);
    if (!player || handler == kHandlers.end()) return;
    // Only a known event from a known player counts as a sign of life, and isAway measures from
    // here.
    player->heard = Clock::now();
    (this->*handler->second)(player, text);
    // A handler such as end or giveUp may have taken the last player out of a battle.
    closeFinished();
}

void Matches::send(const Player& player, const std::string& event, const std::string& text) {
    if (!player.peer.empty()) sockets_.send(player.peer, RV::kLinkPrefix + event, text);
}

// --- who is there ---

Matches::PlayerPtr Matches::whoIs(const std::string& peer) const {
    const auto place = std::ranges::find_if(players_, [&](const auto& entry) { return entry.second->peer == peer; });
    return place == players_.end() ? nullptr : place->second;
}

void Matches::authenticate(const std::string& peer, const Json& message) {
    // Stays 0 when no session fits, which is refused below. The id is copied out so that no
    // pointer into the world is used after the change.
    int id = 0;
    store_.change([&](Json& world) {
        const Json* player = findSession(world, message.value("sessionKey", ""));
        if (player) id = (*player)["id"];
    });
    require(id != 0, Refusal::SessionEnded);
    const auto known = players_.find(id);
    if (message.value("reconnect", false)) {
        require(known != players_.end());
        return comeBack(peer, known->second);
    }
    if (known != players_.end()) part(*known->second);  // their game has started anew
    // A new Player, not the old one reset: an unfinished match still holds the old one, now Gone,
    // by its own pointer. This is also the only way back to Idle after a battle.
    players_[id] = std::make_shared<Player>(Player{.id = id, .peer = peer});
    send(*players_[id], "auth");
    closeFinished();
}

void Matches::comeBack(const std::string& peer, const PlayerPtr& player) {
    player->peer = peer;
    player->heard = Clock::now();
    send(*player, "auth");
    // A searcher looks again at once, since somebody fitting may have come in the meantime. This
    // also starts their waiting time anew.
    player->step == Step::Searching ? findOpponent(player) : tellMissed(*player);
}

/// The packets of the battle they ask for themselves.
void Matches::tellMissed(const Player& player) {
    // An invitation not yet announced may mean that the key was lost with the connection, so it is
    // sent again.
    if (player.step == Step::Inviting && !player.isAnnounced) return tellKey(player);
    if (!player.isInBattle()) return;
    const Player* opponent = opponentOf(player);
    if (opponent && opponent->step == Step::Gone) return send(player, "lostOpponent");
    // Sends only what the step shows to be missing. Somebody still Loading gets the start again;
    // somebody Fighting against another fighter gets both loadingDone and onEnterInGameScene, in
    // the order in which they first came.
    if (player.step == Step::Loading) send(player, "battleStart", player.start);
    if (haveBothReached(Step::Loaded, player)) send(player, "loadingDone");
    if (haveBothReached(Step::Fighting, player)) send(player, "onEnterInGameScene");
}

void Matches::disconnect(const std::string& peer, bool isBroken) {
    const PlayerPtr player = whoIs(peer);
    if (!player) return;
    // With an empty peer, send skips this player and whoIs no longer finds them. Setting heard
    // starts the time in which they may come back.
    player->peer.clear();
    player->heard = Clock::now();
    if (player->isInBattle() || (isBroken && player->step <= Step::Inviting)) return;  // they may come back
    part(*player);
    // If they have finished a battle that the other still plays, the match keeps them alive until
    // its result is stored.
    players_.erase(player->id);
}

void Matches::part(Player& player) {
    if (player.step == Step::Inviting) takeBackInvitation(player);
    // Read before the step changes, as a player who is Gone no longer counts as in battle. An
    // invitation has to be taken back even earlier, while the step still says Inviting.
    const bool wasInBattle = player.isInBattle();
    if (player.step != Step::Finished) player.step = Step::Gone;
    const Player* opponent = opponentOf(player);
    if (!wasInBattle || !opponent) return;
    if (opponent->step == Step::Finished && !opponent->hasWon) excuse(player);  // who has won, or drawn
    if (!opponent->isInBattle()) return;
    excuse(*opponent);
    send(*opponent, "lostOpponent");
}

// --- finding an opponent ---

void Matches::ping(const PlayerPtr& player, const std::string&) {
    send(*player, "pong");
}

void Matches::search(const PlayerPtr& player, const std::string& text) {
    // Those in a battle or after one are turned away; they have to sign in anew first. A searcher
    // or host may start over.
    if (player->step > Step::Inviting) return;
    player->data = broughtBy(store_, player->id, text);
    player->step = Step::Searching;
    findOpponent(player);
}

void Matches::findOpponent(const PlayerPtr& player) {
    player->waitingSince = Clock::now();
    const auto other = std::ranges::find_if(players_, [&](const auto& entry) {
        const Player& other = *entry.second;
        // Searchers without a connection are passed over, since they could not be told of the
        // battle. Among the rest the lowest id wins, as the map is sorted by id.
        return other.step == Step::Searching && !other.peer.empty() && other.id != player->id &&
               areOfOneSize(other.data, player->data);
    });
    if (other != players_.end()) begin({other->second, player, newSeed()});
}

void Matches::invite(const PlayerPtr& player, const std::string& text) {
    if (player->step > Step::Inviting) return;
    player->data = broughtBy(store_, player->id, text);
    player->step = Step::Inviting;
    player->key = newSecret();
    player->isAnnounced = false;
    tellKey(*player);
}

void Matches::tellKey(const Player& player) {
    send(player, "makeFriendlyMatch", Json{{"matchKey", player.key}}.dump());
}

void Matches::nameInvitation(const PlayerPtr& player, const std::string&) {
    // Only from now on does lookAfter count the time until a resident steps in, so a key that
    // nobody has seen yet brings no resident.
    player->isAnnounced = true;
    player->waitingSince = Clock::now();
}

void Matches::takeBackInvitation(Player& player) {
    store_.change([&](Json& world) { endInvitation(world, player.id, false); });
    player.step = Step::Idle;
}

void Matches::accept(const PlayerPtr& player, const std::string& text) {
    if (player->step > Step::Inviting) return;
    player->data = broughtBy(store_, player->id, text);
    // Taken back before the search for the key, so that players cannot accept their own
    // invitation.
    if (player->step == Step::Inviting) takeBackInvitation(*player);
    const std::string key = read(text).value("key", "");
    const auto host = std::ranges::find_if(
        players_, [&](const auto& entry) { return entry.second->step == Step::Inviting && entry.second->key == key; });
    const bool isOpen = host != players_.end();
    // The answer goes out before begin sends battleStart.
    send(*player, "joinFriendlyMatch", isOpen ? "success" : std::to_string(Refusal::Unknown));
    if (!isOpen) return;
    store_.change([&](Json& world) { endInvitation(world, host->second->id, true); });
    begin({host->second, player, newSeed(), true});
}

// Needs the data of both sides, as each start message holds the other's. The message is kept in
// start so that tellMissed can repeat it.
void Matches::begin(Match match) {
    match.blue->start = startMessage("blue", match.seed, match.red->data, false);
    match.red->start = startMessage("red", match.seed, match.blue->data, false);
    for (const PlayerPtr& player : {match.blue, match.red}) {
        player->step = Step::Loading;
        player->heard = Clock::now();  // whoever waits for an opponent has nothing to say
        send(*player, "battleStart", player->start);
    }
    matches_.push_back(std::move(match));
}

void Matches::beginAgainstResident(const PlayerPtr& player) {
    // Read before the step becomes Loading, which would hide that there was an invitation.
    const bool isFriendly = player->step == Step::Inviting;
    Json resident;
    store_.change([&](Json& world) {
        resident = residentFor(world, player->data, isFriendly);
        if (isFriendly && !resident.is_null()) endInvitation(world, player->id, true);
    });
    // If no resident is found, the player goes on waiting, and the next try comes only after the
    // full time has passed again.
    player->waitingSince = Clock::now();
    if (resident.is_null()) return;
    matches_.push_back({player, nullptr, newSeed(), isFriendly});
    matches_.back().resident.data = resident;
    player->start = startMessage("blue", matches_.back().seed, resident, true);
    player->step = Step::Loading;
    send(*player, "battleStart", player->start);
}

// --- the battle ---

Matches::Match* Matches::matchOf(const Player& player) {
    for (Match& match : matches_) {
        if (match.blue.get() == &player || match.red.get() == &player) return &match;
    }
    return nullptr;
}

// Null also against a resident, as red is then empty; callers take that as nobody to wait for or
// to tell. The pointer holds only while lock_ is held and the match is in the list.
Matches::Player* Matches::opponentOf(const Player& player) {
    const Match* match = matchOf(player);
    if (!match) return nullptr;
    return match->blue.get() == &player ? match->red.get() : match->blue.get();
}

bool Matches::haveBothReached(Step step, const Player& player) {
    const Player* opponent = opponentOf(player);
    const auto hasReached = [&](const Player& side) { return side.isInBattle() && side.step >= step; };
    return hasReached(player) && (!opponent || hasReached(*opponent));
}

void Matches::reach(Step step, Player& player, const std::string& event) {
    // Repeated or late messages end here. As each player reaches a step once, the one who comes
    // second sets off the event, and count runs a single time per match.
    if (!player.isInBattle() || player.step >= step) return;
    player.step = step;
    player.waitingSince = Clock::now();
    if (!haveBothReached(step, player)) return;
    if (step == Step::Fighting) count(*matchOf(player));
    send(player, event);
    if (const Player* opponent = opponentOf(player)) send(*opponent, event);
}

void Matches::load(const PlayerPtr& player, const std::string&) {
    reach(Step::Loaded, *player, "loadingDone");
}

void Matches::enter(const PlayerPtr& player, const std::string&) {
    reach(Step::Fighting, *player, "onEnterInGameScene");
}

// hasBegun is set for friendly matches too, because closeFinished keeps no result without it. Only
// league battles go on to beginBattle.
void Matches::count(Match& match) {
    match.hasBegun = true;
    if (match.isFriendly) return;
    store_.change([&](Json& world) {
        for (const PlayerPtr& player : {match.blue, match.red}) {
            if (player) beginBattle(playerOf(world, player->id), match.seed, !match.red);
        }
    });
}

void Matches::excuse(const Player& player) {
    const Match* match = matchOf(player);
    if (!match || match->isFriendly) return;
    store_.change([&](Json& world) { excuseFromBattle(playerOf(world, player.id), match->seed); });
}

void Matches::act(const PlayerPtr& player, const std::string& text) {
    const int seq = read(text).value("seq", 0);
    if (Match* match = matchOf(*player); match && seq > 0 && seq <= kMostSteps) {
        // Grows even when the text is not stored, so a length above the limit later tells
        // keepResult that the record has gaps. With 299,900 bytes so far, a text of 200 makes
        // 300,100: it is passed on but not kept, and nothing after it is either.
        match->length += text.size();
        // Whoever misses a later one gets it from the other player.
        if (match->length <= kLongestRecord) match->events.emplace(seq, text);
    }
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
    // Sends everything from the number asked for up to the last, in order, since the map is
    // sorted. Asked for 7 with 5 to 9 stored, it gives 7, 8 and 9.
    for (; event != match->events.end(); ++event) missed.push_back(event->second);
    send(*player, "resAllPacket", missed.dump());
}

void Matches::chat(const PlayerPtr& player, const std::string& text) {
    if (const Player* opponent = opponentOf(*player)) send(*opponent, "chat", text);
}

void Matches::kill(const PlayerPtr& player, const std::string& text) {
    // Adds one if the field is there, whatever its value.
    player->kills += read(text).contains("myTeam");
}

void Matches::end(const PlayerPtr& player, const std::string& text) {
    // Answered even when the battle is already over for this player, so a client that repeats
    // itself is not left waiting. The result is taken only once.
    send(*player, "battleOverRes");
    if (!player->isInBattle()) return;
    player->step = Step::Finished;
    const Json said = read(text);
    player->hasWon = said.value("remainHP", 0) > 0;  // only the winner has some left
    // Against a resident this one client reports for both sides, and its totals replace what kill
    // has counted. Without enemyWon the resident does not become Finished, and keepResult stores
    // nothing.
    if (Match* match = matchOf(*player); match && !match->red && said.contains("enemyWon")) {
        player->kills = said.value("kill", 0);
        match->resident.kills = said.value("enemyKill", 0);
        match->resident.hasWon = said["enemyWon"];
        match->resident.step = Step::Finished;
    }
}

void Matches::giveUp(const PlayerPtr& player, const std::string&) {
    part(*player);
}

void Matches::closeFinished() {
    const auto isOver = [](const Match& match) {
        return !match.blue->isInBattle() && (!match.red || !match.red->isInBattle());
    };
    for (auto next = matches_.begin(); next != matches_.end();) {
        const auto match = next++;
        if (!isOver(*match)) continue;
        // Taken out of the list before the result is stored, so a failure in keepResult cannot
        // bring the same match up again on the next pass. The iterator has already moved on, as
        // erase makes the old one invalid.
        const Match finished = std::move(*match);
        matches_.erase(match);
        if (finished.hasBegun) keepResult(finished);
    }
}

void Matches::keepResult(const Match& match) {
    const Player &blue = *match.blue, &red = match.red ? *match.red : match.resident;
    if (blue.hasWon && red.hasWon) return;  // one of them lies, and nobody here can say who
    const auto sideOf = [](const Player& player) {
        Json side = player.data;
        side["kill"] = player.kills;
        return side;
    };
    const Json ofBlue = sideOf(blue), ofRed = sideOf(red);
    const bool isDraw = !blue.hasWon && !red.hasWon;
    const bool isWhole = blue.step == Step::Finished && red.step == Step::Finished;  // nobody has given up
    const bool isRecorded = match.length <= kLongestRecord;
    store_.change([&](Json& world) {
        // A friendly match between two players is told even if one gave up; against a resident it
        // must have been played to the end. tellResult gets the winner first, or blue in a draw.
        if (match.isFriendly && (match.red || isWhole)) {
            tellResult(world, blue.id, red.hasWon ? ofRed : ofBlue, red.hasWon ? ofBlue : ofRed, isDraw);
        } else if (!match.isFriendly && match.red && isWhole && isRecorded) {
            // The outcome is 1 if blue has won, 0 if red has, 2 for a draw. A league replay needs
            // two real players, both finished, and a record without gaps.
            addReplay(world, isDraw ? 2 : blue.hasWon, ofBlue, ofRed, match.seed, match.events);
        }
    });
}

// --- who is there no more ---

bool Matches::isAway(const Player& player) const {
    // Two limits for one clock: without a connection it runs from the moment of the loss, with one
    // from the last message.
    return hasPassed(player.heard, player.peer.empty() ? patience_.lost : patience_.silent);
}

bool Matches::isMissing(const Player& player) {
    const Player* other = opponentOf(player);
    // The other's waitingSince was set when they reached Fighting, so this measures how long they
    // have been looking at the battle alone.
    return other && other->step == Step::Fighting && player.step < Step::Fighting &&
           hasPassed(other->waitingSince, patience_.missing);
}

/// To the player who is there. If both are gone, the battle ends for both.
void Matches::giveAway(const Match& match) {
    if (!match.red) return;  // nobody waits
    std::vector<PlayerPtr> away;
    for (const PlayerPtr& player : {match.blue, match.red}) {
        if (player->isInBattle() && (isAway(*player) || isMissing(*player))) away.push_back(player);
    }
    if (away.empty()) return;
    const Player& other = *opponentOf(*away.front());
    // With the other one's connection lost too, it is still open who stays. A later pass decides:
    // they are back, or both are away.
    if (away.size() == 1 && other.isInBattle() && other.peer.empty()) return;  // may come back a moment later
    if (away.size() == 2) {
        for (const PlayerPtr& player : away) excuse(*player);
    }
    for (const PlayerPtr& player : away) dismiss(player);
}

/// Their game finds nobody when it comes back, and goes home.
void Matches::dismiss(const PlayerPtr& player) {
    // part comes before hangUp and erase, because it still tells the opponent and needs the match.
    // The match itself stays in the list until closeFinished, so the loop over matches_ in watch
    // is not disturbed.
    part(*player);
    if (!player->peer.empty()) sockets_.hangUp(player->peer);
    players_.erase(player->id);
}

void Matches::lookAfter(const PlayerPtr& player) {
    const bool isThere = !player->peer.empty(), isSearching = player->step == Step::Searching;
    const bool isInviting = player->step == Step::Inviting && player->isAnnounced;
    if (isThere && (isSearching || isInviting)) {
        // Searchers wait for patience_.alone, hosts of an announced invitation for
        // patience_.member.
        if (hasPassed(player->waitingSince, isSearching ? patience_.alone : patience_.member))
            beginAgainstResident(player);
    } else if (!isThere && !isSearching && !player->isInBattle() && isAway(*player)) {
        dismiss(player);
    }
}

void Matches::watch() {
    std::unique_lock guard(lock_);
    // wait_for gives up the lock while it sleeps, which is when hear gets its turn. A pass then
    // runs under the lock from start to end.
    while (!ending_.wait_for(guard, std::chrono::milliseconds(100), [this] { return isEnding_; })) {
        // A copy, because lookAfter may erase players from the map, and its pointers keep them
        // alive meanwhile.
        const auto players = players_;
        for (const auto& entry : players) unlessItFails([&] { lookAfter(entry.second); });
        for (const Match& match : matches_) unlessItFails([&] { giveAway(match); });
        unlessItFails([&] { closeFinished(); });
    }
}

}  // namespace server
