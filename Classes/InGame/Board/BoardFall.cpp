/*
 * Brings units down the board, out of it and back onto it. A unit's cell changes first and its
 * node follows in an act, so the cells are ahead of what is seen. BlockState::Falling marks a unit
 * between the two, and rest() ends it; the sliding code reads this mark to know whom to wait for.
 * In a cycle, units either drop out or fall straight while makers refill the lines, and then the
 * rest slides diagonally into gaps. Units in randomRespawnList are put on drawn cells one after
 * another, which may throw others off in turn.
 */
#include <algorithm>
#include <array>
#include <utility>

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Board/AlignmentToDown.h"
#include "Classes/InGame/Rules/SimulBoard.h"
#include "Classes/InGame/Stage/Room.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr float kSlideSeconds = 0.15f;  // from one cell to the next

constexpr const char* kThrow = "throw";
constexpr float kBounceHeight = 5;
// The two halves cancel out. A fall that stops the bounce midway moves to an absolute position, so
// no offset is left behind.
Act bounce(Weak<Node> node, float height) {
    co_await moveBy(node, {0, height}, 0.1f, easeIn(4));
    co_await moveBy(node, {0, -height}, 0.1f, easeIn(4));
}

bool isFalling(const BlockBase* unit) {
    // A unit without a cell does not count, whatever its state says, so callers may use the anchor
    // after this test.
    return unit && unit->anchor && unit->state == BlockState::Falling;
}

bool isPlayable(const BoardCell* cell) {
    return cell && cell->isNormalCell();
}

/// The unit rests where it has come to.
void rest(BlockBase& unit, float height) {
    unit.addToLayer();
    unit.isReturning = false;
    // Something else may have changed the state on the way down, and that is kept.
    if (isFalling(&unit)) unit.setStateIdle();
    unit.node->run(bounce(unit.node, height), kBounce);
}

/// What lies on the cell of a hero.
void showMarks(BlockBase& unit, bool visible) {
    const auto* hero = dynamic_cast<BlockChar*>(&unit);
    if (hero && hero->comboIndicator) hero->comboIndicator->visible = visible;
    if (unit.isHero()) visible ? unit.showPlatForm() : unit.hidePlatForm();
}

float fallSeconds(int cells, float perCell) {
    // At 0.1 per cell, three cells take 0.4 seconds, and from five cells on the time stays at 0.6.
    return std::min(0.1f + perCell * static_cast<float>(cells), 0.6f);
}

/// How far a unit has to fall to be out of sight.
int cellsToDropbox(const BlockBase& unit) {
    // The loop counts the unit's own cell too. A unit two cells high right above the drop box gets
    // 1 + 1 = 2, enough for its upper half to leave as well.
    int cells = unit.getHeight() - 1;
    for (const BoardCell* cell = unit.getCellOrPrevCell(); cell && !cell->isDropBox(); cell = cell->downCell()) ++cells;
    return cells;
}

bool sharesLineWithWide(const BlockBase& unit) {
    // Starts at the bottom so that wide units below and above are both found. The unit must have a
    // cell.
    const BoardCell* cell = unit.anchor->bottomOfLine();
    while (cell && !(cell->block && cell->block->isWideBlock())) cell = cell->upCell();
    return cell;
}

Act thenHide(Weak<Node> node, Act act) {
    co_await act;
    if (node) node->visible = false;
}

/// Free cells beside an open line, above the first unit that falls.
Cells findEmptyCells(const Board& board) {
    Cells found;
    for (BoardCell* top = board.getCellLeftTop(); top; top = top->rightCell()) {
        // Below a falling unit nothing is listed, as that unit may still come through there.
        for (BoardCell* cell = top; cell && !isFalling(cell->block); cell = cell->downCell()) {
            const bool isReachable = isPlayable(cell->upleftCell()) || isPlayable(cell->uprightCell());
            if (cell->isEmptyBlock() && isReachable) found.push_back(cell);
        }
    }
    return found;
}

/// Whether somebody is about to fall into the free cell, or has only just passed it.
bool isFallLine(const BoardCell& gap) {
    // Resting units that can move are passed over. The search ends at a wall, the border, a fixed
    // unit or a falling one, and the last means that the gap is about to be used.
    const BoardCell* above = gap.upCell();
    while (isPlayable(above) && !(above->block && (above->block->isStay() || isFalling(above->block)))) {
        above = above->upCell();
    }
    if (above && isFalling(above->block)) return true;
    const BoardCell* below = gap.downCell();
    while (below && !isFalling(below->block)) below = below->downCell();
    // A unit's cell is ahead of its node, so one that already belongs further down may still be
    // seen at the gap. One cell away is within the diagonal of about 1.41 cells and keeps the gap
    // closed; two cells away is not.
    const float diagonal = Vec2{kCell, kCell}.length();
    return below && (below->block->node->position - gap.position).length() < diagonal;
}

/// Four blocks where it can be, else wherever nobody wide would have to go.
Cells wideLandingCells(const Board& board) {
    const Cells onBlocks = wideLandings(board, holdsColor);
    if (!onBlocks.empty()) return onBlocks;
    return wideLandings(board, [](const BoardCell* cell) {
        return !cell->block || !(cell->block->isWideBlock() || isWayOut(*cell->block));
    });
}

/// Where a sliding unit goes on to; null when it rests.
BoardCell* nextSlide(const BoardCell& cell) {
    // Straight down goes first, then left before right.
    for (BoardCell* next : {cell.downCell(), cell.downleftCell(), cell.downrightCell()}) {
        if (next && next->isEmptyBlock()) return next;
    }
    return nullptr;
}

}  // namespace

// --- straight falls ---

Act Board::fallAndRefill() {
    float longest = 0;
    // Align comes before spawn, since the falling units free the cells that the makers then fill.
    // Both raise the same maximum, so the wait covers the slowest fall of either.
    align(&longest);
    co_await wait(0.1f);
    spawn(&longest);
    co_await wait(longest + 0.1f);
    AODInfo::checkAODState();
}

void Board::align(float* longest) {
    SimulBoard ahead(*this);
    for (const auto& [unit, from, to] : ahead.align()) unit->moveToCell(from, to, longest);
}

void Board::spawn(float* longest) {
    for (BoardCell* maker : makers) {
        AlignmentToDown::fillLine(AlignmentToDown::lowestFreeCell(maker), maker, longest);
    }
}

void Board::fallInto(BlockBase* unit, int cells, float* longest) {
    // The unit must already own its new cell, while its node still stands at the old place. The
    // number of cells sets the time alone; the way comes from the positions.
    const float seconds = fallSeconds(cells, 0.1f);
    if (longest) *longest = std::max(*longest, seconds);
    unit->state = BlockState::Falling;
    unit->node->stop(kBounce);
    const Vec2 from = unit->node->position, to = unit->anchor->position;
    // The bounce goes back towards where the unit came from: up after a fall from a higher y,
    // otherwise down.
    run(land(unit, moveTo(unit->node, to, seconds, easeIn(4)), from.y > to.y ? kBounceHeight : -kBounceHeight));
}

Act Board::land(Weak<BlockBase> unit, Act fall, float bounceHeight) {
    co_await fall;
    // The act belongs to the board and can outlast the unit, which may have died during the fall.
    if (!unit || !unit->isLive()) co_return;
    playFxBlockDrop();
    rest(*unit, bounceHeight);
}

void Board::playFxBlockDrop() {
    constexpr std::array kSounds{"SE/block_drop_01.mp3", "SE/block_drop_02.mp3", "SE/block_drop_03.mp3",
                                 "SE/block_drop_04.mp3", "SE/block_drop_05.mp3"};
    playFx(random_value(kSounds));
}

// --- out through a drop box ---

/// Looks ahead who will leave the board in this cycle.
bool Board::checkDropAndRespawn() {
    // With several wide units one test covers the whole board. Otherwise the single wide unit is
    // tested first, and units in a line with it are left out below.
    if (wideBlocks.size() > 1) {
        SimulBoard::lineDropTest(*this);
        return !dropOutList.empty();
    }
    for (BlockBase* unit : wideBlocks) SimulBoard::singleLineDrop(unit);
    Units units;
    std::copy_if(droppableBlocks.begin(), droppableBlocks.end(), std::back_inserter(units),
                 [](const BlockBase* unit) { return unit->anchor && !sharesLineWithWide(*unit); });
    // Sorted by y as stored, whatever the gravity; units with equal y keep their order.
    std::stable_sort(units.begin(), units.end(), [](auto* a, auto* b) { return a->anchor->y < b->anchor->y; });
    for (BlockBase* unit : units) {
        if (!contains(dropOutList, unit)) SimulBoard::singleLineDrop(unit);
    }
    return !dropOutList.empty();
}

Act Board::dropOut() {
    int cells = 0;
    // The longest way counts for all, so they leave side by side at one speed: with ways of 3 and
    // 5 cells, both move 5 cells in 0.35 seconds.
    for (const BlockBase* unit : dropOutList) cells = std::max(cells, cellsToDropbox(*unit));
    float longest = fallSeconds(cells, 0.05f);
    for (BlockBase* unit : dropOutList) {
        const BoardCell* cell = unit->getCellOrPrevCell();
        // The difference to the next cell gives the direction of gravity, so the unit's cell must
        // have one below it.
        const Vec2 way = (cell->downCell()->position - cell->position) * static_cast<float>(cells);
        // The cells are given up before align() runs, so that the units above can close up while
        // these are still moving out.
        unit->clearBoardCell();
        unit->addToSpawningLayer();
        unit->cancelIdle2();
        unit->node->run(thenHide(unit->node, moveBy(unit->node, way, longest, easeIn(4))));
    }
    align(&longest);
    co_await wait(longest + 0.2f);

    // The list is emptied first, so the loop runs over a fixed copy whatever the calls below add
    // to it.
    for (BlockBase* unit : std::exchange(dropOutList, {})) {
        // These are not dropped for good, and are left as they are for the respawn below.
        if (contains(makerRespawnList, unit)) continue;
        unit->drop(actingUnit_, nullptr);
        unit->isLive() ? unit->release() : unit->explodeDone();
    }
    AODInfo::checkAODState();
    longest = 0;
    AlignmentToDown::respawn(*this, &longest);
    co_await wait(longest + 0.3f);
}

// --- sliding ---

/// Units slide into free cells that nothing reaches from straight above, until none moves any more.
Act Board::slide() {
    const auto isMoving = [](const auto& cell) { return isFalling(cell->block); };
    // New slides are started before each test, so a gap that opened during the last tick is used
    // before the loop can end.
    for (startSlides(); std::any_of(cells_.begin(), cells_.end(), isMoving); startSlides()) co_await nextTick();
}

void Board::startSlides() {
    for (BoardCell* gap : findEmptyCells(*this)) {
        BoardCell* source = gap->upleftCell();
        if (!source || !source->isMovable()) source = gap->uprightCell();
        // The upper left neighbour has the first claim, the upper right one the second. A gap that
        // a straight fall will use or has just used waits for a later tick.
        if (!source || !source->isMovable() || isFallLine(*gap)) continue;
        slideTo(source->block, gap);
        // The line above closes up.
        for (BoardCell* above = source->upCell(); above && above->isMovable(); above = above->upCell()) {
            slideTo(above->block, source);
            // Moves up with the hole. With A, B and C from the bottom, A takes the gap, B the cell
            // of A and C that of B; the former cell of C is left for a maker.
            source = above;
        }
        slideFromMaker(source);
    }
}

/// A new unit enters a cell that has just been left, when there is a maker above it.
void Board::slideFromMaker(BoardCell* cell) {
    BoardCell* maker = cell->upCell();
    if (!maker || !maker->isMaker() || !cell->isEmptyBlock()) return;
    BlockBase* unit = room->getOneFromRail(maker);
    if (!unit) return;
    unit->addToSpawningLayer();
    // Has to come before slideTo(), which marks the unit as falling.
    unit->idle();
    slideTo(unit, cell);
}

void Board::slideTo(BlockBase* unit, BoardCell* cell) {
    // The cell is taken at once, long before the node arrives, so no other unit is sent there.
    unit->setBoardCell(cell);
    unit->state = BlockState::Falling;
    unit->node->stop(kBounce);
    run(slideOn(unit));
}

/// From cell to cell, straight down where it can, until it rests.
Act Board::slideOn(Weak<BlockBase> unit) {
    while (isFalling(unit)) {
        co_await moveTo(unit->node, unit->anchor->position, kSlideSeconds);
        // The unit below may be about to free its cell. Without this wait the one above would turn
        // aside or come to rest too early.
        while (isFalling(unit) && unit->anchor->downCell() && isFalling(unit->anchor->downCell()->block)) {
            co_await nextTick();
        }
        if (!isFalling(unit)) co_return;
        BoardCell* cell = unit->anchor;
        if (BoardCell* next = nextSlide(*cell)) {
            // The old cell must be left before slideFromMaker() looks at it, since that fills
            // empty cells alone.
            unit->setBoardCell(next);
            slideFromMaker(cell);
        } else {
            rest(*unit, kBounceHeight);
        }
    }
}

// --- back onto a random cell ---

Cells Board::landingCells(const BlockBase* newcomer) const {
    if (newcomer && newcomer->isWideBlock()) return wideLandingCells(*this);
    return cellsWhere(*this, [newcomer](const BoardCell* cell) {
        // A chainable cell has a block, so it may be dereferenced here. That leaves out empty
        // cells, and the stored row 0 is left out as well.
        return cell->y != 0 && cell->isChainable() && cell->block != newcomer && !isWayOut(*cell->block);
    });
}

void Board::throwOff(BlockBase* unit, float side, float force) {
    // Sideways by side times force, and down by the full height of the board: with 1 and 1 on a
    // board 9 high, one cell to the right and nine down.
    const Vec2 way{side * force * kCell, -kCell * static_cast<float>(height_)};
    unit->node->run(jumpBy(unit->node, way, 0.5f, 300 * force), kThrow);
    showMarks(*unit, false);
    unit->clearBoardCell();
    // Added at the end, so randomRespawn() takes it next.
    randomRespawnList.push_back(unit);
}

BoardCell* Board::drawLanding(const BlockBase& unit) const {
    Cells cells = landingCells(&unit);
    // A unit that still has a cell can stay there, and a wide one cannot make do with any single
    // cell. Neither falls back on the wider choices below.
    const bool isChoosy = unit.anchor || unit.isWideBlock();
    if (cells.empty() && !isChoosy) cells = getColorBlockOrEmptyCells();
    if (cells.empty() && !isChoosy) cells = cellsWhere(*this, holdsColor);
    return cells.empty() ? nullptr : random_value(cells);
}

/// The last of the list comes first.
Act Board::randomRespawn(Return kind) {
    while (!randomRespawnList.empty()) {
        BlockBase* unit = randomRespawnList.back();
        // This takes the unit off the list in every case, or the loop would not end. Whoever it
        // throws off is added and has its turn within the same loop.
        putBack(unit, drawLanding(*unit), kind);
        co_await wait(0.3f);
    }
}

void Board::putBack(BlockBase* unit, BoardCell* cell, Return kind) {
    std::erase(randomRespawnList, unit);
    // The dead are simply forgotten, and a unit that has a cell but found no new one stays where
    // it is.
    if (!unit->isLive() || (!cell && unit->anchor)) return;
    if (!cell) {
        unit->attackTimes = 0;  // its side need not wait for it
        // realign() puts the homeless at the front of the list, so they are tried again last.
        return homeless.push_back(unit);
    }
    Cells taken{cell};
    // The drawn cell is the lower left one of the four, as gravity turns them.
    if (unit->isWideBlock()) taken = {cell, cell->upCell(), cell->rightCell(), cell->uprightCell()};
    for (const BoardCell* covered : taken) {
        // Colour blocks are destroyed, while anything else is thrown off and looks for a cell of
        // its own.
        if (covered->block) holdsColor(covered) ? covered->block->die() : throwOff(covered->block, 1, 1);
    }
    // A throw still under way would carry the node off again after it has been placed.
    unit->node->stop(kThrow);
    unit->setBoardCell(cell);
    unit->setPosition(cell);
    unit->blinkBlink();
    showMarks(*unit, true);
    const Vec2 top = cell->position + Vec2{0, kCell / 2};
    if (kind == Return::Respawn) {
        showText("fx_text_respawn", top, "RESPAWN", 142);
    } else {
        showText("fx_text_suffle", top, "SHUFFLE", 117);
    }
}

}  // namespace RV
