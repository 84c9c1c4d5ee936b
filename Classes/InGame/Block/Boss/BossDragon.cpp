/*
 * Runs a boss whose three skills are coroutines that play a motion, wait out its timing and then
 * deal damage. The first burns the cells around the boss two at a time. The second takes it off
 * its cells, flies it to an enemy's square and hands over to landOn, which puts it back on the
 * board. The rage marks cells and drops a meteor on each, with the hits scheduled beside the
 * coroutine.
 */
#include "Classes/InGame/Block/Boss/BossDragon.h"

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

const BossKind kKind{.folder = "boss_001",
                     .weakPoint = {0, 1},
                     .drawnFacing = Facing::Left,
                     .motions = {{"idle", "boss_001_idle_landed"},
                                 {"idle2", "boss_001_idle_landed_2"},
                                 {"landing", "boss_001_landing"},
                                 {"jumping", "boss_001_jumping"},
                                 {"flying", "boss_001_idle_flying"},
                                 {"flip", "boss_001_idle_flip"},
                                 {"damaged", "boss_001_damaged"},
                                 {"sk1", "boss_001_sk1"},
                                 {"sk2_rage", "boss_001_sk2_rage"},
                                 {"sk2", "boss_001_sk2"}}};

Act fallOn(Weak<Node> meteor, Vec2 target) {
    co_await moveTo(meteor, target, 0.4f);
    co_await wait(0.1f);
}

}  // namespace

BossDragon::BossDragon() : BlockBoss(kKind) {}

// --- fire ring ---

Act BossDragon::skill1() {
    playFx("SE/action_dragon_sk1_firebeam.mp3");
    co_await playToEnd("sk1");
    startIdleCycle();
    // takeFront removes what it returns, which is what ends this loop. Cells off the board stay in
    // the ring as nulls so that the rhythm holds, and burn skips them.
    for (Cells ring = cellsAt(kRowRing); !ring.empty();) {
        for (BoardCell* cell : takeFront(ring, 2)) burn(cell);
        co_await wait(0.05f);
    }
    co_await wait(1);
}

void BossDragon::burn(BoardCell* cell) {
    if (!cell) return;
    Node* fire = EffectCS::create("common_fx_a_06", "ex_fx", board().layer(Layer::Fx), cell->position);
    fire->run(after(0.8f, [fire] { fire->remove(); }));
    playFx("SE/action_dragon_sk1_get_fire.mp3", 10);
    hitEach(*this, {cell}, skAtk);
}

// --- flight ---

Act BossDragon::skill2() {
    const Cells square = leapAt(anyTargetOf(*this));
    if (square.empty()) co_return;
    const Vec2 start = node->position;
    setPosition(square.front());
    // setPosition has moved the node to its landing place. That place is read as the goal and the
    // old one put back in the same step, so the flight starts where the boss stood.
    const Vec2 goal = std::exchange(node->position, start);

    playFx("SE/action_dragon_jump.mp3");
    playAni("jumping");
    co_await moveBy(node, {0, 50}, 0.3f, easeOut(1));
    playFx("SE/action_dragon_fly.mp3");
    playAni("flying");
    // The goal is approached 200 above, exactly the height that the landing then drops.
    co_await moveTo(node, goal + Vec2{0, 200}, 0.7f, easeInOut(0.5f));
    playAni("landing");
    co_await moveBy(node, {0, -200}, 0.2f, easeIn(4));
    playFx("SE/action_dragon_sk2_landing.mp3");
    raiseDust();
    startIdleCycle();
    co_await landOn(square, sk2Atk);
    co_await wait(1);
}

// --- meteors ---

Act BossDragon::skillRage() {
    showAngryIcon(1);
    const Cells targets = onePerColumn([](const BoardCell&) { return true; });
    co_await markTargets(targets, 0.1f);
    playFx("SE/action_dragon_cry.mp3");
    co_await playToEnd("sk2_rage");
    startIdleCycle();
    for (BoardCell* cell : targets) {
        dropMeteor(cell);
        co_await wait(0.1f);
    }
    // Lets the last meteor, which hits 0.4 s after its start, strike before the board is refilled.
    co_await wait(1);
    co_await refill();
}

void BossDragon::dropMeteor(BoardCell* cell) {
    Node* meteor =
        EffectCS::create("boss_001_fx_01", "meteo_fx", board().layer(Layer::Fx), cell->position + Vec2{-100, 200});
    meteor->rotation = -30;
    meteor->run(thenRemove(meteor, fallOn(meteor, cell->position)));
    // The delay equals the fall time in fallOn, so damage and impact coincide. The block is looked
    // up again because the cell may have emptied meanwhile.
    later(0.4f, [this, cell] {
        if (!cell->block) return;
        playFx("SE/action_dragon_meteor_explosion.mp3", 10);
        showStrike("common_fx_a_06/ex_fx", *cell);
        hitEach(*this, {cell}, rageAtk);
    });
}

}  // namespace RV
