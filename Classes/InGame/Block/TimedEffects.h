#pragma once

#include <memory>
#include <vector>

#include "Classes/Util/Engine.h"
#include "engine/scene/Weak.h"

namespace RV {

class BlockBase;

// Effects that last some turns of their unit's team. The unit owns them; the turn loop holds them weakly, since a
// unit can lose them, or die, between two ticks. `update` is one tick.

/// Damage or healing each turn.
struct DOTInfo {
    enum class Kind { Damage = 1, Heal = 2 } kind;
    int hitKind;     // what each damaging tick hits with
    int effectType;  // the hero it comes from; one damage record of each on a unit
    int amount;
    int remainTurn;
    Weak<BlockBase> unit;

    /// Its effects are named after its icon. 0 for none.
    int icon() const;
    void update();
};

/// A mark that adds to the hits its unit takes.
struct SEALInfo {
    int type;
    float rate;
    int remainTurn;
    Weak<BlockBase> unit;

    int icon() const;
    bool addsTo(const BlockBase* attacker) const;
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
