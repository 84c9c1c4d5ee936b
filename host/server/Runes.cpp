/*
 * Lists a player's runes and sells them, one or several at a time, for the price in the Rune
 * table.
 */
#include "host/server/Collection.h"
#include "host/server/Goods.h"
#include "host/server/Tables.h"

namespace server {

namespace {

Json list(const Call& call) {
    return call.me["runes"];
}

void sellOne(Json& me, int seq) {
    // The rune leaves the account first; what takeRune returns still names its row, which gives
    // the price.
    const Json& rune = row("Rune", takeRune(me, seq)["itemId"]);
    constexpr int kInGems = 1;  // this column has numbers of its own
    gain(me, {{rune["SELL_PRICE_TYPE"] == kInGems ? Gems : Gold, rune["SELL_PRICE"]}});
}

Json sell(const Call& call) {
    sellOne(call.me, call.number("runeSeq"));
    return {{"runeSeq", call.number("runeSeq")}, {"reward", assets(call.me)}};
}

// The assets are told once, after the last sale, together with what was sold.
Json sells(const Call& call) {
    Json sold = Json::array();
    for (const int seq : call.numbers("seqList")) {
        sellOne(call.me, seq);
        sold.push_back(seq);
    }
    return assets(call.me, {{"seqList", sold}});
}

}  // namespace

const Operations kRunes{
    {"/rune/list", list},
    {"/rune/sell", sell},
    {"/rune/sells", sells},
};

}  // namespace server
