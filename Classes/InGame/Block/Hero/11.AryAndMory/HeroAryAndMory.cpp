/*
 * Plays the water attack and the meteors of Ary and Mory. The attack runs along one line, either
 * with one damage for all or, outside adventure, cell by cell with growing strength. Both skills
 * share one class: act() lets meteors fall on one target, overlapping in time, then shows poison
 * and drains skill points. Each meteor reckons its damage when it lands. pouch_ lives on between
 * uses and keeps the directions of the meteors varied.
 */
#include "Classes/InGame/Block/Hero/11.AryAndMory/HeroAryAndMory.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

/// How a meteor comes down.
struct Way {
    float tilt;
    // The first way starts 400 to the left and 800 above, and ends a quarter of a cell left of and
    // above the middle.
    Vec2 from, to;  // from the middle of the target
};
constexpr std::array kWays{
    Way{-22, {-400, 800}, {-kCell / 4, kCell / 4}},
    Way{0, {0, 800}, {0, kCell / 4}},
    Way{22, {400, 800}, {kCell / 4, kCell / 4}},
};

}  // namespace

constexpr HeroLook HeroAryAndMory::kLook{.id = 11,
                                         .attack = {"attack_01", "attack_01", "attack_02", "attack_02", "attack_03"},
                                         .hurt = "SE/cha_011_ari_attack_hurt.mp3",
                                         .pick = "SE/cha_011_ari_pick.mp3",
                                         .sheets = "_fx_01",
                                         .sounds = "_ari_attack_se _ari_attack_voice _ari_water_meteo _ari_sk_smash"};

void HeroAryAndMory::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillAryAndMoryAttack, SkillAryAndMorySkill, SkillAryAndMorySuperSkill>();
}

// --- the attack ---

Act SkillAryAndMoryAttack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    const Cells path = line(here(), dir);
    playAttackAnimation(target);
    playFx("SE/cha_011_ari_attack_se.mp3");
    playFx("SE/cha_011_ari_attack_voice.mp3");
    const Weak<Node> water = fx("cha_011_fx_01/attack", here(), {.layer = Layer::SkillFx, .turn = dir, .ahead = 1.5f});
    showAttackedTargets(path);
    const int extra = owner->checkMultiShot(path, power);
    // With no extra from checkMultiShot(), or in adventure, all cells are hit together for the
    // same damage.
    if (stage().isAdventure() || extra == 0) {
        explodeTargets(path, owner->caculateDamage(power, extra), hitKind);
    } else {
        strikeOneByOne(path);
    }
    co_await endOf(water);
}

/// Once it has found enough of them, the water reaches everyone behind them with all its strength.
void SkillAryAndMoryAttack::strikeOneByOne(const Cells& path) {
    owner->passiveEffect();
    int found = 0;
    for (BoardCell* cell : path) {
        // Say psv(1, 2) is 2, psv(1, 1) is 0.5 and power is 100, before extras. An enemy hero
        // makes found 1 and takes 150, a gimmick makes it 2 and takes 200, and each cell behind
        // them gets 200 too. A colour block met before that takes the plain 100 and does not
        // count.
        const bool isGrown = static_cast<float>(found) >= owner->psv(1, 2);
        // Also guards the next line: while the water has not grown, whatever passes here has a
        // block. Once it has grown, empty cells are struck as well.
        if (!isGrown && !cell->block) continue;
        const bool grows = !isGrown && (cell->block->isGimic() || (cell->hasHero() && owner->isEnemy(cell->block)));
        found += grows;
        const int extra = isGrown || grows ? owner->checkMultiShot(path, power) : 0;
        explodeTargets({cell}, owner->caculateDamage(isGrown || grows ? grownPower(found) : power, extra), hitKind);
    }
}

int SkillAryAndMoryAttack::grownPower(int found) const {
    const auto whole = static_cast<float>(power);
    // Grows by equal steps of the plain power, not on top of the last step: 100 with 0.25 gives
    // 125, then 150.
    return static_cast<int>(whole + whole * owner->psv(1, 1) * static_cast<float>(found));
}

// --- the skills ---

SkillAryAndMorySkill::SkillAryAndMorySkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = targets([owner](const BlockBase& unit) {
        // Bosses come first and skip the tests below. Of the others, attackable heroes may be
        // aimed at, and gimmicks if they have hit points and are decoys.
        if (unit.isBoss()) return true;
        return owner->isAttackable(&unit) && (unit.isHero() || (unit.isGimic() && unit.hasHp() && unit.isDecoy));
    });
}

void SkillAryAndMorySkill::attackReady() {
    owner->playAni("combo_ready");
    Skill::attackReady();
}

BoardCell* SkillAryAndMorySkill::selectSkillTarget() const {
    const std::vector<BlockChar*> heroes = enemyHeroes(*owner);
    // Picks among heroes alone, although the area also admits bosses and decoys. Null without an
    // enemy hero.
    return heroes.empty() ? nullptr : heroes.front()->getCell();
}

/// One way more is drawn than there are meteors.
Act SkillAryAndMorySkill::act(BoardCell* target) {
    playSkillAnimation(target);
    // Added to what is left from the last use, not put in its place. Two meteors and the draw
    // after them empty a pouch of three. Three meteors make that draw refill it and leave two
    // ways, so the next use starts with five, two of them twice.
    pouch_.insert(pouch_.end(), {0, 1, 2});
    showAttackedTargets({target});
    co_await wait(0.2f);
    const int meteors = countUp(owner->sk(isSuper() ? 4 : 2));
    for (int i = 0; i < meteors; ++i) {
        board().hold(dropMeteor(target, drawWay()));
        co_await wait(0.3f);
    }
    drawWay();
    // Together with the last 0.3 s of the loop this makes 0.9 s, longer than the 0.8 s a meteor
    // flies. The last one is down before the poison shows.
    co_await wait(0.6f);
    SpEffect::poison(*target);
    co_await wait(0.5f);
    drain(target);
    co_await wait(0.4f);
}

size_t SkillAryAndMorySkill::drawWay() {
    // Filled again when empty, so a draw has something to take.
    if (pouch_.empty()) pouch_ = {0, 1, 2};
    return random_slice(pouch_);
}

Act SkillAryAndMorySkill::dropMeteor(BoardCell* target, size_t way) {
    const auto [tilt, from, to] = kWays[way];
    playFx("SE/cha_011_ari_water_meteo.mp3");
    playThenIdle("sk");
    Node* meteor = fxLoop("cha_011_fx_01/sk_meteo", target, {.shift = from, .z = 4});
    meteor->rotation = tilt;
    co_await fly(meteor, target->position + to, {.seconds = 0.8f});
    // An earlier meteor may have finished the target. The later ones still fall and splash, but do
    // not strike it again.
    if (target->block && target->block->hp > 0) explodeTargets({target}, damageOver({target}, power), hitKind);
    playFx("SE/cha_011_ari_sk_smash.mp3");
    Node* splash = fx("cha_011_fx_01/sk_splash", target, {.shift = {0, -kCell / 20}, .z = 4});
    if (!isSuper()) splash->scale = {1.3f, 1.3f};
}

/// Takes them from whoever stands there by now.
void SkillAryAndMorySkill::drain(const BoardCell* target) const {
    // Needed for the cast below, which does not check the type itself.
    if (!target->hasHero()) return;
    auto* hero = static_cast<BlockChar*>(target->block);
    if (isSuper()) owner->holyEffect();
    // A share of what the hero has at this moment, not of a full gauge: 40 points at a rate of 0.5
    // lose 20.
    hero->decreaseSuperSkillGauge(scaled(hero->spGauge, owner->sk(isSuper() ? 3 : 1)));
}

}  // namespace RV
