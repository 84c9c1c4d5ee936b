#include "Classes/Scene/Guild/GuildPages.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Scenes.h"

// Screens that are not there yet. Their buttons do nothing.

namespace RV {

Scene* createChallenge() {
    return nullptr;
}
Scene* createGuildMain() {
    return nullptr;
}
Scene* createGuildSearch() {
    return nullptr;
}

void showGuildMemberInfoPopup(MainMenuScene&) {}
void showGuildInfoPopup(MainMenuScene&) {}

}  // namespace RV
