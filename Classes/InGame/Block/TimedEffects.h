#pragma once

#include <memory>
#include <vector>

#include "Classes/Util/Engine.h"
#include "engine/scene/Weak.h"

namespace RV {

class BlockBase;

// Effects that last some turns of their unit's team. The unit owns them; the turn loop holds them weakly, since a
// unit can lose them, or die, between two ticks. `update` is one tick.

// Whoever wounds or marks a unit has a constant for the kind. A unit bears one of each, told apart by their address.

/// Hurts each turn.
struct Wound {
    int icon = 0;  // its effects are named after it; 0 for none
    int hitKind = 0;
};

/// Damage each turn, or healing without a wound.
struct DOTInfo {
    const Wound* wound;
    int amount;
    int remainTurn;
    Weak<BlockBase> unit;

    int icon() const { return wound ? wound->icon : 0; }
    void update();
};

/// Adds to the hits that its unit takes.
struct Seal {
    int icon = 0;
    bool (*addsTo)(const BlockBase* attacker) = [](const BlockBase*) { return true; };
};

struct SEALInfo {
    const Seal* seal;
    float rate;
    int remainTurn;
    Weak<BlockBase> unit;

    void update();
};

/// Adds to combo or block attacks until whoever gave it takes it back.
struct AttackBonus {
    int id;
    float rate;
    int remainTurn;

    void update() { --remainTurn; }
};
using IncreaseComboAttackInfo = AttackBonus;
using IncreaseBlockAttackInfo = AttackBonus;

template <class T>
using Timed = std::vector<std::shared_ptr<T>>;

}  // namespace RV
