/*
 * Builds the scene from FeaturePage alone, handing it a Feature with the layouts, the popup's name
 * and the text keys, without any behaviour of its own.
 */
#include "Classes/Scene/Menu/FeaturePage.h"
#include "Classes/Scene/Scenes.h"

namespace RV {

Scene* createTeamHero() {
    return sceneOf<FeaturePage>(Feature{.screen = "Scene/team_hero.csb",
                                        .notice = "Layer/s_pop_temp_teamhero.csb",
                                        .name = "popupTeamHero",
                                        .seen = "TEAMHEROPOPUP",
                                        .title = "TEAM_HERO",
                                        .text = "DSC_TEAM_HERO"});
}

}  // namespace RV
