#pragma once

#include "Classes/Util/Engine.h"
#include "engine/scene/Node.h"
#include "engine/time/Tween.h"

namespace RV {

/// Smoke or the like that something leaves behind on its way.
struct Puffs {
    const char *folder, *name;
    float every = 0.05f;  // seconds
    float scatter = 15;   // points, both ways
    Vec2 shift = {};
    float turn = 0;  // degrees, beyond that of the effect
};
/// Until the effect goes.
void leavePuffs(Node* effect, const Puffs& puffs);

/// An effect that is not seen before another one has gone. Answers it.
Node* follow(Weak<Node> first, Node* next);

struct Flight {
    float seconds = 0.5f;
    float height = 0;  // of the arc; none for a straight way
    Ease ease = linear;
    float spin = 0;  // degrees on the way, turned towards the side to which it flies
};
/// Takes an effect to a place, where it goes: `co_await fly(bomb, cell->position, {.seconds = 0.7f, .height = 300})`.
Act fly(Weak<Node> effect, Vec2 target, Flight flight = {});

constexpr float kLobSeconds = 0.7f;
/// Throws a missile high up; it tumbles on its way to a place, where it goes. Without a picture it takes as long.
Act lob(Weak<Node> missile, Vec2 target, float seconds = kLobSeconds);

/// Throws the bomb of the board from one middle of a cell to another.
Act throwBomb(Node* space, Vec2 from, Vec2 to);

}  // namespace RV
