/*
 * Gives the card and the avenging archer their strikes, and card soldiers their motions for aiming
 * and striking. Each explodeBomb hands a coroutine to the board and answers a number at once,
 * while the strike plays out over its waits and ends with the unit vanishing. An archer without
 * prey leaves straight away.
 */
#include "Classes/InGame/Block/Hero/39.TrumpQueen/HeroTrumpQueenCard.h"

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "Classes/Util/Sound.h"

namespace RV {

void aimAt(BlockBase& soldier, const BoardCell* target) {
    soldier.playAni(motionTo("attack", soldier.getCell(), target) + "_stop", false, {});
    soldier.setDirection(target);
}

void strikeAt(BlockBase& soldier, const BoardCell* target) {
    soldier.playAni(motionTo("attack", soldier.getCell(), target), [&soldier] { soldier.toIdle(); });
    soldier.setDirection(target);
}

// --- the card ---

float HeroTrumpQueenCard::explodeBomb() {
    currentBoard()->hold(blow());
    return 1;
}

/// The queen strikes, or the card itself when she has fallen.
Act HeroTrumpQueenCard::blow() {
    BlockBase& striker = owner && owner->isLive() ? *owner : *this;
    Cells cells = lines(getCell(), kColumnThenRow);
    std::erase_if(cells, [](const BoardCell* cell) {
        // Only heroes and gimmicks can be spared by not being attackable. Other blocks on the two
        // lines are struck whatever that flag says.
        const bool maySpare = cell->hasHero() || cell->hasGimmick();
        return !cell->block || (maySpare && !cell->block->attackable);
    });
    // Only hidden for now: the card may be the striker itself, and its cell is still needed for
    // the effect.
    setVisible(false);
    showStrike("cha_039_fx_01/cha_039_passive_fx", *getCell());
    playFx("SE/cha_039_attack_start.mp3");
    const int extra = striker.checkMultiShot(cells, power);
    hitEach(striker, cells, striker.caculateDamage(power, extra));
    co_await wait(0.5f);
    vanish();
}

// --- the avenger ---

float GimicTrumpQueenPassiveArcher::explodeBomb() {
    BlockChar* prey = team && fightsOn(*team) ? weakestEnemyHero(*this) : nullptr;
    if (prey) {
        currentBoard()->hold(shoot(prey));
        return 2.5f;
    }
    leave();
    return 1.5f;
}

Act GimicTrumpQueenPassiveArcher::shoot(Weak<BlockBase> prey) {
    // Taken before the waits, so the arrow strikes this cell even if the hero has left it by then.
    BoardCell* target = prey->getCell();
    aimAt(*this, target);
    co_await wait(0.2f);
    strikeAt(*this, target);
    playFx("SE/cha_039_sk_bow.mp3");
    Node* arrow =
        EffectCS::create("cha_039_fx_01", "cha_039_arrow", target->board->layer(Layer::Fx), getCell()->position);
    SpEffect::blockToBlock(this, prey, {0, 48, 255}, arrow);
    co_await wait(0.3f);
    hitEach(*this, {target}, power);
    co_await wait(1);
    leave();
}

void GimicTrumpQueenPassiveArcher::leave() {
    showStrike("cha_039/z_card_born_back", *getCell())->position += kCorner;
    vanish();
}

}  // namespace RV
