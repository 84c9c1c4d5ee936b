/*
 * Counts the runes marked as new into UserInfo's runeBadge. The number is stored, so call
 * updateBadge after changing the list.
 */
#include "Classes/Data/RuneList.h"

#include <algorithm>

#include "Classes/Data/UserInfo.h"

namespace RV {

void RuneList::updateBadge() const {
    UserInfo::getInstance()->runeBadge = std::ranges::count(runes, true, &RuneInfo::isNew);
}

void RuneList::badgeClear() {
    for (RuneInfo& rune : runes) rune.isNew = false;
    updateBadge();
}

}  // namespace RV
