// Looks through everything that ships in Resources for what the readers skip without a word, and layouts that they
// refuse.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>
#include <string>
#include <vector>

#include "Classes/Data/StageProgress.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Json.h"
#include "engine/layout/LayoutFile.h"
#include "engine/system/Files.h"
#include "engine/view/Texture.h"
#include "tests/InGame/HeroIds.h"

namespace {

using namespace kx::JSON;
using Strings = std::vector<std::string>;
using RV::StageProgress::kEpisodes, RV::StageProgress::kStagesPerEpisode;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Splits at white space. Leading or doubled blanks yield no empty words, so lists can be glued
// together with a blank in front, and an empty list gives no words.
Strings words(const std::string& text) {
    std::istringstream in(text);
    return {std::istream_iterator<std::string>(in), {}};
}

// A file that is no object fails the test under its path, but the document is still returned and
// the caller goes on.
rapidjson::Document load(const std::filesystem::path& path) {
    std::ifstream file(path);
    std::ostringstream text;
    text << file.rdbuf();
    rapidjson::Document document = parse(text.str(), path);
    EXPECT_TRUE(document.IsObject()) << path << " is no JSON object";
    return document;
}

// The path is relative, so the tests have to run in the folder that holds Resources.
rapidjson::Document loadTable(const std::string& name) {
    return load("Resources/table/" + name + ".json");
}

// ---- tables

struct Table {
    // The other fields are lists of column names with blanks between them. A column that stands in
    // none of them is reported as unread, so a new column in a data file needs its entry here.
    std::string name{};
    // Columns that together make the key of a row. Their type is left to keyOf, and a missing one
    // is reported as "no key".
    std::string keys{};
    // Whole numbers that must be there; 5.0 does not pass for one.
    std::string ints{};
    std::string numbers{};  // whole or not; one that is left out reads as 0
    // Strings that must be there.
    std::string texts{};
    // Objects that hold nothing but strings; they may be left out.
    std::string maps{};
    std::string options{};  // whole numbers that may be left out
    // Booleans that may be left out; 0 and 1 do not pass.
    std::string flags{};
};

// kTables is built from these strings while the program starts, and that goes from top to bottom
// within a file, so they have to stay above it.
const std::string kStrengths = "ATK HP SK_ATK ATK_COMBO ATK_BLOCK";
// Opens with a blank because it is appended to other lists; without it the last column before and
// ATK_TARGET would become one word.
const std::string kTargets = " ATK_TARGET ADD_EFFECT_TARGET AREA_EFFECT_TARGET";
const std::string kHero =
    " CLASS COMBO_TYPE SUPER_SK_GUAGE SK_GUAGE BLOCK_GET_GAUGE GIVE_SK_POINT TURN_GET_GUAGE SP_TEAM_2_BONUS "
    "SP_HIDDEN_BONUS" +
    kTargets;
const std::string kHeroNumbers =
    "ATK_MULTI SK_PARAM_01 SK_PARAM_02 SK_PARAM_03 SK_PARAM_04 "
    "PSV_01_PARAM_01 PSV_01_PARAM_02 PSV_01_PARAM_03 PSV_01_PARAM_04 PSV_01_PARAM_05 "
    "PSV_02_PARAM_01 PSV_02_PARAM_02 PSV_02_PARAM_03 PSV_02_PARAM_04 PSV_02_PARAM_05";
const std::string kAdventure = "RewardType RewardNumber Exp Double_reword Event_info";

// The values go by position: name, keys, ints, numbers, texts, maps. HeroSkin therefore has two
// empty lists before its text and its three maps.
const std::vector<Table> kTables = {
    {"Hero", "KEY",
     "ATK GRADE TIER MAX_LV PRICE_TYPE PRICE UNLOCK_TYPE UNLOCK_PRICE OPTION_01_TYPE OPTION_01_VAL OPTION_02_TYPE "
     "OPTION_02_VAL" +
         kHero,
     kHeroNumbers},
    {"HeroAdventure", "KEY", kStrengths + kHero, kHeroNumbers},
    {"HeroSkin", "heroId skinId", "", "", "animationNamePath", "animationNameList skAniNameList soundNameList"},
    {"HeroTransform", "KEY", kTargets},
    {"HeroExp", "LV", "EXP"},
    {"Rune", "KEY", "GRADE TYPE_DETAIL_01 PARAM_01_TYPE SELL_PRICE_TYPE SELL_PRICE CLEAR_PRICE_TYPE CLEAR_PRICE",
     "PARAM_01"},
    {"RuneSlot", "Lv", "Slot_ATK Slot_HP Slot_SK"},
    {"Item", "KEY", "PARAM_01 PRICE_TYPE PRICE"},
    {"Gimmick", "KEY", "HP SK_ATK SK_TYPE SK_TURN SCORE GIVE_SK_POINT SIZE DROP RESPAWN STAY" + kTargets,
     "PARAM_1 PARAM_2 PARAM_3"},
    {"Boss", "KEY",
     "HP SK1_ATK SK1 SCORE SK1_TURN SK2_ATK SK2 SK2_TURN SK_RAGE_ATK GIVE_SK_POINT SIZE DROP RESPAWN STAY",
     "PARAM_01 PARAM_02"},
    {"EpisodeList", "Episode", "StarForReward RewardNumber"},
    {"Spell", "KEY", "MAX_LV PRICE_TYPE PRICE UNLOCK_TYPE UNLOCK_PRICE PARAM_01_TYPE", "SK_PARAM_02", "NAME"},
    {"SpellLv", "LV", "TYPE_01 TYPE_01_PRICE TYPE_02 TYPE_02_PRICE"},
    {"Nick_name", "NAME", "", "", "NICK"},
    {"Youtube_link", "NAME", "", "", "URL"},
};

/// The names of its tables in a series.
std::string eachEpisode(const std::string& series) {
    // Gives " Adventure1 Adventure2" and so on up to kEpisodes, with a blank in front of each
    // name, ready to be appended or split by words().
    std::string names;
    for (int episode = 1; episode <= kEpisodes; ++episode) names += " " + series + std::to_string(episode);
    return names;
}

// Both the shipped texts and the files of further languages are checked against this list, so a
// table missing here goes unchecked in both.
const Strings kLanguageTables = words(
    "Banner_Lang Boss_Lang Common_Lang Episode_dsc_Lang Error_popup_Lang Gimmick_Lang Hero_common_Lang Hero_dsc_Lang "
    "Hero_name_Lang Hero_passive_dsc_Lang_1 Hero_passive_dsc_Lang_2 Hero_sk_dsc_Lang_1 Hero_sk_dsc_Lang_2 "
    "Hero_sk_name_Lang Hero_story_Lang Ingame_Lang Inventory_Lang Item_dsc_Lang Loading_Lang Login_Lang Mail_box_Lang "
    "Tessel_league_Lang Mission_Lang OS_error_Lang Popup_Lang Rune_dsc_Lang Setting_Lang Shop_Lang Show_Lang "
    "Spell_Lang Tutorial_Lang Guild_Lang" +
    eachEpisode("Episode_pop_Lang_"));

bool isTextMap(const Value& value) {
    // An empty object passes too, as there is no member that could be wrong.
    return value.IsObject() && std::ranges::all_of(members(value), [](auto& each) { return each.value.IsString(); });
}

// Joins the parts with a dash, so heroId 3 and skinId 2 give "3-2". If a part is missing or is
// neither a whole number nor a string, the whole key is empty, which callers take for no key.
std::string keyOf(const Value& row, const std::string& columns) {
    std::string key;
    for (const std::string& column : words(columns)) {
        const Value* part = find(row, column);
        if (!part || !(part->IsInt() || part->IsString())) return "";
        key += (key.empty() ? "" : "-") + (part->IsInt() ? std::to_string(part->GetInt()) : part->GetString());
    }
    return key;
}

// Sets up one check for each known column, then walks the members of the row. The faults come in
// the order of the members, followed by the required columns that are missing.
Strings faultsInRow(const Table& table, const Value& row) {
    std::map<std::string, bool (*)(const Value&)> isRight;
    // Any type will do at this point, since keyOf looks at the keys.
    for (const std::string& column : words(table.keys)) isRight[column] = [](const Value&) { return true; };
    for (const std::string& column : words(table.ints)) isRight[column] = [](const Value& v) { return v.IsInt(); };
    for (const std::string& column : words(table.texts)) isRight[column] = [](const Value& v) { return v.IsString(); };
    for (const std::string& column : words(table.numbers))
        isRight[column] = [](const Value& v) { return v.IsNumber(); };
    for (const std::string& column : words(table.maps)) isRight[column] = isTextMap;
    for (const std::string& column : words(table.options)) isRight[column] = [](const Value& v) { return v.IsInt(); };
    for (const std::string& column : words(table.flags)) isRight[column] = [](const Value& v) { return v.IsBool(); };

    Strings faults;
    std::set<std::string> seen;
    for (const auto& [name, value] : members(row)) {
        const std::string column = name.GetString();
        // A parsed object can hold the same name twice, and a lookup by name would show just one
        // of the two.
        if (!seen.insert(column).second) faults.push_back(column + " is there twice");
        if (!isRight.contains(column))
            faults.push_back("nobody reads " + column);
        else if (!isRight[column](value))
            faults.push_back(column + " is of the wrong type");
    }
    // The other lists are left out here on purpose of their meaning: a missing number, map, option
    // or flag is no fault.
    for (const std::string& column : words(table.ints + " " + table.texts))
        if (!seen.contains(column)) faults.push_back("no " + column);
    return faults;
}

/// Every row of a file stands on a line of its own, below the line that opens the table.
Strings faultsIn(const Table& table, const Value& document) {
    // A missing "data" is a fault of its own, while a list without rows passes.
    if (!find(document, "data")) return {table.name + ".json has no rows"};
    Strings faults;
    std::set<std::string> keys;
    for (int line = 2; const Value& row : elements(document, "data")) {
        Strings found = faultsInRow(table, row);
        // Missing and repeated keys are added behind the row's other faults, and the keys are
        // compared over the whole file.
        const std::string key = keyOf(row, table.keys);
        if (key.empty())
            found.push_back("no key");
        else if (!keys.insert(key).second)
            found.push_back("the key " + key + " is there twice");
        for (const std::string& fault : found)
            faults.push_back(table.name + ".json:" + std::to_string(line) + ": " + fault);
        ++line;
    }
    return faults;
}

/// The printf conversions of a text in their order, then its {PLACEHOLDERS} in any order.
Strings marksOf(const std::string& text) {
    // "%d of %s, {X}%" gives %d, %s and {X}: the last % has nothing behind it and is skipped. The
    // order of the conversions matters because arguments are passed by position, whereas
    // placeholders are found by name, so a set sorts them and drops repeats.
    Strings marks;
    for (size_t at = text.find('%'); at != std::string::npos; at = text.find('%', at + 1)) {
        // Skips width and precision, so "%.2f" is taken whole. Anything else than d, f, s or %
        // behind them makes the sign plain text.
        const size_t end = text.find_first_not_of("0123456789.", at + 1);
        if (end == std::string::npos || std::string("dfs%").find(text[end]) == std::string::npos) continue;
        marks.push_back(text.substr(at, end - at + 1));
        // Goes on behind the conversion, so that the second sign of "%%" does not start another
        // one.
        at = end;
    }
    std::set<std::string> placeholders;
    for (size_t at = text.find('{'); at != std::string::npos; at = text.find('{', at + 1))
        placeholders.insert(text.substr(at, text.find('}', at) - at + 1));
    marks.insert(marks.end(), placeholders.begin(), placeholders.end());
    return marks;
}

/// Which of them is right depends on how the number sounds, and the next level has another one.
bool hasParticleBehindNumber(const std::string& korean) {
    // The particle counts only if a blank, a punctuation mark or the end follows; otherwise it is
    // the start of a longer word, as in "%d을지로". The Korean syllables are several bytes long in
    // UTF-8, so they stand as alternatives and not inside brackets, where each byte would count
    // alone.
    static const std::regex particle("([0-9}]|%[ds])(을|를|이|가|은|는|과|와|로|으로)([ .,!?]|$)");
    return std::regex_search(korean, particle);
}

// Runs the usual table check with EN and KR as required texts, then compares the two texts of each
// row. OS_error_Lang is the one table whose rows are keyed by ID.
Strings faultsInTexts(const std::string& name, const Value& document) {
    const std::string key = name == "OS_error_Lang" ? "ID" : "NAME";
    Strings faults = faultsIn({name, key, "", "", "EN KR"}, document);
    for (const Value& row : elements(document, "data")) {
        const std::string english = getStr(row, "EN"), korean = getStr(row, "KR");
        if (english.empty() || korean.empty()) faults.push_back(name + " " + keyOf(row, key) + ": an empty text");
        if (marksOf(english) != marksOf(korean))
            faults.push_back(name + " " + keyOf(row, key) + ": EN and KR are filled in differently");
        if (hasParticleBehindNumber(korean))
            faults.push_back(name + " " + keyOf(row, key) + ": a Korean particle right behind a number");
    }
    return faults;
}

/// A language with a file of its own says there what the tables say in English.
Strings faultsInLanguage(const std::string& code, const Value& language) {
    // Compares in both directions: a key of the tables without a text, and a text whose key no
    // table has. The English column is the measure for the marks, as it is for Korean.
    Strings faults;
    for (const std::string& name : kLanguageTables) {
        const rapidjson::Document table = loadTable(name);
        // A table that the language lacks is replaced by a null value, so its keys are reported as
        // missing one by one.
        const Value none, *own = find(language, name), &texts = own ? *own : none;
        std::set<std::string> keys;
        for (const Value& row : elements(table, "data")) {
            const std::string key = keyOf(row, name == "OS_error_Lang" ? "ID" : "NAME"), text = getStr(texts, key);
            keys.insert(key);
            if (text.empty())
                faults.push_back(code + " lacks " + name + " " + key);
            else if (marksOf(text) != marksOf(getStr(row, "EN")))
                faults.push_back(code + ": " + name + " " + key + " is filled in differently than in English");
        }
        for (const auto& [key, text] : members(texts))
            if (!keys.contains(key.GetString()))
                faults.push_back(code + ": nobody reads " + name + " " + key.GetString());
    }
    return faults;
}

// The pointers lead into the document, which must outlive the map; callers keep it in a variable
// for that reason. Of two rows with the same id the later one wins.
std::map<int, const Value*> rowsOf(const Value& table, const std::string& key = "KEY") {
    std::map<int, const Value*> rows;
    for (const Value& row : elements(table, "data")) rows[getInt(row, key)] = &row;
    return rows;
}

// The ids come out of a map, sorted and without repeats, so they can be compared with range()
// whatever the order in the file.
std::vector<int> idsOf(const std::string& table, const std::string& key = "KEY") {
    const rapidjson::Document document = loadTable(table);
    std::vector<int> ids;
    for (const auto& [id, row] : rowsOf(document, key)) ids.push_back(id);
    return ids;
}

std::vector<int> range(int first, int last) {
    std::vector<int> ids;
    for (int id = first; id <= last; ++id) ids.push_back(id);
    return ids;
}

// The episode tables share one set of columns and are keyed by Stage, so their description is put
// together here and not in kTables.
TEST(Tables, NothingIsSkipped) {
    for (const Table& table : kTables) EXPECT_THAT(faultsIn(table, loadTable(table.name)), IsEmpty());
    for (const std::string& name : words(eachEpisode("Adventure")))
        EXPECT_THAT(faultsIn({name, "Stage", kAdventure}, loadTable(name)), IsEmpty());
    for (const std::string& name : kLanguageTables) EXPECT_THAT(faultsInTexts(name, loadTable(name)), IsEmpty());
}

TEST(Tables, EveryLanguageHasEveryText) {
    for (const auto& file : std::filesystem::directory_iterator("Resources/table/language")) {
        if (file.path().extension() != ".json") continue;
        // The name of the file without its ending serves as the code of the language in the
        // messages.
        EXPECT_THAT(faultsInLanguage(file.path().stem(), load(file.path())), IsEmpty());
    }
}

TEST(Tables, HoldEveryIdThatTheGameAsksFor) {
    EXPECT_EQ(idsOf("Hero"), heroIds());
    EXPECT_EQ(idsOf("HeroAdventure"), heroIds());
    EXPECT_EQ(idsOf("Boss"), range(1, 4));
    EXPECT_EQ(idsOf("Spell"), range(1, 8));
    EXPECT_EQ(idsOf("Item"), range(1, 4));
    EXPECT_EQ(idsOf("EpisodeList", "Episode"), range(1, kEpisodes));
    // Stage numbers run on through the episodes: each table starts where the one before it ended,
    // kStagesPerEpisode further on.
    for (int first = 1; const std::string& name : words(eachEpisode("Adventure"))) {
        EXPECT_EQ(idsOf(name, "Stage"), range(first, first + kStagesPerEpisode - 1));
        first += kStagesPerEpisode;
    }

    // The ids that the code knows, looked up from 1 to 1999, must equal those of the table, so a
    // kind missing on either side shows up. The upper end has to grow if the code gets ids beyond
    // it.
    std::vector<int> gimmicks = range(1, 1999);
    std::erase_if(gimmicks, [](int id) { return !RV::GimicKind::find(id); });
    EXPECT_EQ(idsOf("Gimmick"), gimmicks);
}

// Each owner has a table of its own, such as LevelupHero_3, and its levels must run from 1 to
// MAX_LV without a gap or a surplus.
void checkLevels(const std::string& owner, const std::string& ints, const std::string& numbers) {
    const rapidjson::Document owners = loadTable(owner);
    for (const auto& [id, row] : rowsOf(owners)) {
        const std::string name = "Levelup" + owner + "_" + std::to_string(id);
        EXPECT_THAT(faultsIn({name, "LV", ints, numbers}, loadTable(name)), IsEmpty());
        EXPECT_EQ(idsOf(name, "LV"), range(1, getInt(*row, "MAX_LV"))) << name;
    }
}

TEST(Tables, EveryHeroAndSpellHasItsLevels) {
    checkLevels("Hero", kStrengths, "");
    checkLevels("Spell", "ATK", "SK_PARAM_01");
}

// The texts are split over two tables, up to hero 30 and from 31 on. The number of the table goes
// in front of the key, so hero 31 is looked up as "2SK_DSC_HERO_31" and a text in the wrong table
// counts as missing.
void checkDescriptions(const std::string& tables, const std::string& keys) {
    std::map<std::string, std::string> texts;
    for (const std::string& part : {"1", "2"}) {
        const rapidjson::Document table = loadTable(tables + part);
        for (const Value& row : elements(table, "data")) texts[part + getStr(row, "NAME")] = getStr(row, "EN");
    }
    const rapidjson::Document heroes = loadTable("Hero");
    for (const auto& [id, hero] : rowsOf(heroes)) {
        const std::string key = keys + std::to_string(id);
        const std::string text = texts[(id <= 30 ? "1" : "2") + key];
        EXPECT_NE(text, "") << key << " is not in its table";
        for (const std::string& mark : marksOf(text)) {
            // Takes off the braces, so "{ATK_MULTI}" becomes the column ATK_MULTI.
            const std::string column = mark.substr(1, mark.size() - 2);
            // SK_ATK is let through because it comes from the level tables and is no column of
            // Hero.
            EXPECT_TRUE(column == "SK_ATK" || find(*hero, column)) << key << " shows 0 for " << column;
        }
    }
}

TEST(Tables, DescriptionsShowWhatTheHeroHas) {
    checkDescriptions("Hero_sk_dsc_Lang_", "SK_DSC_HERO_");
    checkDescriptions("Hero_passive_dsc_Lang_", "PASSIVE_DSC_HERO_");
}

TEST(Tables, EveryHeroIsDescribed) {
    const std::pair<const char*, const char*> texts[] = {
        {"Hero_dsc_Lang", "DSC_HERO_"}, {"Hero_sk_name_Lang", "SK_NAME_HERO_"}, {"Hero_story_Lang", "STORY_HERO_"}};
    for (const auto& [name, key] : texts) {
        const rapidjson::Document table = loadTable(name);
        // Collects the names first, so that a failure can list what the table does hold.
        Strings there;
        for (const Value& row : elements(table, "data")) there.push_back(getStr(row, "NAME"));
        for (const int id : heroIds()) EXPECT_THAT(there, Contains(key + std::to_string(id))) << name;
    }
}

TEST(Tables, FaultsAreNamedWithTheirLine) {
    const auto faults = [](const std::string& rows) {
        // HP is a required whole number, RATE a number that may be missing and NAME a required
        // text. The faulty rows below leave RATE out without a complaint.
        return faultsIn({"T", "KEY", "HP", "RATE", "NAME"}, parse("{\"data\": [" + rows + "]}", "T"));
    };
    const std::string good = R"({"KEY": 1, "HP": 5, "RATE": 0.5, "NAME": "a"})";
    EXPECT_THAT(faults(good), IsEmpty());
    EXPECT_THAT(faults(good + "," + good), ElementsAre("T.json:3: the key 1 is there twice"));
    EXPECT_THAT(faults(R"({"HP": 5, "NAME": "a"})"), ElementsAre("T.json:2: no key"));
    EXPECT_THAT(faults(R"({"KEY": 1, "HP": 5.0, "NAME": "a"})"), ElementsAre("T.json:2: HP is of the wrong type"));
    // A misspelt column is reported twice, once as unread and once as missing.
    EXPECT_THAT(faults(R"({"KEY": 1, "HP": 5, "Name": "a"})"),
                ElementsAre("T.json:2: nobody reads Name", "T.json:2: no NAME"));

    // The marks are %d, %s, {X} against %s, %d, {X}: the same set, but the arguments would be
    // filled in the wrong order.
    const auto texts = R"({"data": [{"NAME": "A", "EN": "%d of %s, {X}%", "KR": "%s {X} %d"}]})";
    EXPECT_THAT(faultsInTexts("T", parse(texts, "T")),
                ElementsAre(HasSubstr("A: EN and KR are filled in differently")));
    for (const char* korean : {"{X}로 칩니다", "%d을 줍니다", "{X}은, 아니"})
        EXPECT_TRUE(hasParticleBehindNumber(korean)) << korean;
    // Here a % stands between number and particle, or the syllable is part of a longer word.
    for (const char* korean : {"{X}%로 칩니다", "{X}의 피해", "%d을지로", "%d라운드마다"})
        EXPECT_FALSE(hasParticleBehindNumber(korean)) << korean;
}

// ---- stages

struct Cell {
    // Lets cells be compared and used as keys of a map or set. The order goes by x and then y, so
    // faults are listed column by column.
    auto operator<=>(const Cell&) const = default;
    Cell operator+(Cell step) const { return {x + step.x, y + step.y}; }

    int x, y;
};

// These describe parts of a room and not rows of a table, so they have neither name nor keys and
// are used with faultsInRow directly.
const Table kInfo = {.ints = "width height gravity difficulty", .options = "slide popupId bgm", .flags = "bosswarning"};
const Table kCell = {.ints = "type id",
                     .options = "cube team controlType turn direction",
                     .flags = "maker drop attackable topGauge chain"};
// Units that wait in a rail, a bag or under the ice; the flags that belong to a place on the board
// are unread here.
const Table kSpawn = {.ints = "type id", .options = "team controlType cube turn"};
const Table kGoal = {.ints = "type typeid value"};
const std::string kRails = "rail1 rail2 rail3 rail4 rail5 railSpecial r1 r2 r3 r4 hidden randombox";

// The values of "type" in the stage files. 0 is not among them: it marks a hole.
enum Category { Colour = 1, Hero, Gimmick, Boss };

// Looks at the names alone; what the members hold is left to other checks.
Strings unreadIn(const Value& value, const std::string& names) {
    Strings faults;
    const Strings known = words(names);
    for (const auto& [name, member] : members(value))
        if (std::ranges::find(known, name.GetString()) == known.end())
            faults.push_back(std::string("nobody reads ") + name.GetString());
    return faults;
}

/// Finds what is wrong with one room of a stage file.
class RoomCheck {
 public:
    // The parameters hide the members of the same name, so room.width is read from the game's Room
    // while the member keeps its JSON. That JSON and the gimmick table are borrowed and must
    // outlive the check.
    RoomCheck(const RV::Room& room, const Value& gimmicks)
        : room(room.json), width(room.width), height(room.height), gimmicks(rowsOf(gimmicks)) {
        // One step in the direction in which blocks fall. y grows upwards, so falling down lowers
        // it.
        const std::map<RV::Gravity, Cell> falls = {{RV::Gravity::Down, {0, -1}},
                                                   {RV::Gravity::Up, {0, 1}},
                                                   {RV::Gravity::Left, {-1, 0}},
                                                   {RV::Gravity::Right, {1, 0}}};
        down = falls.at(room.gravity);
    }

    // Expects a room that has "info" and "map". The cells must be gathered before the checks
    // start, as those look at neighbours and count units through them.
    Strings run() {
        faults = unreadIn(room, "info map ice missionType missionList " + kRails);
        expect("info", kInfo, *find(room, "info"));
        // The map is nested by column and then by row: {"0": {"2": ...}} is the cell 0-2. Cells of
        // the board that need no entry are simply not there.
        for (const auto& [x, column] : members(*find(room, "map")))
            for (const auto& [y, entry] : members(column))
                cells[{std::stoi(x.GetString()), std::stoi(y.GetString())}] = &entry;
        for (const auto& [cell, entry] : cells) checkCell(cell, *entry);
        for (const std::string& rail : words(kRails))
            for (const Value& unit : elements(room, rail)) checkUnit(rail, unit, kSpawn);
        checkRefill();
        checkIce();
        checkMission();
        return faults;
    }

 private:
    // A hole has its columns checked and nothing more, since it holds no unit. For the rest the
    // makers and drops are refused and the unit is looked up.
    void checkCell(Cell cell, const Value& entry) {
        if (cell.x >= width || cell.y >= height) fault(cell, "outside the room");
        if (getInt(entry, "type") == 0) return expect(name(cell), kCell, entry);
        if (find(entry, "maker") || find(entry, "drop")) fault(cell, "only a hole makes or drops blocks");
        checkUnit(name(cell), entry, kCell);
        const bool falls = getInt(entry, "type") == Hero || gimmickFlag(entry, "DROP");
        // The neighbour in the direction of the fall takes blocks off the board, so the unit would
        // be gone before the first move. Heroes and gimmicks with DROP set are the ones tested.
        if (falls && hasFlag(cell + down, "drop")) fault(cell, "falls out of the board at once");
    }

    void expect(const std::string& place, const Table& table, const Value& value) {
        for (const std::string& fault : faultsInRow(table, value)) faults.push_back(place + ": " + fault);
    }

    // Used for the cells as well as for the rails, which differ in the columns they may have.
    void checkUnit(const std::string& place, const Value& unit, const Table& table) {
        expect(place, table, unit);
        const int type = getInt(unit, "type"), id = getInt(unit, "id");
        if (!isKnown(type, id))
            faults.push_back(place + ": no unit " + std::to_string(type) + "/" + std::to_string(id));
    }

    bool isKnown(int type, int id) const {
        if (type == Hero) return RV::HeroKind::find(id);
        if (type == Gimmick) return gimmicks.contains(id);
        if (type == Boss) return id >= 1 && id <= 4;
        // Ids 21 to 24 stand for a draw from the bags r1 to r4, so 23 is known only if r3 has
        // something in it.
        const bool drawn = id >= 21 && id <= 24 && !elements(room, "r" + std::to_string(id - 20)).empty();
        return type == Colour && ((id >= 1 && id <= 5) || id == 10 || (id >= 11 && id <= 14) || drawn);
    }

    // Gives false for an unknown id too, so such a unit is reported by checkUnit and not once more
    // by the checks that use this.
    bool gimmickFlag(const Value& unit, const std::string& column) const {
        const auto row = gimmicks.find(getInt(unit, "id"));
        return getInt(unit, "type") == Gimmick && row != gimmicks.end() && getInt(*row->second, column) != 0;
    }

    bool hasFlag(Cell cell, const std::string& flag) const {
        return cells.contains(cell) && getBool(*cells.at(cell), flag);
    }

    // A cell without an entry is an ordinary one and can be played; holes and places outside the
    // board cannot.
    bool isPlayable(Cell cell) const {
        if (cell.x < 0 || cell.y < 0 || cell.x >= width || cell.y >= height) return false;
        return !cells.contains(cell) || getInt(*cells.at(cell), "type") != 0;
    }

    // Gimmicks with STAY set do not move, so nothing falls through them.
    bool isBlocked(Cell cell) const { return cells.contains(cell) && gimmickFlag(*cells.at(cell), "STAY"); }

    /// New blocks fall from the makers, and slide past what stands in their way.
    void checkRefill() {
        // A flood from the cells below the makers, which are holes themselves. Cells that are left
        // without a visit could never be filled again.
        std::set<Cell> reached;
        std::vector<Cell> next;
        for (const auto& [cell, entry] : cells)
            if (hasFlag(cell, "maker")) next.push_back(cell + down);
        while (!next.empty()) {
            const Cell cell = next.back();
            next.pop_back();
            // The insert comes last, so reached holds open cells alone, and a cell met for the
            // second time ends its path; that is what makes the loop stop.
            if (!isPlayable(cell) || isBlocked(cell) || !reached.insert(cell).second) continue;
            const Cell below = cell + down;
            // Swapping x and y of the fall gives the directions across it. From 1-2 with a fall of
            // {0, -1} the next cells are 1-1, 0-1 and 2-1, and it works the same for a fall to the
            // side.
            next.insert(next.end(), {below, below + Cell{down.y, down.x}, below + Cell{-down.y, -down.x}});
        }
        for (Cell cell{0, 0}; cell.x < width; ++cell.x)
            for (cell.y = 0; cell.y < height; ++cell.y)
                if (isPlayable(cell) && !isBlocked(cell) && !reached.contains(cell))
                    fault(cell, "no new block comes here");
    }

    void checkIce() {
        const Value* ice = find(room, "ice");
        const auto covers = ice ? members(*ice) : std::span<const Value::Member>();
        // Each hidden block needs a piece of ice to lie under.
        if (elements(room, "hidden").size() > covers.size()) faults.push_back("more hidden blocks than ice");
        for (const auto& [key, layers] : covers) {
            // A key that cannot be read leaves the cell at -1, which is outside the board and so
            // becomes a fault. "2-5" gives x 2 and y 5.
            Cell cell{-1, -1};
            std::sscanf(key.GetString(), "%d-%d", &cell.x, &cell.y);
            // Ice may not share its cell with an entry of the map, not even with a hole.
            if (!isPlayable(cell) || cells.contains(cell)) fault(cell, "ice needs a playable cell of its own");
            if (!layers.IsInt() || layers.GetInt() < 1 || layers.GetInt() > 2) fault(cell, "ice has one or two layers");
        }
    }

    /// How many units of a kind the room starts with, under the ice or on it.
    int count(int type, int id) const {
        const auto matches = [&](const Value& unit) { return isKind(unit, type, id); };
        // Ice is kept apart from the map, so its places are added here as gimmick 19. A place with
        // two layers counts once.
        const Value* ice = type == Gimmick && id == 19 ? find(room, "ice") : nullptr;
        return static_cast<int>(std::ranges::count_if(cells, [&](auto& cell) { return matches(*cell.second); }) +
                                std::ranges::count_if(elements(room, "hidden"), matches) +
                                (ice ? members(*ice).size() : 0));
    }

    static bool isKind(const Value& unit, int type, int id) {
        constexpr int kChain = 20, kChicken = 4, kPlucked = 5;
        // A chain is a flag on another unit and not a unit with an id, so gimmick 20 is found by
        // the flag.
        if (type == Gimmick && id == kChain) return getBool(unit, "chain");
        // Gimmick 4 also counts as 5, so an objective for 5 can be met by either. The call does
        // not go deeper, because 4 has no such rule.
        if (type == Gimmick && id == kPlucked && isKind(unit, type, kChicken)) return true;
        return getInt(unit, "type") == type && getInt(unit, "id") == id;
    }

    /// Among the new blocks.
    bool fallsIn(int type, int id) const {
        // Looks at the four bags and not at the rails, whose units are not counted as a supply.
        return std::ranges::any_of(words("r1 r2 r3 r4"), [&](const std::string& bag) {
            return std::ranges::any_of(elements(room, bag), [&](const Value& unit) { return isKind(unit, type, id); });
        });
    }

    void checkMission() {
        const int mission = getInt(room, "missionType");
        if (mission < 1 || mission > 3) faults.push_back("no such mission type");
        if (elements(room, "missionList").size() > 3) faults.push_back("only three objectives are read");
        for (const Value& goal : elements(room, "missionList")) {
            expect("objective", kGoal, goal);
            const int type = getInt(goal, "type"), id = getInt(goal, "typeid");
            // Colours are not counted, and neither is a kind that can fall in, as its number is
            // not fixed at the start. For the others the units on the board and under the ice have
            // to reach the value.
            if (type != Colour && !fallsIn(type, id) && count(type, id) < getInt(goal, "value"))
                faults.push_back("not enough " + std::to_string(type) + "/" + std::to_string(id) +
                                 " for its objective");
        }
        // Mission 2 needs gimmick 28, or else 29 together with 23, 24 and 25; three of these four
        // are not enough.
        const bool unlockable = count(Gimmick, 29) && count(Gimmick, 23) && count(Gimmick, 24) && count(Gimmick, 25);
        if (mission == 2 && !count(Gimmick, 28) && !unlockable) faults.push_back("no door that opens");
    }

    static std::string name(Cell cell) { return "cell " + std::to_string(cell.x) + "-" + std::to_string(cell.y); }
    void fault(Cell cell, const std::string& what) { faults.push_back(name(cell) + ": " + what); }

    const Value& room;
    const int width, height;
    // Points into the table that the caller passed, by id.
    const std::map<int, const Value*> gimmicks;
    Cell down{0, 0};
    std::map<Cell, const Value*> cells;
    Strings faults;
};

TEST(Stages, CanBePlayed) {
    const rapidjson::Document gimmicks = loadTable("Gimmick");
    // The stage is read twice: by its path to look at the raw JSON, and through the search path by
    // the game's own reader.
    engine::Files::main().addSearchPath("Resources");
    for (const auto& file : std::filesystem::directory_iterator("Resources/stage")) {
        if (file.path().extension() != ".json") continue;
        const rapidjson::Document stage = load(file.path());
        EXPECT_THAT(unreadIn(stage, "bgImage bgEffect bgm items score turn team rooms gimic"), IsEmpty())
            << file.path();
        RV::stage().load("stage/" + file.path().filename().string());
        // A room that the game's reader dropped would otherwise go unnoticed, as the loop below
        // sees only the rooms it kept.
        EXPECT_EQ(RV::stage().rooms().size(), elements(stage, "rooms").size()) << file.path();
        for (const auto& room : RV::stage().rooms())
            EXPECT_THAT(RoomCheck(*room, gimmicks).run(), IsEmpty()) << file.path() << ", room " << room->index;
    }
}

TEST(Stages, FaultsOfARoomAreFound) {
    const rapidjson::Document gimmicks = loadTable("Gimmick");
    // Builds a room one cell wide and three high. The map entries are rows of column 0, and what
    // is added through more has to begin with a comma.
    const auto faults = [&](const std::string& map, const std::string& more = "") {
        const std::string info =
            R"("info": {"width": 1, "height": 3, "gravity": 6, "difficulty": 1}, "missionType": 1)";
        const rapidjson::Document json = parse("{" + info + more + ", \"map\": {\"0\": {" + map + "}}}", "room");
        return RoomCheck(RV::Room(json, 1), gimmicks).run();
    };
    // Sits in the top row, so new blocks go to 0-1 and then to 0-0.
    const std::string maker = R"("2": {"type": 0, "id": 0, "maker": true})";
    const std::string dropBox = R"(, "0": {"type": 0, "id": 0, "drop": true})";
    EXPECT_THAT(faults(maker), IsEmpty());
    // The same hole without its maker: the two cells below get nothing, while the hole itself is
    // not expected to be filled.
    EXPECT_THAT(faults(R"("2": {"type": 0, "id": 0})"),
                ElementsAre("cell 0-0: no new block comes here", "cell 0-1: no new block comes here"));
    // This gimmick stays in place and closes the column; with a width of 1 there is no way round
    // it.
    EXPECT_THAT(faults(maker + R"(, "1": {"type": 3, "id": 26})"), ElementsAre("cell 0-0: no new block comes here"));
    EXPECT_THAT(faults(maker + R"(, "0": {"type": 3, "id": 18})"), ElementsAre("cell 0-0: no unit 3/18"));
    // The id is known only with a filled bag r1, which this room does not have.
    EXPECT_THAT(faults(maker + R"(, "0": {"type": 1, "id": 21})"), ElementsAre("cell 0-0: no unit 1/21"));
    EXPECT_THAT(faults(maker + dropBox + R"(, "1": {"type": 2, "id": 1})"),
                ElementsAre("cell 0-1: falls out of the board at once"));
    EXPECT_THAT(faults(maker, R"(, "missionList": [{"type": 3, "typeid": 9, "value": 1}])"),
                ElementsAre("not enough 3/9 for its objective"));
    // The 1 is no boolean, so further faults may follow from the maker not being seen as one; the
    // test asks just for this message.
    EXPECT_THAT(faults(R"("2": {"type": 0, "id": 0, "maker": 1})"), Contains("cell 0-2: maker is of the wrong type"));
    EXPECT_THAT(faults(maker, R"(, "rail6": [])"), ElementsAre("nobody reads rail6"));
    EXPECT_THAT(faults(maker, R"(, "hidden": [{"type": 3, "id": 7}])"), ElementsAre("more hidden blocks than ice"));
}

// ---- layouts

TEST(Layouts, CanBeRead) {
    engine::Files& files = engine::Files::main();
    files.addSearchPath("Resources");
    // Offers a clear pixel for any name, so a layout is judged by its own content and not by the
    // pictures it uses.
    engine::Textures::main().sources.push_back([](const std::string&) { return engine::Picture{1, 1, {0, 0, 0, 0}}; });
    const std::string looks = files.read("looks.json").value();
    for (const auto& file : std::filesystem::recursive_directory_iterator("Resources")) {
        if (file.path().extension() != ".layout") continue;
        // The search path already leads into Resources, so the name must start below it.
        const std::string name = file.path().lexically_relative("Resources");
        // The read stands inside the check as well, so a layout that cannot be opened is reported
        // with its name and the loop goes on.
        EXPECT_NO_THROW(engine::readLayout(files.read(name).value(), looks)) << name;
    }
}

}  // namespace
