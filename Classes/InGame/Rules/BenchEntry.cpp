/*
 * Brings heroes from the bench onto the board. For each one callBench() has clearEntry() free a
 * cell, then enter() takes the first record off the bench, spawns the hero there and has present()
 * show him. Cells and records are taken in a fixed order.
 */
#include "Classes/InGame/Rules/BenchEntry.h"

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Stage/Room.h"
#include "Classes/InGame/Team/LeagueSides.h"
#include "Classes/InGame/Team/TeamManager.h"

namespace RV {

namespace {

bool entersLeft(const TeamInfo& side) {
    // With blueSide at 0 the player's side enters from the left and the other from the right. With
    // another value they change places.
    return side.isPlayer() == (teams().blueSide == 0);
}

/// From the top down, column by column. What a hit does not clear is left standing. Null without any room.
BoardCell* clearEntry(const Board& board, const TeamInfo& side, const BenchRule& rule) {
    constexpr int kTop = 6;
    for (const int column : rule.columns) {
        // Columns count from the side's own edge: on a board 9 wide, column 1 is x = 1 from the
        // left and x = 7 from the right.
        const int x = entersLeft(side) ? column : board.width() - 1 - column;
        for (int y = kTop; y > 0; --y) {
            BoardCell* cell = board.getCell(x, y);
            if (!cell || !cell->isChainable()) continue;
            // A block that survives has still taken the hit, and the search goes on below it.
            cell->block->explode(nullptr, nullptr, 0, kPlainHit);
            if (!cell->block) return cell;
        }
    }
    return nullptr;
}

void present(BlockChar& hero, const BenchRule& rule) {
    Board& board = *currentBoard();
    const Vec2 place = hero.anchor->position;
    EffectCS::once("common_fx_02", "dead_minion", board.layer(Layer::Fx), place - kHalfCell);
    hero.blinkBlink();
    if (rule.passives) hero.doPassivOnGameBegin();
    board.showText("fx_text_hidden_appear_1", place + Vec2{0, kCell / 2}, "HIDDEN_APEAR", 337);
    giveSkillPoints(hero, hero, rule.bonus ? hero.benchBonus : 0);
    board.reorderUnitLayer();
}

void enter(BoardCell* cell, TeamInfo& side, const BenchRule& rule) {
    // This copy keeps the record alive after it has left the bench, as spawnUnit() gets only a raw
    // pointer to it.
    const std::shared_ptr<HeroInfo> record = side.benchHeroInfos.front();
    side.benchHeroInfos.erase(side.benchHeroInfos.begin());
    auto* hero = static_cast<BlockChar*>(spawnUnit(cell, {.type = BlockCategory::Hero,
                                                          .id = record->heroId,
                                                          .team = side.teamId,
                                                          .controlType = leaderOf(side),
                                                          .level = record->level,
                                                          .heroInfo = record.get()}));
    if (!hero) return;
    hero->addToLayer();
    hero->setDirection(entersLeft(side) ? Facing::Right : Facing::Left);
    battleView().onHeroEntered(*hero);
    hero->updateSkillGauge();
    present(*hero, rule);
    if (side.isPlayer()) teams().getTesselLeagueEnemyTeamInfo()->useAIEmoticon(5);
}

}  // namespace

int callBench(Board& board, const BenchRule& rule) {
    TeamInfo& side = *teams().getCurrentTeamInfo();
    // Counted anew for each hero. With atMost 3, one live hero and one on the bench, a single hero
    // enters and the answer is 2.
    while (side.getCountOfLiveUnit() < rule.atMost && !side.benchHeroInfos.empty()) {
        BoardCell* cell = clearEntry(board, side, rule);
        // Nothing has been taken off the bench yet, so whoever found no room stays there for a
        // later call.
        if (!cell) break;
        enter(cell, side, rule);
    }
    return side.getCountOfLiveUnit();
}

}  // namespace RV
