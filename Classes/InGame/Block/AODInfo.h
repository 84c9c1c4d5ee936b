#pragma once

#include <vector>

#include "Classes/InGame/Board/BoardCell.h"
#include "engine/scene/Node.h"

namespace RV {

/// Cells of a room that strengthen one team's units (buff) or let its hits echo (debuff) for some turns.
/// The room owns it.
struct AODInfo {
    enum class Kind { Buff = 1, Debuff = 2 } kind;
    float rate;
    int remainTurn;
    int teamId;
    Weak<Node> frontNode, backNode;
    Cells cells;
    Units marked;  // the units that show the sign of a buff

    /// One turn of any team.
    void update();
    /// Takes the area off the room, and its signs off the screen.
    void end();
    /// The units of its team that stand in it and feel areas.
    Units unitsInside() const;

    /// Looks at every area of the current room: who has come in, who has left. Run whenever the board has settled.
    static void checkAODState();
    /// A unit has gone for good.
    void removeFromAOD(BlockBase* unit) { std::erase(marked, unit); }

 private:
    void markUnits();
};

}  // namespace RV
