/*
 * Makes items from their type numbers and carries out those that act on the player's whole team at
 * once: healing, a stronger attack and shields. How strong healing and attack are comes from the
 * "Item" table, whose rows go by the same numbers as the types.
 */
#include "Classes/InGame/Item/Item.h"

#include <algorithm>

#include "Classes/InGame/Block/BlockColor.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/JsonTable.h"

namespace RV {

namespace {

// The details are template arguments, so each use becomes a plain function without parameters, and
// a table can hold pointers to them. `make<ItemMakeHero, 3>` builds the item with 3.
template <class Kind, auto... details>
std::shared_ptr<Item> make() {
    return std::make_shared<Kind>(details...);
}

constexpr int kPotion = 1, kShield = 2, kGrail = 15;  // gimmicks

struct ItemKind {
    int type;
    std::shared_ptr<Item> (*make)();
};
// Searched by `type`, not by place, so the order is free. Of two entries with the same type the
// first would win.
constexpr ItemKind kItems[]{
    {1, make<ItemHeal>},
    {2, make<ItemSkillGauge>},
    {3, make<ItemAtkBuf>},
    {4, make<ItemShield>},
    {5, make<ItemMakeBlock, BlockCategory::Color, kRainbowBlock, 3>},
    {6, make<ItemMakeBlock, BlockCategory::Gimmick, kPotion>},
    {7, make<ItemMakeBlock, BlockCategory::Gimmick, kShield>},
    {8, make<ItemMakeBlock, BlockCategory::Gimmick, kGrail>},
    {9, make<ItemMakeHero, 1>},
    {10, make<ItemMakeHero, 2>},
    {11, make<ItemMakeHero, 3>},
    {12, make<ItemMakeHero, 4>},
    {13, make<ItemMakeHero, 5>},
    {14, make<ItemMakeHero, 6>},
    {15, make<ItemMakeHero, 7>},
    {16, make<ItemMakeHero, 8>},
};

/// The table gives percentages.
float shareOf(int item) {
    // A table value of 30 gives 0.3.
    return static_cast<float>(Row("Item", item).i("PARAM_01")) * 0.01f;
}

}  // namespace

// Gives null for a type that is not in the table, such as 0 or 17, so the caller has to check.
std::shared_ptr<Item> Item::create(int type) {
    const auto kind = std::ranges::find(kItems, type, &ItemKind::type);
    return kind == std::end(kItems) ? nullptr : kind->make();
}

void ItemHeal::use() {
    for (BlockBase* unit : teams().getPlayerTeamUnits()) {
        unit->healHpByPercent(shareOf(1), nullptr);
        unit->healEffect();
    }
}

void ItemAtkBuf::use() {
    for (BlockBase* unit : teams().getPlayerTeamUnits()) {
        unit->setAtkBuf(shareOf(3), 1);
        unit->getBuff();
    }
    // Kept on the stage, so it outlasts this item.
    stage().buffItemUsable = false;
}

void ItemShield::use() {
    for (BlockBase* unit : teams().getPlayerTeamUnits()) {
        EffectCS::stars(currentBoard()->layer(Layer::Fx), unit->node->position);
        unit->shieldOn(nullptr);
    }
}

}  // namespace RV
