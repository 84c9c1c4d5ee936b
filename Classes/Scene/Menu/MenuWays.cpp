/*
 * Takes the player from a menu screen to another scene, either under clouds or with a slide or
 * fade. The cloud ways go through cloudIn, which closes the old screen to input, and
 * showFromClouds, which puts the next scene in place once the screen is covered; `isLeaving_` lets
 * the first of them win. The sliding ways call visit, and the shop and the guild first wait for
 * the server's answer. onBackBtn and close return to what BackStack holds.
 */
#include "Classes/Data/GuildList.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Menu/BackStack.h"
#include "Classes/Scene/Menu/LeagueState.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "engine/scene/Director.h"

namespace RV {

namespace {

using kx::TransitionMoveInAndBounceL;

constexpr float kSlide = 0.1f, kFade = 0.3f;

// High enough to lie over what the new scene shows while its clouds part.
constexpr int kFront = 900;

// `then` is called when the animation has played through. The name is what cloudIn looks for to
// see that the screen is already being covered.
Node* makeClouds(const std::string& file, const Callback& then) {
    Node* clouds = playCSNode(file, false, then);
    if (clouds) clouds->name = "clouds";
    setTextWithUI(clouds, "Text_BLUE_TURN\n", "Common_Lang", "LOADING_NOW");
    return clouds;
}

/// The scene comes out from under clouds.
void showFromClouds(Scene* scene) {
    if (Node* clouds = makeClouds("Ingame_Scene/fx_transition_cloud_out.csb", {})) centre(scene->add(clouds, kFront));
    Director::main().replaceScene(scene);
}

// The league is asked for while the clouds still cover the old screen. The reward check has to
// come after the wait, since the answer may have filled the queue.
Act enterHome(Weak<Node> screen) {
    co_await askForLeague(screen);
    // A result that has only now reached the server may have brought something.
    showFromClouds(RewardQueue::hasReward() ? createWinnings() : createTesselLeagueMain());
}

/// Calls back once the screen is covered. That happens once. Nobody comes back to what lies before.
void cloudIn(Node& screen, const Callback& then) {
    // A second call is dropped together with its `then`, so the scene is not replaced twice.
    if (screen.child("clouds")) return;
    BackStack::clear();
    removeAllListeners(&screen);
    blockAllInput();
    centre(screen.add(makeClouds("Ingame_Scene/fx_transition_cloud_in.csb", then), 100));
}

}  // namespace

void returnHome(Node& screen) {
    cloudIn(screen, [&screen] { screen.run(enterHome(&screen), "enterHome"); });
}

// `next` is copied into the callback, which runs after this call is over. The new scene is thus
// built behind closed clouds, not at the tap.
void leaveThroughClouds(Node& screen, const std::function<Scene*()>& next) {
    cloudIn(screen, [=] { showFromClouds(next()); });
}

void MainMenuScene::goTesselLeagueMain() {
    if (isLeaving_) return;
    isLeaving_ = true;
    returnHome(*this);
}

void MainMenuScene::goAdventure() {
    goToMap(createAdventure);
}

void MainMenuScene::changeEpisode(int episode) {
    goToMap([episode] { return createEpisode(episode); });
}

// The flag is tested before the sound, so repeated taps stay silent as well.
void MainMenuScene::goToMap(const std::function<Scene*()>& map) {
    if (isLeaving_) return;
    isLeaving_ = true;
    playFx("SE/btn_normal.mp3");
    leaveThroughClouds(*this, map);
}

void MainMenuScene::goLoadingScene() {
    playFx("SE/btn_start.mp3");
    change(createLoading);
}

void MainMenuScene::goHeroes() {
    playFx("SE/btn_normal.mp3");
    visit(createMyHeroes, TransitionMoveInAndBounceL(kSlide));
}

void MainMenuScene::goInvenScene() {
    playFx("SE/btn_normal.mp3");
    visit(createInventory, TransitionMoveInAndBounceL(kSlide));
}

void MainMenuScene::goShop() {
    playFx("SE/btn_normal.mp3");
    Http::Req::Shop::list(then([this] { visit(createShop, TransitionMoveInAndBounceL(kSlide)); }));
}

void MainMenuScene::goGuild() {
    playFx("SE/btn_normal.mp3");
    GuildList::getInstance()->chats.clear();
    const auto open = [this] { visit(createGuildMain, TransitionMoveInAndBounceL(kSlide)); };
    Http::Req::Guild::getInfo(0, then([=, this] {
                                  // Read in the answer and not before the request, because the
                                  // answer may change whether the player is in a guild.
                                  if (UserInfo::getInstance()->guildId != 0) {
                                      // Whoever was put out reads that first.
                                      const auto enter = [=](int code, const JSON::Value&) {
                                          // Any other code opens the guild, so a chat list that
                                          // failed to load does not keep a member out.
                                          if (code != Refusal::NoMember) open();
                                      };
                                      Http::Req::Guild::getChatList(GuildList::getInstance()->getLastChatSeq() + 1, 0,
                                                                    whileLoading(this, enter));
                                  } else {
                                      // Without a guild the same scene opens, but the recommended
                                      // guilds are fetched first.
                                      Http::Req::Guild::recommendList("", then(open));
                                  }
                              }));
}

void MainMenuScene::goRewardScene(Page page) {
    visit(createReward, {}, std::move(page));
}

void MainMenuScene::goBoxOpenScene(Box box, Page page) {
    visit([box] { return createBoxOpen(box); }, {}, std::move(page));
}

void MainMenuScene::onBackBtn() {
    // With nothing to go back to, as after clouds have cleared the stack, the way leads home.
    if (BackStack::isEmpty()) return goTesselLeagueMain();
    change(BackStack::previous, fade(kFade));
}

void MainMenuScene::close() {
    playFx("SE/btn_x.mp3");
    change(BackStack::previous, TransitionMoveOutL(kSlide));
}

}  // namespace RV
