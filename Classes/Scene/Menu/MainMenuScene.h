#pragma once

#include <functional>
#include <string>

#include "Classes/Net/Exchange.h"
#include "Classes/Net/NetworkManager.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Transitions.h"

namespace RV {

/// The frame of every screen outside the battle: its layers, the way to other screens, the bars at the top and the
/// bottom, the back key. A screen lays itself out in `init`, which runs while the one before is still on show.
class MainMenuScene : public Node, public LinkScreen {
 public:
    MainMenuScene();
    virtual void init() {}

    /// Set for the next screen: clouds cover the change, and part there.
    static inline bool showCloudOut = false;
    /// Set for the next screen: it shows again the hero that has just been bought or improved.
    static inline bool showHeroInfo = false, showHeroUpgrade = false;
    /// Set for the map: it opens the start of the stage that was left.
    static inline bool showStartPopup = false;

    /// All that belongs to popups goes here, above everything else.
    Node* const popupLayer;

    // --- to other screens (MenuWays.cpp); each leaves this one for good ---
    void goTesselLeagueMain();
    void goAdventure();
    void changeEpisode(int episode);
    void goHeroes();
    void goInvenScene();
    void goShop();
    void goGuild();
    void goLoadingScene();
    void goRewardScene();
    void goBoxOpenScene();
    void goKillBoxOpenScene();
    void goGuildKillBoxOpenScene();
    /// To the screen that the player came from.
    void onBackBtn();

    // --- popups (MenuPopups.cpp) ---
    void showConfirmPopup(const std::string& message, const Callback& callback);
    void showMsgPopup(const std::string& message, const Callback& callback);
    void showErrorPopup(const std::string& code, const Callback& callback = {});
    /// Each leads to the shop.
    void showNotEnough();
    void showNotEnoughGold();
    void showNotEnoughGem();
    /// The shortage of a resource, by the server's number.
    void showNotEnough(int resource);
    void showChannelTessel();
    /// Tells of maintenance or of new files, if the server has spoken of them. Answers whether it did.
    bool checkServerState();

    // --- the bars (MenuBars.cpp) ---
    /// Draws the player's level, gold and gems anew, on this screen or on a part of it.
    void initTopInfo(Node* parent = nullptr);
    void initMainMenu(const std::string& file);
    void updateBadge();
    /// More hearts for gems, where hearts count.
    virtual void showHeartFullCharge() {}
    void initFreeChestBtn(Node* parent);

    // --- for the screen itself and the pages that open over it ---
    Node* openPopup(kx::PopupSpec spec) { return kx::openPopup(popupLayer, spec); }

    /// For a request: shows the loading indicator until the answer is there. Goes on if it is a good one and the
    /// player is still here: `Req::Item::buy(id, then([=] { ... }))`.
    Http::ResponseCallback then(Callback ok, Callback failed = {});

    /// Leaves for another screen. Only the first call counts: a second tap or a late answer changes nothing. Stays when
    /// there is no such screen.
    void change(const std::function<Scene*()>& next, Transition transition = {});

 protected:
    /// The layout of the whole screen, in its middle.
    Node* addScreen(const std::string& file, bool loop = true);
    bool isLeaving() const { return isLeaving_; }

    virtual void onBackKey();
    /// The change to this screen has ended.
    void onShown() override;

 private:
    void showLoseGuide();

    bool isLeaving_ = false;
};

/// A scene around a screen.
template <class Screen, class... Values>
Scene* sceneOf(Values... values) {
    auto* scene = make<Scene>();
    auto* screen = scene->add(make<Screen>(values...));
    screen->name = "Scene";
    screen->init();
    return scene;
}

/// Clouds close over a screen, which takes no more input. Then they part over the home of the league, once the server
/// has told how it stands; it is asked again after an error.
void returnHome(Node& screen);
/// The same with the map of the adventure.
void returnToMap(Node& screen);

}  // namespace RV
