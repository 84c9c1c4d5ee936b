/*
 * Applies what a potion holds and runs a planted one until it is taken or its turns run out.
 * fill() has to follow planting: it sets the mix, the turns and the picture. The tables here are
 * indexed by the kind of the mix, so they must keep the order of the enum.
 */
#include "Classes/InGame/Block/Hero/32.Party/HeroPartyPotion.h"

#include <array>

#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Sound.h"

namespace RV {

void PartyMix::giveTo(BlockBase& hero) const {
    if (!hero.takesEffects) return;
    switch (kind) {
        case SkillPoints:
            hero.holyEffect();
            // The cast drops the fraction: 12.7 points add 12.
            return hero.increaseSuperSkillGauge(static_cast<int>(skillPoints));
        case Heal:
            hero.healEffect();
            return hero.healHpByPercent(healRate, nullptr);
        case Shield:
            return hero.shieldOn(nullptr);
    }
}

void PartyMix::burstAt(const BoardCell& cell) const {
    constexpr std::array kBursts{"cha_032_fx_01/cha_032_skill_blue_fx", "cha_032_fx_01/cha_032_skill_green_fx",
                                 "cha_032_fx_01/cha_032_shield_broken"};
    showStrike(kBursts[kind], cell);
}

void HeroPartyPotion::fill(const PartyMix& mix, int turns) {
    constexpr std::array kIdles{"item_blue_idle", "item_green_idle", "item_shield_idle"};
    mix_ = mix;
    turnsLeft_ = turns;
    if (mix.kind == PartyMix::Shield) energy_ = "shield_enegy";
    motions["idle"] = kIdles[mix.kind];
    idle();
}

float HeroPartyPotion::doPassivOnTeamReady() {
    // Turns of the other side don't count, as the first test stops before the decrement. With two
    // turns, the first leaves 1 and the second reaches 0 and spills the potion.
    if (!isOurTurn() || --turnsLeft_ > 0) return 0;
    mix_.burstAt(*getCellOrPrevCell());
    vanish();
    return 0.75f;
}

bool HeroPartyPotion::mayTake(const BlockBase& attacker) const {
    return isAlly(&attacker);
}

void HeroPartyPotion::showDeath() {
    mix_.burstAt(*getCellOrPrevCell());
    BlockPickup::showDeath();
}

Act HeroPartyPotion::give(Weak<BlockBase> hero) {
    playFx("SE/buff_guage_up.mp3");
    mix_.giveTo(*hero);
    co_return;
}

}  // namespace RV
