/*
 * Shows how a league battle ends, sends the player on to the next screen, and handles leaving
 * before the end. After the result popup, onBattleOverPopup picks the screen from the login, the
 * kind of match, the winner and the waiting rewards. Giving up a battle that has begun opens no
 * result from here: it changes both teams and lets the board's logic find the end. The teams'
 * killScore and hasWon must therefore be final before the popup is drawn.
 */
#include "Classes/Scene/Battle/LeagueEnd.h"

#include <ctime>

#include "Classes/Data/RewardQueue.h"
#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Net/Server.h"
#include "Classes/Scene/Battle/LeavePopup.h"
#include "Classes/Scene/Battle/MatchBanner.h"
#include "Classes/Scene/Battle/StageParts.h"
#include "Classes/Scene/Battle/StageServer.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Timeline.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

// The popup's name under its parent, by which showBattleOverPopup finds it again to play its
// opening.
constexpr const char* kResult = "ingame_result_info";

// --- the result ---

void drawKills(Node* players, int place, const TeamInfo& side) {
    setTextOfChildNode(players, format("nl_Text_user%d_kill_count", place), format("x %d", side.killScore));
    // Zero kills still get the text "x 0", but the layout's own kill_point node stays. With three
    // kills at place 2, kill_point_2 becomes fx_kill_point_3.csb.
    if (side.killScore == 0) return;
    swapLayout(players, format("kill_point_%d", place), format("Ingame_Node/fx_kill_point_%d.csb", side.killScore));
}

struct Sign {
    const char *layout, *table, *key;
};
constexpr Sign kWinner{"fx_text_winner", "Common_Lang", "WIN"}, kDraw{"fx_text_draw", "Tessel_league_Lang", "DRAW"};

/// Comes in, and then goes on shining.
void showSign(Node* players, const std::string& place, const Sign& sign) {
    const std::string file = std::string("Ingame_Node/") + sign.layout;
    // The callback may run after this call has returned, so it holds copies of the place and the
    // file name.
    Node* shown = swapLayout(players, place, file + ".csb", false,
                             [=] { playChildCSNode(players, place, file + "_idle_1.csb", true); });
    setTextWithUI(shown, "Text_GET_MESSAGE", sign.table, sign.key);
}

// Place 1 is the opponent's and place 2 the player's, as in drawKills. Each sign is held back by
// the other side's win: if we have won, only winner_2 gets WIN; if nobody has, both places get
// DRAW.
void showWinner(Node* players) {
    const bool isOurs = teams().getPlayerTeamInfo()->hasWon;
    const bool isTheirs = teams().getTesselLeagueEnemyTeamInfo()->hasWon;
    const Sign& sign = isOurs || isTheirs ? kWinner : kDraw;
    if (!isOurs) showSign(players, "winner_1", sign);
    if (!isTheirs) showSign(players, "winner_2", sign);
}

void drawGains(Node* reward, const BattleGains& gains) {
    setTextOfChildNode(reward, "nl_Text_tropy_num", gains.trophy);
    // The gold includes the bonus, which has a line of its own: 120 gold with a bonus of 20 shows
    // as 100 and 20.
    setTextOfChildNode(reward, "nl_Text_gold_num", gains.gold - gains.bonusGold);
    setTextOfChildNode(reward, "nl_Text_gold_num_0", gains.exp);
    setTextOfChildNode(reward, "nl_Text_bonus_gold_num", gains.bonusGold);
    setLabels(reward, "Common_Lang", {{"f_Text_REWARD_COLON", "REWARD_COLON"}, {"f_Text_BONUS_COLON", "BONUS_COLON"}});
}

/// Whoever has no account goes on practising.
Scene* createNextTraining() {
    return createTraining(stage().getBattleHeroCount(), stage().aiPlaysBoth, std::time(nullptr));
}

// The order of the checks decides the screen. A friendly match goes back to the guild even when it
// is won, so it is asked about before the arena. A won arena battle leaves before the rewards are
// looked at.
void onBattleOverPopup() {
    battleLink().disconnectServer();
    if (!isLoggedIn()) return leaveScene(createNextTraining);
    if (stage().isFriendlyMatch()) return ServerScreens::guildHome();
    if (stage().isPVPMode() && teams().getPlayerTeamInfo()->hasWon) return leaveScene(createArenaMVP);
    // The home screen then tells how to do better.
    if (stage().isPVPMode()) Settings::main().set("ARENAFINISH", true);
    if (RewardQueue::hasReward()) return leaveScene(createReward);
    returnHome(*Director::main().runningScene());
}

void leaveTraining() {
    if (!isLoggedIn()) return leaveScene();
    returnHome(*Director::main().runningScene());
}

// --- leaving half-way ---

/// The other side has won. What follows is the end that every battle has.
void giveUp() {
    battleLink().giveup();
    TeamInfo& ours = *teams().getPlayerTeamInfo();
    // Cleared before the end is shown, so that the result has "x 0" and no kill effect for the
    // side that gave up.
    ours.killScore = 0;
    ours.hideSelectBox();
    teams().getTesselLeagueEnemyTeamInfo()->hasWon = true;
    // Comes last, so that the logic already finds the other side marked as the winner.
    currentBoard()->logic->checkSubject();
}

/// A battle that one of the two has not seen yet is lost by nobody.
void leaveHalfWay() {
    // Outside PVP mode the link is told nothing. Otherwise it hears of the giving up in both
    // cases, but before the battle has begun no winner is set and no result is shown.
    if (!stage().isPVPMode()) return leaveTraining();
    if (battleLink().hasBegun()) return giveUp();
    battleLink().giveup();
    leaveLeagueBattle();
}

}  // namespace

void leaveLeagueBattle() {
    battleLink().disconnectServer();
    if (stage().isFriendlyMatch()) return ServerScreens::guildHome();
    returnHome(*Director::main().runningScene());
}

void showBattleOverPopup(Node& layer, const BattleGains& gains) {
    battleLink().battleOver();
    const bool isForNothing = gains == BattleGains{};
    const std::string layout =
        isForNothing ? "Ingame_Scene/ingame_result_practice.csb" : "Ingame_Scene/ingame_result_info.csb";
    Node* popup = openPopup(&layer, {.layout = layout, .name = kResult});
    // Without the layout the player goes on as if OK had been pressed, instead of being left on a
    // finished board.
    if (!popup) return onBattleOverPopup();
    Node *players = getChild(popup, "Node_3"), *reward = getChild(popup, "Node_1");
    drawPlayers(players);
    drawKills(players, 1, *teams().getTesselLeagueEnemyTeamInfo());
    drawKills(players, 2, *teams().getPlayerTeamInfo());
    if (!isForNothing) drawGains(reward, gains);
    setLabels(reward, "Common_Lang", {{"f_Text_OK", "OK"}});
    bind(reward, {{"Button_ok", onBattleOverPopup}});
    playChildCSNode(popup->parent(), kResult, layout, false, [=] {
        showWinner(players);
        if (gains.bonusGold > 0) playChildCSNode(reward, "FileNode_4", "Ingame_Node/fx_bonus_box_1.csb");
    });
}

void showExitLeaguePopup(Node& layer) {
    const bool isRanked = stage().isPVPMode() && !stage().isFriendlyMatch() && battleLink().hasBegun();
    Node* popup =
        isRanked ? openLeavePopup(layer, "s_pop_out_game_tesselleague", "Text_pop_CONFIRM_STOP_2\n", "CONFIRM_STOP_2")
                 : openLeavePopup(layer, "s_pop_out_game_training", "Text_CONFIRM_OUT_GAME\n", "CONFIRM_STOP_3");
    // Whether the battle has begun is asked again at the press, so one that begins while the popup
    // is open is given up like any other.
    bind(popup, {{"Button_ok", leaveHalfWay}});
}

}  // namespace RV
