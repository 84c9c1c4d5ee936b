#pragma once

#include <vector>

namespace RV {

struct SpellInfo;
struct TeamInfo;
enum class BlockController;

// Who fights in a league battle, and who leads them.

/// Who leads a side's heroes on this device.
BlockController leaderOf(const TeamInfo& side);

/// The spell that a side brings. None, when there is no such spell.
void giveSpell(TeamInfo& side, const SpellInfo& spell);

/// Sets up a battle against the AI: these heroes of the player's, and as many others of the same strength.
/// The size of the battle is to be chosen before.
void setUpTraining(const std::vector<int>& party);

}  // namespace RV
