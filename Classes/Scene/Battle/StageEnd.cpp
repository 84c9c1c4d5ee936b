/*
 * Leads the player from the last turn of a stage to whatever comes next. Out of turns, a notice
 * slides away to an offer of more turns, and declining that opens the retry page. A victory goes
 * to the server first if the player is logged in, then is recorded and counted, and ends on the
 * clear page. The popups share one layer and the current stage(), and requests answer through
 * then(), which is given that layer.
 */
#include "Classes/Scene/Battle/StageEnd.h"

#include <algorithm>
#include <ctime>

#include "Classes/Data/RewardQueue.h"
#include "Classes/Data/ShopInfo.h"
#include "Classes/Data/StageProgress.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/LostAnswers.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Adventure/HeartOffer.h"
#include "Classes/Scene/Battle/LeavePopup.h"
#include "Classes/Scene/Battle/Slides.h"
#include "Classes/Scene/Battle/StageParts.h"
#include "Classes/Scene/Battle/StageScore.h"
#include "Classes/Scene/Battle/StageServer.h"
#include "Classes/Scene/Menu/BackStack.h"
#include "Classes/Scene/Menu/Price.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/UILooks.h"
#include "Classes/Util/UIPopups.h"
#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

// Used for the text of the offer as well as for the turns added, so the two agree.
constexpr int kMoreTurns = 5;

void report(const char* event) {
    // The event needs one %d for the stage: "STAGE_%d_CLEAR" on stage 12 is sent as
    // STAGE_12_CLEAR.
    FireBase::sendEvent(formatText(event, {stage().stageId}));
}

// --- where it goes on ---

/// Opens the map around a stage.
std::function<Scene*()> wayToMap(int stageId) {
    // The episode is worked out now and kept by value, so a later change of stage() doesn't move
    // the target.
    return [episode = StageProgress::episodeOf(stageId)] { return createEpisode(episode); };
}

void goToMap(const std::function<Scene*()>& map) {
    playFx("SE/btn_normal.mp3");
    // A guest is led out without the map.
    if (!isLoggedIn()) return leaveScene();
    leaveThroughClouds(*Director::main().runningScene(), map);
}

void goSelectStage() {
    goToMap(wayToMap(stage().stageId));
}

void onLeave() {
    report("STAGE_%d_FAIL");
    goSelectStage();
}

void playAgain() {
    report("STAGE_%d_TRY");
    // The reset sits inside the scene maker, directly before the new scene is created, so that
    // scene starts from a fresh stage.
    leaveScene([] {
        stage().reset();
        return createInGameScene();
    });
}

void onRetry(Node& layer) {
    playFx("SE/btn_retry.mp3");
    // A guest skips the heart check, the FAIL event and the request to the server.
    if (!isLoggedIn()) return playAgain();
    if (UserInfo::getInstance()->getHeart() == 0) {
        return offerHearts(layer, false, {},
                           [&layer] { UISupport::showErrorPopup(&layer, Refusal::NotEnoughGems, {}); });
    }
    // Sent after the heart check, so a player who is stopped by the offer of hearts hasn't
    // reported a failure yet. The TRY event follows from playAgain, once the server has answered.
    report("STAGE_%d_FAIL");
    Http::Req::Adventure::begin(stage().stageId, then(layer, playAgain));
}

/// To what the stage has brought, if there is something to show, and then to the map.
void showGains(const std::function<Scene*()>& map) {
    if (!RewardQueue::hasReward()) return goToMap(map);
    // The map goes on the back stack before the reward scene opens, as the place to return to from
    // there.
    BackStack::push(map);
    leaveScene(createReward);
}

void onNext() {
    report("STAGE_%d_CLEAR");
    // Copied into the callbacks below, which therefore don't depend on stage() when they run.
    const int next = stage().stageId + 1;
    if (!isLoggedIn()) return leaveScene([next] { return createAdventureStage(next, std::time(nullptr)); });
    showGains([next] { return createStageStart(next); });
}

// --- what the popups share ---

/// Drops from above the popup, and springs.
Act dropIn(Weak<Node> box) {
    const float height = box->size.height;
    box->position.y += height;
    // As long as the page needs to arrive: slideIn waits 0.1, moves 0.1 and bounces for twice 0.1
    // seconds.
    co_await wait(0.4f);
    co_await moveBy(box, {0, -height}, 0.2f);
    // The steps add up to zero (-20 + 30 - 10), so the box rests where the layout has put it. Keep
    // that sum when changing them.
    for (const float way : {-20.0f, 30.0f, -10.0f}) co_await moveBy(box, {0, way}, 0.1f);
}

Node* openPage(Node& layer, const std::string& layout) {
    Node* page = showSlide(layer, layout, 0.1f);
    if (Node* box = getChild(page, "pop_stage_friend_box_2_3")) box->run(dropIn(box));
    setTextOfChildNode(page, "Text_STAGE_NUM", formatText(localText("Common_Lang", "STAGE_NUM"), {stage().stageId}));
    return page;
}

// --- the popups ---

void drawStars(Node* page, int stars) {
    // Without stars the page keeps its own FileNode_6; two stars swap in stage_clear_star_2.csb.
    if (stars > 0) swapLayout(page, "FileNode_6", format("Node/stage_clear_star_%d.csb", stars), false);
}

void drawGains(Node* page, bool isPaid) {
    const Row reward = stageReward(stage().stageId);
    const bool isGem = reward.i("RewardType") == Good::Gems;
    Node* exp = showExtra(page, "FileNode_1", "Node/fx_get_exp.csb", !isPaid, false);
    Node* gem = showExtra(page, "FileNode_2", "Node/fx_get_gem.csb", !isPaid && isGem, false);
    Node* gold = showExtra(page, "FileNode_3", "Node/fx_get_exp.csb", !isPaid && !isGem, false);
    showExtra(page, "FileNode_4", "Node/stage_x2_banner.csb", !isPaid && reward.i("Double_reword") != 0);
    setTextOfChildNode(exp, "nl_Text_num", reward.i("Exp"));
    // At least one of these is null, and both are on a stage that was paid before, because
    // showExtra returns null for what isn't given.
    for (Node* gain : {gem, gold}) setTextOfChildNode(gain, "nl_Text_num", reward.i("RewardNumber"));
}

// --- more turns ---

Act addTurns() {
    // Limit and count rise together, one turn every 0.1 seconds, so the player sees the number
    // climb. The round is declared ready only after the last of them.
    for (int i = 0; i < kMoreTurns; ++i) {
        playFx("SE/btn_normal.mp3");
        ++stage().turnLimit;
        ++stage().turnCount;
        battleView().showTurnsLeft();
        co_await wait(0.1f);
    }
    currentBoard()->logic->roundReady();
}

/// `again` after an answer that got lost. They may be paid for by then, which only the server knows.
void offerTurns(Node& layer, bool again = false) {
    // Turns are bought through the server, so a guest goes straight to the retry page.
    if (!isLoggedIn()) return showRetryPopup(layer);
    const auto giveUp = [&layer] { showRetryPopup(layer); };
    Node* popup =
        openPopup(&layer, {.layout = "Layer/s_pop_plus_turn.csb", .name = "s_pop_plus_turn", .onClose = giveUp});
    if (!popup) return giveUp();
    setLabels(popup, "Popup_Lang",
              {{"Text_CONFIRM_CONTINUE\n", "CONFIRM_CONTINUE"}, {"Text_CHEER_UP_1\n", "CHEER_UP_1"}});
    setLabels(popup, "Common_Lang", {{"f_Text_OK", "OK"}, {"f_Text_CANCEL", "CANCEL"}});
    setTextOfChildNode(popup, "Text_TURN_ADD", formatText(localText("Popup_Lang", "TURN_ADD"), {kMoreTurns}));
    // The price has to stay on the left of ||, since the call also draws it. With `again` the
    // purchase is allowed even if the gems no longer suffice: the lost request may already have
    // taken them.
    const bool mayBuy = showGemPrice(popup, Prices::getInstance()->turn) || again;
    const auto buy = [=, &layer] {
        if (!mayBuy) {
            // The retry page comes first because it empties the layer, which would take the error
            // popup with it.
            giveUp();
            return UISupport::showErrorPopup(&layer, Refusal::NotEnoughGems, {});
        }
        const auto goOn = [] {
            report("ADD_TURN_%d_STAGE");
            currentBoard()->run(addTurns());
        };
        // Once the notice is read, the same offer opens with `again` set. This can repeat for as
        // long as answers get lost.
        const auto offerAgain = [&layer] { onceRead(&layer, [&layer] { offerTurns(layer, true); }); };
        Http::Req::Adventure::increaseTurn(stage().stageId, then(layer, goOn, offerAgain));
    };
    closePopup(popup, "Button_ok", true, buy, true);
}

// --- the stage is won ---

void countScore(Node& layer) {
    const int stars = starsOf(finalScore());
    // Asked before record() enters this victory; afterwards a first clear could pass for one
    // already paid.
    const bool isPaid = StageProgress::isCleared(stage().stageId);
    StageProgress::record(stage().stageId, stars);
    layer.add(make<StageScore>([=, &layer] { showClearPopup(layer, stars, isPaid); }));
}

/// What comes once the server knows the victory.
Http::ResponseCallback onReported(Node& layer) {
    return then(
        layer, [&layer] { countScore(layer); },
        [&layer] {
            // With no result waiting to be sent there is nothing to repeat, so the player reads
            // the notice and goes to the map. Otherwise the result can be sent again, and that
            // attempt gets this same callback, so it may fail and be offered once more.
            if (!Http::LostAnswers::getInstance()->hasUnsentResult()) return onceRead(&layer, goSelectStage);
            const auto again = [&layer] { Http::LostAnswers::getInstance()->sendResultAgain(onReported(layer)); };
            offerResultAgain(layer, again, goSelectStage);
        });
}

/// Before the score is counted: the game may be closed meanwhile.
void reportClear(Node& layer) {
    const int score = finalScore();
    // Progress is recorded in countScore, after the answer, and not here.
    Http::Req::Adventure::clear(stage().stageId, starsOf(score), score, onReported(layer));
}

}  // namespace

void showClearPopup(Node& layer, int stars, bool isPaid) {
    playFx("SE/clear_ui_open.mp3");
    Node* page = openPage(layer, "Layer/stage_popup_clear.csb");
    setLabels(page, "Common_Lang",
              {{"Text_TRY_NEXT_STAGE\n", "TRY_NEXT_STAGE"}, {"f_Text_REWARD\n", "REWARD"}, {"f_Text_NEXT", "NEXT"}});
    // A new victory leads on, from the last stage of an episode to the next one.
    const int reached = stage().stageId + (isPaid ? 0 : 1);
    // A first clear of stage 20 opens the map around stage 21, a repeated one the map around 20.
    bind(page, {{"Button_close", [reached] { showGains(wayToMap(reached)); }}, {"Button_next", onNext}});
    // No stage follows the last one, so the button and its text go, and the line that invites to
    // the next stage says so instead.
    if (stage().stageId == StageProgress::kStages) {
        for (const char* next : {"Button_next", "f_Text_NEXT"}) hideChildNode(page, next);
        setTextWithUI(page, "Text_TRY_NEXT_STAGE\n", "Common_Lang", "LAST_STAGE_CLEARED");
    }
    drawStars(page, stars);
    drawReward(page, stage().stageId, isPaid);
    drawGains(page, isPaid);
}

void showNoMoreTurns(Node& layer) {
    // The offer waits until endSlide has emptied the layer, so the notice doesn't lie beneath it.
    const auto goOn = [&layer] { endSlide(layer, [&layer] { offerTurns(layer); }); };
    Node* popup = showSlide(layer, "Ingame_layer/spop_no_more_turn.csb", 0.1f, goOn);
    // Without the notice the offer opens at once; otherwise the player would have nothing to tap.
    if (!popup) return offerTurns(layer);
    setLabels(popup, "Ingame_Lang",
              {{"f_Text_NO_MORE_TURN\n", "NO_MORE_TURN"}, {"Text_ALMOST_CLEAR\n", "ALMOST_CLEAR"}});
}

void showRetryPopup(Node& layer) {
    Node* page = openPage(layer, "Layer/stage_popup_retry.csb");
    setLabels(page, "Common_Lang",
              {{"f_Text_DSC_YOU_CAN_DO\n", "DSC_YOU_CAN_DO"},
               {"f_Text_REWARD\n", "REWARD"},
               {"Text_MISSION\n", "MISSION"},
               {"f_Text_RETRY", "RETRY", 189}});
    bind(page, {{"Button_close", goSelectStage}, {"Button_retry", [&layer] { onRetry(layer); }}});
    drawReward(page, stage().stageId, StageProgress::isCleared(stage().stageId));
    drawRewardSigns(page, stage().stageId);
    // The subjects still hold the counts of the lost attempt, so the page can show what was
    // lacking.
    drawMission(page, stage().getCurrentRoom()->mission, true);
}

void showVictory(Node& layer) {
    layer.removeChildren();
    // A guest has no server to wait for, so the score is counted right away.
    isLoggedIn() ? reportClear(layer) : countScore(layer);
}

void showExitPopup(Node& layer) {
    Node* popup = openLeavePopup(layer, "s_pop_out_game_stage", "Text_CONFIRM_OUT_GAME\n", "CONFIRM_OUT_GAME");
    setLabels(popup, "Common_Lang", {{"f_Text_OUT", "QUIT"}, {"f_Text_RETRY", "RETRY"}});
    // Leaving half-way counts as a failure, so onLeave reports it before it opens the map.
    bind(popup, {{"Button_ok", onLeave}, {"Button_retry", [&layer] { onRetry(layer); }}});
}

}  // namespace RV
