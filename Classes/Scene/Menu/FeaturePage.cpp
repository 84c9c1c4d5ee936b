/*
 * Fills one page layout from a Feature record and, once it is on show, puts a notice with the same
 * text over it. The notice returns on each visit until its OK is stored.
 */
#include "Classes/Scene/Menu/FeaturePage.h"

#include "Classes/Scene/Scenes.h"
#include "engine/system/Settings.h"

namespace RV {

void FeaturePage::init() {
    Node* page = addScreen(feature_.screen);
    setLabels(page, "Popup_Lang", {{"Text_TITLE", feature_.title}, {"Text_DSC", feature_.text}});
    bind(page, {{"Button_close", [this] { change(createChallenge, TransitionMoveOutL(0.1f)); }}});
    initTopInfo();
}

void FeaturePage::onShown() {
    if (Settings::main().getBool(feature_.seen)) return;
    Node* popup = openPopup({.layout = feature_.notice, .name = feature_.name});
    setTextWithUI(popup, "Text_pop_message", "Popup_Lang", feature_.text);
    setLabels(popup, "Common_Lang", {{"f_Text_OK", "OK"}, {"f_Text_CANCEL", "CANCEL"}});
    bind(popup, {{"Button_ok", [this, popup] {
                      closePopup(popup, false, false);
                      // Only OK sets this, so closing the notice in another way brings it back
                      // next time.
                      Settings::main().set(feature_.seen, true);
                      Settings::main().flush();
                  }}});
}

}  // namespace RV
