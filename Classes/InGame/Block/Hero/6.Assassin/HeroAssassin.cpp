/*
 * Strikes the cells up to two steps away along a set of directions, on the way out and again on
 * the way back. act() gathers the inner and outer cells, reckons one damage for both and passes it
 * to two sweeps, while the slashes are shown by separate actions that only have to match in time.
 * The passive sets passiveActive through watchLowHp(), and strengthOf() reads it for the attack
 * and the skills alike.
 */
#include "Classes/InGame/Block/Hero/6.Assassin/HeroAssassin.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

const DirOrder kAllWays{UpLeft, UpRight, DownLeft, DownRight, Left, Right, Up, Down};

/// Double precision: the last digit of the damage depends on it.
int strengthOf(const BlockChar& hero, int power, float bonus = 0) {
    const double rage = hero.passiveActive ? hero.psv(1, 2) : 0;
    // Bonus and rage multiply, and the fraction is cut off: power 100 with a bonus of 0.5 and a
    // rage of 0.25 gives 100 * 1.5 * 1.25 = 187.5, so 187.
    return static_cast<int>(power * (1.0 + bonus) * (1.0 + rage));
}

}  // namespace

constexpr HeroLook HeroAssassin::kLook{
    .id = 6,
    .attack = {"attack_up", "attack_up", "attack_down", "attack_down", "attack_down"},
    .hurt = "SE/cha_006_hurt.mp3",
    .pick = "SE/voice_pick_kaze.mp3",
    .sheets = "_fx_01",
    .sounds = "action_hero_atk_kaze action_hero_sk_kaze_fired action_hero_sk_kaze_citation"};

void HeroAssassin::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillAssassinAttack, SkillAssassinSkill, SkillAssassinSuperSkill>();
}

void HeroAssassin::doPassivOnHPUpdate() {
    // Outside of the league passiveActive is not touched here, so no rage is added.
    if (stage().isTesselLeague()) watchLowHp(*this, psv(1, 1));
}

Act SkillAssassinAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    const Weak<Node> slash =
        fx("cha_006_fx_01/cha_006_atk", here(), {.turn = dirTo(here(), target), .ahead = 0.5f, .z = 4});
    slash->rotation -= 45;  // is drawn downwards to the right
    playFx("SE/action_hero_atk_kaze.mp3");
    if (target->block) strike({target}, strengthOf(*owner, power));
    co_await endOf(slash);
}

SkillAssassinSkill::SkillAssassinSkill(BlockChar* owner, int power, SkillKind kind)
    : Skill(owner, power, kind, Aim::None) {
    aiArea = reach2(kCounterClockwiseDiagonals);
}

Act SkillAssassinSkill::act(BoardCell*) {
    const DirOrder& ways = isSuper() ? kAllWays : kReadingDiagonals;
    const Cells inner = around(here(), ways), outer = second(ways)(here());
    Cells cells = inner;
    cells.insert(cells.end(), outer.begin(), outer.end());
    showAttackedTargets(cells);
    // Reckoned once, before anyone is struck, so that both sweeps deal the same even if units fall
    // in between.
    const int damage = damageOver(cells, strengthOf(*owner, power, isSuper() ? owner->sk(1) : 0));

    playThenIdle("sk");
    fx("cha_006_fx_01/cha_006_sk_body", here(), {.layer = Layer::SkillFx, .shift = {-kCell / 4, 0}, .z = 4});
    for (const Dir way : ways) owner->node->run(showSlash(way));
    playFx("SE/action_hero_sk_kaze_fired.mp3");
    playFx("SE/action_hero_sk_kaze_citation.mp3");

    // The inner cells are struck after 0.2 and 0.9 seconds, the outer ones after 0.4 and 0.7.
    co_await wait(0.2f);
    co_await sweep(isSuper() ? around(here(), kRing) : inner, outer, 0.2f, damage);
    co_await wait(0.3f);
    co_await sweep(outer, inner, 0.2f, damage);
    co_await wait(0.5f);
}

/// Whoever covers cells of both is struck once.
Act SkillAssassinSkill::sweep(Cells first, Cells then, float pause, int damage) {
    hit(first, damage);
    const Units struck = unitsOn(first);
    co_await wait(pause);
    // The list of struck units belongs to one sweep, so a unit that survives can be hit once on
    // the way out and once on the way back. Blocks are looked up after the pause, as they stand by
    // then.
    std::erase_if(then, [&struck](const BoardCell* cell) { return !cell->block || contains(struck, cell->block); });
    hit(then, damage);
}

void SkillAssassinSkill::hit(const Cells& cells, int damage) {
    for (const BoardCell* cell : cells) {
        if (owner->isEnemy(cell->block)) fx("cha_006_fx_01/cha_006_sk_damaged", cell, {.layer = Layer::SkillFx});
    }
    explodeTargets(cells, damage, hitKind);
}

/// Out, and back from two cells away. The art is drawn downwards, or downwards to the right.
Act SkillAssassinSkill::showSlash(Dir dir) {
    // Relies on the order of Dir: the diagonals must come after Down.
    const bool isDiagonal = dir > Down;
    const char* file = isDiagonal ? "cha_006_fx_01/cha_006_sk_03" : "cha_006_fx_01/cha_006_sk_02";
    const float drawn = isDiagonal ? 45 : 90;
    Node* out = fx(file, here(), {.layer = Layer::SkillFx, .turn = dir});
    out->rotation -= drawn;
    co_await endOf(out);
    // The way back is the way out turned by 180 degrees: a diagonal slash is corrected by -45
    // first and by 135 now.
    fx(file, here(), {.layer = Layer::SkillFx, .turn = dir, .ahead = 2})->rotation += 180 - drawn;
}

}  // namespace RV
