/*
 * Leads a battle of two sides from the opening to the result. The opening runs as a coroutine and
 * hands over to `begin`; after that each turn is prepared by `beginTurn`, and `teamAttack` picks
 * what the side does next. When nobody can act, `teamAttackDone` passes the turn on, and
 * `roundDone` counts the round and asks `checkSubject` for a winner. The flag `ended` holds all of
 * this together: once it is set, no new step starts and no second result is shown.
 */
#include "Classes/InGame/Rules/VersusLogic.h"

#include <array>

#include "Classes/Data/HeroInfo.h"
#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Rules/BenchEntry.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

/// How long the AI thinks before it takes up a hero, on top of what it draws, and before it sends the hero out. By
/// move.
struct Thought {
    float look, hold;
};
// Read with `EnemyAI::currentMove - 1`, so the move has to lie between 1 and 5; a further move
// needs a further entry here.
constexpr std::array<Thought, 5> kThoughts{{{0.5f, 1.5f}, {1, 2}, {1.5f, 2.5f}, {3, 1.5f}, {0.5f, 2}}};

/// The boards come down from above the screen.
Act slideIn(Weak<Node> boards) {
    const Rect screen = Director::main().visibleArea();
    // With an origin of 0 and a height of 1280 the boards drop by 1280. The two short moves after
    // it cancel each other out, so the boards rest where this one ends.
    co_await moveBy(boards, {0, -(screen.origin.y + screen.size.height)}, 0.5f);
    co_await moveBy(boards, {0, 10}, 0.1f);
    co_await moveBy(boards, {0, -10}, 0.1f);
}

}  // namespace

// --- rounds and turns ---

void VersusLogic::gameBegin() {
    // This only sets the opening going: `GameLogic::gameBegin` runs while the waits in `open`
    // still lie ahead.
    present();
    GameLogic::gameBegin();
}

void VersusLogic::present() {
    // Rounds count from 1, which `decideByRounds` and the AI's spell turn rely on.
    stage().turnCount = 1;
    closePopups();
    battleView().showBattleBegin();
    run(open(), "open");
}

Act VersusLogic::open() {
    co_await wait(2);
    co_await slideIn(board.layer(Layer::Root)->parent());
    giveSecondSideBonus();
    co_await wait(1.9f);
    begin();
}

// The bonus goes to team 2 by its number, whether or not that is the player's side.
void VersusLogic::giveSecondSideBonus() {
    showBanner(board.sceneNodes.frontFx, "fx_text_2nd_user_sp_bonus", localText("Ingame_Lang", "SECOND_USER_BONUS"));
    teams().getTeamInfo(2)->increaseSpTeam2Bonus();
}

void VersusLogic::teamBegin() {
    board.resetBattleTimer();
    GameLogic::teamBegin();
}

void VersusLogic::beginTurn() {
    // Named with its class on purpose: the override here calls `beginTurn`, so a plain call would
    // never come to an end.
    GameLogic::teamAttackReady();
    const TeamInfo& side = *teams().getCurrentTeamInfo();
    spawnSubHero();
    refill();
    side.isPlayer() ? board.showBlueTurn() : board.showRedTurn();
    board.startBattleTimer();
    battleView().updateCurrentTurnText();
}

void VersusLogic::teamAttackReady() {
    beginTurn();
    TeamInfo& side = *teams().getCurrentTeamInfo();
    side.bonusSpRate = 1;
    board.showBattleTimer();
    side.enableHighlightUnit();
    teamAttack();
}

int VersusLogic::spawnSubHero() {
    return callBench(board, {.atMost = stage().getBattleFieldHeroCount(), .columns = {1, 0, 2, 3}, .passives = true});
}

// Starts at most one step per call, and the first that applies wins: an offer, the other player's
// units, the AI's spell, its heroes, its remaining units. Only when none applies does
// `onNobodyLeft` end the turn.
void VersusLogic::teamAttack() {
    TeamInfo* side = teams().getCurrentTeamInfo();
    if (ended || !side || !mayAct(*side)) return;
    if (offer(*side)) return;
    if (!actors(*side, BlockController::Other).empty()) return waitForOther();
    // The spell comes before any unit of the AI. Casting it sets `spellUsed`, so a later call goes
    // on to the units.
    if (castsSpellNow(*side)) return later(2, [side] { side->spell->castSpellForAI(); });
    Units units = actors(*side, BlockController::AI), heroes = units;
    std::erase_if(heroes, [](const BlockBase* unit) { return !unit->isHero(); });
    if (!heroes.empty()) return playHeroForAI(std::move(heroes));
    if (!units.empty()) return playForAI(units.front(), 0, 0);
    onNobodyLeft(*side);
}

// The round has to match exactly: with `aiSpellTurn` at 3, a side that finds no target in round 3
// doesn't make up for it in round 4.
bool VersusLogic::castsSpellNow(const TeamInfo& side) const {
    return hasSpells() && side.spell && !side.spellUsed && side.aiSpellTurn == stage().turnCount &&
           side.getCountOfPossibleTargetLiveUnit() > 0;
}

void VersusLogic::waitForOther() {
    board.waitFor(Board::Play::Pick, BlockController::Other);
}

// Each draw takes the hero out of the list, which is what ends the loop. If no one has a way, the
// last one drawn is returned all the same; null comes back only for an empty list. The list must
// hold heroes only, because of the cast.
BlockBase* VersusLogic::drawActor(Units& heroes) {
    BlockBase* drawn = nullptr;
    while (!heroes.empty()) {
        drawn = random_slice(heroes);
        if (static_cast<BlockChar*>(drawn)->hasPath()) break;
    }
    return drawn;
}

void VersusLogic::playHeroForAI(Units heroes) {
    // Has to come first, since `playAsAI` reads the current move to look up its times.
    EnemyAI::setNextMove();
    playAsAI(drawActor(heroes));
}

void VersusLogic::playAsAI(BlockBase* hero) {
    // Move 4, for example, reads the entry {3, 1.5}: with a draw of 2 the AI looks for 5 and then
    // holds for 1.5.
    const auto [look, hold] = kThoughts[EnemyAI::currentMove - 1];
    playForAI(hero, static_cast<float>(random(1, 3)) + look, hold);
}

/// What waits for somebody's choice is given up. What has begun may end, and then nobody of the side is left to act.
void VersusLogic::timeOver() {
    TeamInfo* side = teams().getCurrentTeamInfo();
    if (ended || !side) return;
    // Done before the check for a running action, so that it holds in both cases: the action may
    // finish, but no unit has an attack left afterwards.
    for (BlockBase* unit : side->units) unit->attackTimes = 0;
    if (board.play() == Board::Play::Action || isBetweenActions()) return;
    // From here on the board is still waiting for a choice, so everything that offers one is taken
    // away before the action is given up.
    closePopups();
    for (BlockBase* unit : side->units) unit->hideAttackBox();
    side->hideSelectBox();
    if (side->spell) side->spell->hideAttackArea();
    board.giveUpAction();
}

void VersusLogic::teamAttackDone() {
    TeamInfo& side = *teams().getCurrentTeamInfo();
    side.disableHighlightUnit();
    board.stopBattleTimer();
    GameLogic::teamAttackDone();
    passTurn();
}

void VersusLogic::roundDone() {
    // Raised before the check, because `decideByRounds` looks for a count beyond the last round:
    // with a `lastTurnMark` of 10, the tenth round raises it to 11 and the battle is decided.
    ++stage().turnCount;
    if (!checkSubject()) GameLogic::roundDone();
}

// --- the end ---

VersusLogic::Winner VersusLogic::decideByKills(int goal) const {
    for (const int id : {2, 1}) {  // the second side wins when both have done it
        const TeamInfo& side = *teams().getTeamInfo(id);
        if (side.hasWon || side.killScore >= goal) return id;
    }
    return {};
}

VersusLogic::Winner VersusLogic::decideByRounds() const {
    if (stage().turnCount <= stage().lastTurnMark) return {};
    const int first = teams().getTeamInfo(1)->killScore, second = teams().getTeamInfo(2)->killScore;
    // 0 is a result here, unlike the empty value above: 3 kills against 3 give 0, a draw, and 4
    // against 3 give side 1.
    return first == second ? 0 : first > second ? 1 : 2;
}

VersusLogic::Winner VersusLogic::decide() const {
    // Kills come first: the rounds are looked at only if no side has reached the goal or been
    // marked as the winner.
    const Winner byKills = decideByKills(stage().getBattleHeroCount());
    return byKills ? byKills : decideByRounds();
}

bool VersusLogic::checkSubject() {
    // After the end the winner stays empty and the method returns true, so callers still learn
    // that it is over, but nothing is concluded twice.
    const Winner winner = ended ? std::nullopt : decide();
    if (!winner) return ended;
    end();
    // A draw asks for team 0; the mark and the calls to `win` are for a side that is really there.
    if (TeamInfo* side = teams().getTeamInfo(*winner)) {
        side->hasWon = true;
        for (BlockBase* unit : side->getPossibleTargetUnit()) unit->win();
    }
    // Goes through a copy, so that the loop stays valid even if an update changes `aodList`.
    for (const auto& area : std::vector(board.room->aodList.begin(), board.room->aodList.end())) area->update();
    // Whoever left may have done so in the middle of an action: it strikes nobody behind the result.
    board.stopActs();
    board.stopBattleTimer();
    const bool isOurs = *winner == teams().playerTeamId;
    // The draw is tested first. With `playerTeamId` at 2, a winner of 1 means Lost and a winner of
    // 2 means Won.
    const Outcome outcome = *winner == 0 ? Outcome::Draw : isOurs ? Outcome::Won : Outcome::Lost;
    conclude(outcome);
    return true;
}

// Shows the result first and reports it afterwards; the kills handed on are those of the player's
// side, whoever won.
void VersusLogic::conclude(Outcome outcome) {
    showResult(outcome, {});
    report(outcome, teams().getPlayerTeamInfo()->killScore);
}

void VersusLogic::report(Outcome, int) {
    battleView().battleOver({});
}

}  // namespace RV
