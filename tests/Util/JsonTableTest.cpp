/*
 * Loads small JSON files through the shared table store and reads them back by key, column and
 * language. The order of steps matters: a file is written, then loaded, and only then queried,
 * since a changed file shows up only after another load.
 */
#include "tests/Util/TableTest.h"

using namespace kx;

namespace {

using JsonTableTest = TableTest;

TEST_F(JsonTableTest, DownloadsWinOverThePackage) {
    // The places run from the weakest to the strongest. Earlier files stay on disk, so in the last
    // round all four exist and player/Resources/table/ must win.
    for (const char* place : {"package/table/", "package/", "player/", "player/Resources/table/"}) {
        write(std::string(place) + "Hero.json", R"({"KEY": 1, "FROM": ")" + std::string(place) + "\"}");
        tables.loadFromFile("Hero.json", "Hero", "KEY");
        EXPECT_EQ(Row("Hero", 1).s("FROM"), place);
    }
}

TEST_F(JsonTableTest, ReloadReplacesWhatItFinds) {
    write("package/Hero.json", R"({"KEY": 1}, {"KEY": 2})");
    tables.loadFromFile("Hero.json", "Hero", "KEY");
    // A file that is not found leaves the table alone, so the two rows from before are still
    // there.
    tables.loadFromFile("Lost.json", "Hero", "KEY");
    EXPECT_EQ(tables.getTableSize("Hero"), 2);
    write("package/Hero.json", R"({"KEY": 3})");
    tables.loadFromFile("Hero.json", "Hero", "KEY");
    EXPECT_EQ(tables.getTableSize("Hero"), 1);

    // This goes around write(), which would close the brackets. Unlike a lost file, a broken one
    // empties the table.
    engine::Files::write(folder + "package/Hero.json", R"({"data": [{"KEY")");
    testing::internal::CaptureStderr();
    tables.loadFromFile("Hero.json", "Hero", "KEY");
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::HasSubstr("Hero.json: "));
    EXPECT_EQ(tables.getTableSize("Hero"), 0);
}

TEST_F(JsonTableTest, RowsAreKeyedByNumbersTextsAndPairs) {
    // Only the key 5 survives: the number and the text "5" are the same key and the later row wins
    // with N 2. A list as key, a missing key and an entry that is no object give no row.
    write("package/Item.json", R"({"ID": 5, "N": 1}, {"ID": "5", "N": 2}, {"ID": [], "N": 3}, {"N": 4}, 5)");
    tables.loadFromFile("Item.json", "Item", "ID");
    EXPECT_EQ(tables.getTableSize("Item"), 1);
    EXPECT_EQ(tables.getInt("Item", 5, "N"), 2);
    EXPECT_EQ(tables.getInt("Item", "5", "N"), 2);
    EXPECT_FALSE(tables.isKeyExist("Item", 4));

    // A null second key counts as an empty text and keeps its row, while a row without the second
    // key is dropped, so three entries give two rows.
    write("package/Skin.json", R"({"hero": 3, "skin": "1", "N": 1}, {"hero": 3, "skin": null, "N": 2}, {"hero": 3})");
    tables.loadFromFileWithTwoKeys("Skin.json", "Skin", "hero", "skin");
    EXPECT_EQ(tables.getTableSize("Skin"), 2);
    EXPECT_EQ(tables.getInt("Skin", 3, 1, "N"), 1);
    EXPECT_EQ(Row("Skin", "3", "").i("N"), 2);
}

TEST_F(JsonTableTest, ColumnsAreReadByType) {
    write("package/Skin.json",
          R"({"hero": 3, "skin": 1, "whole": 3, "part": 2.5, "text": "7",
              "clips": {"idle": "idle_02", "speed": 1, "fx": {"hit": "hit_02"}}})");
    tables.loadFromFileWithTwoKeys("Skin.json", "Skin", "hero", "skin");

    const Row row("Skin", 3, 1);
    EXPECT_EQ(row.i("whole"), 3);
    EXPECT_EQ(row.f("whole"), 3.0f);
    EXPECT_EQ(row.f("part"), 2.5f);
    // A fraction is not cut down to 2; read as a whole number it counts as missing and gives 0.
    EXPECT_EQ(row.i("part"), 0);
    EXPECT_EQ(row.i("text"), 0);
    EXPECT_EQ(row.s("text"), "7");
    EXPECT_EQ(row.s("whole"), "");
    EXPECT_EQ(Row("Skin", 3, 2).i("whole"), 0);
    EXPECT_EQ(Row("Lost", 3).f("whole"), 0.0f);

    EXPECT_EQ(tables.getString("Skin", 3, 1, {"clips", "fx", "hit"}), "hit_02");
    // A step that does not exist is skipped: "lost" is not in clips, so "idle" is looked up in
    // clips itself. A path that ends on an object, as the next one does, gives an empty text.
    EXPECT_EQ(tables.getString("Skin", 3, 1, {"clips", "lost", "idle"}), "idle_02");
    EXPECT_EQ(tables.getString("Skin", 3, 1, {"clips", "fx"}), "");

    // Only texts replace what the map already holds. The speed in the file is the number 1, so
    // "fast" stays.
    std::map<std::string, std::string> clips{{"idle", "idle"}, {"speed", "fast"}};
    tables.getValues("Skin", 3, 1, "clips", clips);
    EXPECT_EQ(clips, (std::map<std::string, std::string>{{"idle", "idle_02"}, {"speed", "fast"}}));
}

TEST_F(JsonTableTest, TextsComeInThePlayersLanguage) {
    write("package/Common_Lang.json", R"({"NAME": "OK", "KR": "확인", "EN": "OK"})");
    tables.loadFromFile("Common_Lang.json", "Common_Lang", "NAME");
    EXPECT_EQ(localText("Common_Lang", "OK"), "확인");
    tables.setLocalCode("EN");
    EXPECT_EQ(localText("Common_Lang", "OK"), "OK");
    tables.setLocalCode("JP");
    EXPECT_EQ(localText("Common_Lang", "OK"), "");

    // JP has no column in the table, so its texts come from a file of its own, and switching back
    // to EN must still find the column.
    engine::Files::write(folder + "package/table/language/JP.json", R"({"Common_Lang": {"OK": "了解"}})");
    tables.setLocalCode("JP");
    EXPECT_EQ(localText("Common_Lang", "OK"), "了解");
    tables.setLocalCode("EN");
    EXPECT_EQ(localText("Common_Lang", "OK"), "OK");
}

}  // namespace
