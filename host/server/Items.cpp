/*
 * Lists, sells and uses up a player's items, which are counts under names such as "item3".
 */
#include "host/server/Goods.h"
#include "host/server/Tables.h"

namespace server {

namespace {

Json& countOf(const Call& call) {
    const std::string name = "item" + call.text("itemId");
    // Asked first, because the brackets would otherwise add an unknown name; only items the
    // player's record already lists can be bought or used.
    require(call.me["items"].contains(name));
    return call.me["items"][name];
}

Json get(const Call& call) {
    return call.me["items"];
}

Json buy(const Call& call) {
    Json& count = countOf(call);
    const Json& item = row("Item", call.number("itemId"));
    pay(call.me, item["PRICE_TYPE"], item["PRICE"]);
    add(count, 1);
    return {{"payResult", assets(call.me)}, {"item", call.me["items"]}};
}

Json use(const Call& call) {
    Json& count = countOf(call);
    // Keeps the count from falling below 0.
    require(count > 0);
    add(count, -1);
    return call.me["items"];
}

}  // namespace

const Operations kItems{
    {"/item/get", get},
    {"/item/buy", buy},
    {"/item/use", use},
};

}  // namespace server
