#pragma once

#include <array>
#include <string>
#include <vector>

#include "Classes/Data/BattleStat.h"
#include "Classes/Data/Description.h"
#include "Classes/Data/RuneInfo.h"
#include "Classes/Util/Engine.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"
#include "engine/scene/Weak.h"

namespace RV {

struct HeroInfo;

/// A value that grows with the hero's level: its column of the level table, and what runes add to it.
struct HeroStat {
    const char* column;
    int HeroInfo::*bonus;
    int runeEffect;

    static const HeroStat Atk, SkAtk, AtkCombo, AtkBlock, Hp;
    /// Null for effects on anything else.
    static const HeroStat* raisedBy(int runeEffect);
};

/// One of the player's heroes, as the collection and the parties of a battle know it.
struct HeroInfo : Tracked {
    int heroId = 1;
    int classType = 1;
    int level = 1;
    bool owned = false;
    bool unlocked = false;
    int medal = 0, leaguePlay = 0, leagueWin = 0, leagueLose = 0;

    // What the runes add.
    int atkBonus = 0, comboAtkBonus = 0, hpBonus = 0, skAtkBonus = 0;
    int turnGaugeBonus = 0, blockGaugeBonus = 0;
    float blockAtkBonus = 0, multiAtkBonus = 0, potionBonus = 0;

    bool betaOption = false;
    using RuneSlots = std::array<RuneInfo, 6>;
    RuneSlots atkRunes, hpRunes, skRunes;

    std::array<int, static_cast<size_t>(BattleStat::Count)> battleStats{};
    int& battleStat(BattleStat stat) { return battleStats[static_cast<size_t>(stat)]; }

    bool inRotation = false;
    int skinId = 1;
    std::vector<int> skins;
    int curPiece = 0, prevPiece = 0, neededPiece = 0;
    int lvupGold = 0;

    /// Opens rune slots by the account's level, so the account has to be read first.
    void setData(const JSON::Value& value);
    void updateRuneStatus();
    void initGameData() { battleStats = {}; }
    void updateUnlockState() { unlocked = true; }
    /// Whether the player has reached what the hero asks for. It changes the price.
    bool isUnlocked() const { return owned || unlocked || getOptionRate() >= 1; }
    int getCost() const { return isUnlocked() ? getPrice() : getUnlockPrice(); }
    int getCostType() const { return isUnlocked() ? getPriceType() : getUnlockPriceType(); }

    // --- stats ---
    int getAtk() const { return getTotal(HeroStat::Atk); }
    int getSkAtk() const { return getTotal(HeroStat::SkAtk); }
    int getAtkCombo() const { return getTotal(HeroStat::AtkCombo); }
    int getAtkBlock() const { return getTotal(HeroStat::AtkBlock); }
    int getHp() const { return getTotal(HeroStat::Hp); }
    /// Without runes.
    int getPure(const HeroStat& stat) const { return getAtLevel(stat, level); }
    /// The growth from the level before, and to the next one.
    int getDiffPrev(const HeroStat& stat) const { return getPure(stat) - getAtLevel(stat, level - 1); }
    int getDiffNext(const HeroStat& stat) const { return getAtLevel(stat, level + 1) - getPure(stat); }

    int getTurnGetGauge() const { return row().i("TURN_GET_GUAGE") + turnGaugeBonus; }
    int getBlockGetGauge() const { return row().i("BLOCK_GET_GAUGE"); }
    float getAtkMulti() const { return row().f("ATK_MULTI"); }
    int getComboType() const { return row().i("COMBO_TYPE"); }

    // --- collection ---
    static int getClassType(int heroId) { return Row("Hero", heroId).i("CLASS"); }
    int getMaxLevel() const { return row().i("MAX_LV"); }
    bool isMaxLevel() const { return level == getMaxLevel(); }
    int getGrade() const { return row().i("GRADE"); }
    int getPriceType() const { return row().i("PRICE_TYPE"); }
    int getPrice() const { return row().i("PRICE"); }
    int getUnlockPriceType() const { return row().i("UNLOCK_TYPE"); }
    int getUnlockPrice() const { return row().i("UNLOCK_PRICE"); }
    int getUnlockTier() const { return row().i("TIER"); }
    int getAtkRuneCount() const { return countSet(atkRunes); }
    int getHpRuneCount() const { return countSet(hpRunes); }
    int getSkRuneCount() const { return countSet(skRunes); }
    int getRuneCount() const { return getAtkRuneCount() + getHpRuneCount() + getSkRuneCount(); }

    // What the account must reach to unlock the hero.
    int getOptionType1() const { return row().i("OPTION_01_TYPE"); }
    int getOptionType2() const { return row().i("OPTION_02_TYPE"); }
    int getOptionValueMax1() const { return row().i("OPTION_01_VAL"); }
    int getOptionValueMax2() const { return row().i("OPTION_02_VAL"); }
    int getOptionValue1() const;
    int getOptionValue2() const;
    float getOptionRate() const;
    std::string getOptionDesc1() const;

    // --- texts ---
    std::string getName() const { return localText("Hero_name_Lang", format("HERO_NAME_%d", heroId)); }
    std::string getDesc() const { return localText("Hero_dsc_Lang", format("DSC_HERO_%d", heroId)); }
    std::string getClassName() const;
    std::string getGradeName() const;
    Description getSkDesc() const { return describe("Hero_sk_dsc_Lang", "SK_DSC_HERO"); }
    Description getPassive1Desc() const { return describe("Hero_passive_dsc_Lang", "PASSIVE_DSC_HERO"); }

 private:
    Row row() const { return {"Hero", heroId}; }
    int getAtLevel(const HeroStat& stat, int atLevel) const;
    int getTotal(const HeroStat& stat) const { return getPure(stat) + (stat.bonus ? this->*stat.bonus : 0); }
    static int countSet(const RuneSlots& slots);
    void wear(const RuneInfo& rune);
    Description describe(const char* table, const char* key) const;
};

}  // namespace RV
