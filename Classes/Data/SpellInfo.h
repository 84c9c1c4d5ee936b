/*
 * Describes a spell from two sources: the account's state, which setData fills, and the game's
 * tables, which the getters look up on each call. Facts that don't change with the level come from
 * the row of the spell's id, growing values from a table per spell with a row per level, and the
 * cost of the next level from a table that the spells share. The descriptions all go through
 * describe, which puts attack and parameter into the spell's text.
 */
#pragma once

#include <string>

#include "Classes/Data/Description.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Util/JsonTable.h"

namespace RV {

/// One of the eight spells.
struct SpellInfo {
    int spellId = 1;
    int level = 1;
    bool owned = false;
    bool unlocked = false;
    // setData fills curPiece and neededPiece but leaves prevPiece alone.
    int curPiece = 0, prevPiece = 0, neededPiece = 0;
    int lvupGold = 0;
    // What the account must reach to unlock the spell. The server names no condition so far.
    int optionType = 0, optionValueMax = 0;

    void setData(const JSON::Value& value);
    void updateUnlockState() { unlocked = true; }

    int getAtk() const { return atLevel(level).i("ATK"); }
    // Reads the row after the present level, so ask isMaxLevel before showing it.
    int getAtkNext() const { return atLevel(level + 1).i("ATK"); }
    float getParam1() const { return atLevel(level).f("SK_PARAM_01"); }
    float getParam1Next() const { return atLevel(level + 1).f("SK_PARAM_01"); }
    int getParamType1() const { return row().i("PARAM_01_TYPE"); }
    // Stands in the spell's own row, unlike the first parameter, so it is the same at every level.
    float getParam2() const { return row().f("SK_PARAM_02"); }

    int getMaxLevel() const { return row().i("MAX_LV"); }
    // A level above the table's maximum counts as the highest, too.
    bool isMaxLevel() const { return level >= getMaxLevel(); }
    int getPriceType() const { return row().i("PRICE_TYPE"); }
    int getPrice() const { return row().i("PRICE"); }
    int getUnlockPriceType() const { return row().i("UNLOCK_TYPE"); }
    int getUnlockPrice() const { return row().i("UNLOCK_PRICE"); }

    // The next level costs two things.
    int getLvupType1() const { return lvupCost().i("TYPE_01"); }
    int getLvupPrice1() const { return lvupCost().i("TYPE_01_PRICE"); }
    int getLvupType2() const { return lvupCost().i("TYPE_02"); }
    int getLvupPrice2() const { return lvupCost().i("TYPE_02_PRICE"); }
    std::string getLvupDesc() const { return row().s("NAME"); }

    int getOptionValue() const;
    int getOptionValueMax() const { return optionValueMax; }
    float getOptionRate() const;
    std::string getOptionDesc() const { return UserInfo::getUnlockDesc(optionType, optionValueMax); }

    std::string getName() const { return localText("Spell_Lang", format("SPELL_NAME_%d", spellId)); }
    // For labels that show no colours. shownParam gets only the number, not the type from the
    // table.
    std::string getDesc() const { return describe(getAtk(), shownParam(getParam1())).plain(); }
    /// For rich text. Here the table says what is a percentage.
    Description getRichDesc() const { return describe(getAtk(), shownByType(getParam1())); }
    Description getNextRichDesc() const { return describe(getAtkNext(), shownByType(getParam1Next())); }

 private:
    Row row() const { return {"Spell", spellId}; }
    // The id is part of the table's name: spell 3 at level 5 reads row 5 of LevelupSpell_3.
    Row atLevel(int n) const { return {format("LevelupSpell_%d", spellId), n}; }
    // Rows go by the level to be reached: at level 4 the cost is in row 5. The spell's id plays no
    // part, so spells of one level share a cost.
    Row lvupCost() const { return {"SpellLv", level + 1}; }
    std::string shownByType(float param) const;
    Description describe(int atk, const std::string& param) const;
};

}  // namespace RV
