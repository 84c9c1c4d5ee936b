#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Board/BoardCell.h"

namespace RV {

class BlockChar;

// What the skills and passives of several heroes share. Damage, marks and effects stand in Skill.h, aims in Area.h,
// things that fly in Flight.h.

/// The motion for a direction: "attack_up", "attack_uplr", "attack_down", "attack_downlr" or "attack_lr".
std::string motionTo(const std::string& prefix, const BoardCell* from, const BoardCell* to);

// --- chance ---

/// How often something happens that goes on while its count is below this: 2.5 gives 3.
int countUp(float limit);
/// Null, and no draw, without any.
BoardCell* drawCell(const Cells& cells);
/// So many of them, or all, in the order in which they are drawn.
Cells drawCells(Cells from, int count);

// --- who ---

/// The heroes of other sides that may be aimed at now, side by side.
std::vector<BlockChar*> enemyHeroes(const BlockBase& unit);
/// By HP; among equals the first. Null without any.
BlockChar* weakestEnemyHero(const BlockBase& unit);
BlockChar* strongestEnemyHero(const BlockBase& unit);
/// Null for nobody, too.
BoardCell* cellOf(const BlockBase* unit);
/// For the AI: the box on show with the most of these heroes around it. Null when no box has that many.
BoardCell* boxWithMost(const BlockChar& hero, int atLeast, const std::function<bool(const BlockBase&)>& test);
/// Whom a blow over the whole board reaches: enemies that may be aimed at, but nobody wide.
Cells enemyCells(const BlockBase& unit);

/// Whether a side has heroes left, on the board or on the bench.
bool fightsOn(const TeamInfo& side);

/// The enemy hero behind a hit, if the unit will survive that. Team combos are never answered. Null otherwise.
BlockChar* strikerToAnswer(const BlockBase& unit, BlockBase* attacker, int damage, int kind);

// --- places ---

/// How many cells fit between two points of the board.
int cellsBetween(Vec2 from, Vec2 to);
/// A point of the screen as the board's effects see it: {0, 0} is the lower left corner, {1, 1} the upper right one.
Vec2 screenPoint(Vec2 share);

/// Where somebody who comes from there may be put next to a hero, else two steps away, else anywhere. Only the last is
/// left to chance.
BoardCell* drawRoomBeside(const BlockBase& hero, Vec2 from);
/// Makes room for a newcomer: a colour block goes, cube and all. False where somebody else stands, or nobody can.
bool clearCell(BoardCell* cell);
/// Puts a unit on a cell, and room is made for it. False when that can't be, or when it has fallen: it stays where it
/// was.
bool setDown(BlockBase& unit, BoardCell* cell);

/// Whoever is left on the cell flies off the board until the next return, and is answered. Wide units stay: they would
/// not find as much room again.
BlockBase* knockOff(const BlockBase& striker, const BoardCell& cell);
/// A caged block falls on a cell and takes it. `hit` strikes whoever stands there; what survives is thrown off. Under a
/// wide survivor the block breaks.
Act dropCage(BlockBase* striker, BoardCell* cell, std::string smoke, std::function<void()> hit);

struct Planting {
    TeamInfo* team = nullptr;  // that it joins
    float hiddenFor = 0;       // seconds
    int z = 4;
};
/// Places a gimmick of a hero's own, which the AI plays. Null when there is no room for it, or no cell.
BlockGimic* plantGimic(int id, BoardCell* cell, const Planting& how);
template <class Gimmick = BlockGimic>
Gimmick* plant(int id, BoardCell* cell, const Planting& how = {}) {
    return static_cast<Gimmick*>(plantGimic(id, cell, how));
}

// --- areas ---

struct NewArea {
    AODInfo::Kind kind;
    float rate, turns;
    Node* front;        // lies on the area for as long
    Color ground = {};  // tint
};
/// Lays an area for a unit's side over a cell and its neighbours, which it answers.
Cells layArea(BlockBase& unit, BoardCell* middle, const NewArea& area);
/// The oldest one of the unit's side in the room. Null without any.
AODInfo* findArea(const BlockBase& unit, AODInfo::Kind kind);

// --- skill points ---

/// A spark flies from a unit to a hero's panel.
void showSkillPoints(const BlockBase& from, BlockBase& hero);
/// The same, and the hero has the points at once. Whoever steals them takes them from the other first.
void giveSkillPoints(const BlockBase& from, BlockBase& hero, int points);

// --- passives ---

/// For `doPassivOnHPUpdate`: `passiveActive` holds while the living hero has at most this share of its HP. True when
/// that has just begun, which is shown.
bool watchLowHp(BlockChar& hero, float share);
/// Counts `passiveCount` up to a limit and shows it. False at the limit.
bool gainStack(BlockChar& hero, int most);

}  // namespace RV
