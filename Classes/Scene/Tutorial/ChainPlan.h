#pragma once

#include <span>

#include "Classes/InGame/Board/BoardCell.h"
#include "Classes/Scene/Tutorial/Lesson.h"

namespace RV {

constexpr size_t kShortestChain = 2;

/// The chain that a lesson waits for: the move that it asks for, and what has to be possible after it.
struct ChainPlan {
    Move move;
    std::span<const LessonStep> rest;  // of the lesson, after the move

    bool allows(const Units& chain) const;
    /// What the hero does at the end of the chain, if anything.
    const Strike* nextStrike() const;
    /// One that ends at the goal, if there is any. Else one from which the next steps go on as planned, or none.
    Units find() const;

 private:
    bool leadsOn(const Units& chain) const;
};

/// The shortest chain of the player that leads to somebody to strike, if there is any.
Units findAnyChain();

}  // namespace RV
