/*
 * Answers the requests under /spell by passing the player's account to the collection's shared
 * functions with the kind kSpell. Both ways to buy go through bought() and differ only in the
 * price.
 */
#include "host/server/Collection.h"
#include "host/server/Goods.h"

namespace server {

namespace {

Json list(const Call& call) {
    return viewAll(call.me, kSpell);
}

Json bought(const Call& call, const Price& price) {
    // Comes first, so that the assets are read after the purchase.
    const Json spell = buy(call.me, kSpell, call.number("spellId"), price);
    return {{"info", spell}, {"user", assets(call.me)}};
}

Json buyByCash(const Call& call) {
    return bought(call, kAtOnce);
}

Json buyByUnlock(const Call& call) {
    return bought(call, kUnlocked);
}

Json levelup(const Call& call) {
    const Json spell = levelUp(call.me, kSpell, call.number("spellId"));
    return assets(call.me, {{"info", spell}});
}

}  // namespace

const Operations kSpells{
    {"/spell/list", list},
    {"/spell/buyByCash", buyByCash},
    {"/spell/buyByUnlock", buyByUnlock},
    {"/spell/levelup", levelup},
};

}  // namespace server
