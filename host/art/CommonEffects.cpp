/*
 * Holds the table of effects that are not tied to a single hero: marks of the board, lessons,
 * states of units, traps, monsters and bosses. Each row joins a name to a place, to one of the
 * functions in form, and to the values this function works with. The function gets the row itself
 * and builds the pieces and the length of the show from its colour, thing and size. Nothing is
 * computed here, so a new effect that fits an existing form needs only a row. commonEffects is the
 * one way to the table from outside.
 */
#include "host/art/Effects.h"

namespace art {

namespace {

using namespace form;

// The marks made by box all show the same picture with the same pulse, so colour is all that tells
// them apart. Two rows with one colour look alike, as the two for the opponent do. A new kind of
// mark therefore needs a colour of its own, and one that no block has.
constexpr Color kMine = kGreen, kTheirs = hex(0xff7ab8), kBySkill = hex(0xc04dff);

// In order: name, place, form, colour, thing and size; what follows the form may be left out if
// the form does not need it. Forms that show a thing, such as appear, fly, fall, shot and stay,
// need its name: "fire" becomes "thing_fire.png". The combo forms put "ways_" before it instead.
// Only bolt, ray and shot read the size themselves, as a length in cells: the arrow with 6 flies 6
// * 102 = 612 points. The other forms build the same pieces whatever the size says. Likewise aim,
// pointer, finger and waiting ignore the colour.
constexpr Effect kRows[] = {
    // --- marks of the board, in colours that stand out from every block's ---
    {"Ingame_Node/fx_box_select_1", kMiddle, box, kRed},  // an attack reaches it
    {"Ingame_Node/fx_box_select_2", kMiddle, box, kMine},
    {"Ingame_Node/fx_box_select_#", kMiddle, box, kBySkill},
    {"Ingame_Node/fx_box_blue_ai", kMiddle, box, kBlue},
    {"Ingame_Node/fx_box_pink_opponent", kMiddle, box, kTheirs},
    {"Ingame_Node/fx_box_pink_opponent_on", kMiddle, box, kTheirs},
    {"Ingame_Node/fx_warp_1", kMiddle, glow, kLight},
    {"Ingame_Node/fx_goal_arrow", kMiddle, pointer},
    {"Ingame_Node/loading_icon_1", kMiddle, waiting},
    {"Ingame_Node/fx_gague_timer_spark", kMiddle, spark, kLight},
    {"UI_fx_001/attack_point", kCorner, aim},
    {"UI_fx_001/attack_point_2x", kCornerOfFour, aim, engine::kWhite, "", 2},
    {"UI_fx_001/weak_point", kCorner, aim},

    // --- pages and lessons ---
    {"Node/fx_upgrade_1", kMiddle, bless, kLight},
    {"Node/fx_upgrade_3", kMiddle, glow, kLight},
    {"Node/fx_box_show_paticle_start", kMiddle, stars},
    {"Node/fx_box_show_paticle_loop", kMiddle, glow, kHoly, "", 2},
    {"Node/tuto_guide_circle_2", kMiddle, ring, kHoly},
    {"Node/tuto_guide_finger_2", kMiddle, finger},

    // --- skills that are ready, and those that begin ---
    {"Skill_on_fx_01/skill_on_fx", kMiddle, frame, kBlue},
    {"Skill_on_fx_01/sskill_on_fx", kMiddle, frame, kYellow},
    {"Skill_on_fx_01/skill_on_cha_fx", kCorner, bless, kAqua},
    {"Skill_on_fx_01/sskill_on_cha_fx", kCorner, bless, kYellow},
    {"Ingame_Node/fx_skill_on_1", kMiddle, wave, kAqua},
    {"Ingame_Node/fx_skill_on_2", kMiddle, wave, kYellow},

    // --- what holds a unit for some turns: it begins on the unit, and shows above it ---
    {"Ingame_Node/fx_cc_1_start", kCorner, appear, kFlame, "fire"},
    {"Ingame_Node/fx_cc_1_*", kMiddle, appear, kFlame, "fire", 0.8f},
    {"Ingame_Node/fx_cc_2_start", kCorner, appear, kRed, "wound"},
    {"Ingame_Node/fx_cc_2_*", kMiddle, appear, kRed, "wound", 0.8f},
    {"Ingame_Node/fx_cc_3_start", kCorner, appear, kShock, "lightning"},
    {"Ingame_Node/fx_cc_3_*", kMiddle, appear, kShock, "lightning", 0.8f},
    {"Ingame_Node/fx_cc_4_start", kCorner, appear, kYellow, "daze"},
    {"Ingame_Node/fx_cc_4_*", kMiddle, appear, kYellow, "daze", 0.8f},
    {"Ingame_Node/fx_cc_5_start", kCorner, appear, kVenom, "poison"},
    {"Ingame_Node/fx_cc_5_*", kMiddle, appear, kVenom, "poison", 0.8f},
    {"Ingame_Node/fx_cc_6_start", kCorner, appear, kPink, "magnet"},
    {"Ingame_Node/fx_cc_6_*", kMiddle, appear, kPink, "magnet", 0.8f},

    // --- what happens to every unit ---
    {"Ingame_Node/fx_star_stage_object", kMiddle, stars, engine::kWhite},
    {"common_fx_01/combo_on", kMiddle, comboSign, kLight, "combo_on"},
    {"common_fx_01/combo_on_02", kMiddle, comboSign, kLight, "combo_on_02"},
    {"common_fx_01/combo_on_03", kMiddle, comboSign, kLight, "combo_on_03"},
    {"common_fx_01/combo_circle", kMiddle, comboBlow, kLight, "combo_circle"},
    {"common_fx_01/combo_x", kMiddle, comboBlow, kLight, "combo_x"},
    {"common_fx_01/combo_cross", kMiddle, comboBlow, kLight, "combo_cross"},
    {"common_fx_01/create_smoke", kMiddle, smoke, engine::kWhite},
    {"common_fx_01/dead_minion", kMiddle, smoke, engine::kWhite},
    {"common_fx_01/dead_cha", kMiddle, smoke, engine::kWhite},
    {"common_fx_01/dead_boss", kMiddle, smoke, engine::kWhite, "", 2},
    {"common_fx_02/dead_minion", kCorner, smoke, engine::kWhite},
    {"common_fx_03/common_smoke_explosion_03", kMiddle, smoke, engine::kWhite},
    {"common_fx_03/common_smoke_pop_0#", kMiddle, smoke, engine::kWhite},
    {"common_fx_a_04/dragon_smoke_back", kMiddle, smoke, engine::kWhite, "", 2},
    {"common_fx_a_04/dragon_smoke_back_small", kMiddle, smoke, engine::kWhite},
    {"common_fx_a_01/lighting", kMiddle, bolt, hex(0xffee7a), "", 4},
    {"common_fx_a_02/atk_wave_fx", kMiddle, wave, kBlast},
    {"common_fx_a_06/ex_fx", kMiddle, blast, kBlast},
    {"common_fx_a_05/buff", kMiddle, bless, kLight},
    {"common_fx_a_05/heal_fx", kCorner, heal, kHeal},
    {"common_fx_a_05/holy_fx", kCorner, bless, kHoly},
    {"common_fx_a_05/shield_fx", kCorner, appear, kAqua, "shield"},
    {"common_fx_a_05/shield_fx_idle", kCorner, ring, hex(0x38b0ff)},
    {"common_fx_a_05/shield_fx_dead", kCorner, hit, kAqua},
    {"common_fx_a_05/sp_point", kMiddle, spark, kYellow},
    {"common_fx_a_05/sp_thumbnail_fx", kMiddle, hit, kYellow},

    // --- obstacles, traps and towers ---
    {"gimmick_fire/fire_hero_fx_01", kCorner, appear, kFlame, "fire"},
    {"gimmick_poison/poison_fx_water", kMiddle, fly, kVenom, "venom"},
    {"gimmick_poison/poison_fx_2", kCorner, appear, kVenom, "poison"},
    {"gimmick_portal/portal_warpspeed", kCorner, glow, kShock},
    {"gimmick_tower_bow/attack_fx", kMiddle, shot, kSteel, "arrow", 6},
    {"gimmick_tower_electric/tower_electric_attack_cha_fx", kMiddle, hit, kShock},
    {"gimmick_tower_electric/tower_electric_attak_fx", kMiddle, bolt, kShock, "", 1},

    // --- monsters ---
    {"gimmick_wolf/wolf_atk_fx", kMiddle, appear, kRed, "bite"},
    {"minion_fx_001/01_minion_attack", kMiddle, whirl, kSteel},
    {"minion_fx_005/skull_fx", kMiddle, fly, kPurple, "skull"},
    {"minion_fx_006/fx_minion_healer_shining", kMiddle, spark, kHeal},
    {"minion_fx_007/fx_minion_assassin_attack", kMiddle, cut, kSteel, "", 2},
    {"death_god_fx/fx_deathgod_attack", kMiddle, cut, kPurple},
    {"g_red_fx/fx_g_red_attack", kMiddle, hit, kRed},
    {"g_blue_fx/fx_g_blue_attack", kMiddle, hit, kBlue},
    {"g_gold_fx/fx_g_gold_attack", kMiddle, hit, kGold},
    // their gifts: hit points, skill points, and all of it
    {"golem_red/golem_r_element", kMiddle, stay, kRed, "heart", 0.6f},
    {"golem_blue/golem_b_element", kMiddle, stay, kBlue, "lightning", 0.6f},
    {"golem_gold/golem_g_element", kMiddle, stay, kGold, "star", 0.7f},

    // --- bosses ---
    {"boss_fx_common_01/boss_rage_icon", kMiddle, stay, kRed, "fire"},
    {"boss_001_fx_01/meteo_fx", kMiddle, fly, kFlame, "fireball"},
    {"boss_002_fx_01/attack_sword", {51, 0}, cut, kSteel, "", 2.5f},
    {"boss_002_fx_01/attack_up_fx", kMiddle, hit, kSteel},
    {"boss_002_fx_01/move_wind", kMiddle, smoke, kMist, "", 2},
    {"boss_002_fx_01/move_wind_strong", kMiddle, smoke, kMist, "", 2},
    {"cha_017_fx_02/boss_002_sk_fx", kMiddle, whirl, kHeal, "", 2},
    {"cha_017_fx_02/boss_002_sk_mini", kMiddle, whirl, kHeal},
    {"boss_003_fx/boss_003_attack", kMiddle, fall, kSteel, "spear"},
    {"boss_004_fx/boss_004_attack", kMiddle, appear, kRed, "fist"},
    {"boss_004_fx/boss_004_attack_02", {0, 15}, blast, kBlast, "", 1.5f},
};

}  // namespace

// The span points at the table without copying it. That is sound because the table is a constant
// at namespace scope and lives as long as the program, so callers may keep the span or pointers to
// its rows. The length comes from the array, so rows can be added or removed without a count to
// correct elsewhere. The order seen by callers is that of the table.
std::span<const Effect> commonEffects() {
    return kRows;
}

}  // namespace art
