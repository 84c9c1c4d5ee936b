/*
 * Arms a hero who rams a neighbour, or flies off and comes down on a chosen cell, exploding
 * everything around it at a cost to himself. The flight is one sequence: takeOff hides his node,
 * land moves it, shows it again and settles him in the target cell, and recoil then charges him.
 * The steps depend on that order, since recoil acts on the cell where he has landed. His passive
 * changes the reach of the attack through passiveActive, which the area function reads.
 */
#include "Classes/InGame/Block/Hero/54.RocketRider/HeroRocketRider.h"

#include <algorithm>
#include <utility>

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk_idle", "sk_idle"}};
const DirOrder kAllWays{UpRight, Up, Down, Left, Right, UpLeft, DownLeft, DownRight};

}  // namespace

constexpr HeroLook HeroRocketRider::kLook{
    .id = 54,
    .attack = {"attack_up", "attack_up_l", "attack_down", "attack_down_l", "attack_l"},
    .more = kMotions,
    .hurt = "SE/cha_054_hurt.mp3",
    .pick = "SE/cha_054_pick.mp3"};

void HeroRocketRider::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillRocketRiderAttack, SkillRocketRiderSkill, SkillRocketRiderSuperSkill>();
}

void HeroRocketRider::doPassivOnHPUpdate() {
    if (stage().isTesselLeague()) watchLowHp(*this, psv(1, 1));
}

// --- the attack ---

SkillRocketRiderAttack::SkillRocketRiderAttack(BlockChar* owner, int power) : Skill(owner, power, SkillKind::Attack) {
    // The flag is read at each call, so the reach follows the passive without rebuilding the
    // skill.
    area = aiArea = [owner](BoardCell* from) {
        return near(owner->passiveActive ? kAllWays : kCounterClockwiseDiagonals)(from);
    };
}

Act SkillRocketRiderAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx("SE/cha_054_attack.mp3");
    const Dir dir = dirTo(here(), target);
    // The picture points down right by itself, so that direction gives a turn of 0 and others the
    // difference.
    fx("cha_054_fx_01/cha_054_attack", target)->rotation = degreesOf(dir) - degreesOf(DownRight);
    explodeTargets({target}, damageOver({target}, power), hitKind);
    co_await wait(1);
}

// --- the flight ---

SkillRocketRiderSkill::SkillRocketRiderSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = everywhere(holdsColor);
    aiArea = everywhere(&BoardCell::isChainable);
}

Act SkillRocketRiderSkill::act(BoardCell* target) {
    co_await takeOff(target);
    // The extra pause comes only with the super skill, and only if a hero was marked.
    if (isSuper() && markHeroes(target)) co_await wait(0.5f);
    fx("cha_054/sk_down", target, {.shift = kCorner});
    co_await wait(0.2f);
    playFx("SE/cha_054_sk_drop.mp3");
    fx("cha_054_fx_01/cha_054_sk_attack", target);
    co_await wait(0.2f);
    playFx("SE/cha_054_sk_bomb.mp3");
    co_await wait(0.3f);
    land(target);
    // Not awaited: the recoil starts right after the landing and plays within the closing wait.
    board().hold(recoil());
    co_await wait(2.5f);
}

Act SkillRocketRiderSkill::takeOff(const BoardCell* target) const {
    owner->node->visible = false;
    playFx("SE/cha_054_sk_fire.mp3");
    playFx("SE/cha_054_sk_gui.mp3");
    fx("cha_054/sk", here(), {.shift = kCorner, .z = 5});
    board().run(showAim(target));
    co_await wait(0.75f);
    fx("cha_054_fx_01/cha_054_sk", here());
    co_await wait(2.5f);
}

Act SkillRocketRiderSkill::showAim(const BoardCell* target) const {
    co_await endOf(fx("common_fx_a_07/ui_rocketrider_start", target, {.z = 7}));
    fx("common_fx_a_07/ui_rocketrider_ing", target, {.z = 8});
}

bool SkillRocketRiderSkill::markHeroes(const BoardCell* target) const {
    Cells cells = target->getNeighborsNormalCell();
    // hasHero is asked first, because the later conditions use the block. The marks are mere
    // display; land chooses its cells for itself.
    std::erase_if(cells, [this](const BoardCell* cell) {
        return !cell->hasHero() || owner->isAlly(cell->block) || cell->block->isOverWhelmBlock();
    });
    if (cells.empty()) return false;
    playFx("SE/cha_054_sk_gui_super.mp3");
    for (const BoardCell* cell : cells) fx("common_fx_a_07/ui_rocketrider_super_01", cell);
    return true;
}

void SkillRocketRiderSkill::land(BoardCell* target) {
    owner->setPosition(target);
    owner->node->visible = true;
    // The target's own block has to go before he is set down there, and that comes last, after the
    // neighbours have exploded.
    clearCell(target);
    const Cells cells = target->getNeighbors();
    // sk(3) is the whole factor here, not an addition to 1: at 0.8, a power of 100 becomes 80.
    explodeTargets(cells, damageOver(cells, scaled(power, owner->sk(3))), hitKind);
    setDown(*owner, target);
}

/// Comes before whatever he has broken can help him.
Act SkillRocketRiderSkill::recoil() {
    owner->playAni("sk_idle", false, {});
    co_await wait(0.5f);
    fx("cha_054_fx_01/cha_054_sk_explosion", here());
    float cost = static_cast<float>(owner->maxHp);
    if (isSuper()) cost *= 1 + owner->sk(4);
    const auto seals = std::exchange(owner->seals, {});  // they would make it deadly
    // Capped at one less than his hp. With maxHp 1000, sk(1) at 0.3 and sk(4) at 0.5, the super
    // skill costs 450; with 200 hp left he loses 199 and keeps 1.
    owner->explode(nullptr, here(), std::min(static_cast<int>(cost * owner->sk(1)), owner->hp - 1), kPlainHit);
    // No co_await lies between taking the seals and putting them back, so no other action runs in
    // between.
    owner->seals = seals;
}

}  // namespace RV
