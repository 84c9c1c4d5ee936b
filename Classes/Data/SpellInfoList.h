#pragma once

#include <deque>

#include "Classes/Data/SpellInfo.h"

namespace RV {

struct SpellInfoList : Singleton<SpellInfoList> {
    /// The eight spells as they are before the server answers.
    SpellInfoList();

    std::deque<SpellInfo> spells;  // adding one moves no other

    SpellInfo* get(int spellId) { return findBy(spells, &SpellInfo::spellId, spellId); }
    int getCountOfOwned() const;
    void clear() { spells.clear(); }
};

}  // namespace RV
