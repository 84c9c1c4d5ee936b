/*
 * Runs a boss that leaps and then rains spears, drops caged blocks on the cells around it, and in
 * rage raises small copies that strike sideways. Targets for the spears are picked after the
 * landing, from the board as it then stands. Spear hits are scheduled and overlap, cages come
 * strictly one after another, and the copies' hits are gathered and dealt in one go. The helpers
 * at the top show a copy's attack and departure, mirrored when it faces left.
 */
#include "Classes/InGame/Block/Boss/BossTeo.h"

#include <algorithm>

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

const BossKind kKind{.folder = "boss_003",
                     .weakPoint = {1, 0},
                     .drawnFacing = Facing::Right,
                     .motions = {{"idle", "boss_003_idle"},
                                 {"idle2", "boss_003_idle2"},
                                 {"damaged", "boss_003_damaged"},
                                 {"sk1_up", "boss_003_attack_01_up"},
                                 {"sk1_down", "boss_003_attack_01_down"},
                                 {"sk2", "boss_003_attack_02"},
                                 {"rage", "boss_003_idle2"}}};

constexpr size_t kSpears = 5, kCopies = 4;
constexpr const char* kSmallDust = "dragon_smoke_back_small";

/// Copies are drawn to the right.
void turn(Node* effect, Dir side, float width) {
    if (side == Right) return;
    effect->scale.x = -effect->scale.x;
    // Mirroring flips the picture about its origin. One that filled 0 to kCell then fills -kCell
    // to 0, and the shift brings it back into its cell. Effects centred on their origin pass a
    // width of 0.
    effect->position.x += width;
}

void showCopyStrike(const BoardCell& place, Dir side) {
    playFx("SE/cha_013_teo_attack_se.mp3", 1);
    turn(showStrike("cha_013_fx_01/cha_013_fx_attack", place, Layer::SkillFx), side, 0);
    // The attack, the fading and the final puff are chained through callbacks. They carry copies
    // of position and side, as they run after this function has returned.
    const auto leave = [at = place.position, side] {
        turn(showInside("boss_003/boss_003_mini_invisible", at, [at] { vanishAt(at); }), side, kCell);
    };
    turn(showInside("boss_003/boss_003_mini_attack", place.position, leave), side, kCell);
}

}  // namespace

BossTeo::BossTeo() : BlockBoss(kKind) {}

// --- leap and spear rain ---

Act BossTeo::skill1() {
    const Cells square = leapAt(anyTargetOf(*this));
    if (square.empty()) co_return;
    playFx("SE/boss_003_jump.mp3");
    co_await playToEnd("sk1_up");
    co_await wait(0.3f);
    setPosition(square.front());
    playThenIdle("sk1_down");
    co_await wait(0.3f);
    playFx("SE/action_dragon_sk2_landing.mp3");
    raiseDust(kSmallDust);
    co_await landOn(square, skAtk);
    co_await rainSpears();
}

Act BossTeo::rainSpears() {
    const Cells targets = spearTargets();
    co_await wait(0.1f);
    co_await markTargets(targets, 0.15f);
    co_await wait(0.15f);
    for (BoardCell* cell : targets) {
        playFx("SE/boss_003_attacking.mp3");
        showStrike("boss_003_fx/boss_003_attack", *cell);
        // The damage comes 0.3 s after its spear appears, while spears follow every 0.2 s, so the
        // second is already on its way when the first hits. The last hit falls 0.1 s into the
        // final wait.
        later(0.3f, [this, cell] {
            playFx("SE/boss_003_attack.mp3");
            hitEach(*this, {cell}, static_cast<int>(sk(1)));
        });
        co_await wait(0.2f);
    }
    co_await wait(1);
}

/// Some of those who are not on its side, neutral ones included.
Cells BossTeo::spearTargets() const {
    Cells targets = cellsWhere(board(), [this](const BoardCell* cell) { return cell->block && !isAlly(cell->block); });
    while (targets.size() > kSpears) random_slice(targets);
    // Turned round after the thinning, so the spears run through the chosen cells in the opposite
    // order of the search.
    std::reverse(targets.begin(), targets.end());
    return targets;
}

// --- caged blocks ---

Act BossTeo::skill2() {
    Cells ring = playable(cellsAt(kRowRing));
    std::reverse(ring.begin(), ring.end());
    co_await wait(0.1f);
    playThenIdle("sk2");
    co_await wait(0.8f);
    raiseDust(kSmallDust);
    for (BoardCell* cell : ring) {
        // Checked before each cage, because the boss may be lost while the one before is falling.
        // The refill is then skipped as well.
        if (!isLive()) co_return;
        co_await dropCage(this, cell, "cha_013_fx_01/cha_013_sk_smoke", [=, this] { hitEach(*this, {cell}, sk2Atk); });
    }
    co_await refill();
    co_await wait(0.3f);
    co_await board().randomRespawn(Board::Return::Respawn);
    co_await wait(1);
}

// --- small copies ---

Act BossTeo::skillRage() {
    playThenIdle("rage");
    showAngryIcon(1);
    const Cells places = blocksPerColumn(kCopies);
    co_await markTargets(places, 0.1f);
    Weak<Node> copy;
    // The copies start together from the same file, so waiting for the last one covers them all.
    // Without places the handle stays null and the loop below ends at once.
    for (const BoardCell* place : places) copy = raiseCopy(*place, "boss_003/boss_003_mini_visible");
    while (copy) co_await nextTick();

    Cells struck;
    for (BoardCell* place : places) {
        // Aimed after the copies have appeared, so it goes by who stands beside them now.
        const Dir side = aimCopy(place);
        showCopyStrike(*place, side);
        Cells reach = line(place, side);
        // Takes at most two cells per copy. The places lie in different rows and the copies strike
        // along their row, so no cell is collected twice.
        for (BoardCell* cell : takeFront(reach, 2)) struck.push_back(cell);
    }
    co_await wait(0.5f);
    hitEach(*this, struck, rageAtk);
    co_await wait(1.5f);
    co_await refill();
}

/// To the weaker of the heroes beside it. Makes one draw even then.
Dir BossTeo::aimCopy(BoardCell* place) const {
    const Dir drawn = random_value(std::array{Left, Right});
    const BoardCell* left = place->leftCell();
    // A neighbour off the board is null here, which weakestHero filters out. Since the hero comes
    // from these two cells, it is on the right whenever it is not on the left.
    const BlockBase* hero = weakestHero({place->leftCell(), place->rightCell()}, this);
    if (!hero) return drawn;
    return left && left->block == hero ? Left : Right;
}

}  // namespace RV
