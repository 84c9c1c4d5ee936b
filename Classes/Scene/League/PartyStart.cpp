/*
 * Takes a party of heroes into battle, against the AI or against an opponent who is still to be
 * found. Practice copies the slots of the party into a list, seeds the link, loads the training
 * and goes to the loading scene. The first match sets the tutorial mode and goes straight to
 * loading. In the team scene, practice and search go on only if no slot is empty.
 */
#include "Classes/Scene/League/PartyStart.h"

#include <ctime>

#include "Classes/Data/ShopLimits.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/League/TesselLeagueMakeTeamScene.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/Sound.h"
#include "engine/system/Settings.h"

namespace RV {

void startTesselLeagueAIMode(MainMenuScene& screen) {
    // A new player's first matches count.
    const Settings& settings = Settings::main();
    if (settings.getBool("SECONDMATCH") || settings.getBool("THIRDMATCH")) Http::Req::TesselLeague::battleBegin({});
    std::vector<int> party;
    // An empty slot goes in as 0, which is why startAIMode asks isPartyFull before it comes here.
    for (int slot = 1; slot <= stage().getBattleHeroCount(); ++slot)
        party.push_back(UserInfo::getCurrentPartySlot(slot));
    link().setSeed(static_cast<int>(std::time(nullptr)));  // tells one battle from another
    // The seed is read back from the link, so it has to be set before this call.
    loadTraining(party, link().getSeed());
    screen.goLoadingScene();
}

bool TesselLeagueMakeTeamScene::isPartyFull() {
    for (int slot = 1; slot <= slotCount_; ++slot) {
        // The first empty slot ends the loop, so several empty ones still give one popup.
        if (UserInfo::getCurrentPartySlot(slot) != 0) continue;
        makeNoticePopup(popupLayer, localText("Popup_Lang", "NOT_ENOUGH_HERO"), true, {});
        return false;
    }
    return true;
}

void TesselLeagueMakeTeamScene::searchStart() {
    playFx("SE/btn_normal.mp3");
    FireBase::sendEvent("ARENA_TRY");
    // isPartyFull runs only if the limit check has passed, so after a refusal there it opens no
    // popup.
    if (!UISupport::checkResLimit(popupLayer, {"gold", "gem"}) || !isPartyFull()) return;
    stage().mode = StageMode::League;
    teams().party.clear();  // the link takes the one that the settings name
    change(createSearching);
}

void TesselLeagueMakeTeamScene::startAIMode() {
    playFx("SE/btn_normal.mp3");
    if (isPartyFull()) startTesselLeagueAIMode(*this);
}

void TesselLeagueMakeTeamScene::startFirstAIMode() {
    playFx("SE/btn_normal.mp3");
    stage().tutorial = true;
    stage().mode = StageMode::TutorialBattle;
    Settings::main().set("TUTORIALSTEP", 8);
    change(createLoading, fade(0.3f));
}

}  // namespace RV
