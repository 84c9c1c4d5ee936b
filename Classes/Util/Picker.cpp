/*
 * Builds a popup with one tappable row for each text. openPopup supplies the frame and the
 * closing, each row is wrapped in a button that reports its place, and layoutRows arranges the
 * buttons in the scroll view.
 */
#include "Classes/Util/Picker.h"

#include "Classes/Util/Button.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Timeline.h"

namespace kx {

Node* showPicker(Node* parent, const std::string& name, const std::vector<std::string>& texts,
                 const std::function<void(int)>& choose, bool areTrophies) {
    // This button is also the default of `alsoClose`, so it ignores taps for the first 0.3
    // seconds.
    Node* popup =
        openPopup(parent, {.layout = "Layer/s_pop_temp_guild.csb", .name = name, .close = "Button_close_back"});
    // The same layout shows emblems.
    for (const char* emblem : {"emblem_004_2", "emblem_004_2_0", "emblem_004_2_0_0", "emblem_004_2_0_0_0",
                               "emblem_004_2_0_0_0_0", "FileNode_1"}) {
        hideChildNode(popup, emblem);
    }
    auto* view = find<ScrollView>(popup, "ScrollView_1");
    std::vector<Node*> rows;
    for (const std::string& text : texts) {
        Node* row = playCSNode("Node/s_pop_temp_detail.csb", true);
        setTextOfChildNode(row, "f_Text_list", text);
        setChildVisible(row, "icon_tropy_s_4", areTrophies);
        hideChildNode(row, "btn_tesselleague_invited_game_5");
        // The size is read before the row is pushed, so the first button gets 0 and the second 1.
        // It is captured by value because the list goes on growing.
        Button2* button = Button2::create(row, [choose, place = static_cast<int>(rows.size())] { choose(place); });
        if (!button) continue;
        button->setUIScrollView(view);
        rows.push_back(button);
    }
    layoutRows(view, rows);
    if (view) view->jumpToTop();
    return popup;
}

}  // namespace kx
