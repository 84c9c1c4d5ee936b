/*
 * Turns events into socket.io packets and back. On the way out an event becomes a JSON list behind
 * its mark, and `join` strings packets together; on the way in `split` cuts the body and `read`
 * picks out the events.
 */
#include "host/SocketPackets.h"

#include <algorithm>
#include <array>

#include "Classes/Util/Json.h"

namespace packets {

namespace {

constexpr char kBetween = '\x1e';

/// What a client tells of itself. A peer that sends these pretends something.
constexpr std::array kReserved{"connect", "disconnect", "error"};

std::string textOf(const rapidjson::Value& value) {
    // The length is passed along so that a zero character inside the text doesn't cut it short.
    if (value.IsString()) return {value.GetString(), value.GetStringLength()};
    rapidjson::StringBuffer text;
    rapidjson::Writer writer(text);
    value.Accept(writer);
    return text.GetString();
}

}  // namespace

std::string join(const std::vector<std::string>& list) {
    std::string body;
    for (const std::string& packet : list) {
        if (!body.empty()) body += kBetween;
        body += packet;
    }
    return body;
}

std::vector<std::string> split(const std::string& body) {
    std::vector<std::string> list;
    for (size_t start = 0, end = 0; end != std::string::npos; start = end + 1) {
        // At the last piece `end` is npos, so `substr` takes the rest and the loop stops. An empty
        // body gives one empty packet.
        end = body.find(kBetween, start);
        list.push_back(body.substr(start, end - start));
    }
    return list;
}

// Gives 42["hi","there"], for example. JSON escapes control characters, so `kBetween` can't turn
// up inside a packet written here.
std::string write(const Event& event) {
    rapidjson::StringBuffer text;
    rapidjson::Writer writer(text);
    writer.StartArray();
    writer.String(event.name.data(), static_cast<rapidjson::SizeType>(event.name.size()));
    writer.String(event.data.data(), static_cast<rapidjson::SizeType>(event.data.size()));
    writer.EndArray();
    return kEvent + text.GetString();
}

std::optional<Event> read(const std::string& packet) {
    // The number of an expected receipt may stand before the list.
    const size_t list = packet.find('[');
    if (!packet.starts_with(kEvent) || list == std::string::npos) return {};
    const rapidjson::Document values = kx::JSON::parse(packet.substr(list), "An event of the real-time link");
    if (!values.IsArray() || values.Empty() || !values[0].IsString()) return {};
    // Values after the second are dropped, and a missing second gives empty data.
    Event event{textOf(values[0]), values.Size() > 1 ? textOf(values[1]) : ""};
    if (std::find(kReserved.begin(), kReserved.end(), event.name) != kReserved.end()) return {};
    return event;
}

}  // namespace packets
