/*
 * Opens the question asked before a battle is left, and uses the same popup to offer sending a
 * result again.
 */
#include "Classes/Scene/Battle/LeavePopup.h"

#include "Classes/Util/Popup.h"

namespace RV {

Node* openLeavePopup(Node& layer, const std::string& layout, const std::string& text, const std::string& key) {
    openPopups().clear();
    Node* popup = openPopup(&layer, {.layout = "Layer/" + layout + ".csb", .name = layout});
    // The line break belongs to the node's name.
    setLabels(popup, "Popup_Lang", {{"f_Text_CONFIRM_STOP_1\n", "CONFIRM_STOP_1"}, {text, key}});
    setLabels(popup, "Common_Lang", {{"f_Text_OK", "OK"}, {"f_Text_CANCEL", "CANCEL"}});
    return popup;
}

void offerResultAgain(Node& layer, const Callback& again, const Callback& leave) {
    onceRead(&layer, [=, &layer] {
        // openLeavePopup clears whatever is open, so this waits again until nothing unread would
        // be lost.
        if (!openPopups().empty()) return offerResultAgain(layer, again, leave);  // there is more to read
        Node* popup = openLeavePopup(layer, "s_pop_result_not_sent", "Text_RESULT_NOT_SENT", "RESULT_NOT_SENT");
        setLabels(popup, "Common_Lang", {{"f_Text_OUT", "QUIT"}, {"f_Text_RETRY", "RETRY_2"}});
        // Both ways of closing try again; only Button_ok leaves.
        for (const char* button : {"Button_cancel", "Button_close_back"}) closePopup(popup, button, true, again, true);
        bind(popup, {{"Button_ok", leave}});
    });
}

}  // namespace RV
