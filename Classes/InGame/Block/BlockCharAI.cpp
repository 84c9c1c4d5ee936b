#include <algorithm>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

bool isStronger(const BlockBase* a, const BlockBase* b) {
    return a->hp > b->hp;
}

bool isWeaker(const BlockBase* a, const BlockBase* b) {
    return a->hp < b->hp;
}

int rank(const BlockBase* unit) {
    if (unit->isHero()) return 3;
    if (unit->isBoss()) return 2;
    return unit->isGimic() ? 1 : 0;
}

/// Looks ahead in the shared chance without drawing from it.
bool tossCoin() {
    return getRandomEngine()() % 2 == 0;
}

/// What stands around these units, each once.
Units besides(const Units& units) {
    Units found;
    for (const BlockBase* unit : units) {
        for (const BoardCell* cell : unit->getCell()->getNeighbors()) {
            if (cell->block && !contains(found, cell->block)) found.push_back(cell->block);
        }
    }
    return found;
}

/// Whom the AI would strike, first choice first.
Units inOrderOfMove(Units targets) {
    const EnemyAI::Move move = EnemyAI::currentMove;
    if (move == EnemyAI::kSurround) {
        targets = besides(targets);
    } else {
        const bool isEither = move == EnemyAI::kEither || move == EnemyAI::kEitherAtOnce;
        const bool strongestFirst = isEither ? tossCoin() : move == EnemyAI::kStrongest;
        std::stable_sort(targets.begin(), targets.end(), strongestFirst ? isStronger : isWeaker);
    }
    std::stable_sort(targets.begin(), targets.end(), [](auto* a, auto* b) { return rank(a) > rank(b); });
    return targets;
}

/// Draws among the neighbours until one will do. If none does, the last one drawn.
template <class Wanted>
BoardCell* drawNeighbour(const BoardCell& centre, Wanted isWanted) {
    BoardCell* drawn = nullptr;
    for (Cells cells = centre.getNeighbors(); !cells.empty();) {
        drawn = random_slice(cells);
        if (isWanted(*drawn)) break;
    }
    return drawn;
}

}  // namespace

void BlockChar::attackForAI() {
    currentBoard()->takeUp(*this);
    currentBoard()->waitFor(Board::Play::Action, controller);
    if (!findWayTo(inOrderOfMove(teams().getPossibleTargetUnitOfOtherTeam(team)))) wander();
    if (pathBlocks.empty()) return currentBoard()->realign();
    showPath();
}

bool BlockChar::hasPath() {
    Units targets = teams().getPossibleTargetUnitOfOtherTeam(team);
    std::stable_sort(targets.begin(), targets.end(), isWeaker);
    return findWayTo(targets);
}

/// Aims at the first of them that its best skill can reach.
bool BlockChar::findWayTo(const Units& targets) {
    const Skill& skill = isAvailableSuperSkill() ? *superSkSkill : isAvailableSkill() ? *skSkill : *attackSkill;
    for (const BlockBase* target : targets) {
        if (!target->hasHp() || target->untargetable) continue;
        aiTargetCell = target->getCell();
        pathBlocks = EnemyAI::getPathByAIType(getCell(), skill.getAttackAreaForAI(aiTargetCell));
        if (!pathBlocks.empty()) return true;
    }
    return false;
}

/// Some way or other, and then aims at a block beside its end.
void BlockChar::wander() {
    aiTargetCell = nullptr;
    pathBlocks.clear();
    BoardCell* next = drawNeighbour(*getCell(), [](const BoardCell& cell) { return cell.isChainable(); });
    if (!next || !next->isChainable()) return;
    pathBlocks = EnemyAI::searchPathType2(getCell(), next);
    if (pathBlocks.empty()) return;
    aiTargetCell = drawNeighbour(*pathBlocks.back()->getCell(), [this](const BoardCell& cell) {
        return cell.isChainable() && !contains(pathBlocks, cell.block);
    });
}

}  // namespace RV
