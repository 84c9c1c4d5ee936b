/*
 * Builds the grid of a room, answers questions about its cells and units, and takes it all down
 * again. init() clears what was there, makes the cells from the room's map, then layers, tiles and
 * mask, and the game logic last, since it is given the finished board. cells_ owns the cells, but
 * the lists hold plain pointers, so a unit that goes for good must be passed to forget().
 */
#include "Classes/InGame/Board/Board.h"

#include <algorithm>

#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/Lists.h"

namespace RV {

namespace {

/// What the room's map says of a cell. Null where it says nothing.
const JSON::Value* entryAt(const JSON::Value& room, int x, int y) {
    const JSON::Value* value = &room;
    // A missing level leaves `value` null, and the names after it are skipped. Cell (3, 5) is
    // looked up as map, "3", "5".
    for (const std::string& name : {std::string("map"), std::to_string(x), std::to_string(y)}) {
        if (value) value = JSON::find(*value, name);
    }
    return value;
}

BoardCell* farthest(BoardCell* cell, Dir dir) {
    while (BoardCell* next = cell ? cell->turned(dir) : nullptr) cell = next;
    return cell;
}

}  // namespace

Board::Board() : mover_(BlockController::None) {}
Board::~Board() = default;

// --- making ---

void Board::init(Room& newRoom, Node& scene, Vec2 origin) {
    clear();
    room = &newRoom;
    width_ = room->width;
    height_ = room->height;
    buildCells();
    buildLayers(scene, origin);
    buildTiles();
    buildMask(scene, origin);
    logic = GameLogic::create(stage().mode, *this);
}

void Board::buildCells() {
    // The grid is centred on 0: with a width of 7 the first column lies 3 cells to the left and
    // the last 3 to the right.
    const Vec2 first = Vec2{static_cast<float>(1 - width_), static_cast<float>(1 - height_)} * (kCell / 2);
    for (int x = 0; x < width_; ++x) {
        for (int y = 0; y < height_; ++y) {
            const Vec2 way = Vec2{static_cast<float>(x), static_cast<float>(y)} * kCell;
            BoardCell* cell = cells_.emplace_back(std::make_unique<BoardCell>(this, x, y, first + way)).get();
            const JSON::Value* entry = entryAt(room->json, x, y);
            if (!entry) continue;
            cell->isWall = JSON::getInt(*entry, "type") == 0;
            cell->hasMaker = JSON::getBool(*entry, "maker");
            cell->hasDropbox = JSON::getBool(*entry, "drop");
            cell->hasAttackable = JSON::getBool(*entry, "attackable");
            if (cell->isMaker()) makers.push_back(cell);
        }
    }
    // A second pass, since getCell() indexes cells_ and needs every cell made. Neighbours beyond
    // the edge are null.
    for (const auto& cell : cells_) {
        for (size_t dir = 0; dir < kSteps.size(); ++dir) {
            cell->neighbours[dir] = getCell(cell->x + kSteps[dir].x, cell->y + kSteps[dir].y);
        }
    }
}

void Board::clear() {
    // Acts of the board use its logic and cells, so they end before either is destroyed.
    stopActs();
    held_ = std::make_shared<char>();
    logic.reset();
    for (const auto& cell : cells_) {
        for (BlockBase* unit : {cell->block, cell->cover, cell->hidden}) {
            if (unit) unit->release();
        }
    }
    for (Units* list : unitLists()) list->clear();
    for (Cells* list : {&makers, &path, &hiddenBlockList}) list->clear();
    actingUnit_ = nullptr;
    cells_.clear();
    for (const Weak<Node>& layer : layers_) {
        if (layer) layer->remove();
    }
    if (mask_) mask_->remove();
    orientation = Gravity::Down;
    play_ = Play::Closed;
    doubleShot = tripleShot = comboGood = comboGreat = false;
    comboCount = 0;
}

// A new list of units has to be added here, or clear() and forget() leave stale pointers in it.
std::vector<Units*> Board::unitLists() {
    return {&chain,           &skillQueue,       &superSkillQueue,  &comboQueue,      &armedUnits,
            &dropOutList,     &makerRespawnList, &wideBlocks,       &droppableBlocks, &randomRespawnList,
            &triggerGimmicks, &limitedLifeUnits, &invisibleBlocks_, &homeless};
}

// Do not call this while looping over one of the lists, since erasing shifts them; loop over a
// copy. A cell's `block` is not cleared here.
void Board::forget(BlockBase* unit) {
    for (Units* list : unitLists()) std::erase(*list, unit);
    if (actingUnit_ == unit) actingUnit_ = nullptr;
    for (const auto& cell : cells_) {
        if (cell->cover == unit) cell->cover = nullptr;
        if (cell->hidden == unit) cell->hidden = nullptr;
    }
    for (const auto& area : room->aodList) area->removeFromAOD(unit);
    if (TeamInfo* team = std::exchange(unit->team, nullptr)) team->removeUnit(unit);
}

// --- cells ---

BoardCell* Board::getCell(int x, int y) const {
    const bool isInside = x >= 0 && x < width_ && y >= 0 && y < height_;
    // Same order as in buildCells(): with a height of 9, cell (2, 3) has index 2 * 9 + 3 = 21.
    return isInside ? cells_[static_cast<size_t>(x * height_ + y)].get() : nullptr;
}

BoardCell* Board::getCellLeftBottom() const {
    return farthest(farthest(getCell(0, 0), Left), Down);
}

BoardCell* Board::getCellLeftTop() const {
    return farthest(farthest(getCell(0, 0), Left), Up);
}

void Board::iterateAll(const std::function<void(BoardCell*)>& call) {
    for (const auto& cell : cells_) call(cell.get());
    // A copy, because `call` may take units off the list.
    for (BlockBase* unit : Units(invisibleBlocks_)) visitHidden(unit, call);
}

// Lends the unit a wall cell on the stack, so that `call` can treat it like one on the grid. The
// unit is used again afterwards, so `call` must not delete it.
void Board::visitHidden(BlockBase* unit, const std::function<void(BoardCell*)>& call) {
    BoardCell passing(this, 0, 0, {});
    passing.isWall = true;
    BoardCell* const left = unit->prevAnchor;
    unit->setBoardCell(&passing);
    call(&passing);
    // Neither pointer may outlive the stack cell. A unit that `call` has moved to another cell
    // keeps that one.
    if (unit->anchor == &passing) unit->clearBoardCell();
    if (unit->prevAnchor == &passing) unit->prevAnchor = left;
}

Units Board::getBlocks(const std::function<bool(BlockBase*)>& wanted) {
    Units units;
    iterateAll([&](BoardCell* cell) {
        if (cell->block && wanted(cell->block)) units.push_back(cell->block);
    });
    return units;
}

Cells Board::getColorBlockOrEmptyCells() const {
    Cells cells;
    for (const auto& cell : cells_) {
        // Emptiness is asked first, since an empty cell has no block to ask for its kind.
        if (cell->isEmptyBlock() || (cell->isNormalCell() && cell->block->isColorBlock())) cells.push_back(cell.get());
    }
    return cells;
}

// --- lists ---

void Board::pushExplodeTarget(BlockBase* unit) {
    if (!contains(armedUnits, unit)) armedUnits.push_back(unit);
}

void Board::removeFromInvisibleBlocks(BlockBase* unit) {
    const auto place = std::find(invisibleBlocks_.begin(), invisibleBlocks_.end(), unit);
    if (place != invisibleBlocks_.end()) invisibleBlocks_.erase(place);
}

}  // namespace RV
