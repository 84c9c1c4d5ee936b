/*
 * Holds the player on a waiting page while the server looks for a match. Once the page is fully on
 * show it opens the connection, and onConnect then asks for the match. A timer runs beside this
 * and offers practice against the AI when it ends. Giving up and choosing practice both cut the
 * connection before they go on.
 */
#include "Classes/Net/NetworkManager.h"
#include "Classes/Scene/League/PartyStart.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Text.h"
#include "engine/scene/Moves.h"
#include "engine/system/Random.h"

namespace RV {

namespace {

constexpr float kPatience = 30;
// The tip's number becomes part of a text key, 7 giving DSC_TIP_SEARCHING_7, so raising this needs
// a text for each new number.
constexpr int kTips = 15;

Act turnForever(Weak<Node> wheel) {
    for (;;) co_await rotateBy(wheel, 360, 3);
}

}  // namespace

/// Shown while the server looks for an opponent. Once it has one, the link opens the battle.
class TesselLeagueSearchingScene : public MainMenuScene {
 public:
    void init() override {
        playBgm("BGM/bgm_main.mp3");
        Node* page = addScreen("Scene/show_searching.csb");
        const int tip = cosmeticRandom(1, kTips);
        setLabels(page, "Loading_Lang",
                  {{"Text_DSC_TIP_SEARCHING_TITLE", "DSC_TIP_SEARCHING_TITLE"},
                   {"Text_DSC_NOTI_SEARCHING", "DSC_NETWORK_CHANGE_1"},
                   {"Text_DSC_TIP_SEARCHING", format("DSC_TIP_SEARCHING_%d", tip)}});
        // The line break belongs to the widget name that is looked up; without it this would be a
        // different name.
        setTextWithUI(page, "Text_DSC_SEARCHING_NOW\n", "Tessel_league_Lang", "DSC_SEARCHING_NOW");
        setTextWithUI(page, "f_Text_CANCEL", "Common_Lang", "CANCEL");
        bind(page, {{"Button_cancel", [this] { giveUp(); }}});
        if (Node* earth = getChild(page, "searching_earth_01_2")) earth->run(turnForever(earth));
        run(offerLater(), "offerLater");
    }

    void onConnect() override { link().matchStart(); }

 protected:
    void onShown() override {
        MainMenuScene::onShown();
        // Connecting waits until here because init still runs while the screen before is on show.
        link().connectServer({});
    }
    // With a popup open the key closes the newest one. Without one the base would go to the
    // league's home, while here it leads back to the party.
    void onBackKey() override { openPopups().empty() ? giveUp() : MainMenuScene::onBackKey(); }

 private:
    void giveUp() {
        link().disconnectServer();
        change(createMakeTeam);
    }

    Act offerLater() {
        co_await wait(kPatience);
        if (!isLeaving()) showWaitTimeOverPopup();  // the way home may wait for the server
    }

    /// Closed by its button it comes back later, closed beside it stays away.
    void showWaitTimeOverPopup() {
        Node* popup = openPopup(
            {.layout = "Layer/s_pop_no_match.csb", .close = "Button_retry", .alsoClose = "", .onClose = [this] {
                 run(offerLater(), "offerLater");
             }});
        // The callback is empty, so this way of closing starts no new wait.
        closePopup(popup, "Button_close_back", true, {}, true);
        setLabels(popup, "Common_Lang", {{"f_Text_RETRY_2", "RETRY_2", 148}, {"f_Text_CANCEL", "CANCEL", 148}});
        setLabels(popup, "Tessel_league_Lang", {{"f_Text_AI_TRAINING_START", "AI_TRAINING_START", 380}});
        setLabels(popup, "Popup_Lang", {{"Text_pop_message", "NO_MATCH"}});
        bind(popup, {{"Button_cancel", [this] { giveUp(); }}, {"Button_TRAINING_WITH_AI", [this] {
                                                                   link().disconnectServer();
                                                                   startTesselLeagueAIMode(*this);
                                                               }}});
    }
};

Scene* createSearching() {
    return sceneOf<TesselLeagueSearchingScene>();
}

}  // namespace RV
