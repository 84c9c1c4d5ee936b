/*
 * Works out what a rune adds to a hero and words it for the screen. The numbers start from the
 * rune's table row: getParamValue1 picks the hero's stat, getAmount applies the parameter to it,
 * and getDiffParam1 compares two runes on the same hero. The description texts are found by a key
 * made of line, effect and parameter type.
 */
#include "Classes/Data/RuneInfo.h"

#include <cmath>

#include "Classes/Data/HeroInfoList.h"

namespace RV {

float RuneInfo::getAmount(int value) const {
    switch (getParamType1()) {
        case 0:
            return getParam1();
        case 1:
            // A parameter of 0.1 on a value of 250 gives 25.
            return value * getParam1();
        default:
            return 0;
    }
}

float RuneInfo::getParamValue1(const HeroInfo* hero) const {
    const int effect = getTypeDetail1();
    if (!hero || effect < 1 || effect > 6) return 0;
    const HeroStat* stat = HeroStat::raisedBy(effect);
    // An effect without a stat has nothing to be a part of, so the bare parameter is its value.
    return stat ? getAmount(hero->getPure(*stat)) : getParam1();
}

RuneInfo::Difference RuneInfo::getDiffParam1(const RuneInfo* other) const {
    if (!other) return {};
    // A rune that nobody wears has heroId 0, so the other one then names the hero.
    const HeroInfo* hero = HeroInfoList::getInstance()->get(heroId ? heroId : other->heroId);
    if (!hero) return {};
    const float own = getParamValue1(hero);
    // Values of different effects can't be subtracted, so this rune's whole value counts as the
    // gain.
    if (getTypeDetail1() != other->getTypeDetail1()) return {own, true};
    const float gain = own - other->getParamValue1(hero);
    // The sign moves into isGain: 30 against 45 gives 15 and false. A tie is a gain of 0.
    return {std::abs(gain), gain >= 0};
}

std::string RuneInfo::getGradeName() const {
    return codeText("Rune_dsc_Lang", {"COMMON", "NORMAL", "UNCOMMON", "RARE", "HERO", "EPIC"}, getGrade());
}

std::string RuneInfo::getTypeName() const {
    return codeText("Rune_dsc_Lang", {"ATK_RUNE", "DEF_RUNE", "SK_RUNE", "SPECIAL_RUNE"}, runeType);
}

std::string RuneInfo::getDescText(int line) const {
    return localText("Rune_dsc_Lang", format("DSC_%d_%d_%d", line, getTypeDetail1(), getParamType1()));
}

Description RuneInfo::getDesc1() const {
    const float x = getParam1();
    // An amount loses its fraction. A part is shown as a percentage, 0.125 as 12.5.
    const std::string shown = getParamType1() == 0 ? std::to_string(static_cast<int>(x)) : format("%.1f", x * 100);
    return {getDescText(1), {{"{PARAM_01}", shown}}};
}

std::string RuneInfo::getFurtherDesc(int line) const {
    switch (getParamType1()) {
        case 0:
            return formatText(getDescText(line), {static_cast<int>(getParam1())});
        case 1:
            return formatText(getDescText(line), {getParam1() * 100.0});
        default:
            return {};
    }
}

}  // namespace RV
