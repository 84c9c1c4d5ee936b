#pragma once

#include <string>
#include <variant>
#include <vector>

#include "Classes/Data/RewardQueue.h"
#include "Classes/Scene/Tutorial/Guide.h"

namespace RV {

class TutorialScene;
enum class StageMode;

// What a lesson is made of. `TutorialScene` takes one step after the other.

/// A cell of the board in play.
struct Place {
    int x, y;
};

/// The player's side may act anew. Its enemies then have this many HP, if any.
struct Turn {
    int enemyHp = 0;
};

/// A hero draws a chain. One that is not as asked for, or from which the next target is out of reach, is taken back.
struct Move {
    Place from;
    size_t length;  // the hero is one of them
    bool isExact = false;
    int hero = 0, firstBlock = 0;  // 0: any
    Speech hint = {};
    Place goal = {-1, -1};  // is marked, but may be missed
};

/// The hero strikes this cell, and no other.
struct Strike {
    Place at;
    float seconds;  // until the next step, at least
    Speech hint = {};
    bool showsFinger = true;
};

/// Only this can be tapped. It does the action then.
struct Tap {
    Node* (*target)(TutorialScene&);
    void (*action)(TutorialScene&);
    float seconds = 0;
};

/// A ring around a cell, until the next move.
struct Ring {
    Place at;
};

using Pause = float;
using Call = void (*)(TutorialScene&);
using LessonStep = std::variant<Speech, Turn, Move, Strike, Tap, Ring, Pause, Call>;

struct Lesson {
    StageMode mode;
    std::string name;  // of "Tutorial_Lang"
    std::vector<LessonStep> steps;
    Speech praise;                     // without one the player fights on, until the battle is decided
    std::vector<RewardEntry> rewards;  // for a new player
};

/// The lesson of a stored step.
const Lesson& lessonOf(int step);

}  // namespace RV
