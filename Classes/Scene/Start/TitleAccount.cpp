/*
 * Finds out which account the player has and where the start of the game leads from there. Without
 * an account, the platform's player id is used to look for an earlier one, which can be loaded or
 * given up for a new start; if there is none, the tutorial begins. With an account, the steps are
 * login, linking to the platform and agreement to the terms. A step that is done calls next(), and
 * one that has to wait for the player calls halt() first. Most of the state is in the settings,
 * which outlast the scene.
 */
#include "Classes/Data/PromotionInfo.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/Native.h"
#include "Classes/Scene/Menu/BackStack.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Start/TitleScene.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Text.h"
#include "engine/system/Host.h"

namespace RV {

namespace {

using Http::Req::Account::getByGooglePlayId;
using Http::Req::Account::setGooglePlayId;

Settings& settings() {
    return Settings::main();
}

}  // namespace

/// A player without an account may have one with the platform.
void TitleScene::checkGamecenter() {
    // When already signed in, the id is at hand and no sign-in is asked for. Otherwise a refused
    // or failed sign-in isn't an error: the player just starts without an earlier account.
    if (Native::isConnectedGooglePlay()) return restore(Native::getGooglePlayId());
    Native::connectGooglePlay(whileOnScreen(
        this, [this](int code, const std::string& playerId) { code == 0 ? restore(playerId) : goTutorial(); }));
}

void TitleScene::restore(const std::string& playerId) {
    // Three outcomes have to be kept apart. Code 0 means that an account was found. No answer says
    // nothing about whether there is one, so the start stops here. Any other code is taken as "no
    // account", and the error popup is closed because this is normal for a new player.
    getByGooglePlayId(playerId, whileOnScreen(this, [this](int code, const JSON::Value& found) {
                          if (code == 0)
                              return showRecoveryPopup(JSON::getInt(found, "level"), JSON::getStr(found, "nick"));
                          if (code == Http::kNoAnswer)
                              return halt();             // a new account would take the place of the old one
                          Http::Res::closeErrorPopup();  // there is none
                          goTutorial();
                      }));
}

/// Has to be answered: the keys of the account that was found are already here.
void TitleScene::showRecoveryPopup(int level, const std::string& nick) {
    halt();
    Node* popup =
        openPopup({.layout = "Layer/s_pop_gamecenter_1.csb", .name = "ConfirmPopup", .close = {}, .alsoClose = {}});
    setTextOfChildNode(popup, "Text_nick_name", nick);
    setTextOfChildNode(popup, "nl_Text_user_level", levelText(level));
    setLabels(popup, "Login_Lang",
              {{"Text_GC_DSC_1", "POP_LOAD_YOUR_SAVEDATA_1"},
               {"Text_GC_DSC_2", "POP_LOAD_YOUR_SAVEDATA_2"},
               {"f_Text_LOAD_GC", "LOAD_DATA_1"},
               {"f_Text_NEW_GC", "START_NEW_DATA_1"}});
    // Clears the mark of the first training before going on, since goHome() would otherwise lead
    // the owner of an existing account into it.
    const auto load = [this] {
        settings().set("FIRST_TRAINING", false);  // may have begun here, without the account
        goOn([this] { next(); });
    };
    closePopup(popup, "Button_load_gc", true, load, true);
    closePopup(
        popup, "Button_new_gc", true, [this] { startAnew(); }, true);
}

void TitleScene::login() {
    Http::Req::Account::login(whileOnScreen(this, [this](int code, const JSON::Value&) {
        if (code == 0) return next();
        // Every failure stops the start, but only a missing account has a way out here: its error
        // popup gives way to the question whether to start anew. For other codes the popup stays.
        halt();
        if (code != Refusal::NoAccount) return;
        Http::Res::closeErrorPopup();
        showConfirmPopup(localText("Login_Lang", "POP_NO_ACCOUNT_1"), [this] { startAnew(); });
    }));
}

void TitleScene::startAnew() {
    // All that ties the device to the old account goes before the tutorial starts. If the keys
    // stayed, the new start would still carry the old account's identity.
    for (const char* key : {"USERKEY", "SECRETKEY", "GAMECENTER"}) settings().remove(key);
    settings().flush();
    goTutorial();
}

/// From the lesson that the player has got to. After the last one only the account is missing.
void TitleScene::goTutorial() {
    // With 4 lessons, steps 0 to 4 lead into the tutorial and step 5 leads to the nickname, where
    // the account is created.
    constexpr int kLessons = 4;
    const int step = settings().getInt("TUTORIALSTEP");
    if (step == 0) Native::fbLogEvent("NewUserLogoToTuto");
    for (const char* mark : {"TUTO_EXIT", "FIRST_TRAINING", "FIRSTMATCH", "SECONDMATCH", "THIRDMATCH"})
        settings().set(mark, true);
    const PromotionInfo& present = *PromotionInfo::getInstance();
    // The present is given once. The mark is set only if the tutorial really follows, so a player
    // at step 5, who goes to the nickname instead, doesn't use it up.
    const bool isGiven = present.tutorialPresent && !settings().getBool("TUTORIAL_PROMOTION");
    if (isGiven && step <= kLessons) settings().set("TUTORIAL_PROMOTION", true);
    settings().flush();
    hideLoadingBar();
    if (step > kLessons) return change(createNickname, fade(0.3f));

    stage().tutorial = true;
    if (!isGiven) return change(createLoading, fade(0.3f));
    RewardQueue::insertReward(present.tutorialPresentType, present.tutorialPresentValue);
    // The promotion screen is put on an emptied stack before the box opens, so that it is the only
    // screen to go back to from there.
    BackStack::clear();
    BackStack::push(createTutorialPromotion);
    change([] { return createBoxOpen(Box::EpicChest); }, fade(0.3f));
}

/// Players who could link their account with the platform, and have not, are warned once.
void TitleScene::connectGameCenter() {
    const bool isLinked = settings().getInt("GAMECENTER") == 1,
               isUnwanted = settings().getInt("DISCONNECTGOOGLEPLAY") == 1;
    if (isLinked || isUnwanted || !Host::main().signIn) return next();
    if (Native::isConnectedGooglePlay()) {
        // The result is ignored on purpose of the flow: a failed link doesn't hold up the start,
        // and GAMECENTER isn't set here.
        return setGooglePlayId(Native::getGooglePlayId(),
                               whileOnScreen(this, [this](int, const JSON::Value&) { next(); }));
    }
    if (settings().getBool("GAMECENTERWARNING")) return next();
    halt();
    Node* popup = openPopup({.layout = "Layer/s_pop_gamecenter_2.csb"});
    setLabels(popup, "Login_Lang", {{"Text_GC_DSC_1", "POP_LOGIN_GOOGLE_1"}, {"Text_GC_DSC_2", "POP_LOGIN_GOOGLE_2"}});
    setTextWithUI(popup, "f_Text_OK", "Common_Lang", "OK");
    const auto warned = [this] {
        // Set when the player presses OK, not when the popup opens, so a warning that was never
        // answered is shown again at the next start.
        settings().set("GAMECENTERWARNING", true);
        goOn([this] { next(); });
    };
    closePopup(popup, "Button_ok", true, warned, true);
}

void TitleScene::checkTermsAgree() {
    // Both agreements are needed; if either is missing, the terms are shown again.
    if (settings().getBool("TERMS_AGREE") && settings().getBool("PRIVACY_AGREE")) return next();
    halt();
    showTermsAgree([this] { next(); });
}

/// Who has not come to the end of the first training yet is led on there.
void TitleScene::goHome() {
    stage().tutorial = settings().getBool("FIRST_TRAINING");
    goTesselLeagueMain();
}

}  // namespace RV
