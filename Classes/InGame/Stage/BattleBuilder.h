#pragma once

#include "Classes/InGame/Board/Board.h"

namespace RV {

/// Lays out the stage that is loaded: the boards of its rooms side by side, and on them what the rooms' maps say.
class BattleBuilder {
 public:
    /// The boards go below `boardLayer`, the first in the middle of the screen, and draw on the nodes of the scene.
    explicit BattleBuilder(Node& boardLayer, Board::SceneNodes sceneNodes = {})
        : boardLayer_(boardLayer), sceneNodes_(std::move(sceneNodes)) {}

    /// A stage of the adventure. Chance is to be seeded before.
    void initAdventure();
    /// A battle of two sides, whose heroes are known.
    void initTesselLeague();

 private:
    Node& boardLayer_;
    const Board::SceneNodes sceneNodes_;
};

}  // namespace RV
