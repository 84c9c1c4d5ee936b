/*
 * Looks for a hero above the fire, frees the fire's cell and burns the hero once the board has
 * moved.
 */
#include "Classes/InGame/Block/Gimic/BlockFire.h"

#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Sound.h"

namespace RV {

bool BlockFire::doGimicTrigger() {
    // Climbs past empty cells and the fire itself; the first other block decides, and only a hero
    // sets it off.
    const BoardCell* above = anchor;
    while (above && (!above->block || above->block == this)) above = above->upCell();
    if (!above || !above->hasHero()) return false;
    clearBoardCell();
    std::erase(currentBoard()->triggerGimmicks, this);
    currentBoard()->run(burn(above->block));
    return true;
}

Act BlockFire::burn(Weak<BlockBase> hero) {
    Board& board = *currentBoard();
    float seconds = 0;
    board.align(&seconds);
    board.spawn(&seconds);
    co_await wait(seconds);
    // The hero is held weakly, since he may be gone after the wait.
    if (hero && hero->anchor) {
        playFx("SE/gimmick_fire.mp3");
        EffectCS::once("gimmick_fire", "fire_hero_fx_01", board.layer(Layer::Fx), hero->anchor->position - kHalfCell);
        hero->explode(this, nullptr, hero->hpShare(sk(1)), kPlainHit);
    }
    explodeDone();
    co_await wait(0.5f);
    board.realign();
}

}  // namespace RV
