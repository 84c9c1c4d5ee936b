/*
 * Describes the battle items and how many of each the player has. Names, prices and effects are
 * looked up by itemId in the tables, so count is the only thing that changes during play.
 */
#pragma once

#include <string>
#include <vector>

#include "Classes/Util/Engine.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"

namespace RV {

/// Something to use in a battle: 1 heals, 2 fills the skill gauge, 3 raises the attack, 4 shields.
struct ItemInfo {
    int itemId = 0;
    int count = 0;

    std::string getName() const { return localText("Item_dsc_Lang", format("INGAME_ITEM_NAME_%d", itemId)); }
    std::string getDesc() const {
        // The item's first parameter is put into the text as its number.
        return formatText(localText("Item_dsc_Lang", format("DSC_INGAME_ITEM_NAME_%d", itemId)), {row().i("PARAM_01")});
    }
    int getPrice() const { return row().i("PRICE"); }
    int getPriceType() const { return row().i("PRICE_TYPE"); }

 private:
    Row row() const { return {"Item", itemId}; }
};

struct ItemList : Singleton<ItemList> {
    // The four items are there from the start with a count of 0.
    std::vector<ItemInfo> items{{1}, {2}, {3}, {4}};

    ItemInfo* get(int itemId) { return findBy(items, &ItemInfo::itemId, itemId); }
};

}  // namespace RV
