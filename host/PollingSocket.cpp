#include "host/PollingSocket.h"

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "Classes/Util/Json.h"
#include "engine/system/Http.h"
#include "engine/time/Clock.h"
#include "host/SocketPackets.h"

using namespace engine;

namespace {

constexpr float kFirstRetry = 1, kLongestRetry = 5;  // seconds

/// One connection, from the first request to the last. Its requests keep it alive.
class Session : public std::enable_shared_from_this<Session> {
 public:
    /// `tell` hears every event, and at the end "disconnect", or "error" for a connection that never stood.
    Session(const std::string& server, SocketEvent tell)
        : address_(server + "/socket.io/?EIO=4&transport=polling"), tell_(std::move(tell)) {}

    void open() { ask({}, &Session::opened); }
    void say(std::string packet) {
        unsent_.push_back(std::move(packet));
        post();
    }
    /// What was said before still gets out.
    void close() {
        tell_ = {};
        if (!isOpen_) return;
        unsent_.push_back(packets::kDisconnect);
        say(packets::kClose);
    }
    /// As `close`, without a word.
    void drop() { tell_ = {}; }

    /// Without what is under way when the server hangs up: it would end the next connection too.
    std::vector<std::string> takeUnsent() {
        forgetSent();
        return std::exchange(unsent_, {});
    }

    bool isConnected = false;

 private:
    using Answered = void (Session::*)(const std::string& body);

    void ask(std::optional<std::string> body, Answered answered, bool isForNews = false) {
        sendHttp({.url = address_, .body = std::move(body), .type = "text/plain;charset=UTF-8", .isForNews = isForNews},
                 [self = shared_from_this(), answered](const HttpResponse& response) {
                     if (response.status == 200) return (self.get()->*answered)(response.body);
                     self->sending_ = 0;  // perhaps nobody has heard it
                     self->end();
                 });
    }

    void opened(const std::string& body) {
        const bool isGreeting = body.starts_with(packets::kOpen);
        const std::string id =
            isGreeting ? kx::JSON::getStr(kx::JSON::parse(body.substr(1), "The real-time server"), "sid") : "";
        if (id.empty()) return end();
        address_ += "&sid=" + id;
        isOpen_ = true;
        say(packets::kConnect);
        poll();
    }

    /// One request always waits for what the server has to say.
    void poll() {
        if (tell_) ask({}, &Session::heard, true);
    }
    void heard(const std::string& body) {
        for (const std::string& packet : packets::split(body)) {
            if (tell_) take(packet);
        }
        poll();
    }
    void take(const std::string& packet) {
        if (packet == packets::kPing) {
            say(packets::kPong);
        } else if (packet.starts_with(packets::kConnect)) {
            isConnected = true;
            tell_("connect", "");
        } else if (const auto event = packets::read(packet)) {
            tell_(event->name, event->data);
        } else if (packet == packets::kDisconnect || packet.starts_with(packets::kRefused) ||
                   !(packet == packets::kNothing || packet.starts_with(packets::kMessage))) {
            // Closed, or no packet at all: somebody in between answers with a page of their own.
            end();
        }
    }

    /// One request at a time, which keeps the order.
    void post() {
        if (sending_ > 0 || unsent_.empty()) return;
        sending_ = std::ssize(unsent_);
        ask(packets::join(unsent_), &Session::posted);
    }
    void posted(const std::string&) {
        forgetSent();
        post();
    }
    void forgetSent() { unsent_.erase(unsent_.begin(), unsent_.begin() + std::exchange(sending_, 0)); }

    void end() {
        if (const SocketEvent tell = std::exchange(tell_, {})) {
            tell(std::exchange(isConnected, false) ? "disconnect" : "error", "");
        }
    }

    std::string address_;
    SocketEvent tell_;
    std::vector<std::string> unsent_;
    ptrdiff_t sending_ = 0;  // of them, in the running request
    bool isOpen_ = false;
};

class PollingSocket final : public SocketClient, ActOwner {
 public:
    explicit PollingSocket(SocketEvent onEvent) : onEvent_(std::move(onEvent)) {}
    ~PollingSocket() override {
        // The program may be ending: there is nobody left to send a farewell.
        if (session_) session_->drop();
    }

    bool connect(const std::string& url) override {
        disconnect();
        url_ = url;
        open();
        return true;
    }
    bool isConnected() const override { return session_ && session_->isConnected; }

    void emit(const std::string& event, const std::string& data) override {
        const std::string packet = packets::write({event, data});
        if (!isConnected()) return kept_.push_back(packet);
        session_->say(packet);
        for (std::string& late : std::exchange(kept_, {})) session_->say(std::move(late));
    }

    void disconnect() override {
        stopActs();
        kept_.clear();
        retry_ = kFirstRetry;
        if (const auto session = std::exchange(session_, {})) session->close();
    }

 private:
    void open() {
        session_ = std::make_shared<Session>(
            url_, [this](const std::string& event, const std::string& data) { heard(event, data); });
        session_->open();
    }

    void heard(const std::string& event, const std::string& data) {
        if (event == "connect") retry_ = kFirstRetry;
        if (event == "disconnect" || event == "error") reopen();
        onEvent_(event, data);
    }

    void reopen() {
        for (std::string& packet : std::exchange(session_, {})->takeUnsent()) {
            if (packet.starts_with(packets::kEvent)) kept_.push_back(std::move(packet));
        }
        run(after(retry_, [this] { open(); }));
        retry_ = std::min(2 * retry_, kLongestRetry);
    }

    SocketEvent onEvent_;
    std::string url_;
    std::shared_ptr<Session> session_;
    std::vector<std::string> kept_;
    float retry_ = kFirstRetry;
};

}  // namespace

std::unique_ptr<SocketClient> makePollingSocket(SocketEvent onEvent) {
    return std::make_unique<PollingSocket>(std::move(onEvent));
}
