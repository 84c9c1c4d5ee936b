#pragma once

#include <optional>
#include <vector>

#include "Classes/InGame/Board/BoardCell.h"

namespace RV {

/// A cell, as players name it to each other.
struct CellIndex {
    int x = 0, y = 0;
};

/// What the other player does on this board, as their device reports it. Only in their turn, with heroes of theirs that
/// could do so by their own hand: anything else changes nothing.
namespace OtherPlayer {

void pick(CellIndex hero);
void putBack();
/// From the hero's cell on.
void move(const std::vector<CellIndex>& path);
/// A hero that waits for its target strikes, or without one uses its skill. Its own cell ends the wait.
void attack(CellIndex hero, std::optional<CellIndex> target);
void selectSkillTarget(CellIndex hero, CellIndex target);
void selectValue(CellIndex hero, int value);
void castSpell(std::optional<CellIndex> target);
void timeOver();
void turnOver(float bonusSpRate);

// A finger on the board.
void touchBegan(Vec2 point);
void touchMoved(Vec2 point);
void touchEnded();

/// Both players are here: the battle begins.
void join();
/// The other one is gone for good: the battle is won.
void leave();
/// The connection is back, without which the next action was not offered.
void rejoin();

}  // namespace OtherPlayer

}  // namespace RV
