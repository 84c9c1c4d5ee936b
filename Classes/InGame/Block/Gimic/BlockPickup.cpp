/*
 * Runs the death of an item that a hero breaks. onHit lets only heroes through that may take it,
 * onDying keeps the killer, and showDeath then starts reward in place of the usual death. reward
 * plays the breaking, flies the energy to the hero, lets the subclass give its gift and ends with
 * explodeDone. The receiver is a weak reference, tested again after the waits because he may be
 * gone by then.
 */
#include "Classes/InGame/Block/Gimic/BlockPickup.h"

#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Text.h"
#include "engine/scene/Moves.h"

namespace RV {

void BlockPickup::onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    if (attacker && attacker->isHero() && mayTake(*attacker)) BlockGimic::onHit(attacker, cell, damage, kind);
}

/// Without a hero nobody gets what is in it.
void BlockPickup::showDeath() {
    if (!receiver_) return BlockGimic::showDeath();
    currentBoard()->hold(reward());
}

Act BlockPickup::reward() {
    co_await playToEnd("broken");
    EffectCS::once("common_fx_02", "dead_minion", node)->setZ(4);
    // Only hidden, because this block still has to run the flight and the gift before explodeDone.
    setVisible(false);
    co_await flyToReceiver();
    if (receiver_ && receiver_->isLive()) co_await give(receiver_);
    explodeDone();
}

/// Wherever it is by then.
Act BlockPickup::flyToReceiver() {
    const std::string picture = format("GUI_resource/INGAME_GUI/ingame_fx_image/%s.png", energy_);
    const Vec2 from = node->position;
    const Weak<Node> energy = addSprite(currentBoard()->layer(Layer::Fx), picture, from, 0, Align::Centre);
    if (energy) {
        energy->scale = {4, 4};
        energy->opacity = 178;
        energy->run(fadeIn(energy, 0.2f));
        energy->run(scaleTo(energy, {1, 1}, 0.2f));
    }
    co_await moveBy(energy, {0, 50}, 0.2f);
    co_await wait(0.1f);
    const Vec2 target = receiver_ && receiver_->node ? receiver_->node->position : from;
    // A hero 500 units away is reached in 0.25 seconds; if he is gone, the energy returns to its
    // start.
    co_await swerveTo(energy, target, 0.2f + 0.0001f * (target - from).length());
    if (energy) energy->remove();
}

Act BlockPotion::give(Weak<BlockBase> hero) {
    EffectCS::stars(currentBoard()->layer(Layer::Fx), hero->node->position);
    playFx("SE/buff_guage_up.mp3");
    hero->healHpByPercent(sk(1), nullptr);
    hero->healEffect();
    co_return;
}

Act BlockShield::give(Weak<BlockBase> hero) {
    EffectCS::stars(currentBoard()->layer(Layer::Fx), hero->node->position);
    hero->shieldOn(nullptr);
    co_return;
}

Act BlockHolyGrail::give(Weak<BlockBase> hero) {
    showSkillPoints(*hero, *hero);
    co_await wait(0.5f);
    // The hero may have died during the half second.
    if (!hero || !hero->isLive()) co_return;
    hero->holyEffect();
    hero->increaseSuperSkillGauge(static_cast<int>(sk(1)));
}

}  // namespace RV
