#pragma once

namespace RV {

/// What a hero does in a league battle, in the order in which the result is sent.
enum class BattleStat { Damage, Kills, Healing, Shield, Blocks, Skills, Attacks, SkillPoints, Count };

}  // namespace RV
