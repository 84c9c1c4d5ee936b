/*
 * Sets up a hero who plants a speaker in the cell she leaves, and a skill that strikes one target
 * several times before sealing it. The acts are coroutines, and their waits set the pace between
 * picture, sound and damage. SkillNicoleSkill's act serves the super skill too and asks isSuper()
 * for the stronger numbers, which come from the owner's sk values. During the skill she stands on
 * the effect layer under a spotlight, and both have to be undone before the act ends.
 */
#include "Classes/InGame/Block/Hero/30.Nicole/HeroNicole.h"

#include "Classes/InGame/Block/Hero/30.Nicole/HeroNicoleBomb.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk_idle", "sk_idle"}};
constexpr std::array kGuitars{"SE/cha_030_nicol_sk_guitar_01.mp3", "SE/cha_030_nicol_sk_guitar_02.mp3",
                              "SE/cha_030_nicol_sk_guitar_03.mp3"};
// The length of this table is the number of bolts: four entries give four strikes, 0.6 seconds
// apart.
constexpr std::array kBolts{"cha_030_fx_01/Nicole_skill_fx_01", "cha_030_fx_01/Nicole_skill_fx_02",
                            "cha_030_fx_01/Nicole_skill_fx_03", "cha_030_fx_01/Nicole_skill_fx_04"};
constexpr Vec2 kStage{kCell / 2, 0};  // where the spotlight falls, on Nicole

// The condition holds for a hit that has an attacker and fails for damage that comes from nobody.
constexpr Seal kShock{.icon = 3, .addsTo = [](const BlockBase* attacker) { return attacker != nullptr; }};

}  // namespace

constexpr HeroLook HeroNicole::kLook{.id = 30,
                                     .attack = {"attack_up", "attack_up", "attack_down", "attack_down", "attack_down"},
                                     .sk = {"sk_01", "sk_02", "sk_03", "sk_04", "sk_05"},
                                     .more = kMotions,
                                     .hurt = "SE/cha_030_nicol_hurt.mp3",
                                     .pick = "SE/cha_030_nicol_pick.mp3",
                                     .sheets = "_fx_01",
                                     .sounds =
                                         "_nicol_sk_guitar_01 _nicol_sk_guitar_02 _nicol_sk_guitar_03 _nicol_attack "
                                         "_nicol_sk_lightning _nicol_sk _nicol_speaker_pop _nicol_speaker_bomb"};

std::vector<GimicKind> HeroNicole::gimmicks() {
    return {{.id = HeroNicoleBomb::kId,
             .make = fresh<HeroNicoleBomb>,
             .folder = "cha_030_fx_01",
             .motions = {{"idle", "Nicole_passive_idle_fx"}}}};
}

void HeroNicole::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillNicoleAttack, SkillNicoleSkill, SkillNicoleSuperSkill>();
}

// She already stands on her new cell, hence getPrevCell(). Planting can yield nothing, so turnOn()
// runs only on a speaker that exists.
void HeroNicole::doPassivOnMoveOnDone() {
    auto* speaker = plant<HeroNicoleBomb>(HeroNicoleBomb::kId, getPrevCell(), {.hiddenFor = 0.35f, .z = 5});
    if (speaker) speaker->turnOn(this);
}

Act SkillNicoleAttack::act(BoardCell* target) {
    playFx("SE/cha_030_nicol_attack.mp3");
    playAttackAnimation(target);
    fx("cha_030_fx_01/Nicole_attack_fx", target);
    explodeTargets({target}, damageOver({target}, power), hitKind);
    co_await wait(1);
}

SkillNicoleSkill::SkillNicoleSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = near(kRing);
    aiArea = chainables();
}

// The base constructor has set both areas by now. Only aiArea is replaced, so area is still the
// ring around her.
SkillNicoleSuperSkill::SkillNicoleSuperSkill(BlockChar* owner, int power)
    : SkillNicoleSkill(owner, power, SkillKind::SuperSkill) {
    aiArea = reach2(kCounterClockwiseDiagonals);
}

Act SkillNicoleSkill::act(BoardCell* target) {
    playFx(random_value(kGuitars));
    // With sk(3) at 0.5, the super skill scales its power by 1.5.
    const int strength = isSuper() ? scaled(power, 1 + owner->sk(3)) : power;
    // Both shares are fixed before the first bolt, so later hits don't depend on how the target
    // fares. The part is dealt once for each bolt: a full of 100 and a part of 20 make 100 + 4 *
    // 20 = 180.
    const auto [full, part] = splitDamage({target}, strength, owner->sk(4));
    // Paired with addToLayer() near the end; without that call she would stay among the effects.
    owner->addToEffectLayer();
    lightUp();
    co_await wait(0.5f);
    for (const char* bolt : kBolts) {
        playFx("SE/cha_030_nicol_sk_lightning.mp3");
        fx(bolt, target);
        explodeTargets({target}, part, hitKind);
        co_await wait(0.6f);
    }
    playThenIdle(motionTo("sk", here(), target));
    owner->setDirection(target);
    co_await wait(0.25f);
    playFx("SE/cha_030_nicol_sk.mp3");
    fx("cha_030_fx_01/Nicole_skill_up_fx", target, {.facing = owner->facing});
    explodeTargets({target}, full, hitKind);
    lightDown();
    co_await wait(0.6f);
    // The seal comes after the final blow and a wait, so seal() looks at the cell afresh and
    // passes over one whose hero is gone.
    seal(*target);
    owner->addToLayer();
    co_await wait(0.1f);
}

// The lasting spotlight is created in the callback of the opening effect, so spotlight_ is unset
// until then.
void SkillNicoleSkill::lightUp() {
    EffectCS::once("cha_030_fx_01", "Nicole_skill_spotlight_idle_fx_start", owner->node, kStage, [this] {
        owner->toSkillIdle();
        spotlight_ = EffectCS::create("cha_030_fx_01", "Nicole_skill_spotlight_idle_fx", owner->node, kStage);
    });
}

void SkillNicoleSkill::lightDown() {
    EffectCS::once("cha_030_fx_01", "Nicole_skill_spotlight_idle_fx_end", owner->node, kStage);
    if (spotlight_) spotlight_->remove();
}

// hasHero() goes first because an empty cell has no block to ask about. The cast drops any
// fraction of sk(1): 2.5 becomes 2.
void SkillNicoleSkill::seal(const BoardCell& cell) {
    if (!cell.hasHero() || !owner->isEnemy(cell.block)) return;
    cell.block->addSealEffect(kShock, owner->sk(2), static_cast<int>(owner->sk(1)));
}

}  // namespace RV
