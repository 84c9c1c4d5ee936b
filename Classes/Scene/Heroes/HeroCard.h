#pragma once

#include "Classes/Data/HeroInfo.h"
#include "engine/scene/Node.h"

namespace RV {

/// A hero of the collection: portrait with the frame of the grade, class, level and name.
engine::Node* makeHeroCard(const HeroInfo& hero);
/// The same in another layout, still without the portrait.
engine::Node* makeHeroCard(const HeroInfo& hero, const std::string& layout);
void showFramedPortrait(engine::Node* card, const HeroInfo& hero);

/// Puts the picture of a class in the place of a child.
void showHeroClass(engine::Node* node, const std::string& place, int heroId);

}  // namespace RV
