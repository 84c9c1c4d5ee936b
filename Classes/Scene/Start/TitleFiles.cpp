/*
 * Brings the game's files up to date during the title and shows how far it has got. The updater
 * reports its state through a callback, which sets the text or opens a popup, while a coroutine
 * polls its progress for the bar. Larger downloads wait for the player's consent, and the free
 * space is checked before they go on.
 */
#include "Classes/Net/ResourceDocu.h"
#include "Classes/Scene/Languages.h"
#include "Classes/Scene/Start/TitleScene.h"
#include "Classes/Scene/Tables.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"

namespace RV {

namespace {

constexpr float kSmallDownload = 1;  // in megabytes

ResourceDocu& files() {
    return *ResourceDocu::getInstance();
}

}  // namespace

void TitleScene::getResource() {
    updateProgressBar(0);
    files().setStateCallback(whileOnScreen(this, [this] { updateState(); }));
    files().update(whileOnScreen(this, [this] {
        // Only if something was downloaded can the tables have changed; they are then read again,
        // and the language is chosen anew from them.
        if (files().totalMB > 0) {
            loadTables();
            chooseLanguage();
        }
        say("Loading_Lang", "DSC_GAME_DOWN_COMPLETE");
        next();
    }));
    run(watchFiles(), "update");
}

Act TitleScene::watchFiles() {
    for (; !files().isDone; co_await wait(0.15f)) updateProgressBar(files().rate);
    // Reset before the callback runs, so that a later update doesn't find itself finished already.
    files().isDone = false;
    // The rate is read only every 0.15 seconds, so the loop can miss the end; this fills the bar.
    updateProgressBar(1);
    files().callback();
}

void TitleScene::updateState() {
    using State = ResourceDocu::State;
    switch (files().state()) {
        case State::Downloading:
            return say("Loading_Lang", "DSC_GAME_RESOURCE_DOWN");
        case State::Unpacking:
            showProgressBar(true);
            return say("Loading_Lang", "DSC_GAME_UNZIPING");
        case State::AsksForFirst:
            return askForDownload("POP_DOWNLOAD_CDN_1");
        case State::AsksForPatch:
            return askForDownload("POP_DOWNLOAD_CDN_2");
        case State::NoSpace:
            halt();
            // Closing the message checks again, so the player can free some space and carry on
            // from here.
            return showMsgPopup(localText("Login_Lang", "POP_NO_STORAGE_1"), [this] { checkRemainSpace(); });
        case State::Finished:
            return;
    }
}

void TitleScene::askForDownload(const char* reason) {
    const auto agree = [this] {
        files().isAgreed = true;
        checkRemainSpace();
    };
    // 0.4 megabytes are fetched without asking, while 1 megabyte or more needs a yes. Both ways
    // set isAgreed, which also lets the bar appear.
    if (files().totalMB < kSmallDownload) return agree();
    halt();
    Node* popup = openPopup({.layout = "Layer/s_pop_cdn_1.csb"});
    setTextOfChildNode(popup, "nl_Text_user_level",
                       formatText(localText("Login_Lang", "DOWNLOAD_SIZE"), {files().totalMB}));
    setLabels(popup, "Login_Lang", {{"Text_GC_DSC_1", reason}, {"Text_GC_DSC_2", "WIFI_CHECK_1"}});
    setTextWithUI(popup, "f_Text_OK", "Common_Lang", "OK");
    closePopup(popup, "Button_ok", true, agree, true);
}

/// The pause shows that something happens, also when the answer is the same.
void TitleScene::checkRemainSpace() {
    goOn([this] { run(after(0.5f, [] { files().checkRemainSpace(); }), "check space"); });
}

// Takes a rate from 0 to 1, so 0.256 is shown as "25.6%". Before consent the values are set
// without making the bar visible.
void TitleScene::updateProgressBar(float rate) {
    if (files().isAgreed) showProgressBar(true);
    setChildGaugeRate(page_, "guage_cdn_1_1", rate);
    setTextOfChildNode(page_, "nl_Text_count", format("%.1f%%", rate * 100));
}

void TitleScene::showProgressBar(bool visible) {
    for (const char* part : {"guage_cdn_1_bg_2", "guage_cdn_1_1", "guage_cdn_1_light_3", "nl_Text_count"})
        setChildVisible(page_, part, visible);
}

}  // namespace RV
