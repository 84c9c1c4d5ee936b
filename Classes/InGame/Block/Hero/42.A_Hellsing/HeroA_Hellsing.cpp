/*
 * Runs a hero who slashes along straight rays until his health falls below a threshold, and then
 * turns into a werewolf for good. The change happens in doPassivOnBeginRealign: it swaps his
 * skills, class and combo type at once and leaves the new look and the healing to changeForm,
 * which runs on while the board holds it. The human skill and super skill share sweep, which cuts
 * three rays one after another; the werewolf's skills come from Werewolf.h.
 */
#include "Classes/InGame/Block/Hero/42.A_Hellsing/HeroA_Hellsing.h"

#include "Classes/InGame/Block/Hero/42.A_Hellsing/Werewolf.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk_up", "sk_up"}, {"sk_dn", "sk_dn"}, {"passive", "passive"}};
// Leads the usual motion names to the wolf's clips, so code that plays idle or pick needn't ask
// which form he is in.
constexpr HeroLook::Motion kWolfMotions[]{
    {"damaged", "y_wolf_damaged"},
    {"fail", "y_wolf_fail"},
    {"idle", "y_wolf_idle"},
    {"idle1", "y_wolf_idle1"},
    {"idle2", "y_wolf_idle2"},
    {"sk_idle", "y_wolf_idle"},
    {"jump_01", "y_wolf_jump_01"},
    {"jump_02", "y_wolf_jump_02"},
    {"pick", "y_wolf_pick"},
    {"win", "y_wolf_win"},
    {"combo_on", "y_wolf_combo_on"},
    {"combo_ready", "y_wolf_combo_ready"},
    {"combo_start", "y_wolf_combo_start"},
    {"wolfskill", "y_wolf_sk"},
};
constexpr HeroLook kWolf{
    .id = 42,
    .attack = {"y_wolf_attack_01", "y_wolf_attack_02", "y_wolf_attack_03", "y_wolf_attack_04", "y_wolf_attack_05"},
    .sk = {"y_wolf_sk_01", "y_wolf_sk_02", "y_wolf_sk_03", "y_wolf_sk_04", "y_wolf_sk_05"},
    .more = kWolfMotions,
    .hurt = "SE/gimmick_wolf.mp3",
    .pick = "SE/cha_042_wolf_pick.mp3"};

// Both run clockwise, so the super skill, which sweeps above and then below, goes once round him.
// The order is also the order of the slashes.
const DirOrder kAbove{UpLeft, Up, UpRight}, kBelow{DownRight, Down, DownLeft};

}  // namespace

constexpr HeroLook HeroA_Hellsing::kLook{
    .id = 42,
    .attack = {"attack_01", "attack_01", "attack_02", "attack_02", "attack_02"},
    .more = kMotions,
    .hurt = "SE/cha_042_nomal_hurt.mp3",
    .pick = "SE/cha_042_nomal_pick.mp3",
    .sheets = "_fx_01 common_fx_03",
    .sounds = "gimmick_wolf _wolf_pick _passive_trans _nomal_attack _wolf_attack _wolf_sk"};

void HeroA_Hellsing::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillA_HellsingAttack, SkillA_HellsingSkill, SkillA_HellsingSuperSkill>();
}

/// From now on he fights as a werewolf, though he still looks human for a moment.
float HeroA_Hellsing::doPassivOnBeginRealign() {
    // A dead hero doesn't change, and passiveShown lets it happen once: the healing in changeForm
    // may lift him over the threshold, and a later fall below it must not add the bonuses again.
    if (hp <= 0 || passiveShown || !isRemainHPBelow(psv(1, 1))) return 0;
    constexpr int kWithoutEnd = -1;
    passiveShown = true;
    addIncreaseBlockAtk(typeId, psv(1, 2), kWithoutEnd);
    addIncreaseComboAtk(typeId, psv(1, 2), kWithoutEnd);
    classType = ClassType::Warrior;
    comboType = Combo::Around;
    arm<SkillWerewolfAttack, SkillWerewolfSkill, SkillWerewolfSuperSkill>();
    currentBoard()->hold(changeForm());
    // Covers the 0.85 seconds that pass in changeForm before he looks like a wolf.
    return 1;
}

Act HeroA_Hellsing::changeForm() {
    playFx("SE/cha_042_passive_trans.mp3");
    playAni("passive", false, {});
    co_await wait(0.85f);
    EffectCS::once("common_fx_03", "common_smoke_pop_04", node, kHalfCell);
    healEffect();
    healHpByPercent(psv(1, 3), nullptr);
    wear(kWolf);
    toIdle();
}

Act SkillA_HellsingAttack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    const Cells path = line(here(), dir);
    playAttackAnimation(target);
    playFx("SE/cha_042_nomal_attack.mp3");
    // front() needs a path with at least one cell, which holds as long as the target is another
    // cell in that direction.
    fx("cha_042_fx_01/cha_042_attack_fx", path.front(), {.layer = Layer::SkillFx, .turn = dir});
    strike(path, power);
    co_await wait(0.5f);
}

SkillA_HellsingSkill::SkillA_HellsingSkill(BlockChar* owner, int power, SkillKind kind, Aim aim)
    : Skill(owner, power, kind, aim) {
    area = near({Up, Down});
    aiArea = chainables();
}

Act SkillA_HellsingSkill::act(BoardCell* target) {
    co_await wait(0.2f);
    // Greater y is higher up. A target level with him counts as below.
    co_await sweep(target->y > here()->y ? kAbove : kBelow);
    co_await wait(0.5f);
}

Act SkillA_HellsingSkill::sweep(DirOrder dirs) {
    owner->setDirection(Facing::Right);
    playThenIdle(dirs == kAbove ? "sk_up" : "sk_dn");
    for (const Dir dir : dirs) {
        const Cells ray = line(here(), dir);
        playFx("SE/cha_042_nomal_attack.mp3");
        co_await wait(0.2f);
        // Placed on his own cell, half a step ahead, and not on the first cell of the ray, because
        // at the edge of the board the ray can be empty.
        fx("cha_042_fx_01/cha_042_attack_fx", here(), {.turn = dir, .ahead = 0.5f});
        // The damage is worked out for each ray separately, when its turn comes.
        explodeTargets(ray, damageOver(ray, power), hitKind);
        // The last ray is followed by a shorter pause. A sweep takes 3 * 0.2 + 0.4 + 0.4 + 0.2 =
        // 1.6 seconds.
        co_await wait(dir == dirs.back() ? 0.2f : 0.4f);
    }
}

// Needs no target, since it cuts in both directions; the constructor asks for none.
Act SkillA_HellsingSuperSkill::act(BoardCell*) {
    co_await wait(0.2f);
    co_await sweep(kAbove);
    co_await sweep(kBelow);
    co_await wait(0.5f);
}

}  // namespace RV
