#include "Classes/Data/GuildList.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/Data/StageProgress.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Menu/BackStack.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "engine/scene/Director.h"

namespace RV {

namespace {

using kx::TransitionMoveInAndBounceL;

constexpr float kSlide = 0.1f, kFade = 0.3f;

/// Until the server has answered well. After an error the player reads it first.
Act askForLeague(Weak<Node> screen) {
    for (int code = -1;;) {
        const size_t popups = openPopups().size();
        Http::Req::TesselLeague::info(whileLoading(screen, [&code](int got, const JSON::Value&) { code = got; }));
        while (code < 0) co_await nextTick();
        if (code == 0) break;
        while (openPopups().size() > popups) co_await nextTick();
        code = -1;
    }
    Director::main().replaceScene(createTesselLeagueMain());
}

/// Calls back once the screen is covered. That happens once.
void cloudIn(Node& screen, const Callback& then) {
    if (screen.child("cloud_in")) return;
    MainMenuScene::showCloudOut = true;
    removeAllListeners(&screen);
    blockAllInput();
    Node* clouds = playCSNode("Ingame_Scene/fx_transition_cloud_in.csb", false, then);
    clouds->name = "cloud_in";
    setTextWithUI(clouds, "Text_BLUE_TURN\n", "Common_Lang", "LOADING_NOW");
    centre(screen.add(clouds, 100));
}

}  // namespace

void returnHome(Node& screen) {
    cloudIn(screen, [&screen] { screen.run(askForLeague(&screen), "askForLeague"); });
}

void returnToMap(Node& screen) {
    cloudIn(screen, [] { Director::main().replaceScene(createAdventure()); });
}

void MainMenuScene::goTesselLeagueMain() {
    if (isLeaving_) return;
    isLeaving_ = true;
    returnHome(*this);
}

void MainMenuScene::goAdventure() {
    if (isLeaving_) return;
    isLeaving_ = true;
    playFx("SE/btn_normal.mp3");
    returnToMap(*this);
}

void MainMenuScene::changeEpisode(int episode) {
    StageProgress::currentEpisode = episode;
    goAdventure();
}

void MainMenuScene::goHeroes() {
    playFx("SE/btn_normal.mp3");
    showCloudOut = false;
    change(createMyHeroes, TransitionMoveInAndBounceL(kSlide));
}

void MainMenuScene::goInvenScene() {
    playFx("SE/btn_normal.mp3");
    showCloudOut = false;
    change(createInventory, TransitionMoveInAndBounceL(kSlide));
}

void MainMenuScene::goShop() {
    playFx("SE/btn_normal.mp3");
    Http::Req::Shop::list(then([this] {
        showCloudOut = false;
        change(createShop, TransitionMoveInAndBounceL(kSlide));
    }));
}

void MainMenuScene::goGuild() {
    playFx("SE/btn_normal.mp3");
    GuildList::getInstance()->chats.clear();
    showCloudOut = false;
    const auto open = [this] { change(createGuildMain, TransitionMoveInAndBounceL(kSlide)); };
    Http::Req::Guild::getInfo(0, then([=, this] {
                                  if (UserInfo::getInstance()->guildId != 0) {
                                      Http::Req::Guild::getChatList(GuildList::getInstance()->getLastChatSeq() + 1, 0,
                                                                    then(open, open));
                                  } else {
                                      Http::Req::Guild::recommendList("", then(open));
                                  }
                              }));
}

void MainMenuScene::goLoadingScene() {
    playFx("SE/btn_start.mp3");
    change(createLoading);
}

void MainMenuScene::goRewardScene() {
    showCloudOut = false;
    change(createReward);
}

void MainMenuScene::goBoxOpenScene() {
    showCloudOut = false;
    change(createBoxOpen);
}

void MainMenuScene::goKillBoxOpenScene() {
    BoxToOpen::type = 5;
    goBoxOpenScene();
}

void MainMenuScene::goGuildKillBoxOpenScene() {
    BoxToOpen::type = 6;
    goBoxOpenScene();
}

void MainMenuScene::onBackBtn() {
    if (BackStack::isEmpty()) return goTesselLeagueMain();
    change(BackStack::previous, fade(kFade));
}

}  // namespace RV
