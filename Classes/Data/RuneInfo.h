#pragma once

#include <string>

#include "Classes/Data/Description.h"
#include "Classes/Util/Engine.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"

namespace RV {

struct HeroInfo;

/// A rune in the inventory, or a slot of a hero with what is in it.
struct RuneInfo {
    static constexpr int kLocked = -1, kEmpty = 0;     // as item id
    static constexpr int kPotion = 4, kTurnGauge = 6;  // effects that raise no stat of the level table

    int seq = 0;
    int itemId = kLocked;  // above 0: the rune's row of "Rune"
    int runeType = 0;      // 1 attack, 2 defence, 3 skill, 4 special
    int slotId = 0;        // 1 to 6 in a hero's slot
    int heroId = 0;        // whose slot this is
    bool isNew = false;

    /// A rune that nobody wears.
    void setData(const JSON::Value& value) { Fields(value)("seq", seq)("itemId", itemId)("runeType", runeType); }

    bool isSet() const { return itemId > 0; }

    /// What the rune raises: 1 attack, 2 combo attack, 3 HP, 4 potions, 5 skill attack, 6 skill gauge per turn.
    int getTypeDetail1() const { return row().i("TYPE_DETAIL_01"); }
    /// 0: by an amount, 1: by a part of the value.
    int getParamType1() const { return row().i("PARAM_01_TYPE"); }
    float getParam1() const { return row().f("PARAM_01"); }
    /// How much it adds to a value.
    float getAmount(int value) const;
    /// How much it adds to the stat of this hero that it raises.
    float getParamValue1(const HeroInfo* hero) const;

    struct Difference {
        float value = 0;
        bool isGain = false;
    };
    /// What the hero who wears one of the two gets from this rune instead of the other.
    Difference getDiffParam1(const RuneInfo* other) const;

    int getGrade() const { return row().i("GRADE"); }
    int getSellPriceType() const { return row().i("SELL_PRICE_TYPE"); }
    int getSellPrice() const { return row().i("SELL_PRICE"); }
    int getClearPriceType() const { return row().i("CLEAR_PRICE_TYPE"); }
    int getClearPrice() const { return row().i("CLEAR_PRICE"); }

    std::string getName() const { return localText("Rune_dsc_Lang", format("RUNE_%d", itemId)); }
    std::string getGradeName() const;
    std::string getTypeName() const;
    std::string getClassName() const { return localText("Common_Lang", "COMMON_USE"); }
    Description getDesc1() const;
    std::string getDesc2() const { return getFurtherDesc(2); }
    std::string getDesc3() const { return getFurtherDesc(3); }
    std::string getDesc4() const { return getFurtherDesc(4); }

 private:
    Row row() const { return {"Rune", itemId}; }
    std::string getDescText(int line) const;
    std::string getFurtherDesc(int line) const;
};

}  // namespace RV
