#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {

/// A socket.io connection. It tells of events by the function that it was made with, on any thread: those of the
/// server, and its own "connect", "disconnect" (it broke) and "error" (no connection came about). It then tries again
/// by itself.
class SocketClient {
 public:
    virtual ~SocketClient() = default;
    /// Whether the attempt has started.
    virtual bool connect(const std::string& url) = 0;
    virtual bool isConnected() const = 0;
    /// Without a connection it is kept for the next one, where it follows the first thing said: the greeting.
    virtual void emit(const std::string& event, const std::string& data) = 0;
    virtual void disconnect() = 0;
};
using SocketEvent = std::function<void(const std::string& event, const std::string& data)>;

/// What the machine around the program does for it. A host that can't do one of these leaves it out.
struct Host {
    static Host& main();

    std::string language = "en";  // of the device, two letters
    std::function<void(const std::string& url)> openUrl;
    std::function<void(const std::string& text)> copyText;  // for another program to paste
    std::function<void(const std::string&name)> sendAnalytics, logMilestone;
    std::function<std::unique_ptr<SocketClient>(SocketEvent onEvent)> makeSocket;
    std::function<int(const std::string& text)> textLength;
    std::function<std::string(const std::string& text, int length)> firstCharacters;
    std::function<int()> freeMegabytes;  // where the program keeps its files

    // The player's account with the platform. The answer to both requests comes later.
    std::function<bool()> isSignedIn;
    std::function<std::string()> playerId;
    std::function<void()> signIn, signOut;
    std::function<void(const std::string& id)> unlockAchievement;

    // Ads that are watched for a reward. One is loaded ahead.
    std::function<bool()> hasAd;
    std::function<void()> loadAd, playAd;
};

}  // namespace engine
