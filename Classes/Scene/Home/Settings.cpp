/*
 * Builds the settings popup with its three tabs and carries out what the option tab offers:
 * switches, account link, name, gift code, language, graphics and service pages. openSettingTab
 * opens the layout of a tab and binds the tab buttons, and the caller fills in the rest. State
 * lives mainly in the Settings store, which is written first and then read back to draw, so a
 * changed link is shown by calling goOption again. A new language, name or graphic option goes
 * back to the main scene, which builds its texts anew.
 */
#include "Classes/Scene/Home/Settings.h"

#include "Classes/Data/SeasonInfo.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/Native.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Home/Notices.h"
#include "Classes/Scene/Languages.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/GraphicOption.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Picker.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/UIPopups.h"
#include "engine/system/Audio.h"
#include "engine/system/Host.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

// --- switches ---

struct Switch {
    // The stored value says "off", so true shows the off picture and is what apply receives.
    const char *button, *setting;  // which is true when it is off
    void (*apply)(bool isOff);
};
// Music is paused or started again on the spot. Effects only need stopping, as later ones start by
// themselves, and for push messages storing the choice is all that happens here.
constexpr Switch kSwitches[] = {
    {"Button_bgm", "BGMPAUSE", [](bool isOff) { isOff ? pauseBgm() : playBgm("BGM/bgm_main.mp3"); }},
    {"Button_sfx", "FXPAUSE",
     [](bool isOff) {
         if (isOff) stopFx();
     }},
    {"Button_push", "PUSHPAUSE", [](bool) {}},
};

// Reads the setting afresh, so it must run after a change has been stored. A layout without the
// button is passed over.
void drawSwitch(Node* popup, const Switch& option) {
    auto* button = find<engine::Button>(popup, option.button);
    if (!button) return;
    const char* picture = Settings::main().getBool(option.setting) ? "GUI_resource/btn_common/btn_g_13_off.png"
                                                                   : "GUI_resource/btn_common/btn_g_13.png";
    button->setPictures(Textures::main().load(picture), nullptr, nullptr);
}

void bindSwitches(Node* popup) {
    for (const Switch& option : kSwitches) {
        drawSwitch(popup, option);
        // Holding option by reference works because kSwitches is static data that outlives the
        // popup. The new value is stored and flushed before it is applied and drawn; drawSwitch
        // would show the old state if it came first.
        setCallbackOfUIButton(popup, option.button, [popup, &option] {
            const bool isOff = !Settings::main().getBool(option.setting);
            Settings::main().set(option.setting, isOff);
            Settings::main().flush();
            option.apply(isOff);
            drawSwitch(popup, option);
        });
    }
}

// --- the account with the platform ---

bool isLinked() {
    return Settings::main().getInt("GAMECENTER") != 0 && Settings::main().getInt("DISCONNECTGOOGLEPLAY") == 0;
}

// Nothing happens until the player confirms. The setting is changed before goOption, since that
// page asks isLinked which button and label to show.
void signOut(MainMenuScene& screen) {
    screen.showConfirmPopup(localText("Setting_Lang", "POP_SIGNOUT_GOOGLE_1"), [&screen] {
        Native::disconnectGooglePlay({});
        Settings::main().set("DISCONNECTGOOGLEPLAY", 1);
        goOption(screen);
    });
}

void link(MainMenuScene& screen) {
    const auto done = [&screen] {
        Settings::main().set("DISCONNECTGOOGLEPLAY", 0);
        goOption(screen);
    };
    // The platform's sign-in may end after the player has left, so whileOnScreen ties the callback
    // to this screen. Any code but 0 ends the attempt with nothing sent or changed.
    const auto send = whileOnScreen(&screen, [=, &screen](int code, const std::string& playerId) {
        if (code == 0) Http::Req::Account::setGooglePlayId(playerId, screen.then(done, done));
    });
    // A player who is connected already skips the sign-in: send gets code 0 and the known id, and
    // goes the same way as a fresh connection.
    Native::isConnectedGooglePlay() ? send(0, Native::getGooglePlayId()) : Native::connectGooglePlay(send);
}

// --- name and codes ---

/// A line that is typed into a popup of its own and shown in a label, which keeps what it says when nothing was typed.
void typeInto(MainMenuScene& screen, Weak<Node> popup, const char* label, int most) {
    const auto show = [=](const std::string& text) {
        if (!text.empty()) setTextOfChildNode(popup, label, text);
    };
    UISupport::showInputPopup(screen.popupLayer, "", show, most);
}

void showChangeNick(MainMenuScene& screen) {
    Node* popup = screen.openPopup({.layout = "Layer/s_pop_change_name.csb", .name = "changeNick"});
    setLabels(popup, "Setting_Lang",
              {{"Text_CHANGE_NAME", "CHANGE_NICK_NAME"}, {"Text_pop_message", "CAUTION_CHANGE_NICKNAME"}});
    setLabels(popup, "Common_Lang", {{"f_Text_OK", "OK"}, {"f_Text_CANCEL", "CANCEL"}});
    setTextWithUI(popup, "Text_input", "Login_Lang", "POP_8CHARACTER");
    // Taken after the localized text is set, so it is exactly what the label shows while nothing
    // has been typed.
    const std::string hint = getChildStr(popup, "Text_input");
    bind(popup, {{"Button_2", [=, &screen] { typeInto(screen, popup, "Text_input", kLongestName); }},
                 {"Button_ok", [=, &screen] {
                      const std::string nick = getChildStr(popup, "Text_input");
                      // Pressing OK straight away finds the hint still in the label, which counts
                      // as no name, and the popup stays open without a request.
                      if (nick.empty() || nick == hint) return;
                      Http::Req::Account::changeNick(nick, screen.then([&screen] { screen.goTesselLeagueMain(); }));
                  }}});
}

void bindCode(MainMenuScene& screen, Node* popup) {
    constexpr int kLongest = 30;
    // The season data says whether codes can be entered. If not, all parts of the input are hidden
    // together, though their texts and callbacks are still set.
    const bool isOffered = SeasonInfo::getInstance()->useCode;
    for (const char* part : {"f_Text_INPUT_CODE", "f_Text_INPUT", "Button_7", "Button_code_confirm",
                             "f_Text_CODE_CONFIRM", "bullet_ui_1_25_0_0_0_0_1"}) {
        setChildVisible(popup, part, isOffered);
    }
    setTextWithUI(popup, "f_Text_INPUT_CODE", "Setting_Lang", "INPUT_EVENT_CODE_1");
    setTextWithUI(popup, "f_Text_CODE_CONFIRM", "Common_Lang", "CONFIRM");
    bind(popup, {{"Button_7", [=, &screen] { typeInto(screen, popup, "f_Text_INPUT", kLongest); }},
                 {"Button_code_confirm", [=, &screen] {
                      const std::string code = getChildStr(popup, "f_Text_INPUT");
                      if (code.empty()) return;
                      Http::Req::Giftbox::getCodeGift(code, screen.then([&screen] {
                          // The gift is counted here at once, without asking the server for the
                          // gift list again.
                          ++UserInfo::getInstance()->giftCount;
                          screen.showMsgPopup(localText("Error_popup_Lang", "POP_GET_CODE_GIFT_1"), {});
                      }));
                  }}});
}

// --- the rest ---

/// Each language names itself.
void showLanguagePopup(MainMenuScene& screen) {
    const std::vector<std::string> codes = offeredLanguages();
    std::vector<std::string> names;
    for (const std::string& code : codes) names.push_back(localText("Setting_Lang", code));
    // The picker answers with a position, so names and codes must keep the same order. The codes
    // are copied into the callback because it runs after this function has returned.
    showPicker(screen.popupLayer, "LanguagePopup", names, [=, &screen](size_t place) {
        Settings::main().set("LanguageCode", codes[place]);
        Settings::main().flush();
        // The code is stored before the language is chosen, and the main scene comes last so that
        // it is built with the new texts.
        chooseLanguage();
        screen.goTesselLeagueMain();
    });
}

// The stage is marked as a tutorial and the four steps are set to 1 before the loading scene takes
// over.
void viewTutorial(MainMenuScene& screen) {
    stage().tutorial = true;
    stage().mode = StageMode::Tutorial;
    for (const char* step : {"TUTO_EXIT", "TUTORIAL_HERO", "TUTORIAL_MAIN_PAGE", "TUTORIALSTEP"})
        Settings::main().set(step, 1);
    screen.goLoadingScene();
}

/// The pages of whoever runs the game. Without an address there are none.
void bindServicePages(Node* popup) {
    const std::string address = Settings::main().getText("SERVICE_URL");
    for (const auto& [button, path] :
         {std::pair("Button_policy", "/terms-of-service/"), std::pair("Button_privacy", "/privacy-policy/"),
          std::pair("Button_help", "/help-guide/")}) {
        // Each callback keeps its own finished address. The paths begin with a slash, so the
        // stored address should end without one.
        setCallbackOfUIButton(popup, button, [page = address + path] { openUrl(page); });
        if (address.empty()) setChildDisabled(popup, button);
    }
}

void copySupportCode(MainMenuScene& screen) {
    // A host may offer no way to copy text, in which case copyText is empty and must not be
    // called.
    if (Host::main().copyText) Host::main().copyText(UserInfo::getInstance()->csCode);
    screen.showMsgPopup(localText("Popup_Lang", "DSC_CSCODE_COPY"), {});
}

}  // namespace

// The tab number goes straight into the layout's name: 2 loads "Scene/setting_2.csb". All tabs
// share one popup name and the same labels and tab buttons; what is particular to a tab is left to
// the caller, who gets the popup back.
Node* openSettingTab(MainMenuScene& screen, int tab, bool sound) {
    Node* popup = screen.openPopup({.layout = format("Scene/setting_%d.csb", tab),
                                    .name = "settingPopup",
                                    .close = "Button_close",
                                    .sound = sound});
    setLabels(popup, "Setting_Lang",
              {{"Text_SETTING", "SETTING", 420, true},
               {"f_Text_SETTING_1", "SETTING", 157},
               {"f_Text_PROFILE\n", "PROFILE"},
               {"f_Text_MORE_VIEW\n", "MORE_VIEW"}});
    bind(popup, {{"Button_tab_setting", [&screen] { goOption(screen); }},
                 {"Button_tab_profile", [&screen] { showSettingPopup2(screen); }},
                 {"Button_tab_more", [&screen] { showSettingPopup3(screen); }}});
    return popup;
}

void goOption(MainMenuScene& screen) {
    Node* popup = openSettingTab(screen, 1);
    // Indexed by the distance from VeryLow, so it must follow the order of the graphic options:
    // VeryLow is 0 and the highest one covered here is 2.
    constexpr const char* kQualities[] = {"GRAPHIC_VERY_LOW", "GRAPHIC_LOW", "GRAPHIC_HIGH"};
    setLabels(popup, "Setting_Lang",
              {{"f_Text_BGM\n", "BGM"},
               {"f_Text_SFX", "SFX"},
               {"f_Text_PUSH_MESSAGE\n", "PUSH_MESSAGE"},
               {"f_Text_LANGUAGE\n", "LANGUAGE"},
               {"f_Text_CHANGE_NICK_NAME\n", "CHANGE_NICK_NAME"},
               {"f_Text_HELP_SUPPORT\n", "HELP_SUPPORT"},
               {"f_Text_PRIVACY\n", "PRIVACY"},
               {"f_Text_TERMS_SERVICE\n", "TERMS_SERVICE", 212},
               {"f_Text_GAME_GUIDE\n", "GAME_GUIDE"},
               {"f_Text_CS_CODE_COPY", "CS_CODE_COPY"},
               {"f_Text_VIEW_TUTORIAL_AGAIN", "VIEW_TUTORIAL_AGAIN"},
               {"f_Text_GRAPHIC", "GRAPHIC_QUALITY"},
               {"Text_GRAPHIC", kQualities[UISupport::getGraphicOption() - UISupport::VeryLow]},
               {"f_Text_LINK_DEVICE\n", isLinked() ? "LINK_DEVICE" : "MAKE_LINK"}});
    setTextWithUI(popup, "f_Text_FACEBOOK", "Common_Lang", "FACEBOOK");
    setTextOfChildNode(popup, "Text_CS_CODE",
                       formatText(localText("Setting_Lang", "CS_CODE"), {UserInfo::getInstance()->csCode}));
    setTextOfChildNode(popup, "Text_KOREAN", JsonTable::getInstance()->getLocalCodeName());
    // Exactly one of the two buttons shows, and the names run against what they do:
    // "Button_device_link" appears when linked and signs out, "Button_device_separate" appears
    // when not linked and starts the link.
    setChildVisible(popup, "Button_device_link", isLinked());
    setChildVisible(popup, "Button_device_separate", !isLinked());
    hideChildNode(popup, "icon_connect_2_2");
    // Without a sign-in on this host the button that starts the link is disabled.
    if (!Host::main().signIn) setChildDisabled(popup, "Button_device_separate");
    bindSwitches(popup);
    bindCode(screen, popup);
    bindServicePages(popup);
    bind(popup, {{"Button_localization", [&screen] { showLanguagePopup(screen); }},
                 {"Button_graphic",
                  [&screen] {
                      UISupport::showGraphicOptionPopup(screen.popupLayer, [&screen] { screen.goTesselLeagueMain(); });
                  }},
                 {"Button_device_separate", [&screen] { link(screen); }},
                 {"Button_device_link", [&screen] { signOut(screen); }},
                 {"Button_change_nick", [&screen] { showChangeNick(screen); }},
                 {"Button_copy_cs_code", [&screen] { copySupportCode(screen); }},
                 {"Button_view_tutorial", [&screen] { viewTutorial(screen); }}});
}

// This tab uses only the news list of its layout, so the other controls are hidden. The rows
// appear later, when the server has answered.
void showSettingPopup3(MainMenuScene& screen) {
    Node* popup = openSettingTab(screen, 3);
    for (const char* unused : {"Button_get_map", "Button_get_data", "Button_go_facebook", "Button_id_input",
                               "f_Text_MOVE", "f_Text_get_data", "f_Text_get_map", "Text_Field_id"}) {
        hideChildNode(popup, unused);
    }
    showNoticeList(screen, popup, NoticeSource::All);
}

}  // namespace RV
