/*
 * Gives gimmicks their common tools: dealing damage cell by cell, picking one unit from a list,
 * and showing an effect at a cell. showStrike() returns the node so that callers can still turn,
 * mirror or stretch it.
 */
#include "Classes/InGame/Block/Gimic/Strikes.h"

#include <algorithm>

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "engine/scene/Moves.h"

namespace RV {

void hitEach(BlockBase& attacker, const Cells& cells, int damage) {
    for (BoardCell* cell : cells) {
        if (cell->block) cell->block->explode(&attacker, cell, damage, kPlainHit);
    }
}

void hitAround(BlockBase& attacker, BoardCell* middle, int damage) {
    showStrike("common_fx_a_02/atk_wave_fx", *middle);
    // Multiplied before dividing, in whole numbers: 25 gives 75 / 10 = 7, and a damage of 3 gives
    // 0 for the cells around.
    hitEach(attacker, around(middle, kReading), damage * 3 / 10);
    hitEach(attacker, {middle}, damage);
}

BlockBase* weakestOf(const Units& units) {
    const auto weakest = std::min_element(units.begin(), units.end(), [](auto* a, auto* b) { return a->hp < b->hp; });
    return weakest == units.end() ? nullptr : *weakest;
}

BlockBase* nearestOf(const Units& units, const BoardCell& cell) {
    // The straight distance between the middles of the cells, not a number of steps.
    const auto way = [&cell](const BlockBase* unit) { return (unit->getCell()->position - cell.position).length(); };
    const auto nearest =
        std::min_element(units.begin(), units.end(), [&](auto* a, auto* b) { return way(a) < way(b); });
    return nearest == units.end() ? nullptr : *nearest;
}

Node* showStrike(const std::string& file, const BoardCell& at, Layer layer) {
    Node* effect = EffectCS::once("animation/" + file + ".csb", at.board->layer(layer), at.position);
    effect->setZ(4);
    return effect;
}

}  // namespace RV
