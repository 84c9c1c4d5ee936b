#include "Classes/Scene/Battle/LeavePopup.h"

#include "Classes/Util/Popup.h"

namespace RV {

Node* openLeavePopup(Node& layer, const std::string& layout, const std::string& text, const std::string& key) {
    openPopups().clear();
    Node* popup = openPopup(&layer, {.layout = "Layer/" + layout + ".csb", .name = layout});
    closePopup(popup, "Button_close_back", true, {}, true);
    setLabels(popup, "Popup_Lang", {{"f_Text_CONFIRM_STOP_1\n", "CONFIRM_STOP_1"}, {text, key}});
    setLabels(popup, "Common_Lang", {{"f_Text_OK", "OK"}, {"f_Text_CANCEL", "CANCEL"}});
    return popup;
}

}  // namespace RV
