#pragma once

#include "Classes/Data/HeroInfo.h"
#include "engine/scene/Node.h"

namespace RV {

/// A hero of the collection: portrait with the frame of the grade, class, level and name.
engine::Node* makeHeroCard(const HeroInfo& hero, const std::string& layout = "Node/thum_hero_owned.csb");

/// Puts the picture of a class in the place of a child.
void showHeroClass(engine::Node* node, const std::string& place, int heroId);

}  // namespace RV
