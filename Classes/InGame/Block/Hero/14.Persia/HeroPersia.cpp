/*
 * Gives a hero an attack that swaps places with its target, and skills in which she runs to an
 * enemy, strikes repeatedly and runs back. During a skill her own node is hidden and short-lived
 * effects play the running, spinning and slashing, while place_ holds the spot where the next
 * effect belongs. strikeAll spends the strikes and asks nextTarget for another hero once the
 * current cell can no longer be hit. A long enough chain raises the damage of attack and skills
 * alike, through strengthOf.
 */
#include "Classes/InGame/Block/Hero/14.Persia/HeroPersia.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"sk_run", "sk_run"}, {"sk_spin", "sk_spin"}};

// Reads the path of the current board at the moment of the call, so the answer holds only while
// that path is there. The limit itself counts: if psv(1, 1) is 5, a path of 5 is long enough.
bool hasLongChain(const BlockChar& hero) {
    return static_cast<float>(currentBoard()->path.size()) >= hero.psv(1, 1);
}

int strengthOf(const BlockChar& hero, int power) {
    return hasLongChain(hero) ? raised(power, hero.psv(1, 2)) : power;
}

// Plain blocks and empty cells fail here, which is what sends strikeAll on to another target.
bool canBeHit(const BoardCell* cell) {
    const BlockBase* unit = cell->block;
    return unit && (unit->isHero() || unit->isBoss()) && unit->isPossibleTarget();
}

// The runner is held weakly because this sleeps through the delay before it touches the node.
Act start(Weak<Node> runner, Vec2 place, float delay, Ease ease) {
    co_await wait(delay);
    co_await fly(runner, place, {.seconds = 0.4f, .ease = ease});
}

}  // namespace

constexpr HeroLook HeroPersia::kLook{.id = 14,
                                     .attack = {"attack_up", "attack_up", "attack_down", "attack_down", "attack_down"},
                                     .more = kMotions,
                                     .hurt = "SE/cha_014_persia_hurt.mp3",
                                     .pick = "SE/cha_014_persia_pick.mp3",
                                     .sheets = "_fx_01",
                                     .sounds = "_persia_attack _persia_sk_wind _persia_sk_attack"};

void HeroPersia::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillPersiaAttack, SkillPersiaSkill, SkillPersiaSuperSkill>();
}

void HeroPersia::doPassivOnMoveOnDone() {
    if (!stage().isTesselLeague() || !hasLongChain(*this)) return;
    passiveEffect();
    getBuff();
}

// --- the attack ---

Act SkillPersiaAttack::act(BoardCell* target) {
    // After a swap here() is the cell that was aimed at, and struck is her old cell with the enemy
    // on it. The blade therefore starts from the new place and points back to the old one.
    BoardCell* struck = changePlaces(target);
    playAttackAnimation(struck);
    owner->passiveEffect();
    const Weak<Node> blade =
        fx("cha_014_fx_01/cha_014_attack", here(), {.turn = dirTo(here(), struck), .ahead = 0.75f, .z = 4});
    blade->rotation -= 90;  // drawn downwards
    playFx("SE/cha_014_persia_attack.mp3");
    if (struck->block) strike({struck}, strengthOf(*owner, power));
    co_await endOf(blade);
}

BoardCell* SkillPersiaAttack::changePlaces(BoardCell* target) {
    BlockBase* other = target->block;
    if (!other || other->isWideBlock()) return target;
    // Must be kept before setBoardCell moves her, since here() answers differently afterwards. An
    // empty cell or a wide block has returned above, and she strikes from where she stands.
    BoardCell* home = here();
    owner->setBoardCell(target);
    owner->setPosition(target);
    other->setBoardCell(home);
    other->setPosition(home);
    return home;
}

// --- the skills ---

SkillPersiaSkill::SkillPersiaSkill(BlockChar* owner, int power, SkillKind kind) : HuntingSkill(owner, power, kind) {
    area = targets(
        [owner](const BlockBase& unit) { return unit.isBoss() || (unit.isHero() && owner->isAttackable(&unit)); });
    aiArea = everywhere(&BoardCell::isChainable);
}

void SkillPersiaSkill::attackReady() {
    owner->playAni("sk_wait");
    Skill::attackReady();
}

Act SkillPersiaSkill::act(BoardCell* target) {
    // The local copy is needed for the way back, as each runTo overwrites place_.
    const Vec2 home = place_ = here()->position;
    playSkillAnimation(target);
    owner->node->visible = false;
    runTo(target->position);
    co_await wait(0.4f);
    co_await strikeAll(target);
    co_await wait(0.3f);
    runTo(home);
    co_await wait(0.4f);
    owner->node->visible = true;
    co_await wait(0.5f);
}

/// Every step makes its draws, also the last one and one that finds nobody.
Act SkillPersiaSkill::strikeAll(BoardCell* target) {
    // Counts hits, not passes: a change of target costs nothing. With 3 hits on one target there
    // are four passes, and the last one only spins and, in the normal skill, slashes without
    // damage.
    for (int left = static_cast<int>(owner->sk(isSuper() ? 2 : 1));;) {
        const Vec2 scatter = drawScatter();
        if (!target) co_return;
        spin();
        if (!isSuper()) slash(scatter);
        if (left <= 0) co_return;
        if (canBeHit(target)) {
            --left;
            showAttackedTargets({target});
            co_await wait(0.3f);
            if (isSuper()) slash(scatter);
            explodeTargets({target}, damageOver({target}, strengthOf(*owner, power)), hitKind);
        } else {
            hideAttackedTargets();
            target = nextTarget();
            // With no one left she runs on the spot, and the next pass ends the loop after its
            // draws. In the normal skill the wait of 0.6 covers the delay of 0.2 and the flight of
            // 0.4 in start.
            runTo(target ? target->position : place_, 0.2f);
            co_await wait(isSuper() ? 0.5f : 0.6f);
        }
    }
}

// Takes the first attackable hero in list order, regardless of distance or HP. A null ends the
// strikes early, even with some left.
BoardCell* SkillPersiaSkill::nextTarget() const {
    for (const BlockChar* hero : enemyHeroes(*owner)) {
        if (hero->attackable) return hero->getCell();
    }
    return nullptr;
}

// Gives an offset in quarters of a cell. The normal skill draws from 1 to 5, so 1 and 5 become
// 0.25 and 1.25 cells; the super skill keeps to 2 to 4, which is 0.5 to 1 cell.
Vec2 SkillPersiaSkill::drawScatter() const {
    const int least = isSuper() ? 2 : 1, most = isSuper() ? 4 : 5;
    const auto x = static_cast<float>(kx::random(least, most));
    const auto y = static_cast<float>(kx::random(least, most));
    return Vec2{x, y} * (kCell / 4);
}

void SkillPersiaSkill::spin() {
    playFx("SE/cha_014_persia_sk_wind.mp3");
    EffectCS::once("cha_014", "sk_spin", board().layer(Layer::SkillFx), place_ + kCorner);
}

void SkillPersiaSkill::slash(Vec2 scatter) {
    playFx("SE/cha_014_persia_sk_attack.mp3");
    Node* layer = board().layer(isSuper() ? Layer::Fx : Layer::SkillFx);
    Node* flash = EffectCS::once("cha_014_fx_01", "cha_014_sk_attack", layer, place_ + kCorner + scatter);
    flash->setZ(4);
    if (isSuper()) flash->scale = {1.3f, 1.3f};
}

void SkillPersiaSkill::runTo(Vec2 place, float delay) {
    Node* runner = EffectCS::create("cha_014", "sk_run", board().layer(Layer::SkillFx), place_);
    runner->rotation = getDegree(place_, place);
    leavePuffs(runner, {.folder = "cha_014_fx_01", .name = "cha_014_sk_run_smoke", .turn = -90});
    runner->run(start(runner, place, delay, isSuper() ? easeIn(2) : linear));
    // Set at once, while the runner is still on its way, so a spin or slash that follows is placed
    // at the destination. It has to stay last, because the start and the angle above need the old
    // place.
    place_ = place;
}

}  // namespace RV
