#pragma once

#include "Classes/Scene/Menu/MainMenuScene.h"

namespace RV {

/// Where the news on show come from.
enum class NoticeSource { Current, All };

/// Lists the news in a popup's "ScrollView_1", once the server has sent them.
void showNoticeList(MainMenuScene& screen, Node* popup, NoticeSource source);

}  // namespace RV
