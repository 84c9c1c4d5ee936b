#include <ctime>

#include "Classes/Data/SpellInfoList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/LeagueSides.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Tutorial/TutorialScene.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/kxMath.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

/// The player's first three heroes against the same ones at their first level, each side with the first spell. The
/// field is that of the player's league, and the battle is over when three have fallen.
void setUpSpellBattle() {
    constexpr int kThreeHeroes = 2;
    stage().setBattleTypeByTierId(UserInfo::getInstance()->tierId);
    const std::string field = stage().getBattleMapName();
    stage().battleType = kThreeHeroes;
    setUpTraining({1, 2, 3});
    TeamInfo &ours = *teams().getPlayerTeamInfo(), &theirs = *teams().getTesselLeagueEnemyTeamInfo();
    Party party;
    for (const int id : {1, 2, 3}) {
        party.push_back(std::make_shared<HeroInfo>());
        party.back()->heroId = id;
        party.back()->owned = party.back()->unlocked = true;
    }
    theirs.benchHeroInfos.clear();
    fillSide(theirs, std::move(party));
    const SpellInfo* spell = SpellInfoList::getInstance()->get(1);
    giveSpell(ours, spell ? *spell : SpellInfo{.spellId = 1});
    giveSpell(theirs, {.spellId = 1, .level = 1});
    stage().load(field);
}

int storedStep() {
    return Settings::main().getInt("TUTORIALSTEP", 1);
}

}  // namespace

void loadTutorial() {
    const int step = storedStep();
    if (step == kFirstStageLesson) return;  // the map has loaded it
    setSeed(std::time(nullptr));
    stage().mode = lessonOf(step).mode;
    stage().isTesselLeague() ? setUpSpellBattle() : stage().load(format("stage/tutorial%d.json", step));
}

Scene* createTutorial() {
    auto* scene = make<Scene>();
    auto* battle = scene->add(make<TutorialScene>(storedStep()));
    battle->tag = 1;
    battle->init();
    return scene;
}

}  // namespace RV
