#pragma once

#include <chrono>
#include <condition_variable>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

/// The server's side of socket.io over plain HTTP requests, for a handful of peers. Each of them keeps up to three
/// threads of the HTTP server busy, so that one needs a large enough pool (`new_task_queue`).
class SocketServer {
 public:
    using Milliseconds = std::chrono::milliseconds;
    static constexpr int kLongestBody = 1'000'000;  // bytes of what a peer says at once
    static constexpr const char* kSilent = "ping timeout";
    /// Hears what peers say, and "connect" and "disconnect" of each, the latter with `kSilent` when the connection
    /// broke. Called for one event after the other, on any thread; it may answer at once. A peer whose connection broke
    /// comes back under another id.
    using Listener = std::function<void(const std::string& peer, const std::string& event, const std::string& data)>;

    /// Asks a silent peer for a sign of life after this time, and gives it up after the same time again.
    SocketServer(Listener listener, Milliseconds patience);
    ~SocketServer();

    void mount(httplib::Server& server);
    /// To a peer that has gone it sends nothing.
    void send(const std::string& peer, const std::string& event, const std::string& data);
    /// The listener hears no more of this peer.
    void hangUp(const std::string& peer);
    /// Lets all peers go, whose requests the HTTP server would wait for: call it before that one stops.
    void stop();

 private:
    using Time = std::chrono::steady_clock;
    struct Peer {
        Time::time_point heard, nextPing;
        bool isConnected = false;
        std::vector<std::string> packets = {};  // to send
    };

    void greet(httplib::Response& response);
    /// Waits until there is something to say.
    void poll(const std::string& id, httplib::Response& response);
    void receive(const std::string& id, const std::string& body, httplib::Response& response);
    void take(const std::string& id, const std::string& packet);
    void push(const std::string& id, const std::string& packet);
    void lose(const std::string& id, const char* reason);
    void watch();

    const Listener listener_;
    const Milliseconds patience_;
    std::mutex turn_;  // of the listener; taken before the other one
    std::mutex lock_;
    std::condition_variable news_;
    std::map<std::string, Peer> peers_;
    bool stopped_ = false;
    std::thread watch_;
};
