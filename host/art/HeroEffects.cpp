/*
 * Ties effect names, grouped by hero, to the way they are drawn: a place, a kind of drawing such
 * as cut or ray and, where a row needs them, a colour, a picture name, a number and an angle. The
 * table and its helper constants sit in an unnamed namespace, so heroEffects() is how other code
 * reaches them. Nothing here draws or searches; the caller receives a view of the rows in the
 * order they are written. All of it is fixed at compile time, so there is no setup call to make
 * first and no state that changes while the program runs.
 */
#include "host/art/Effects.h"

namespace art {

namespace {

using namespace form;

// Angles in degrees for the last value of a row. Rows that leave the angle out fit 0, pointing
// right: the five attack rows of cha_048 go 90, 45, none, -45, -90, a fan in even steps of 45.
// Negative therefore turns towards up. The number before the angle grows on the diagonals: there
// it is 1 for straight rows and 1.4 for slanted ones, and 2 against 2.8 in the blades of cha_006,
// which is about the square root of 2 (2 x 1.414 = 2.83). Keep that ratio when changing one row of
// such a set.
constexpr float kUp = -90, kDown = 90, kLeft = 180;
// This is not kUp because the angle is a turn given to a picture, and the result depends on how
// the picture itself leans. If upright means pointing at -90, a picture that gets there with a
// turn of -35 must lean at -90 + 35 = -55 before it. The value thus belongs to the "rocket"
// picture and has to change along with it. Both rows of cha_053 that use that picture share it and
// differ in size and name alone, 0.8 and 1.1. The "missile" row of cha_004 has its own turn of 63,
// so the two are not interchangeable.
constexpr float kUpright = -35;  // of rockets
// An offset for the second value of a row, used in place of kMiddle or kCorner. Going by the
// names, up is positive here while kUp is a negative angle, so don't carry a sign over from one to
// the other. The idle and the stack row of the cha_038 passive icon both use it, with the same
// picture and the same 0.7, so the two effects coincide in place and size; moving just one of them
// would make the icon jump when one follows the other. Offsets needed by a single row are written
// out in that row instead.
constexpr Vec2 kAbove{0, 48};    // whoever stands there stays in sight
// Colours the rows below share, kept here because they serve this table alone; a tint such as kRed
// comes from outside this file. The calls to hex() run at compile time, which constexpr demands,
// so its argument has to be a constant. kGhost colours all four rows of cha_031 and has no tie to
// the picture called "ghost", which cha_048 draws in kYellow: colour and picture are chosen
// separately in each row. kStone serves both the broken totem of cha_048 and the rocks of cha_051,
// so changing it alters two heroes at once.
constexpr Color kClaw = hex(0xffd0b0), kGhost = hex(0xb48cff), kStone = hex(0xc8b49a);

// Values are filled by position and those left off the end take the defaults of Effect, so a row
// that needs a later value must spell out the earlier ones: "" stands where no picture is named,
// and 1 where just the angle differs, as in the potions of cha_036. Names may hold # or end in *.
// Where such a name overlaps a narrower one, the narrower row comes first: cha_055_sk_rocket_smoke
// stands above cha_055_sk_rocket_*, and cha_048_sk_0#_visible above cha_048_sk_01_*. Keep this
// order, or a search from the top meets the broad row first.
constexpr Effect kRows[] = {
    // --- 1 Warrior ---
    {"cha_001_fx_02/sword", kMiddle, cut, kRed},
    {"cha_001_fx_02/swing", kMiddle, whirl, kRed},
    // --- 2 Archer ---
    {"cha_002_fx_01/arrow", kMiddle, shot, kGreen, "arrow", 6},
    {"cha_002_fx_01/arrow_sk", kMiddle, shot, kLight, "arrow", 6},
    {"cha_002_fx_01/arrow_damage", kMiddle, hit, kGreen},
    {"cha_002_fx_01/arrow_paticle", kMiddle, stars, engine::kWhite},
    {"cha_002_fx_01/arrow_sk_cha_star", kMiddle, bless, kYellow},
    // --- 3 Wizard ---
    {"cha_003_fx_01/lighting_cha", kMiddle, hit, hex(0xffee7a)},
    {"cha_003_fx_01/lighting_cha_ing", kMiddle, hit, hex(0xffee7a)},
    // --- 4 Bomber ---
    {"cha_004_fx_01/airplane_001", kCorner, fly, kRed, "airplane", 1.4f},
    {"cha_004_fx_02/airplane_smoke_001", kMiddle, smoke, engine::kWhite, "", 0.6f},
    {"cha_004_fx_02/dynamite_001", kMiddle, fly, kRed, "dynamite"},
    {"cha_004_fx_02/missile_001", kMiddle, fly, kRed, "missile", 1, 63},
    // --- 5 Tanker ---
    {"cha_005_fx_01/fx_tanker_atk_01", {-26, 51}, cut, kBlue, "", 1.2f},
    {"cha_005_fx_01/fx_tanker_atk_passive", {-26, 51}, cut, kRed, "", 1.6f},
    {"cha_005_fx_01/cha_005_sk_effect", kMiddle, wave, kBlue},
    // --- 6 Assassin ---
    {"cha_006_fx_01/cha_006_atk", {51, -51}, cut, kSteel},
    {"cha_006_fx_01/cha_006_sk_body", {26, 0}, whirl, kSteel},
    {"cha_006_fx_01/cha_006_sk_02", kMiddle, shot, kSteel, "blade", 2, kDown},
    {"cha_006_fx_01/cha_006_sk_03", kMiddle, shot, kSteel, "blade", 2.8f, 45},
    {"cha_006_fx_01/cha_006_sk_damaged", kMiddle, hit, kSteel},
    // --- 7 Gunner ---
    {"cha_007_fx_01/cha_007_atk_cha", kMiddle, ray, kLight, "", 1, kDown},
    {"cha_007_fx_01/cha_007_atk_target", kMiddle, hit, kFlame},
    {"cha_007_fx_01/cha_007_sk", kMiddle, aim},
    {"cha_007_fx_01/cha_007_sk_cha", kMiddle, ray, kLight, "", 1.5f, kDown},
    {"cha_007_fx_01/cha_007_sk_target", kMiddle, blast, kFlame, "", 0.7f},
    {"cha_007_fx_01/cha_007_ssk_smoke", kMiddle, smoke, kMist},
    {"cha_007_fx_01/cha_007_sk_kill_star_start", kCorner, appear, kYellow, "star"},
    {"cha_007_fx_01/cha_007_sk_kill_star_move", kMiddle, fly, kYellow, "star"},
    {"cha_007_fx_01/cha_007_sk_kill_star_end", kMiddle, stars, engine::kWhite},
    // --- 8 Supporter ---
    {"cha_008_fx_01/cha_008_atk_target", kMiddle, hit, kPink},
    {"cha_008_fx_01/cha_008_sk", kMiddle, wave, kPink},
    {"cha_008_fx_01/cha_008_sk_heal", kMiddle, heal, kHeal},
    // --- 9 Redbelt ---
    {"cha_009_fx_01/cha_009_fx_01", {51, 0}, appear, kFlame, "fist"},
    {"cha_009_fx_01/cha_009_sk_01", kMiddle, whirl, kFlame},
    // --- 10 Luke: light falls on him and on others ---
    {"cha_010_fx_01/atk_arrow_luke", kMiddle, shot, kShock, "arrow", 6},
    {"cha_010_fx_01/atk_arrow_attack", kMiddle, hit, kShock},
    {"cha_010_fx_01/sk_luke", kCorner, bless, kLight},
    {"cha_010_fx_01/sk_light", {26, 0}, ray, kLight, "", 3, kUp},
    {"cha_010_fx_01/sk_light_b", {26, 0}, ray, kShock, "", 3, kUp},
    {"cha_010_fx_01/sk_light_heal", {26, 51}, heal, kHeal},
    {"cha_010_fx_01/sk_paticle", {26, 0}, stars, engine::kWhite},
    // --- 11 Ary and Mory ---
    {"cha_011_fx_01/attack", {-102, 0}, ray, kAqua, "", 4},
    {"cha_011_fx_01/sk_meteo", kMiddle, fly, kAqua, "water"},
    {"cha_011_fx_01/sk_splash", kMiddle, blast, kAqua, "", 0.6f},
    // --- 13 Teo ---
    {"cha_013_fx_01/cha_013_fx_attack", kMiddle, cut, kGold},
    {"cha_013_fx_01/cha_013_sk_smoke", kMiddle, smoke, kMist},
    // --- 14 Persia: a gust while she runs ---
    {"cha_014/sk_run", kMiddle, fly, kAqua, "gust"},
    {"cha_014_fx_01/cha_014_attack", {0, -30}, cut, kAqua},
    {"cha_014_fx_01/cha_014_sk_attack", kMiddle, cut, kAqua, "", 1.3f},
    {"cha_014_fx_01/cha_014_sk_run_smoke", kMiddle, smoke, kMist, "", 0.6f},
    // --- 15 Red ---
    {"cha_015_fx_01/attack", kMiddle, ray, kRed, "", 1},
    {"cha_015_fx_01/damaged", kMiddle, cut, kRed},
    {"cha_015_fx_01/sk_attack", {51, 0}, cut, kRed, "", 1.2f},
    {"cha_015_fx_01/sk_damaged", kMiddle, hit, kRed},
    // --- 16 Dr. Jane ---
    {"cha_016/sk_bomb_end", kMiddle, appear, kFlame, "bomb", 1.3f},
    {"cha_016_fx_01/attack", kMiddle, ray, kShock, "", 1},
    {"cha_016_fx_01/cha_016_passive", kMiddle, bless, kShock},
    {"cha_016_fx_01/sk_wave", kMiddle, wave, kBlast, "", 2},
    // --- 17 Skullking ---
    {"cha_017_fx_02/skullking_sk_fx", kMiddle, whirl, kHeal},
    // --- 18 Efreet ---
    {"cha_018_fx_01/Ifrit_attack_fx", kMiddle, shot, kFlame, "fireball", 5},
    {"cha_018_fx_01/Ifrit_skill_fx", {0, -26}, blast, kFlame},
    // --- 19 D3000 ---
    {"cha_019_fx_01/D3000_attack_fx", kMiddle, ray, kRed, "", 4},
    {"cha_019_fx_02/D3000_sk_fx_wave", kMiddle, blast, kBlast, "", 1.4f},
    // --- 20 Ragoon ---
    {"cha_020_fx_01/ragoon_sk_fx", kMiddle, fly, kFlame, "fireball"},
    {"cha_020_fx_01/ragoon_sk_smoke_fx", kMiddle, smoke, kMist, "", 0.5f},
    // --- 21 Future Man ---
    {"cha_021/sk_idle", kMiddle, fly, kShock, "saucer", 1.5f},
    {"cha_021_fx_01/futureman_atk_fx", {-102, 0}, ray, kShock, "", 2},
    {"cha_021_fx_02/futureman_sk_fx", {0, -76}, ray, kHeal, "", 2.5f, kUp},
    {"cha_021_fx_02/futureman_sk_drop_fx", kMiddle, smoke, kMist},
    // --- 22 Shangrila ---
    {"cha_022_fx_02/shangriLa_sk_fx", kMiddle, hit, kGold},
    // --- 23 Hector: his roses are drawn upwards ---
    {"cha_023_fx_01/hector_attack2_fx", kMiddle, appear, kRed, "rose"},
    {"cha_023_fx_01/hector_sk2_fx", kMiddle, appear, kRed, "rose", 1.2f},
    {"cha_023_fx_01/hector_bomb_visible", kCorner, appear, kRed, "rose"},
    {"common_fx_a_07/ui_rose_target", kMiddle, aim},
    // --- 24 Ariel, and the ground of every area ---
    {"cha_024_fx_01/ariel_back_square_fx", kCorner, area, engine::kWhite},
    {"cha_024_fx_01/ariel_attack_fx", kMiddle, hit, kHoly},
    {"cha_024_fx_01/ariel_skill_fx", {-61, 112}, stay, kHoly, "flower"},
    {"cha_024_fx_01/ariel_buff", kMiddle, ring, kHoly},
    {"cha_024_fx_01/ariel_passive_skill_fx", kMiddle, heal, kHeal},
    {"cha_024_fx_01/Node_ariel_passive_fx", kMiddle, ray, kHeal, "", 1},
    // --- 25 Pitbull ---
    {"cha_025/sk_0#", kMiddle, roll, kSteel, "cha_025/ball"},
    {"cha_025_fx_01/pitbull_attack_fx", kMiddle, appear, kRed, "bite"},
    {"cha_025_fx_01/pitbull_smoke_fx", kMiddle, smoke, kMist, "", 0.6f},
    {"common_fx_a_02/cha_025_sk_wave_fx", kMiddle, wave, kBlast},
    // --- 26 Amazon: her boomerang is drawn to the left, from beyond the screen and back there ---
    {"cha_026_fx_01/amazon_attack_fx", kMiddle, shot, kGreen, "boomerang", 8.7f, kLeft},
    {"cha_026_fx_01/amazon_attack_02_fx", kMiddle, shot, kRed, "boomerang", 8.7f, kLeft},
    {"cha_026_fx_01/amazon_damag_fx", kMiddle, hit, kRed},
    {"cha_026_fx_01/amazon_sk", kMiddle, cut, kGreen, "", 1.3f},
    {"cha_026_fx_01/amazon_sk_idle", kMiddle, fly, kGreen, "boomerang"},
    {"cha_026_fx_01/amazon_skill_fx_node1_1", kMiddle, fly, kGreen, "boomerang"},
    // --- 27 Juliana ---
    {"cha_027/passive_drop*", kMiddle, fly, kPink, "cha_027/small"},
    {"cha_027_fx_01/juliana_attack_fx", kMiddle, ray, kPink, "", 4},
    {"cha_027_fx_01/juliana_enemy_fx", kMiddle, hit, kPink},
    {"cha_027_fx_01/juliana_sk_fx", kMiddle, blast, kPink, "", 0.8f},
    // --- 28 Vampire X ---
    {"cha_028_fx_01/vampireX_attack_fx", kMiddle, hit, kPurple},
    {"cha_028_fx_01/vampireX_bat_fx", kMiddle, fly, kPurple, "bat"},
    {"cha_028_fx_01/vampireX_bat_atk_fx", kMiddle, appear, kPurple, "bat"},
    {"cha_028_fx_02/vampireX_skill_fx", kMiddle, stay, kPurple, "bat"},
    // --- 29 Baobao ---
    {"cha_029_fx_01/baobao_attack_fx", {-102, 0}, ray, kGreen, "", 2},
    {"common_fx_a_07/fx_addeffect_sword", kMiddle, fly, kRed, "sword"},
    {"common_fx_a_07/fx_addeffect_shield", kCorner, appear, kAqua, "shield"},
    // --- 30 Nicole: her lightning comes from above, her light is put at her feet ---
    {"cha_030_fx_01/Nicole_attack_fx", kMiddle, appear, kPink, "note"},
    {"cha_030_fx_01/Nicole_skill_fx_0#", kMiddle, bolt, kShock, "", 4, kUp},
    {"cha_030_fx_01/Nicole_skill_up_fx", kMiddle, blast, kShock, "", 0.8f},
    {"cha_030_fx_01/Nicole_skill_spotlight_*", {0, 51}, glow, kHoly},
    {"cha_030_fx_01/Nicole_passive_start_fx", kCorner, smoke, kMist},
    {"cha_030_fx_01/Nicole_passive_bomb_fx", kCorner, blast, kPink, "", 0.8f},
    // --- 31 Grimm ---
    {"cha_031_fx_01/cha_031_attack_02_fx", kMiddle, cut, kGhost, "", 1, kUp},
    {"cha_031_fx_01/cha_031_passive_fx", {51, -51}, fly, kGhost, "ghost"},
    {"cha_031_fx_01/cha_031_skill_fx", kMiddle, bolt, kGhost, "", 4, kUp},
    {"cha_031_fx_01/cha_031_square_*", kMiddle, area, kGhost},
    // --- 32 Party ---
    {"cha_032/item_blue_drop", kMiddle, fly, kBlue, "cha_032/item_blue"},
    {"cha_032/item_green_drop", kMiddle, fly, kGreen, "cha_032/item_green"},
    {"cha_032/item_shield_drop", kMiddle, fly, kAqua, "cha_032/item_shield"},
    {"cha_032/sk_box_idle", kCorner, fly, kPurple, "box"},
    {"cha_032/sk_box_start", kCorner, fall, kPurple, "box"},
    {"cha_032/sk_box_open", kCorner, blast, kPurple, "", 0.7f},
    {"cha_032_fx_01/cha_032_attack_fx", kMiddle, hit, kFlame},
    {"cha_032_fx_01/cha_032_skill_fx", kMiddle, bless, kFlame},
    {"cha_032_fx_01/cha_032_skill_square_start_fx", kMiddle, area, kPurple},
    {"cha_032_fx_01/cha_032_skill_blue_fx", kMiddle, bless, kAqua},
    {"cha_032_fx_01/cha_032_skill_green_fx", kMiddle, heal, kHeal},
    {"cha_032_fx_01/cha_032_shield_broken", kMiddle, hit, kAqua},
    // --- 33 Yuki: what she strikes in her rage lies beside her ---
    {"cha_033/yuki_sword", kMiddle, fly, kRed, "sword"},
    {"cha_033_fx_01/cha_033_nomal_attck", kMiddle, cut, kSteel},
    {"cha_033_fx_01/cha_033_nomal_skill", kMiddle, cut, kSteel, "", 1.3f},
    {"cha_033_fx_01/cha_033_rage_attack_01", {51, 153}, cut, kRed, "", 1.3f},
    {"cha_033_fx_01/cha_033_rage_attack_02", {153, 153}, cut, kRed, "", 1.3f},
    {"cha_033_fx_01/cha_033_rage_attack_03", {51, -51}, cut, kRed, "", 1.3f},
    {"cha_033_fx_01/cha_033_rage_attack_04", {153, -51}, cut, kRed, "", 1.3f},
    {"cha_033_fx_01/cha_033_rage_attack_05", {153, 51}, cut, kRed, "", 1.3f},
    {"cha_033_fx_01/cha_033_rage_skill_01", {51, 153}, whirl, kRed},
    {"cha_033_fx_01/cha_033_rage_skill_02", {153, 153}, whirl, kRed},
    {"cha_033_fx_01/cha_033_rage_skill_03", {51, -51}, whirl, kRed},
    {"cha_033_fx_01/cha_033_rage_skill_04", {153, -51}, whirl, kRed},
    {"cha_033_fx_01/cha_033_rage_skill_05", {153, 51}, whirl, kRed},
    {"cha_033_fx_01/cha_033_rage_start", kCorner, appear, kRed, "fire"},
    {"cha_033_fx_01/cha_033_rage_idle", kCorner, glow, kRed},
    {"cha_033_fx_01/cha_033_rage_end", kCorner, smoke, kMist},
    {"cha_033_fx_01/cha_033_rage_circle", kCorner, wave, kRed},
    {"cha_033_fx_01/cha_033_sword_linked", kCorner, appear, kRed, "sword"},
    // --- 34 Gogoing ---
    {"cha_034_fx_01/cha_034_attack_fx", kMiddle, ray, kGreen, "", 4},
    {"cha_034_fx_01/cha_034_attack_cha_fx", kMiddle, hit, kGreen},
    {"cha_034_fx_01/cha_034_pumpkin_fx", kMiddle, smoke, kMist},
    {"cha_034_fx_01/cha_034_pumpkin_atk", kMiddle, blast, kFlame, "", 0.6f},
    {"cha_034_fx_01/cha_034_franken_fx", kMiddle, smoke, kMist},
    {"cha_034_fx_01/cha_034_franken_atk", kMiddle, blast, kPurple, "", 0.8f},
    {"common_fx_a_07/cha_034_target", kMiddle, aim},
    // --- 35 Namu ---
    {"cha_035_fx_01/cha_035_attack_fx", kMiddle, ray, kGreen, "", 4},
    {"cha_035_fx_01/cha_035_attack_*", kMiddle, smoke, kVenom, "", 0.7f},
    {"cha_035_fx_01/cha_035_explosion", kMiddle, blast, kVenom, "", 0.7f},
    {"cha_035_fx_01/cha_035_sk_gui_*", kMiddle, smoke, engine::kWhite},
    // --- 36 Dr. Nox ---
    {"cha_036/potion_g", kMiddle, fly, kGreen, "poison", 1, kLeft},
    {"cha_036/potion_p", kMiddle, fly, kPurple, "potion", 1, kLeft},
    {"cha_036_fx_01/cha_036_attack_fx", kMiddle, blast, kVenom, "", 0.7f},
    {"cha_036_fx_01/cha_036_skill_fx", kMiddle, blast, kPurple, "", 0.9f},
    {"cha_036_fx_01/cha_036_cha_skill", kCorner, appear, kVenom, "poison"},
    {"cha_036_fx_01/cha_036_rainbow_fx", kCorner, stars, engine::kWhite},
    // --- 37 Magnetic Girl ---
    {"cha_037_fx_01/cha_037_attack_fx", {51, 0}, ray, kBlue, "", 2},
    {"cha_037_fx_01/cha_037_passive_fx", {51, 0}, ray, kRed, "", 2},
    {"cha_037_fx_01/cha_037_attack_blue_fx", kMiddle, hit, kBlue},
    {"cha_037_fx_01/cha_037_attack_red_fx", kMiddle, hit, kRed},
    {"cha_037_fx_01/cha_037_skill_blue_wave_fx", kMiddle, wave, kBlue},
    {"cha_037_fx_01/cha_037_skill_red_wave_fx", kMiddle, wave, kRed},
    {"cha_037_fx_01/cha_037_skill_magnetic_*", kMiddle, appear, kShock, "magnet"},
    // --- 38 Tana ---
    {"cha_038_fx_01/cha_038_attack_fx", kMiddle, cut, kPurple},
    {"cha_038_fx_01/cha_038_passive_heal", kMiddle, heal, kHeal},
    {"cha_038_fx_01/cha_038_passive_icon_idle", kAbove, stay, kPurple, "shadow", 0.7f},
    {"cha_038_fx_01/cha_038_passive_icon_stack", kAbove, appear, kPurple, "shadow", 0.7f},
    {"cha_038_fx_01/cha_038_skill_in_fx", kMiddle, cut, kPurple, "", 1.3f},
    {"cha_038_fx_01/cha_038_skill_out_fx", kMiddle, smoke, kPurple},
    {"cha_038_fx_01/cha_038_skill_smoke", kMiddle, smoke, kMist},
    {"cha_038_fx_01/cha_038_skill_vanish", kMiddle, smoke, kPurple},
    // --- 39 the Queen ---
    {"cha_039_fx_01/cha_039_arrow", kMiddle, fly, kRed, "arrow"},
    {"cha_039_fx_01/cha_039_attack_fx", kMiddle, hit, kRed},
    {"cha_039_fx_01/cha_039_card_idle_fx", kCorner, ring, kAqua},
    {"cha_039_fx_01/cha_039_card_idle_red_fx", kCorner, ring, kRed},
    {"cha_039_fx_01/cha_039_passive_fx", kMiddle, blast, kRed, "", 0.7f},
    {"cha_039_fx_01/cha_039_passive_start_fx", kMiddle, smoke, engine::kWhite},
    {"cha_039_fx_01/cha_039_skill_fx", kMiddle, hit, kRed},
    // --- 40 Brute ---
    {"cha_040_fx_01/cha_040_attack_fx", kMiddle, appear, kRed, "bite"},
    {"cha_040_fx_01/cha_040_sk_eat_down_fx", {0, 51}, smoke, kMist, "", 1.3f},
    {"cha_040_fx_01/cha_040_sk_spit_fx", kMiddle, fly, kVenom, "venom"},
    {"cha_040_fx_01/cha_040_sk_steam_fx", kMiddle, smoke, kVenom},
    // --- 41 Punch Tony ---
    {"cha_041_fx_01/cha_041_attack_fx", kMiddle, appear, kRed, "fist"},
    {"cha_041_fx_01/cha_041_sk_fx", kMiddle, appear, kRed, "fist", 1.4f},
    {"cha_041_fx_01/cha_041_attack_smoke_fx", kMiddle, smoke, kMist, "", 0.6f},
    // --- 42 A. Hellsing ---
    {"cha_042_fx_01/cha_042_attack_fx", kMiddle, ray, kLight, "", 4},
    {"cha_042_fx_01/cha_042_passive_fx", kMiddle, cut, kClaw},
    // --- 43 Agent O ---
    {"cha_043_fx_01/cha_043_atk_fx", kMiddle, ray, kFlame, "", 4},
    {"cha_043_fx_01/cha_043_skill_fx", kMiddle, ray, kFlame, "", 4},
    {"cha_043_fx_01/cha_043_skill_atked_fx", kMiddle, blast, kFlame, "", 0.9f},
    {"cha_043_fx_01/cha_043_passive_atk", {0, 51}, blast, kFlame, "", 0.7f},
    // --- 44 Zeus: his thunder comes from above ---
    {"cha_044_fx_01/cha_044_attakk_fx", kMiddle, bolt, kShock, "", 4, kUp},
    {"cha_044_fx_01/cha_044_skill_fx*", kMiddle, bolt, hex(0xffee7a), "", 4, kUp},
    {"cha_044_fx_01/cha_044_ssk_fx", {0, 26}, wave, kShock, "", 1.3f},
    {"cha_044_fx_02/cha_044_passive_*", kMiddle, bless, kShock},
    // --- 45 Anton ---
    {"cha_045_fx_01/cha_045_attack_fx", kCorner, cut, kGold, "", 1.3f},
    {"cha_045_fx_01/cha_045_skill", kCorner, whirl, kGold},
    // --- 46 Zard ---
    {"cha_046_fx_01/cha_046_attack_fx", kMiddle, cut, kAqua},
    {"cha_046_fx_01/cha_046_skill_fx", kMiddle, wave, kAqua},
    {"cha_046_fx_01/cha_046_super_skill_fx", kMiddle, wave, kRed},
    {"cha_046_fx_01/cha_046_wheelwind", kMiddle, whirl, kAqua},
    {"cha_046_fx_01/cha_046_wheelwind_red", kMiddle, whirl, kRed},
    {"common_fx_a_02/cha_046_fx", kMiddle, hit, kRed},
    // --- 47 Roarhead ---
    {"cha_047/sk_meat", kMiddle, fly, kFlame, "meat"},
    {"cha_047_fx_01/cha_047_attack_cha_fx", kMiddle, cut, kClaw},
    {"cha_047_fx_01/cha_047_attack_fx", kMiddle, ray, kClaw, "", 1},
    {"cha_047_fx_01/cha_047_skill_cha_fx", kMiddle, cut, kRed, "", 1.3f},
    {"cha_047_fx_01/cha_047_skill_fx", kMiddle, ray, kRed, "", 1},
    {"cha_047_fx_01/cha_047_wolf_fx", kMiddle, appear, kRed, "bite"},
    {"cha_047_fx_01/cha_047_meat", kCorner, heal, kHeal},
    // --- 48 Mandow: out of his totem comes what strikes, heals, or gives skill points ---
    {"cha_048_fx_01/cha_048_attack_fx", kMiddle, hit, kVenom},
    {"cha_048_fx_01/cha_048_sk_01_attack_fx", kMiddle, hit, kRed},
    {"cha_048_fx_01/cha_048_sk_02_attack_fx", kMiddle, heal, kHeal},
    {"cha_048_fx_01/cha_048_sk_03_attack_fx", kMiddle, bless, kYellow},
    {"cha_048_fx_01/cha_048_sk_0#_attack_01", kCorner, ray, kLight, "", 1, kDown},
    {"cha_048_fx_01/cha_048_sk_0#_attack_02", kCorner, ray, kLight, "", 1.4f, 45},
    {"cha_048_fx_01/cha_048_sk_0#_attack_03", kCorner, ray, kLight, "", 1},
    {"cha_048_fx_01/cha_048_sk_0#_attack_04", kCorner, ray, kLight, "", 1.4f, -45},
    {"cha_048_fx_01/cha_048_sk_0#_attack_05", kCorner, ray, kLight, "", 1, kUp},
    {"cha_048_fx_01/cha_048_sk_0#_invisible", kCorner, smoke, kMist},
    {"cha_048_fx_01/cha_048_sk_0#_visible", kCorner, smoke, kMist},
    {"cha_048_fx_01/cha_048_sk_01_*", kCorner, stay, kRed, "skull"},
    {"cha_048_fx_01/cha_048_sk_02_*", kCorner, stay, kHeal, "heal"},
    {"cha_048_fx_01/cha_048_sk_03_*", kCorner, stay, kYellow, "ghost"},
    {"cha_048_fx_01/cha_048_totem_broken_fx", kCorner, smoke, kStone},
    {"cha_048_fx_01/cha_048_totme_big_fx", kCorner, smoke, kMist, "", 0.8f},
    // --- 49 Ukong ---
    {"cha_049_fx_01/cha_049_attack", kMiddle, hit, kGold},
    // --- 50 Orga: her mace flies out, turns there, and comes back ---
    {"cha_050_fx_01/cha_050_attack_start_fx", kMiddle, shot, kPurple, "mace", 3},
    {"cha_050_fx_01/cha_050_attack_idle_fx", {102, 0}, fly, kPurple, "mace"},
    {"cha_050_fx_01/cha_050_attack_end_fx", {306, 0}, shot, kPurple, "mace", 3, kLeft},
    {"cha_050_fx_01/cha_050_ssk_start_fx", kMiddle, shot, kRed, "mace", 3},
    {"cha_050_fx_01/cha_050_ssk_idle_fx", {102, 0}, fly, kRed, "mace"},
    {"cha_050_fx_01/cha_050_ssk_end_fx", {306, 0}, shot, kRed, "mace", 3, kLeft},
    {"cha_050_fx_01/cha_050_attacked_fx", kMiddle, hit, kPurple},
    {"cha_050_fx_01/cha_050_sk_cha", kMiddle, stay, kPurple, "mace"},
    {"cha_050_fx_01/cha_050_ssk_cha", kMiddle, stay, kRed, "mace"},
    // --- 51 Titan: the ground breaks open along these lines, and rocks fall ---
    {"cha_051_fx_01/cha_051_attack", kMiddle, ray, kStone, "", 4, kLeft},
    {"cha_051_fx_01/cha_051_attack_Up", kMiddle, ray, kStone, "", 4, kUp},
    {"cha_051_fx_01/cha_051_attack_Down", kMiddle, ray, kStone, "", 4, kDown},
    {"cha_051_fx_01/cha_051_attacked_Up", kMiddle, fall, kStone, "rock"},
    {"cha_051_fx_01/cha_051_sk", kMiddle, fly, kStone, "rock", 1.6f},
    {"cha_051_fx_01/cha_051_sk_rock", kMiddle, blast, kStone, "", 0.8f},
    {"cha_051_fx_01/cha_051_sk_smoke", kMiddle, smoke, kMist, "", 0.6f},
    {"cha_051_fx_01/cha_051_ssk", kMiddle, ray, kFlame, "", 4, kLeft},
    {"cha_051_fx_01/cha_051_ssk_Up", kMiddle, ray, kFlame, "", 4, kUp},
    {"cha_051_fx_01/cha_051_ssk_Down", kMiddle, ray, kFlame, "", 4, kDown},
    {"cha_051_fx_01/Node_crack", {0, 26}, smoke, kStone},
    // --- 52 Kiko ---
    {"cha_052_fx_01/cha_052_attck", kMiddle, fly, kPink, "bomb"},
    {"cha_052_fx_01/cha_052_attack_explosion", kMiddle, blast, kPink},
    {"cha_052_fx_01/cha_052_sk", kMiddle, fly, kPink, "gem"},
    {"cha_052_fx_01/cha_052_sk_start", kMiddle, bless, kPink},
    {"cha_052_fx_01/cha_052_sk_attack", kMiddle, fall, kPink, "gem"},
    {"cha_052_fx_01/cha_052_sk_block_*", kMiddle, appear, kPink, "gem", 1.3f},
    {"cha_052_fx_01/cha_052_sk_explosion", kMiddle, blast, kPink},
    // --- 53 Egor ---
    {"cha_053/bomb_small_rocket", kMiddle, fly, kRed, "rocket", 0.8f, kUpright},
    {"cha_053/bomb_large_rocket", kMiddle, fly, kRed, "rocket", 1.1f, kUpright},
    {"cha_053_fx_01/cha_053_attack", kCorner, hit, kFlame},
    {"cha_053_fx_01/cha_053_sk", kMiddle, blast, kBlast, "", 0.7f},
    {"cha_053_fx_01/cha_053_sk_02", kMiddle, blast, kBlast},
    {"cha_053_fx_01/cha_053_sk_smoke", kMiddle, smoke, kMist, "", 0.5f},
    {"cha_053_fx_01/cha_053_skill", kMiddle, blast, kBlast, "", 0.8f},
    // --- 54 Rocket Rider ---
    {"cha_054_fx_01/cha_054_attack", kMiddle, hit, kFlame},
    {"cha_054_fx_01/cha_054_sk", kMiddle, smoke, kMist, "", 1.3f},
    {"cha_054_fx_01/cha_054_sk_attack", kMiddle, blast, kBlast, "", 1.3f},
    {"cha_054_fx_01/cha_054_sk_explosion", kMiddle, blast, kBlast, "", 0.8f},
    {"common_fx_a_07/ui_rocketrider_*", kMiddle, aim},
    // --- 55 Rami ---
    {"cha_055_fx_01/cha_055_atk_cha", kMiddle, ray, kLight, "", 1, kUp},
    {"cha_055_fx_01/cha_055_atk_target", kMiddle, hit, kFlame},
    {"cha_055_fx_01/cha_055_passive", {0, 36}, bless, kRed},
    {"cha_055_fx_01/cha_055_passive_lupe", {0, 31}, glow, kRed},
    {"cha_055_fx_01/cha_055_sk_cha", kMiddle, smoke, kMist, "", 0.8f},
    {"cha_055_fx_01/cha_055_sk_rocket_smoke", kMiddle, smoke, kMist, "", 0.4f},
    {"cha_055_fx_01/cha_055_sk_rocket_smoke_red", kMiddle, smoke, kRed, "", 0.4f},
    {"cha_055_fx_01/cha_055_sk_rocket_*", kMiddle, fly, kAqua, "missile"},
    {"cha_055_fx_01/cha_055_sk_target", kMiddle, blast, kBlast, "", 0.8f},
    {"cha_055_fx_01/cha_055_sk_target_bonus", kMiddle, blast, kRed, "", 0.8f},
    // --- 56 Mr. Green ---
    {"cha_056/box_rotation", kMiddle, fly, kGreen, "cube"},
    {"cha_056/box_idle", kCorner, fly, kGreen, "cube", 1.42f},
    {"cha_056/damaged_box", {68, 75}, fly, kGreen, "cube", 2.84f},  // over the one before
    {"cha_056/sk", kCorner, appear, kGreen, "cube", 1.42f},
    {"cha_056_fx_01/attack_*", kMiddle, hit, kGreen},
    {"cha_056_fx_01/sk_attack", kMiddle, hit, kGreen},
    {"cha_056_fx_01/ssk_attack", kMiddle, wave, kGreen},
    {"cha_056_fx_01/sk_start", kCorner, smoke, kGreen},
    {"cha_056_fx_01/sk_back", kCorner, smoke, kGreen},
    {"cha_056_fx_01/sk_cube_start", kCorner, smoke, kGreen},
    {"cha_056_fx_01/sk_bubble_end", kMiddle, stars, engine::kWhite},
    {"cha_056_fx_01/sk_water", kMiddle, fly, kAqua, "water", 0.6f},
};

}  // namespace

// Gives read access to the whole table without copying it. The caller owns nothing and may keep
// the span as long as it likes, since the rows live until the program ends. Because they are
// constants, it can also be called while other global objects are still being set up. No name is
// looked up and no duplicate is filtered out here: a name written twice would appear twice, and
// matching # and * is left to whoever reads the rows. There is no closing marker row, so loop by
// the size of the span.
std::span<const Effect> heroEffects() {
    // The array turns into a span by itself, and its length comes from the array type, which the
    // compiler counts from the rows. Adding or removing a row therefore needs no other change in
    // this file, and no separate count can fall out of step. This works because kRows is still an
    // array here; a plain pointer to its first row would have lost the length. The elements are
    // const on both sides, so a caller can't alter a row through the span.
    return kRows;
}

}  // namespace art
