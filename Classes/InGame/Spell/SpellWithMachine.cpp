/*
 * Brings a machine onto the screen, lets it shoot at the targets that the derived spell draws, and
 * sends it off. The shots overlap, as none is awaited here.
 */
#include <algorithm>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Spell/Prop.h"
#include "Classes/InGame/Spell/Spells.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Nodes.h"
#include "engine/scene/Director.h"

namespace RV {

/// Opponents shoot from the other side.
Act SpellWithMachine::act(BoardCell*) {
    const std::string file = std::string(machine_.file) + (teams().isPlayerTurnNow() ? "" : "_opponent");
    const Prop machine = bring(file, Director::main().runningScene(), visibleCenter(), 101);
    co_await play(machine, machine_.name + "_apear");
    Units targets = drawTargets();
    // Orders the targets by column and then by row, so the shots sweep across the board whatever
    // order they were drawn in.
    std::ranges::stable_sort(targets, {}, [](const BlockBase* unit) {
        return std::pair(unit->getCell()->indexX(), unit->getCell()->indexY());
    });
    if (targets.empty()) {
        if (machine.node) machine.node->remove();
        co_return showNotice("NO_TARGET_NOW");
    }
    start(machine, machine_.name + "_attack");
    // Held weakly, because an earlier shot may remove a later target during the waits.
    for (const Weak<BlockBase> target : targets) {
        // Handed to the board so that the next shot can start 0.1 seconds later, while this one is
        // still in flight.
        board().hold(shoot(getChild(machine.node, machine_.barrel), target));
        co_await wait(0.1f);
    }
    co_await wait(machine_.lull);
    co_await leave(machine, machine_.name + "_disapear");
}

}  // namespace RV
