#pragma once

#include <string>
#include <variant>
#include <vector>

#include "Classes/Data/RewardQueue.h"
#include "Classes/Scene/Tutorial/Guide.h"

namespace RV {

class BoardCell;
class TutorialScene;
enum class StageMode;

// What a lesson is made of. `TutorialScene` takes one step after the other.

/// A cell of the board in play.
struct Place {
    int x, y;
    BoardCell* cell() const;  // null outside of it
};

/// The player's side may act anew. Its enemies then have this many HP, if any.
struct Turn {
    int enemyHp = 0;
};

/// A hero draws a chain. One that is not as asked for is taken back.
struct Move {
    Place from;
    size_t length;                 // the hero is one of them
    bool isExact = false;          // not longer either, and to where the next steps need the hero
    int hero = 0, firstBlock = 0;  // 0: any
    Speech hint = {};
    const char* caption = "";  // of "Tutorial_Lang"
    Place goal = {-1, -1};     // is marked, but may be missed
};

/// The hero strikes this cell, and no other. Another one if this is out of reach.
struct Strike {
    Place at;
    float seconds;  // until the next step, at least
    Speech hint = {};
    bool showsFinger = true;
};

/// Only this can be tapped, once it is there.
struct Tap {
    Node* (*target)();
    float seconds = 0;         // until the next step, at least
    const char* caption = "";  // of "Tutorial_Lang"
};

/// A ring around a cell, until the next move.
struct Ring {
    Place at;
};

/// Until a battle of two sides is open.
struct Opening {};

using Pause = float;
using Call = void (*)(TutorialScene&);
using LessonStep = std::variant<Speech, Turn, Move, Strike, Tap, Ring, Opening, Pause, Call>;

struct Lesson {
    StageMode mode;
    std::string name;  // of "Tutorial_Lang"
    std::vector<LessonStep> steps;
    Speech praise;                     // without one the player fights on, until the battle is decided
    std::vector<RewardEntry> rewards;  // for a new player
};

/// The lesson of a stored step.
const Lesson& lessonOf(int step);

// In the middle of a battle.
extern const std::vector<LessonStep> kSpellLesson, kSkillLesson;

}  // namespace RV
