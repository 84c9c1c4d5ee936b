#pragma once

#include <memory>
#include <vector>

#include "Classes/InGame/Board/BoardCell.h"
#include "engine/scene/Node.h"
#include "engine/time/Act.h"

namespace RV {

class Board;
class BlockChar;

/// The board's act in which it runs: there is one at a time.
constexpr const char* kAction = "action";

/// One thing that a side does: a hero's skill or a spell. What it does in time stands in `act`; when that returns,
/// control goes back to the board, exactly once.
class Action : public std::enable_shared_from_this<Action> {
 public:
    virtual ~Action() = default;

    /// Hits every unit on the cells once, a wide one at its weak point if that is among them; then what covers them.
    void explodeTargets(const Cells& cells, int damage, int hitKind);

 protected:
    virtual Act act(BoardCell* target) = 0;
    /// Whoever strikes. Spells have nobody.
    virtual BlockChar* striker() const { return nullptr; }
    /// The end of every action.
    virtual void skillDone();

    /// Runs `act` on the board, in place of any other action.
    void runAct(BoardCell* target);

    // --- tools for acts ---
    Board& board() const;
    /// Marks cells that are struck, until the action ends.
    void showAttackedTargets(const Cells& cells);
    void hideAttackedTargets();
    /// Marks the cells for a moment before they are struck.
    Act flash(Cells cells);
    static Act endOf(Weak<Node> effect);

 private:
    void countCombo(const BoardCell* cell);
    static Act perform(std::shared_ptr<Action> action, BoardCell* target);

    std::vector<Weak<Node>> targetMarkers_;
};

}  // namespace RV
