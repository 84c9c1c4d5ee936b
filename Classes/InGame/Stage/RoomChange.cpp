/*
 * Takes the battle from one room to the next. moveToNextRoom starts changeRoom, a timed act in
 * which the heroes jump out, the boards slide by one screen, the old room is closed and the parked
 * opponents join their teams. After a wait the heroes jump in at the room's entry points and the
 * script is shown. The steps share the units lists of the teams, so their order decides who counts
 * as present.
 */
#include <algorithm>
#include <utility>

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockColor.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Lists.h"
#include "engine/scene/Moves.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

// Runs beside changeRoom and is done after 2 seconds, within the 2.5 that changeRoom waits before
// it places the heroes.
Act slideAway(Weak<Node> boards, Vec2 way) {
    co_await wait(1);
    co_await moveBy(boards, way, 1, easeInOut(1));
}

void jumpOut(BlockChar& hero, Node* ground) {
    if (hero.isWideBlock()) hero.unTransform();  // the next room has one cell for each
    // Heroes who have escaped leave without a warp.
    if (!hero.isEscaped) EffectCS::effectLoop("Ingame_Node", "fx_warp_1", ground, hero.node->position);
    hero.playAni("jump_01", [&hero] { hero.setVisible(false); });
    hero.hideHPBar();
    hero.stopEffectIcons();
    hero.resetCombo();
}

void jumpIn(BlockChar& hero, BoardCell* cell) {
    hero.isEscaped = false;
    hero.node->visible = true;
    hero.setBoardCell(cell);
    hero.setPosition(cell);
    hero.addToLayer();
    hero.playAni("jump_02", [&hero] {
        hero.idle();
        hero.showEffectIcons();
        hero.showHPBar();
    });
    // Towards the middle, as on a freshly built board.
    hero.setDirection(cell->x < cell->board->width() / 2 ? Facing::Right : Facing::Left);
}

/// Nothing happens there any more.
void close(Room& room) {
    while (!room.aodList.empty()) room.aodList.front()->end();
    for (Units* list : room.board.unitLists()) list->clear();
    room.board.maskOff();  // its scenery is wider than the screen
}

void callOpponents(Room& room) {
    for (int id = 1; id <= teams().count(); ++id) {
        // The player's list is left alone, because placeHeroes looks for the surviving heroes in
        // it.
        if (id != teams().playerTeamId) teams().getTeamInfo(id)->units.clear();
    }
    // The exchange empties the parked list, so nobody joins twice. Units of the player's own team
    // that were parked come back here too.
    for (BlockBase* unit : std::exchange(room.parkedUnits, {})) unit->team->units.push_back(unit);
}

BlockChar* findHero(const TeamInfo& side, int id) {
    const auto hero = std::find_if(side.units.begin(), side.units.end(),
                                   [id](const BlockBase* unit) { return unit->isHero() && unit->typeId == id; });
    return hero == side.units.end() ? nullptr : dynamic_cast<BlockChar*>(*hero);
}

BlockBase* makeUnit(BoardCell* cell, const BlockSpec& spec) {
    BlockBase* unit = spawnUnit(cell, spec);
    unit->addToLayer();
    unit->idle();
    return unit;
}

BlockChar* callHero(BoardCell* cell, int id, const TeamInfo& side) {
    return dynamic_cast<BlockChar*>(makeUnit(
        cell, {.type = BlockCategory::Hero, .id = id, .team = side.teamId, .controlType = BlockController::User}));
}

/// A red block stands in for a hero who has died.
void fill(const EntryPoint& entry, Board& board) {
    const TeamInfo& side = *teams().getPlayerTeamInfo();
    BoardCell* cell = board.getCell(entry.x, entry.y);
    if (entry.marker) entry.marker->remove();
    // Three cases: a hero still in the team moves over, one listed as dead leaves a red block, and
    // one who is neither is made on the spot.
    if (BlockChar* hero = findHero(side, entry.heroId)) {
        board.droppableBlocks.push_back(hero);
        jumpIn(*hero, cell);
    } else if (contains(side.deadHeroIds, entry.heroId)) {
        makeUnit(cell, {.type = BlockCategory::Color, .id = kRedBlock});
    } else {
        jumpIn(*callHero(cell, entry.heroId, side), cell);
    }
}

/// The later tutorials give the player fresh heroes in every room.
bool keepsHeroes() {
    return stage().mode != StageMode::Tutorial || Settings::main().getInt("TUTORIALSTEP") == 1;
}

void placeHeroes(Room& room) {
    // With the old heroes gone from the list, fill finds none of them and makes new ones, except
    // for those listed as dead.
    if (!keepsHeroes()) std::erase_if(teams().getPlayerTeamInfo()->units, [](auto* unit) { return unit->isHero(); });
    for (const EntryPoint& entry : std::exchange(room.entryPoints, {})) fill(entry, room.board);
    // Whoever has no place here stays behind.
    std::erase_if(teams().getPlayerTeamInfo()->units,
                  [&room](const BlockBase* unit) { return !unit->anchor || unit->anchor->board != &room.board; });
    room.board.drawStatus();
    // After the removal above, so that only those who came along have to escape.
    room.setEscapeTarget();
    room.board.reorderUnitLayer();
}

}  // namespace

void Stage::moveToNextRoom() {
    // An index counts from 1, so it is also the position of the following room: room 1 leads to
    // rooms_[1]. There has to be a next room.
    Room& next = *rooms_[currentRoom_->index];
    next.board.run(changeRoom(*currentRoom_, next));
}

Act Stage::changeRoom(Room& from, Room& to) {
    Node* ground = from.board.layer(Layer::Root);
    // The boards move against the way to the next room. If that lies one screen to the right, they
    // all go one screen to the left and it ends up in the middle.
    ground->parent()->run(slideAway(ground->parent(), from.wayToNext() * -1));
    for (BlockBase* unit : teams().getPlayerTeamUnits()) {
        if (auto* hero = dynamic_cast<BlockChar*>(unit)) jumpOut(*hero, ground);
    }
    close(from);
    enter(to);
    // Follows close and enter, so the opponents join once the new room is the current one.
    callOpponents(to);
    co_await wait(2.5f);

    battleView().drawTopUI();
    placeHeroes(to);
    co_await wait(1);

    to.board.waitFor(Board::Play::Between);
    battleView().showScript(to.popupId);
}

}  // namespace RV
