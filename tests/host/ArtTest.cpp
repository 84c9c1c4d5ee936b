#include <gtest/gtest.h>

#include <set>

#include "Classes/InGame/Block/Heroes.h"
#include "engine/layout/Layout.h"
#include "host/art/Pictures.h"
#include "host/art/Sounds.h"
#include "host/art/StandIns.h"

namespace {

using namespace engine;

struct ArtTest : testing::Test {
    ArtTest() { art::useStandIns(); }
};

// Starts at byte 3, the alpha of the first pixel, and goes from alpha to alpha. One pixel that is
// more than half opaque is enough; a picture with only faint ones counts as empty.
bool showsSomething(const Picture& picture) {
    for (size_t i = 3; i < picture.rgba.size(); i += 4) {
        if (picture.rgba[i] > 128) return true;
    }
    return false;
}

TEST_F(ArtTest, EveryFamilyHasPicturesOfTheSizeThatItsPlaceNeeds) {
    // The sizes are exact. The last name has a folder of its own kind and must still get a visible
    // picture, 72 by 72, instead of none.
    const struct {
        const char* file;
        int width, height;
    } cases[] = {
        {"GUI_resource/INGAME_GUI/ingame_common/tile_bg_01.png", 102, 102},
        {"GUI_resource/INGAME_GUI/ingame_common/select_box_03.png", 102, 102},
        {"GUI_resource/INGAME_GUI/ingame_bg/bg_ingame_002.png", 768, 1136},
        {"GUI_resource/thum_hero_large/hero_056.png", 160, 160},
        {"GUI_resource/thum_hero_middle/hero_012_2_m.png", 100, 100},
        {"GUI_resource/icon_hero_stat/stat_icon_hp.png", 52, 52},
        {"GUI_resource/resource_small/icon_gold_s.png", 44, 44},
        {"GUI_resource/icon_object/object_3_21.png", 100, 100},
        {"GUI_resource/adventure/a_stage_btn_lock.png", 100, 92},
        {"animation/block/b_r_idle.png", 140, 140},
        {"animation/boss_003/boss_003.png", 280, 280},
        {"GUI_resource/somewhere/unheard_of.png", 72, 72},
    };
    for (const auto& c : cases) {
        const auto picture = art::drawFile(c.file);
        ASSERT_TRUE(picture) << c.file;
        EXPECT_EQ(std::pair(picture->width, picture->height), std::pair(c.width, c.height)) << c.file;
        EXPECT_TRUE(showsSomething(*picture)) << c.file;
    }
    // A name that is not a picture's gives nothing, so the caller can tell the difference.
    EXPECT_FALSE(art::drawFile("sheet.plist"));
}

TEST_F(ArtTest, GaugesFitTheirFrames) {
    const std::string battle = "GUI_resource/INGAME_GUI/", menu = "GUI_resource/ui_common_guage/";
    // The first name in each row is the frame; the others are the pieces that lie side by side in
    // it, often just one bar.
    const std::vector<std::vector<std::string>> gauges = {
        {battle + "ingame_hp_guage/hp_guage_box_m", battle + "ingame_hp_guage/hp_guage_m"},
        {battle + "ingame_hp_guage/hp_guage_box_m", battle + "ingame_hp_guage/hp_guage_enemy_m"},
        {battle + "ingame_hp_guage/hp_guage_box_buff", battle + "ingame_hp_guage/hp_guage_buff"},
        {battle + "guage_etc/hp_guage_box_s", battle + "guage_etc/hp_guage_s"},
        {battle + "guage_etc/star_guage_box", battle + "guage_etc/guage_bar", battle + "guage_etc/star_guage_left",
         battle + "guage_etc/star_guage_right"},
        {battle + "guage_etc/boss_hp_guage_bg", battle + "guage_etc/boss_hp_guage_bar",
         battle + "guage_etc/boss_hp_guage_left", battle + "guage_etc/boss_hp_guage_right"},
        {battle + "skill_guage/sk_pointgauge_box", battle + "skill_guage/sk_pointgauge_super"},
        {battle + "timer/top_timeover_gauge_box", battle + "timer/top_timeover_gauge"},
        {menu + "top_menu_guage_bg", menu + "top_menu_guage_middle"},
        {menu + "killchest_guage_bg", menu + "killchest_guage"},
    };
    for (const auto& gauge : gauges) {
        const auto frame = art::drawFile(gauge[0] + ".png");
        int width = 0;
        for (size_t i = 1; i < gauge.size(); ++i) {
            const auto piece = art::drawFile(gauge[i] + ".png");
            // Left end, bar and right end add up, so widening one piece can make the whole gauge
            // too wide for its frame.
            width += piece->width;
            EXPECT_LT(piece->height, frame->height) << gauge[i];
        }
        EXPECT_LT(width, frame->width) << gauge[0];
        // Together with the line above, this keeps the filling between three quarters of the frame
        // and its full width: for a frame of 200, from 151 to 199.
        EXPECT_GT(width, frame->width * 3 / 4) << gauge[0];
    }
}

TEST_F(ArtTest, NamesAloneDecideTheLook) {
    const std::string folder = "GUI_resource/thum_hero_middle/";
    // Two drawings of one name must agree byte by byte, so nothing random or left over from an
    // earlier drawing may enter.
    EXPECT_EQ(art::drawFile(folder + "hero_007_m.png")->rgba, art::drawFile(folder + "hero_007_m.png")->rgba);
    std::set<std::vector<uint8_t>> heroes;
    const size_t count = RV::HeroKind::all().size();
    for (size_t id = 1; id <= count; ++id)
        heroes.insert(art::drawFile(folder + "hero_" + std::to_string(id) + "_m.png")->rgba);
    // The set drops equal pictures, so the count is reached only if no two heroes look the same.
    EXPECT_EQ(heroes.size(), count);
    EXPECT_EQ(art::makeSound("SE/block_break.mp3"), art::makeSound("SE/block_break.mp3"));
}

TEST_F(ArtTest, MotionsTakeTimeAndBringTheirPicturesAlong) {
    const Layout attack = Layouts::main().load("animation/cha_001/attack_01.csb");
    EXPECT_GE(attack.timeline->lastFrame, 20);
    Node* placeholder = make<Node>();
    attack.timeline->apply(*placeholder, 5);
    // At frame 5 the pictures of the motion must already hang below the placeholder and reach the
    // square from 40 to 60.
    EXPECT_TRUE(placeholder->fullBox().intersects({{40, 40}, {20, 20}}));
    Layouts::main().load("animation/cha_001/idle1.csb").timeline->apply(*placeholder, 0);
    // The second motion is applied to the same node, and one child remains: pictures of different
    // motions do not pile up.
    EXPECT_EQ(placeholder->children().size(), 1u);
}

}  // namespace
