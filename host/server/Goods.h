#pragma once

#include <vector>

#include "host/server/Call.h"

/// What accounts own, and how it comes and goes.
namespace server {

using enum RV::protocol::Good;

inline constexpr int kHeartPrice = 20, kTurnsPrice = 50;  // gems for all that are missing, and for five turns

struct Reward {
    int type = 0;
    int value = 0;  // how many; or which rune, hero or spell
    int pieces = 1;
};

void pay(Json& me, int good, int price);
/// The answer holds all that the client needs to show them, wherever a reply may carry rewards.
Json gain(Json& me, const std::vector<Reward>& rewards);
/// The same for a reply that has a place for one alone: "reward" and "result".
Json gainOne(Json& me, const Reward& reward);
/// Money, experience and hearts, as every change of them is answered, and what else there is to say.
Json assets(const Json& me, const Json& more = Json::object());

/// Something that grows back by itself, one after the other.
struct Growing {
    const char *count, *changed;
    int seconds, most;

    int now(const Json& me) const;
    /// When the next one comes.
    std::string next(const Json& me) const;
    void add(Json& me, int number) const;
};
inline constexpr Growing kHearts{"heart", "heartLastUpdateTime", RV::kHeartSeconds, RV::kMostHearts};
inline constexpr Growing kKeys{"sword", "swordTime", 4 * 3600, 3};

/// A chest holds gold, and pieces of a hero of each grade and of a spell.
struct Chest {
    int normal, rare, hero, epic, spell, gold;
};
/// The wooden, rare, hero and epic chest.
const Chest& chest(int box);
/// Better leagues fill them with more gold.
int goldOf(const Json& me, const Chest& chest);
Json openChest(Json& me, int box);

}  // namespace server
