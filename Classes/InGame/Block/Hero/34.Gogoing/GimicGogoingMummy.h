#pragma once

#include "Classes/InGame/Block/Gimic/PlantedBomb.h"

namespace RV {

/// Shows a mummy that is turned from one cell towards another. `files` begins the names of its pictures.
Node* showMummy(const std::string& files, const BoardCell& at, const BoardCell& towards);
/// Goes when it has arrived.
Act runMummy(Weak<Node> mummy, BoardCell* target, float seconds);

/// Runs at the weakest enemy hero once it goes off.
class GimicGogoingMummy : public PlantedBomb {
 public:
    static constexpr int kId = 1009;

    float explodeBomb() override;

 private:
    Act blow(BoardCell* target);
};

}  // namespace RV
