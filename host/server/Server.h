#pragma once

#include <functional>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>

namespace server {

/// How long players wait in a real-time battle, in seconds.
struct Patience {
    double alone = 10;    // for an opponent, until one of the server's own people comes
    double member = 20;   // for another member of the guild, until one of these joins the friendly match
    double lost = 20;     // for an opponent whose connection is gone, until the battle is theirs
    double missing = 15;  // for one who has yet to see the battle that the other one sees: nobody thinks there
    double silent = 60;   // for one who is connected but says nothing; longer than any turn
    double pulse = 5;     // for a connection's next sign of life; after twice that it is broken
};

struct Setup {
    std::string accounts;   // the file that keeps them
    int port = 0;           // 0 takes any free one
    std::string resources;  // a folder of files that the game downloads, if there is one
    Patience patience = {};
    bool endsWithGame = false;  // with that of the player whose own it is
};

/// The game server, for players on this machine alone. It runs until it goes.
/// It reads the game's tables, so their folder has to be among the search paths.
class Server {
 public:
    /// Throws when the port is taken or the accounts can't be read.
    explicit Server(const Setup& setup);
    ~Server();

    /// Where the game finds it.
    const std::string& url() const;
    /// Arranges what the server remembers, between two requests.
    void change(const std::function<void(nlohmann::json& world)>& work);

 private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};

}  // namespace server
