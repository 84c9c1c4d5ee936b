#include "Classes/Scene/Battle/LoadingManifest.h"

#include <sstream>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/Util/Text.h"

namespace RV {

namespace {

/// Names of sheets and of sounds. A "_" in front stands for the hero's own name: "_hurt".
struct Needs {
    const char *sheets, *sounds = "";
};

constexpr Needs kCommon{
    "common_fx_01 common_fx_02 common_fx_03 common_fx_a_01 common_fx_a_02 common_fx_a_03 common_fx_a_04 common_fx_a_05 "
    "common_fx_a_06 common_fx_a_07",
    "BGM/ui_win_sound action_cha_dead action_common_dead block_break block_drop_01 block_drop_02 block_drop_03 "
    "block_drop_04 block_drop_05 btn_normal buff_gauge_up combo_sk_01 fail_voice_sigh_01 fx_sp_up fx_sppoint_move "
    "gimmick_apple_dead ui_sk_active_01 win_voice_kiss"};

/// From the first hero on.
constexpr Needs kHeroes[]{
    {"_fx_02", "_hurt voice_pick_warrior action_hero_atk_warrior action_hero_sk_warrior"},
    {"_fx_01", "_hurt voice_pick_archer action_hero_atk_archer action_hero_sk_archer"},
    {"_fx_01 common_fx_a_01", "_hurt voice_pick_wizard action_hero_atk_wizard action_hero_sk_wizard"},
    {"_fx_02 _fx_01 common_fx_a_02",
     "_hurt voice_pick_bomber action_hero_bomber_boom action_hero_atk_bomber action_hero_sk_bomber "
     "action_hero_sk_bomber_airpalne"},
    {"_fx_01 common_fx_a_06 common_fx_01 gimmick_wolf",
     "_hurt voice_pick_tanker action_hero_atk_tanker action_hero_atk_tanker_effect action_hero_sk_tanker "
     "action_hero_sk_tanker_wolfpop gimmick_wolf_atk"},
    {"_fx_01", "_hurt voice_pick_kaze action_hero_atk_kaze action_hero_sk_kaze_fired action_hero_sk_kaze_citation"},
    {"_fx_01",
     "_hurt vocie_pick_rose action_hero_atk_rose_fire action_hero_sk_rose_ready action_hero_sk_rose_fire "
     "action_hero_ssk_rose"},
    {"_fx_01",
     "_hurt vocie_pick_uniconi action_hero_atk_uniconi action_hero_atk_target action_hero_sk action_hero_ssk_star"},
    {"_fx_01", "_redbelt_hurt _redbelt_pick _redbelt_attack_puch _redbelt_sk_voice _redbelt_sk_wind"},
    {"_fx_01", "_luke_hurt _luke_pick _luck_attack _luck_sk_ready _luck_sk_arrow"},
    {"_fx_01", "_ari_attack_hurt _ari_pick _ari_attack_se _ari_attack_voice _ari_water_meteo _ari_sk_smash"},
    {"gimmick_bomb common_fx_a_02",
     "_louis_hurt _louis_pick _louis_bomb_explotion _louis_sk_bomb_drop action_hero_bomber_boom"},
    {"_fx_01 common_fx_03", "_teo_hurt _teo_pick _teo_attack_se _teo_ssk_shield"},
    {"_fx_01", "_persia_hurt _persia_pick _persia_attack _persia_sk_wind _persia_sk_attack"},
    {"_fx_01", "_red_hurt _red_pick _red_attack _red_sk_end _red_sk_attack"},
    {"_fx_01", "_jane_hurt _pick_jane _jane_attack _jane_sk_bip_wave _jane_sk_bomb"},
    {"_fx_01_gold/Fx_skullking_attack_gold _fx_01_green/Fx_skullking_attack _fx_02/Fx_skullking_sk",
     "_skullking_attack _skullking_sk _skullking_hurt _skullking_pick"},
    {"_fx_01", "_efrit_hurt _efrit_pick _efrit_reborn _efrit_attack _efrit_sk"},
    {"_fx_02 _fx_01", "_d3000_hurt _d3000_pick _d3000_sk_boom _d3000_sk_redog _d3000_attack _d3000_sk_transform"},
    {"_fx_01 common_fx_a_04 common_fx_a_05 common_fx_a_02 common_fx_a_06",
     "_ragoon_hurt _ragoon_pick action_dragon_sk2_landing action_dragon_sk1_firebeam action_hero_bomber_boom "
     "_ragoon_sk_dragonstart _ragoon_sk_flying action_dragon_sk1_get_fire"},
    {"_fx_01 _fx_02", "_futureman_hurt _futureman_pick _futureman_attack _futureman_sk _futureman_sk_drop"},
    {"_fx_02 common_fx_03", "_shag_hurt _shag_pick _shag_attack _shag_sk_pop _shag_sk"},
    {"_fx_01 common_fx_01 common_fx_a_07",
     "action_hero_bomber_boom _hector_passive_bomb _hector_hurt _hector_pick _hector_attack action_hero_sk_rose_ready "
     "_hector_sk_start_voice _hector_sk_end _hector_sk_fx"},
    {"_fx_01", "_ariel_hurt _ariel_pick _ariel_passive _ariel_attack _ariel_sk"},
    {"_fx_01 common_fx_a_02", "_pitbull_hurt _pitbull_pick _pitbull_sk_drop_ball _pitbull_attack _pitbull_sk"},
    {"_fx_01", "_amazon_hurt _amazon_pick action_hero_atk_archer _amazon_attack _amazon_sk_start _amazon_sk"},
    {"_fx_01 common_fx_01", "_juliana_hurt _juliana_pick _juliana_attack _juliana_passive _juliana_sk_bomb"},
    {"_fx_01 _fx_02", "_vamp_hurt _vamp_pick _vamp_passive _vamp_attack _vamp_sk"},
    {"_fx_01 common_fx_a_07",
     "_baobao_hurt _baobao_pick buff_shield_break _baobao_attack _baobao_sk_start _baobao_sk_ing buff_guage_up"},
    {"_fx_01",
     "_nicol_hurt _nicol_pick _nicol_sk_guitar_01 _nicol_sk_guitar_02 _nicol_sk_guitar_03 _nicol_attack "
     "_nicol_sk_lightning _nicol_sk _nicol_speaker_pop _nicol_speaker_bomb"},
    {"_fx_01", "_grrim_hurt _grrim_pick _grrim_attack _grrim_sk"},
    {"_fx_01",
     "_parti_hurt _parti_pick _parti_potion_drop _parti_attack _parti_sk_box_drop _parti_sk_item_flying "
     "_parti_sk_potion_dropmotion buff_guage_up"},
    {"_fx_01 common_fx_01",
     "_hurt _nomal_pick _rage_pick _rage_fx _nomal_attack _rage_attack _nomal_skill _rage_skill"},
    {"_fx_01 common_fx_a_07", "_sk_run _sk_bomb02 _pick action_hero_sk_tanker_wolfpop _attack _attack_cha _sk_bomb01"},
    {"_fx_01/Fx_cha_035 cha_001_fx_02 cha_002_fx_01 cha_003_fx_01 common_fx_a_01",
     "_attack _hurt _passive _pick _skill_voice"},
    {"_fx_01", "_passive _pick _attack _sk"},
    {"_fx_01", "_hurt _pick _attack_passive _attack_base _sk_fx _sk_move _sk_drop"},
    {"_fx_01", "_hurt _pick _sk_star_attack _sk_start action_hero_sk_tanker_wolfpop"},
    {"_fx_01 common_fx_03", "_sk_bow _hurt _pick _attack_start _attack_cha _sk_voice _sk_visible _sk_lance"},
    {"_fx_01", "_sk_up _sk_eat_down _hurt _pick _sk_attack cha_036_attack"},
    {"_fx_01", "_hurt _pick _attack _sk"},
    {"_fx_01 common_fx_03",
     "_nomal_hurt _nomal_pick gimmick_wolf _wolf_pick _passive_trans _nomal_attack _wolf_attack _wolf_sk"},
    {"_fx_01", "_hurt _pick _attack _orange_hurt _sk"},
    {"_fx_01 _fx_02", "_hurt _pick _attack _sk_01 _sk_02 _sk_03 _warp"},
    {"_fx_01", "_hurt _pick _passive _sk_mini_start _attack _sk"},
    {"_fx_01 common_fx_03 common_fx_a_02",
     "_hurt _pick _anubis_hurt action_hero_sk_tanker_wolfpop _anubis_visible _anubis_attack _attack _sk"},
    {"_fx_01", "_hurt _pick _attack _sk _sk_heal _wolf_attack"},
    {"_fx_01 common_fx_01", "_hurt _pick _sk_totem_drop _attack _sk_voice _sk_totem_attack"},
    {"_fx_01 common_fx_03", "_hurt _pick _attack_voice _attack _passive_voice cha_022_shag_sk_pop buff_guage_up"},
    {"_fx_01/cha_050_fx", "_sk_voice gimmick_chain_broken action_hero_atk_target _attack_back fx_sp_up _hurt _pick"},
};

struct GimmickNeeds : Needs {
    int first, last;
};
constexpr GimmickNeeds kGimmicks[]{
    {{"gimmick_heal common_fx_02"}, 1, 1},
    {{"gimmick_shield common_fx_02"}, 2, 2},
    {{"gimmick_apple"}, 3, 3},
    {{"gimmick_chicken common_fx_02"}, 4, 6},
    {{"gimmick_pig common_fx_02", "gimmick_pig_dead"}, 7, 7},
    {{"gimmick_wolf common_fx_02"}, 8, 8},
    {{"gimmick_brick_stone"}, 14, 14},
    {{"gimmick_holy common_fx_02 common_fx_a_05"}, 15, 15},
    {{"rv_trans_block"}, 16, 16},
    {{"gimmick_brick_steal common_fx_02"}, 17, 17},
    {{"gimmick_brick_ice"}, 19, 19},
    {{"gimmick_chain"}, 20, 20},
    {{"gimmick_bomb common_fx_a_02"}, 21, 21},
    {{"gimmick_poison"}, 22, 22},
    {{"gimmick_key"}, 23, 25},
    {{"gimmick_portal"}, 26, 27},
    {{"gimmick_door"}, 28, 29},
    {{"gimmick_random_box"}, 30, 30},
    {{"gimmick_ring"}, 31, 33},
    {{"gimmick_fire"}, 36, 36},
    {{"dead_god"}, 37, 37},
    {{"gimmick_tower_electric"}, 38, 38},
    {{"gimmick_tower_cannon common_fx_a_02 common_fx_a_06"}, 39, 39},
    {{"gimmick_tower_bow"}, 40, 40},
    {{"golem_red"}, 41, 41},
    {{"golem_blue"}, 42, 42},
    {{"golem_gold"}, 43, 43},
    {{"gimmick_wolf common_fx_01"}, 1000, 1001},
};

/// Seven kinds of them serve each side; `first` is the id of the kind `kind`.
struct Minions {
    int first, last, kind;
    const char *body, *also = "";
};
constexpr Minions kMinions[]{
    {9, 13, 1, "minion_%03d", "common_fx_01"},
    {44, 45, 6, "minion_%03d", "common_fx_01"},
    {46, 52, 1, "minion_b_%03d"},
    {53, 59, 1, "minion_r_%03d"},
};
constexpr const char* kMinionEffects[]{
    "minion_fx_001", "common_fx_a_01", "common_fx_a_02 common_fx_a_06", "", "minion_fx_005", "", "gimmick_wolf"};

constexpr const char* kBoss =
    "boss_fx_common_01 common_fx_a_04 common_fx_a_06 UI_fx_001 UI_fx_002 common_fx_01 common_fx_03";
constexpr Needs kBosses[]{
    {"boss_001 boss_001_fx_01",
     "action_dragon_sk1_firebeam action_dragon_sk1_get_fire action_dragon_cry action_dragon_meteor_explosion "
     "action_dragon_jump action_dragon_fly action_dragon_sk2_landing"},
    {"boss_002 boss_002_fx_01",
     "boss_002_attack action_dragon_sk1_get_fire boss_002_invisible boss_002_visible action_dragon_fly "
     "action_dragon_sk2_landing boss_002_wheelwind action_hero_sk_tanker_wolfpop boss_002_mini_wheelwind "
     "action_dragon_meteor_explosion"},
    {"boss_003 boss_003_fx",
     "boss_003_jump action_dragon_sk2_landing boss_003_attacking boss_003_attack cha_013_teo_sk_block_drop "
     "action_hero_sk_tanker_wolfpop cha_013_teo_attack_se"},
    {"boos_004/boss_004 boss_004_fx",
     "cha_009_redbelt_sk_voice cha_009_redbelt_sk_wind action_dragon_sk2_landing boss_003_jump "
     "cha_009_redbelt_attack_puch cha_019_d3000_sk_boom"},
};

constexpr Needs kSpells[]{
    {"common_fx_spell_arrow/spell_arrow_fx", "action_minion_atk_archer"},
    {"common_fx_a_05/buff_fx", "spell_rage"},
    {"gimmick_fire", "gimmick_fire"},
    {"common_fx_a_01 gimmick_tower_electric"},
    {"common_fx_spell_hammer/fx_hammer_attack_1 cha_025_fx_01/Fx_pitbull", "spell_hammer"},
    {"common_fx_a_05/holy", "fx_sp_up"},
    {"common_fx_spell_poison/common_fx_spell", "spell_Curse"},
    {"common_fx_spell_cannon/spell_cannon_attack gimmick_bomb common_fx_a_02", "action_hero_bomber_boom"},
};

/// The row of an id that counts from 1.
template <size_t N>
Needs rowOf(const Needs (&rows)[N], int id) {
    return id >= 1 && id <= static_cast<int>(N) ? rows[id - 1] : Needs{""};
}

}  // namespace

void LoadingManifest::add(const char* sheetNames, const char* soundNames, const std::string& own) {
    const auto each = [&own](const char* names, auto&& use) {
        std::istringstream words(names);
        for (std::string word; words >> word;) use(word.front() == '_' ? own + word : word);
    };
    each(sheetNames, [this](const std::string& name) {
        // A sheet usually has the name of its folder.
        const bool isPath = name.find('/') != std::string::npos;
        sheets.insert({"animation/" + (isPath ? name : name + '/' + name), PixelFormat::RGBA4444});
    });
    each(soundNames,
         [this](const std::string& name) { sounds.insert((name.starts_with("BGM/") ? name : "SE/" + name) + ".mp3"); });
}

void LoadingManifest::getResInfo(int kind, int id) {
    switch (static_cast<BlockCategory>(kind)) {
        case BlockCategory::Color:
            for (const char* sheet : {"animation/block/Plist", "animation/gimmick_cube/gimmick_cube"})
                sheets.insert({sheet, PixelFormat::RGBA8888});
            return add("", "block_break");
        case BlockCategory::Hero:
        case BlockCategory::AIHero: {
            const auto [sheetNames, soundNames] = rowOf(kHeroes, id);
            const std::string own = format("cha_%03d", id);
            if (*sheetNames) add(own.c_str(), "");
            return add(sheetNames, soundNames, own);
        }
        case BlockCategory::Gimmick:
            return addGimmick(id);
        case BlockCategory::Boss: {
            const auto [sheetNames, soundNames] = rowOf(kBosses, id);
            add(sheetNames, soundNames);
            return add(kBoss, "");
        }
        default:
            return;
    }
}

void LoadingManifest::addGimmick(int id) {
    for (const GimmickNeeds& row : kGimmicks) {
        if (id >= row.first && id <= row.last) add(row.sheets, row.sounds);
    }
    for (const Minions& row : kMinions) {
        if (id < row.first || id > row.last) continue;
        const int kind = id - row.first + row.kind;
        add(format(row.body, kind).c_str(), "");
        add(kMinionEffects[kind - 1], "");
        add("common_fx_02", "");
        add(row.also, "");
    }
}

void LoadingManifest::getCommonResInfo() {
    add(kCommon.sheets, kCommon.sounds);
}

void LoadingManifest::getSpellResInfo(int spellId) {
    const auto [sheetNames, soundNames] = rowOf(kSpells, spellId);
    add(sheetNames, soundNames);
}

}  // namespace RV
