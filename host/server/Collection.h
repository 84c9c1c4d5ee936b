#pragma once

#include "host/server/Call.h"

/// Heroes, spells and runes of an account.
namespace server {

/// Heroes and spells are bought, and rise, in the same way.
struct Kind {
    const char *list, *id, *table;
};
inline constexpr Kind kHero{"heroes", "heroId", "Hero"}, kSpell{"spells", "spellId", "Spell"};

/// One, as the client reads it; and all that there are.
Json view(const Json& me, const Kind& kind, int id);
Json viewAll(const Json& me, const Kind& kind);
/// At the highest level pieces are of no use any more.
bool canRise(const Json& me, const Kind& kind, int id);

/// The first pieces bring the hero or spell itself.
Json addPieces(Json& me, const Kind& kind, int id, int pieces);
/// Columns of a table.
struct Price {
    const char *good, *amount;
    bool needsUnlock;
};
inline constexpr Price kUnlocked{"PRICE_TYPE", "PRICE", true}, kAtOnce{"UNLOCK_TYPE", "UNLOCK_PRICE", false};
Json buy(Json& me, const Kind& kind, int id, const Price& price);
Json levelUp(Json& me, const Kind& kind, int id);

/// The bag holds the runes that no hero wears.
inline constexpr int kMostRunes = 200;
Json addRune(Json& me, int itemId);
Json takeRune(Json& me, int seq);

}  // namespace server
