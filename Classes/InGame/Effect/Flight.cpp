/*
 * Sends effects along an arc and lets others trail or follow them. lob() and throwBomb() choose
 * the start, height and spin, and fly() does the moving and removes the effect on landing.
 */
#include "Classes/InGame/Effect/Flight.h"

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "engine/scene/Moves.h"
#include "engine/system/Random.h"

namespace RV {

namespace {

Act puffOn(Weak<Node> effect, Puffs puffs) {
    // The wait stands in the loop's step, so the first puff comes at once.
    for (;; co_await wait(puffs.every)) {
        const Vec2 aside{cosmeticRandom(-puffs.scatter, puffs.scatter), cosmeticRandom(-puffs.scatter, puffs.scatter)};
        const Vec2 at = effect->position + puffs.shift + aside;
        // Puffs go to the effect's parent, not to the effect, so they stay behind as it moves on.
        EffectCS::once(puffs.folder, puffs.name, effect->parent(), at)->rotation = effect->rotation + puffs.turn;
    }
}

Act showAfter(Weak<Node> first, Weak<Node> next) {
    while (first) co_await nextTick();
    next->visible = true;
}

}  // namespace

void leavePuffs(Node* effect, const Puffs& puffs) {
    effect->run(puffOn(effect, puffs));
}

Node* follow(Weak<Node> first, Node* next) {
    next->visible = false;
    next->run(showAfter(first, next));
    return next;
}

Act fly(Weak<Node> effect, Vec2 target, Flight flight) {
    if (effect && flight.spin != 0) {
        // Turns the other way when the target lies to the left.
        const float side = target.x < effect->position.x ? -1.0f : 1.0f;
        effect->run(rotateBy(effect, flight.spin * side, flight.seconds));
    }
    co_await jumpTo(effect, target, flight.seconds, flight.height, 1, flight.ease);
    // The effect may have gone during the flight, so it is tested again.
    if (effect) effect->remove();
}

Act lob(Weak<Node> missile, Vec2 target, float seconds) {
    constexpr float kTumble = 170, kHeight = 300;
    const float way = missile ? target.x - missile->position.x : 0;
    // Straight up or down there is no side to tumble to, so the missile is flipped through its
    // scale instead.
    if (missile && way == 0) missile->run(scaleTo(missile, {-1, -1}, seconds));
    return fly(missile, target, {.seconds = seconds, .height = kHeight, .spin = way == 0 ? 0 : kTumble});
}

Act throwBomb(Node* space, Vec2 from, Vec2 to) {
    // It hangs by a corner of its cell, and by the opposite one while it is upside down.
    Node* bomb = EffectCS::create("gimmick_bomb", "bomb_damaged_fx", space, from + kHalfCell);
    // Half a turn either way from 180 ends upright, which is why the landing point is shifted by
    // the opposite corner.
    bomb->rotation = 180;
    return fly(bomb, to - kHalfCell, {.seconds = kLobSeconds, .height = 300, .spin = 180});
}

}  // namespace RV
