/*
 * Answers the requests under /shop: the list of what there is, the purchases, and the gifts that
 * come after a wait. The table at the end ties each path to its handler. A purchase first checks
 * the request, then takes the price from the account, then hands out the goods. Gold packs, rune
 * boxes, chests and hero pieces have one source of prices for both the list and the purchase, so
 * the two agree. Waits are kept in the account as texts of moments, which compare in the order of
 * time.
 */
#include <algorithm>
#include <array>

#include "host/server/Collection.h"
#include "host/server/Goods.h"
#include "host/server/Tables.h"
#include "host/server/Time.h"

namespace server {

namespace {

// --- what there is to buy ---

struct GoldPack {
    int gold, gems, saleGems;  // 0: not on sale
};
// The client names a pack by its place, counted from 1. The third one costs 400 gems, not 450,
// because gold() prefers a sale price above 0.
constexpr GoldPack kGoldPacks[] = {{1000, 20, 0}, {6000, 100, 0}, {30000, 450, 400}};

struct RuneBox {
    int good, price;
    int worst, best;  // grades
};
// A price of 0 marks the box that runebox() gives once a day instead of selling it.
constexpr RuneBox kRuneBoxes[] = {{Gold, 0, 1, 3}, {Gold, 1500, 2, 5}, {Gems, 60, 3, 6}};

constexpr int kChestPrices[] = {80, 200, 500};  // rare, hero, epic

struct Special {
    Reward reward;
    int gems;
};
constexpr Special kSpecials[] = {{{Hearts, 5}, 10}, {{Keys, 3}, 150}, {{Gold, 5000}, 70}};

constexpr Reward kAdRewards[] = {{Gold, 200}, {Gems, 3}, {Gold, 400}, {Gems, 5}};

// Turns the request's index, counted from 1, into an entry of the list. For three entries 0 and 4
// are refused before the list is touched, so callers can pay right after it.
template <class List>
const auto& offer(const List& list, const Call& call) {
    const int index = call.number("index");
    require(index >= 1 && index <= int(std::size(list)));
    return list[index - 1];
}

// --- pieces of three other heroes each day ---

struct HeroOffer {
    // The grade has to be 1 to 4, as firstPrice() looks it up in four entries. A hero of grade 3
    // costs 300 gold for a piece, or 300 gems for the first five together.
    int hero, grade, bought;

    static constexpr int kStock = 20, kFirstPieces = 5;
    int price() const { return 100 * grade; }
    int firstPrice() const {
        constexpr int kGems[] = {50, 100, 300, 500};
        return kGems[grade - 1];
    }
    int left() const { return kStock - bought; }
};

/// Counted by hero: another one may take the place within the day.
Json& boughtToday(Json& me, int hero) {
    Json& offers = me["heroOffers"];
    // Once the day is over the whole object is replaced, which drops the counts of all heroes at
    // once. It ends at midnight UTC, just when todaysHeroes() moves on.
    if (hasCome(offers["until"])) offers = {{"until", endOf(kDay)}};
    // Looking up a hero creates the count, so even the list writes to the account. The reference
    // lets a purchase store the new count in place.
    Json& bought = offers["bought"][std::to_string(hero)];
    if (bought.is_null()) bought = 0;
    return bought;
}

/// Whoever can't rise any more leaves the place to the next one. It stays empty when there is nobody else.
std::vector<int> todaysHeroes(const Json& me) {
    const int all = static_cast<int>(rows("Hero").size());
    std::vector<int> heroes, chosen;
    for (const auto& [id, rules] : rows("Hero")) {
        if (canRise(me, kHero, id)) heroes.push_back(id);
    }
    for (int index = 1; index <= 3 && !heroes.empty(); ++index) {
        // Spreads the three places over the table and moves them on by 3 ids a day. With 30 heroes
        // on day 60, 180 + 10, 180 + 20 and 180 + 30 give the ids 11, 21 and 1, and a day later
        // 14, 24 and 4. An empty table never gets here, so nothing is divided by 0.
        const int first = static_cast<int>(periodsOf(kDay) * 3 + index * all / 3) % all + 1;
        // The search needs ascending ids, which the map's order provides. It takes the next hero
        // who can still rise and begins again at the lowest id after the highest. Erasing the
        // chosen one keeps a hero from filling two places.
        const auto next = std::ranges::lower_bound(heroes, first);
        const auto hero = next == heroes.end() ? heroes.begin() : next;
        chosen.push_back(*hero);
        heroes.erase(hero);
    }
    return chosen;
}

// The selection is worked out anew on each call and not stored, so an index means something only
// together with the hero. The count in the result is a copy: a purchase has to write it back.
HeroOffer heroOffer(Json& me, int index) {
    const std::vector<int> heroes = todaysHeroes(me);
    require(index >= 1 && index <= int(heroes.size()), Refusal::NotReady);
    const int hero = heroes[index - 1];
    return {hero, row("Hero", hero)["GRADE"], boughtToday(me, hero)};
}

Json heroOffers(Json& me) {
    const int count = static_cast<int>(todaysHeroes(me).size());
    if (count == 0) return nullptr;
    Json offers{{"timeEnd", endOf(kDay)}};
    for (int index = 1; index <= count; ++index) {
        const HeroOffer offer = heroOffer(me, index);
        // The client gets flat names with the place at the end, such as "PRICE1". "count" is what
        // was bought today, and "REMAIN_PRICE" is for all that is left: with 5 bought at grade 2
        // it is 15 * 200 = 3000.
        for (const auto& [name, value] : std::map<std::string, int>{{"type", HeroPieces},
                                                                    {"value", offer.hero},
                                                                    {"count", offer.bought},
                                                                    {"max", offer.kStock},
                                                                    {"NUM_FIRST", offer.kFirstPieces},
                                                                    {"PRICE_FIRST", offer.firstPrice()},
                                                                    {"SELL_NUM", offer.kStock},
                                                                    {"REMAIN_PRICE", offer.left() * offer.price()},
                                                                    {"PRICE", offer.price()}}) {
            offers[name + std::to_string(index)] = value;
        }
    }
    return offers;
}

Json buyHeroOffer(const Call& call) {
    Json& me = call.me;
    const int index = call.number("index"), option = call.number("option");
    HeroOffer offer = heroOffer(me, index);
    // The offers may have changed since the client read them.
    require(call.number("type") == HeroPieces && call.number("value") == offer.hero, Refusal::NotReady);
    const bool isOwned = me["heroes"].contains(std::to_string(offer.hero));
    enum Option { First = 1, AllLeft = 2 };  // else it is one
    // The first pieces are only for a hero whom the player lacks, single ones and the rest only
    // for one already owned.
    require(isOwned == (option != First), Refusal::NotReady);
    int pieces = offer.kFirstPieces;
    if (isOwned) {
        pieces = option == AllLeft ? offer.left() : 1;
        // When all 20 are bought, AllLeft comes to 0 pieces and a single one exceeds the 0 left,
        // so both are refused before anything is paid.
        require(pieces >= 1 && pieces <= offer.left());
        pay(me, Gold, pieces * offer.price());
        offer.bought += pieces;
        boughtToday(me, offer.hero) = offer.bought;
    } else {
        // The first pieces cost gems and don't count against the day's stock.
        pay(me, Gems, offer.firstPrice());
    }
    Json reply = gain(me, {{HeroPieces, offer.hero, pieces}});
    reply["asset"] = assets(me);
    reply["info"] = {{"index", index},
                     {"count", offer.bought},
                     {"price", offer.price()},
                     {"remainPrice", offer.left() * offer.price()}};
    return reply;
}

// --- the shop's list ---

Json adReward(const Json& me) {
    // The level counts the rewards taken so far and goes round the list: level 5 picks 5 % 4 = 1,
    // the 3 gems. The reply shows it one higher, and gainADReward() stores that number as the next
    // level.
    const int level = me["ad"]["level"];
    const Reward& reward = kAdRewards[level % std::size(kAdRewards)];
    return {{"level", level + 1}, {"type", reward.type}, {"value", reward.value}, {"date", me["ad"]["date"]}};
}

Json list(const Call& call) {
    Json packs = Json::array(), runeBoxes = Json::array(), chests{{"info", Json::array()}};
    for (const GoldPack& pack : kGoldPacks) {
        packs.push_back(
            {{"id", packs.size() + 1}, {"value", pack.gold}, {"price", pack.gems}, {"saleprice", pack.saleGems}});
    }
    for (const RuneBox& box : kRuneBoxes) {
        runeBoxes.push_back({{"value", 1}, {"price", box.price}, {"pricetype", box.good}, {"saleprice", 0}});
    }
    // Chests for sale are numbered from 2, so chest 2 has the price at place 0. gemBox() relies on
    // the same shift.
    int box = 2;
    for (const char* name : {"RARE", "HERO", "LEGEND"}) {
        const Chest& content = chest(box);
        chests[name] = kChestPrices[box - 2];
        // The list has no number of its own for epic pieces.
        chests["info"].push_back({{"NORMAL", content.normal},
                                  {"RARE", content.rare},
                                  {"HERO", content.hero + content.epic},
                                  {"SPELL", content.spell},
                                  {"GOLD", goldOf(call.me, content)}});
        ++box;
    }
    Json shop{{"ShopCommonSaleNow", 0},
              {"ShopLimitedItem", 1},
              {"ShopGold", 1},
              {"ShopRuneSaleNow", 0},
              {"ShopRuneBox", 1},
              {"ShopRuneGuide", 1},
              {"ShopAdReward", 1},
              {"freeruneboxTime", call.me["freeRuneBox"]},
              {"HeartPrice", kHeartPrice},
              {"MoreTurnPrice", kTurnsPrice},
              {"adreward", adReward(call.me)},
              {"directBox", heroOffers(call.me)},
              {"gemBox", chests},
              {"Gold", packs},
              {"GoldSale", 1},
              {"GoldSaleEndTime", endOf(kDay)},
              {"RuneBox", runeBoxes}};
    for (const auto& [id, item] : rows("Item")) shop["IngameItemPrice" + std::to_string(id)] = item["PRICE"];
    return shop;
}

// --- buying and opening ---

Json freeChest(const Call& call) {
    Json& last = call.me["freeChest"]["lastUpdateTime"];
    // The account holds when the last one was opened, not when the next is due, so the wait is
    // subtracted from now.
    require(last <= in(-RV::kFreeChestSeconds), Refusal::NotReady);
    last = now();
    Json reply = gainOne(call.me, {Gold, randomFrom(5, 15) * 20});
    reply["freeChest"] = call.me["freeChest"];
    return reply;
}

/// Each chest takes the longer, the better it is, and a beginner's are quick. A video makes it open sooner.
long secondsToOpen(const Json& me, int box) {
    // With 10 entries in "stars" the limit is 3000 seconds, less than the 7200 of box 1, so all
    // boxes take equally long. From 24 entries on, box 1 stays at its two hours while better ones
    // go on growing.
    constexpr int kForEachStage = 5 * 60;
    return std::min<long>(box * 2 * kHour, kForEachStage * std::max<long>(1, std::ssize(me["stars"])));
}

// Opens the waiting chest and puts the next one in its place. The caller names which of the
// chest's two times must have come; both are set anew, so one chest can't be opened once by each
// way.
Json openTreasure(Json& me, const char* since) {
    Json& treasure = me["treasureChest"];
    require(hasCome(treasure[since]), Refusal::NotReady);
    Json reply = openChest(me, treasure["box"]);
    // Repeated numbers are the odds: box 1 comes 4 times in 10, box 2 3 times, box 3 twice and box
    // 4 once.
    const int box = anyOf(std::array{1, 1, 1, 1, 2, 2, 2, 3, 3, 4});
    const long wait = secondsToOpen(me, box);
    treasure = {{"box", box}, {"remainTime", in(wait)}, {"adRemainTime", in(std::min<long>(wait, box * kHour / 4))}};
    reply["nextInfo"] = treasure;
    return reply;
}

Json treasureChest(const Call& call) {
    return openTreasure(call.me, "remainTime");
}

Json treasureChestWithAd(const Call& call) {
    return openTreasure(call.me, "adRemainTime");
}

Json gainADReward(const Call& call) {
    Json &me = call.me, &ad = me["ad"];
    require(hasCome(ad["date"]), Refusal::NotReady);
    // Worked out before the state changes, since adReward() reads the level that the next line
    // overwrites. The second call then shows the reward to come.
    const Json reward = adReward(me);
    ad = {{"level", reward["level"]}, {"date", in(4 * kHour)}};
    return {{"result", gain(me, {{reward["type"], reward["value"]}})}, {"state", adReward(me)}};
}

Json limitTimeItem(const Call& call) {
    const Special& special = offer(kSpecials, call);
    pay(call.me, Gems, special.gems);
    Json reply = gainOne(call.me, special.reward);
    reply["asset"] = assets(call.me);
    return reply;
}

Json gold(const Call& call) {
    const GoldPack& pack = offer(kGoldPacks, call);
    pay(call.me, Gems, pack.saleGems > 0 ? pack.saleGems : pack.gems);
    const Json result = gain(call.me, {{Gold, pack.gold}});
    return assets(call.me, {{"result", result}});
}

Json runebox(const Call& call) {
    Json &me = call.me, reply;
    const RuneBox& box = offer(kRuneBoxes, call);
    if (box.price == 0) {
        require(hasCome(me["freeRuneBox"]), Refusal::NotReady);
        reply["lastUpdateTime"] = me["freeRuneBox"] = in(kDay);
    }
    // For the free box this pays 0; its real condition is the day's wait above.
    pay(me, box.good, box.price);
    std::vector<int> runes;
    // Both grades are included, so the box for 1500 gold draws from 2 to 5. Each rune has the same
    // chance, whatever its grade. The table needs at least one rune in the range, as anyOf() can't
    // draw from an empty list.
    for (const auto& [id, rune] : rows("Rune")) {
        if (rune["GRADE"] >= box.worst && rune["GRADE"] <= box.best) runes.push_back(id);
    }
    reply["result"] = gain(me, {{Rune, anyOf(runes)}});
    reply["asset"] = assets(me);
    return reply;
}

Json gemBox(const Call& call) {
    // Index 1 pays 80 gems and opens chest 2, index 3 pays 500 and opens chest 4.
    pay(call.me, Gems, offer(kChestPrices, call));
    Json reply = openChest(call.me, call.number("index") + 1);
    reply["asset"] = assets(call.me);
    return reply;
}

}  // namespace

const Operations kShop{
    {"/shop/list", list},
    {"/shop/freeChest", freeChest},
    {"/shop/treasureChest", treasureChest},
    {"/shop/openTreasureChestWithAd", treasureChestWithAd},
    {"/shop/gainADReward", gainADReward},
    {"/shop/limitTimeItem", limitTimeItem},
    {"/shop/gold", gold},
    {"/shop/runebox", runebox},
    {"/shop/gemBox", gemBox},
    {"/shop/buyDirectPurchaseItem", buyHeroOffer},
};

}  // namespace server
