/*
 * Plays two tutorial steps on a live scene: a guided tap, judged by three counters that the
 * callbacks raise, and the instructor's speech, opened through lookAt once for each of its two
 * boxes.
 */
#include "Classes/Scene/Tutorial/Guide.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

struct TutorialTest : ScreenTest {};

TEST_F(TutorialTest, OnlyTheTargetOfAGuidedTapCanBeTapped) {
    auto* scene = make<Scene>();
    open(scene);
    auto* target = scene->add(make<Widget>());
    target->position = {200, 300};
    target->size = {80, 40};
    int own = 0, guided = 0, missed = 0;
    target->onClick = [&](Widget*) { ++own; };

    const auto guide = [&] {
        guideTap(
            scene, target, [&] { ++guided; }, [&] { ++missed; });
    };
    guide();
    pass(0.1f);
    tapAt({400, 300});
    EXPECT_EQ(guided, 0);
    target->position = {400, 300};  // it moves while it pops up
    pass(0.1f);
    tapAt({200, 300});
    tapAt({400, 300});
    EXPECT_EQ(guided, 1);
    // Two hits on the target must leave guided at 1 and own at 1, so this second one has to find
    // the guide gone.
    tapAt({400, 300});
    EXPECT_EQ(own, 1);

    guide();
    pass(0.1f);
    // Losing its target ends a guide through the second callback, and the popup has to leave the
    // scene as well.
    target->remove();
    pass(0.1f);
    EXPECT_EQ(missed, 1);
    EXPECT_EQ(guided, 1);
    EXPECT_FALSE(scene->child("TUTO_POP"));
}

TEST_F(TutorialTest, TheInstructorCanBeRead) {
    for (const char* box : {"box_tuto_1_2", "box_tuto_2_1"}) {
        const bool isTold = box == std::string("box_tuto_1_2");
        lookAt(box, [&] {
            auto* scene = make<Scene>();
            open(scene);
            say(scene, {.key = "TUTO_VOZIR_DSC_1_6_ADD_1", .animation = isTold ? "tuto_1_1" : "tuto_1_4", .box = box},
                {});
        });
    }
}

}  // namespace
