/*
 * Keeps the signs on units in step with who stands in a buff area, and clears signs, effects and
 * area when its turns run out. Each check compares the units now inside with `marked`, the result
 * of the check before, so that only arrivals are buffed and only leavers lose their sign.
 */
#include "Classes/InGame/Block/AODInfo.h"

#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Nodes.h"

namespace RV {

namespace {

constexpr const char* kSign = "ARIEL_BUFF";

void removeSign(const BlockBase* unit) {
    if (Node* sign = getChild(unit->node, kSign)) sign->remove();
}

}  // namespace

// With one turn left this call ends the area and shortens the room's list, so a caller looping
// over that list must expect the entry to vanish.
void AODInfo::update() {
    if (--remainTurn < 1) end();
}

void AODInfo::end() {
    for (const BlockBase* unit : marked) removeSign(unit);
    for (const Weak<Node>& effect : {frontNode, backNode}) {
        if (effect) effect->remove();
    }
    // The room held the area, which may go with its entry.
    std::erase_if(stage().getCurrentRoom()->aodList, [this](const auto& area) { return area.get() == this; });
}

Units AODInfo::unitsInside() const {
    Units inside;
    for (const BoardCell* cell : cells) {
        BlockBase* unit = cell->block;
        const bool feels = unit && unit->feelsAreas && unit->team && unit->team->teamId == teamId;
        // A wide unit can fill several of these cells but counts once.
        if (feels && !contains(inside, unit)) inside.push_back(unit);
    }
    return inside;
}

void AODInfo::checkAODState() {
    for (const auto& area : stage().getCurrentRoom()->aodList) {
        if (area->kind == Kind::Buff) area->markUnits();
    }
}

void AODInfo::markUnits() {
    const Units inside = unitsInside();
    for (BlockBase* unit : marked) {
        if (!contains(inside, unit)) removeSign(unit);
    }
    for (BlockBase* unit : inside) {
        if (contains(marked, unit) || !unit->node) continue;
        unit->getBuff();
        EffectCS::create("cha_024_fx_01", "ariel_buff", unit->node, kHalfCell)->name = kSign;
    }
    marked = inside;
}

}  // namespace RV
