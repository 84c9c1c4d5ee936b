#pragma once

namespace RV {

/// For a tap on the button of the player's spell: offers whom to cast it on, or asks once more. A tap beside it takes
/// that back. Nothing happens while the spell can't be cast.
void onClickSpell();

}  // namespace RV
