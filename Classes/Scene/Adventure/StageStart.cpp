/*
 * Leads from a chosen stage to its battle. `openStart` turns away a player without hearts, loads
 * the stage, and fills the popup from the loaded data and the player's progress. The arrows page
 * through the missions of the rooms by opening the popup anew, and the start button asks the
 * server to begin before the loading scene follows.
 */
#include <ctime>

#include "Classes/Data/ItemList.h"
#include "Classes/Data/StageProgress.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Adventure/AdventureScene.h"
#include "Classes/Scene/Adventure/HeartOffer.h"
#include "Classes/Scene/Battle/StageParts.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/UILooks.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

/// Shown once for each stage that has something special to win.
void cheer(Node* popup, int stageId) {
    const bool isDouble = stageReward(stageId).i("Double_reword") != 0;
    // Where both apply, the doubled reward wins when the effect is picked below.
    if (!isDouble && stageReward(stageId).i("RewardType") != Good::Gems) return;
    const std::string seen = format("ADVENTURE_REWARD_FX_%d", stageId);
    if (StageProgress::isCleared(stageId) || Settings::main().getBool(seen)) return;
    // Noted before the effect plays. Turning to another room opens the popup again, and without
    // this the effect would come each time.
    Settings::main().set(seen, true);
    Node* cover = popup->add(make(), 10);
    // Both the dark layer and the end of the animation can call this. After the first call the
    // weak reference is empty, and the second does nothing.
    const auto end = [cover = Weak<Node>(cover)] {
        if (cover) cover->remove();
    };
    addBlackLayer(cover, 0, end, 0);
    playCSNodeOnce(cover, isDouble ? "Node/stage_x2_fx.csb" : "Node/stage_gem_fx.csb", end,
                   getChildPos(popup, "FileNode_5"), {0.5f, 0.5f});
}

/// The lesson on it uses a skill potion.
bool isFirstAdventure(int stageId) {
    constexpr int kSkillPotion = 2;
    const ItemInfo* potion = ItemList::getInstance()->get(kSkillPotion);
    // Without a potion in stock the lesson could not be played, so the stage then starts as an
    // ordinary one.
    return stageId == 1 && StageProgress::stars(1) == 0 && potion && potion->count > 0;
}

}  // namespace

void AdventureScene::openStart(int stageId) {
    if (UserInfo::getInstance()->getHeart() == 0) return offerMoreHearts(false);
    // Must come before the popup, because the room count and the missions below are read from the
    // loaded stage.
    if (!loadAdventureStage(stageId, std::time(nullptr)))
        return showMsgPopup(localText("Error_popup_Lang", "NOT_READY"), {});

    const int stars = StageProgress::stars(stageId), rooms = stage().getRoomCount();
    Node* popup = openPopup({.layout = "Layer/stage_popup_start.csb", .close = "Button_close"});
    setTextOfChildNode(popup, "Text_STAGE_NUM", formatText(localText("Common_Lang", "STAGE_NUM"), {stageId}));
    // The line breaks at the end are part of the node names that are looked up here.
    setLabels(popup, "Common_Lang",
              {{"f_Text_REWARD\n", "REWARD"}, {"Text_MISSION\n", "MISSION"}, {"f_Text_START", "START", 181}});
    setChildVisible(popup, "icon_star_l_25", stars > 0);
    setChildVisible(popup, "icon_star_l_25_0", stars > 1);
    setChildVisible(popup, "icon_star_l_25_0_0", stars > 2);
    for (const char* place : {"FileNode_5", "FileNode_6"}) hideChildNode(popup, place);
    drawReward(popup, stageId, StageProgress::isCleared(stageId));
    drawRewardSigns(popup, stageId);
    cheer(popup, stageId);

    setTextOfChildNode(popup, "nl_Text_mission_num", format("%d / %d", missionRoom_, rooms));
    if (const Mission* mission = stage().getMission(missionRoom_)) drawMission(popup, *mission, false);
    for (const char* part : {"nl_Text_mission_num", "Button_arrow_left", "Button_arrow_right"})
        setChildVisible(popup, part, rooms > 1);
    // Keeps the room in the member and runs `openStart` again, with its heart check and loading.
    const auto turnTo = [=, this](int room) {
        missionRoom_ = room;
        openStart(stageId);
    };
    // The arrows go round: with three rooms, left from 1 gives 3 and right from 3 gives 1. With a
    // single room they are hidden.
    bind(popup, {{"Button_arrow_left", [=, this] { turnTo(missionRoom_ > 1 ? missionRoom_ - 1 : rooms); }},
                 {"Button_arrow_right", [=, this] { turnTo(missionRoom_ < rooms ? missionRoom_ + 1 : 1); }},
                 {"Button_start", [=, this] {
                      Http::Req::Adventure::begin(stageId, then([=, this] {
                                                      if (isFirstAdventure(stageId)) {
                                                          // Set before the loading scene is entered, so that
                                                          // the lesson is already known there.
                                                          stage().tutorial = true;
                                                          Settings::main().set("TUTORIALSTEP", kFirstStageLesson);
                                                      }
                                                      FireBase::sendEvent(format("STAGE_%d_TRY", stageId));
                                                      goLoadingScene();
                                                  }));
                  }}});
}

void AdventureScene::offerMoreHearts(bool isAsked) {
    // The empty callback means that a refused stage does not open by itself after the purchase;
    // the player chooses it again.
    offerHearts(*popupLayer, isAsked, {}, [this] { showNotEnoughGem(); });
}

void AdventureScene::showHeartFullCharge() {
    // With any heart left nothing is offered.
    if (UserInfo::getInstance()->getHeart() == 0) offerMoreHearts(true);
}

}  // namespace RV
