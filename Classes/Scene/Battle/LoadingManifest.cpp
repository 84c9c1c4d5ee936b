#include "Classes/Scene/Battle/LoadingManifest.h"

#include <map>
#include <sstream>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Heroes.h"
#include "Classes/Util/Text.h"

namespace RV {

namespace {

/// Names of sheets and of sounds.
struct Needs {
    const char *sheets, *sounds = "";
};

constexpr Needs kCommon{
    "common_fx_01 common_fx_02 common_fx_03 common_fx_a_01 common_fx_a_02 common_fx_a_03 common_fx_a_04 common_fx_a_05 "
    "common_fx_a_06 common_fx_a_07",
    "BGM/ui_win_sound action_cha_dead action_common_dead block_break block_drop_01 block_drop_02 block_drop_03 "
    "block_drop_04 block_drop_05 btn_normal buff_gauge_up combo_sk_01 fail_voice_sigh_01 fx_sp_up fx_sppoint_move "
    "gimmick_apple_dead ui_sk_active_01 win_voice_kiss"};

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
const std::map<int, Needs> kBosses{
    {1,
     {"boss_001 boss_001_fx_01",
      "action_dragon_sk1_firebeam action_dragon_sk1_get_fire action_dragon_cry action_dragon_meteor_explosion "
      "action_dragon_jump action_dragon_fly action_dragon_sk2_landing"}},
    {2,
     {"boss_002 boss_002_fx_01",
      "boss_002_attack action_dragon_sk1_get_fire boss_002_invisible boss_002_visible action_dragon_fly "
      "action_dragon_sk2_landing boss_002_wheelwind action_hero_sk_tanker_wolfpop boss_002_mini_wheelwind "
      "action_dragon_meteor_explosion"}},
    {3,
     {"boss_003 boss_003_fx",
      "boss_003_jump action_dragon_sk2_landing boss_003_attacking boss_003_attack cha_013_teo_sk_block_drop "
      "action_hero_sk_tanker_wolfpop cha_013_teo_attack_se"}},
    {4,
     {"boos_004/boss_004 boss_004_fx",
      "cha_009_redbelt_sk_voice cha_009_redbelt_sk_wind action_dragon_sk2_landing boss_003_jump "
      "cha_009_redbelt_attack_puch cha_019_d3000_sk_boom"}},
};

const std::map<int, Needs> kSpells{
    {1, {"common_fx_spell_arrow/spell_arrow_fx", "action_minion_atk_archer"}},
    {2, {"common_fx_a_05/buff_fx", "spell_rage"}},
    {3, {"gimmick_fire", "gimmick_fire"}},
    {4, {"common_fx_a_01 gimmick_tower_electric"}},
    {5, {"common_fx_spell_hammer/fx_hammer_attack_1 cha_025_fx_01/Fx_pitbull", "spell_hammer"}},
    {6, {"common_fx_a_05/holy", "fx_sp_up"}},
    {7, {"common_fx_spell_poison/common_fx_spell", "spell_Curse"}},
    {8, {"common_fx_spell_cannon/spell_cannon_attack gimmick_bomb common_fx_a_02", "action_hero_bomber_boom"}},
};

Needs rowOf(const std::map<int, Needs>& rows, int id) {
    const auto row = rows.find(id);
    return row == rows.end() ? Needs{""} : row->second;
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
        case BlockCategory::AIHero:
            if (const HeroKind* hero = HeroKind::find(id)) addHero(*hero->look);
            return;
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

void LoadingManifest::addHero(const HeroLook& look) {
    if (!look.isPreloaded()) return;
    const std::string own = format("cha_%03d", look.id);
    add(own.c_str(), "");
    add(look.sheets, look.sounds, own);
    for (const char* sound : {look.hurt, look.pick}) {
        if (*sound) sounds.insert(sound);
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
