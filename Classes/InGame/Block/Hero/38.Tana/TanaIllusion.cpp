#include "Classes/InGame/Block/Hero/38.Tana/TanaIllusion.h"

#include "Classes/InGame/Block/Gimic/Strikes.h"

namespace RV {

void GimicTanaIllusion::init() {
    isDecoy = true;
}

void GimicTanaIllusion::onHit(BlockBase* attacker, BoardCell*, int, int) {
    if (!isAlly(attacker)) leave();
}

void GimicTanaIllusion::poseAs(const BlockBase& tana) {
    constexpr int kEnemyBar = 2;
    playAni("idle2", [this] { toIdle(); });
    // Only looks may tell it apart: what strikes Tana on one player's device has to strike it on the other's too.
    addHpBar(kEnemyBar);
    maxHp = tana.maxHp;
    hp = tana.hp;
    updateHpBarImmediately();
    if (!isPlayer()) return showAIPlatform();
    hideHPBar();
    setOpacity(127);
}

void GimicTanaIllusion::leave() {
    if (const BoardCell* here = getCell()) showStrike("cha_038_fx_01/cha_038_skill_smoke", *here);
    vanish();
}

}  // namespace RV
