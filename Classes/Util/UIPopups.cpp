/*
 * Opens the shared popups and ties their buttons to callbacks. The plain messages go through one
 * helper and differ in layout, in the word on the button and in whether a tap beside them closes
 * them. The terms popup keeps its answers in the settings, and the tutorial popup is a chain in
 * which the end of one animation starts the next step. The mark of a bad connection is found again
 * by its name on the running scene, so no pointer to it is held.
 */
#include "Classes/Util/UIPopups.h"

#include <algorithm>

#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "engine/scene/Director.h"
#include "engine/system/Host.h"
#include "engine/system/Settings.h"

namespace RV::UISupport {

namespace {

constexpr const char* kBadWifi = "fx_splash_wifi";

// Hooks the callback to Button_ok. Without `closeBack` the popup is opened with an empty
// alsoClose, so the area beside it is not named as a way to close.
Node* showMessage(Node* parent, const char* layout, const std::string& message, const char* okKey,
                  const Callback& callback, bool closeBack) {
    Node* popup = openPopup(
        parent, {.layout = layout, .name = "ConfirmPopup", .alsoClose = closeBack ? "Button_close_back" : ""});
    setTextOfChildNode(popup, "Text_pop_message", message);
    setTextWithUI(popup, "f_Text_OK", "Common_Lang", okKey);
    closePopup(popup, "Button_ok", true, callback, true);
    return popup;
}

struct Term {
    const char *box, *setting, *text;
};
// The last column is a prefix: "1" is added for the text shown once agreed, "2" for the one shown
// until then.
constexpr Term kTerms[] = {{"CheckBox_1", "TERMS_AGREE", "Text_terms_service_"},
                           {"CheckBox_2", "PRIVACY_AGREE", "Text_privacy_policy_"}};

void agree(Node* popup, const Term& term, bool agreed) {
    Settings::main().set(term.setting, agreed);
    setChildVisible(popup, term.text + std::string("1"), agreed);
    setChildVisible(popup, term.text + std::string("2"), !agreed);
}

// Reads the settings and not the boxes, so agree() must have stored the latest tick before this is
// asked.
bool isAllAgreed() {
    return std::all_of(std::begin(kTerms), std::end(kTerms),
                       [](const Term& term) { return Settings::main().getBool(term.setting); });
}

void showArrow(Node* popup, const TutoPopup& tuto) {
    Node* target = getChild(popup, tuto.arrowTarget);
    if (tuto.goalArrow) {
        playChildCSNode(target, "FileNode_1", "Ingame_Node/fx_goal_arrow.csb", true);
    } else {
        playChildCSNode(target, "tuto_arrow_1", "Node/tuto_guide_arrow_1.csb", true);
    }
}

}  // namespace

void showConfirmPopup(Node* parent, const std::string& message, const Callback& callback) {
    // The callback belongs to OK alone; cancelling gets only its text here.
    Node* popup = showMessage(parent, "Layer/s_pop_confirm_2.csb", message, "OK", callback, true);
    setTextWithUI(popup, "f_Text_CANCEL", "Common_Lang", "CANCEL");
}

void showMsgPopup(Node* parent, const std::string& message, const Callback& callback, bool closeBack) {
    showMessage(parent, "Layer/s_pop_confirm_1.csb", message, "OK", callback, closeBack);
}

void showMovePopup(Node* parent, const std::string& message, const Callback& callback, bool closeBack) {
    showMessage(parent, "Layer/s_pop_confirm_1.csb", message, "GO", callback, closeBack);
}

void showDownloadMsgPopup(Node* parent, const std::string& message, const Callback& callback, bool closeBack) {
    showMessage(parent, "Layer/s_pop_confirm_3.csb", message, "OK", callback, closeBack);
}

std::string errorText(int code) {
    // A code that the table lacks gets the text of Refusal::Unknown, so a code new to the table
    // still shows a message.
    const bool isKnown = JsonTable::getInstance()->isKeyExist("OS_error_Lang", code);
    return localText("OS_error_Lang", isKnown ? code : Refusal::Unknown);
}

void showErrorPopup(Node* parent, int code, const Callback& callback) {
    Node* popup = makeNoticePopup(parent, errorText(code), true, callback);
    closePopup(popup, "Button_close_back", true, {}, true);
}

void showTermsAgree(Node* parent, bool closes, const Callback& callback) {
    Node* popup = openPopup(parent, {.layout = "Layer/pop_banner_terms_kr.csb", .name = "showTermsAgree"});
    if (!popup) return;
    for (const Term& term : kTerms) {
        // Both terms start as refused, even if an earlier popup stored a yes. Otherwise a single
        // tick could count as agreement to both.
        agree(popup, term, false);
        auto* box = find<CheckBox>(popup, term.box);
        if (!box) continue;
        box->selected = false;
        // The copy capture takes the term itself, not the loop's reference, so the handler can run
        // long after the loop.
        box->onChange = [=](bool agreed) {
            agree(popup, term, agreed);
            // Reached on every change of a box. The first tick and any untick end here; only the
            // tick that completes the set goes on, in whichever order the boxes were ticked.
            if (!isAllAgreed()) return;
            Settings::main().flush();
            if (closes) {
                closePopup(popup, true, true);
            } else {
                removeAllListeners(Director::main().runningScene());
            }
            if (callback) callback();
        };
    }
}

Node* showTutoPopup(Node* parent, const TutoPopup& tuto, const Callback& callback) {
    if (!parent) return nullptr;
    Node* holder = parent->add(make());
    addBlackLayer(holder, 0, {}, tuto.dim);
    const Layout layout = Layouts::main().load(tuto.layout);
    // Without its art it can still be tapped away.
    Node* popup = holder->add(layout.root ? layout.root : make());
    popup->name = "popup";
    centre(popup);
    // The arrow waits for the end of the first animation. A tap before that starts the closing
    // animation on the same node, which replaces this one along with its callback, so no arrow
    // appears.
    playAni(popup, layout.timeline, tuto.inAnimation, [=] { showArrow(popup, tuto); });

    // An undimmed layer, added after the popup so that it takes taps anywhere, on the popup too.
    Widget* screen = addBlackLayer(holder, 0, {}, 0);
    setCallback(screen, [=] {
        // Switched off at the first tap, or a second one would restart the closing animation.
        screen->enabled = false;
        playFx("SE/btn_normal.mp3");
        playAni(popup, layout.timeline, tuto.outAnimation, [=] {
            // The delay runs on the parent because the holder is removed right after, and an act
            // on the holder would go with it.
            if (callback) parent->run(after(tuto.delay, callback));
            holder->remove();
        });
    });
    return holder;
}

void showBadWifi() {
    Scene* scene = Director::main().runningScene();
    // The name keeps it to one mark for a scene, however often the connection is reported bad.
    if (!scene || scene->child(kBadWifi)) return;
    coverScreen(scene, "Node/fx_splash_wifi.csb", kShade, 100)->name = kBadWifi;
}

void hideBadWifi() {
    // Looks only at the scene that runs now, and does nothing if that has no mark.
    Scene* scene = Director::main().runningScene();
    Node* mark = scene ? scene->child(kBadWifi) : nullptr;
    if (mark) mark->remove();
}

bool hasReviewPage() {
    // openUrl is a function that a host may leave empty, so it is tested before openReveiwPage()
    // calls it.
    return Host::main().openUrl && !Settings::main().getText("STORE_URL").empty();
}

void openReveiwPage() {
    if (hasReviewPage()) Host::main().openUrl(Settings::main().getText("STORE_URL"));
}

}  // namespace RV::UISupport
