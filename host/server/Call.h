#pragma once

#include <map>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "Classes/Util/Protocol.h"

/// The local game server: one function an operation, in a file for each part of the game.
namespace server {

using Json = nlohmann::json;

using RV::Refusal;

/// Ends an operation, which then has changed nothing.
inline void require(bool holds, Refusal otherwise = Refusal::Unknown) {
    if (!holds) throw otherwise;
}

inline void add(Json& number, int more) {
    number = (number.is_null() ? 0 : int(number)) + more;
}

/// JSON that a client has written. Null when it is none, or not as the game writes it: whoever copies it needs stack
/// for each level, and every number has to fit an int.
Json readJson(const std::string& text);

/// What an operation works with.
struct Call {
    Json& world;  // everything that the server remembers
    Json& me;     // the account that asks; null before there is a session
    const std::map<std::string, std::string>& form;
    const std::string& address;  // of this server

    std::string text(const std::string& name) const;
    /// Refuses what a player can't have typed into the game's own box, which takes so many characters.
    std::string typed(const std::string& name, int longest, Refusal otherwise = Refusal::Unknown) const;
    /// The same for a name, which players have to tell from all others. Blanks around it go.
    std::string name(const std::string& field) const;
    int number(const std::string& name) const;
    /// A list "1,2,3", perhaps in brackets.
    std::vector<int> numbers(const std::string& name) const;
};

/// Gives the reply.
using Operation = Json (*)(const Call& call);
/// By path, without the part that all share.
using Operations = std::map<std::string, Operation>;

extern const Operations kEntrance;  // for everybody; all others need a session
extern const Operations kAccount, kAdventure, kItems, kMail, kMissions;
extern const Operations kHeroes, kRunes, kSpells, kShop;
extern const Operations kLeague, kSeasons, kBattles, kRanking;
extern const Operations kGuild, kGuildChat;

}  // namespace server
