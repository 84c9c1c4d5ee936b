/*
 * Describes kinds of gimmick as data: an id, a maker for the block, a folder, sheets, motions,
 * sounds and the way it takes hits. Small builders fill in what a family has in common, kKinds
 * lists the results, and allKinds joins them with the kinds that heroes bring along.
 * GimicKind::find looks an id up in that joined map. The keys of motions and sounds are the names
 * that the block classes play, such as "active", "change" or "broken", so a key renamed here must
 * be renamed there too.
 */
#include <map>

#include "Classes/InGame/Block/Gimic/BlockBomb.h"
#include "Classes/InGame/Block/Gimic/BlockChain.h"
#include "Classes/InGame/Block/Gimic/BlockChicken.h"
#include "Classes/InGame/Block/Gimic/BlockDeath.h"
#include "Classes/InGame/Block/Gimic/BlockDoor.h"
#include "Classes/InGame/Block/Gimic/BlockFire.h"
#include "Classes/InGame/Block/Gimic/BlockIce.h"
#include "Classes/InGame/Block/Gimic/BlockIronPlate.h"
#include "Classes/InGame/Block/Gimic/BlockPickup.h"
#include "Classes/InGame/Block/Gimic/BlockPortal.h"
#include "Classes/InGame/Block/Gimic/BlockRandomBox.h"
#include "Classes/InGame/Block/Gimic/BlockTimePoison.h"
#include "Classes/InGame/Block/Gimic/Minions.h"
#include "Classes/InGame/Block/Gimic/Monsters.h"
#include "Classes/InGame/Block/Gimic/PlantedBomb.h"
#include "Classes/InGame/Block/Gimic/Towers.h"
#include "Classes/InGame/Block/Heroes.h"

namespace RV {

namespace {

/// How a soldier's strike sounds, and the sheets that show it.
struct Weapon {
    // The sheets are one string with spaces between the names, as in kBombs, since minion appends
    // it to a list of the same form. Either field may be empty: kBombs has no sound, and kBow
    // needs no sheet beyond the common one.
    std::string sound, sheets;
};
// Has to stand above the weapons, and these above kKinds: the statics of one file are built from
// top to bottom, and each of them copies strings from those before it.
const std::string kStab = "SE/action_minion_atk_warrior.mp3";
const Weapon kSword{kStab, "minion_fx_001"}, kLightning{"SE/action_hero_atk_wizard.mp3", "common_fx_a_01"},
    kBombs{"", "common_fx_a_02 common_fx_a_06"}, kBow{"SE/action_minion_atk_archer.mp3", ""},
    kDoubleBow{"SE/action_minion02_atk_archer.mp3", ""}, kCall{"SE/action_minion_atk_summon.mp3", "minion_fx_005"},
    kStaff{kStab, ""}, kDagger{kStab, "gimmick_wolf"};

/// The files of a soldier begin with the same letters.
GimicKind minion(int id, decltype(GimicKind::make) make, const std::string& folder, const std::string& files,
                 const Weapon& weapon, Facing drawnFacing = Facing::Right) {
    // With files "m001_" the motions are m001_idle, m001_idle2, m001_idle_atk, m001_sk and, for
    // "damaged", m001_idle_damaged. Folder and files are passed apart because they do not always
    // match: kind 54 lies in minion_r_002, but its files begin with m002_. Some makers in the
    // table carry a number as well. The summoners have 9, 46 and 53, the ids of warriors in the
    // same three groups, so changing one of those ids means changing the summoner's number too.
    return {.id = id,
            .make = make,
            .folder = folder,
            .needs = {"common_fx_02 " + weapon.sheets},
            .motions = {{"idle", files + "idle"},
                        {"idle2", files + "idle2"},
                        {"idle_atk", files + "idle_atk"},
                        {"sk", files + "sk"},
                        {"damaged", files + "idle_damaged"}},
            .sounds = {{"sk", weapon.sound}, {"dead", "SE/action_common_dead.mp3"}},
            .drawnFacing = drawnFacing,
            .hpBar = 3,
            .hurtBy = HurtBy::Enemies,
            .deathFx = kBones};
}

/// Soldiers of no colour.
GimicKind neutral(GimicKind minion) {
    // Works on its own copy, as the kind is passed by value. The leading space keeps the names
    // apart: a soldier with kSword ends up with "common_fx_02 minion_fx_001 common_fx_01".
    minion.needs.sheets += " common_fx_01";
    return minion;
}

GimicKind tower(int id, decltype(GimicKind::make) make, const std::string& name, const std::string& sound,
                const std::string& sheets = "") {
    // The name gives both the folder and the motions: tower_electric leads to
    // gimmick_tower_electric, tower_electric_idle and tower_electric_attack. The crossbow tower
    // has its own entry in the table instead, since it lists no motions and no sound there.
    return {.id = id,
            .make = make,
            .folder = "gimmick_" + name,
            .needs = {sheets},
            .motions = {{"idle", name + "_idle"}, {"sk", name + "_attack"}},
            .sounds = {{"sk", sound}},
            .hurtBy = HurtBy::Nobody};
}

/// `colour` is the one letter that its files have for it.
GimicKind golem(int id, const std::string& folder, const std::string& colour) {
    // For the letter r this gives golem_r_idle, golem_r_damaged and golem_r_attack_01, and the
    // death effect golem_dead_r. The folder has to be passed in full, as it spells the colour out.
    const std::string files = "golem_" + colour;
    return {.id = id,
            .make = fresh<BlockNeutralMonster>,
            .folder = folder,
            .motions = {{"idle", files + "_idle"}, {"damaged", files + "_damaged"}, {"sk", files + "_attack_01"}},
            .sounds = {{"damaged", "SE/gimmick_gorem_hurt.mp3"}, {"sk", "SE/gimmick_gorem_attack.mp3"}},
            .hpBar = 3,
            .hurtBy = HurtBy::Enemies,
            .deathFx = {"golem_dead", "golem_dead_" + colour, {kCell / 2, 0}}};
}

GimicKind goldGolem() {
    // The gold golem differs from the others by its second idle motion alone, so that is added to
    // the common description.
    GimicKind kind = golem(43, "golem_gold", "g");
    kind.motions["idle2"] = "golem_g_idle2";
    return kind;
}

GimicKind pickup(int id, decltype(GimicKind::make) make, const std::string& name,
                 const std::string& sheets = "common_fx_02") {
    // The file that ends in _dead is listed as "broken", because BlockPickup::reward plays that
    // name itself and waits for its end. Who may break the item is not said here but decided in
    // BlockPickup::onHit.
    return {.id = id,
            .make = make,
            .folder = "gimmick_" + name,
            .needs = {sheets},
            .motions = {{"idle", name + "_idle"}, {"damaged", name + "_damaged"}, {"broken", name + "_dead"}},
            .hpBar = 9,
            .countsForMultiShot = true};
}

GimicKind chicken(int id, const std::string& files) {
    // The three forms share their class, folder and sounds, and differ in id and files. Their ids
    // must stay in a row, because BlockChicken::onHit reaches the next form by adding one to
    // typeId. It plays "change" before that step, so the file is the one of the form being left:
    // kind 4 shows chicken_01_dead and goes on as kind 5.
    return {.id = id,
            .make = fresh<BlockChicken>,
            .folder = "gimmick_chicken",
            .needs = {"common_fx_02"},
            .motions = {{"idle", files + "_idle"}, {"idle2", files + "_idle2"}, {"change", files + "_dead"}},
            .sounds = {{"shock", "SE/gimmick_chicken_shock.mp3"}, {"dead", "SE/gimmick_chicken_dead.mp3"}},
            .hurtBy = HurtBy::Enemies,
            .countsForMultiShot = true};
}

/// Stands there, whoever hits it.
GimicKind fixture(int id, decltype(GimicKind::make) make, const std::string& name, const std::string& idle) {
    // Designated initialisers have to follow the order in which GimicKind declares its fields,
    // here as in the other builders, or the code does not compile. What is left out keeps its
    // default, and a caller that needs more sets it on the result, as key and ring do.
    return {.id = id, .make = make, .folder = "gimmick_" + name, .motions = {{"idle", idle}}, .hurtBy = HurtBy::Nobody};
}

GimicKind key(int id, const std::string& idle) {
    // A key is a fixture as far as hits go; its work is done in BlockKey::drop. The id matters
    // beyond this table, since the door compares it with its own list of keys.
    GimicKind kind = fixture(id, fresh<BlockKey>, "key", idle);
    kind.wantsOut = true;
    return kind;
}

GimicKind ring(int id, const std::string& idle) {
    // Needs no class of its own: a plain BlockGimic with a sound for "dead" is enough.
    GimicKind kind = fixture(id, fresh<BlockGimic>, "ring", idle);
    kind.sounds = {{"dead", "SE/gimmick_ring_get.mp3"}};
    kind.wantsOut = true;
    return kind;
}

/// Those of no hero.
const std::vector<GimicKind> kKinds{
    pickup(1, fresh<BlockPotion>, "heal"),
    pickup(2, fresh<BlockShield>, "shield"),
    pickup(15, fresh<BlockHolyGrail>, "holy", "common_fx_02 common_fx_a_05"),
    // apple
    {.id = 3,
     .make = fresh<BlockGimic>,
     .folder = "gimmick_apple",
     .motions = {{"idle", "apple_idle"}, {"dead", "apple_dead"}},
     .sounds = {{"dead", "SE/gimmick_apple_dead.mp3"}},
     .countsForMultiShot = true,
     .wantsOut = true},
    chicken(4, "chicken_01"),
    chicken(5, "chicken_02"),
    chicken(6, "chicken_03"),
    // pig
    {.id = 7,
     .make = fresh<BlockGimic>,
     .folder = "gimmick_pig",
     .needs = {"common_fx_02", "gimmick_pig_dead"},
     .motions = {{"idle", "pig_idle"}, {"idle2", "pig_idle2"}, {"damaged", "pig_damaged"}},
     .sounds = {{"damaged", "SE/gimmick_pig_dead.mp3"}, {"dead", "SE/gimmick_pig_dead.mp3"}},
     .hpBar = 3,
     .hurtBy = HurtBy::Enemies,
     .countsForMultiShot = true},
    // wolf
    {.id = 8,
     .make = fresh<BlockWolf>,
     .folder = "gimmick_wolf",
     .needs = {"common_fx_02"},
     .motions = {{"idle", "wolf_idle"}, {"idle2", "wolf_idle2"}, {"damaged", "wolf_damaged"}, {"sk", "wolf_sk"}},
     .sounds = {{"damaged", "SE/gimmick_wolf.mp3"}, {"sk", "SE/gimmick_wolf_atk.mp3"}},
     .drawnFacing = Facing::Left,
     .hpBar = 3,
     .hurtBy = HurtBy::Enemies},
    // stone brick
    {.id = 14,
     .make = fresh<BlockGimic>,
     .folder = "gimmick_brick_stone",
     .motions = {{"idle", "brick_idle"}, {"dead", "brick_dead"}, {"damaged", "brick_damaged"}},
     .hpBar = 3},
    // colourless block
    {.id = 16,
     .make = fresh<BlockGimic>,
     .folder = "rv_trans_block",
     .motions = {{"idle", "bl_tr_idle"}, {"dead", "bl_tr_crash"}},
     .sounds = {{"dead", "SE/block_clear_broken.mp3"}},
     .countsForMultiShot = true},
    {.id = 17,
     .make = fresh<BlockIronPlate>,
     .folder = "gimmick_brick_steal",
     .needs = {"common_fx_02"},
     .motions = {{"idle", "steal_idle"}, {"dead", "steal_dead"}}},
    {.id = kIce, .make = fresh<BlockIce>, .folder = "gimmick_brick_ice"},
    {.id = kChain,
     .make = fresh<BlockChain>,
     .folder = "gimmick_chain",
     .motions = {{"idle", "chain_01_idle"}, {"dead", "chain_01_crash"}}},
    {.id = kBomb,
     .make = fresh<BlockBomb>,
     .folder = "gimmick_bomb",
     .needs = {"common_fx_a_02"},
     .motions = {{"idle", "bomb_idle"}, {"active", "bomb_damaged_fx"}, {"dead", "bomb_dead"}},
     .sounds = {{"active", "SE/gimmick_bomb_ing.mp3"}}},
    {.id = 22,
     .make = fresh<BlockTimePoison>,
     .folder = "gimmick_poison",
     .motions = {{"idle", "poison_01_idle"}, {"dead", "poison_01_crash"}},
     .hurtBy = HurtBy::Nobody,
     .wantsOut = true},
    key(kRedKey, "key_r_idle"),
    key(kBlueKey, "key_b_idle"),
    key(kGreenKey, "key_g_idle"),
    fixture(kRedPortal, fresh<BlockPortal>, "portal", "portal_r_idle"),
    fixture(kBluePortal, fresh<BlockPortal>, "portal", "portal_b_idle"),
    {.id = kOpenDoor,
     .make = fresh<BlockDoor>,
     .folder = "gimmick_door",
     .motions = {{"idle", "door_cha_in"}, {"unlock", "door_opened_idle"}},
     .hurtBy = HurtBy::Nobody},
    fixture(kLockedDoor, fresh<BlockDoor>, "door", "door_closed_idle"),
    {.id = 30,
     .make = fresh<BlockRandomBox>,
     .folder = "gimmick_random_box",
     .motions = {{"idle", "random_box_idle"}, {"active", "random_box_active"}, {"open", "random_box_crash"}}},
    ring(31, "ring_r_idle"),
    ring(32, "ring_b_idle"),
    ring(33, "ring_g_idle"),
    fixture(36, fresh<BlockFire>, "fire", "fire_gimmick_idle"),
    {.id = kDeath,
     .make = fresh<BlockDeath>,
     .folder = "dead_god",
     .motions = {{"idle", "death_idle"},
                 {"idle2", "death_idle2"},
                 {"damaged", "death_damaged"},
                 {"attack_up", "attack_01"},
                 {"attack_uplr", "attack_02"},
                 {"attack_down", "attack_03"},
                 {"attack_downlr", "attack_04"},
                 {"attack_lr", "attack_05"},
                 {"pick", "death_run"},
                 {"jump_01", "death_jump1"},
                 {"jump_02", "death_jump2"}},
     .sounds = {{"damaged", "SE/dead_god_hurt.mp3"}, {"pick", "SE/dead_god_pick.mp3"}},
     .drawnFacing = Facing::Left},
    tower(38, fresh<BlockTowerInferno>, "tower_electric", "SE/action_hero_sk_wizard.mp3"),
    tower(39, fresh<BlockTowerArtillery>, "tower_cannon", "SE/action_hero_ssk_rose.mp3",
          "common_fx_a_02 common_fx_a_06"),
    {.id = 40, .make = fresh<BlockTowerCrossbow>, .folder = "gimmick_tower_bow", .hurtBy = HurtBy::Nobody},
    golem(41, "golem_red", "r"),
    golem(42, "golem_blue", "b"),
    goldGolem(),
    neutral(minion(9, fresh<BlockMinionWarrior>, "minion_001", "m001_", kSword)),
    neutral(minion(61, fresh<BlockMinionWarrior>, "minion_001", "m001_", kSword)),
    minion(46, fresh<BlockMinionWarrior>, "minion_b_001", "m001_b_", kSword),
    minion(53, fresh<BlockMinionWarrior>, "minion_r_001", "m001_r_", kSword),
    neutral(minion(10, fresh<BlockMinionWizard>, "minion_002", "m002_", kLightning)),
    minion(47, fresh<BlockMinionWizard>, "minion_b_002", "m002_b_", kLightning),
    minion(54, fresh<BlockMinionWizard>, "minion_r_002", "m002_", kLightning),
    neutral(minion(11, fresh<BlockMinionBomb>, "minion_003", "m003_", kBombs)),
    minion(48, fresh<BlockMinionBomb>, "minion_b_003", "m003_b_", kBombs),
    minion(55, fresh<BlockMinionBomb>, "minion_r_003", "m003_", kBombs),
    neutral(minion(12, fresh<BlockMinionArcher, 1>, "minion_004", "m004_", kBow)),
    minion(49, fresh<BlockMinionArcher, 2>, "minion_b_004", "m004_b_", kDoubleBow),
    minion(56, fresh<BlockMinionArcher, 2>, "minion_r_004", "m004_", kDoubleBow),
    neutral(minion(13, fresh<BlockMinionSummoner, 9>, "minion_005", "m005_", kCall)),
    minion(50, fresh<BlockMinionSummoner, 46>, "minion_b_005", "m005_", kCall),
    minion(57, fresh<BlockMinionSummoner, 53>, "minion_r_005", "m005_", kCall),
    neutral(minion(44, fresh<BlockMinionHealer>, "minion_006", "m006_", kStaff)),
    minion(51, fresh<BlockMinionHealer>, "minion_b_006", "m006_b_", kStaff),
    minion(58, fresh<BlockMinionHealer>, "minion_r_006", "m006_r_", kStaff),
    neutral(minion(45, fresh<BlockMinionAssassin>, "minion_007", "m007_", kDagger, Facing::Left)),
    minion(52, fresh<BlockMinionAssassin>, "minion_b_007", "m007_b_", kDagger, Facing::Left),
    minion(59, fresh<BlockMinionAssassin>, "minion_r_007", "m007_r_", kDagger, Facing::Left),
};

// Returns the map by value, with copies of the descriptions, so it does not depend on kKinds or on
// the heroes' lists afterwards.
std::map<int, GimicKind> allKinds() {
    std::map<int, GimicKind> kinds;
    // emplace leaves an entry alone if its id is already there. Of two kinds with one id the first
    // in the table wins, and the second is dropped without a word, so a new kind needs a free id.
    for (const GimicKind& kind : kKinds) kinds.emplace(kind.id, kind);
    // Heroes come second, so a hero's gimmick cannot replace a kind of the table, nor one of a
    // hero listed earlier.
    for (const HeroKind& hero : HeroKind::all()) {
        for (const GimicKind& kind : hero.gimmicks()) kinds.emplace(kind.id, kind);
    }
    return kinds;
}

}  // namespace

// Gives null for an unknown id. Otherwise the pointer leads into the map below, which keeps
// ownership; since that map is constant and static, the pointer holds until the program shuts
// down.
const GimicKind* GimicKind::find(int id) {
    // Built once, on the first call, and not at start-up, because it needs kKinds and the heroes'
    // list to be ready. For the same reason a static initialiser in another file must not call
    // this: kKinds might not be built yet, and the map is never filled a second time.
    static const std::map<int, GimicKind> kinds = allKinds();
    const auto kind = kinds.find(id);
    return kind == kinds.end() ? nullptr : &kind->second;
}

}  // namespace RV
