#pragma once

namespace RV {

class BlockChar;

// New players are shown over a league battle what they could use now, with a finger on its button: once a battle each,
// and twice in all.

/// For a hero of the player that has landed and waits for its target.
void remindOfSkill(BlockChar& hero);
/// For the player's turn, from the third round on.
void remindOfSpell();

}  // namespace RV
