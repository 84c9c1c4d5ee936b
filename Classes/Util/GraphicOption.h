#pragma once

#include "Classes/Util/Widgets.h"
#include "engine/view/Texture.h"

/// The player's choice between memory and colours.
namespace RV::UISupport {

enum GraphicOption { VeryLow = 1, Low = 2, High = 3 };

int getGraphicOption();
void setGraphicOption(int option);
/// Sets the colour depth of textures loaded from now on.
void initGraphicOption();

// Around the loading of a sheet that has a depth of its own under the low option.
void setPixelFormatBegin(PixelFormat format);
void setPixelFormatEnd();

/// The popup stays until the caller closes it or changes the scene.
void showGraphicOptionPopup(Node* parent, const Callback& callback);

}  // namespace RV::UISupport
