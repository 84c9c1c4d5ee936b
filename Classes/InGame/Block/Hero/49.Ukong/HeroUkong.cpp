/*
 * Strikes a single cell, or sends illusions to the cells around the hero, each of which strikes
 * the weakest enemy hero beside it. The skill first shows the flight in call, then settle clears
 * the cells and returns the list of illusions that the strikes and the final clean-up both walk
 * through. Killing enemy heroes gains him a stack, and strikeFrom raises its power by
 * passiveCount. Both skills lift him to the effect layer and have to put him back at the end.
 */
#include "Classes/InGame/Block/Hero/49.Ukong/HeroUkong.h"

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

// Left and right share a motion, which showMotion mirrors. A side without an entry here would make
// its lookup fail.
constexpr HeroLook::Motion kMotions[]{
    {"sk_call", "sk_call"},         {"sk_move_up", "sk_move_01"},     {"sk_move_uplr", "sk_move_02"},
    {"sk_move_down", "sk_move_03"}, {"sk_move_downlr", "sk_move_04"}, {"sk_move_lr", "sk_move_05"},
};
constexpr const char *kVoice = "SE/cha_049_attack_voice.mp3", *kHit = "SE/cha_049_attack.mp3",
                     *kCall = "SE/cha_049_passive_voice.mp3", *kPop = "SE/cha_022_shag_sk_pop.mp3";
constexpr const char *kHitFx = "cha_049_fx_01/cha_049_attack", *kSmoke = "common_fx_03/common_smoke_pop_01";

// A colour block gives way, as settle clears it; any other block keeps its cell.
bool hasRoom(const BoardCell* cell) {
    return !cell->block || cell->block->category == BlockCategory::Color;
}

}  // namespace

constexpr HeroLook HeroUkong::kLook{.id = 49,
                                    .attack = {"attack_01", "attack_02", "attack_03", "attack_04", "attack_05"},
                                    .sk = {"sk_01", "sk_02", "sk_03", "sk_04", "sk_05"},
                                    .more = kMotions,
                                    .hurt = "SE/cha_049_hurt.mp3",
                                    .pick = "SE/cha_049_pick.mp3",
                                    .sheets = "_fx_01 common_fx_03",
                                    .sounds = "_attack_voice _attack _passive_voice cha_022_shag_sk_pop buff_guage_up"};

void HeroUkong::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillUkongAttack, SkillUkongSkill, SkillUkongSuperSkill>();
}

void HeroUkong::doPassivOnKillEnemy(BlockBase* victim) {
    playFx(kCall);
    // The call sounds for every victim, but the stack grows only for a hero of the other side.
    if (victim->isHero() && !isAlly(victim)) gainStack(*this, countUp(psv(1, 2)));
}

// --- the attack ---

Act SkillUkongAttack::act(BoardCell* target) {
    playFx(kVoice);
    playAttackAnimation(target);
    owner->addToEffectLayer();
    co_await wait(0.2f);
    playFx(kHit);
    // The blow falls 0.2 s into the motion, together with its sound and effect.
    strike({target}, power);
    fx(kHitFx, target);
    co_await wait(0.2f);
    owner->addToLayer();
    co_await wait(0.1f);
}

// --- the illusions ---

SkillUkongSkill::SkillUkongSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    aiArea = chainables();
    needsHeroes = !isSuper();  // the super skill heals him, too
}

Act SkillUkongSkill::act(BoardCell*) {
    co_await call();
    owner->addToEffectLayer();
    // Settled after the flight, so the cells are judged as they are when the illusions arrive.
    const std::vector<Illusion> illusions = settle();
    co_await wait(0.2f);
    for (const Illusion& illusion : illusions) {
        // One after another, so each illusion picks its target after the earlier ones have struck;
        // the weakest may be someone else by then.
        strikeFrom(illusion);
        co_await wait(0.3f);
    }
    // With the 0.3 s after the last strike this leaves its motion 0.8 s before the illusions are
    // removed.
    co_await wait(0.5f);
    if (isSuper()) {
        heal();
        co_await wait(0.2f);
    }
    owner->toIdle();
    playFx(kPop);
    for (const auto& [cell, shown] : illusions) {
        fx(kSmoke, cell);
        shown->remove();
    }
    co_await wait(0.4f);
    owner->addToLayer();
}

/// They fly to every side, wherever there is room for them.
Act SkillUkongSkill::call() {
    owner->playAni("sk_call");
    playFx(kCall);
    playFx(kPop);
    // Each neighbour gets a flight here; hasRoom is asked later, in settle.
    for (const BoardCell* cell : here()->getNeighborsNormalCell()) {
        fx(kSmoke, here());
        showMotion("sk_move", here(), cell);
    }
    co_await wait(0.35f);
}

std::vector<SkillUkongSkill::Illusion> SkillUkongSkill::settle() const {
    std::vector<Illusion> illusions;
    for (BoardCell* cell : here()->getNeighborsNormalCell()) {
        // The order of this list is also the order of the strikes.
        if (!hasRoom(cell)) continue;
        clearCell(cell);
        illusions.push_back({cell, fxLoop("cha_049/sk_idle", cell, {.shift = kCorner})});
    }
    return illusions;
}

void SkillUkongSkill::strikeFrom(const Illusion& illusion) {
    Units enemies = unitsOn(illusion.cell->getNeighborsNormalCell());
    std::erase_if(enemies, [this](const BlockBase* unit) {
        return !unit->isHero() || owner->isAlly(unit) || unit->isOverWhelmBlock();
    });
    const BlockBase* weakest = weakestOf(enemies);
    // An illusion with nobody to strike stays idle, though act still spends its 0.3 s.
    if (!weakest) return;
    BoardCell* target = weakest->getCell();
    // Not awaited: the hit below lands at once while the motion plays on.
    board().run(showStrike(illusion, target));
    playFx(kVoice);
    playFx(kHit);
    fx(kHitFx, target);
    // With psv(1, 1) at 5 and a passiveCount of 3, the raise is 15; without any kills it is 0 and
    // power stays as it is.
    const int strength = raised(power, owner->psv(1, 1) * static_cast<float>(owner->passiveCount));
    explodeTargets({target}, owner->caculateDamage(strength), hitKind);
}

// The illusion is taken by value, since this coroutine outlives the call that started it.
Act SkillUkongSkill::showStrike(Illusion illusion, const BoardCell* target) const {
    illusion.shown->visible = false;
    co_await endOf(showMotion("sk", illusion.cell, target));
    // The node may have been removed during the motion, so it is checked again.
    if (illusion.shown) illusion.shown->visible = true;
}

/// An illusion moves as he does.
Node* SkillUkongSkill::showMotion(const std::string& prefix, const BoardCell* from, const BoardCell* to) const {
    const std::string file = "cha_049/" + owner->motions.at(motionTo(prefix, from, to));
    // Straight up and down count as not mirrored. Towards the left the art is flipped, and its
    // shift in x changes sign to keep it on the cell.
    if (to->x >= from->x) return fx(file, from, {.shift = kCorner});
    return fx(file, from, {.facing = Facing::Left, .shift = {kCell / 2, -kCell / 2}});
}

void SkillUkongSkill::heal() {
    playFx("SE/buff_guage_up.mp3");
    // The share is worked out when the strikes are over, and no healer is named.
    owner->healHp(owner->hpShare(owner->sk(1)), nullptr);
    owner->healEffect();
}

}  // namespace RV
