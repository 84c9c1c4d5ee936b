#pragma once

#include <memory>
#include <vector>

#include "Classes/InGame/BoardCell.h"
#include "engine/scene/Node.h"

namespace RV {

struct TeamInfo;

/// Cells of a room that strengthen one team's units (buff) or let its hits echo (debuff) for some turns.
/// The room owns it.
class AODInfo {
 public:
    enum class Kind { Buff = 1, Debuff = 2 };
    /// Null for any other number.
    static std::shared_ptr<AODInfo> create(int kind);
    virtual ~AODInfo() = default;

    Kind kind;
    int ownerValue = 0;  // of the creating skill's choosing
    float rate = 0;
    int effectId = 0;
    int remainTurn = 0;
    int teamId = 0;
    Weak<Node> frontNode, backNode;
    Cells cells;

    /// One turn of any team. At its end the area takes itself off the room.
    void update();
    /// The units of its team that stand in it and feel areas.
    Units unitsInside() const;

    /// Looks at every area of the current room: who has come in, who has left. Run whenever the board has settled.
    static void checkAODState();
    /// A unit has gone for good.
    virtual void removeFromAOD(BlockBase*) {}

 protected:
    explicit AODInfo(Kind kind) : kind(kind) {}
    virtual void checkFirstAODIn() {}
    virtual void checkContinueAODBuffEffect() {}
    virtual void onEnd() {}
};

}  // namespace RV
