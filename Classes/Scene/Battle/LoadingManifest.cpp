/*
 * Works out which picture sheets and sounds a battle needs, without loading any of them. The
 * tables here and the descriptions of heroes and gimmicks hold names separated by spaces; add()
 * splits them and makes paths of them. Since the results are sets, the callers can add the same
 * hero or effect as often as it occurs.
 */
#include "Classes/Scene/Battle/LoadingManifest.h"

#include <map>
#include <sstream>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Block/Heroes.h"
#include "Classes/Util/Text.h"

namespace RV {

namespace {

/// Names of sheets and of sounds.
struct Needs {
    // Sounds may be left out of a row, as for spell 4.
    const char *sheets, *sounds = "";
};

constexpr Needs kCommon{
    "common_fx_01 common_fx_02 common_fx_03 common_fx_a_01 common_fx_a_02 common_fx_a_03 common_fx_a_04 common_fx_a_05 "
    "common_fx_a_06 common_fx_a_07",
    "BGM/ui_win_sound action_cha_dead action_common_dead block_break block_drop_01 block_drop_02 block_drop_03 "
    "block_drop_04 block_drop_05 btn_normal buff_guage_up combo_sk_01 fail_voice_sigh_01 fx_sp_up fx_sppoint_move "
    "gimmick_apple_dead ui_sk_active_01 win_voice_kiss"};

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

// A word means a different file in each column: in row 3 "gimmick_fire" is both the sheet
// animation/gimmick_fire/gimmick_fire and the sound SE/gimmick_fire.mp3.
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

// An unknown id gets two empty strings, in which add() finds no words.
Needs rowOf(const std::map<int, Needs>& rows, int id) {
    const auto row = rows.find(id);
    return row == rows.end() ? Needs{""} : row->second;
}

}  // namespace

void LoadingManifest::add(const char* sheetNames, const char* soundNames, const std::string& own) {
    // Reading with >> skips spaces and never gives an empty word, so front() has a character to
    // look at. With `own` as "cha_007", "_fx" becomes "cha_007_fx".
    const auto each = [&own](const char* names, auto&& use) {
        std::istringstream words(names);
        for (std::string word; words >> word;) use(word.front() == '_' ? own + word : word);
    };
    each(sheetNames, [this](const std::string& name) {
        // A sheet usually has the name of its folder.
        const bool isPath = name.find('/') != std::string::npos;
        // "boss_001" becomes animation/boss_001/boss_001, while "boos_004/boss_004" only gets
        // "animation/" in front. The format counts in the comparison, so one path in two formats
        // would be two entries.
        sheets.insert({"animation/" + (isPath ? name : name + '/' + name), PixelFormat::RGBA4444});
    });
    each(soundNames,
         [this](const std::string& name) { sounds.insert((name.starts_with("BGM/") ? name : "SE/" + name) + ".mp3"); });
}

void LoadingManifest::getResInfo(BlockCategory kind, int id) {
    switch (kind) {
        case BlockCategory::Color:
            // The blocks keep 8 bits for each colour channel; the sheets that go through add() get
            // 4. The id plays no part for this kind.
            for (const char* sheet : {"animation/block/Plist", "animation/gimmick_cube/gimmick_cube"})
                sheets.insert({sheet, PixelFormat::RGBA8888});
            return add("", "block_break");
        case BlockCategory::Hero:
        case BlockCategory::AIHero:
            if (const HeroKind* hero = HeroKind::find(id)) addHero(*hero->look);
            return;
        case BlockCategory::Gimmick:
            if (const GimicKind* gimmick = GimicKind::find(id)) addGimmick(*gimmick);
            return;
        case BlockCategory::Boss: {
            // A boss without a row adds nothing of its own, but still gets the sheets that bosses
            // share.
            const auto [sheetNames, soundNames] = rowOf(kBosses, id);
            add(sheetNames, soundNames);
            return add(kBoss, "");
        }
        default:
            return;
    }
}

void LoadingManifest::addHero(const HeroLook& look) {
    // A hero who is not preloaded adds nothing at all, not even sounds.
    if (!look.isPreloaded()) return;
    // Padded to three digits: id 7 gives "cha_007", which is the hero's own sheet as well as the
    // beginning for names with "_".
    const std::string own = format("cha_%03d", look.id);
    add(own.c_str(), "");
    add(look.sheets, look.sounds, own);
    for (const char* sound : {look.hurt, look.pick}) {
        // These go in as they stand, without "SE/" or ".mp3", so they have to be whole file names.
        // An empty one means that there is no such sound.
        if (*sound) sounds.insert(sound);
    }
}

void LoadingManifest::addGimmick(const GimicKind& kind) {
    add(kind.folder.c_str(), "");
    add(kind.needs.sheets.c_str(), kind.needs.sounds.c_str());
}

void LoadingManifest::getCommonResInfo() {
    add(kCommon.sheets, kCommon.sounds);
}

void LoadingManifest::getSpellResInfo(int spellId) {
    const auto [sheetNames, soundNames] = rowOf(kSpells, spellId);
    add(sheetNames, soundNames);
}

}  // namespace RV
