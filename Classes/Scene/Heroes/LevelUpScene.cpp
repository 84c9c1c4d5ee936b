/*
 * Draws the level, name and title of a celebration, with its sounds and the running piece count,
 * and then waits for a touch.
 */
#include "Classes/Scene/Heroes/LevelUpScene.h"

#include "Classes/Util/Phrases.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Text.h"

namespace RV {

Node* LevelUpScene::showLevel(int level, const std::string& name, const std::string& title, const PieceCount& pieces) {
    playBgm("BGM/bgm_main.mp3");
    playFx("SE/show_levelup.mp3");
    Node* page = addScreen("Scene/show_hero_level_up.csb");
    setTextOfChildNode(page, "nl_Text_level", levelText(level));
    setTextOfChildNode(page, "Text_HERO_NAME_1", name);
    showTitle(page, "Show_Lang", title);
    if (page) page->run(runPieces(page, pieces), "updatePiece");
    return page;
}

void LevelUpScene::onShown() {
    // Accepts a touch wherever it begins, but leaves only when it ends, by the same way as the
    // back button.
    listen({.began = [](const Touch&) { return true; }, .ended = [this](const Touch&) { onBackBtn(); }});
}

}  // namespace RV
