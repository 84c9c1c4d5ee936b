/*
 * Gives the units of a board their start, their place and their answers about sides. `create`
 * builds the kind, hands it to the stage's store, runs the unit's own init hooks and then puts it
 * on its cell. The place is kept twice: the unit holds its anchor and the covered cells point back
 * to the unit, so `setBoardCell` and `clearBoardCell` change both together. The anchor is the
 * corner as stored, while callers pass and get the lower left cell on screen; `cross` turns one
 * into the other.
 */
#include "Classes/InGame/Block/BlockBase.h"

#include <cmath>

#include "Classes/Data/HeroInfo.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockColor.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Block/Boss/BlockBoss.h"
#include "Classes/InGame/Block/Heroes.h"
#include "Classes/InGame/Board/AlignmentToDown.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamInfo.h"

namespace RV {

namespace {

std::unique_ptr<BlockBase> makeKind(BlockCategory category, int typeId) {
    switch (category) {
        case BlockCategory::Color:
            return std::make_unique<BlockColor>();
        case BlockCategory::Hero:
        case BlockCategory::AIHero:
            return makeHero(typeId);
        case BlockCategory::Gimmick:
            return BlockGimic::create(typeId);
        case BlockCategory::Boss:
            return BlockBoss::create(typeId);
        default:
            return nullptr;
    }
}

/// A wide unit lies to the right of and above its anchor, as stored. Which of its cells is the lower left one on screen
/// turns with gravity: this goes the way between the two that belongs to the board's gravity.
BoardCell* cross(BoardCell* cell, Dir toRight, Dir up, Dir toLeft) {
    // With gravity Up, `getCell` goes from the anchor to its upper right neighbour, and
    // `footprint` goes lower left from there, back to the anchor. Any gravity not named here, or a
    // missing neighbour, leaves the cell as it is.
    BoardCell* other = nullptr;
    if (cell->board->orientation == Gravity::Right) other = cell->neighbour(toRight);
    if (cell->board->orientation == Gravity::Up) other = cell->neighbour(up);
    if (cell->board->orientation == Gravity::Left) other = cell->neighbour(toLeft);
    return other ? other : cell;
}

}  // namespace

BlockBase::BlockBase() = default;

BlockBase::~BlockBase() {
    if (node) node->remove();
}

BlockBase* BlockBase::create(BoardCell* cell, BlockCategory category, int typeId, int level, HeroInfo* heroInfo) {
    std::unique_ptr<BlockBase> made = makeKind(category, typeId);
    if (!made) return nullptr;
    BlockBase* unit = stage().units.keep(std::move(made));
    unit->category = category == BlockCategory::AIHero ? BlockCategory::Hero : category;
    unit->typeId = typeId;
    unit->level = level;
    // An AIHero fails this test although it is stored as Hero, so it has no record and `readStats`
    // takes its numbers from the tables.
    if (category == BlockCategory::Hero) unit->heroInfo = heroInfo;

    Board* board = cell ? cell->board : currentBoard();
    unit->node = make();
    unit->node->size = {kCell, kCell};
    unit->node->anchor = {0.5f, 0.5f};
    if (Node* waiting = board->layer(Layer::Waiting)) unit->node->moveTo(waiting);

    unit->initStatus();
    unit->init();
    if (unit->falls) board->droppableBlocks.push_back(unit);
    // On an occupied cell the unit only gets its position: the cell keeps its occupant.
    if (cell) cell->block ? unit->setPosition(cell) : unit->settleOn(cell);
    unit->updateHpBarImmediately();
    if (category == BlockCategory::AIHero) static_cast<BlockChar*>(unit)->initAsAI();
    return unit;
}

// --- place ---

Cells BlockBase::cellsFrom(BoardCell* corner) const {
    if (!isWideBlock()) return {corner};
    // The corner comes first because `setBoardCell` takes the front as the anchor.
    return {corner, corner->neighbour(Right), corner->neighbour(Up), corner->neighbour(UpRight)};
}

Cells BlockBase::footprint(BoardCell* cell) const {
    return cellsFrom(isWideBlock() ? cross(cell, Left, DownLeft, Down) : cell);
}

void BlockBase::settleOn(BoardCell* cell) {
    setPosition(cell);
    setBoardCell(cell);
    if (isWideBlock()) cell->board->wideBlocks.push_back(this);
}

void BlockBase::setBoardCell(BoardCell* cell) {
    // Frees the old cells before the new ones are taken, since the two footprints of a wide unit
    // may overlap.
    clearBoardCell();
    if (!cell) return;
    const Cells covered = footprint(cell);
    anchor = covered.front();
    for (BoardCell* part : covered) {
        if (part) part->block = this;
    }
}

void BlockBase::clearBoardCell() {
    if (!anchor) return;
    // A hero inside a portal or a door has its cell, but never became its occupant.
    for (BoardCell* covered : cellsFrom(anchor)) {
        if (covered && covered->block == this) covered->block = nullptr;
    }
    // A second call returns above, so `prevAnchor` keeps the last real place instead of turning
    // null.
    prevAnchor = std::exchange(anchor, nullptr);
}

BoardCell* BlockBase::getCell() const {
    return anchor && isWideBlock() ? cross(anchor, Right, UpRight, Up) : anchor;
}

BoardCell* BlockBase::getPrevCell() const {
    return prevAnchor && isWideBlock() ? cross(prevAnchor, Right, UpRight, Up) : prevAnchor;
}

void BlockBase::setPosition(BoardCell* cell) {
    if (!node || !cell) return;
    node->stop(kBounce);
    node->position = (isWideBlock() ? cross(cell, Left, DownLeft, Down) : cell)->position;
}

Cells BlockBase::getChainables() {
    return anchor ? anchor->getChainables() : Cells{};
}

void BlockBase::moveToCell(const BoardCell* from, BoardCell* to, float* longest) {
    // The cells change hands before the fall begins. `fallInto` gets the number of steps, 4 for a
    // fall from (2, 5) to (2, 1).
    setBoardCell(to);
    to->board->fallInto(this, std::abs(from->x - to->x) + std::abs(from->y - to->y), longest);
}

// --- questions ---

bool BlockBase::isPlayer() const {
    return team && team->isPlayer();
}

bool BlockBase::isOurTurn() const {
    return team && team->isOurTurn();
}

bool BlockBase::isAlly(const BlockBase* other) const {
    return team && other && other->team == team;
}

bool BlockBase::isEnemy(const BlockBase* other) const {
    return team && other && other->team && other->team != team;
}

bool BlockBase::isAttackable(const BlockBase* target) const {
    if (!target) return false;
    // Items go by the striker's side alone; their own side and their `attackable` flag are not
    // asked.
    if (target->isItem) return team && team->takesItems;
    return target->attackable && isEnemy(target);
}

// --- actions ---

void BlockBase::setState(BlockState next) {
    state = next;
    if (state != BlockState::Idle) cancelIdle2();
}

void BlockBase::beginAction() {
    setState(BlockState::Attacking);
    --attackTimes;
}

void BlockBase::win() {
    playAni("win");
}

void BlockBase::addLeagueStat(BattleStat stat, int amount) {
    // Heroes without a record, such as AI ones, are not counted.
    if (heroInfo) heroInfo->battleStat(stat) += amount;
}

}  // namespace RV
