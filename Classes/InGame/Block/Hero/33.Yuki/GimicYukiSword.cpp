/*
 * Shows the sword as picked, and readies the rage of an allied HeroYuki who hits it while Walking;
 * onHit() ignores the damage and does nothing for other attackers.
 */
#include "Classes/InGame/Block/Hero/33.Yuki/GimicYukiSword.h"

#include "Classes/InGame/Block/Hero/33.Yuki/HeroYuki.h"
#include "Classes/InGame/Effect/EffectCS.h"

namespace RV {

void GimicYukiSword::pick() {
    playAni("pick");
    EffectCS::once("cha_033_fx_01", "cha_033_sword_linked", node)->setZ(4);
    setState(BlockState::Picked);
}

void GimicYukiSword::onHit(BlockBase* attacker, BoardCell*, int, int) {
    if (!isAlly(attacker)) return;
    auto* yuki = dynamic_cast<HeroYuki*>(attacker);
    if (yuki && yuki->state == BlockState::Walking) yuki->setRageReady();
}

}  // namespace RV
