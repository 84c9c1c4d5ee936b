/*
 * Takes a hero from being picked, along its chain, to where it lands and readies its attack.
 * finishChain turns board.chain into board.path and calls move, which starts one of three
 * coroutines: jump for a plain cell, goThroughPortal or leaveThroughDoor for a way out. jump and a
 * portal with a free exit end in land, while the door and a blocked portal hand over to the board
 * with realign. anchor links these steps: move settles it before the coroutine starts, and the
 * coroutine reads its goal from it.
 */
#include <algorithm>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/InGame/Rules/Reminder.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

/// The way a chain turns whoever walks it.
Facing facingAlong(const Cells& path, Facing facing) {
    for (size_t i = 1; i < path.size(); ++i) {
        // Only a change of column turns the hero, and the last one wins: columns 2, 3, 3 give
        // Right, while a path within one column keeps the facing passed in.
        if (path[i]->x != path[i - 1]->x) facing = path[i]->x < path[i - 1]->x ? Facing::Left : Facing::Right;
    }
    return facing;
}

/// The portal of the other colour; the same one when it stands alone.
BoardCell* otherEnd(BoardCell* entry) {
    const int colour = entry->block->isGimic(kRedPortal) ? kBluePortal : kRedPortal;
    const Units others = entry->board->getBlocks([colour](BlockBase* unit) { return unit->isGimic(colour); });
    return others.empty() ? entry : others.back()->getCell();
}

bool isExit(const BoardCell* cell) {
    // A block still under a cube is no exit, as isColorBlock is false for it.
    return cell->isEmptyBlock() || (cell->block && cell->block->isColorBlock() && !cell->block->isStay());
}

/// Draws among the cells until one is free to step out on. Null when none is.
BoardCell* drawExit(Cells cells) {
    while (!cells.empty()) {
        if (BoardCell* cell = random_slice(cells); isExit(cell)) return cell;
    }
    return nullptr;
}

struct WayOut {
    BoardCell *end, *exit;
};

/// Out at the other end of a portal, or where the hero went in when nothing is free there.
WayOut drawWayOut(BoardCell* entry) {
    BoardCell* end = otherEnd(entry);
    Cells cells = end->getNeighbors();
    if (std::any_of(cells.begin(), cells.end(), isExit)) return {end, drawExit(cells)};
    const Cells here = entry->getNeighbors();
    // No cell already in the list is an exit, so only the entry's neighbours can be drawn with
    // success. With none free there either, exit is null and the way out is the entry itself.
    cells.insert(cells.end(), here.begin(), here.end());
    return {entry, drawExit(cells)};
}

}  // namespace

// --- picked and put back ---

void BlockChar::pick() {
    if (state == BlockState::Picked) return;
    if (team) team->disableHighlightUnit();
    playAni("pick");
    faceForward();
    setState(BlockState::Picked);
    showFingerCircle();
    currentBoard()->takeUp(*this);
    playSoundFx("pick");
}

void BlockChar::unpick() {
    idle();
    currentBoard()->putDown();
}

void BlockChar::showFingerCircle() {
    Sprite* circle =
        addSprite(node, "GUI_resource/INGAME_GUI/ingame_common/finger_circle.png", kHalfCell, 0, Align::Centre);
    if (!circle) return;
    circle->scale = {0.25f, 0.25f};
    circle->run(scaleTo(circle, {2, 2}, 0.3f));
    circle->run(thenRemove(circle, fadeOut(circle, 0.3f)));
}

// --- along a chain ---

void BlockChar::showPath() {
    currentBoard()->waitFor(Board::Play::Action);
    currentBoard()->run(walkPath({pathBlocks.begin(), pathBlocks.end()}));
}

Act BlockChar::walkPath(std::vector<Weak<BlockBase>> path) {
    Board& board = *currentBoard();
    co_await wait(0.5f);
    for (const Weak<BlockBase>& unit : path) {
        // Held weakly, since a unit can go during the waits between steps.
        if (!unit) continue;
        if (!unit->isAI()) unit->pick();
        board.chain.push_back(unit);
        board.showChain();
        co_await wait(0.1f);
    }
    co_await wait(0.5f);
    if (!finishChain()) board.realign();
}

bool BlockChar::finishChain() {
    Board& board = *currentBoard();
    const Units chained = std::exchange(board.chain, {});
    board.showChain();
    if (chained.size() < 2) return false;

    board.path.clear();
    // Cells are noted before move, which takes the last unit off its cell. A chain of four units
    // gives four cells; the end is popped, and move adds it back as 3 + 1 when it counts blocks.
    for (const BlockBase* unit : chained) board.path.push_back(unit->getCell());
    setDirection(facingAlong(board.path, facing));
    BoardCell* end = board.path.back();
    board.path.pop_back();
    move(end);

    for (BlockBase* unit : chained) {
        if (!unit->isHero()) unit->explode(this, nullptr, 0, kPlainHit);
    }
    caculateChainDamage();
    return true;
}

void BlockChar::move(BoardCell* cell) {
    Board& board = *cell->board;
    board.waitFor(Board::Play::Action);
    addLeagueStat(BattleStat::Blocks, static_cast<int>(board.path.size()) + 1);
    setState(BlockState::Walking);
    if (statusPanel) statusPanel->showSkillAvailable();

    BlockBase* end = cell->block;
    if (end && isWayOut(*end)) {
        // The way out stays the occupant of its cell.
        clearBoardCell();
        anchor = cell;
        return board.run(end->isGimic(kOpenDoor) ? leaveThroughDoor() : goThroughPortal());
    }
    // The old occupant lets go first, so that the cell is free for the hero to enter.
    if (end) end->clearBoardCell();
    setBoardCell(cell);
    board.run(jump());
}

Act BlockChar::jump() {
    co_await playToEnd("jump_01");
    setPosition(anchor);
    anchor->board->reorderUnitLayer();
    doPassivOnMoveOnDone();
    AODInfo::checkAODState();
    co_await playToEnd("jump_02");
    co_await land();
}

Act BlockChar::land() {
    if (statusPanel) statusPanel->skillAvailableEffect();
    AODInfo::checkAODState();
    // The passives say how long they need. The hero is idle meanwhile, and the attack is readied
    // only after that time and after whatever the board is holding.
    const float seconds = doPassivOnJumpDone();
    toIdle();
    if (seconds > 0) co_await wait(seconds);
    co_await anchor->board->endOfHeld();
    (onTop ? skSkill : attackSkill)->attackReady();
    if (isUser() && stage().isTesselLeague()) remindOfSkill(*this);
    if (isAI()) co_await strikeForAI();
}

// --- portals and doors ---

Act BlockChar::goThroughPortal() {
    BoardCell* entry = anchor;
    Board& board = *entry->board;
    co_await playToEnd("jump_01");
    playFx("SE/gimmick_portal_in.mp3");
    setPosition(entry);
    node->run(scaleTo(node, {0, 0}, 0.2f));
    Node* warp =
        EffectCS::create("gimmick_portal", "portal_warpspeed", board.layer(Layer::Fx), entry->position - kHalfCell);
    warp->run(after(2, [warp] { warp->remove(); }));
    co_await playToEnd("jump_02");

    playFx("SE/gimmick_portal_out.mp3");
    clearBoardCell();
    const auto [end, exit] = drawWayOut(entry);
    setPosition(end);
    co_await scaleTo(node, {1, 1}, 0.2f);
    if (!exit) {
        // Nowhere to step out: the hero has no cell and no attack times left, waits in
        // randomRespawnList, and land is skipped, so no attack is readied.
        attackTimes = 0;
        board.randomRespawnList.push_back(this);
        co_return board.realign();
    }
    co_await jumpTo(node, exit->position, 0.5f, 200);
    // isExit allows a colour block here; it dies first so that its cell is free for setBoardCell.
    if (exit->block) exit->block->die();
    setBoardCell(exit);
    co_await land();
}

Act BlockChar::leaveThroughDoor() {
    BoardCell* door = anchor;
    co_await playToEnd("jump_01");
    setPosition(door);
    setDirection(Facing::Right);
    playFx("SE/gimmick_door_in.mp3");
    co_await playToEnd("jump_02");
    visual->run(scaleTo(visual, visual->scale * 0.8f, 0.2f));
    co_await fadeOut(visual, 0.2f);

    EffectCS::labelEscape(door->board->layer(Layer::Fx), door->position + Vec2{0, kCell / 2});
    // Asked of the door's block, so the objective counts by the door's category and type, not by
    // the hero's.
    door->block->checkSubject();
    clearBoardCell();
    attackTimes = 0;
    // An escaped hero isn't released here, only hidden and marked; allies() leaves it out by this
    // mark.
    isEscaped = true;
    updateSkillGauge();
    node->visible = false;
    door->board->realign();
}

}  // namespace RV
