#include "Classes/Scene/Battle/StageEnd.h"

#include <algorithm>
#include <ctime>

#include "Classes/Data/StageProgress.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Scene/Battle/LeavePopup.h"
#include "Classes/Scene/Battle/Slides.h"
#include "Classes/Scene/Battle/StageParts.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Http.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"
#include "engine/scene/Moves.h"
#include "engine/system/Files.h"

namespace RV {

namespace {

std::string stageFile(int stageId) {
    return format("stage/stage%03d.json", stageId);
}

void report(const char* event) {
    FireBase::sendEvent(formatText(event, {stage().stageId}));
}

// --- where it goes on ---

void goSelectStage() {
    playFx("SE/btn_normal.mp3");
    leaveScene();
}

void onLeave() {
    report("STAGE_%d_FAIL");
    goSelectStage();
}

void onRetry() {
    playFx("SE/btn_retry.mp3");
    report("STAGE_%d_FAIL");
    report("STAGE_%d_TRY");
    leaveScene([] {
        stage().reset();
        return createInGameScene();
    });
}

void onNext() {
    playFx("SE/btn_normal.mp3");
    report("STAGE_%d_CLEAR");
    leaveScene([next = stage().stageId + 1] { return createAdventureStage(next, std::time(nullptr)); });
}

// --- what the popups share ---

/// Drops from above the popup, and springs.
Act dropIn(Weak<Node> box) {
    const float height = box->size.height;
    box->position.y += height;
    co_await wait(0.4f);
    co_await moveBy(box, {0, -height}, 0.2f);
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
    if (stars > 0) swapLayout(page, "FileNode_6", format("Node/stage_clear_star_%d.csb", stars), false);
}

void drawGains(Node* page, bool isPaid) {
    const Row reward = stageReward(stage().stageId);
    const bool isGem = reward.i("RewardType") == UISupport::Gem;
    Node* exp = showExtra(page, "FileNode_1", "Node/fx_get_exp.csb", !isPaid, false);
    Node* gem = showExtra(page, "FileNode_2", "Node/fx_get_gem.csb", !isPaid && isGem, false);
    Node* gold = showExtra(page, "FileNode_3", "Node/fx_get_exp.csb", !isPaid && !isGem, false);
    showExtra(page, "FileNode_4", "Node/stage_x2_banner.csb", !isPaid && reward.i("Double_reword") != 0);
    setTextOfChildNode(exp, "nl_Text_num", reward.i("Exp"));
    for (Node* gain : {gem, gold}) setTextOfChildNode(gain, "nl_Text_num", reward.i("RewardNumber"));
}

}  // namespace

void showNoMoreTurns(Node& layer) {
    const auto goOn = [&layer] { endSlide(layer, [&layer] { showRetryPopup(layer); }); };
    Node* popup = showSlide(layer, "Ingame_layer/spop_no_more_turn.csb", 0.1f, goOn);
    if (!popup) return showRetryPopup(layer);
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
    bind(page, {{"Button_close", goSelectStage}, {"Button_retry", onRetry}});
    drawReward(page, stage().stageId, StageProgress::stars(stage().stageId) > 0);
    drawRewardSigns(page, stage().stageId);
    drawMission(page, stage().getCurrentRoom()->mission, true);
}

void showClearPopup(Node& layer, int stars) {
    const bool isPaid = StageProgress::stars(stage().stageId) > 0;
    StageProgress::record(stage().stageId, stars);
    playFx("SE/clear_ui_open.mp3");
    Node* page = openPage(layer, "Layer/stage_popup_clear.csb");
    setLabels(page, "Common_Lang",
              {{"Text_TRY_NEXT_STAGE\n", "TRY_NEXT_STAGE"}, {"f_Text_REWARD\n", "REWARD"}, {"f_Text_NEXT", "NEXT"}});
    bind(page, {{"Button_close", goSelectStage}, {"Button_next", onNext}});
    if (Files::main().fullPath(stageFile(stage().stageId + 1)).empty()) {
        for (const char* next : {"Button_next", "f_Text_NEXT"}) hideChildNode(page, next);
        setTextWithUI(page, "Text_TRY_NEXT_STAGE\n", "Common_Lang", "LAST_STAGE_CLEARED");
    }
    drawStars(page, stars);
    drawReward(page, stage().stageId, isPaid);
    drawGains(page, isPaid);
}

void showExitPopup(Node& layer) {
    Node* popup = openLeavePopup(layer, "s_pop_out_game_stage", "Text_CONFIRM_OUT_GAME\n", "CONFIRM_OUT_GAME");
    setLabels(popup, "Common_Lang", {{"f_Text_OUT", "QUIT"}, {"f_Text_RETRY", "RETRY"}});
    bind(popup, {{"Button_ok", onLeave}, {"Button_retry", onRetry}});
}

}  // namespace RV
