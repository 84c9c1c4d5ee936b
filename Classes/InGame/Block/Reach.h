#pragma once

#include <array>
#include <vector>

#include "Classes/InGame/Board/Dir.h"

namespace RV {

// Whom heroes hit, for the pictures that tell it.

/// The cells that attacks of a class hit on an open board, in steps from the hero and as far as two.
/// None for a number that is no class.
std::vector<Step> reachOfClass(int heroClass);

/// What a hero strikes when it joins the action of another one.
struct ComboKind {
    int type;          // as the tables have it
    const char* sign;  // over the waiting hero
    const char* blow;
    DirOrder dirs;
};
extern const std::array<ComboKind, 3> kCombos;

}  // namespace RV
