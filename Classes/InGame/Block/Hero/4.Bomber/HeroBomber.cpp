/*
 * Runs a hero who throws dynamite as the attack and calls an airplane as the skill, whose missiles
 * fall on several drawn cells. Dynamite and missiles end in the same burst, which strikes the
 * middle cell with one share of the damage and the cells around it with another. The skill draws
 * its targets before the airplane comes and keeps to them, so a missile falls even where the block
 * has gone since. A kill can also heal the hero, in one league only.
 */
#include "Classes/InGame/Block/Hero/4.Bomber/HeroBomber.h"

#include <algorithm>
#include <numeric>

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr HeroLook::Motion kMotions[]{{"pick", "pick"}};

Act recover(Weak<BlockChar> hero, int amount) {
    co_await wait(0.3f);
    // The hero may have fallen or gone during the wait, hence the weak reference and both checks.
    if (!hero || !hero->isLive()) co_return;
    hero->healHp(amount, nullptr);
    hero->passiveEffect();
    hero->healEffect();
}

}  // namespace

constexpr HeroLook HeroBomber::kLook{
    .id = 4,
    .attack = {"attack", "attack", "attack", "attack", "attack"},
    .more = kMotions,
    .hurt = "SE/cha_004_hurt.mp3",
    .pick = "SE/voice_pick_bomber.mp3",
    .sheets = "_fx_02 _fx_01 common_fx_a_02",
    .sounds = "action_hero_bomber_boom action_hero_atk_bomber action_hero_sk_bomber action_hero_sk_bomber_airpalne"};

void HeroBomber::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillBomberAttack, SkillBomberSkill, SkillBomberSuperSkill>();
}

void HeroBomber::doPassivOnKillEnemy(BlockBase* victim) {
    // Heals only in this league, and only for a victim that belongs to a team other than the
    // hero's own.
    if (!stage().isTesselLeague() || !victim->team || isAlly(victim)) return;
    currentBoard()->hold(recover(this, hpShare(psv(1, 1))));
}

void SkillBomberBlast::burst(BoardCell* middle) {
    Cells ring = around(middle, kReading);
    // A block that covers the middle and also reaches into the ring is taken out of the ring, or
    // one burst would strike it twice. This has to be settled before the blows, which may empty
    // the middle.
    if (middle->block) std::erase_if(ring, [middle](const BoardCell* cell) { return cell->block == middle->block; });
    playFx("SE/action_hero_bomber_boom.mp3");
    fx("common_fx_a_02/atk_wave_fx", middle, {.z = 4});
    const auto [full, part] = splitDamage(square(middle), power, 0.3f);
    explodeTargets(ring, part, hitKind);
    explodeTargets({middle}, full, hitKind);
}

Act SkillBomberAttack::act(BoardCell* target) {
    playAttackAnimation(target);
    playFx("SE/action_hero_atk_bomber.mp3");
    Node* dynamite = fxLoop("cha_004_fx_02/dynamite_001", here(), {.turn = Left});
    co_await fly(dynamite, target->position, {.seconds = 0.7f, .height = 300, .spin = 180});
    co_await flash(square(target));
    burst(target);
    co_await wait(0.5f);
}

// --- the airplane ---

SkillBomberSkill::SkillBomberSkill(BlockChar* owner, int power, SkillKind kind)
    : SkillBomberBlast(owner, power, kind, Aim::None) {
    aiArea = everywhere(&BoardCell::isChainable);
}

/// The last one drawn is the first one hit.
Act SkillBomberSkill::act(BoardCell*) {
    Cells targets = isSuper() ? drawByRow() : drawByColumn();
    playFx("SE/action_hero_sk_bomber.mp3");
    playFx("SE/action_hero_sk_bomber_airpalne.mp3");
    playThenIdle("sk");
    // The squares are marked for all targets at once, before the airplane passes.
    for (BoardCell* target : targets) showAttackedTargets(square(target));
    co_await flyPast();
    for (; !targets.empty(); targets.pop_back()) {
        // Each missile flies for 0.4 seconds and isn't awaited. At the normal pace three of them
        // start at 0, 0.1 and 0.2 and strike at 0.4, 0.5 and 0.6; the super skill starts the next
        // one about when the last one strikes.
        board().hold(drop(targets.back()));
        co_await wait(isSuper() ? 0.4f : 0.1f);
    }
    co_await wait(isSuper() ? 1.5f : 1);
}

Cells SkillBomberSkill::drawByColumn() const {
    const int most = static_cast<int>(owner->sk(1));
    // Columns are thrown out at random until sk(1) are left: of 7 columns with a limit of 3, four
    // go.
    std::vector<int> columns(static_cast<size_t>(board().width()));
    std::iota(columns.begin(), columns.end(), 0);
    while (std::ssize(columns) > most) random_slice(columns);

    Cells targets;
    for (const int x : columns) {
        // No two targets may share a row, so a column whose blocks all lie in rows already taken
        // gives none, and there can be fewer targets than columns. Blocks of allies count here;
        // only the hero's own is left out.
        const auto isTarget = [&](const BoardCell* cell) {
            const auto sharesRow = [cell](const BoardCell* target) { return target->y == cell->y; };
            return cell->x == x && cell->block && cell->block != owner &&
                   std::none_of(targets.begin(), targets.end(), sharesRow);
        };
        if (BoardCell* target = drawCell(cellsWhere(board(), isTarget))) targets.push_back(target);
    }
    return targets;
}

Cells SkillBomberSkill::drawByRow() const {
    const int most = static_cast<int>(owner->sk(2));
    Cells targets;
    // A row without a target doesn't use up the limit, and the search goes on to the next. As rows
    // are taken by rising y and the last drawn is hit first, the missiles fall from the highest y
    // to the lowest.
    for (int y = 0; y < board().height() && std::ssize(targets) < most; ++y) {
        const auto isTarget = [this, y](const BoardCell* cell) {
            return cell->y == y && cell->block && cell->block != owner && !owner->isAlly(cell->block);
        };
        if (BoardCell* target = drawCell(cellsWhere(board(), isTarget))) targets.push_back(target);
    }
    return targets;
}

/// Down the left side of the screen, in a wide bow.
Act SkillBomberSkill::flyPast() {
    const Vec2 start = screenPoint({0, 1}), end = screenPoint({0, 0});
    const float height = start.y - end.y;
    const Weak<Node> airplane = fxLoop("cha_004_fx_01/airplane_001", here());
    airplane->position = start;
    airplane->rotation = -22.5f;
    leavePuffs(airplane, {.folder = "cha_004_fx_02", .name = "airplane_smoke_001", .shift = kHalfCell});
    airplane->run(rotateBy(airplane, 90, 1.3f, easeIn(2)));
    // With a height of 800 the control points lie 400 to the side, one 200 above the start and the
    // other 200 above the end, which makes the bow. The turn above has the same time and easing,
    // so the airplane ends its quarter turn as it reaches the end.
    co_await curveTo(airplane, start + Vec2{height / 2, height / 4}, start + Vec2{height / 2, -height * 3 / 4}, end,
                     1.3f, easeIn(2));
    // The airplane is held weakly, as it may be gone before its flight is over.
    if (airplane) airplane->remove();
}

Act SkillBomberSkill::drop(BoardCell* target) {
    Node* missile = fxLoop("cha_004_fx_02/missile_001", target, {.shift = {-200, 400}});
    missile->rotation = -22.5f;
    co_await fly(missile, target->position, {.seconds = 0.4f});
    burst(target);
}

}  // namespace RV
