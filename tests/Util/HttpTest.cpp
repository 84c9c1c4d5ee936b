#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <thread>
#include <utility>

#include "Classes/Util/Http.h"
#include "engine/scene/Director.h"
#include "engine/system/Host.h"

using namespace engine;
using namespace std::string_literals;
using testing::ElementsAre;

namespace {

/// Answers one request on this machine with the given bytes, then hangs up.
class OneAnswer {
 public:
    explicit OneAnswer(std::string answer) : door_(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t length = sizeof address;
        bind(door_, reinterpret_cast<sockaddr*>(&address), length);
        getsockname(door_, reinterpret_cast<sockaddr*>(&address), &length);
        listen(door_, 1);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/path";
        thread_ = std::thread([this, answer = std::move(answer)] { serve(answer); });
    }
    ~OneAnswer() {
        shutdown(door_, SHUT_RDWR);
        thread_.join();
        close(door_);
    }

    std::string url;
    std::string request;  // whole, once the answer has come

 private:
    void serve(const std::string& answer) {
        const int peer = accept(door_, nullptr, nullptr);
        char bytes[4096];
        for (ssize_t count = 1; count > 0 && !hasWholeRequest();) {
            count = recv(peer, bytes, sizeof bytes, 0);
            if (count > 0) request.append(bytes, static_cast<size_t>(count));
        }
        send(peer, answer.data(), answer.size(), MSG_NOSIGNAL);
        close(peer);
    }
    bool hasWholeRequest() const {
        const size_t head = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
        if (head == std::string::npos || length == std::string::npos) return head != std::string::npos;
        return request.size() >= head + 4 + std::stoul(request.substr(length + 16));
    }

    int door_;
    std::thread thread_;
};

/// Keeps what comes back, and moves time until it does.
struct Answers {
    std::vector<HttpResponse> got;

    HttpDone keep() {
        return [this, caller = std::this_thread::get_id()](const HttpResponse& response) {
            EXPECT_EQ(std::this_thread::get_id(), caller);
            got.push_back(response);
        };
    }
    HttpResponse wait() {
        EXPECT_TRUE(got.empty()) << "answered inside the call";
        const auto latest = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (got.empty() && std::chrono::steady_clock::now() < latest) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Director::main().tick();
        }
        return got.size() == 1 ? got.front() : HttpResponse{-1, "no answer"};
    }
};

TEST(Http, PostsAndReceivesEveryByteAsItIs) {
    const std::string body = "name=\xEC\x9A\xA9\0&x=%"s;
    OneAnswer server("HTTP/1.1 201 Created\r\nContent-Length: 3\r\n\r\na\0b"s);
    Answers answers;
    kx::sendHttpPostRequest(server.url, body, answers.keep());
    const HttpResponse response = answers.wait();
    EXPECT_EQ(response.status, 201);
    EXPECT_EQ(response.body, "a\0b"s);
    EXPECT_TRUE(server.request.starts_with("POST /path ")) << server.request;
    EXPECT_TRUE(server.request.ends_with("\r\n\r\n" + body));
}

TEST(Http, WhatIsNotAWholeAnswerFails) {
    OneAnswer cut("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf");
    const std::string nobody = OneAnswer("").url;
    for (const std::string& url : {cut.url, nobody, "file:///etc/hostname"s, "no address"s}) {
        Answers answers;
        kx::sendHttpGetRequest(url, answers.keep());
        const HttpResponse response = answers.wait();
        EXPECT_EQ(response.status, 0) << url;
        EXPECT_EQ(response.body, "") << url;
    }
    EXPECT_TRUE(cut.request.starts_with("GET /path "));
}

struct FakeSocket : SocketClient {
    static inline SocketEvent onEvent;
    bool connect(const std::string&) override { return true; }
    bool isConnected() const override { return true; }
    void emit(const std::string& event, const std::string& data) override { onEvent(event, data); }
    void disconnect() override {}
};

TEST(SocketIO, TheFirstHandlerOfAnEventStaysUntilDisconnect) {
    EXPECT_FALSE(kx::SocketIO::connect("ws://nowhere")) << "this host has no sockets";
    Host::main().makeSocket = [](SocketEvent onEvent) {
        FakeSocket::onEvent = std::move(onEvent);
        return std::make_unique<FakeSocket>();
    };
    ASSERT_TRUE(kx::SocketIO::connect("ws://somewhere"));

    std::vector<std::string> heard;
    const auto handler = [&](std::string who) {
        return [&heard, who](const std::string& data) {
            heard.push_back(who + data);
            if (data == "bye") kx::SocketIO::disconnect();
        };
    };
    kx::SocketIO::on("turn", handler("a:"));
    kx::SocketIO::on("turn", handler("b:"));
    std::thread([] { kx::SocketIO::emit("turn", "1"); }).join();
    EXPECT_TRUE(heard.empty()) << "events come on the main thread, in a later tick";
    kx::SocketIO::emit("turn", "bye");
    kx::SocketIO::emit("unknown", "2");
    Director::main().tick();
    kx::SocketIO::on("turn", handler("c:"));
    kx::SocketIO::emit("turn", "3");
    Director::main().tick();
    EXPECT_THAT(heard, ElementsAre("a:1", "a:bye", "c:3"));

    kx::SocketIO::disconnect();
    kx::SocketIO::release();
    EXPECT_FALSE(kx::SocketIO::isConnected());
    Host::main().makeSocket = {};
}

}  // namespace
