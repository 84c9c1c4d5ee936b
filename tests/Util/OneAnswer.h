/*
 * Serves one canned HTTP answer over a loopback socket from a thread of its own. The constructor
 * opens the port and fills url, the thread collects the request until it is whole and then
 * replies, and the destructor waits for that thread before it closes the port.
 */
#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>
#include <thread>
#include <utility>

/// Answers one request on this machine with the given bytes, then hangs up.
class OneAnswer {
 public:
    explicit OneAnswer(std::string answer) : door_(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t length = sizeof address;
        bind(door_, reinterpret_cast<sockaddr*>(&address), length);
        // The port was left at 0, so the system picked a free one, and only this call tells which.
        getsockname(door_, reinterpret_cast<sockaddr*>(&address), &length);
        listen(door_, 1);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread_ = std::thread([this, answer = std::move(answer)] { serve(answer); });
    }
    ~OneAnswer() {
        // This wakes a thread that still waits in accept; without it the join would hang when
        // nobody ever called.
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
        // The 4 skips the blank line after the headers, and 16 is the length of "Content-Length:
        // ".
        return request.size() >= head + 4 + std::stoul(request.substr(length + 16));
    }

    int door_;
    std::thread thread_;
};
