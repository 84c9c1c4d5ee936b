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

Row reward() {
    return {format("Adventure%d", episodeOf(stage().stageId)), stage().stageId};
}

bool isDouble() {
    return reward().i("Double_reword") != 0;
}

/// What the stage gives once.
void drawReward(Node* page, bool isPaid) {
    setTextOfChildNode(page, "nl_Text_gold_num", reward().i("RewardNumber"));
    setTextOfChildNode(page, "nl_Text_exp_num", reward().i("Exp"));
    for (const char* number : {"nl_Text_gold_num", "nl_Text_exp_num"}) setChildVisible(page, number, !isPaid);
    for (const char* text : {"f_Text_GOT_REWARD_1", "f_Text_GOT_REWARD_2"}) {
        setTextWithUI(page, text, "Common_Lang", "GOT_REWARD_1");
        setChildVisible(page, text, isPaid);
    }
}

/// Some places of a page are for what only some stages give. They are hidden in the others.
Node* showExtra(Node* page, const char* child, const char* layout, bool isGiven, bool loop) {
    setChildVisible(page, child, isGiven);
    return isGiven ? playChildCSNode(page, child, layout, loop) : nullptr;
}

// --- the popups ---

void drawMission(Node* page, const Mission& mission) {
    if (mission.missionType == Mission::kSurvive) {
        Node* drawn = swapLayout(page, "FileNode_3", "Node/stage_mission_survive.csb");
        setLabels(drawn, "Ingame_Lang", {{"f_Text_SURVIVE_UNTIL_ZERO", "SURVIVE_UNTIL_ZERO", 350}});
        return;
    }
    const int count = static_cast<int>(std::min(mission.subjects.size(), std::size(kSubjectSlots)));
    Node* drawn = swapLayout(page, "FileNode_3", format("Node/stage_mission_%d_re.csb", count));
    Node* board = getChild(drawn, format("mission_%02d", count));
    for (int i = 0; i < count; ++i) {
        const Subject& subject = *mission.subjects[i];
        const SubjectSlot slot = count == 1 ? SubjectSlot{"object_3_8_29_0", "nl_Text_mission_num"} : kSubjectSlots[i];
        Label* label = drawSubject(board, subject, slot.place, slot.label).label;
        if (label && subject.count < subject.target) label->color = {255, 26, 26};
    }
}

void drawStars(Node* page, int stars) {
    if (stars > 0) swapLayout(page, "FileNode_6", format("Node/stage_clear_star_%d.csb", stars), false);
}

void drawGains(Node* page, bool isPaid) {
    const int type = reward().i("RewardType");
    const bool isGem = type == UISupport::Gem;
    UISupport::changeResIconSmall(page, "icon_gold_s_8", type);
    Node* exp = showExtra(page, "FileNode_1", "Node/fx_get_exp.csb", !isPaid, false);
    Node* gem = showExtra(page, "FileNode_2", "Node/fx_get_gem.csb", !isPaid && isGem, false);
    Node* gold = showExtra(page, "FileNode_3", "Node/fx_get_exp.csb", !isPaid && !isGem, false);
    showExtra(page, "FileNode_4", "Node/stage_x2_banner.csb", !isPaid && isDouble(), true);
    setTextOfChildNode(exp, "nl_Text_num", reward().i("Exp"));
    for (Node* gain : {gem, gold}) setTextOfChildNode(gain, "nl_Text_num", reward().i("RewardNumber"));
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
    drawReward(page, StageProgress::stars(stage().stageId) > 0);
    showExtra(page, "FileNode_4", "Node/stage_x2_banner.csb", isDouble(), true);
    showExtra(page, "FileNode_1", "Node/stage_reward_icon_1.csb", isDouble(), true);
    showExtra(page, "FileNode_2", "Node/stage_reward_icon_2.csb", reward().i("RewardType") == UISupport::Gem, true);
    drawMission(page, stage().getCurrentRoom()->mission);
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
    drawReward(page, isPaid);
    drawGains(page, isPaid);
}

void showExitPopup(Node& layer) {
    Node* popup = openLeavePopup(layer, "s_pop_out_game_stage", "Text_CONFIRM_OUT_GAME\n", "CONFIRM_OUT_GAME");
    setLabels(popup, "Common_Lang", {{"f_Text_OUT", "QUIT"}, {"f_Text_RETRY", "RETRY"}});
    bind(popup, {{"Button_ok", onLeave}, {"Button_retry", onRetry}});
}

}  // namespace RV
