/*
 * Arms a hero who bombs squares of cells, either one around a target or several around randomly
 * drawn cells. In the larger skill, act draws the cells, lets held cubes explode there, waits for
 * them all, and then passes their cells to combine, which throws them together and explodes them
 * again. The super skill adds a second round of combine. The owner stays in a looping motion
 * throughout, until act sends her back to idle.
 */
#include "Classes/InGame/Block/Hero/52.Kiko/HeroKiko.h"

#include <algorithm>

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{
    {"attack", "attack"}, {"sk_start", "sk_start"}, {"sk_loop", "sk_loop"}, {"sk_end", "sk_end"}};
constexpr const char* kBoom = "SE/cha_052_attack_sk.mp3";

}  // namespace

constexpr HeroLook HeroKiko::kLook{
    .id = 52, .more = kMotions, .hurt = "SE/cha_052_hurt.mp3", .pick = "SE/cha_052_pick.mp3"};

void HeroKiko::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillKikoAttack, SkillKikoSkill, SkillKikoSuperSkill>();
}

void HeroKiko::doPassiveOnAllyDead() {
    passiveEffect();
    holyEffect();
    // The cast drops the fraction: 12.7 adds 12.
    increaseSuperSkillGauge(static_cast<int>(psv(1, 1)));
}

Act SkillKikoAttack::act(BoardCell* target) {
    playThenIdle("attack");
    playFx("SE/cha_052_attack_drop.mp3");
    Node* bomb = fxLoop("cha_052_fx_01/cha_052_attck", here(), {.turn = Left});
    co_await fly(bomb, target->position, {.seconds = 0.5f, .height = 300});
    co_await flash(square(target));
    playFx(kBoom);
    fx("cha_052_fx_01/cha_052_attack_explosion", target, {.z = 4});
    co_await wait(0.4f);
    blast(target, power);
    co_await wait(0.5f);
}

SkillKikoSkill::SkillKikoSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind, Aim::None) {
    aiArea = everywhere(&BoardCell::isChainable);
}

/// Cubes fall only where all of the blast finds room.
Act SkillKikoSkill::act(BoardCell*) {
    const auto isLanding = [](const BoardCell* cell) { return cell->isNormalCell() && isInside(cell); };
    const Cells cubes = drawCells(cellsWhere(board(), isLanding), isSuper() ? 4 : 3);
    const int strength = isSuper() ? scaled(power, 1 + owner->sk(2)) : power;
    playThenWait("sk_start");
    co_await endOf(fx("cha_052_fx_01/cha_052_sk_start", here()));
    // sk_start runs on into sk_loop, so even the way out with no cubes has to bring her back to
    // idle.
    if (cubes.empty()) co_return owner->toIdle();

    playFx("SE/cha_052_sk_drop.mp3");
    for (BoardCell* cell : cubes) board().hold(dropCube(cell, strength, cell == cubes.front()));
    co_await wait(1.6f);
    // The first explosions must be over before the board is read again for the next places.
    co_await board().endOfHeld();

    // Without isInside, combined cubes may land at the edge, unlike the first ones.
    const Cells playable = cellsWhere(board(), &BoardCell::isNormalCell);
    Cells places = drawCells(playable, isSuper() ? 2 : 1);
    co_await combine(cubes, places, scaled(strength, 1 + owner->sk(3)));
    if (isSuper()) {
        const Cells last = drawCells(playable, 1);
        // The cubes now lie on places, so these are thrown on to last, and places then names the
        // final spot for the throw back to her. Both factors apply to strength, not to each other:
        // with strength 100, sk(3) at 0.5 and sk(4) at 1, the rounds use 150 and 200.
        co_await combine(std::exchange(places, last), last, scaled(strength, 1 + owner->sk(4)));
    }
    co_await throwCube(places.front(), here());
    owner->toIdle();
    co_await wait(0.1f);
}

/// Two cubes make a pair as long as there is a place for it; the last place takes the rest.
Act SkillKikoSkill::combine(Cells cubes, Cells places, int strength) {
    for (size_t i = 0; i < cubes.size(); ++i) {
        // Four cubes and two places give the indices 0, 0, 1, 1; three cubes and one place give 0,
        // 0, 0, since the last is cut back. places must not be empty, because size() - 1 would
        // wrap around.
        board().run(throwCube(cubes[i], places[std::min(i / 2, places.size() - 1)]));
    }
    // Just short of the 0.75 seconds of flight, so the merging starts as the cubes arrive.
    co_await wait(0.74f);
    for (const BoardCell* place : places) board().run(showCombined(place));
    co_await wait(0.85f);
    for (BoardCell* place : places) {
        playFx(kBoom);
        board().hold(blowUp(place, strength));
    }
    co_await wait(isSuper() ? 0.8f : 0.7f);
}

Act SkillKikoSkill::dropCube(BoardCell* cell, int strength, bool isHeard) {
    co_await endOf(fx("cha_052_fx_01/cha_052_sk_attack", cell));
    if (isHeard) playFx(kBoom);
    co_await blowUp(cell, strength);
}

Act SkillKikoSkill::throwCube(const BoardCell* from, const BoardCell* to) const {
    // This is no coroutine: the cube appears as soon as it is called, and the returned Act moves
    // it.
    Node* cube = fxLoop("cha_052_fx_01/cha_052_sk", from);
    return fly(cube, to->position, {.seconds = 0.75f, .height = 300, .ease = easeIn(1.1f)});
}

Act SkillKikoSkill::showCombined(const BoardCell* cell) const {
    co_await endOf(fx("cha_052_fx_01/cha_052_sk_block_combine", cell));
    const std::string shake = "cha_052_fx_01/cha_052_sk_block_vibration";
    fx(isSuper() ? shake + "_02" : shake, cell);
}

Act SkillKikoSkill::blowUp(BoardCell* cell, int strength) {
    const Cells cells = square(cell);
    const int damage = damageOver(cells, strength);
    playThenWait("sk_end");
    fx("cha_052_fx_01/cha_052_sk_explosion", cell, {.z = 4});
    co_await flash(cells);
    co_await wait(0.4f);
    explodeTargets(cells, damage, hitKind);
}

void SkillKikoSkill::playThenWait(const std::string& motion) {
    owner->playAni(motion, [unit = owner] { unit->playAni("sk_loop"); });
}

}  // namespace RV
