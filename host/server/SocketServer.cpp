/*
 * Speaks socket.io by long polling: a GET without an id makes a peer, a GET with one waits for
 * packets, and a POST brings what the peer says. Packets to a peer queue up in its entry until a
 * poll fetches them. A thread of its own drops peers that have gone silent. One mutex guards the
 * peers, the other keeps the listener to one event at a time; the latter is taken first, and the
 * former is free while the listener runs, so it may send.
 */
#include "host/server/SocketServer.h"

#include <httplib.h>

#include <random>
#include <utility>

#include "Classes/Util/JsonObject.h"
#include "host/SocketPackets.h"

namespace {

constexpr const char* kPath = "/socket.io/";

/// Whoever knows it speaks for the peer, so nobody may guess it.
std::string newId() {
    std::random_device chance;
    std::string id;
    for (int i = 0; i < 4; ++i) id += std::to_string(chance()) + "-";
    return id;
}

void refuse(httplib::Response& response) {
    response.status = 400;
}

void answer(httplib::Response& response, const std::string& body) {
    response.set_content(body, "text/plain; charset=UTF-8");
}

}  // namespace

// The thread starts at once, which works because it is the last member: all others exist by then.
SocketServer::SocketServer(Listener listener, Milliseconds patience)
    : listener_(std::move(listener)), patience_(patience), watch_([this] { watch(); }) {}

SocketServer::~SocketServer() {
    stop();
    watch_.join();
}

// The handlers keep a pointer to this object, so it has to outlive the server's requests.
void SocketServer::mount(httplib::Server& server) {
    server.Get(kPath, [this](const httplib::Request& request, httplib::Response& response) {
        request.has_param("sid") ? poll(request.get_param_value("sid"), response) : greet(response);
    });
    server.Post(kPath, [this](const httplib::Request& request, httplib::Response& response) {
        receive(request.get_param_value("sid"), request.body, response);
    });
}

void SocketServer::greet(httplib::Response& response) {
    const std::lock_guard guard(lock_);
    if (stopped_) return refuse(response);
    const std::string id = newId();
    peers_[id] = {Time::now(), Time::now() + patience_};
    // Interval and timeout are both the patience, which matches the two of them that watch()
    // allows.
    answer(response, packets::kOpen + kx::JSON::Object()("sid", id)("upgrades", std::vector<std::string>())(
                                          "pingInterval", patience_.count())("pingTimeout", patience_.count())(
                                          "maxPayload", kLongestBody)
                                          .text());
}

void SocketServer::poll(const std::string& id, httplib::Response& response) {
    std::unique_lock guard(lock_);
    // Counts as a sign of life, when a poll comes and again when its wait ends.
    const auto find = [&] {
        const auto place = peers_.find(id);
        if (place != peers_.end()) place->second.heard = Time::now();
        return place;
    };
    auto place = find();
    if (place == peers_.end()) return refuse(response);
    const auto nextPing = place->second.nextPing;
    // The lock is open during the wait, so the peer may be erased meanwhile. That is why it is
    // looked up again and the ping's time was copied.
    news_.wait_until(guard, nextPing, [&] {
        place = peers_.find(id);
        return place == peers_.end() || !place->second.packets.empty();
    });
    place = find();
    if (place == peers_.end()) return answer(response, packets::kClose);
    Peer& peer = place->second;
    // A due ping goes out even behind other packets, so steady traffic doesn't put it off.
    if (peer.nextPing <= Time::now()) {
        peer.nextPing = Time::now() + patience_;
        peer.packets.push_back(packets::kPing);
    }
    answer(response, packets::join(std::exchange(peer.packets, {})));
}

void SocketServer::receive(const std::string& id, const std::string& body, httplib::Response& response) {
    {
        // Released before take(), which locks this mutex itself, after the one for the turn.
        const std::lock_guard guard(lock_);
        const auto place = peers_.find(id);
        if (place == peers_.end() || body.size() > kLongestBody) return refuse(response);
        place->second.heard = Time::now();
    }
    for (const std::string& packet : packets::split(body)) take(id, packet);
    answer(response, "ok");
}

void SocketServer::take(const std::string& id, const std::string& packet) {
    if (packet == packets::kClose || packet == packets::kDisconnect) return lose(id, "");
    const bool asksIn = packet.starts_with(packets::kConnect);
    const auto event = packets::read(packet);
    // Other packets, such as the answer to a ping, have done their work in receive() by being
    // heard.
    if (!asksIn && !event) return;

    const std::lock_guard turn(turn_);
    {
        const std::lock_guard guard(lock_);
        const auto place = peers_.find(id);
        // Ignores a second connect as well as an event before the first one.
        if (place == peers_.end() || place->second.isConnected == asksIn) return;
        place->second.isConnected = true;
    }
    // Queued before the listener runs, so the confirmation precedes whatever the listener sends.
    if (asksIn) push(id, packets::kConnect + kx::JSON::Object()("sid", id).text());
    asksIn ? listener_(id, "connect", "") : listener_(id, event->name, event->data);
}

void SocketServer::push(const std::string& id, const std::string& packet) {
    const std::lock_guard guard(lock_);
    const auto place = peers_.find(id);
    if (place == peers_.end()) return;
    place->second.packets.push_back(packet);
    // Polls of all peers and the watching thread share this condition, so waking just one could
    // miss the right one.
    news_.notify_all();
}

void SocketServer::send(const std::string& peer, const std::string& event, const std::string& data) {
    push(peer, packets::write({event, data}));
}

void SocketServer::hangUp(const std::string& peer) {
    const std::lock_guard guard(lock_);
    peers_.erase(peer);
    news_.notify_all();
}

void SocketServer::lose(const std::string& id, const char* reason) {
    const std::lock_guard turn(turn_);
    bool wasConnected = false;
    {
        const std::lock_guard guard(lock_);
        // Only the call that really takes the peer out reports it, so "disconnect" comes at most
        // once, and never for a peer that didn't connect.
        if (const auto peer = peers_.extract(id)) wasConnected = peer.mapped().isConnected;
        news_.notify_all();
    }
    if (wasConnected) listener_(id, "disconnect", reason);
}

void SocketServer::watch() {
    std::unique_lock guard(lock_);
    while (!news_.wait_for(guard, patience_ / 4, [this] { return stopped_; })) {
        std::vector<std::string> silent;
        for (const auto& [id, peer] : peers_) {
            // With a patience of 5 seconds a peer is dropped after more than 10, and the check
            // runs every 1.25. The ids are collected first because lose() erases entries and needs
            // the lock.
            if (peer.heard + 2 * patience_ < Time::now()) silent.push_back(id);
        }
        guard.unlock();
        for (const std::string& id : silent) lose(id, kSilent);
        guard.lock();
    }
}

void SocketServer::stop() {
    const std::lock_guard guard(lock_);
    // Clearing the peers ends their waiting polls, and the flag keeps greet() from adding new
    // ones. The listener hears nothing of it.
    stopped_ = true;
    peers_.clear();
    news_.notify_all();
}
