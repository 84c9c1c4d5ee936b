#include "Classes/InGame/Rules/TutorialPracticeAILogic.h"

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"

namespace RV {

void TutorialPracticeAILogic::onDefeat() {
    end();
    playBgm("BGM/ui_defeat_sound.mp3");
    playFx("SE/fail_voice_sigh_01.mp3");
    battleView().onDefeat();
}

void TutorialPracticeAILogic::onVictory() {
    playBgm("BGM/ui_win_sound.mp3");
    playFx("SE/win_voice_kiss.mp3");
    addClearScore();
    battleView().battleOver({});
    for (BlockBase* unit : teams().getPlayerTeamUnits()) unit->win();
}

}  // namespace RV
