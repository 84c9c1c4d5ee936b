#pragma once

#include <algorithm>
#include <string>

/// What the game and its server agree on. Both include this, so that neither side changes it alone.
namespace RV {

namespace protocol {

/// What players get, own and pay with, by the number that it has in replies, requests and tables.
enum Good {
    Exp = 1,
    Gold = 2,
    Gems = 3,
    Mushrooms = 4,
    Hearts = 5,
    Skin = 6,  // one of a hero, who comes along
    Rune = 7,
    Keys = 8,
    HeroPieces = 100,
    SpellPieces = 101,
};

/// Why the server refuses something. OS_error_Lang has a text for each.
enum Refusal {
    Unknown = 100,
    NoAccount = 104,
    SessionEnded = 105,
    NameTaken = 106,
    GemsFull = 109,
    GoldFull = 111,
    OldVersion = 112,
    HighestLevel = 302,
    NotReady = 403,
    WrongCode = 404,
    RunesFull = 800,
    SlotTaken = 801,
    NotEnoughGold = 1101,
    NotEnoughGems = 1102,
    NoGuildName = 1105,
    Silent = 1109,  // the player needn't hear of it
    GuildFull = 1110,
    TooFewTrophies = 1111,
    NoMember = 1206,
};

}  // namespace protocol

using protocol::Good;
using protocol::Refusal;

// --- ways ---

inline const std::string kGamePath = "/tolvanegate";          // of all requests but those about the server itself
inline const std::string kLinkPrefix = "uzjqkrbji5fxctfrx/";  // of all events of the real-time link

// --- texts: characters that the game's boxes take ---

constexpr int kLongestName = 10;  // of players and guilds
constexpr int kLongestGuildMessage = 100;
constexpr int kLongestChat = 50;

// --- numbers ---

constexpr int kGuildSize = 30;
constexpr int kMostHearts = 5, kHeartSeconds = 600;  // until one has grown back
constexpr int kFreeChestSeconds = 3 * 3600;

// --- league tiers, from 1 without one over 2, bronze 3, to 19, champion 1 ---

/// 0 without a tier, 1 bronze to 6 champion. Peers may name any number.
constexpr int tierClass(int tierId) {
    return (std::clamp(tierId, 0, 19) + 1) / 3;
}
constexpr int division(int tierId) {
    return 3 - (tierId + 1) % 3;
}

constexpr int kFourHeroesClass = 3;  // from the gold league on a side fields four heroes instead of three
constexpr bool fieldsFourHeroes(int tierId) {
    return tierClass(tierId) >= kFourHeroesClass;
}

}  // namespace RV
