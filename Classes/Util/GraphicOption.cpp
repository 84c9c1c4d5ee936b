#include "Classes/Util/GraphicOption.h"

#include "Classes/Util/Button.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Timeline.h"
#include "engine/system/Settings.h"

namespace RV::UISupport {

namespace {

constexpr const char* kSetting = "GRAPHIC_OPTION";

Node* makeRow(const char* key, ScrollView* view, const Callback& onTap) {
    Node* row = playCSNode("Node/s_pop_temp_detail.csb", true);
    setTextWithUI(row, "f_Text_list", "Setting_Lang", key);
    setChildSwallow(row, "btn_list_detail", false);
    hideChildNode(row, "icon_tropy_s_4");
    hideChildNode(row, "btn_tesselleague_invited_game_5");
    Button2* button = Button2::create(row, onTap);
    if (button) button->setUIScrollView(view);
    return button;
}

}  // namespace

int getGraphicOption() {
    if (Settings::main().getInt(kSetting) == 0) setGraphicOption(Low);
    return Settings::main().getInt(kSetting);
}

void setGraphicOption(int option) {
    Settings::main().set(kSetting, option);
    initGraphicOption();
    Textures::main().purge();
    Settings::main().flush();
}

void initGraphicOption() {
    Textures::main().format = getGraphicOption() == VeryLow ? PixelFormat::RGBA4444 : PixelFormat::RGBA8888;
}

void setPixelFormatBegin(PixelFormat format) {
    if (getGraphicOption() == Low) Textures::main().format = format;
}

void setPixelFormatEnd() {
    setPixelFormatBegin(PixelFormat::RGBA8888);
}

void showGraphicOptionPopup(Node* parent, const Callback& callback) {
    Node* popup = openPopup(
        parent, {.layout = "Layer/s_pop_temp_guild.csb", .name = "GraphicOptionPopup", .close = "Button_close_back"});
    for (const char* emblem : {"emblem_004_2", "emblem_004_2_0", "emblem_004_2_0_0", "emblem_004_2_0_0_0",
                               "emblem_004_2_0_0_0_0", "FileNode_1"}) {
        if (Node* child = getChild(popup, emblem)) child->remove();
    }
    auto* view = find<ScrollView>(popup, "ScrollView_1");
    if (!view) return;
    std::vector<Node*> rows;
    for (const char* key : {"GRAPHIC_VERY_LOW", "GRAPHIC_LOW", "GRAPHIC_HIGH"}) {
        const int option = static_cast<int>(rows.size()) + VeryLow;
        rows.push_back(makeRow(key, view, [=] {
            showLoadingBar(0.63f);
            setGraphicOption(option);
            if (callback) callback();
        }));
    }
    layoutRows(view, rows);
    view->jumpToTop();
}

}  // namespace RV::UISupport
