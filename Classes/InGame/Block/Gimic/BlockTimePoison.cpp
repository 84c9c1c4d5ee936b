/*
 * Ends the countdown by pouring drops on each unit of the player's team that can be a target. act
 * starts the drops and one poison coroutine for each unit, which the board holds, and then waits
 * before the block vanishes.
 */
#include "Classes/InGame/Block/Gimic/BlockTimePoison.h"

#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr int kDrops = 5;

Act fall(Weak<Node> drop, Vec2 target, float delay) {
    co_await wait(delay);
    co_await lob(drop, target, 1);
}

/// One drop after the other, each smaller than the one before.
void pour(const BoardCell& from, const BoardCell& to) {
    // The drops start 0.1 seconds apart, from 0 to 0.4, and shrink from 0.7 to 0.5 of their size.
    for (int i = 0; i < kDrops; ++i) {
        const float step = static_cast<float>(i), size = 0.7f - 0.05f * step;
        playFx("SE/gimmick_poison_ing.mp3");
        Node* drop = EffectCS::create("gimmick_poison", "poison_fx_water", from.board->layer(Layer::Fx), from.position);
        drop->scale = {size, size};
        drop->run(fall(drop, to.position, 0.1f * step));
    }
}

}  // namespace

/// Its picture shows the countdown.
void BlockTimePoison::idle() {
    BlockGimic::idle();
    turnLabel = find<Label>(visual, "Text_poison_turn");
    if (turnLabel) turnLabelColor = turnLabel->color;
    updateRemainTurn();
}

Act BlockTimePoison::act() {
    playAni("dead", false, {});
    for (BlockBase* unit : teams().getPlayerTeamUnits()) {
        if (!unit->isPossibleTarget()) continue;
        pour(*getCellOrPrevCell(), *unit->getCell());
        currentBoard()->hold(poison(unit));
    }
    // Outlasts the hits at 1.4 seconds, which name this block as their attacker and read its skill
    // value.
    co_await wait(2);
    vanish();
}

Act BlockTimePoison::poison(Weak<BlockBase> unit) {
    // The last drop's delay of 0.4 plus the 1 that fall gives to lob, so the hurt comes with the
    // last drop.
    co_await wait(1.4f);
    if (!unit || !unit->anchor) co_return;
    BoardCell* cell = unit->getCell();
    EffectCS::once("gimmick_poison", "poison_fx_2", cell->board->layer(Layer::Fx), cell->position - kHalfCell);
    playFx("SE/gimmick_poison_attack.mp3");
    unit->explode(this, cell, unit->hpShare(sk(1)), kPlainHit);
}

}  // namespace RV
