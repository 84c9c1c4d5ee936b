/*
 * Turns touches into a hero's move: pick, drag, then commit or put back, or strike a target. The
 * four touch handlers test isOpen() and pass on to the steps, which don't test the turn themselves
 * and serve whichever player the object was made for. The hero in hand and the chain live in the
 * board, so nothing about a touch is kept here. What the user does is also passed to battleLink().
 */
#include "Classes/InGame/Board/ChainInput.h"

#include <algorithm>

#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Lists.h"

namespace RV {

namespace {

/// How far from the middle of its cell a finger still means a target, a block of the chain, and the next one.
constexpr float kTargetReach = 0.5f * kCell, kBackReach = 0.3f * kCell, kNextReach = 0.4f * kCell;
constexpr float kDimming = 0.15f;

bool isNear(Vec2 point, Vec2 place, float reach) {
    return (point - place).length() <= reach;
}

/// What a hero that waits for its target does with it.
using Strike = void (BlockChar::*)(BoardCell*);
// Null means that the hero awaits no target, and targetAt() then refuses the touch.
Strike strikeOf(BlockState state) {
    switch (state) {
        case BlockState::AimAttack:
            return &BlockChar::attack;
        case BlockState::AimSkill:
            return &BlockChar::skillSelectTarget;
        case BlockState::AimSuperSkill:
            return &BlockChar::superSkillSelectTarget;
        default:
            return nullptr;
    }
}

void tellTarget(const BlockChar& hero, const BoardCell& target) {
    if (hero.state == BlockState::AimAttack) return battleLink().battleEnemyAttack(*hero.getCell(), &target);
    battleLink().battleEnemySelectSkillTarget(*hero.getCell(), target);
}

}  // namespace

bool canSetOut(const BlockBase* unit) {
    const Cells beside = unit->getCell()->getNeighbors();
    return std::any_of(beside.begin(), beside.end(), [unit](const BoardCell* cell) { return cell->isOpenTo(unit); });
}

ChainInput::ChainInput(Board& board) : ChainInput(board, BlockController::User) {}

bool ChainInput::isOurs() const {
    return player_ == BlockController::User;
}

Units ChainInput::pickable() const {
    const TeamInfo* side = teams().getCurrentTeamInfo();
    return side ? actors(*side, player_) : Units{};
}

// --- a touch ---

bool ChainInput::isOpen() const {
    return board_.waitsFor(BlockController::User) && teams().isPlayerTurnNow();
}

bool ChainInput::began(Vec2 point) {
    // With a unit in hand a touch can only mean a target; without one it can only pick.
    return isOpen() && (board_.actingUnit() ? targetAt(point) : pickAt(point));
}

void ChainInput::moved(Vec2 point) {
    if (isOpen()) dragTo(point);
}

void ChainInput::ended() {
    if (isOpen()) commit();
}

void ChainInput::cancelled() {
    if (isOpen()) putBack();
}

// --- a hero and its chain ---

bool ChainInput::pickAt(Vec2 point) {
    const Units units = pickable();
    const auto touched = std::find_if(units.begin(), units.end(),
                                      [point](const BlockBase* unit) { return unit->node->box().contains(point); });
    auto* hero = touched == units.end() ? nullptr : dynamic_cast<BlockChar*>(*touched);
    if (!hero) return false;
    hero->team->hideSelectBox();
    takeUp(*hero);
    hero->showAttackAreaOnHold(hero->getCell());
    board_.showBgBlack(kDimming);
    return true;
}

// The chain starts with the hero itself, so chain.back() is there for dragTo() and nextAt(), and a
// size of 1 means that nothing has been drawn yet.
void ChainInput::takeUp(BlockChar& hero) {
    board_.chain = {&hero};
    hero.pick();
}

// Gives the hero only while it is this player's and still Picked. dragTo(), putBack() and commit()
// begin with this test, so in any other state they do nothing.
BlockChar* ChainInput::heldHero() const {
    auto* hero = dynamic_cast<BlockChar*>(board_.actingUnit());
    return hero && hero->controller == player_ && hero->state == BlockState::Picked ? hero : nullptr;
}

void ChainInput::dragTo(Vec2 point) {
    BlockChar* hero = heldHero();
    if (!hero) return;
    Units& chain = board_.chain;
    const auto touched = std::find_if(chain.begin(), chain.end(), [point](const BlockBase* unit) {
        return isNear(point, unit->node->position, kBackReach);
    });
    // Blocks of the chain are looked at before new ones. In a chain A, B, C, D a finger on B sets
    // C and D idle and cuts them off; on D, the last, nothing changes and nothing is redrawn.
    if (touched != chain.end()) {
        if (*touched == chain.back()) return;
        std::for_each(touched + 1, chain.end(), [](BlockBase* unit) { unit->idle(); });
        chain.erase(touched + 1, chain.end());
    } else {
        BlockBase* next = nextAt(point);
        if (!next) return;
        // The pick is told when the first block joins, not at the touch. Going back to the hero
        // and out again tells it once more.
        if (isOurs() && chain.size() == 1) battleLink().battlePickHero(*hero->getCell());
        next->pick();
        chain.push_back(next);
    }
    board_.showChain();
    hero->showAttackAreaOnHold(chain.back()->getCell());
}

BlockBase* ChainInput::nextAt(Vec2 point) const {
    const Units& chain = board_.chain;
    for (const BoardCell* cell : chain.back()->getChainables()) {
        BlockBase* unit = cell->block;
        if (!unit || !isNear(point, unit->node->position, kNextReach)) continue;
        // A finger 0.35 of a cell from a block of the chain is too far for kBackReach but within
        // kNextReach. Without this test that block would join twice.
        return contains(chain, unit) ? nullptr : unit;
    }
    return nullptr;
}

void ChainInput::putBack() {
    BlockChar* hero = heldHero();
    if (!hero) return;
    hero->hideAttackAreaOnHold();
    // The chain is emptied here, so that showChain() below wipes the links.
    for (BlockBase* unit : std::exchange(board_.chain, {})) unit->idle();
    board_.showChain();
    hero->unpick();
    board_.hideBgBlack();
    if (!isOurs()) return;
    battleLink().battleUnPickHero();
    board_.logic->offer(*teams().getCurrentTeamInfo());
}

void ChainInput::commit() {
    BlockChar* hero = heldHero();
    if (!hero) return;
    if (board_.chain.size() < 2) return putBack();
    hero->hideAttackAreaOnHold();
    if (isOurs()) {
        Cells path;
        // The path is noted before finishChain(), while the blocks still stand where the chain was
        // drawn.
        for (const BlockBase* unit : board_.chain) path.push_back(unit->getCell());
        battleLink().battleEnemyMove(path);
    }
    hero->finishChain();
}

// --- a target ---

bool ChainInput::targetAt(Vec2 point) {
    auto* hero = dynamic_cast<BlockChar*>(board_.actingUnit());
    const Strike strike = hero && hero->controller == player_ ? strikeOf(hero->state) : nullptr;
    if (!strike) return false;
    for (const CellMarker& marker : hero->attackBoxMarkers) {
        // The reach is a circle, so the corner of a cell, about 0.71 cells from its middle, hits
        // nothing.
        if (!isNear(point, marker.cell->position, kTargetReach)) continue;
        // Told before the strike, since the message depends on the hero's state and cell, which
        // the strike can change.
        if (isOurs()) tellTarget(*hero, *marker.cell);
        (hero->*strike)(marker.cell);
        // Leaves at once, so the markers aren't read again after a strike that may have changed
        // them.
        return true;
    }
    return false;
}

}  // namespace RV
