/*
 * Arms a hero who shoots along a line, plants a bomb after moving, and turns a chain of blocks
 * into launch pads. For the rockets, padsFrom and drawTargets yield two lists of equal length, and
 * the same index pairs a pad with its target. act clears the pads, shows a waiting rocket on each,
 * and then launches them one by one as held actions that overlap. The bomb is described by
 * gimmicks and planted under the same kBombId, so the two must agree.
 */
#include "Classes/InGame/Block/Hero/53.Egor/HeroEgor.h"

#include <algorithm>

#include "Classes/InGame/Block/Gimic/PlantedBomb.h"
#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/Util/Sound.h"

namespace RV {

namespace {

// The first name is the one playAni is called with, the second the one in the artwork, which
// differs for the loop.
constexpr HeroLook::Motion kMotions[]{{"sk_start", "sk_start"}, {"sk_loop", "sk_lupe"}, {"sk_end", "sk_end"}};

}  // namespace

constexpr HeroLook HeroEgor::kLook{.id = 53,
                                   .attack = {"attack", "attack", "attack", "attack", "attack"},
                                   .more = kMotions,
                                   .hurt = "SE/cha_053_hurt.mp3",
                                   .pick = "SE/cha_053_pick.mp3"};

std::vector<GimicKind> HeroEgor::gimmicks() {
    return {{.id = kBombId,
             .make = fresh<BlastBomb>,
             .folder = "cha_053",
             .motions = {{"idle", "x_bomb_idle"}, {"visible", "x_bomb_start"}, {"blast", "x_bomb"}},
             .sounds = {{"blast", "SE/cha_053_switch_on.mp3"}, {"dead", "SE/action_dragon_sk1_firebeam.mp3"}},
             .deathFx = {"cha_053_fx_01", "cha_053_sk", kHalfCell}}};
}

void HeroEgor::init() {
    BlockChar::init();
    wear(kLook);
    arm<SkillEgorAttack, SkillEgorSkill, SkillEgorSuperSkill>();
}

void HeroEgor::doPassivOnMoveOnDone() {
    BlastBomb::leave(*this, kBombId, scaled(atk, psv(1, 1)));
}

// --- the attack ---

Act SkillEgorAttack::act(BoardCell* target) {
    Cells cells = line(here(), dirTo(here(), target));
    // Resizing to the smaller number can only shorten the line. A bare resize to 2 would add a
    // null cell when just one lies before the border.
    cells.resize(std::min<size_t>(cells.size(), 2));
    co_await flash(cells);
    owner->addToEffectLayer();
    playAttackAnimation(target);
    co_await wait(0.5f);

    playFx("SE/cha_053_attack_se.mp3");
    // Shifts the shot half a cell against the way he faces: to the right when he faces left.
    const float back = owner->facing == Facing::Left ? kCell / 2 : -kCell / 2;
    const Weak<Node> shot =
        fx("cha_053_fx_01/cha_053_attack", target, {.facing = owner->facing, .shift = {back, -kCell / 2}});
    const Split damage = splitDamage(cells, power, 0.8f);
    for (BoardCell* cell : cells) {
        // Cells are exploded one at a time because their damage differs: the target takes the
        // part, the one beyond it the full amount. An empty cell is skipped.
        if (cell->block) explodeTargets({cell}, cell == target ? damage.part : damage.full, hitKind);
    }
    co_await endOf(shot);
    owner->addToLayer();
}

// --- the rockets ---

SkillEgorSkill::SkillEgorSkill(BlockChar* owner, int power, SkillKind kind) : Skill(owner, power, kind) {
    area = everywhere(holdsColor);
    aiArea = everywhere(&BoardCell::isChainable);
}

Act SkillEgorSkill::act(BoardCell* target) {
    // Targets are drawn before the pads are cleared, while their colour blocks still stand. The
    // damage is also fixed here, once for all rockets.
    const Cells pads = padsFrom(target), targets = drawTargets(pads.size());
    const int damage = damageOver(targets, isSuper() ? scaled(power, 1 + owner->sk(2)) : power);
    owner->playAni("sk_start", [unit = owner] { unit->playAni("sk_loop"); });
    std::vector<Weak<Node>> waiting;
    for (BoardCell* pad : pads) {
        if (pad->block) pad->block->explode(nullptr, nullptr, 0, kPlainHit);
        waiting.push_back(
            follow(fx(art("start"), pad, {.shift = kCorner}), fxLoop(art("idle"), pad, {.shift = kCorner})));
    }
    playFx("SE/cha_053_sk_rocket_on.mp3");
    co_await wait(1.2f);
    // Each launch starts 0.4 seconds after the one before and does not wait for it to land.
    for (size_t i = 0; i < pads.size(); ++i) {
        waiting[i]->remove();
        board().hold(launch(pads[i], targets[i], damage));
        co_await wait(0.4f);
    }
    playThenIdle("sk_end");
    co_await wait(1.25f);
}

Cells SkillEgorSkill::padsFrom(BoardCell* first) const {
    // Starting with the block itself leaves one pad even if no search finds more. Only a strictly
    // longer path replaces it, so among equals the first one found stays.
    Units longest{first->block};
    for (BoardCell* end : cellsWhere(board(), holdsColor)) {
        const Units path = EnemyAI::searchPath(first, end);
        if (path.size() > longest.size()) longest = path;
    }
    Cells pads;
    // Cells are kept instead of blocks, since the blocks are exploded before the rockets start
    // from there.
    for (const BlockBase* block : longest) pads.push_back(block->getCell());
    // A cap, not a fixed count: with a limit of 5, seven blocks are cut to five and three stay
    // three.
    pads.resize(std::min<size_t>(pads.size(), countUp(owner->sk(1))));
    return pads;
}

/// Without an enemy hero the rockets fall on colour blocks. One may be drawn several times.
Cells SkillEgorSkill::drawTargets(size_t count) const {
    Cells cells;
    for (const BlockChar* hero : enemyHeroes(*owner)) cells.push_back(hero->getCell());
    if (cells.empty()) cells = cellsWhere(board(), holdsColor);
    Cells drawn;
    while (drawn.size() < count) drawn.push_back(drawCell(cells));
    return drawn;
}

Act SkillEgorSkill::launch(BoardCell* pad, BoardCell* target, int damage) {
    playFx("SE/cha_053_sk_rocket.mp3");
    co_await endOf(fx(art("attack"), pad, {.shift = kCorner}));
    Node* rocket = fxLoop(art("rocket"), pad, {.shift = {0, kCell / 2}, .z = 10});
    leavePuffs(rocket, {.folder = "cha_053_fx_01", .name = "cha_053_sk_smoke", .every = 0.04f});
    co_await fly(rocket, target->position, {.seconds = 0.5f, .height = 300, .spin = 180});
    playFx("SE/cha_053_bomb_drop.mp3");
    fx(isSuper() ? "cha_053_fx_01/cha_053_sk_02" : "cha_053_fx_01/cha_053_skill", target);
    // The rocket is bound to the cell drawn at the start, not to the hero who stood there.
    hitEach(*owner, {target}, damage);
}

std::string SkillEgorSkill::art(const char* part) const {
    return std::string(isSuper() ? "cha_053/bomb_large_" : "cha_053/bomb_small_") + part;
}

}  // namespace RV
