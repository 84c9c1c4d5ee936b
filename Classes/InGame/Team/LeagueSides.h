#pragma once

#include <memory>
#include <vector>

namespace RV {

struct HeroInfo;
struct SpellInfo;
struct TeamInfo;
struct UserInfo;
enum class BlockController;

// Who fights in a league battle, and who leads them.

/// Who leads a side's heroes on this device.
BlockController leaderOf(const TeamInfo& side);

void setProfile(TeamInfo& side, const UserInfo& player);

/// No more than the battle's size allows. Those for whom the field has no room wait on the bench.
using Party = std::vector<std::shared_ptr<HeroInfo>>;
void fillSide(TeamInfo& side, Party party);

/// The spell that a side brings. None, when there is no such spell.
void giveSpell(TeamInfo& side, const SpellInfo& spell);

/// Sets up a battle against the AI: these heroes of the player's, and as many others of the same strength.
/// The size of the battle is to be chosen before.
void setUpTraining(const std::vector<int>& party);

}  // namespace RV
