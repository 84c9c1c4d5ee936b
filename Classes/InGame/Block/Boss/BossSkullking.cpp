/*
 * Runs a boss that sweeps along one side of its square, vanishes and reappears to spin, and in
 * rage raises small copies that strike around themselves. The sweep is driven by a table: each
 * entry says which cells attract the sword, which it hits and how it is shown, so a side is
 * changed there and not in the code. The other skills lean on the shared steps for leaving the
 * board, landing, marking and refilling. Each one waits for its motion before it deals damage.
 */
#include "Classes/InGame/Block/Boss/BossSkullking.h"

#include <algorithm>
#include <optional>

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

const BossKind kKind{.folder = "boss_002",
                     .weakPoint = {1, 1},
                     .drawnFacing = Facing::Right,
                     .motions = {{"idle", "boss_002_idle"},
                                 {"idle2", "boss_002_idle2"},
                                 {"damaged", "boss_002_damaged"},
                                 {"sk1_up", "boss_002_attack_up"},
                                 {"sk1_l", "boss_002_attack_l"},
                                 {"sk1_dw", "boss_002_attack_dw"},
                                 {"sk2_rage", "boss_002_rage"},
                                 {"sk2_disappear", "boss_002_sk_b_start"},
                                 {"sk2_appear", "boss_002_sk_b_end"},
                                 {"sk2", "boss_002_sk"}}};

}  // namespace

/// One side of its square, by cells as the ring counts them.
struct BossSkullking::Side {
    std::vector<Step> watched;  // a hero here draws the sword to this side
    // In the order of the sweep, one cell per beat. Positions off the board are allowed, and
    // skill1 passes over them.
    std::vector<Step> struck;
    const char* motion;
    Vec2 sword;  // where its trail shows, in cells from the lower left corner
    float turn = 0;
    std::optional<Facing> facing = {};  // else the boss keeps its own
};

// Steps count from the lower left cell of the boss, which covers (0, 0) to (1, 1). The watched
// lists share no cell, so a place on the ring draws one side at most. The corners belong to left
// and right, though the sweeps above and below strike them too.
const std::array<BossSkullking::Side, 4> BossSkullking::kSides{{
    {.watched = {{0, 2}, {1, 2}},
     .struck = {{2, 2}, {1, 2}, {0, 2}, {-1, 2}},
     .motion = "sk1_up",
     .sword = {1, 2},
     .turn = 270},
    {.watched = {{0, -1}, {1, -1}},
     .struck = {{-1, -1}, {0, -1}, {1, -1}, {2, -1}},
     .motion = "sk1_dw",
     .sword = {1, 0},
     .turn = 90},
    {.watched = {{-1, -1}, {-1, 0}, {-1, 1}, {-1, 2}},
     .struck = {{-1, -1}, {-1, 0}, {-1, 1}, {-1, 2}},
     .motion = "sk1_l",
     .sword = {0, 1},
     .facing = Facing::Left},
    {.watched = {{2, -1}, {2, 0}, {2, 1}, {2, 2}},
     .struck = {{2, -1}, {2, 0}, {2, 1}, {2, 2}},
     .motion = "sk1_l",
     .sword = {2, 1},
     .facing = Facing::Right},
}};

BossSkullking::BossSkullking() : BlockBoss(kKind) {}

// --- sword ---

Act BossSkullking::skill1() {
    const Side* side = chooseSide();
    if (!side) co_return;
    Cells struck = cellsAt(side->struck);
    swingSword(*side);
    co_await wait(0.3f);
    // The wait sits in the loop header, so continue still passes through it. A cell off the board
    // costs its 0.12 s like the others, and the hits keep pace with the sword.
    for (; !struck.empty(); co_await wait(0.12f)) {
        BoardCell* cell = takeFront(struck, 1).front();
        if (!cell) continue;
        showStrike("boss_002_fx_01/attack_up_fx", *cell);
        playFx("SE/action_dragon_sk1_get_fire.mp3", 10);
        hitEach(*this, {cell}, skAtk);
    }
}

/// Where the ring meets the weakest hero, or else any side that is not outside. Null without one.
const BossSkullking::Side* BossSkullking::chooseSide() const {
    const Cells ring = playable(cellsAt(kRowRing));
    const BlockBase* hero = weakestHero(ring);
    // This is read below just when there is a hero. The hero was picked from this same ring, so
    // the search then finds a cell. Without a hero the result may be the end of the list.
    const auto met = std::find_if(ring.begin(), ring.end(), [hero](auto* cell) { return cell->block == hero; });
    std::vector<const Side*> open;
    for (const Side& side : kSides) {
        const Cells watched = playable(cellsAt(side.watched));
        if (hero && contains(watched, *met)) return &side;
        if (!watched.empty()) open.push_back(&side);
    }
    return open.empty() ? nullptr : random_value(open);
}

void BossSkullking::swingSword(const Side& side) {
    playFx("SE/boss_002_attack.mp3");
    playThenIdle(side.motion);
    if (side.facing) setDirection(*side.facing);
    // middle is where the four cells meet, so one cell back each way gives the lower left corner
    // of the square. From there {1, 2} is the middle of the top edge and {0, 1} that of the left
    // one.
    const Vec2 corner = middle() - Vec2{kCell, kCell};
    Node* trail =
        EffectCS::once("boss_002_fx_01", "attack_sword", board().layer(Layer::Fx), corner + side.sword * kCell);
    trail->rotation = side.turn;
    // An empty facing compares unequal to Left, so the trails above and below are turned but not
    // mirrored.
    if (side.facing == Facing::Left) trail->scale.x = -trail->scale.x;
}

// --- out of nowhere ---

Act BossSkullking::skill2() {
    const Cells square = leapAt(anyTargetOf(*this));
    if (square.empty()) co_return;
    Node* layer = board().layer(Layer::Fx);
    playFx("SE/boss_002_invisible.mp3");
    EffectCS::once("boss_002_fx_01", "move_wind", layer, middle());
    co_await playToEnd("sk2_disappear");
    // Between the two gusts, because middle follows the node: the first shows at the old place,
    // the second at the new one.
    setPosition(square.front());
    playFx("SE/boss_002_visible.mp3");
    EffectCS::once("boss_002_fx_01", "move_wind_strong", layer, middle());
    co_await playToEnd("sk2_appear");
    startIdleCycle();
    co_await landOn(square, sk2Atk);
    co_await wait(0.3f);
    co_await spin();
}

Act BossSkullking::spin() {
    playThenIdle("sk2");
    // Taken after playThenIdle so that it refers to the visual of the spin. The loop at the end
    // waits until that node is gone, and so needs no fixed length for the motion.
    const Weak<Node> spinning = visual;
    co_await wait(0.5f);
    playFx("SE/boss_002_wheelwind.mp3");
    EffectCS::once("cha_017_fx_02", "boss_002_sk_fx", board().layer(Layer::Fx), middle());
    hitEach(*this, playable(cellsAt(kRowRing)), static_cast<int>(sk(1)));
    while (spinning) co_await nextTick();
}

// --- small skeletons ---

Act BossSkullking::skillRage() {
    playThenIdle("sk2_rage");
    showAngryIcon(1);
    const Cells places = blocksPerColumn(3);
    co_await markTargets(places, 0.1f);
    co_await wait(0.1f);
    for (const BoardCell* place : places) {
        // The position is copied into the callback, which runs when the animation is over and so
        // needs nothing of this coroutine.
        raiseCopy(*place, "boss_002/boss_002_mini_sk", [at = place->position] { vanishAt(at); });
    }
    co_await wait(0.65f);
    for (const BoardCell* place : places) {
        playFx("SE/boss_002_mini_wheelwind.mp3");
        showStrike("cha_017_fx_02/boss_002_sk_mini", *place);
        // Each copy strikes for itself, so a block beside two copies can be hit twice.
        hitEach(*this, place->getNeighbors(), rageAtk);
    }
    co_await wait(1.85f);
    co_await refill();
}

}  // namespace RV
