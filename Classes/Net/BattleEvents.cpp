/*
 * Carries the steps of a battle between two players as numbered JSON packets. The battle methods
 * describe what the local player did, and sendData() gives the step the next number, keeps its
 * text and emits it. In the other direction onReceiveEvent() brings packets into order and queues
 * them, and each call of pop() takes one and plays it on OtherPlayer through the table of kinds.
 * Both directions share the counter nextSeq_ and the store packets_, so a gap can be noticed and
 * filled. clear() restarts the numbering before another battle.
 */
#include <algorithm>
#include <optional>

#include "Classes/InGame/OtherPlayer.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Net/NetworkManager.h"
#include "Classes/Util/TimeFormat.h"
#include "engine/time/Clock.h"

namespace RV {

namespace {

using Type = BattleEventType;

// Names the timer, so that scheduleReqPacketOff() stops the one that scheduleReqPacketOn()
// started.
constexpr const char* kReqPacket = "reqPacket";
constexpr float kReqPause = 5;  // seconds
const std::string kPeer = "A message of the other player";

// --- cells and points in packets ---

JSON::Object write(const BoardCell& cell) {
    return JSON::Object()("x", cell.x)("y", cell.y);
}

/// What is not said is 0.
CellIndex readCell(const JSON::Value& data, const char* name) {
    const JSON::Value* cell = JSON::find(data, name);
    return cell ? CellIndex{JSON::getInt(*cell, "x"), JSON::getInt(*cell, "y")} : CellIndex{};
}

// Keeps "no target" apart from the cell (0, 0), which readCell() alone would give for both.
std::optional<CellIndex> readTarget(const JSON::Value& data, const char* name) {
    return JSON::find(data, name) ? std::optional(readCell(data, name)) : std::nullopt;
}

std::vector<CellIndex> readPath(const JSON::Value& data) {
    std::vector<CellIndex> path;
    for (const JSON::Value& cell : JSON::elements(data, "move")) {
        path.push_back({JSON::getInt(cell, "x"), JSON::getInt(cell, "y")});
    }
    return path;
}

/// Decimals, and nowhere near the limits of whole numbers.
Vec2 readPoint(const JSON::Value& data, const char* name) {
    // Bounds the value before it is narrowed, as readPickedCell() goes on to cast it to int, which
    // is undefined for a number that does not fit. A coordinate of 1e12 becomes 10000.
    constexpr double kFarthest = 1e4;
    const JSON::Value* point = JSON::find(data, name);
    const auto read = [&](const char* axis) {
        return static_cast<float>(std::clamp(point ? JSON::getDouble(*point, axis) : 0, -kFarthest, kFarthest));
    };
    return {read("x"), read("y")};
}

CellIndex readPickedCell(const JSON::Value& data) {
    const Vec2 index = readPoint(data, "index");
    return {static_cast<int>(index.x), static_cast<int>(index.y)};
}

// --- what a packet makes the other player do ---

struct Kind {
    Type type;
    void (*play)(const JSON::Value& data);
};
// Ties each type to the reading of its data, so a new type needs a row here as well as a method
// that sends it. The member names must match those methods. The lambdas capture nothing, which
// lets them become plain function pointers.
constexpr Kind kKinds[] = {
    {Type::Move, [](auto& data) { OtherPlayer::move(readPath(data)); }},
    {Type::Attack,
     [](auto& data) { OtherPlayer::attack(readCell(data, "selectedChar"), readTarget(data, "attackCell")); }},
    {Type::SkillTarget,
     [](auto& data) {
         return OtherPlayer::selectSkillTarget(readCell(data, "selectedChar"), readCell(data, "attackCell"));
     }},
    {Type::SkillValue,
     [](auto& data) {
         // A missing value arrives as -1, so it can't be mistaken for a choice of 0.
         return OtherPlayer::selectValue(readCell(data, "selectedChar"), JSON::getInt(data, "value", -1));
     }},
    {Type::TimeOver, [](auto&) { OtherPlayer::timeOver(); }},
    {Type::TurnOver,
     [](auto& data) { OtherPlayer::turnOver(static_cast<float>(JSON::getDouble(data, "bonusSPRate"))); }},
    {Type::TouchBegan, [](auto& data) { OtherPlayer::touchBegan(readPoint(data, "pos")); }},
    {Type::TouchMoved, [](auto& data) { OtherPlayer::touchMoved(readPoint(data, "pos")); }},
    {Type::TouchEnded, [](auto&) { OtherPlayer::touchEnded(); }},
    {Type::PickHero, [](auto& data) { OtherPlayer::pick(readPickedCell(data)); }},
    {Type::UnPickHero, [](auto&) { OtherPlayer::putBack(); }},
    {Type::CastSpell, [](auto& data) { OtherPlayer::castSpell(readTarget(data, "index")); }},
};

// Null for a type without a row; pop() then drops the packet.
const Kind* kindOf(const JSON::Value& packet) {
    const int type = JSON::getInt(packet, "type");
    const auto kind =
        std::ranges::find_if(kKinds, [type](const Kind& kind) { return static_cast<int>(kind.type) == type; });
    return kind == std::end(kKinds) ? nullptr : kind;
}

}  // namespace

// --- what this player does ---

void NetworkManager::battlePickHero(const BoardCell& hero) {
    const JSON::Object index = JSON::Object()("x", static_cast<double>(hero.x))("y", static_cast<double>(hero.y));
    sendData(Type::PickHero, JSON::Object()("index", index));
}

void NetworkManager::battleUnPickHero() {
    sendData(Type::UnPickHero, {});
}

// The path needs at least one cell, because its first is sent again as selectedChar. The receiving
// side plays the move from "move" alone.
void NetworkManager::battleEnemyMove(const Cells& path) {
    std::vector<JSON::Object> cells;
    for (const BoardCell* cell : path) cells.push_back(write(*cell));
    sendData(Type::Move, JSON::Object()("selectedChar", cells.front())("move", cells));
}

// Without a target the member is left out altogether, which readTarget() turns back into "no
// target" on the other side.
void NetworkManager::battleEnemyAttack(const BoardCell& hero, const BoardCell* target) {
    JSON::Object data = JSON::Object()("selectedChar", write(hero));
    if (target) data("attackCell", write(*target));
    sendData(Type::Attack, data);
}

void NetworkManager::battleEnemySelectSkillTarget(const BoardCell& hero, const BoardCell& target) {
    sendData(Type::SkillTarget, JSON::Object()("selectedChar", write(hero))("attackCell", write(target)));
}

void NetworkManager::battleSkillSelectValue(const BoardCell& hero, int value) {
    sendData(Type::SkillValue, JSON::Object()("selectedChar", write(hero))("value", value));
}

// Even without a target an empty object goes along as data: pop() skips a packet that has none.
void NetworkManager::battleCastSpell(const BoardCell* target) {
    sendData(Type::CastSpell, target ? JSON::Object()("index", write(*target)) : JSON::Object());
}

void NetworkManager::battleTimeOver() {
    sendData(Type::TimeOver, {});
}

// Call it while a side still has the turn, since the current side is null between rounds. The rate
// goes along because the other player's turnOver() is given it.
void NetworkManager::battleTurnOver() {
    const double rate = teams().getCurrentTeamInfo()->bonusSpRate;
    sendData(Type::TurnOver, JSON::Object()("bonusSPRate", rate));
}

// Like turnEnd() and updateKillpoint(), this goes out under an event name of its own and without a
// number. It is not kept and can't be asked for again.
void NetworkManager::turnBegin() {
    if (!isOffline_) emit("turnBegin", "");
}

void NetworkManager::turnEnd() {
    if (!isOffline_) emit("turnEnd", "");
}

void NetworkManager::updateKillpoint(const TeamInfo& side) {
    const char* who = side.isPlayer() ? "myTeam" : "enemyTeam";
    if (!isOffline_) emit("battle_kill", JSON::Object()(who, std::string("true")).text());
}

// --- the numbered stream ---

/// In a battle a step counts even while the connection is down: it has happened here, and the other player asks for it.
void NetworkManager::sendData(BattleEventType type, const JSON::Object& data) {
    const bool isHeard = isConnected() || (match_ == MatchStep::Running && !isOffline_);
    // A step that ends here takes no number and so leaves no gap in the row.
    if (contact_ == Contact::Closed || !isHeard) return;
    JSON::Object packet;
    // Both players count in the same row. When 7 is sent from here, nextSeq_ becomes 8, and 8 is
    // also the next number onReceiveEvent() lets through.
    packet("seq", nextSeq_)("type", static_cast<int>(type))("time", TimeFormat::now())("data", data);
    // The text is kept so that onReqPacket() can send this very packet again, with its first
    // number and time.
    packets_.emplace(nextSeq_++, packet.text());
    emit("event", packet.text());
}

void NetworkManager::onReceiveEvent(const std::string& text) {
    const int seq = JSON::getInt(JSON::parse(text, kPeer), "seq");
    // Numbers start at 1, so a packet without one reads as 0 and is dropped.
    if (seq <= 0) return;
    // emplace() leaves a number that is already there alone, so a packet that comes twice is not
    // queued twice.
    packets_.emplace(seq, text);
    // Queues all that has become complete. With nextSeq_ at 4, packets 5 and 6 only wait in the
    // store; when 4 arrives, the loop pushes 4, 5 and 6 and ends with nextSeq_ at 7. push() moves
    // the counter, without which the loop would not end.
    for (auto next = packets_.find(nextSeq_); next != packets_.end(); next = packets_.find(nextSeq_)) {
        push(next->second);
    }
}

// Counts the packet as well as queueing it. A replay calls this directly, past the store and its
// check of the order.
void NetworkManager::push(const std::string& packet) {
    ++nextSeq_;
    queue_.push_back(packet);
}

// Plays at most one packet per call and leaves the queue alone while paused. The packet is out of
// the queue before it is played, so a step that clears the queue or calls pop() again does not
// meet it twice. One of unknown type or without data is used up silently.
void NetworkManager::pop() {
    if (isPaused_ || queue_.empty()) return;
    const std::string text = std::move(queue_.front());
    queue_.pop_front();
    const rapidjson::Document packet = JSON::parse(text, kPeer);
    const Kind* kind = kindOf(packet);
    const JSON::Value* data = JSON::find(packet, "data");
    if (kind && data) kind->play(*data);
}

void NetworkManager::clearQueue() {
    queue_.clear();
}

/// The way stays closed until the board is ready for the other player.
void NetworkManager::clear() {
    match_ = MatchStep::None;
    isOffline_ = false;
    // The store and the counter have to restart together: an old packet 1 left behind would keep
    // the new packet 1 from being stored.
    packets_.clear();
    nextSeq_ = 1;
    clearQueue();
    pausePop();
}

// --- steps that got lost on the way ---

void NetworkManager::scheduleReqPacketOn() {
    if (isOffline_) return;
    // The connection is checked at each tick, so the timer can run on through a break. It asks for
    // the first number still wanted, even when later ones are already in the store.
    startTimer(kReqPacket, every(kReqPause, [] {
                   const NetworkManager& link = *getInstance();
                   if (link.isConnected())
                       getInstance()->emit("reqPacket", JSON::Object()("seq", link.nextSeq_).text());
               }));
}

void NetworkManager::scheduleReqPacketOff() {
    stopTimer(kReqPacket);
}

// Answers from the store, which holds the packets of both players. A number that is not there gets
// no answer, and the other side's timer asks again.
void NetworkManager::onReqPacket(const std::string& text) {
    const auto packet = packets_.find(JSON::getInt(JSON::parse(text, kPeer), "seq"));
    if (packet != packets_.end()) emit("event", packet->second);
}

void NetworkManager::onResAllPacket(const std::string& text) {
    const rapidjson::Document packets = JSON::parse(text, kPeer);
    if (!packets.IsArray()) return;
    for (const JSON::Value& packet : packets.GetArray()) {
        // Each packet takes the normal way in, so those already known fall out and the rest find
        // their order.
        if (packet.IsString()) onReceiveEvent(packet.GetString());
    }
}

}  // namespace RV
