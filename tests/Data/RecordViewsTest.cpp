/*
 * Checks the views made from records: the portrait of a hero with its frame, and a description
 * broken into coloured labels. Pictures come from a source that notes the names asked for, so the
 * test needs no image files. Text is judged by where the labels stand, which linesOf turns back
 * into lines.
 */
#include "Classes/Data/RecordViews.h"
#include "engine/view/Sprite.h"
#include "tests/Data/RecordTest.h"

using namespace RV;

namespace {

// Joins neighbouring labels of the same height into one line, so it relies on the children
// standing in reading order. The start value of -1 must differ from the height of the first label,
// or there would be no line to append to.
std::vector<std::string> linesOf(const RichText& richText) {
    std::vector<std::string> lines;
    float top = -1;
    for (Node* child : richText.children()) {
        if (child->position.y != top) lines.emplace_back();
        top = child->position.y;
        lines.back() += dynamic_cast<Label&>(*child).text();
    }
    return lines;
}

using RecordViewsTest = RecordTest;

TEST_F(RecordViewsTest, PortraitsWearTheFrameOfTheirGrade) {
    table("Hero", "KEY", R"({"KEY": 3, "GRADE": 2})");
    std::vector<std::string> pictures;
    Textures::main().sources.push_back([&](const std::string& name) {
        pictures.push_back(name);
        return Picture{1, 1, {0, 0, 0, 255}};
    });
    Node parent;
    parent.add(make<Sprite>())->name = "hero";
    HeroInfo hero;
    hero.heroId = 3;

    EXPECT_EQ(setHeroThum(hero, &parent, "hero", ThumSize::Middle, true), parent.child("hero"));
    EXPECT_EQ(setHeroThum(hero, &parent, "missing", ThumSize::Middle, true), nullptr);
    // The missing child asks for no picture at all, and the grade 2 of the table picks the frame.
    EXPECT_THAT(pictures, testing::ElementsAre("GUI_resource/thum_hero_middle/hero_003_m.png",
                                               "GUI_resource/ui_common_etc/grade_frame_2_s.png"));
    EXPECT_EQ(parent.child("hero")->children().size(), 1);
}

TEST_F(RecordViewsTest, RichTextBreaksItsLines) {
    const Description description{"deals by {ATK}% more\n적을 {ATK}만큼 때린다", {{"{ATK}", "120"}}};
    // Ten less than this width is just too narrow for the 120, so the first break has to come
    // before the value.
    const float width = textSize("deals by 120", {.font = JsonTable::getLocalFontName(), .size = 20}).width;
    const RichText* richText = makeRichText(description, {width - 10, 200}, 20);

    // A value stays with what is written to it.
    EXPECT_THAT(linesOf(*richText), testing::ElementsAre("deals by", "120% more", "적을", "120만큼", "때린다"));
    for (Node* child : richText->children()) {
        auto& label = dynamic_cast<Label&>(*child);
        // Labels are split at the value even inside a word: 120 alone is red, and the % behind it
        // is not.
        EXPECT_EQ(label.style().color == kRed, label.text() == "120");
        EXPECT_LE(label.box().right(), width + 1);
    }
}

}  // namespace
