/*
 * Opens a popup that explains one of three kinds of runes. Its layout holds two tables of six
 * rows, a row for each grade, and the rune ids follow from the kind's first id. Most of the code
 * is tables of node names, because the layout's names follow no rule that could be computed.
 */
#include "Classes/Data/RuneInfo.h"
#include "Classes/Scene/Shop/ShopScene.h"

namespace RV {

namespace {

constexpr const char* kTable = "Rune_dsc_Lang";
constexpr int kGrades = 6;

// A kind covers twelve ids in a row from `firstRune`, and two notes from `firstNote`.
struct Guide {
    const char *file, *title, *titleKey;
    const char* headings[2];  // each over a table of six runes, one a grade
    const char* notes[2];
    int firstRune, firstNote;
};
// The order is that of `kind` in goRuneGuide. Numbers in the node names are not rune ids:
// Text_RUNE_25 is the heading for rune 13.
constexpr Guide kGuides[] = {
    {"atk",
     "Text_RUNE_ATK\n",
     "ATK_RUNE",
     {"Text_RUNE_1", "Text_RUNE_7"},
     {"Text_RUNE_GUIDE_DSC_1", "Text_RUNE_GUIDE_DSC_2"},
     1,
     1},
    {"hp",
     "Text_RUNE_DEFENCE",
     "DEF_RUNE",
     {"Text_RUNE_25", "Text_RUNE_31"},
     {"Text_RUNE_GUIDE_DSC_5", "Text_RUNE_GUIDE_DSC_6"},
     13,
     3},
    {"sk",
     "Text_RUNE_SK",
     "SK_RUNE",
     {"Text_RUNE_37", "Text_RUNE_43"},
     {"Text_RUNE_GUIDE_DSC_7", "Text_RUNE_GUIDE_DSC_8"},
     25,
     5},
};

/// How the names of the rows end, in both tables.
constexpr const char* kRows[2][kGrades] = {{"_0", "_0_0", "_0_1", "_0_0_0", "_0_1_0", "_0_0_0_0"},
                                           {"_0_2", "_0_0_1", "_0_1_1", "_0_0_0_1", "_0_1_0_0", "_0_0_0_0_0"}};
// The effect labels have endings of their own: the first row is plain Text_RUNE_G, while its grade
// is in Text_RUNE_1_0.
constexpr const char* kEffects[2][kGrades] = {{"", "_0", "_1", "_0_0", "_1_0", "_0_0_0"},
                                              {"_2", "_0_1", "_1_1", "_0_0_1", "_1_0_0", "_0_0_0_0"}};
constexpr const char* kGradeNames[] = {"COMMON", "NORMAL", "UNCOMMON", "RARE", "HERO", "EPIC"};

void drawRune(Node* view, int table, int row, int runeId) {
    const std::string ending = kRows[table][row];
    setTextWithUI(view, "Text_RUNE_1" + ending, kTable, kGradeNames[row]);
    setTextWithUI(view, "Text_RUNE_GUIDE_DSC_1" + ending, kTable, format("RUNE_%d", runeId));
    RuneInfo rune;
    // The id is all that is set here; the description is asked of a rune the player need not own.
    rune.itemId = runeId;
    setTextOfChildNode(view, std::string("Text_RUNE_G") + kEffects[table][row], rune.getDesc1().plain());
}

}  // namespace

void goRuneGuide(MainMenuScene& screen, int kind) {
    // `kind` has to be 0, 1 or 2, as it is used as an index unchecked.
    const Guide& guide = kGuides[kind];
    const std::string name = std::string("pop_rune_guide_") + guide.file;
    Node* popup = screen.openPopup({.layout = "Layer/" + name + ".csb", .name = name, .close = "Button_close"});
    setTextWithUI(popup, guide.title, kTable, guide.titleKey);
    Node* view = getChild(popup, "ScrollView_1");
    for (int table = 0; table < 2; ++table) {
        // For the third kind the second table starts at 25 + 6 = 31 and ends with rune 36; its
        // note is number 6.
        const int first = guide.firstRune + table * kGrades;
        setTextWithUI(view, guide.headings[table], kTable, format("RUNE_%d", first));
        setTextWithUI(view, guide.notes[table], kTable, format("RUNE_GUIDE_DSC_%d", guide.firstNote + table));
        for (int row = 0; row < kGrades; ++row) drawRune(view, table, row, first + row);
    }
}

}  // namespace RV
