/*
 * Heals adjacent allies at the start of her team's turn and after each attack, both through
 * healNeighbours(). The skill strikes first and then lays a buff area on the target; the super
 * skill also heals allies on the cells of that area. The area is tied to her life: onHit() ends it
 * when a blow from the other side would be deadly.
 */
#include "Classes/InGame/Block/Hero/24.Ariel/HeroAriel.h"

#include <algorithm>

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"passive", "passive"}};

}  // namespace

constexpr HeroLook HeroAriel::kLook{.id = 24,
                                    .attack = {"attack_04", "attack_02", "attack_01", "attack_05", "attack_03"},
                                    .more = kMotions,
                                    .hurt = "SE/cha_024_ariel_hurt.mp3",
                                    .pick = "SE/cha_024_ariel_pick.mp3",
                                    .sheets = "_fx_01",
                                    .sounds = "_ariel_passive _ariel_attack _ariel_sk"};

void HeroAriel::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillArielAttack, SkillArielSkill, SkillArielSuperSkill>();
}

/// The area goes even if a shield takes the blow.
void HeroAriel::onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    // A blow equal to her HP counts as deadly: 100 damage at 100 HP ends the area, 99 does not.
    // This is judged before the base class handles the hit, while hp still holds the old value.
    const bool isDeadly = hp <= damage && !isAlly(attacker);
    AODInfo* area = isDeadly ? findArea(*this, AODInfo::Kind::Buff) : nullptr;
    if (area) area->end();
    BlockChar::onHit(attacker, cell, damage, kind);
}

float HeroAriel::doPassivOnTeamReady() {
    // The order matters: healNeighbours() heals as it answers, so it must not be reached in the
    // other side's turn.
    if (!isOurTurn() || !healNeighbours()) return 0;
    playFx("SE/cha_024_ariel_passive.mp3");
    return 0.5f;
}

bool HeroAriel::healNeighbours() {
    const Cells cells = around(getCell(), kCounterClockwiseCross);
    // A hero of either side is enough for the effect to show. Who is really healed is decided in
    // healAllies(), which skips enemies.
    if (std::none_of(cells.begin(), cells.end(), [](const BoardCell* cell) { return cell->hasHero(); })) return false;
    passiveEffect();
    Node* layer = currentBoard()->layer(Layer::Fx);
    const Vec2 here = getCell()->position;
    EffectCS::once("cha_024_fx_01", "ariel_passive_skill_fx", layer, here);
    // Goes through the directions, not the cells, so the effect spreads all four ways even if only
    // one hero stands beside her.
    for (const Dir dir : kCounterClockwiseCross) {
        const auto [x, y] = kSteps[dir];
        const Vec2 way{kCell * static_cast<float>(x), kCell * static_cast<float>(y)};
        // Drawn as it comes from the left.
        EffectCS::once("cha_024_fx_01", "Node_ariel_passive_fx", layer, here + way)->rotation = degreesOf(dir) + 180;
    }
    healAllies(cells, psv(1, 1));
    return true;
}

void HeroAriel::healAllies(const Cells& cells, float share) const {
    for (const BoardCell* cell : cells) {
        if (!cell->hasHero() || !isAlly(cell->block)) continue;
        cell->block->healEffect();
        cell->block->healHpByPercent(share, nullptr);
    }
}

Act SkillArielAttack::act(BoardCell* target) {
    // With no block there the list stays empty and nothing is hit, yet the attack plays on and its
    // healing still follows.
    const Cells cells = target->block ? Cells{target} : Cells{};
    co_await flash(cells);
    playAttackAnimation(target);
    playFx("SE/cha_024_ariel_attack.mp3");
    fx("cha_024_fx_01/ariel_attack_fx", target);
    explodeTargets(cells, damageOver(cells, power), hitKind);
    co_await wait(0.4f);
    // The cast relies on this skill being armed by HeroAriel alone. The passive motion is skipped
    // when no hero is next to her.
    if (static_cast<HeroAriel*>(owner)->healNeighbours()) playThenIdle("passive");
    co_await wait(0.5f);
}

SkillArielSkill::SkillArielSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    // The player may aim at the whole ring, the AI only at the cross.
    area = near(kRing);
    aiArea = near(kCounterClockwiseCross);
}

Act SkillArielSkill::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx("SE/cha_024_ariel_sk.mp3");
    fx("cha_024_fx_01/ariel_attack_fx", target);
    explodeTargets({target}, damageOver({target}, power), hitKind);
    co_await wait(0.4f);

    // This effect loops, so it is handed to the area as its front instead of being waited for
    // here.
    Node* flowers =
        fxLoop("cha_024_fx_01/ariel_skill_fx", target, {.layer = Layer::LowFx, .shift = Vec2{0.6f, -1.1f} * kCell});
    const Cells cells = layArea(
        *owner, target, {.kind = AODInfo::Kind::Buff, .rate = owner->sk(1), .turns = owner->sk(2), .front = flowers});
    showAttackedTargets(cells);
    co_await wait(isSuper() ? 0.3f : 0.5f);
    hideAttackedTargets();
    if (isSuper()) {
        playThenIdle("sk");
        // Uses the cells that layArea() returned, so the healing covers just what the area covers.
        static_cast<HeroAriel*>(owner)->healAllies(cells, owner->sk(3));
    }
    co_await wait(isSuper() ? 0.5f : 0.4f);
}

}  // namespace RV
