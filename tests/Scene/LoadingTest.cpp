#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Scene/Battle/LoadingManifest.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

TEST(LoadingManifest, NamesWhatEachThingNeedsOnce) {
    LoadingManifest needs;
    needs.getResInfo(3, 18);
    needs.getResInfo(2, 51);
    needs.getResInfo(9, 1);
    needs.getSpellResInfo(9);
    EXPECT_TRUE(needs.sheets.empty() && needs.sounds.empty());

    needs.getResInfo(1, 0);
    EXPECT_EQ(needs.sheets.begin()->path, "animation/block/Plist");
    EXPECT_EQ(needs.sounds, std::set<std::string>{"SE/block_break.mp3"});

    const auto sheetsOf = [](int kind, int id) {
        LoadingManifest manifest;
        manifest.getResInfo(kind, id);
        std::set<std::string> names;
        for (const auto& sheet : manifest.sheets) names.insert(sheet.path.substr(sizeof("animation")));
        return names;
    };
    using Names = std::set<std::string>;
    EXPECT_EQ(sheetsOf(2, 1), (Names{"cha_001/cha_001", "cha_001_fx_02/cha_001_fx_02"}));
    EXPECT_EQ(sheetsOf(5, 12), sheetsOf(2, 12));
    EXPECT_EQ(sheetsOf(3, 52),
              (Names{"common_fx_02/common_fx_02", "gimmick_wolf/gimmick_wolf", "minion_b_007/minion_b_007"}));
    EXPECT_EQ(sheetsOf(3, 44),
              (Names{"common_fx_01/common_fx_01", "common_fx_02/common_fx_02", "minion_006/minion_006"}));
    EXPECT_EQ(sheetsOf(4, 9).size(), 7);
    EXPECT_TRUE(sheetsOf(4, 4).contains("boos_004/boss_004"));
}

}  // namespace
