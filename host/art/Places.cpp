/*
 * Finds a fixed position for a child of a layout by matching the beginnings of both names against
 * a table. The first matching row wins, and a number after the matched part moves the place along
 * in even steps. Nothing is returned when no row fits.
 */
#include "host/art/Places.h"

#include <cstdlib>
#include <string>

namespace art {

namespace {

using engine::Vec2;

struct Place {
    std::string_view layout, child;  // how their names begin
    Vec2 first;
    Vec2 step{};  // to the next one, for names that end in a number
};

// Where one beginning contains another, the longer one has to stand above the shorter to be found.
// y grows upwards: the heroes have 112, the texts above the board about 1000 and more.
constexpr Place kPlaces[] = {
    // The battle: heroes at the bottom, the rest of what matters above the board.
    {"Ingame_stage", "FileNode_hero_", {76, 112}, {122, 0}},
    {"Ingame_stage", "nl_Text_turn_num", {320, 1074}},
    {"Ingame_stage", "nl_Text_room_num", {90, 1084}},
    {"Ingame_stage", "Button_exit", {590, 1086}},
    {"Ingame_stage", "Button_add_item", {488, 1084}},
    {"Ingame_stage", "f_Text_ITEM", {488, 1032}},
    {"Ingame_stage", "FileNode_1", {320, 1010}},
    {"Ingame_stage", "FileNode_4", {470, 984}},
    {"Ingame_stage", "f_Text_timer_time", {320, 1046}},

    {"Ingame_tesselleague", "Node_", {0, 0}},
    {"Ingame_tesselleague", "box_tesselleague_", {20, 20}},
    {"Ingame_tesselleague", "Text_opponent_nick", {200, 948}},
    {"Ingame_tesselleague", "nl_Text_tropy_num", {420, 948}},
    {"Ingame_tesselleague", "Button_exit", {592, 930}},
    {"Ingame_tesselleague", "Button_chat", {592, 218}},
    {"Ingame_tesselleague", "Button_speed_", {592, 218}},
    {"Ingame_tesselleague", "myTimer", {320, 222}},
    {"Ingame_tesselleague", "opponentTimer", {320, 918}},
    {"Ingame_tesselleague", "FileNode_hero_", {70, 112}, {118, 0}},
    {"Ingame_tesselleague", "FileNode_opp_", {70, 1030}, {118, 0}},
    {"Ingame_tesselleague", "spell_mine", {580, 112}},
    {"Ingame_tesselleague", "spell_opp", {580, 1030}},
    {"Ingame_tesselleague", "nl_Text_spell_level_1", {580, 974}},
    {"Ingame_tesselleague", "nl_Text_spell_level_2", {580, 56}},

    {"top_menu", "nl_Text_user_lv", {40, 1097}},
    {"top_menu", "top_menu_guage_middle", {126, 1097}},
    {"top_menu", "icon_exp", {40, 1097}},
    {"top_menu", "Button_menu_guage", {126, 1097}},
    {"top_menu", "nl_Text_gold_num", {326, 1097}},
    {"top_menu", "nl_Text_gem_num", {534, 1097}},
    {"top_menu", "Button_topmenu_", {402, 1097}, {208, 0}},
};

}  // namespace

std::optional<Vec2> placeOf(std::string_view layout, std::string_view child) {
    for (const Place& place : kPlaces) {
        if (layout.empty() || !layout.starts_with(place.layout) || !child.starts_with(place.child)) continue;
        // The copy gives atoi a terminated string, which a string_view does not promise. A rest
        // without a leading number reads as 0.
        const int number = std::atoi(std::string(child.substr(place.child.size())).c_str());
        // Numbers count from 1, and 0 is treated like 1: FileNode_hero_3 in Ingame_stage lands at
        // x = 76 + 2 * 122 = 320. Rows without a step stay put whatever the number.
        return place.first + place.step * static_cast<float>(std::max(number - 1, 0));
    }
    return {};
}

}  // namespace art
