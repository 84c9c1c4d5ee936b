#pragma once

#include "Classes/InGame/Board/BoardCell.h"
#include "engine/scene/Node.h"

namespace RV {

/// Flies effects from one place to another, each with a trail of light. The values that they stand for have changed
/// before. An effect goes when it has arrived.
struct SpEffect {
    /// What the panel shows then.
    enum class Arrival { SkillPoints, Curse };

    /// To the panel of a hero, who must be alive for it. The effect lies on the status layer, or nowhere yet.
    static void blockToThumnail(const BlockBase* from, BlockBase* hero, Color color, Node* effect, Arrival arrival);
    /// A skull over a cell, and a drop that flies to the panel of the hero there.
    static void poison(const BoardCell& cell);
    /// The effect lies on the board's effect layer.
    static void blockToBlock(const BlockBase* from, const BlockBase* to, Color color, Node* effect);
    /// A volley: an arrow from each cell, 0.1 s after the one before it, the first one after so many of these steps.
    static void blockToBlock(const Cells& cells, Vec2 target, Color color, int firstStep);
    /// The effect stays on its parent.
    static void nodeToNode(const Node* from, const Node* to, Color color, Node* effect);
};

/// Moves a picture in an arc that bends away from the unit in play.
Act swerveTo(Weak<Node> picture, Vec2 target, float seconds);

}  // namespace RV
