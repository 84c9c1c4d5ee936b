/*
 * Keeps the graphic option in the settings and turns it into the pixel format for textures.
 * Setting it stores the value, derives the format, then purges the textures already loaded, which
 * still have the old one.
 */
#include "Classes/Util/GraphicOption.h"

#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Picker.h"
#include "Classes/Util/Popup.h"
#include "engine/system/Settings.h"

namespace RV::UISupport {

namespace {

constexpr const char* kSetting = "GRAPHIC_OPTION";

}  // namespace

int getGraphicOption() {
    // Zero means nothing was chosen yet. The setter stores Low before it comes back here through
    // initGraphicOption, so this does not recurse further.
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
    std::vector<std::string> options;
    for (const char* key : {"GRAPHIC_VERY_LOW", "GRAPHIC_LOW", "GRAPHIC_HIGH"})
        options.push_back(localText("Setting_Lang", key));
    showPicker(parent, "GraphicOptionPopup", options, [callback](int place) {
        showLoadingBar();
        // Places count from 0 in the order of the list above, so place 2 gives High, which is 3.
        setGraphicOption(VeryLow + place);
        if (callback) callback();
    });
}

}  // namespace RV::UISupport
