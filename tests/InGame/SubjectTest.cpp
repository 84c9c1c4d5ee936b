/*
 * Checks that a subject counts at once what has fallen, while its label catches up later, one call
 * for each icon.
 */
#include "Classes/InGame/Stage/Subject.h"
#include "tests/Util/UiKit.h"

namespace {

struct SubjectTest : UiKit {};

TEST_F(SubjectTest, LabelFollowsTheCountIconByIcon) {
    RV::Subject subject;
    subject.target = 3;
    subject.label = scene->add(engine::make<engine::Label>());
    // Four fall for a target of 3: the third reaches it and the fourth is no longer counted.
    for (int fallen = 0; fallen < 4; ++fallen) {
        EXPECT_EQ(subject.reached, fallen >= 3);
        subject.countOne();
    }
    EXPECT_EQ(subject.count, 3);

    for (const char* text : {"1/3", "2/3", "3/3", "3/3"}) {
        EXPECT_FALSE(subject.checkMark && subject.shownCount < 3) << "not before the last icon";
        subject.increaseLabel();
        EXPECT_EQ(subject.label->text(), text);
    }
    EXPECT_TRUE(subject.checkMark);
    EXPECT_EQ(scene->children().size(), 2u) << "the label and one check mark";
}

}  // namespace
