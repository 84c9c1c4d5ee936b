/*
 * Fills a spell from JSON, measures how far the account has come towards its unlock condition, and
 * words its description with the numbers put in.
 */
#include "Classes/Data/SpellInfo.h"

#include <algorithm>

namespace RV {

void SpellInfo::setData(const JSON::Value& value) {
    Fields read(value);
    read("spellId", spellId)("level", level).flag("owned", owned);
    read("cur_piece", curPiece)("needed_piece", neededPiece)("lvupGold", lvupGold);
    // Data for a spell unlocks it, whatever optionType says.
    unlocked = true;
}

int SpellInfo::getOptionValue() const {
    const UserInfo& account = *UserInfo::getInstance();
    const int reached = optionType == 1 ? account.level : optionType == 2 ? account.tier : 0;
    // Capped at the goal: level 12 where 10 is needed counts as 10, so the rate ends at 1.
    return std::min(optionValueMax, reached);
}

float SpellInfo::getOptionRate() const {
    // Without a goal the rate is 0, which also avoids dividing by zero.
    return optionValueMax == 0 ? 0 : static_cast<float>(getOptionValue()) / optionValueMax;
}

std::string SpellInfo::shownByType(float param) const {
    return getParamType1() == 1 ? shownAsPercent(param) : std::to_string(static_cast<int>(param));
}

Description SpellInfo::describe(int atk, const std::string& param) const {
    return {localText("Spell_Lang", format("SPELL_DSC_%d", spellId)),
            {{"{ATK}", std::to_string(atk)}, {"{SK_PARAM_01}", param}}};
}

}  // namespace RV
