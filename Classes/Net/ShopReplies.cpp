/*
 * Reads the shop's replies into ShopInfo, Prices and UserInfo. `list` replaces the whole offer,
 * and the other functions then bring single parts of it up to date after a purchase or a free box.
 * updateDirectBox works on the copy that `list` has stored, so it does nothing before that.
 */
#include "Classes/Data/RewardQueue.h"
#include "Classes/Data/ShopInfo.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Exchange.h"
#include "Classes/Net/Replies.h"

namespace RV::Http::Res::Shop {

void list(const JSON::Value& reply) {
    ShopInfo& shop = *ShopInfo::getInstance();
    // A fresh document also drops the old allocator, whose pool would otherwise grow with each
    // list. CopyFrom makes the copy independent of the reply.
    shop.list = {};
    shop.list.CopyFrom(reply, shop.list.GetAllocator());

    Fields read(reply);
    read.flag("ShopCommonSaleNow", shop.commonSale).flag("ShopLimitedItem", shop.limitedItem);
    read.flag("ShopGold", shop.gold).flag("ShopRuneSaleNow", shop.runeSale).flag("ShopRuneBox", shop.runeBox);
    read.flag("ShopRuneGuide", shop.runeGuide).flag("ShopAdReward", shop.adReward);
    read("freeruneboxTime", shop.freeRuneBoxTimer);

    // A new Prices holds the defaults. They stand in for prices that the reply lacks, instead of
    // those of an earlier list.
    const Prices normal;
    Prices& prices = *Prices::getInstance();
    read("HeartPrice", prices.heart, normal.heart)("MoreTurnPrice", prices.turn, normal.turn);
    read("IngameItemPrice1", prices.items[0], normal.items[0])("IngameItemPrice2", prices.items[1], normal.items[1]);
    read("IngameItemPrice3", prices.items[2], normal.items[2])("IngameItemPrice4", prices.items[3], normal.items[3]);
    Folds{{"adreward", nextAdReward}}(reply);
}

void nextFreeChest(const JSON::Value& chest) {
    Fields{chest}("lastUpdateTime", UserInfo::getInstance()->freeChestLastUpdateTime);
}

void nextTreasureChest(const JSON::Value& chest) {
    UserInfo& user = *UserInfo::getInstance();
    Fields(chest)("box", user.treasureBox)("remainTime", user.treasureRemainTime);
    Fields::keep(chest)("adRemainTime", user.treasureAdRemainTime);
}

void nextAdReward(const JSON::Value& reward) {
    ShopInfo::getInstance()->nextAdReward.setData(reward);
}

void nextFreeRuneBox(const JSON::Value& time) {
    // GetString may only be called on a string; anything else empties the timer.
    ShopInfo::getInstance()->freeRuneBoxTimer = time.IsString() ? time.GetString() : "";
    UserInfo::getInstance()->shopBadge = 0;
}

void updateDirectBox(const JSON::Value& offer) {
    JSON::Value& list = ShopInfo::getInstance()->list;
    if (!offer.IsObject() || !list.IsObject() || !list.HasMember("directBox")) return;
    JSON::Value& box = list["directBox"];
    const int index = JSON::getInt(offer, "index");
    for (const auto& [name, from] :
         {std::pair("count%d", "count"), {"PRICE%d", "price"}, {"REMAIN_PRICE%d", "remainPrice"}}) {
        // For index 2 the names are count2, PRICE2 and REMAIN_PRICE2. Only members that exist are
        // overwritten, since operator[] mustn't be used for a missing one.
        if (box.IsObject() && box.HasMember(format(name, index).c_str()))
            box[format(name, index).c_str()] = JSON::getInt(offer, from);
    }
}

}  // namespace RV::Http::Res::Shop
