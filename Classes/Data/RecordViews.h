#pragma once

#include <string>

#include "Classes/Data/HeroInfo.h"
#include "Classes/Util/Nodes.h"
#include "engine/ui/RichText.h"

// What the records show on screen. They themselves need no nodes.

namespace RV {

enum class ThumSize { All = 1, Large, Middle };

/// Puts the hero's portrait into a child, with the frame of the hero's grade if asked for. Null when there is no child.
Node* setHeroThum(const HeroInfo& hero, Node* parent, const std::string& name, ThumSize size, bool frame);

// Where the pictures lie.
std::string heroPicture(int heroId, ThumSize size);
std::string emblemPicture(int emblem);
/// Of a class: 1 bronze to 6 champion.
std::string tierPicture(int tier);
std::string spellPicture(int spellId);

/// Takes the colours out of a picture: the player does not have what it shows, or can't have it any more.
void showGrey(Node* parent, const Path& picture);

/// The description in grey with its values in red, to lie in a label of this size.
RichText* makeRichText(const Description& description, Size size, int fontSize);

/// The same in the room of a label, whose own text goes.
void showDescription(Node* parent, const Path& label, const Description& description);

}  // namespace RV
