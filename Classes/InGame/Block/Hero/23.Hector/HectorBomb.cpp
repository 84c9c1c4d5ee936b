/*
 * Keeps the strength given to it by arm() and, when it goes off, hits the cells of its enemies if
 * its team fights on. Otherwise it just goes up in smoke.
 */
#include "Classes/InGame/Block/Hero/23.Hector/HectorBomb.h"

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Block/Skill.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Sound.h"

namespace RV {

void HectorBomb::arm(int strength) {
    power = strength;
    activateBomb();
    const BoardCell& here = *getCell();
    EffectCS::once("cha_023_fx_01", "hector_bomb_visible", here.board->layer(Layer::Fx), here.position + kCorner);
}

float HectorBomb::explodeBomb() {
    playFx("SE/action_hero_bomber_boom.mp3");
    if (team && fightsOn(*team)) {
        currentBoard()->hold(blow());
        return 2;
    }
    showStrike("common_fx_01/create_smoke", *getCell());
    vanish();
    return 1.3f;
}

Act HectorBomb::blow() {
    // Cells and damage are settled before the wait, so the blow lands on the cells chosen when the
    // blast began.
    const Cells cells = enemyCells(*this);
    const int damage = caculateDamage(power);
    playAni("blast", false, {});
    co_await wait(1.1f);
    playFx("SE/cha_023_hector_passive_bomb.mp3");
    hitEach(*this, cells, damage);
    // Comes last, since the hits name this bomb as their source.
    vanish();
}

}  // namespace RV
