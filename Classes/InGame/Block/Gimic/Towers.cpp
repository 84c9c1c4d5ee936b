/*
 * Plays the turns of three towers. The artillery shells a random cell, the crossbow turns by one
 * corner and shoots along that diagonal, and the inferno burns the weakest player unit beside it.
 * The crossbow keeps its corner between turns, and its motion names have to change together with
 * it, which is why both are set in aim().
 */
#include "Classes/InGame/Block/Gimic/Towers.h"

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Flight.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

// Ties the code of a corner to its direction. The place in kCorners, not the code, is what corner_
// stores.
struct Corner {
    int code;
    Dir dir;
};
/// In the order in which a crossbow turns.
constexpr std::array kCorners{Corner{4, UpLeft}, Corner{5, UpRight}, Corner{8, DownRight}, Corner{7, DownLeft}};

}  // namespace

Act BlockTowerArtillery::act() {
    const BoardCell& here = *getCell();
    BoardCell* target = random_value(cellsWhere(*here.board, &BoardCell::isNormalCell));
    setDirection(target);
    showAttack();
    playFx("SE/cha_012_louis_sk_bomb_drop.mp3");
    co_await throwBomb(here.board->layer(Layer::Fx), here.position, target->position);
    playFx("SE/cha_012_louis_bomb_explotion.mp3");
    // The target is a cell, so whoever stands there when the bomb lands is hit.
    hitAround(*this, target, skAtk);
    co_await wait(0.3f);
}

// --- crossbows ---

void BlockTowerCrossbow::setTowerDirection(int code) {
    for (size_t corner = 0; corner < kCorners.size(); ++corner) {
        // Code 8 is third in the list and gives corner 2. A code that is not listed leaves the aim
        // as it was.
        if (kCorners[corner].code == code) aim(corner);
    }
}

void BlockTowerCrossbow::aim(size_t corner) {
    corner_ = corner;
    // The motions count from 1: corner 2 uses "tower_bow_idle_03", "attack_03" and "turn_03".
    const std::string number = std::to_string(corner + 1);
    motions = {{"idle", "tower_bow_idle_0" + number}, {"sk", "attack_0" + number}, {"turn", "turn_0" + number}};
}

Act BlockTowerCrossbow::act() {
    // Aimed before "turn" is played, since that name must already stand for the new corner. A
    // tower set to the upper left therefore shoots to the upper right first, and after corner 3 it
    // returns to 0.
    aim((corner_ + 1) % kCorners.size());
    playFx("SE/gimmic_bow_arrow.mp3");
    co_await playToEnd("turn");
    showAttack();
    co_await wait(0.2f);
    const Dir dir = kCorners[corner_].dir;
    showStrike("gimmick_tower_bow/attack_fx", *getCell(), Layer::SkillFx)->rotation = degreesOf(dir);
    hitEach(*this, line(getCell(), dir), skAtk);
    co_await wait(0.5f);
}

// --- infernos ---

Act BlockTowerInferno::act() {
    Units targets;
    for (const BoardCell* cell : getCell()->getNeighbors()) {
        if (cell->block && cell->block->isPlayer()) targets.push_back(cell->block);
    }
    const BlockBase* target = weakestOf(targets);
    // Without a player unit beside it the tower shows nothing.
    if (!target) co_return;
    BoardCell* cell = target->getCell();
    showAttack();
    showStrike("gimmick_tower_electric/tower_electric_attack_cha_fx", *cell);
    showBeam(*cell);
    hitEach(*this, {cell}, skAtk);
    co_await wait(1);
}

/// From the top of the tower, as long as the way.
void BlockTowerInferno::showBeam(const BoardCell& target) const {
    Node* beam = showStrike("gimmick_tower_electric/tower_electric_attak_fx", *getCell());
    // Raised before the angle and the length are taken, as both are measured from the beam's own
    // position.
    beam->position.y += kCell / 2;
    beam->rotation = getDegree(beam->position, target.position);
    const Node* light = getChild(beam, "Sprite_6");
    // Stretches the beam to the way: a picture 100 wide and a way of 250 give a scale of 2.5. The
    // check on the width keeps the division from meeting zero.
    if (light && light->size.width > 0) beam->scale.x = (target.position - beam->position).length() / light->size.width;
}

}  // namespace RV
