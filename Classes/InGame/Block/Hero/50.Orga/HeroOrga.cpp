/*
 * Throws a mace along a whole line, or one that splits at each enemy hero it passes, twice over.
 * The skill plans its generations of maces before the first hit, then throws them in turn, each
 * wave stronger by its own factor, and finally calls them back in reverse. throwAll stores the
 * looping picture in each mace, and takeBack needs it to show the return. Halves are made and
 * taken back in pairs, which split, charge and takeBack all rely on. A multi-shot is noted in
 * shots_ and paid out once, at the end of an attack or skill.
 */
#include "Classes/InGame/Block/Hero/50.Orga/HeroOrga.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

// Waiting and ending motions list their sides with the endings 04, 01, 05, 02, 03, as the starting
// ones in kLook do, so throw, wait and end face the same way.
constexpr HeroLook::Motion kMotions[]{
    {"sk_idle", "idle1"},
    {"sk_wait_up", "sk_attak_idle_04"},
    {"sk_wait_uplr", "sk_attak_idle_01"},
    {"sk_wait_down", "sk_attak_idle_05"},
    {"sk_wait_downlr", "sk_attak_idle_02"},
    {"sk_wait_lr", "sk_attak_idle_03"},
    {"sk_end_up", "sk_attak_end_04"},
    {"sk_end_uplr", "sk_attak_end_01"},
    {"sk_end_down", "sk_attak_end_05"},
    {"sk_end_downlr", "sk_attak_end_02"},
    {"sk_end_lr", "sk_attak_end_03"},
};
constexpr const char *kThrow = "SE/gimmick_chain_broken.mp3", *kBack = "SE/cha_050_attack_back.mp3";

/// The art of a mace reaches back to the hand that has thrown it.
float reachBack(Dir dir) {
    // Depends on the order of the Dir values: moving one across Down changes its reach.
    return dir > Down ? -0.75f : -0.5f;
}

/// Where the two halves of a mace fly on.
std::array<Dir, 2> sidesOf(Dir dir) {
    // The halves leave at right angles: a mace flying Right splits Up and Down, one flying UpLeft
    // splits UpRight and DownLeft. The default serves UpRight and DownLeft.
    switch (dir) {
        case Up:
        case Down:
            return {Left, Right};
        case Left:
        case Right:
            return {Up, Down};
        case UpLeft:
        case DownRight:
            return {UpRight, DownLeft};
        default:
            return {UpLeft, DownRight};
    }
}

bool holdsEnemyHero(const BlockBase& owner, const BoardCell* cell) {
    return cell->isNormalCell() && cell->hasHero() && !owner.isAlly(cell->block);
}

// Keeps duplicates, so a cell that two paths cross is listed twice.
void append(Cells& cells, const Cells& more) {
    cells.insert(cells.end(), more.begin(), more.end());
}

}  // namespace

constexpr HeroLook HeroOrga::kLook{
    .id = 50,
    .attack = {"attack_01", "attack_01", "attack_02", "attack_02", "attack_02"},
    .sk = {"sk_attak_start_04", "sk_attak_start_01", "sk_attak_start_05", "sk_attak_start_02", "sk_attak_start_03"},
    .more = kMotions,
    .hurt = "SE/cha_050_hurt.mp3",
    .pick = "SE/cha_050_pick.mp3",
    .sheets = "_fx_01/cha_050_fx",
    .sounds = "_sk_voice gimmick_chain_broken action_hero_atk_target _attack_back fx_sp_up"};

void HeroOrga::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillOrgaAttack, SkillOrgaSkill, SkillOrgaSuperSkill>();
}

void HeroOrga::doPassivOnMultiShot() {
    // The number is the index under which rewardMultiShot looks up the gauge points.
    shots_ = currentBoard()->doubleShot ? 1 : 2;
}

bool HeroOrga::rewardMultiShot() {
    // Taken and cleared in one step, so a multi-shot pays once; 0 means none is waiting.
    const int shots = std::exchange(shots_, 0);
    if (shots == 0) return false;
    passiveEffect();
    holyEffect();
    increaseSuperSkillGauge(static_cast<int>(psv(1, shots)));
    return true;
}

// --- the attack ---

Act SkillOrgaAttack::act(BoardCell* target) {
    playFx("SE/cha_050_sk_voice.mp3");
    playAttackAnimation(target);
    playFx(kThrow);
    // Runs beside the attack, which goes on to strike without waiting for the mace to return.
    board().run(showMace(target));
    owner->addToEffectLayer();
    const Cells path = line(here(), dirTo(here(), target));
    strike(path, power);
    for (const BoardCell* cell : path) {
        // Looked at after the strike, so a hero it has removed shows no effect.
        if (holdsEnemyHero(*owner, cell)) fx("cha_050_fx_01/cha_050_attacked_fx", cell);
    }
    co_await wait(1.4f);
    owner->addToLayer();
    if (static_cast<HeroOrga*>(owner)->rewardMultiShot()) co_await wait(0.3f);
}

Act SkillOrgaAttack::showMace(const BoardCell* target) const {
    const Dir dir = dirTo(here(), target);
    const FxStyle style{.turn = dir, .ahead = reachBack(dir)};
    co_await endOf(fx("cha_050_fx_01/cha_050_attack_start_fx", target, style));
    playFx(kBack);
    fx("cha_050_fx_01/cha_050_attack_end_fx", target, style);
}

// --- the splitting mace ---

SkillOrgaSkill::SkillOrgaSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = near(kClockwise);
    aiArea = chainables();
}

/// Where the maces go is settled before the first hit.
Act SkillOrgaSkill::act(BoardCell* target) {
    // The first generation is the one mace from his hand; the next two each split from the one
    // before.
    Generations generations{Maces{{here(), dirTo(here(), target)}}};
    generations[1] = split(generations[0]);
    generations[2] = split(generations[1]);
    // Every throw works out its damage over the paths of all generations, not just its own.
    Cells allCells;
    for (const Maces& maces : generations) append(allCells, pathsOf(maces));
    const int strength = isSuper() ? scaled(power, 1 + owner->sk(1)) : power;

    co_await wait(0.3f);
    playThrow(target);
    co_await wait(0.5f);
    throwAll(generations[0], allCells, strength);
    co_await wait(0.3f);
    for (int i = 1;; ++i) {
        // A reference, because throwAll writes the pictures into these maces and takeBack reads
        // them later.
        Maces& halves = generations[static_cast<size_t>(i)];
        co_await charge(halves);
        // The loop stops only at an empty generation, so one must follow the two that split can
        // fill. If no hero was passed, charge shows nothing but still takes its 1.1 s.
        if (halves.empty()) break;
        playFx("SE/action_hero_atk_target.mp3");
        // Both waves scale the same base, so the factors do not build up: the first uses sk(2),
        // the second sk(3).
        throwAll(halves, allCells, scaled(strength, 1 + owner->sk(i + 1)));
        co_await wait(0.2f);
    }
    co_await takeBack(generations);
    owner->playAni(motionTo("sk_end", here(), target), [unit = owner] { unit->toIdle(); });
    owner->setDirection(target);
    co_await wait(0.4f);
    static_cast<HeroOrga*>(owner)->rewardMultiShot();
    co_await wait(0.5f);
}

/// Halves without a cell to go to are thrown all the same.
SkillOrgaSkill::Maces SkillOrgaSkill::split(const Maces& maces) const {
    Maces halves;
    for (const Mace& mace : maces) {
        for (BoardCell* cell : line(mace.from, mace.dir)) {
            // A mace flies on past a hero, so one that passes two heroes yields four halves. The
            // plan is not changed if a hero falls to an earlier wave.
            if (!holdsEnemyHero(*owner, cell) || cell->block->isOverWhelmBlock()) continue;
            for (const Dir side : sidesOf(mace.dir)) halves.push_back({cell, side});
        }
    }
    return halves;
}

void SkillOrgaSkill::throwAll(Maces& maces, const Cells& allCells, int strength) {
    playFx(kThrow);
    for (Mace& mace : maces) {
        const BoardCell* first = mace.from->neighbour(mace.dir);
        // At the edge or before a cell that is not normal, shown stays empty and showReturn will
        // skip this mace.
        if (first && first->isNormalCell())
            mace.shown = follow(fx(art("start_fx"), first, style(mace)), fxLoop(art("idle_fx"), first, style(mace)));
    }
    const Cells cells = pathsOf(maces);
    if (cells.empty()) return;
    // One explosion for the whole wave, not one for each mace.
    explodeTargets(cells, damageOver(allCells, strength), hitKind);
    for (const BoardCell* cell : cells) {
        if (holdsEnemyHero(*owner, cell)) fx("cha_050_fx_01/cha_050_attacked_fx", cell);
    }
}

/// Shows where the maces are about to split.
Act SkillOrgaSkill::charge(Maces halves) const {
    // Both halves of a pair start from the same cell, so every second one is enough.
    for (size_t i = 0; i < halves.size(); i += 2) {
        fx(isSuper() ? "cha_050_fx_01/cha_050_ssk_cha" : "cha_050_fx_01/cha_050_sk_cha", halves[i].from, {.z = 10});
    }
    co_await wait(1.1f);
}

/// The last ones thrown come back first, by pairs.
Act SkillOrgaSkill::takeBack(Generations generations) const {
    // Stops before generation 0: its single mace is no pair, and taking two off it would underflow
    // the size. It is brought back on its own below.
    for (size_t i = generations.size() - 1; i > 0; --i) {
        // Shrinks this coroutine's own copy. Four halves make two rounds, 0.2 s in all.
        for (Maces& maces = generations[i]; !maces.empty(); maces.resize(maces.size() - 2)) {
            playFx(kBack);
            showReturn(maces[maces.size() - 1]);
            showReturn(maces[maces.size() - 2]);
            co_await wait(0.1f);
        }
    }
    co_await wait(0.35f);
    showReturn(generations[0].front());
    playFx(kBack);
    co_await wait(0.3f);
}

void SkillOrgaSkill::showReturn(const Mace& mace) const {
    // A mace with a picture also had a first cell, so the neighbour below exists.
    if (!mace.shown) return;
    mace.shown->remove();
    fx(art("end_fx"), mace.from->neighbour(mace.dir), style(mace));
}

void SkillOrgaSkill::playThrow(const BoardCell* target) {
    // The callback runs later, so it keeps its own copies of the owner and the waiting motion.
    owner->playAni(motionTo("sk", here(), target),
                   [unit = owner, idle = motionTo("sk_wait", here(), target)] { unit->playAni(idle); });
    owner->setDirection(target);
}

/// Only the first mace flies from the hand.
FxStyle SkillOrgaSkill::style(const Mace& mace) const {
    // Halves start from an enemy hero's cell, never from his own, so this test singles out the
    // first mace.
    return {.turn = mace.dir, .ahead = mace.from == here() ? reachBack(mace.dir) : -1};
}

// "start_fx" becomes "cha_050_fx_01/cha_050_attack_start_fx", or
// "cha_050_fx_01/cha_050_ssk_start_fx" for the super skill.
std::string SkillOrgaSkill::art(const char* part) const {
    return std::string(isSuper() ? "cha_050_fx_01/cha_050_ssk_" : "cha_050_fx_01/cha_050_attack_") + part;
}

Cells SkillOrgaSkill::pathsOf(const Maces& maces) {
    Cells cells;
    for (const Mace& mace : maces) append(cells, line(mace.from, mace.dir));
    return cells;
}

}  // namespace RV
