#pragma once

#include <vector>

#include "Classes/Data/RuneInfo.h"
#include "Classes/Util/Singleton.h"

namespace RV {

/// The runes that no hero wears.
struct RuneList : Singleton<RuneList> {
    std::vector<RuneInfo> runes;

    void removeRune(int seq) { eraseFirstBy(runes, &RuneInfo::seq, seq); }
    /// The new ones show as a number on the inventory's button.
    void updateBadge() const;
    void badgeClear();
};

}  // namespace RV
