#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Start/StartScreen.h"
#include "Classes/Scene/Tutorial/Guide.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

/// After the present that new players get for a while, and before their first lesson.
struct TutorialPromotion : StartScreen {
    void init() override { centre(add(playCSNode("Ingame_Scene/tuto_bg_arena.csb"))); }

    void onShown() override {
        playBgm("BGM/bgm_main.mp3");
        say(this, {.page = "tuto_pop_event_1", .key = "START_REWORD_1", .animation = "tuto_event_1"},
            [] { leaveScene(createLoading); });
    }
};

}  // namespace

Scene* createTutorialPromotion() {
    return sceneOf<TutorialPromotion>();
}

}  // namespace RV
