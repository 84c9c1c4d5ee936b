#include "host/server/Party.h"

#include <algorithm>
#include <set>

#include "host/server/Collection.h"
#include "host/server/Tables.h"
#include "host/server/Time.h"

namespace server {

namespace {

constexpr size_t kMostHeroes = 4;

/// Games learn of the new ones when they come home, so whoever has just started a battle may bring one of last week.
bool isFree(int hero) {
    const long week = periodsOf(kWeek);
    return std::ranges::any_of(std::array{week, week - 1},
                               [&](long one) { return std::ranges::count(heroesOfWeek(one), hero) > 0; });
}

/// Whoever has missed an answer plays with less than they have, and the other player sees the same battle.
int levelOf(const Json& card, const Json& named) {
    return std::clamp<int>(named.at("level"), 1, card["level"]);
}

Json runesOf(const Json& card, const Json& named, const std::string& kind) {
    Json runes = Json::array();
    for (int slot = 0; slot < 6; ++slot) {
        const int worn = card.value(kind + "_0" + std::to_string(slot + 1), 0);
        runes.push_back(named.value(Json::json_pointer("/" + kind) / slot, 0) == worn ? worn : 0);
    }
    return runes;
}

bool canFight(const Json& card) {
    return card["owned"] == 1 || isFree(card["heroId"]);
}

Json chosenHero(const Json& me, const Json& named) {
    const int id = named.at("id");
    const Json card = view(me, kHero, id);
    require(canFight(card));
    Json hero{{"id", id}, {"level", levelOf(card, named)}, {"skin", 1}};
    for (const char* kind : {"atk_rune", "hp_rune", "sk_rune"}) hero[kind] = runesOf(card, named, kind);
    return hero;
}

}  // namespace

std::array<int, 4> heroesOfWeek(long week) {
    constexpr int kOwned = 4;  // the first ones everybody has
    const long others = std::ssize(rows("Hero")) - kOwned;
    std::array<int, 4> heroes;
    for (long next = week * std::ssize(heroes); int& hero : heroes)
        hero = static_cast<int>(next++ % others) + kOwned + 1;
    return heroes;
}

Json chosenParty(const Json& me, const Json& named) {
    require(named.is_array() && named.size() <= kMostHeroes);
    std::set<int> ids;
    Json party = Json::array();
    for (const Json& hero : named) {
        party.push_back(chosenHero(me, hero));
        require(ids.emplace(hero["id"]).second);  // nobody stands there twice
    }
    return party;
}

Json toldParty(const Json& me, const Json& told) {
    std::set<int> ids;
    Json party = Json::array();
    for (const Json& hero : told) {
        const Json card = view(me, kHero, hero.at("id"));
        // A result may come weeks later, when a free hero is free no more.
        if (ids.size() == kMostHeroes || !canFight(card) || !ids.emplace(card["heroId"]).second) continue;
        party.push_back({{"id", card["heroId"]}, {"level", levelOf(card, hero)}, {"data", hero.at("data")}});
    }
    return party;
}

Json chosenSpell(const Json& me, const Json& named) {
    const Json card = view(me, kSpell, named.at("id"));
    require(card["owned"] == 1);
    return {{"id", named["id"]}, {"level", levelOf(card, named)}};
}

}  // namespace server
