#include <utility>

#include "Classes/Data/RewardQueue.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

struct BoxShow {
    const char *layout, *sound;
};
constexpr const char *kChest = "SE/show_box_open.mp3", *kCube = "SE/show_runebox_open.mp3";
constexpr BoxShow kShows[] = {
    {"box_1", kChest},     {"box_2", kChest}, {"box_3", kChest}, {"box_4", kChest}, {"killbox_1", kChest},
    {"killbox_2", kChest}, {"cube1", kCube},  {"cube2", kCube},  {"cube3", kCube},
};
static_assert(std::size(kShows) == static_cast<size_t>(Box::GoldCube));

}  // namespace

/// A box opens by itself, then come the pages of what was in it.
class BoxOpenScene : public MainMenuScene {
 public:
    explicit BoxOpenScene(Box box) : box_(box) {}

    void init() override {
        if (box_ != Box::None) {
            const BoxShow& show = kShows[static_cast<int>(box_) - 1];
            playFx(show.sound);
            return centre(add(
                playCSNode(format("Scene/show_%s_open.csb", show.layout), false, [this] { change(createReward); })));
        }
        // Without a box there is nothing to wait for, but its content counts all the same.
        run(goOn(), "goOn");
    }

 protected:
    void onBackKey() override {}

 private:
    Act goOn() {
        co_await nextTick();
        change(createReward);
    }

    const Box box_;
};

Scene* createBoxOpen(Box box) {
    return sceneOf<BoxOpenScene>(box);
}

}  // namespace RV
