/*
 * Puts questions, notices and hints over a menu screen and ties the next step to their buttons.
 * The confirm, message and error popups hand `popupLayer` to UISupport, and the not-enough
 * questions build on the confirm one to reach goShop. checkServerState and showLoseGuide decide
 * from shared state, in ServerState and Settings, whether there is something to tell, and they
 * change that state before the popup opens so that the same thing is not told twice.
 */
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/Server.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/UILooks.h"
#include "Classes/Util/UIPopups.h"
#include "engine/system/Settings.h"

namespace RV {

void MainMenuScene::showConfirmPopup(const std::string& message, const Callback& callback) {
    UISupport::showConfirmPopup(popupLayer, message, callback);
}

void MainMenuScene::showMsgPopup(const std::string& message, const Callback& callback) {
    UISupport::showMsgPopup(popupLayer, message, callback, true);
}

void MainMenuScene::showErrorPopup(int code, const Callback& callback) {
    UISupport::showErrorPopup(popupLayer, code, callback);
}

void MainMenuScene::showNotEnough() {
    showConfirmPopup(localText("Hero_common_Lang", "CONFIRM_LACK_RESOURCE_DSC"), [this] { goShop(); });
}

void MainMenuScene::showNotEnoughGold() {
    showConfirmPopup(localText("Popup_Lang", "DSC_NOT_ENOUGH_GOLD_1"), [this] { goShop(); });
}

void MainMenuScene::showNotEnoughGem() {
    showConfirmPopup(localText("Popup_Lang", "DSC_NOT_ENOUGH_GEM_1"), [this] { goShop(); });
}

// Whatever is not gems is asked about as gold, so a lack of hearts or keys would show the gold
// text too.
void MainMenuScene::showNotEnough(int resource) {
    resource == Good::Gems ? showNotEnoughGem() : showNotEnoughGold();
}

void MainMenuScene::showChannelTessel() {
    Node* popup = openPopup({.layout = "Scene/ch_tessel.csb", .name = "chTesselPopup", .close = "Button_close"});
    setTextWithUI(popup, "Text_OFF_AIR", "Popup_Lang", "CHANNEL_OFF_AIR");
}

// True means that a popup is up whose callback changes the scene, false that there was nothing to
// tell. Maintenance is looked at first: if an update is needed as well, `needResUpdate` stays set
// for a later call.
bool MainMenuScene::checkServerState() {
    ServerState& server = *ServerState::getInstance();
    const auto tell = [this](const std::string& message, Scene* (*next)()) {
        // Runs after this method has returned, so `next` is held by value.
        showMsgPopup(message, [=, this] {
            stage().tutorial = false;
            change(next, fade(0.3f));
        });
        return true;
    };
    if (server.serviceState != ServerState::kInService) {
        server.serviceState = ServerState::kInService;
        return tell(localText("Error_popup_Lang", "DSC_MAINTENANCE_1"), createLogo);
    }
    if (!server.needResUpdate) return false;
    server.needResUpdate = false;
    return tell(localText("Popup_Lang", "POP_CDN_NEED"), createTitle);
}

/// What to try after the first, the second and the third defeat in the league. Each is told once.
void MainMenuScene::showLoseGuide() {
    struct Guide {
        const char *seen, *layout, *key;
        void (MainMenuScene::*go)();
    };
    static constexpr Guide kGuides[] = {
        {"isShowFirstLosePopup", "Layer/s_pop_lose_upgrade.csb", "DEFEAT_GUIDE_1", &MainMenuScene::goHeroes},
        {"isShowSecondLosePopup", "Layer/s_pop_lose_youtube.csb", "DEFEAT_GUIDE_2", &MainMenuScene::goHeroes},
        {"isShowThirdLosePopup", "Layer/s_pop_lose_adventure.csb", "DEFEAT_GUIDE_3", &MainMenuScene::goAdventure},
    };
    Settings& settings = Settings::main();
    // Counts from 0: one defeat gives index 0 and the first guide, three give index 2. With no
    // defeat the unsigned value wraps round to the greatest size_t, which the range check below
    // turns away.
    const size_t defeat = static_cast<size_t>(UserInfo::getInstance()->lose) - 1;
    if (!settings.getBool("ARENAFINISH")) return;
    // Taken down even if no guide follows, so one raised flag allows one try.
    settings.set("ARENAFINISH", false);
    if (defeat >= std::size(kGuides) || settings.getBool(kGuides[defeat].seen)) return;
    const Guide& guide = kGuides[defeat];
    settings.set(guide.seen, true);
    settings.flush();
    Node* popup = openPopup({.layout = guide.layout, .name = "LoseUpgradePopup"});
    setTextWithUI(popup, "Text_pop_message", "Popup_Lang", guide.key);
    setLabels(popup, "Common_Lang", {{"f_Text_OK", "GO"}, {"f_Text_CANCEL", "CANCEL"}});
    // The table is static, so the reference to `guide` still holds when the button is tapped.
    bind(popup, {{"Button_ok", [this, &guide] { (this->*guide.go)(); }}});
    bindPresent(popup, {{"Button_youtube", [] { openUrl(Row("Youtube_link", "HOW_TO_WIN_1").s("URL")); }}});
}

}  // namespace RV
