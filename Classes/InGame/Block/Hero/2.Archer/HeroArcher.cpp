/*
 * Sets up a hero who shoots along lines, with shoot as the common path to the damage. The attack
 * shoots one way and grows with passiveCount, while volley shoots several ways at once and serves
 * both skills. The super skill queues repeats and picks the directions of each volley from the
 * number left.
 */
#include "Classes/InGame/Block/Hero/2.Archer/HeroArcher.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Stage/Stage.h"

namespace RV {

namespace {

// Both lists hold the four diagonals and differ in the straight line added, so each volley of the
// super skill strikes the diagonals.
const DirOrder kWithColumn{UpLeft, UpRight, DownLeft, DownRight, Up, Down};
const DirOrder kWithRow{UpLeft, UpRight, DownLeft, DownRight, Right, Left};

}  // namespace

/// Its motions come with its skin.
constexpr HeroLook HeroArcher::kLook{.id = 2,
                                     .hurt = "SE/cha_002_hurt.mp3",
                                     .pick = "SE/voice_pick_archer.mp3",
                                     .sheets = "_fx_01",
                                     .sounds = "action_hero_atk_archer action_hero_sk_archer"};

void HeroArcher::init() {
    BlockChar::init();
    arm<SkillArcherAttack, SkillShotArrow, SkillSuperShotArrow>();
}

void HeroArcher::doPassivOnMultiShot() {
    if (stage().isTesselLeague()) gainStack(*this, 3);
}

void SkillArrow::shoot(const Cells& cells, int strength) {
    // The hit effects are placed before the strike, while the blocks are still there to be told
    // apart.
    for (const BoardCell* cell : cells) {
        if (owner->isEnemy(cell->block)) fx("arrow_damage", cell, {.layer = Layer::SkillFx});
    }
    strike(cells, strength);
}

Act SkillArcherAttack::act(BoardCell* target) {
    const Dir dir = dirTo(here(), target);
    playAttackAnimation(target);
    owner->playSoundFx("attack");
    fx("arrow", here()->neighbour(dir), {.layer = Layer::SkillFx, .turn = dir});
    // With two stacks and psv(1, 1) at 0.1, power is raised by 0.2.
    shoot(line(here(), dir), raised(power, static_cast<float>(owner->passiveCount) * owner->psv(1, 1)));
    co_await wait(0.5f);
}

SkillShotArrow::SkillShotArrow(BlockChar* owner, int power, SkillKind kind)
    : SkillArrow(owner, power, kind, Aim::None) {
    aiArea = rays(kReadingDiagonals);
}

Act SkillShotArrow::act(BoardCell*) {
    volley(kReadingDiagonals, power);
    co_await wait(0.3f);
}

void SkillShotArrow::volley(const DirOrder& dirs, int strength) {
    shoot(lines(here(), dirs), strength);
    playThenIdle("sk");
    owner->playSoundFx("skill");
    fx("arrow_sk_cha_star", here());
    fxAlong("arrow_sk", dirs);
}

void SkillSuperShotArrow::attackReady() {
    queueRepeats(owner->sk(1));
    Skill::attackReady();
}

Act SkillSuperShotArrow::act(BoardCell*) {
    // Only a count of 2 takes the column. Three volleys therefore go row, column, row, and two go
    // column, row.
    const DirOrder& dirs = repeatsLeft() == 2 ? kWithColumn : kWithRow;
    volley(dirs, fadingPower(owner->sk(2)));
    co_await wait(0.5f);
    fxAlong("arrow_paticle", dirs, Layer::Fx);
    co_await wait(0.5f);
}

}  // namespace RV
