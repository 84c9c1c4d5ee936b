/*
 * Arms a hero whose skills strike along lines and end with rocks on randomly drawn cells. Each act
 * is a coroutine that plays its animation and sounds, works out one damage figure for the cells it
 * will hit, explodes them, and then awaits dropRocks with a figure derived from that same damage.
 * Rocks are handed to the board as held actions, so they overlap and may outlast dropRocks; the
 * closing wait of each act leaves time for them. The super skill runs through the boulder's code,
 * with isSuper choosing factors, counts and art.
 */
#include "Classes/InGame/Block/Hero/51.Titan/HeroTitan.h"

#include <algorithm>

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr const char *kVoice = "SE/cha_051_attack_sk_voice.mp3", *kBlow = "SE/cha_051_attack_se.mp3";

}  // namespace

constexpr HeroLook HeroTitan::kLook{.id = 51,
                                    .attack = {"attack_01", "attack_01", "attack_02", "attack_02", "attack_03"},
                                    .hurt = "SE/cha_051_hurt.mp3",
                                    .pick = "SE/cha_051_pick.mp3"};

void HeroTitan::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillTitanAttack, SkillTitanSkill, SkillTitanSuperSkill>();
}

// --- rocks ---

Act SkillTitan::dropRocks(int count, int damage) {
    // The pool is read once and each rock draws from it anew, so one cell may be struck more than
    // once.
    const Cells cells = cellsWhere(board(), &BoardCell::isNormalCell);
    Cells targets(static_cast<size_t>(count));  // drawn before the first hit, which may draw too
    std::ranges::generate(targets, [&cells] { return drawCell(cells); });
    for (BoardCell* target : targets) {
        // Held, not awaited: a new rock starts every 0.3 seconds while earlier ones may still
        // fall. With three rocks this returns 0.9 seconds after the first start.
        board().hold(dropRock(target, damage));
        co_await wait(0.3f);
    }
}

Act SkillTitan::dropRock(BoardCell* cell, int damage) {
    co_await endOf(fx("cha_051_fx_01/cha_051_attacked_Up", cell));
    playFx("SE/action_dragon_sk1_firebeam.mp3");
    hitEach(*owner, {cell}, damage);
}

// --- the attack ---

Act SkillTitanAttack::act(BoardCell* target) {
    const Cells path = line(here(), dirTo(here(), target));
    owner->addToEffectLayer();
    playAttackAnimation(target);
    playFx(kVoice);
    const int damage = damageOver(path, power);
    co_await wait(0.3f);
    showBlow(target);
    playFx(kBlow);
    explodeTargets(path, damage, hitKind);
    co_await wait(0.3f);
    co_await dropRocks(3, raised(damage, owner->psv(1, 1)));
    owner->addToLayer();
    co_await wait(1.8f);
}

void SkillTitanAttack::showBlow(const BoardCell* target) const {
    const Dir dir = dirTo(here(), target);
    if (dir == Up) {
        fx("cha_051_fx_01/cha_051_attack_Up", here());
    } else if (dir == Down) {
        fx("cha_051_fx_01/cha_051_attack_Down", here());
    } else {
        // Sideways, one mirrored picture serves both directions and sits on the target, whereas
        // the upright ones start from his own cell.
        fx("cha_051_fx_01/cha_051_attack", target, {.facing = dir == Right ? Facing::Left : Facing::Right});
    }
}

// --- the boulder ---

SkillTitanSkill::SkillTitanSkill(BlockChar* owner, int power, SkillKind kind) : SkillTitan(owner, power, kind) {
    area = everywhere(holdsColor);
    aiArea = rays(kColumnThenRow);
}

Act SkillTitanSkill::act(BoardCell* target) {
    playThenIdle("sk");
    co_await wait(0.7f);
    // The flight lasts 1 second and is not awaited. The crack shows after 0.66, the rock after
    // 1.16 and the break after 1.31 seconds, so the lines burst once the boulder is down.
    throwBoulder(target);
    co_await wait(0.66f);
    fx("cha_051_fx_01/Node_crack", target, {.shift = {0, -kCell / 4}, .z = 10});
    co_await wait(0.5f);
    playFx("SE/action_hero_bomber_boom.mp3");
    fx("cha_051_fx_01/cha_051_sk_rock", target, {.z = 10});
    co_await wait(0.15f);

    Cells cells = lines(target, kColumnThenRow);
    cells.push_back(target);
    playFx(kBlow);
    showBreak(target);
    // The super factor goes in before the rocks are derived, so they grow with it: with sk(1) at
    // 0.5, a power of 100 enters damageOver as 150.
    const int damage = damageOver(cells, isSuper() ? scaled(power, 1 + owner->sk(1)) : power);
    explodeTargets(cells, damage, hitKind);
    co_await wait(0.8f);
    co_await dropRocks(isSuper() ? 7 : 5, scaled(damage, 1 + owner->psv(1, 1)));
    co_await wait(isSuper() ? 2.8f : 2);
}

void SkillTitanSkill::throwBoulder(const BoardCell* target) const {
    playFx(kVoice);
    playFx("SE/cha_012_louis_sk_bomb_drop.mp3");
    Node* boulder = fxLoop("cha_051_fx_01/cha_051_sk", here(), {.turn = Left, .shift = {0, kCell}});
    leavePuffs(boulder, {.folder = "cha_051_fx_01", .name = "cha_051_sk_smoke"});
    board().run(fly(boulder, target->position, {.seconds = 1, .height = 500, .ease = easeIn(1.6f), .spin = 180}));
}

void SkillTitanSkill::showBreak(const BoardCell* target) const {
    const std::string ray = isSuper() ? "cha_051_fx_01/cha_051_ssk" : "cha_051_fx_01/cha_051_attack";
    fx(ray + "_Up", target);
    fx(ray + "_Down", target);
    fx(ray, target);
    fx(ray, target, {.facing = Facing::Left});
}

}  // namespace RV
