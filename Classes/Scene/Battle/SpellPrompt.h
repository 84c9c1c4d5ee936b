#pragma once

#include "Classes/Util/Widgets.h"

namespace RV {

class Spell;

/// A button with the picture of a spell.
engine::Button* addSpellButton(Node* parent, const Spell& spell, Callback onClick, Vec2 place);

/// For a tap on the button of the player's spell: offers whom to cast it on, or asks once more. A tap beside it takes
/// that back. Nothing happens while the spell can't be cast.
void onClickSpell();

}  // namespace RV
