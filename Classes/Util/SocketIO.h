#pragma once

#include <functional>
#include <string>

namespace kx {

/// The host's connection of the real-time link.
class SocketIO {
 public:
    using Handler = std::function<void(const std::string& data)>;

    /// False when the host has none.
    static bool connect(const std::string& url);
    static bool isConnected();
    static void emit(const std::string& event, const std::string& data);
    /// Called on the main thread. The first handler of an event stays until the connection is ended.
    static void on(const std::string& event, Handler handler);
    /// Forgets all handlers.
    static void disconnect();
    /// Lets go of the connection; the next `connect` makes a new one.
    static void release();
};

}  // namespace kx
