/*
 * Loads the game's data tables into the shared `JsonTable`. Tables with a key column of their own
 * come first, then those keyed by "NAME", then the skins with their two keys. Last come the
 * numbered series, whose length is the row count of a table loaded before them. Ahead of all this,
 * downloaded tables are deleted once per version and build.
 */
#include "Classes/Scene/Tables.h"

#include <filesystem>
#include <string>

#include "Classes/Util/Engine.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Version.h"
#include "engine/system/Files.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

// Part of the settings key in `dropOldDownloads`: a new value makes the deletion happen once more.
constexpr const char* kBuild = "_170911";

struct TableKey {
    const char *table, *column;
};

constexpr TableKey kTables[]{
    {"Hero", "KEY"},         {"HeroAdventure", "KEY"},   {"HeroTransform", "KEY"}, {"HeroExp", "LV"},
    {"Rune", "KEY"},         {"RuneSlot", "Lv"},         {"Item", "KEY"},          {"Gimmick", "KEY"},
    {"Boss", "KEY"},         {"EpisodeList", "Episode"}, {"Spell", "KEY"},         {"SpellLv", "LV"},
    {"OS_error_Lang", "ID"},
};

constexpr const char* kNamedTables[]{
    "Nick_name",
    "Youtube_link",
    "Banner_Lang",
    "Boss_Lang",
    "Common_Lang",
    "Episode_dsc_Lang",
    "Error_popup_Lang",
    "Gimmick_Lang",
    "Guild_Lang",
    "Hero_common_Lang",
    "Hero_dsc_Lang",
    "Hero_name_Lang",
    "Hero_passive_dsc_Lang_1",
    "Hero_passive_dsc_Lang_2",
    "Hero_sk_dsc_Lang_1",
    "Hero_sk_dsc_Lang_2",
    "Hero_sk_name_Lang",
    "Hero_story_Lang",
    "Ingame_Lang",
    "Inventory_Lang",
    "Item_dsc_Lang",
    "Loading_Lang",
    "Login_Lang",
    "Mail_box_Lang",
    "Mission_Lang",
    "Popup_Lang",
    "Rune_dsc_Lang",
    "Setting_Lang",
    "Shop_Lang",
    "Show_Lang",
    "Spell_Lang",
    "Tessel_league_Lang",
    "Tutorial_Lang",
};

void load(const std::string& table, const char* column) {
    JsonTable::getInstance()->loadFromFile(table + ".json", table, column);
}

/// One table for each row of another.
void loadEach(const TableKey& series, const char* of) {
    // Files are numbered from 1. If "EpisodeList" has 3 rows, the series "Adventure" loads
    // Adventure1.json to Adventure3.json.
    const int count = JsonTable::getInstance()->getTableSize(of);
    for (int i = 1; i <= count; ++i) load(series.table + std::to_string(i), series.column);
}

void dropOldDownloads() {
    Settings& settings = Settings::main();
    const std::string key = format("RES_RESET_%s%s", kAppVersion, kBuild), &writable = Files::main().writablePath();
    // With no writable path nothing is marked as done, so a later start tries again.
    if (settings.getBool(key) || writable.empty()) return;
    // With the error code a failed deletion doesn't throw. The result isn't looked at: the key is
    // set either way.
    std::error_code missing;
    std::filesystem::remove_all(writable + "Resources/table", missing);
    settings.set(key, true);
}

}  // namespace

void loadTables() {
    dropOldDownloads();
    for (const auto& [table, column] : kTables) load(table, column);
    for (const char* table : kNamedTables) load(table, "NAME");
    JsonTable::getInstance()->loadFromFileWithTwoKeys("HeroSkin.json", "HeroSkin", "heroId", "skinId");
    // These must follow the loops above, which load "Hero", "Spell" and "EpisodeList"; their sizes
    // are needed here.
    loadEach({"LevelupHero_", "LV"}, "Hero");
    loadEach({"LevelupSpell_", "LV"}, "Spell");
    loadEach({"Adventure", "Stage"}, "EpisodeList");
    loadEach({"Episode_pop_Lang_", "NAME"}, "EpisodeList");
}

}  // namespace RV
