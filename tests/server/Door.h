#pragma once

#include <httplib.h>

#include <functional>
#include <string>
#include <thread>
#include <utility>

/// Stands between the game and its server, and can answer in its place.
class Door {
 public:
    using Answer = std::function<void(const httplib::Request&, httplib::Response&)>;

    /// `answer` runs on threads of the door's own.
    explicit Door(Answer answer) {
        http_.set_tcp_nodelay(true);
        http_.set_keep_alive_max_count(1);
        http_.Get(".*", answer);
        http_.Post(".*", std::move(answer));
        url = "http://127.0.0.1:" + std::to_string(http_.bind_to_any_port("127.0.0.1"));
        thread_ = std::thread([this] { http_.listen_after_bind(); });
        while (!http_.is_running()) std::this_thread::yield();
    }
    ~Door() {
        http_.stop();
        thread_.join();
    }

    /// What the server behind the door says.
    static void letThrough(const std::string& server, const httplib::Request& request, httplib::Response& response) {
        constexpr const char* kKey = "Idempotency-Key";
        const auto type = [](const auto& message) { return message.get_header_value("Content-Type"); };
        httplib::Client client(server);
        client.set_read_timeout(60);  // news may take long
        const auto reply =
            request.method == "GET"
                ? client.Get(request.target)
                : client.Post(request.target, {{kKey, request.get_header_value(kKey)}}, request.body, type(request));
        response.status = reply ? reply->status : 500;
        if (reply) response.set_content(reply->body, type(*reply));
    }

    std::string url;

 private:
    httplib::Server http_;
    std::thread thread_;
};
