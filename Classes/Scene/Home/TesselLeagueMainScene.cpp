#include <ctime>

#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Scene/Scenes.h"

namespace RV {

Scene* createTesselLeagueMain() {
    return createTraining(stage().getBattleHeroCount(), stage().aiPlaysBoth, std::time(nullptr));
}

}  // namespace RV
