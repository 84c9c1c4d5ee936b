#pragma once

#include <optional>
#include <string>
#include <vector>

/// How socket.io 5 writes itself over HTTP: a body holds packets, and a packet is a mark with a text behind it.
namespace packets {

// Marks of the transport.
inline const std::string kOpen = "0", kClose = "1", kPing = "2", kPong = "3", kMessage = "4", kNothing = "6";
// Marks of the conversation.
inline const std::string kConnect = "40", kDisconnect = "41", kEvent = "42", kRefused = "44";

std::string join(const std::vector<std::string>& list);
std::vector<std::string> split(const std::string& body);

struct Event {
    std::string name, data;
};
std::string write(const Event& event);
/// Empty for packets that are none. Data that is no text comes as JSON.
std::optional<Event> read(const std::string& packet);

}  // namespace packets
