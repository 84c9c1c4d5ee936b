/*
 * Runs a single request against a local server with a prepared answer and keeps what was sent.
 * answer() points the game at that server, calls the request, lets time pass until its callback
 * comes, and then cuts the raw HTTP text into sentTo and sent. reply() does the same for a plain
 * success, and form() decodes the body. Both strings hold just the latest request, so they have to
 * be read before the next one.
 */
#pragma once

#include <map>
#include <string>
#include <vector>

#include "Classes/Data/RewardQueue.h"
#include "Classes/Net/LostAnswers.h"
#include "Classes/Net/Requests.h"
#include "Classes/Net/Server.h"
#include "engine/scene/Director.h"
#include "engine/system/Settings.h"
#include "tests/Data/RecordTest.h"
#include "tests/Util/OneAnswer.h"
#include "tests/Util/Time.h"

/// Sends requests to a server that gives the answer that the test wants.
struct NetTest : RecordTest {
    /// Returns the code that the caller gets.
    template <class Request, class... Values>
    int answer(const std::string& head, const std::string& body, const Request& request, const Values&... values) {
        // The head is the status with its reason, such as "200 OK"; the length is counted from the
        // body, so callers never give it.
        OneAnswer server("HTTP/1.1 " + head + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body);
        RV::ServerAddr::getInstance()->address = server.url;
        RV::Http::LostAnswers::instance.reset();  // it would first renew the records
        // Collects every call instead of the last code, so a callback that never comes, or comes
        // twice, shows up as -1.
        std::vector<int> codes;
        request(values..., [&](int code, const kx::JSON::Value&) { codes.push_back(code); });
        letPassUntil([&] { return !codes.empty(); });
        // In "POST /a/b HTTP/1.1" the path lies between the first and the second space, and the
        // body begins behind the first empty line.
        const size_t path = server.request.find(' ') + 1, bodyStart = server.request.find("\r\n\r\n") + 4;
        sentTo = server.request.substr(path, server.request.find(' ', path) - path);
        sent = server.request.substr(bodyStart);
        return codes.size() == 1 ? codes.front() : -1;
    }
    // For tests of what an answer does to the records: the request has to succeed with code 0.
    template <class Request, class... Values>
    void reply(const std::string& json, const Request& request, const Values&... values) {
        EXPECT_EQ(answer("200 OK", json, request, values...), 0);
    }

    /// The sent body as the server reads it.
    std::map<std::string, std::string> form() const {
        std::map<std::string, std::string> fields;
        std::string name, word;
        // Goes one past the end and takes that place for an '&', which stores the last field too:
        // "a=1&b=x%20y" gives a as "1" and b as "x y". An empty body therefore yields one field
        // with an empty name.
        for (size_t at = 0; at <= sent.size(); ++at) {
            const char c = at < sent.size() ? sent[at] : '&';
            if (c == '=') {
                name = std::exchange(word, {});
            } else if (c == '&') {
                EXPECT_TRUE(fields.emplace(name, std::exchange(word, {})).second) << name << " came twice";
            } else if (c == '%') {
                // Takes the two hex digits as one byte, so a UTF-8 letter is put together from
                // several rounds.
                word += static_cast<char>(std::stoi(sent.substr(at + 1, 2), nullptr, 16));
                at += 2;
            } else {
                word += c == '+' ? ' ' : c;
            }
        }
        return fields;
    }

    std::string sentTo, sent;
};
