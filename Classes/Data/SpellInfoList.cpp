/*
 * Starts the list with spells 1 to 8, of which 1 is owned and 1 and 2 are unlocked.
 */
#include "Classes/Data/SpellInfoList.h"

#include <algorithm>

namespace RV {

SpellInfoList::SpellInfoList() {
    for (int id = 1; id <= 8; ++id) spells.push_back({.spellId = id, .owned = id == 1, .unlocked = id <= 2});
}

int SpellInfoList::getCountOfOwned() const {
    return std::ranges::count(spells, true, &SpellInfo::owned);
}

}  // namespace RV
