/*
 * Plants a bomb on the cell a hero has just left and blows it up later. leave() fills in owner and
 * power before arming it; explodeBomb() starts blow() on the board and answers a time without
 * waiting for it.
 */
#include "Classes/InGame/Block/Gimic/PlantedBomb.h"

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"

namespace RV {

void BlastBomb::leave(BlockBase& owner, int id, int power) {
    auto* bomb = plant<BlastBomb>(id, owner.getPrevCell(), {.team = owner.team});
    // Nothing was planted, so there is nothing to arm.
    if (!bomb) return;
    bomb->owner = &owner;
    bomb->power = power;
    bomb->activateBomb();
    bomb->playAni("visible", [bomb] { bomb->toIdle(); });
}

float BlastBomb::explodeBomb() {
    playSoundFx("blast");
    currentBoard()->hold(blow());
    return 1.2f;
}

Act BlastBomb::blow() {
    co_await playToEnd("blast");
    const Cells cells = around(getCell(), kReading);
    BlockBase& striker = owner && owner->isLive() ? *owner : *this;  // the dead have no side to spare
    hitEach(striker, cells, striker.caculateDamage(power, striker.checkMultiShot(cells, power)));
    // Comes last, because the bomb itself may be the striker.
    die();
}

}  // namespace RV
