/*
 * Runs a planted cannon that lobs one bomb in each act. The power that load puts into skAtk is
 * what blast deals damage from, so load has to come before the first act. From there drawTarget
 * picks a unit, act throws at its cell, and blast hits the middle and the cells around it.
 */
#include "Classes/InGame/Block/Hero/12.Louis/HeroLouisCannon.h"

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Block/Skill.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

void HeroLouisCannon::init() {
    falls = respawns = true;
    remainTurn = maxTurn = 1;
    hp = maxHp = 100000;
    multiAtk = 0.2f;
}

void HeroLouisCannon::load(int power, float enemyChance, float arrival) {
    skAtk = power;
    enemyChance_ = enemyChance;
    showAIPlatform();
    node->run(appear(arrival));
}

Act HeroLouisCannon::appear(float seconds) {
    co_await wait(seconds);
    passiveEffect();
    // Looked up after the wait, so the effect shows where the cannon is by then.
    const BoardCell& here = *getCellOrPrevCell();
    EffectCS::once("cha_012", "passive_canon_visible", here.board->layer(Layer::Fx), here.position + kCorner);
}

Act HeroLouisCannon::act() {
    const BlockBase* target = drawTarget();
    if (!target) co_return;
    // The cell is fixed before the waits, so the bomb lands there even if the target has moved on.
    BoardCell* cell = target->getCell();
    co_await wait(0.7f);
    playAni(motionTo("attack", getCell(), cell), [this] { toIdle(); });
    setDirection(cell);
    co_await throwBomb(cell->board->layer(Layer::Fx), getCell()->position, cell->position);
    blast(cell);
    co_await wait(0.3f);
}

/// The first draw is made whether or not there is an enemy to aim at.
BlockBase* HeroLouisCannon::drawTarget() const {
    const bool seeksEnemy = kx::random(1, 100) < static_cast<int>(enemyChance_ * 100);
    Units enemies = teams().getPossibleTargetUnitOfOtherTeam(team);
    // Filtering before the draw keeps it among attackable enemies. If none are left, the shot goes
    // to a block, and without a block act ends with no shot.
    std::erase_if(enemies, [](const BlockBase* unit) { return !unit->attackable; });
    if (seeksEnemy && !enemies.empty()) return random_value(enemies);
    const BoardCell* cell = drawCell(cellsWhere(*getCell()->board, holdsColor));
    return cell ? cell->block : nullptr;
}

void HeroLouisCannon::blast(BoardCell* middle) {
    playFx("SE/action_hero_bomber_boom.mp3");
    showStrike("common_fx_a_02/atk_wave_fx", *middle, Layer::Root);
    const int extra = checkMultiShot(square(middle), skAtk);
    // Both values come from one checkMultiShot over the whole square and are ready before anyone
    // is hit, so the first hits cannot change the second. The outer cells get 0.3 of the power.
    const int full = caculateDamage(skAtk, extra), part = caculateDamage(scaled(skAtk, 0.3f), extra);
    hitEach(*this, around(middle, kReading), part);
    hitEach(*this, {middle}, full);
}

}  // namespace RV
