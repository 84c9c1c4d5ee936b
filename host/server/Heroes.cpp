/*
 * Answers the /heroes/ requests: listing, buying and upgrading heroes, and placing runes on them.
 * A rune on a hero is just an item id under the name of its slot, and an empty slot has no such
 * entry. The three rune operations find their place through slotOf, which checks hero, type and
 * slot; swapRune reuses removeRune to empty a taken slot, and putOnRune is swapRune for empty ones
 * only.
 */
#include "host/server/Collection.h"
#include "host/server/Goods.h"
#include "host/server/Tables.h"

namespace server {

namespace {

/// A place for a rune on a hero: "atk_rune_01" to "sk_rune_06".
struct Slot {
    // A reference, so that changes reach the player's own hero, even through a const Slot.
    Json& hero;
    std::string name;

    bool isSet() const { return hero.contains(name); }
    /// The rune goes back into the bag, for a price.
    Json clear(Json& me) {
        require(isSet());
        // Copied, since the entry is erased before the rune goes back into the bag.
        const int itemId = hero[name];
        const Json& rune = row("Rune", itemId);
        pay(me, rune["CLEAR_PRICE_TYPE"], rune["CLEAR_PRICE"]);
        hero.erase(name);
        return addRune(me, itemId);
    }
};

/// One that the player's level has opened.
Slot slotOf(const Call& call) {
    static constexpr const char* names[] = {"atk_rune_0", "hp_rune_0", "sk_rune_0"};
    static constexpr const char* columns[] = {"Slot_ATK", "Slot_HP", "Slot_SK"};
    const int type = call.number("runeType"), slot = call.number("slotId");
    const auto hero = call.me["heroes"].find(call.text("heroId"));
    require(hero != call.me["heroes"].end() && type >= 1 && type <= 3);
    // The table tells how many slots of each type are open at the player's level; higher ones are
    // refused.
    require(slot >= 1 && slot <= row("RuneSlot", call.me["level"])[columns[type - 1]]);
    // Type 3 with slot 2 gives "sk_rune_02".
    return {*hero, names[type - 1] + std::to_string(slot)};
}

Json list(const Call& call) {
    return viewAll(call.me, kHero);
}

Json bought(const Call& call, const Price& price) {
    const Json hero = buy(call.me, kHero, call.number("heroId"), price);
    return assets(call.me, {{"heroInfo", hero}});
}

Json buyByCash(const Call& call) {
    return bought(call, kAtOnce);
}

Json buyByUnlock(const Call& call) {
    return bought(call, kUnlocked);
}

Json upgrade(const Call& call) {
    const Json hero = levelUp(call.me, kHero, call.number("heroId"));
    return assets(call.me, {{"heroInfo", hero}});
}

Json removeRune(const Call& call) {
    const Json rune = slotOf(call).clear(call.me);
    return assets(call.me, {{"runeInfo", rune}});
}

Json swapRune(const Call& call) {
    const Slot slot = slotOf(call);
    const Json rune = takeRune(call.me, call.number("runeSeq"));
    require(rune["runeType"] == call.number("runeType"));
    // The same call leads removeRune to the same slot. It takes the price for clearing, and its
    // reply tells of the rune that came back.
    const Json reply = slot.isSet() ? removeRune(call) : Json::object();
    slot.hero[slot.name] = rune["itemId"];
    return reply;
}

/// Exchanging has a price, to which the player has not agreed here.
Json putOnRune(const Call& call) {
    require(!slotOf(call).isSet(), Refusal::SlotTaken);
    return swapRune(call);
}

}  // namespace

const Operations kHeroes{
    {"/heroes/list", list},
    {"/heroes/buyByCash", buyByCash},
    {"/heroes/buyByUnlock", buyByUnlock},
    {"/heroes/upgrade", upgrade},
    {"/heroes/addRune", putOnRune},
    {"/heroes/swapRune", swapRune},
    {"/heroes/removeRune", removeRune},
};

}  // namespace server
