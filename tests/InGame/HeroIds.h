/*
 * Gathers the look id of each known hero kind, for looping over them.
 */
#pragma once

#include <vector>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Heroes.h"

inline std::vector<int> heroIds() {
    std::vector<int> ids;
    for (const RV::HeroKind& hero : RV::HeroKind::all()) ids.push_back(hero.look->id);
    return ids;
}
