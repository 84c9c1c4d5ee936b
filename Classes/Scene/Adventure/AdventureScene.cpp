/*
 * Draws the map of an episode and leads from it to the start popup of a stage or to the episode's
 * story. An episode covers a run of consecutive stage ids, while the nodes of its layout are named
 * by an index that starts at 1 in each episode. What a door or a stage looks like follows from
 * comparing its id with the last cleared stage. The stage right after that one also gets the
 * player's face, a sparkle and the scroll position. Both scenes hand the episode number to each
 * other, so that the way back leads to the same map.
 */
#include "Classes/Scene/Adventure/AdventureScene.h"

#include <algorithm>
#include <utility>

#include "Classes/Data/RecordViews.h"
#include "Classes/Data/StageProgress.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Net/NetworkManager.h"
#include "Classes/Scene/Battle/StageParts.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Tutorial/PageGuides.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/Transitions.h"
#include "Classes/Util/UILooks.h"

namespace RV {

namespace {

using StageProgress::kStagesPerEpisode;

constexpr int kStagesPerDoor = 20, kDoors = 3;
constexpr float kSlide = 0.1f;

void drawTitle(Node* page, int episode) {
    setTextOfChildNode(page, "Text_EP_NUM", formatText(localText("Episode_dsc_Lang", "EP_NUM_1"), {episode}));
    setTextWithUI(page, "Text_EP_TITLE", "Episode_dsc_Lang", format("EP_TITLE_%d", episode));
}

bool isBoss(int index) {
    // Counts within the episode: 20, 40 and 60 are bosses, each at the end of a door's stretch.
    return index % kStagesPerDoor == 0;
}

/// Below the number of its stage.
void addStageButton(Node& spot, const std::string& picture, const std::string& pressed, const Callback& onClick) {
    const std::string folder = "GUI_resource/adventure/a_";
    // The picture in the layout only marks the place: the button takes its position, then the
    // picture is hidden.
    addButton(&spot, folder + picture + ".png", folder + pressed + ".png", onClick,
              getChildPos(&spot, "a_stage_btn_normal_2"), -1, Align::Centre);
    hideChildNode(&spot, "a_stage_btn_normal_2");
}

void drawStars(Node& spot, int stars) {
    for (int i = 1; i <= 3; ++i) {
        setChildVisible(&spot, format("icon_star_s_%d", i), i <= stars);
        // The dark stars appear only together with a lit one. Two stars give two lit ones on three
        // backs, and none leaves the row empty.
        setChildVisible(&spot, format("star_back_map_%d", i), stars > 0);
    }
}

/// What the first clear brings.
void drawPrize(Node& spot, int stageId) {
    const bool isGem = stageReward(stageId).i("RewardType") == Good::Gems;
    // `drawStage` has hidden these signs before, so this must run after it has done so.
    for (const char* sign : {"stagemap_icon_unlock_49", "icon_stagemap_pop_45_0"}) {
        setChildVisible(&spot, sign, stageReward(stageId).i("Event_info") > 0);
    }
    Node* gem = isGem ? playCSNode("Node/stage_reward_gem.csb", true) : nullptr;
    if (!gem) return;
    gem->position = getChildPos(&spot, "stagemap_icon_gem_51");
    gem->scale.x = -1;
    spot.add(gem, -1);
}

Act sparkle(Weak<Node> spot, Vec2 place) {
    // The wait stands in the loop's step, so the first sparkle comes at once and the next ones
    // every two seconds. It has no end of its own.
    for (;; co_await wait(2)) EffectCS::effect("Ingame_Node", "fx_star_stage_btn", spot, place);
}

}  // namespace

Scene* createAdventure() {
    return createEpisode(StageProgress::currentEpisode());
}

Scene* createEpisode(int episode) {
    return sceneOf<AdventureScene>(episode);
}

Scene* createStageStart(int stageId) {
    // The cast holds because `sceneWith` is told to make an `AdventureScene`. The episode is
    // derived from the stage, so the popup opens over the map that contains it.
    return sceneWith<AdventureScene>(
        [stageId](MainMenuScene& map) { static_cast<AdventureScene&>(map).openStart(stageId); },
        StageProgress::episodeOf(stageId));
}

void AdventureScene::init() {
    Node* page = addScreen(format("Scene/adventure_%d.csb", episode_));
    road_ = getChild(page, "ScrollView_1");
    drawTitle(road_, episode_);
    bind(road_, {{"Button_story", [this] { showEpisodeStory(); }}});
    auto* view = dynamic_cast<ScrollView*>(road_);
    // Nothing of this episode is cleared yet. If its first stage is the next one, `drawNextStage`
    // scrolls again later; in an episode further ahead the view stays at the bottom.
    if (view && StageProgress::clearedStage() < firstStage_) view->jumpToBottom();
    drawDoors();
    for (int index = 1; index <= kStagesPerEpisode; ++index) drawStage(index);

    initTopInfo();
    initMainMenu("Scene/main_menu_adventure.csb");
    initFreeChestBtn(page);
    // That can wait.
    if (std::exchange(UserInfo::getInstance()->showUnlockArena, false))
        this->page = [this](MainMenuScene&) { showUnlockArena(); };
}

void AdventureScene::drawDoors() {
    for (int door = 1; door <= kDoors; ++door) {
        // In the first episode `firstStage_` is 1, so door 2 opens once stage 0 + 40 is cleared.
        // In later episodes the stages before them are added.
        const bool isOpen = StageProgress::clearedStage() >= firstStage_ - 1 + door * kStagesPerDoor;
        setChildVisible(road_, format("door_%d_%d_1", door, episode_), !isOpen);
        setChildVisible(road_, format("door_%d_%d_2", door, episode_), isOpen);
    }
}

void AdventureScene::drawStage(int index) {
    Node* spot = getChild(road_, format("star_pos_%03d", index));
    if (!spot) return;
    // From the index to the id: index 1 is `firstStage_` itself. Ids below `next` are cleared, and
    // those above it are locked.
    const int stageId = firstStage_ + index - 1, next = StageProgress::clearedStage() + 1;
    const Vec2 place = getChildPos(spot, "a_stage_btn_normal_2");
    setChildVisible(spot, "boss_icon_1_837", isBoss(index));
    setChildTexture(spot, "boss_icon_1_837", format("GUI_resource/episode_story_image/boss_icon_%d.png", episode_));
    setTextOfChildNode(spot, "Text_stage_num", stageId);
    drawStars(*spot, StageProgress::stars(stageId));
    hideChildNode(road_, format("unlock_%03d", index));
    // All signs go first, and `drawPrize` then shows again those that apply. Its call therefore
    // has to stay below this loop.
    for (const char* sign : {"hero_001_m_43", "icon_user_profile_2_44", "icon_stagemap_pop_45", "stagemap_icon_gem_51",
                             "stagemap_icon_unlock_49", "icon_stagemap_pop_45_0"}) {
        hideChildNode(spot, sign);
    }
    // Cleared stages have given their first prize already, so only the next one and those after it
    // show it.
    if (stageId >= next) drawPrize(*spot, stageId);

    const auto choose = [=, this] {
        // `openStart` keeps the room between its calls, as the arrows of the popup need it. A
        // stage chosen on the map has to begin at the first mission again.
        missionRoom_ = 1;
        openStart(stageId);
    };
    // The order of the cases matters. With stage 19 cleared, stage 20 is the next one but gets the
    // boss button, and stage 21 is locked. A boss that is still out of reach looks locked like the
    // others.
    if (stageId > next) {
        addStageButton(*spot, "stage_btn_lock", "stage_btn_lock", {});
    } else if (isBoss(index)) {
        addStageButton(*spot, "stage_btn_boss7", "stage_btn_boss_down", choose);
    } else if (stageId == next) {
        addStageButton(*spot, "onstage_btn_normal", "stage_btn_normal", choose);
    } else {
        addStageButton(*spot, "stage_btn_normal", "stage_btn_normal_down", choose);
    }
    // Comes after the button, for the next stage only. When the whole episode is cleared no index
    // matches, and the map shows neither face nor sparkle.
    if (stageId == next) drawNextStage(*spot, place, index);
}

void AdventureScene::drawNextStage(Node& spot, Vec2 place, int index) {
    if (Node* player = playCSNode("Node/stage_my_thum.csb", true)) {
        player->position = getChildPos(&spot, "icon_user_profile_2_44");
        spot.add(player);
        // Before the button of the stage above it.
        spot.setZ(1);
        const std::string face = heroPicture(UserInfo::getInstance()->profileThum, ThumSize::Middle);
        Sprite* picture = addSprite(getChild(player, "icon_user_profile_2_1"), face, {0, 2}, -1, Align::LeftBottom);
        if (picture) picture->scale = {0.66f, 0.66f};
    }
    changeSpriteOfChildNode(road_, format("unlock_%03d", index), "GUI_resource/thum_hero_middle/hero_001_m.png");
    // Brings the stage to the middle of the view. With a view 1000 high and a stage at 700 it is
    // 500 - 700 = -200, and the content moved down by 200 shows the stage at 500.
    if (auto* view = dynamic_cast<ScrollView*>(road_)) view->jumpTo(view->size.height / 2 - spot.position.y);
    run(sparkle(&spot, place));
}

void AdventureScene::onShown() {
    playBgm("BGM/bgm_main.mp3");
    // When this check says yes, the link is left as it is and the guide does not start.
    if (checkServerState()) return;
    link().disconnectServer();
    guideMap(*this);
}

// Comes once each time the flag in `UserInfo` is set, as `init` clears the flag while reading it.
void AdventureScene::showUnlockArena() {
    Node* popup = openPopup({.layout = "Layer/s_pop_confirm_4.csb", .name = "showUnlockArena"});
    setLabels(popup, "Popup_Lang", {{"Text_pop_message", "GO_ARENA_1"}, {"f_Text_CANCEL", "POP_RATING_BTN_LATER"}});
    setLabels(popup, "Common_Lang", {{"f_Text_OK", "GO"}});
    closePopup(
        popup, "Button_ok", true, [this] { change(createMakeTeam); }, true);
}

void AdventureScene::showEpisodeStory() {
    change([this] { return sceneOf<EpisodeStoryScene>(episode_); }, TransitionMoveInAndBounceL(kSlide));
}

void EpisodeStoryScene::init() {
    Node* page = addScreen("Scene/episode_story.csb");
    bind(page, {{"Button_ok", [this] { onBackKey(); }}});
    setLabels(page, "Common_Lang", {{"f_Text_OK", "OK"}});
    drawTitle(page, episode);
    setTextWithUI(page, "Text_EP_STORY", "Episode_dsc_Lang", format("EP_STORY_%d", episode));
    changeSpriteOfChildNode(page, "episode_image_001",
                            format("GUI_resource/episode_story_image/episode_image_%03d.png", episode));
    // Lifts the ribbon and the number above their siblings of order 0.
    for (const char* front : {"show_ribon_01", "Text_EP_NUM"}) setChildZOrder(page, front, 1);
}

// The OK button takes this way too. It returns to the episode that was read about, which need not
// be the current one.
void EpisodeStoryScene::onBackKey() {
    change([this] { return createEpisode(episode); }, TransitionMoveOutL(kSlide));
}

}  // namespace RV
