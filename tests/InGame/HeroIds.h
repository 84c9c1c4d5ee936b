#pragma once

#include <vector>

#include "Classes/InGame/Block/Hero/1.Warrior/HeroWarrior.h"
#include "Classes/InGame/Block/Heroes.h"

/// Every hero with a class of its own.
inline const std::vector<int>& heroIds() {
    static const std::vector<int> known = [] {
        std::vector<int> ids{1};
        for (int id = 2; id <= 56; ++id) {
            if (!dynamic_cast<RV::HeroWarrior*>(RV::makeHero(id).get())) ids.push_back(id);
        }
        return ids;
    }();
    return known;
}
