#pragma once

#include <functional>
#include <string>

#include "Classes/Net/Exchange.h"
#include "Classes/Net/NetworkManager.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Transitions.h"

namespace RV {

enum class Box;
class MainMenuScene;
/// Something that opens over a screen.
using Page = std::function<void(MainMenuScene&)>;

/// The frame of every screen outside the battle: its layers, the way to other screens, the bars at the top and the
/// bottom, the back key. A screen lays itself out in `init`, which runs while the one before is still on show.
class MainMenuScene : public Node, public LinkScreen {
 public:
    MainMenuScene();
    virtual void init() {}

    /// Opens as soon as the screen is entered.
    Page page;
    /// The same screen anew, with a page over it.
    std::function<Scene*(Page)> again;

    /// All that belongs to popups goes here, above everything else.
    Node* const popupLayer;

    // --- to other screens (MenuWays.cpp) ---
    void goTesselLeagueMain();
    void goAdventure();
    void changeEpisode(int episode);
    void goLoadingScene();
    // From these the player comes back, if asked for to a page that is then open.
    void goHeroes();
    void goInvenScene();
    virtual void goShop();
    void goGuild();
    void goRewardScene(Page page = {});
    void goBoxOpenScene(Box box, Page page = {});
    /// To the screen that the player came from.
    void onBackBtn();
    /// The same for the cross of a screen, which slides away.
    void close();

    // --- popups (MenuPopups.cpp) ---
    void showConfirmPopup(const std::string& message, const Callback& callback);
    void showMsgPopup(const std::string& message, const Callback& callback);
    void showErrorPopup(int code, const Callback& callback = {});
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
    /// The player's level, gold and gems.
    void initTopInfo();
    /// The ways to other places, and on all buttons of the screen how much is new there.
    void initMainMenu(const std::string& file);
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
    /// Leaves for a screen that leads back here, where this page is then open.
    void visit(const std::function<Scene*()>& next, Transition transition = {}, Page page = {});

 protected:
    /// The layout of the whole screen, in its middle.
    Node* addScreen(const std::string& file, bool loop = true);
    bool isLeaving() const { return isLeaving_; }

    virtual void onBackKey();
    void onEnter() override;
    /// The change to this screen has ended.
    void onShown() override {}

 private:
    void showLoseGuide();
    void goToMap(const std::function<Scene*()>& map);

    bool isLeaving_ = false;
};

/// A scene around a screen, with a page over it.
template <class Screen, class... Values>
Scene* sceneWith(Page page, Values... values) {
    auto* scene = make<Scene>();
    auto* screen = scene->add(make<Screen>(values...));
    screen->name = "Scene";
    screen->page = std::move(page);
    screen->again = [=](Page next) { return sceneWith<Screen>(std::move(next), values...); };
    screen->init();
    return scene;
}

template <class Screen, class... Values>
Scene* sceneOf(Values... values) {
    return sceneWith<Screen>({}, values...);
}

/// Clouds close over a screen, which takes no more input. Then they part over the home of the league, once the server
/// has told how it stands; it is asked again after an error.
void returnHome(Node& screen);
/// The same for a scene that needs nothing from the server.
void leaveThroughClouds(Node& screen, const std::function<Scene*()>& next);

}  // namespace RV
