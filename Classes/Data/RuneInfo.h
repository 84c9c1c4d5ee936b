#pragma once

#include <string>

namespace RV {

/// A rune in the inventory, or a slot of a hero with what is in it.
struct RuneInfo {
    static constexpr int kLocked = -1, kEmpty = 0;

    int seq = 0;
    int itemId = kLocked;  // above 0: the rune's row of "Rune"
    int runeType = 0;      // 1 attack, 2 defence, 3 skill, 4 special
    int slotId = 0;        // 1 to 6 in a hero's slot
    int heroId = 0;        // whose slot this is
    bool isNew = false;
};

}  // namespace RV
