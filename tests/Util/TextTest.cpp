/*
 * Checks how texts are formatted, filled in and cut into pieces. Table texts may hold anything, so
 * most cases are about what has to stay untouched when a placeholder is odd or has no value.
 */
#include <gmock/gmock.h>

#include "Classes/Util/Text.h"

using namespace kx;
using testing::ElementsAre;

namespace {

TEST(Text, ResultsOfFormatNest) {
    EXPECT_EQ(format("%s-%d", format("%02d", 7).c_str(), 8), "07-8");
    // A result holds at most 2047 characters; the rest is cut off.
    EXPECT_EQ(format("%s", std::string(3000, 'x').c_str()), std::string(2047, 'x'));
}

TEST(Text, CommasStandBetweenThousands) {
    const std::pair<int, const char*> cases[] = {
        {0, "0"}, {999, "999"}, {1000, "1,000"}, {123456, "123,456"}, {1234567, "1,234,567"}};
    for (const auto& [number, text] : cases) EXPECT_EQ(formatComma("%d", number), text);
}

TEST(Text, TableTextsTakeWhatTheyAreGiven) {
    struct {
        const char* text;
        const char* result;
    } const cases[] = {
        {"%d일 %02d시", "3일 04시"},
        {"%d %d %d", "3 4 %d"},
        {"%s %n%x", "3 %n%x"},
        {"%d%% of %.1f", "3% of 4.0"},
        {"100% done", "100% done"},
        {"%999999d%d", "%999999d3"},
        {"%.1.1d", "%.1.1d"},
        {"%", "%"},
        {"%-", "%-"},
        {"", ""},
    };
    // Each text gets the values 3 and 4 in order. A placeholder that is not understood stays and
    // uses up no value, so "%999999d%d" gives its 3 to the second one.
    for (const auto& c : cases) EXPECT_EQ(formatText(c.text, {3, 4}), c.result) << c.text;
    EXPECT_EQ(formatText("%s: %.1f%%, %d", {"ATK", 12.34, 5.9}), "ATK: 12.3%, 5");
    // A text given for a number's place is put in as it is.
    EXPECT_EQ(formatText("%d %f", {"ATK", "DEF"}), "ATK DEF");
}

TEST(Text, PlacesAreFilled) {
    EXPECT_EQ(formatKwargs("{A}{A}", {{"{A}", "x{A}"}}), "x{A}x{A}");
    EXPECT_EQ(formatKwargs("{ATK} of {ATK}, {HP}", {{"{ATK}", "120"}, {"", "?"}}), "120 of 120, {HP}");
    // The pairs are applied one after another: a becomes b, giving "b b", and then b becomes c.
    EXPECT_EQ(formatKwargs("b a", {{"a", "b"}, {"b", "c"}}), "c c");
}

TEST(Text, KeywordsBecomePieces) {
    EXPECT_THAT(keywordSeparator("150 + 150", "150"), ElementsAre("", "150", " + 150"));
    EXPECT_THAT(keywordSeparator("150", "150"), ElementsAre("150"));
    EXPECT_THAT(keywordSeparator("1", ""), ElementsAre("1"));
    EXPECT_THAT(keywordsSeparator("a 150 b 150 c", {"", "150"}), ElementsAre("a ", "150", " b ", "150", " c"));
    // The pieces are cut again by each further keyword, so the "12" found first is split by "1"
    // into an empty text, "1" and "2".
    EXPECT_THAT(keywordsSeparator("x12y1", {"12", "1"}), ElementsAre("x", "", "1", "2", "y", "1", ""));
}

}  // namespace
