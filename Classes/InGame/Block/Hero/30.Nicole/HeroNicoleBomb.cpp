/*
 * Runs a planted speaker from its entrance to its blast, which moves skill points from nearby
 * enemy heroes to its owner. Call turnOn() right after planting: it stores the owner, without whom
 * the blast takes nothing.
 */
#include "Classes/InGame/Block/Hero/30.Nicole/HeroNicoleBomb.h"

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Sound.h"

namespace RV {

void HeroNicoleBomb::turnOn(BlockBase* singer) {
    owner = singer;
    activateBomb();
    node->run(appear());
}

Act HeroNicoleBomb::appear() {
    co_await wait(0.15f);
    playFx("SE/cha_030_nicol_speaker_pop.mp3");
    showAtCorner("Nicole_passive_start_fx");
}

// Returns at once while the board holds blow(). The 1.2 seconds cover its waits of 0.5 and 0.6, so
// change them together.
float HeroNicoleBomb::explodeBomb() {
    currentBoard()->hold(blow());
    return 1.2f;
}

Act HeroNicoleBomb::blow() {
    showAtCorner("Nicole_passive_bomb_fx");
    co_await wait(0.5f);
    drain();
    co_await wait(0.6f);
    vanish();
}

void HeroNicoleBomb::drain() {
    playFx("SE/cha_030_nicol_speaker_bomb.mp3");
    if (!owner || !owner->isLive()) return;
    for (const BoardCell* cell : square(getCellOrPrevCell())) {
        if (!cell->hasHero() || !owner->isEnemy(cell->block)) continue;
        auto& victim = static_cast<BlockChar&>(*cell->block);
        // A gauge of 50 and a rate of 0.2 move 10 points: the same amount leaves the victim and
        // goes to the owner.
        const int points = scaled(victim.spGauge, owner->psv(1, 1));
        victim.decreaseSuperSkillGauge(points);
        giveSkillPoints(victim, *owner, points);
    }
}

void HeroNicoleBomb::showAtCorner(const char* effect) const {
    const BoardCell& here = *getCellOrPrevCell();
    EffectCS::once("cha_030_fx_01", effect, here.board->layer(Layer::Fx), here.position + kCorner);
}

}  // namespace RV
