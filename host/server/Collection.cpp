/*
 * Works on the heroes, spells and runes in an account's JSON. A Kind names the list, id and table,
 * so one set of functions serves heroes and spells. view builds what the client gets from the
 * stored card and the table, and canRise and levelUp read their conditions from that same view.
 * Buying, rising and adding a rune change the account only after their checks have passed.
 */
#include "host/server/Collection.h"

#include <algorithm>

#include "host/server/Goods.h"
#include "host/server/Season.h"
#include "host/server/Tables.h"

namespace server {

namespace {

/// What the account has reached towards a condition.
int reached(const Json& me, int condition) {
    switch (condition) {
        case 1:
            return me["level"];
        case 2:
            return tierClass(me["bestTierId"]);
        case 3:
            return static_cast<int>(me["stars"].size());
        case 4:
            return me["win"];
        default:
            return 0;
    }
}

bool isUnlocked(const Json& me, const Json& row) {
    // A row without a condition asks for 0, and 0 >= 0 unlocks it.
    return reached(me, row.value("OPTION_01_TYPE", 0)) >= row.value("OPTION_01_VAL", 0);
}

bool owns(const Json& me, const Kind& kind, int id) {
    return me[kind.list].contains(std::to_string(id));
}

}  // namespace

Json view(const Json& me, const Kind& kind, int id) {
    const Json& rules = row(kind.table, id);
    const bool isOwned = owns(me, kind, id);
    // A copy, so the fields added below don't get into the account.
    Json card = isOwned ? me[kind.list][std::to_string(id)] : Json{{"level", 1}, {"cur_piece", 0}};
    card[kind.id] = id;
    card["owned"] = int(isOwned);
    card["unlocked"] = int(isOwned || isUnlocked(me, rules));
    card["skinId"] = 1;
    const int level = card["level"];
    const bool canRise = level < rules["MAX_LV"];
    // Level 3 needs 18 pieces. 0 stands for the highest level, and canRise and levelUp rely on
    // that.
    card["needed_piece"] = canRise ? 2 * level * level : 0;
    // The price is in the row of the level to come, which is looked up only if there is one.
    card["lvupGold"] = canRise ? row("SpellLv", level + 1)["TYPE_01_PRICE"] : Json(0);
    return card;
}

Json viewAll(const Json& me, const Kind& kind) {
    Json cards = Json::array();
    for (const auto& [id, rules] : rows(kind.table)) cards.push_back(view(me, kind, id));
    return cards;
}

bool canRise(const Json& me, const Kind& kind, int id) {
    return view(me, kind, id)["needed_piece"] > 0;
}

Json addPieces(Json& me, const Kind& kind, int id, int pieces) {
    if (!owns(me, kind, id)) me[kind.list][std::to_string(id)] = {{"level", 1}, {"cur_piece", 0}};
    Json& held = me[kind.list][std::to_string(id)]["cur_piece"];
    add(held, pieces);
    return view(me, kind, id);
}

Json buy(Json& me, const Kind& kind, int id, const Price& price) {
    const Json& rules = row(kind.table, id);
    require(!owns(me, kind, id));
    require(!price.needsUnlock || isUnlocked(me, rules), Refusal::NotReady);
    pay(me, rules[price.good], rules[price.amount]);
    // No pieces, but the card itself at level 1.
    return addPieces(me, kind, id, 0);
}

Json levelUp(Json& me, const Kind& kind, int id) {
    require(owns(me, kind, id));
    const Json before = view(me, kind, id);
    const int pieces = before["cur_piece"], needed = before["needed_piece"], level = before["level"];
    require(needed > 0, Refusal::HighestLevel);
    require(pieces >= needed);
    pay(me, Gold, before["lvupGold"]);
    // Pieces beyond the need stay: 20 at level 3 leave 2.
    me[kind.list][std::to_string(id)].update({{"level", level + 1}, {"cur_piece", pieces - needed}});
    return view(me, kind, id);
}

Json addRune(Json& me, int itemId) {
    row("Rune", itemId);
    require(me["runes"].size() < kMostRunes, Refusal::RunesFull);
    // Ids 1 to 12 are type 1, 13 to 24 type 2.
    const int seq = int(me["lastRune"]) + 1, runesOfAType = 12;
    me["lastRune"] = seq;
    return me["runes"].emplace_back(
        Json{{"seq", seq}, {"itemId", itemId}, {"runeType", 1 + (itemId - 1) / runesOfAType}});
}

Json takeRune(Json& me, int seq) {
    Json& runes = me["runes"];
    const auto place = std::find_if(runes.begin(), runes.end(), [&](const Json& rune) { return rune["seq"] == seq; });
    require(place != runes.end());
    // Moved out first, since erase destroys the element.
    Json rune = std::move(*place);
    runes.erase(place);
    return rune;
}

}  // namespace server
