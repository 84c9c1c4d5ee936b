/*
 * Runs a hero with a normal and a raging form, and the sword that takes her from one to the other.
 * The sword readies her when she passes it; at the end of the jump she calls it in and rages. A
 * raging strike, or the next turn of her side, ends the rage through toNormal(), which throws the
 * sword to another cell. Each form wears its own look, while the skills ask isRaging() for their
 * effects, timing and damage.
 */
#include "Classes/InGame/Block/Hero/33.Yuki/HeroYuki.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Text.h"

namespace RV {

namespace {

constexpr const char* kArt = "cha_033_fx_01";
// Both tables use the same keys, so other code can play "idle" and get idle1 or y_idle1 by the
// form she wears. A new key belongs in both.
constexpr HeroLook::Motion kNormalMotions[]{{"idle", "idle1"},
                                            {"idle2", "idle2"},
                                            {"jump_01", "jump_01"},
                                            {"jump_02", "jump_02"},
                                            {"damaged", "damaged"},
                                            {"pick", "pick"},
                                            {"combo_on", "combo_on"},
                                            {"combo_ready", "combo_ready"},
                                            {"combo_start", "combo_start"}};
constexpr HeroLook::Motion kRageMotions[]{{"idle", "y_idle1"},
                                          {"idle2", ""},
                                          {"jump_01", "y_jump_01"},
                                          {"jump_02", "y_jump_02"},
                                          {"damaged", "y_damaged"},
                                          {"pick", "y_pick"},
                                          {"combo_on", "y_combo_on"},
                                          {"combo_ready", "y_combo_ready"},
                                          {"combo_start", "y_combo_start"}};
// Names no sheets or sounds of its own; kLook lists the sounds of both forms.
constexpr HeroLook kRageLook{.id = 33,
                             .attack = {"y_attack_01", "y_attack_02", "y_attack_03", "y_attack_04", "y_attack_05"},
                             .sk = {"y_sk_01", "y_sk_02", "y_sk_03", "y_sk_04", "y_sk_05"},
                             .more = kRageMotions,
                             .pick = "SE/cha_033_rage_pick.mp3"};

}  // namespace

constexpr HeroLook HeroYuki::kLook{.id = 33,
                                   .attack = {"attack_01", "attack_02", "attack_03", "attack_04", "attack_05"},
                                   .sk = {"sk_01", "sk_02", "sk_03", "sk_04", "sk_05"},
                                   .more = kNormalMotions,
                                   .hurt = "SE/cha_033_hurt.mp3",
                                   .pick = "SE/cha_033_nomal_pick.mp3",
                                   .sheets = "_fx_01 common_fx_01",
                                   .sounds = "_rage_pick _rage_fx _nomal_attack _rage_attack _nomal_skill _rage_skill"};

std::vector<GimicKind> HeroYuki::gimmicks() {
    return {{.id = kYukiSword,
             .make = fresh<GimicYukiSword>,
             .folder = "cha_033",
             .motions = {{"idle", "yuki_sword_drop"}, {"pick", "yuki_sword_idle"}},
             .deathFx = kBones}};
}

void HeroYuki::init() {
    BlockChar::init();
    setNormal();
    arm<SkillYukiAttack, SkillYukiSkill, SkillYukiSuperSkill>();
}

void HeroYuki::setNormal() {
    form_ = Form::Normal;
    wear(kLook);
}

void HeroYuki::setRage() {
    form_ = Form::Rage;
    wear(kRageLook);
}

// --- the sword ---

/// What the sword of the last room had promised stays there.
void HeroYuki::doPassivOnGameBegin() {
    // Clears a rage that was only readied, while one already running goes on.
    if (!isRaging()) setNormal();
    const BoardCell* here = getCell();
    // Tries up, right, left and down, and stops at the first cell that takes the sword. If none
    // does, sword_ ends up null, which the code below tests for.
    for (BoardCell* cell : {here->upCell(), here->rightCell(), here->leftCell(), here->downCell()}) {
        sword_ = plant<GimicYukiSword>(kYukiSword, cell, {.team = team});
        if (sword_) return sword_->showAIPlatform();
    }
}

void HeroYuki::doPassivOnDead() {
    if (sword_) sword_->die();
}

// The 0.4 seconds match the flight in flySword(), so change both together. Without a sword a
// readied rage doesn't start.
float HeroYuki::doPassivOnJumpDone() {
    if (form_ != Form::RageReady || !sword_) return 0;
    currentBoard()->hold(callSword());
    return 0.4f;
}

Act HeroYuki::callSword() {
    // The position is read before the sword leaves its cell. The sword itself is only hidden and
    // taken off the board, not destroyed, so that throwSword() can set the same one down later.
    const Vec2 from = sword_->getCellOrPrevCell()->position;
    sword_->node->visible = false;
    sword_->clearBoardCell();
    co_await flySword(from, getCell()->position);
    startRage();
}

void HeroYuki::startRage() {
    EffectCS::once("common_fx_01", "create_smoke", currentBoard()->layer(Layer::Fx), getCell()->position);
    playFx("SE/cha_033_rage_fx.mp3");
    setRage();
    toIdle();
    passiveEffect();
    showOnHerself("cha_033_rage_start", [this] {
        // The rage may be over before the opening effect ends. Without this test an aura would
        // appear after toNormal() had its chance to remove it.
        if (isRaging()) aura_ = EffectCS::create(kArt, "cha_033_rage_idle", node, {});
    });
}

/// Rage that found no use.
float HeroYuki::doPassivOnTeamReady() {
    // A strike that used the rage has already brought her back to normal, so this finds nothing to
    // do and adds no delay.
    if (!isRaging() || !isOurTurn()) return 0;
    toNormal();
    return 0.5f;
}

/// Without any room for it the sword stays with her.
void HeroYuki::toNormal() {
    if (!isRaging()) return;
    if (aura_) aura_->remove();
    showOnHerself("cha_033_rage_end");
    showOnHerself("cha_033_rage_circle")->setZ(4);
    // The look changes before "idle2" is played, so the motion comes from the normal table.
    setNormal();
    playAni("idle2", [this] { toIdle(); });
    BoardCell* target = drawCell(currentBoard()->getColorBlockOrEmptyCells());
    if (target) currentBoard()->hold(throwSword(target));
}

Act HeroYuki::throwSword(BoardCell* target) {
    co_await flySword(getCellOrPrevCell()->position, target->position);
    // Much can change during the flight: the sword may have died with her, or the cell may no
    // longer take it. It is shown again only once it has been set down.
    if (!sword_ || !sword_->isLive() || !setDown(*sword_, target)) co_return;
    sword_->node->visible = true;
    sword_->idle();
}

// What flies is a separate picture on the effect layer; the real sword stays hidden meanwhile.
Act HeroYuki::flySword(Vec2 from, Vec2 to) const {
    Node* sword = EffectCS::create("cha_033", "yuki_sword", currentBoard()->layer(Layer::Fx), from);
    co_await fly(sword, to, {.seconds = 0.4f, .height = 300});
}

Node* HeroYuki::showOnHerself(const char* effect, std::function<void()> done) const {
    return EffectCS::once(kArt, effect, node, std::move(done));
}

// --- the strikes ---

SkillYuki::SkillYuki(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = near(kClockwise);
    aiArea = chainables();
}

// At full health the power is raised by psv(1, 1). The bonus is taken from the plain power, so the
// two add up and don't multiply: if 100 is raised to 120, a bonus of 0.5 makes 120 + 50 = 170, not
// 180. The cast drops the fraction.
int SkillYuki::strength(float bonus) const {
    const int base = owner->hp >= owner->maxHp ? raised(power, owner->psv(1, 1)) : power;
    return static_cast<int>(static_cast<float>(base) + static_cast<float>(power) * bonus);
}

/// There is one up, up and aside, down, down and aside, and aside.
void SkillYuki::showSlash(const BoardCell* target, const char* strike) const {
    const int up = target->y - here()->y;
    const bool isAside = target->x != here()->x, isMirrored = isAside && owner->facing == Facing::Left;
    // The row decides first, and a step aside adds one: a target below and aside gives 3 + 1 = 4.
    // In the same row it is 5.
    const int number = up == 0 ? 5 : (up > 0 ? 1 : 3) + isAside;
    // Only slashes aside are mirrored, when she faces left, and the shift changes sides with them.
    // Straight up or down the picture stays as drawn.
    fx(format("cha_033_fx_01/cha_033_rage_%s_%02d", strike, number), here(),
       {.facing = isMirrored ? Facing::Left : Facing::Right,
        .shift = {isMirrored ? kCell / 2 : -kCell / 2, -kCell / 2}});
}

Act SkillYukiAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    // The motion above has already started, in the look she wears; rage() takes over the rest of
    // the act.
    if (yuki().isRaging()) co_return co_await rage(target);
    fx("cha_033_fx_01/cha_033_nomal_attck", target, {.facing = owner->facing});
    playFx("SE/cha_033_nomal_attack.mp3");
    strike({target}, strength(0));
    co_await wait(0.6f);
}

Act SkillYukiAttack::rage(BoardCell* target) {
    showSlash(target, "attack");
    playFx("SE/cha_033_rage_attack.mp3");
    co_await wait(0.5f);
    strike({target}, strength(owner->psv(2, 1)));
    co_await wait(0.5f);
    // One strike uses up the rage, whether or not the target survives it. It comes after the
    // damage, so the slash is done before her look changes.
    yuki().toNormal();
    co_await wait(0.6f);
}

Act SkillYukiSkill::act(BoardCell* target) {
    playSkillAnimation(target);
    if (yuki().isRaging()) co_return co_await rage(target);
    playFx("SE/cha_033_nomal_skill.mp3");
    fx("cha_033_fx_01/cha_033_nomal_skill", target, {.turn = dirTo(here(), target)});
    // Pauses between strikes, not times from the start: the blows land after 0.1, 0.3 and 0.6
    // seconds.
    constexpr std::array kBeats{0.1f, 0.2f, 0.3f};
    for (const float beat : kBeats) {
        co_await wait(beat);
        // The strength is worked out anew for each blow and is dealt in full each time, not split
        // among the three.
        strike({target}, strength(isSuper() ? owner->sk(2) : 0));
    }
    co_await wait(0.6f);
}

Act SkillYukiSkill::rage(BoardCell* target) {
    playFx("SE/cha_033_rage_skill.mp3");
    showSlash(target, "skill");
    // The blows land after 0.25, 0.5 and 1 second.
    constexpr std::array kBeats{0.25f, 0.25f, 0.5f};
    for (const float beat : kBeats) {
        co_await wait(beat);
        // The bonus is sk(1) for the skill and sk(3) for the super skill, unlike the normal form,
        // where only the super skill has one.
        strike({target}, strength(owner->sk(isSuper() ? 3 : 1)));
    }
    co_await wait(0.2f);
    // The rage has to last through all three blows, so it ends after the loop.
    yuki().toNormal();
    co_await wait(0.6f);
}

}  // namespace RV
