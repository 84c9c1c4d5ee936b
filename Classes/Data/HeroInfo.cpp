/*
 * Builds a hero from the server's reply and derives what the collection and battles show of it.
 * Reading an owned hero fills the three rune groups and then recomputes the bonuses, which the
 * stat getters add to the level table's values. Slot opening and unlock progress depend on the
 * account in UserInfo, so that must be up to date first. Descriptions take their numbers from the
 * same stats and from the hero's table row.
 */
#include "Classes/Data/HeroInfo.h"

#include <algorithm>

#include "Classes/Data/UserInfo.h"
#include "Classes/Util/Text.h"

namespace RV {

namespace {

struct RuneGroup {
    int runeType;
    HeroInfo::RuneSlots HeroInfo::*slots;
    const char* replyKey;
    const char* openSlots;  // column of "RuneSlot"
};
// Ties a rune type to its slots, reply keys and opening column, so one loop serves all three
// groups. Slot 2 of the first group is read from "atk_rune_02".
constexpr RuneGroup kRuneGroups[] = {
    {1, &HeroInfo::atkRunes, "atk_rune_0%d", "Slot_ATK"},
    {2, &HeroInfo::hpRunes, "hp_rune_0%d", "Slot_HP"},
    {3, &HeroInfo::skRunes, "sk_rune_0%d", "Slot_SK"},
};

}  // namespace

constexpr HeroStat HeroStat::Atk{"ATK", &HeroInfo::atkBonus, 1};
constexpr HeroStat HeroStat::AtkCombo{"ATK_COMBO", &HeroInfo::comboAtkBonus, 2};
constexpr HeroStat HeroStat::Hp{"HP", &HeroInfo::hpBonus, 3};
constexpr HeroStat HeroStat::SkAtk{"SK_ATK", &HeroInfo::skAtkBonus, 5};
// No rune raises this stat. Its null bonus is skipped by getTotal, and raisedBy leaves it out, so
// wear never follows the null pointer.
constexpr HeroStat HeroStat::AtkBlock{"ATK_BLOCK", nullptr, 0};

const HeroStat* HeroStat::raisedBy(int runeEffect) {
    for (const HeroStat* stat : {&Atk, &AtkCombo, &Hp, &SkAtk}) {
        if (stat->runeEffect == runeEffect) return stat;
    }
    return nullptr;
}

void HeroInfo::setData(const JSON::Value& value) {
    Fields read(value);
    read("heroId", heroId)("level", level)("skinId", skinId).flag("owned", owned).flag("unlocked", unlocked);
    read("medal", medal)("league_play", leaguePlay)("league_win", leagueWin)("league_lose", leagueLose);
    read("cur_piece", curPiece)("needed_piece", neededPiece)("lvupGold", lvupGold);
    // The sense is reversed: a 1 in the reply turns the option off.
    betaOption = JSON::getInt(value, "beta_option") != 1;
    classType = getClassType(heroId);
    // Skin 1 belongs to every hero. Starting afresh keeps repeated reads from piling up skins.
    skins = {1};
    for (const JSON::Value& skin : JSON::elements(value, "skin")) {
        if (skin.IsInt()) skins.push_back(skin.GetInt());
    }
    // For a hero that isn't owned, the rune slots and bonuses stay as they were.
    if (!owned) return;

    for (const RuneGroup& group : kRuneGroups) {
        int slotId = 0;
        for (RuneInfo& slot : this->*group.slots) {
            // A slot that the reply leaves out starts as locked; updateRuneStatus may open it by
            // the account's level.
            const int itemId = JSON::getInt(value, format(group.replyKey, ++slotId), RuneInfo::kLocked);
            slot = {.itemId = itemId, .runeType = group.runeType, .slotId = slotId, .heroId = heroId};
        }
    }
    updateRuneStatus();
}

void HeroInfo::updateRuneStatus() {
    // Bonuses are rebuilt from zero, so this can run again after any rune or level change without
    // counting a rune twice.
    atkBonus = comboAtkBonus = hpBonus = skAtkBonus = turnGaugeBonus = blockGaugeBonus = 0;
    blockAtkBonus = multiAtkBonus = potionBonus = 0;

    const Row open("RuneSlot", UserInfo::getInstance()->level);
    for (const RuneGroup& group : kRuneGroups) {
        int toOpen = open.i(group.openSlots);
        for (RuneInfo& slot : this->*group.slots) {
            if (slot.isSet()) wear(slot);
            // With 2 slots to open, the first two turn from locked to empty if they are locked.
            // Slots holding a rune keep it, and no slot is ever closed here.
            if (toOpen-- > 0 && slot.itemId == RuneInfo::kLocked) slot.itemId = RuneInfo::kEmpty;
        }
    }
}

void HeroInfo::wear(const RuneInfo& rune) {
    const int effect = rune.getTypeDetail1();
    if (const HeroStat* stat = HeroStat::raisedBy(effect)) {
        int& bonus = this->*stat->bonus;
        // The amount is based on the value without runes, so runes for the same stat don't build
        // on each other. The sum is cut to a whole number after each rune: 10 plus 2.6 leaves 12.
        bonus = static_cast<int>(bonus + rune.getAmount(getPure(*stat)));
    } else if (effect == RuneInfo::kPotion) {
        potionBonus += rune.getParam1();
    } else if (effect == RuneInfo::kTurnGauge) {
        // Each rune also raises what the ones before it gave.
        turnGaugeBonus = static_cast<int>(turnGaugeBonus + rune.getAmount(getTurnGetGauge()));
    }
}

int HeroInfo::getAtLevel(const HeroStat& stat, int atLevel) const {
    return Row(format("LevelupHero_%d", heroId), atLevel).i(stat.column);
}

int HeroInfo::countSet(const RuneSlots& slots) {
    return std::ranges::count(slots, true, &RuneInfo::isSet);
}

int HeroInfo::getOptionValue1() const {
    // Progress is capped at the demand, so it can't read as 12 of 10.
    return std::min(getOptionValueMax1(), UserInfo::getInstance()->getUnlockValue(getOptionType1()));
}

int HeroInfo::getOptionValue2() const {
    return std::min(getOptionValueMax2(), UserInfo::getInstance()->getUnlockValue(getOptionType2()));
}

float HeroInfo::getOptionRate() const {
    const int max = getOptionValueMax1();
    // A hero that demands nothing counts as fully reached, which also avoids dividing by zero.
    // Otherwise 3 of 4 gives 0.75, and isUnlocked waits for 1.
    return max <= 0 ? 1 : static_cast<float>(getOptionValue1()) / max;
}

std::string HeroInfo::getOptionDesc1() const {
    return UserInfo::getUnlockDesc(getOptionType1(), getOptionValueMax1());
}

std::string HeroInfo::getClassName() const {
    return codeText("Common_Lang",
                    {"WARRIOR", "ARCHER", "WIZARD", "BOMBER", "FIGHTER", "ASSASSIN", "GUNNER", "SUPPORTER"}, classType);
}

std::string HeroInfo::getGradeName() const {
    return codeText("Hero_common_Lang", {"GRADE_NORMAL", "GRADE_RARE", "GRADE_HERO", "GRADE_EPIC"}, getGrade());
}

Description HeroInfo::describe(const char* table, const char* key) const {
    // The texts are split over two tables: hero 30 is looked up in the one ending in _1, hero 31
    // in the one ending in _2.
    const int tableNumber = heroId <= 30 ? 1 : 2;
    Description description{localText(format("%s_%d", table, tableNumber), format("%s_%d", key, heroId)),
                            {{"{ATK}", std::to_string(getAtk())}, {"{SK_ATK}", std::to_string(getSkAtk())}}};
    const Row hero = row();
    for (const char* column :
         {"SK_PARAM_01", "SK_PARAM_02", "SK_PARAM_03", "SK_PARAM_04", "PSV_01_PARAM_01", "PSV_01_PARAM_02",
          "PSV_01_PARAM_03", "PSV_01_PARAM_04", "PSV_01_PARAM_05", "PSV_02_PARAM_01", "PSV_02_PARAM_02",
          "PSV_02_PARAM_03", "PSV_02_PARAM_04", "PSV_02_PARAM_05"}) {
        // The braces belong to the key, since it must equal the place as written in the text.
        description.values[format("{%s}", column)] = shownParam(hero.f(column));
    }
    return description;
}

}  // namespace RV
