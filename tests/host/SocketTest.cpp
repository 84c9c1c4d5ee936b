/*
 * Runs polling sockets against real HTTP servers on this machine. Relay puts the real SocketServer
 * behind one, while OddServer answers by hand to bring about failures. Players collect what they
 * hear as "event:data", and waiting for a word lets time pass, so that the sockets can do their
 * work. The servers run on threads of their own, which is why what they share with a test is
 * atomic.
 */
#include <gmock/gmock.h>
#include <httplib.h>

#include <atomic>
#include <thread>

#include "engine/scene/Director.h"
#include "host/PollingSocket.h"
#include "host/server/SocketServer.h"
#include "tests/Util/Time.h"

using namespace engine;
using testing::ElementsAre;
using namespace std::chrono_literals;

namespace {

/// Passes on to everybody else what one peer says.
class Relay {
 public:
    // Port 0 means any free port; a given port that cannot be bound leaves the field at 0. Binding
    // happens before the thread starts, so the port is known at once.
    explicit Relay(int port = 0) {
        http_.new_task_queue = [] { return new httplib::ThreadPool(12); };
        http_.set_keep_alive_timeout(1);
        sockets_.mount(http_);
        this->port = port ? (http_.bind_to_port("127.0.0.1", port) ? port : 0) : http_.bind_to_any_port("127.0.0.1");
        thread_ = std::thread([this] { http_.listen_after_bind(); });
        while (!http_.is_running()) std::this_thread::sleep_for(1ms);
    }
    // The thread leaves listen_after_bind() only after http_ is stopped, so join() has to come
    // last.
    ~Relay() {
        sockets_.stop();
        http_.stop();
        thread_.join();
    }

    int port;
    std::string url() const { return "http://127.0.0.1:" + std::to_string(port); }
    std::atomic<int> connects = 0, disconnects = 0;

 private:
    // A new peer is entered and a lost one removed before the others are told. Events get "ed" at
    // the end, so "move" arrives as "moveed" and cannot be mistaken for the receiver's own
    // "connect".
    void hear(const std::string& peer, const std::string& event, const std::string& data) {
        if (event == "connect") ++connects, peers_.insert(peer);
        if (event == "disconnect") ++disconnects, peers_.erase(peer);
        for (const std::string& other : peers_) {
            if (other != peer) sockets_.send(other, event + "ed", data);
        }
    }

    std::set<std::string> peers_;
    // Members die in reverse order: http_ before sockets_, whose handlers it holds, and sockets_
    // before peers_, which hear() uses.
    SocketServer sockets_{[this](auto&... heard) { hear(heard...); }, 200ms};
    httplib::Server http_;
    std::thread thread_;
};

// The callback holds a pointer to this player, so a player must stay where it was made.
struct Player {
    std::vector<std::string> heard;
    std::unique_ptr<SocketClient> socket = makePollingSocket(
        [this](const std::string& event, const std::string& data) { heard.push_back(event + ":" + data); });

    // Searches everything heard so far, so an old word counts as well. Clear the list first when
    // waiting for a repetition.
    bool hears(const std::string& what) {
        return letPassUntil([&] { return std::find(heard.begin(), heard.end(), what) != heard.end(); });
    }
};

TEST(Socket, TwoPlayersTalkOverARealServer) {
    Relay relay;
    Player blue, red;
    red.socket->connect(relay.url());
    ASSERT_TRUE(red.hears("connect:"));
    blue.socket->connect(relay.url());
    ASSERT_TRUE(blue.hears("connect:"));
    EXPECT_TRUE(blue.socket->isConnected());

    std::vector<std::string> said;
    // Quotes, brackets, a line break and letters beyond ASCII could upset the encoding, and \x1e
    // is the character that separates packets in a polling answer.
    const std::string odd = "\xEC\x9A\xA9\n\"{}[]\x1e,%&";
    for (int i = 0; i < 50; ++i) {
        blue.socket->emit("move", std::to_string(i) + odd);
        said.push_back("moveed:" + std::to_string(i) + odd);
    }
    ASSERT_TRUE(red.hears(said.back()));
    // Red joined first and has heard "connect:" for itself and "connected:" for blue. After these,
    // all 50 moves must follow in order.
    red.heard.erase(red.heard.begin(), red.heard.begin() + 2);
    EXPECT_EQ(red.heard, said);

    // An event that merely has this name must not pass for the real end: the relay counts one
    // disconnect below, not two.
    blue.socket->emit("disconnect", "");
    blue.socket->emit("leave", "now");
    blue.socket->disconnect();
    EXPECT_FALSE(blue.socket->isConnected());
    EXPECT_TRUE(red.hears("leaveed:now"));
    EXPECT_TRUE(red.hears("disconnected:"));
    EXPECT_EQ(relay.disconnects, 1);
}

TEST(Socket, ABrokenConnectionComesBackWithWhatWasSaidMeanwhile) {
    auto relay = std::make_unique<Relay>();
    Player blue, red;
    blue.socket->connect(relay->url());
    blue.socket->emit("early", "1");
    ASSERT_TRUE(blue.hears("connect:"));
    // Kept because the relay is about to go. The next one listens on the same port, where blue's
    // own attempts find it.
    const int port = relay->port;
    relay.reset();
    ASSERT_TRUE(blue.hears("disconnect:"));
    EXPECT_FALSE(blue.socket->isConnected());
    blue.socket->emit("late", "2");
    ASSERT_TRUE(blue.hears("error:")) << "the next attempt finds nobody";

    // Otherwise the "connect:" of the first connection would satisfy the wait below.
    blue.heard.clear();
    Relay next(port);
    red.socket->connect(next.url());
    ASSERT_TRUE(red.hears("connect:"));
    ASSERT_TRUE(blue.hears("connect:"));
    blue.socket->emit("greeting", "3");
    ASSERT_TRUE(red.hears("lateed:2"));
    // The greeting, said once blue is connected again, arrives ahead of the two words that waited,
    // and these keep their order.
    EXPECT_THAT(red.heard, ElementsAre("connect:", "connected:", "greetinged:3", "earlyed:1", "lateed:2"));
}

/// Greets everybody, and then answers as the test wants.
struct OddServer {
    using Answer = std::function<void(const httplib::Request& request, httplib::Response& response)>;
    explicit OddServer(Answer answer) {
        const auto hear = [=, this](const httplib::Request& request, httplib::Response& response) {
            // A request without a session id opens a connection and gets one. Every other request
            // is first given "40", the packet that confirms the connection, which the test's
            // answer may replace.
            if (!request.has_param("sid")) {
                ++greetings;
                return response.set_content(R"(0{"sid":"1"})", "text/plain");
            }
            response.set_content("40", "text/plain");
            answer(request, response);
        };
        http.Get("/socket.io/", hear).Post("/socket.io/", hear);
        http.set_keep_alive_timeout(1);
        url = "http://127.0.0.1:" + std::to_string(http.bind_to_any_port("127.0.0.1"));
        thread = std::thread([this] { http.listen_after_bind(); });
    }
    ~OddServer() {
        http.stop();
        thread.join();
    }
    std::atomic<int> greetings = 0;
    std::string url;
    httplib::Server http;
    std::thread thread;
};

TEST(Socket, WhatWasUnderWayWhenTheNetworkFailedIsSaidAgain) {
    std::atomic<bool> isSaid = false, isSaidAgain = false;
    OddServer server([&](const httplib::Request& request, httplib::Response& response) {
        const bool isStep = request.body.find("step") != std::string::npos;
        // A second greeting means that the player has connected anew; from then on the server only
        // watches for the step.
        if (server.greetings > 1) {
            if (isStep) isSaidAgain = true;
            std::this_thread::sleep_for(1ms);
            return;
        }
        if (isStep) {
            isSaid = true;
            // Holds the step's request open while other requests already fail, so the connection
            // breaks before the player knows whether the step arrived.
            std::this_thread::sleep_for(200ms);
        }
        if (isSaid) response.status = 502;
    });
    Player player;
    player.socket->connect(server.url);
    ASSERT_TRUE(player.hears("connect:"));
    player.socket->emit("step", "1");
    ASSERT_TRUE(player.hears("disconnect:"));
    EXPECT_TRUE(letPassUntil([&] {
        if (player.socket->isConnected()) player.socket->emit("greeting", "");
        return isSaidAgain.load();
    }));
}

TEST(Socket, APageInsteadOfAnAnswerEndsTheConnection) {
    std::atomic<int> requests = 0;
    OddServer server([&](const httplib::Request&, httplib::Response& response) {
        // Openings are not counted here. From the fourth request on, each answer is a web page
        // with status 200, so only its content tells that something is wrong.
        if (++requests > 3) response.set_content("<html>Log in to this network</html>", "text/html");
    });
    Player player;
    player.socket->connect(server.url);
    ASSERT_TRUE(player.hears("connect:"));
    EXPECT_TRUE(player.hears("disconnect:"));
    // A client that took the page for an empty answer would go on asking and soon pass this
    // number.
    EXPECT_LT(requests, 10);
}

TEST(Socket, AGameOutOfSightStaysConnected) {
    Relay relay;
    Player player;
    player.socket->connect(relay.url());
    ASSERT_TRUE(player.hears("connect:"));
    // The loop stands still, and only advance() moves time: 50 steps of 20 ms make a second, five
    // times the 200 ms that the relay gives its SocketServer.
    Director::main().stopLoop();
    for (int i = 0; i < 50; ++i) {
        std::this_thread::sleep_for(20ms);
        Director::main().advance(0.02f);
    }
    Director::main().startLoop();
    EXPECT_TRUE(player.socket->isConnected());
    EXPECT_EQ(relay.disconnects, 0);
}

TEST(Socket, TheServerMissesAPeerThatFellSilent) {
    Relay relay;
    Player blue, red;
    red.socket->connect(relay.url());
    blue.socket->connect(relay.url());
    ASSERT_TRUE(blue.hears("connect:") && red.hears("connect:"));
    std::this_thread::sleep_for(100ms);
    // Destroys the socket without a disconnect(), so the server has only the silence to go by and
    // passes on kSilent as the reason.
    blue.socket.reset();
    EXPECT_TRUE(red.hears(std::string("disconnected:") + SocketServer::kSilent));
    EXPECT_EQ(relay.disconnects, 1) << "whoever answers stays";
}

}  // namespace
