/*
 * Checks HTTP requests against a one-shot server on a real socket, and socket events against a
 * fake that echoes them. Both kinds of answers are handed over on the main thread in a later tick,
 * so a test starts a call, lets ticks pass and only then looks at what was collected.
 */
#include <gmock/gmock.h>

#include <chrono>
#include <thread>
#include <utility>

#include "Classes/Util/Http.h"
#include "Classes/Util/SocketIO.h"
#include "engine/scene/Director.h"
#include "engine/system/Host.h"
#include "tests/Util/OneAnswer.h"
#include "tests/Util/Time.h"

using namespace engine;
using namespace std::string_literals;
using testing::ElementsAre;

namespace {

/// Keeps what comes back, and moves time until it does.
struct Answers {
    std::vector<HttpResponse> got;

    // The callback holds this, so the Answers object has to outlive the request. The thread id is
    // taken here, when the request is made, and compared when the answer arrives.
    HttpDone keep() {
        return [this, caller = std::this_thread::get_id()](const HttpResponse& response) {
            EXPECT_EQ(std::this_thread::get_id(), caller);
            got.push_back(response);
        };
    }
    // A second answer is as wrong as none: both give status -1, which no test expects.
    HttpResponse wait() {
        EXPECT_TRUE(got.empty()) << "answered inside the call";
        letPassUntil([this] { return !got.empty(); });
        return got.size() == 1 ? got.front() : HttpResponse{-1, "no answer"};
    }
};

TEST(Http, PostsAndReceivesEveryByteAsItIs) {
    // The s suffix keeps the zero byte inside the text; a plain literal would end there.
    const std::string body = "name=\xEC\x9A\xA9\0&x=%"s;
    OneAnswer server("HTTP/1.1 201 Created\r\nContent-Length: 3\r\n\r\na\0b"s);
    Answers answers;
    kx::sendHttpPostRequest(server.url + "/path", body, answers.keep());
    const HttpResponse response = answers.wait();
    EXPECT_EQ(response.status, 201);
    EXPECT_EQ(response.body, "a\0b"s);
    EXPECT_TRUE(server.request.starts_with("POST /path ")) << server.request;
    EXPECT_TRUE(server.request.ends_with("\r\n\r\n" + body));
}

TEST(Http, WhatIsNotAWholeAnswerFails) {
    // The header promises 100 bytes but 4 follow before the server hangs up, so the answer must
    // not pass as status 200.
    OneAnswer cut("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf");
    // The server dies at the end of this statement, which leaves an address where nobody listens
    // any more.
    const std::string nobody = OneAnswer("").url;
    for (const std::string& url : {cut.url + "/path", nobody, "file:///etc/hostname"s, "no address"s}) {
        Answers answers;
        kx::sendHttpGetRequest(url, answers.keep());
        const HttpResponse response = answers.wait();
        EXPECT_EQ(response.status, 0) << url;
        EXPECT_EQ(response.body, "") << url;
    }
    EXPECT_TRUE(cut.request.starts_with("GET /path "));
}

struct FakeSocket : SocketClient {
    // It is static because the test never holds the socket that makeSocket returns; emit passes
    // each event straight back through it.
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
    // The join proves that the event was sent before the check below, so an empty list means it is
    // waiting for a tick.
    std::thread([] { kx::SocketIO::emit("turn", "1"); }).join();
    EXPECT_TRUE(heard.empty()) << "events come on the main thread, in a later tick";
    kx::SocketIO::emit("turn", "bye");
    kx::SocketIO::emit("unknown", "2");
    Director::main().tick();
    // The handler a: disconnected on "bye", which freed the event; before that b: was turned away
    // because a: was there first.
    kx::SocketIO::on("turn", handler("c:"));
    kx::SocketIO::emit("turn", "3");
    Director::main().tick();
    EXPECT_THAT(heard, ElementsAre("a:1", "a:bye", "c:3"));

    kx::SocketIO::disconnect();
    kx::SocketIO::release();
    EXPECT_FALSE(kx::SocketIO::isConnected());
}

}  // namespace
