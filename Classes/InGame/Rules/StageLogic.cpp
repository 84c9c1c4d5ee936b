#include "Classes/InGame/Rules/StageLogic.h"

#include <algorithm>
#include <array>

#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/Widgets.h"

namespace RV {

namespace {

constexpr float kPause = 0.5f;  // between two turns, and before the next room
/// How long the AI holds a unit before it acts, by its move.
constexpr std::array kHoldSeconds{0.1f, 0.2f, 0.3f, 0.0f, 0.0f};

constexpr int kClearScore = 1000, kScorePerUnit = 500;
constexpr double kScorePerHp = 0.1;

int clearScore(int score, const Units& units) {
    score += kClearScore + kScorePerUnit * static_cast<int>(units.size());
    for (const BlockBase* unit : units) score = static_cast<int>(score + unit->hp * kScorePerHp);
    return score;
}

}  // namespace

// --- turns ---

void StageLogic::gameBegin() {
    GameLogic::gameBegin();
    roundReady();
}

void StageLogic::teamBegin() {
    GameLogic::teamBegin();
    stage().disablePauseBtn();
    stage().disableItemBtn();
}

void StageLogic::teamAttackReady() {
    // What lasts may have taken the last hero.
    if (checkDefeat()) return;
    GameLogic::teamAttackReady();
    TeamInfo* side = teams().getCurrentTeamInfo();
    if (side->isPlayer()) stage().buffItemUsable = true;
    for (BlockBase* unit : side->units) unit->updateAttackTimes();
    teams().iterateAllUnit([](BlockBase* unit) { unit->idle(); });
    for (const auto& cell : board.cells()) {
        if (cell->block) cell->block->onTeamReady();
    }
    teamAttack();
}

void StageLogic::teamAttack() {
    const TeamInfo* side = teams().getCurrentTeamInfo();
    if (ended || !side) return;
    if (const Units heroes = actors(*side, BlockController::User); !heroes.empty()) {
        stage().enableItemBtn();
        for (BlockBase* hero : heroes) hero->showSelectBox();
        return;
    }
    if (!actors(*side, BlockController::Other).empty()) return;
    if (const Units units = actors(*side, BlockController::AI); !units.empty()) {
        return run(playForAI(units.front()), "ai");
    }
    teamAttackDone();
}

Act StageLogic::playForAI(Weak<BlockBase> unit) {
    unit->pick();
    co_await wait(kHoldSeconds[EnemyAI::currentMove - 1]);
    unit ? unit->attack(nullptr) : teamAttack();
}

void StageLogic::teamAttackDone() {
    teams().getCurrentTeamInfo()->comboOffAllUnit();
    board.comboCount = 0;
    stage().disableItemBtn();
    teams().increaseCurrentTeamTurnSkillGauge();
    if (++teams().currentTeamId > teams().count()) return countRound();
    run(after(kPause, [this] { teamEnd(); }), "next");
}

void StageLogic::countRound() {
    --stage().turnCount;
    battleView().showTurnsLeft();
    if (stage().turnCount > 0) return run(after(kPause, [this] { roundDone(); }), "next");
    if (board.room->mission.missionType == Mission::kSurvive) return board.onRealignDone();
    battleView().showRetryScript();
}

// --- the end ---

bool StageLogic::isLost() const {
    const TeamInfo& side = *teams().getPlayerTeamInfo();
    switch (board.room->mission.missionType) {
        case Mission::kCollect:
        case Mission::kSurvive:
            return side.getCountOfLiveUnit() == 0;
        case Mission::kEscape:
            return side.getCountOfLiveUnit() < board.room->mission.subjects.front()->target;
        default:
            return false;
    }
}

bool StageLogic::isCleared() const {
    const Mission& mission = board.room->mission;
    switch (mission.missionType) {
        case Mission::kCollect:
        case Mission::kEscape:
            return std::all_of(mission.subjects.begin(), mission.subjects.end(),
                               [](const auto& subject) { return subject->count >= subject->target; });
        case Mission::kSurvive:
            return stage().turnCount <= 0;
        default:
            return true;
    }
}

void StageLogic::end() {
    ended = true;
    board.setFreezeInput(true);
}

bool StageLogic::checkDefeat() {
    if (ended || !isLost()) return ended;
    end();
    playBgm("BGM/ui_defeat_sound.mp3");
    playFx("SE/fail_voice_sigh_01.mp3");
    showResult("fx_text_defeat", "DEFEAT", &BattleView::showRetryPopup);
    return true;
}

bool StageLogic::checkSubject() {
    if (ended || isLost() || !isCleared()) return ended;
    end();
    if (stage().isLastRoom()) {
        win();
    } else {
        board.run(after(kPause, [] { stage().moveToNextRoom(); }));
    }
    return true;
}

void StageLogic::win() {
    playBgm("BGM/ui_win_sound.mp3");
    playFx("SE/win_voice_kiss.mp3");
    const Units units = teams().getPlayerTeamUnits();
    stage().score = clearScore(stage().score, units);
    showResult("fx_text_win", "WIN", &BattleView::showScore);
    for (BlockBase* unit : units) unit->win();
}

void StageLogic::showResult(const char* layout, const char* text, void (BattleView::*next)()) {
    Node* banner = playCSNodeOnce(board.sceneNodes.popup, std::string("Ingame_Scene/") + layout + ".csb",
                                  [next] { (battleView().*next)(); }, visibleCenter(), {0.5f, 0.5f});
    setTextOfChildNode(banner, "Text_GET_MESSAGE", localText("Common_Lang", text));
}

}  // namespace RV
