/*
 * Sets up a hero who fires a beam along a line and whose skills turn him into a bomb instead of
 * dealing damage at once. becomeBomb sets isBomb_ and the bomb look; at the start of his team's
 * next turn doPassivOnTeamReady starts blowUp, which deals the damage and turns him back. Both
 * skills share one act, and blowUp tells them apart by currentSkill.
 */
#include "Classes/InGame/Block/Hero/19.D3000/HeroD3000.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kHeroMotions[]{
    {"sk_back", "sk_back"},
    {"combo_on", "combo_on"},
    {"combo_ready", "combo_ready"},
    {"combo_start", "combo_start"},
    {"idle", "idle"},
    {"idle1", "idle1"},
    {"idle2", "idle2"},
};
// The combo and idle names all lead to sk_idle, so he keeps the bomb's pose whichever of them is
// asked for.
constexpr HeroLook::Motion kBombMotions[]{
    {"sk_bomb_ready", "sk_bomb_ready"},
    {"combo_on", "sk_idle"},
    {"combo_ready", "sk_idle"},
    {"combo_start", "sk_idle"},
    {"idle", "sk_idle"},
    {"idle1", "sk_idle"},
    {"idle2", "sk_idle"},
};
constexpr HeroLook kAsBomb{.id = 19, .more = kBombMotions};

}  // namespace

constexpr HeroLook HeroD3000::kLook{.id = 19,
                                    .attack = {"attack_01", "attack_01", "attack_02", "attack_02", "attack_03"},
                                    .more = kHeroMotions,
                                    .hurt = "SE/cha_019_d3000_hurt.mp3",
                                    .pick = "SE/cha_019_d3000_pick.mp3",
                                    .sheets = "_fx_02 _fx_01",
                                    .sounds = "_d3000_sk_boom _d3000_sk_redog _d3000_attack _d3000_sk_transform"};

void HeroD3000::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillD3000Attack, SkillD3000Skill, SkillD3000SuperSkill>();
}

void HeroD3000::becomeBomb() {
    isBomb_ = true;
    wear(kAsBomb);
    toIdle();
}

float HeroD3000::doPassivOnTeamReady() {
    if (!isBomb_ || !isOurTurn()) return 0;
    // The board takes over the blast, and this method returns without waiting for it.
    currentBoard()->hold(blowUp());
    return 3;
}

/// What he did last decides how strong the bomb is.
Act HeroD3000::blowUp() {
    co_await playToEnd("sk_bomb_ready");
    EffectCS::once("cha_019_fx_02", "D3000_sk_fx_wave", currentBoard()->layer(Layer::Fx), node->position);
    playFx("SE/cha_019_d3000_sk_boom.mp3");
    co_await wait(0.8f);
    const int power = currentSkill == superSkSkill ? raised(skAtk, sk(1)) : skAtk;
    // Goes through skSkill even after the super skill, so the stronger blast comes from power
    // alone. The enemy cells are gathered now, not when he changed.
    skSkill->explodeTargets(enemyCells(*this), caculateDamage(power), kPlainHit);
    // Cleared so that the next turn doesn't set him off again. The hero look must be on before
    // sk_back is played, which the bomb motions don't list.
    isBomb_ = false;
    wear(kLook);
    co_await wait(0.2f);
    playFx("SE/cha_019_d3000_sk_redog.mp3");
    playAni("sk_back", [this] { toIdle(); });
}

Act SkillD3000Attack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    playAttackAnimation(target);
    playFx("SE/cha_019_d3000_attack.mp3");
    const Weak<Node> beam = fx("cha_019_fx_01/D3000_attack_fx", here(), {.layer = Layer::SkillFx, .turn = dir});
    strike(line(here(), dir), power);
    co_await endOf(beam);
}

SkillD3000Skill::SkillD3000Skill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    aiArea = everywhere(&BoardCell::isChainable);
}

Act SkillD3000Skill::act(BoardCell*) {
    owner->playAni("sk", false, {});
    playFx("SE/cha_019_d3000_sk_transform.mp3");
    co_await wait(1);
    // The cast is unchecked, so this skill may be armed on a HeroD3000 only.
    static_cast<HeroD3000*>(owner)->becomeBomb();
    co_await wait(0.3f);
}

}  // namespace RV
