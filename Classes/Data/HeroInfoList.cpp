/*
 * Counts owned heroes and applies a new rotation: old flags are cleared, up to four heroes are
 * marked, and the parties are tidied last, once the new flags stand.
 */
#include "Classes/Data/HeroInfoList.h"

#include <algorithm>

#include "Classes/Data/Parties.h"

namespace RV {

int HeroInfoList::getCountOfOwned() const {
    return std::ranges::count(heroes, true, &HeroInfo::owned);
}

void HeroInfoList::updateRotation(const JSON::Value& value) {
    for (HeroInfo& hero : heroes) hero.inRotation = false;
    for (int n = 1; n <= 4; ++n) {
        if (HeroInfo* hero = get(JSON::getInt(value, format("hero_%d", n)))) hero->inRotation = true;
    }
    tidyParties();
}

}  // namespace RV
