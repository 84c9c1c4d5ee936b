/*
 * Leads a stage through its rounds and turns. roundReady() fills the board and calls teamBegin();
 * turnStart() then runs passives and everything that ticks before teamAttackReady() lets the side
 * act. passTurn() goes on to the next side or, after the last one, through roundDone() to a new
 * round. Steps that take time run as acts under the one name kTurn, by which isBetweenActions()
 * finds them. Once end() has set ended, teamBegin() and later() start nothing more.
 */
#include "Classes/InGame/Rules/GameLogic.h"

#include <algorithm>
#include <array>

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Rules/Battle4Logic.h"
#include "Classes/InGame/Rules/BattleAILogic.h"
#include "Classes/InGame/Rules/BattleLogic.h"
#include "Classes/InGame/Rules/BattleReplayLogic.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/InGame/Rules/StageLogic.h"
#include "Classes/InGame/Rules/TutorialBattleAILogic.h"
#include "Classes/InGame/Rules/TutorialLogic.h"
#include "Classes/InGame/Rules/TutorialPracticeAILogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TargetList.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

constexpr const char* kTurn = "turn";

// Gives each class a function of the same signature, so that kLogics can hold them all in one
// table.
template <class Logic>
std::unique_ptr<GameLogic> logic(Board& board) {
    return std::make_unique<Logic>(board);
}

struct ModeLogic {
    StageMode mode;
    std::unique_ptr<GameLogic> (*make)(Board&);
};
/// The first one serves every mode without a row.
constexpr ModeLogic kLogics[]{
    {StageMode::Adventure, logic<StageLogic>},
    {StageMode::Duel, logic<BattleLogic>},
    {StageMode::League, logic<Battle4Logic>},
    {StageMode::Points, logic<BattlePointLogic>},
    {StageMode::Training, logic<BattleAILogic>},
    {StageMode::Friendly, logic<Battle4Logic>},
    {StageMode::Raid, logic<RaidLogic>},
    {StageMode::Tutorial, logic<TutorialLogic>},
    {StageMode::TutorialBattle, logic<TutorialBattleAILogic>},
    {StageMode::TutorialPractice, logic<TutorialPracticeAILogic>},
    {StageMode::Replay, logic<BattleReplayLogic>},
};

/// What the units of a side carry. Records can end while others tick, so a queue holds them weakly.
template <class Record>
std::vector<std::weak_ptr<Record>> queueOf(const TeamInfo& team, Timed<Record> BlockBase::*records) {
    std::vector<std::weak_ptr<Record>> queue;
    for (const BlockBase* unit : team.units) {
        const auto& carried = unit->*records;
        queue.insert(queue.end(), carried.begin(), carried.end());
    }
    return queue;
}

}  // namespace

// The result is a copy, so it stays as it is when side.units changes. While there is an item hero
// nobody else is left in it, and it is empty for a side that he does not belong to.
Units actors(const TeamInfo& side, BlockController controller) {
    Units units = side.units;
    if (stage().itemHero) std::erase_if(units, [](const BlockBase* unit) { return unit != stage().itemHero; });
    std::erase_if(units, [controller](const BlockBase* unit) {
        return unit->controller != controller || unit->attackTimes <= 0 || unit->addOn || !unit->anchor;
    });
    return units;
}

std::unique_ptr<GameLogic> GameLogic::create(StageMode mode, Board& board) {
    const auto row =
        std::find_if(std::begin(kLogics), std::end(kLogics), [mode](auto& row) { return row.mode == mode; });
    return (row == std::end(kLogics) ? kLogics[0] : *row).make(board);
}

void GameLogic::gameBegin() {
    board.waitFor(Board::Play::Closed);
    teams().iterateAllUnit([](BlockBase* unit) {
        if (unit->enabled) unit->doPassivOnGameBegin();
    });
}

// --- rounds ---

void GameLogic::roundReady() {
    board.align();
    board.spawn();
    teams().iterateAllUnit([](BlockBase* unit) {
        if (unit->isGimic()) unit->idle();
    });
    // True ends the round's start here: no passives for the round and no turn yet.
    if (stage().checkAndMakeGimic()) return;
    const bool isLeague = stage().isTesselLeague();
    // In a league battle each enabled unit is asked, elsewhere only bosses.
    for (BlockBase* unit :
         board.getBlocks([isLeague](BlockBase* unit) { return unit->enabled && (isLeague || unit->isBoss()); })) {
        unit->doPassivOnRoundBegin();
    }
    // passTurn() has counted the current team past the last one. Without the reset, teamBegin()
    // could find no side in turn and would do nothing.
    teams().resetCurrentTurnTeam();
    board.showTurn();
    battleView().showNoticeRoomDirection();
    teamBegin();
}

void GameLogic::roundDone() {
    teams().iterateAllUnit([](BlockBase* unit) { unit->updateAtkBufRemainTurn(); });
    run(nextRound(), kTurn);
}

Act GameLogic::nextRound() {
    // Without such units there is no pause, and the next round starts at once.
    if (!board.limitedLifeUnits.empty()) {
        // A copy, since a unit that dies may leave the list during the loop.
        for (BlockBase* unit : Units(board.limitedLifeUnits)) {
            unit->decreaseRemainLife();
            if (unit->remainLife == 0) unit->die();
        }
        co_await wait(0.2f);
        co_await board.endOfHeld();
        board.align();
        board.spawn();
        co_await wait(1);
    }
    roundReady();
}

// --- turns ---

void GameLogic::teamBegin() {
    if (!ended && teams().getCurrentTeamInfo()) run(turnStart(), kTurn);
}

Act GameLogic::turnStart() {
    const TeamInfo& team = *teams().getCurrentTeamInfo();
    // Seals and bonuses are gathered before the passives run, so those that a passive adds now are
    // not updated until a later turn. Damage records in dots are gathered after the passives, so
    // new ones count at once. Moving these lines would change how long effects last.
    const auto seals = queueOf(team, &BlockBase::seals);
    const auto blockBonuses = queueOf(team, &BlockBase::blockBonuses);
    const auto comboBonuses = queueOf(team, &BlockBase::comboBonuses);
    co_await askTeamReadyPassives();
    co_await tick(queueOf(team, &BlockBase::dots));
    const auto& areas = board.room->aodList;
    co_await tick(std::vector<std::weak_ptr<AODInfo>>(areas.begin(), areas.end()));
    co_await tick(seals);
    co_await tick(comboBonuses);
    co_await tick(blockBonuses);
    if (!ended) teamAttackReady();
}

/// Every unit of both sides in turn, then all colour blocks at once.
Act GameLogic::askTeamReadyPassives() {
    // Held weakly, as one unit's passive may remove another that is still waiting. The check for
    // duplicates keeps a unit from being asked twice.
    std::vector<Weak<BlockBase>> waiting;
    for (BlockBase* unit :
         TargetList::createByBlock({TargetKind::Hero, TargetKind::Boss, TargetKind::Gimmick}, false, TargetSide::All)) {
        if (!contains(waiting, unit)) waiting.push_back(unit);
    }
    for (const Weak<BlockBase>& unit : waiting) {
        if (!unit || !unit->isLive()) continue;
        const float seconds = unit->enabled ? unit->doPassivOnTeamReady() : 0;
        co_await wait(seconds);
        co_await board.simpleAlign(0);
        // A passive can end the battle, and then the remaining units are not asked.
        if (ended) co_return;
    }
    float longest = 0;
    for (BlockBase* block : board.getBlocks([](BlockBase* unit) { return unit->category == BlockCategory::Color; })) {
        // They all start together, so the wait is the longest and not the sum: 0.3, 0.8 and 0.5
        // seconds make 0.8.
        if (block->enabled) longest = std::max(longest, block->doPassivOnTeamReady());
    }
    co_await wait(longest);
    co_await board.simpleAlign(0);
}

template <class Record>
Act GameLogic::tick(std::vector<std::weak_ptr<Record>> records) {
    for (const auto& waiting : records) {
        // Locked only when its turn comes, so a record that an earlier one has ended is skipped.
        // The lock then keeps it alive through its own update, even if that takes it off its unit.
        const std::shared_ptr<Record> record = waiting.lock();
        if (ended || !record) continue;
        record->update();
        co_await board.simpleAlign(0.5f);
    }
}

// --- the side in turn acts ---

void GameLogic::teamAttackReady() {
    board.waitFor(Board::Play::Between);
    teams().iterateAllUnit([](BlockBase* unit) {
        if (unit->isHero()) unit->showEffectIcons();
    });
}

void GameLogic::refill() {
    // Only the side in turn gets its attacks back, while idle() and onTeamReady() reach the units
    // and blocks of both sides.
    for (BlockBase* unit : teams().getCurrentTeamInfo()->units) unit->updateAttackTimes();
    teams().iterateAllUnit([](BlockBase* unit) { unit->idle(); });
    for (const auto& cell : board.cells()) {
        if (cell->block) cell->block->onTeamReady();
    }
}

bool GameLogic::offer(const TeamInfo& side) {
    const Units heroes = actors(side, BlockController::User);
    // False leaves the board's state as it was, and the caller has to find another way to go on.
    if (heroes.empty()) return false;
    board.waitFor(Board::Play::Pick, BlockController::User);
    for (BlockBase* hero : heroes) hero->showSelectBox();
    return true;
}

// look is the pause before the unit is picked up, hold the one between that and its action.
void GameLogic::playForAI(BlockBase* unit, float look, float hold) {
    board.waitFor(Board::Play::Action, BlockController::AI);
    run(think(unit, look, hold), kTurn);
}

Act GameLogic::think(Weak<BlockBase> unit, float look, float hold) {
    if (look > 0) co_await wait(look);
    if (unit) unit->pick();
    co_await wait(hold);
    // The unit may be gone after the pauses. teamAttack() then chooses again, as otherwise nothing
    // would carry the turn on.
    unit ? unit->takeTurn() : teamAttack();
}

void GameLogic::playForTutorial(BlockBase* unit) {
    if (!unit->isHero()) return playForAI(unit, 0, 0);
    // One entry for each EnemyAI::Move, which start at 1. With kWeakest and a random 2 it is (2 +
    // 3) / 2 = 2.5 seconds, once before the pick and once after it.
    constexpr std::array<float, 5> kByMove{1, 2, 3, 0, 0};
    // Reached only for heroes, so other units do not use up the row of moves.
    EnemyAI::setNextMove();
    const float seconds = (static_cast<float>(random(1, 3)) + kByMove[EnemyAI::currentMove - 1]) / 2;
    playForAI(unit, seconds, seconds);
}

void GameLogic::teamAttackDone() {
    teams().iterateAllUnit([](BlockBase* unit) {
        unit->updateSkillGauge();
        unit->hideAttackAreaOnHold();
    });
}

void GameLogic::passTurn() {
    constexpr float kPause = 0.5f;
    board.waitFor(Board::Play::Between);
    // Must come before currentTeamId goes up, as it is meant for the side whose turn ends.
    teams().getCurrentTeamInfo()->comboOffAllUnit();
    board.comboCount = 0;
    teams().increaseCurrentTeamTurnSkillGauge();
    // Teams count from 1: with two of them, going from 1 to 2 passes the turn on, and going from 2
    // to 3 ends the round.
    const bool isRoundOver = ++teams().currentTeamId > teams().count();
    // When countRound() answers false, neither a turn nor a round follows from here.
    if (isRoundOver && !countRound()) return;
    later(kPause, [this, isRoundOver] { isRoundOver ? roundDone() : teamEnd(); });
}

void GameLogic::later(float seconds, std::function<void()> step) {
    if (!ended) run(after(seconds, std::move(step)), kTurn);
}

bool GameLogic::isBetweenActions() const {
    return isRunning(kTurn);
}

// --- the end ---

void GameLogic::end() {
    // Set before the acts are stopped, so that nothing can start a new step through later() in the
    // meantime.
    ended = true;
    board.waitFor(Board::Play::Closed);
    stopActs();
    closePopups();
}

void GameLogic::closePopups() {
    if (board.sceneNodes.popup) board.sceneNodes.popup->removeChildren();
}

void GameLogic::playResult(bool isWon) {
    playBgm(isWon ? "BGM/ui_win_sound.mp3" : "BGM/ui_defeat_sound.mp3");
    playFx(isWon ? "SE/win_voice_kiss.mp3" : "SE/fail_voice_sigh_01.mp3");
}

void GameLogic::showResult(Outcome outcome, const std::function<void()>& next) {
    // A draw has a text of its own, but shares the sounds and the banner of a defeat.
    const bool isWon = outcome == Outcome::Won;
    playResult(isWon);
    const std::string text = outcome == Outcome::Draw ? localText("Tessel_league_Lang", "DRAW")
                                                      : localText("Common_Lang", isWon ? "WIN" : "DEFEAT");
    showBanner(board.sceneNodes.popup, isWon ? "fx_text_win" : "fx_text_defeat", text, next);
}

}  // namespace RV
