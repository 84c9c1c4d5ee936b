/*
 * Supplies the steps that the bosses' skills are built from: turning offsets into cells, choosing
 * targets, leaping and landing, marking, refilling and delayed calls. A leap comes in two halves.
 * leapAt picks a square and takes the boss off its cells, and landOn hits what stands there,
 * clears it and puts the boss down. Between them the skill moves the node itself. Marks set by
 * markTargets stay until the next refill removes them.
 */
#include <algorithm>

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/Boss/BlockBoss.h"
#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

// The boss is held weakly and checked after the wait, so a call is dropped once the boss is gone
// or no longer live. Callers that capture this depend on that check.
Act callLater(Weak<BlockBase> boss, float seconds, std::function<void()> call) {
    co_await wait(seconds);
    if (boss && boss->isLive()) call();
}

/// The first square around a cell that has room for the boss.
Cells landingSquare(const BoardCell* at, const BlockBase* boss) {
    // Small blocks do not count as taken, because landOn hits them and throws off the rest. The
    // boss's own cells are free to use, since it leaves them first.
    const auto isTaken = [boss](const BoardCell* cell) {
        return cell->block && cell->block != boss && cell->block->isWideBlock();
    };
    for (const Cells& square : squaresWith(at)) {
        if (std::none_of(square.begin(), square.end(), isTaken)) return square;
    }
    return {};
}

}  // namespace

// --- cells and units ---

Cells BlockBoss::cellsAt(std::span<const Step> steps) const {
    Cells cells;
    // Keeps the order and number of the steps, with null for a cell off the board: from anchor (3,
    // 0) the step {-1, -1} asks for (2, -1). Use playable where nulls are unwelcome.
    for (const auto& [x, y] : steps) cells.push_back(board().getCell(anchor->x + x, anchor->y + y));
    return cells;
}

Cells takeFront(Cells& cells, size_t count) {
    // A count beyond the end takes what is left, so five cells taken by twos come as 2, 2 and 1.
    const auto end = cells.begin() + static_cast<std::ptrdiff_t>(std::min(count, cells.size()));
    Cells taken(cells.begin(), end);
    cells.erase(cells.begin(), end);
    return taken;
}

Cells playable(Cells cells) {
    std::erase_if(cells, [](const BoardCell* cell) { return !cell || !cell->isNormalCell(); });
    return cells;
}

BlockBase* weakestHero(const Cells& cells, const BlockBase* attacker) {
    Units heroes;
    for (const BoardCell* cell : playable(cells)) {
        if (cell->hasHero() && !(attacker && attacker->isAlly(cell->block))) heroes.push_back(cell->block);
    }
    return weakestOf(heroes);
}

/// A copy of the shared generator decides: the draw is the same on every device, and takes none from the battle.
BlockBase* anyTargetOf(const BlockBase& boss) {
    const Units enemies = teams().getPossibleTargetUnitOfOtherTeam(boss.team);
    return enemies.empty() ? nullptr : enemies[getRandomEngine()() % enemies.size()];
}

// --- off the board and back ---

Act BlockBoss::refill() {
    if (markers_) markers_->remove();
    float longest = 0;
    board().maskOn();
    board().align(&longest);
    board().spawn(&longest);
    // align and spawn report their duration through the pointer, and the wait covers it with half
    // a second to spare.
    co_await wait(longest + 0.5f);
}

Cells BlockBoss::leapAt(const BlockBase* target) {
    Cells square = target ? landingSquare(target->anchor, this) : Cells{};
    // An empty result means that nothing was changed and the boss still holds its cells, so skills
    // stop there. After any other result the cells are given up, and landOn must follow.
    if (square.empty()) return square;
    setDirection(target->anchor);
    clearBoardCell();
    return square;
}

Act BlockBoss::landOn(Cells square, int damage) {
    BoardCell* corner = square.front();
    for (BoardCell* cell : square) {
        if (cell->block) cell->block->explode(this, cell, damage, kBossLanding);
        // Asks for the block again because the explosion may have removed it. Survivors are thrown
        // to their own side, harder from the upper row: with corner (3, 2), a block on (3, 3) gets
        // -1 and 1.5, one on (4, 2) gets 1 and 1.
        if (cell->block) board().throwOff(cell->block, cell->x <= corner->x ? -1 : 1, cell->y > corner->y ? 1.5f : 1);
    }
    // A boss that did not survive the landing is not put back on the board.
    if (!isLive()) co_return;
    setBoardCell(corner);
    co_await refill();
    co_await board().randomRespawn(Board::Return::Respawn);
}

// --- rage ---

Cells BlockBoss::onePerColumn(const std::function<bool(const BoardCell&)>& wanted) const {
    Cells targets;
    // No two targets share a row or a column, so a board 7 wide and 5 high gives at most 5. A
    // column whose candidates all lie in taken rows gives none.
    const auto isRowTaken = [&targets](int y) {
        return std::any_of(targets.begin(), targets.end(), [y](const BoardCell* cell) { return cell->y == y; });
    };
    for (int x = 0; x < board().width(); ++x) {
        Cells column;
        for (int y = 0; y < board().height(); ++y) {
            BoardCell* cell = board().getCell(x, y);
            if (cell->block && cell->block != this && wanted(*cell) && !isRowTaken(y)) column.push_back(cell);
        }
        if (!column.empty()) targets.push_back(random_value(column));
    }
    return targets;
}

Cells BlockBoss::blocksPerColumn(size_t most) const {
    Cells targets = onePerColumn([](const BoardCell& cell) { return !cell.hasHero() && !cell.hasGimmick(); });
    while (targets.size() > most) random_slice(targets);
    return targets;
}

Act BlockBoss::markTargets(Cells cells, float interval) {
    markers_ = board().layer(Layer::Fx)->add(make());
    for (const BoardCell* cell : cells) {
        EffectCS::create("UI_fx_001", "attack_point", markers_, cell->position - kHalfCell);
        co_await wait(interval);
    }
}

Node* BlockBoss::raiseCopy(const BoardCell& cell, const std::string& file, std::function<void()> done) {
    // Another boss stays, and the copy appears in front of it.
    if (cell.block && !cell.block->isBoss()) cell.block->die();
    showStrike("common_fx_03/common_smoke_explosion_03", cell);
    return showInside(file, cell.position, std::move(done));
}

void BlockBoss::later(float seconds, std::function<void()> call) {
    // The board runs the call, so the skill goes on without waiting for it.
    board().hold(callLater(this, seconds, std::move(call)));
}

// --- looks ---

Node* showInside(const std::string& file, Vec2 middle, std::function<void()> done) {
    // The file is placed by its lower left corner, hence half a cell back from the middle.
    return EffectCS::once("animation/" + file + ".csb", EffectCS::boardLayer(), middle - kHalfCell, std::move(done));
}

void vanishAt(Vec2 at) {
    playFx("SE/action_hero_sk_tanker_wolfpop.mp3");
    EffectCS::effect("animation/common_fx_01", "dead_minion", at);
}

void BlockBoss::playThenIdle(const std::string& motion) {
    // Returns at once and lets the end of the motion start the idle cycle. Code that must wait for
    // the end uses playToEnd and starts the cycle itself.
    playAni(motion, [this] { startIdleCycle(); });
}

void BlockBoss::raiseDust(const char* effect) {
    EffectCS::once("common_fx_a_04", effect, node, {kCell, kCell})->setZ(255);
}

Vec2 BlockBoss::middle() const {
    // The node sits at the centre of its lower left cell, so half a cell further is the centre of
    // the whole square.
    return node->position + kHalfCell;
}

}  // namespace RV
