/*
 * Checks which languages are on offer, which one the tables end up speaking and that drawn text
 * follows it. The fixture loads a Common_Lang table with the columns EN and KR, and single tests
 * write a file under package/table/language to add one more. The choice runs from the LanguageCode
 * setting or the host's language through RV::chooseLanguage to tables.getLocalCode.
 */
#include "Classes/Scene/Languages.h"
#include "engine/system/Host.h"
#include "engine/system/Settings.h"
#include "engine/view/Text.h"
#include "tests/Util/TableTest.h"

namespace {

using testing::ElementsAre;

struct LanguagesTest : TableTest {
    LanguagesTest() {
        write("package/table/Common_Lang.json", R"({"NAME": "OK", "EN": "OK", "KR": "확인"})");
        tables.loadFromFile("Common_Lang.json", "Common_Lang", "NAME");
    }
    // Settings::main() outlives the fixture, so a code left there would still be chosen in a later
    // test where the device is meant to decide.
    ~LanguagesTest() override { engine::Settings::main().set("LanguageCode", std::string()); }
};

TEST_F(LanguagesTest, ThoseWithTextsAreOffered) {
    EXPECT_THAT(RV::offeredLanguages(), ElementsAre("EN", "KR"));
    // Written after the first call and yet expected in the second, so the offer has to be worked
    // out anew. The added language follows the table's own columns.
    engine::Files::write(folder + "package/table/language/JP.json", R"({"Common_Lang": {"OK": "了解"}})");
    EXPECT_THAT(RV::offeredLanguages(), ElementsAre("EN", "KR", "JP"));
}

TEST_F(LanguagesTest, EnglishStandsInForAnyOther) {
    // KR has a column and is taken. DE has no texts, and ../KR must match no language although it
    // contains KR, so both end in EN.
    for (const auto& [chosen, spoken] : {std::pair("KR", "KR"), std::pair("DE", "EN"), std::pair("../KR", "EN")}) {
        engine::Settings::main().set("LanguageCode", std::string(chosen));
        RV::chooseLanguage();
        EXPECT_EQ(tables.getLocalCode(), spoken);
    }
}

TEST_F(LanguagesTest, TheDeviceIsFollowedIfItTellsItsLanguage) {
    engine::Files::write(folder + "package/table/language/CN.json", R"({"Common_Lang": {"OK": "好"}})");
    // The device's ko becomes the table's KR, while it has no texts and falls back to EN, even
    // with CN on offer.
    for (const auto& [device, spoken] : {std::pair("ko", "KR"), std::pair("it", "EN"), std::pair("", "EN")}) {
        engine::Host::main().language = device;
        RV::chooseLanguage();
        EXPECT_EQ(tables.getLocalCode(), spoken) << '"' << device << '"';
    }
}

TEST_F(LanguagesTest, AWordThatTwoShareIsDrawnInTheLettersOfEach) {
    // The word is the same in both languages, so drawings kept by their words alone would return
    // the German one again.
    engine::Files::write(folder + "package/table/language/DE.json", R"({"Common_Lang": {"OK": "OK"}})");
    ASSERT_TRUE(RV::speak("DE"));
    const auto german = engine::drawText("OK", {});
    ASSERT_TRUE(RV::speak("EN"));
    EXPECT_NE(engine::drawText("OK", {}), german);
}

}  // namespace
