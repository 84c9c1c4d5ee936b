#pragma once

#include <vector>

namespace RV {

class Board;

/// How a side's heroes come from the bench.
struct BenchRule {
    int atMost;                // live heroes on the board
    std::vector<int> columns;  // in the order in which they are tried: 0 is the side's own edge
    bool passives = false;     // whether they do what the others did when the battle began
    bool bonus = true;         // skill points for having waited
};

/// Brings heroes from the bench of the side in turn, as long as the rule allows it and there is room for them. Answers
/// how many live heroes it has then. Nothing is left to chance.
int callBench(Board& board, const BenchRule& rule);

}  // namespace RV
