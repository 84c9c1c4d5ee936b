/*
 * Runs the clock of a turn: a repeating act takes kTick off the time left, redraws the gauge and,
 * at zero, may end the player's own turn. resetBattleTimer() sets the time, startBattleTimer()
 * begins the countdown, and a pause keeps the rest for another start. Countdown and delayed hiding
 * run under names of their own, so either can be stopped alone.
 */
#include <algorithm>

#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Widgets.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr float kTick = 1 / kTicksPerSecond, kFade = 0.1f, kWarningTime = 5;  // seconds
constexpr const char *kCountDown = "updateBattleTimer", *kHiding = "hideBattleTimer", *kFading = "fade";

/// A side with few heroes left thinks faster in the league.
float turnSeconds() {
    const TeamInfo* side = teams().getCurrentTeamInfo();
    if (stage().mode != StageMode::League || !side) return 50;
    const int heroes = side->getCountOfLiveUnit() + static_cast<int>(side->benchHeroInfos.size());
    // One hero alive and one on the bench make 2, hence 35 seconds. A count of 0 gets the full 50.
    return heroes == 1 ? 20 : heroes == 2 ? 35 : 50;
}

Act fadeAway(Weak<Node> node) {
    co_await fadeOut(node, kFade);
    if (node) node->visible = false;
}

}  // namespace

void Board::resetBattleTimer() {
    timer.left = timer.full = turnSeconds();
    hideWarning();
}

void Board::showBattleTimer() {
    // A hiding still due from stopBattleTimer() would otherwise take away the display of the new
    // turn.
    stop(kHiding);
    hideBattleTimer();
    timer.shown = true;
    timer.node = getChild(sceneNodes.uiTop, {"UILAYER", teams().isPlayerTurnNow() ? "myTimer" : "opponentTimer"});
    if (!timer.node) return;
    timer.node->visible = true;
    timer.node->opacity = 0;
    drawBattleTimer();
    timer.node->run(fadeIn(timer.node, kFade), kFading);
}

void Board::startBattleTimer() {
    run(every(kTick, [this] { updateBattleTimer(); }), kCountDown);
}

void Board::pauseBattleTimer() {
    stop(kCountDown);
}

void Board::stopBattleTimer() {
    pauseBattleTimer();
    hideWarning();
    run(after(0.3f, [this] { hideBattleTimer(); }), kHiding);
}

void Board::hideBattleTimer() {
    if (!timer.shown) return;
    timer.shown = false;
    hideWarning();
    if (timer.node) timer.node->run(fadeAway(timer.node), kFading);
}

void Board::showWarning() {
    if (timer.warning || !sceneNodes.frontFx) return;
    timer.warning = EffectCS::create("UI_fx_002", "warn_fx", sceneNodes.frontFx, visibleCenter());
}

void Board::hideWarning() {
    // timer.warning is emptied as well, since showWarning() makes none while it holds one.
    if (const Weak<Node> warning = std::exchange(timer.warning, {})) warning->remove();
}

void Board::updateBattleTimer() {
    timer.left -= kTick;
    if (timer.left < 0) {
        timer.left = 0;
        runOutOfTime();
    } else if (timer.left < kWarningTime && timer.shown) {
        showWarning();
    }
    drawBattleTimer();
}

/// An action that has begun may end first. A hero that uses a skill has spent its attack, but still waits for a choice.
void Board::runOutOfTime() {
    const bool isOurs = teams().isPlayerTurnNow() && !stage().isReplay();
    // The countdown goes on meanwhile, so each further tick asks again until the action has ended.
    if (isOurs && play_ == Play::Action) return;
    stopBattleTimer();
    // For the other player, and in a replay, only the clock stops; the turn is not ended from
    // here.
    if (!isOurs || (play_ != Play::Aim && teams().getPlayerTeamInfo()->getAttackTimes() == 0)) return;
    // Leaves the state of choosing at once, not only when the act below runs 0.1 s later.
    waitFor(Play::Between);
    run(after(0.1f, [this] {
        battleLink().battleTimeOver();
        logic->timeOver();
    }));
}

void Board::drawBattleTimer() {
    const Sprite* gauge = setChildGaugeRate(timer.node, "top_timeover_gauge", timer.left / timer.full);
    if (gauge) setChildPos(timer.node, "FileNode_2", getPos(gauge, Spot::Right));
    // The seconds are cut, not rounded: 4.9 shows as 4.
    setTextOfChildNode(timer.node, "Text_upgrage_price_1_0",
                       formatText(localText("Common_Lang", "TIMER_S"), {static_cast<int>(timer.left)}));
}

}  // namespace RV
