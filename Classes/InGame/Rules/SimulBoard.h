#pragma once

#include <vector>

#include "Classes/InGame/Board/BoardCell.h"

namespace RV {

/// The copy of a unit on a look-ahead board.
struct SimulBlock {
    BlockBase* source;
    int size;     // in cells, both ways
    int x, y;     // its lower left cell, also after it has left the board
    bool isHeld;  // stays where it is
};

/// A copy of a board, or of a strip of one, on which nothing but falling takes place. The real board falls by it too.
/// Row 0 is the lowest, as gravity turns the board.
class SimulBoard {
 public:
    explicit SimulBoard(const Board& board);
    /// Copies what lies above and to the right of a corner, which is part of it.
    SimulBoard(BoardCell* corner, int width, int height);
    SimulBoard(const SimulBoard&) = delete;
    SimulBoard& operator=(const SimulBoard&) = delete;

    struct Fall {
        BlockBase* unit;
        BoardCell *from, *to;
    };
    /// Closes every gap that can be closed from straight above. Answers who has fallen, lower ones first.
    std::vector<Fall> align();

    // These look ahead at the next falls of the real board, and write who will leave it through a drop box, and who of
    // them will come back through a maker, into its lists.
    /// The lines of one unit, from their makers to their drop boxes.
    static void singleLineDrop(BlockBase* unit);
    /// The whole board. Nobody leaves one that gravity turns.
    static void lineDropTest(Board& board);

 private:
    struct Cell {
        BoardCell* source = nullptr;
        SimulBlock* block = nullptr;
    };

    Cell* cell(int x, int y);
    /// Null for a free cell, and outside.
    SimulBlock* getBlock(int x, int y);
    bool isFree(int x, int y);
    bool isFreeColumn(int x, int from, int to);
    void place(SimulBlock& block, int x, int y);
    void cover(const SimulBlock& place, SimulBlock* block);

    void closeGap(int x, int y, int largest, std::vector<Fall>& falls);
    bool checkFullCharOrMinion() const;
    void simulate();
    bool drop();
    bool respawn();
    bool comesBack(SimulBlock& block);

    Board& board_;
    const int width_, height_;
    std::vector<Cell> cells_;         // column by column
    std::vector<SimulBlock> blocks_;  // never grows beyond what it reserves: cells point into it
    std::vector<SimulBlock*> respawnList_;
};

}  // namespace RV
