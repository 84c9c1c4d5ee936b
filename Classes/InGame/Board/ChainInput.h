#pragma once

#include "Classes/InGame/Board/Board.h"

namespace RV {

class BlockChar;
enum class BlockController;

/// Whether a chain can begin at the unit.
bool canSetOut(const BlockBase* unit);

/// What a finger does on a board: it takes up a hero, draws a chain from it and lets go, or chooses a target for a hero
/// that waits. Points are in the board's space. What this player does is told to the other one.
class ChainInput {
 public:
    explicit ChainInput(Board& board);
    ChainInput(Board& board, BlockController player) : board_(board), player_(player) {}

    // A touch of the player. Nothing happens out of turn, or while input is frozen.
    bool began(Vec2 point);
    void moved(Vec2 point);
    void ended();
    void cancelled();

    // The steps, whoever takes them.
    /// False when nobody there can act.
    bool pickAt(Vec2 point);
    void takeUp(BlockChar& hero);
    /// The hero that waits strikes here. False when no target is offered there.
    bool targetAt(Vec2 point);
    /// Draws the chain on to the next block, or back to one that is in it.
    void dragTo(Vec2 point);
    /// The hero stays, and may be picked anew.
    void putBack();
    /// Walks the chain. One of the hero alone puts it back.
    void commit();

 private:
    bool isOpen() const;
    bool isOurs() const;
    Units pickable() const;
    BlockChar* heldHero() const;
    BlockBase* nextAt(Vec2 point) const;

    Board& board_;
    BlockController player_;
};

}  // namespace RV
