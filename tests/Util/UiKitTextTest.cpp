/*
 * Checks that texts from JSON tables reach the labels of a popup, broken into lines and fitted.
 * The kit writes small tables to a temporary folder, loads them into the shared JsonTable, and the
 * popups then look texts up by key.
 */
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/UIPopups.h"
#include "engine/system/Files.h"
#include "tests/Util/TempFolder.h"
#include "tests/Util/UiKit.h"

namespace RV {
namespace {

struct TextKit : UiKit {
    TextKit() {
        layouts["Layer/s_pop_notice.csb"] = {"Text_notice", "f_Text_OK", "Button_ok"};
        Files::main().addSearchPath(folder + "package");
        // In the file this is an escaped backslash and an n, so the table holds these two
        // characters and setLabels has to turn them into a line break.
        load("Common_Lang", "NAME", R"({"NAME": "OK", "KR": "A long text\\nin two lines"})");
        load("OS_error_Lang", "ID", R"({"ID": 100, "KR": "Something failed"}, {"ID": 7, "KR": "Full"})");
    }
    void load(const std::string& table, const char* key, const std::string& rows) {
        Files::write(folder + "package/" + table + ".json", R"({"data": [)" + rows + "]}");
        JsonTable::getInstance()->loadFromFile(table + ".json", table, key);
    }
    TempFolder folder;
};

TEST_F(TextKit, LabelsOfATableFitAndBreak) {
    Node* popup = makeNoticePopup(scene, "", true, {});
    // A name without a label is skipped. The optional number is the greatest width, reached by
    // scaling.
    setLabels(popup, "Common_Lang", {{"missing", "OK"}, {"Text_notice", "OK"}, {"f_Text_OK", "OK", 50}});
    EXPECT_EQ(getChildStr(popup, "Text_notice"), "A long text\nin two lines");
    EXPECT_EQ(popup->child("Text_notice")->scale.x, 1);
    const Node* fitted = popup->child("f_Text_OK");
    EXPECT_FLOAT_EQ(fitted->size.width * fitted->scale.x, 50);
}

TEST_F(TextKit, UnknownErrorsHaveATextToo) {
    // Code 8 has no row, so it gets the text of row 100.
    for (const auto& [code, text] : {std::pair{7, "Full"}, {8, "Something failed"}}) {
        UISupport::showErrorPopup(scene, code);
        EXPECT_EQ(getChildStr(scene, {"NoticePopup", "popup", "Text_notice"}), text);
    }
}

}  // namespace
}  // namespace RV
