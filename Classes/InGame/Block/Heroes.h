#pragma once

#include <memory>

namespace RV {

class BlockBase;

/// A fresh hero, not yet initialised. Ids without a row in Heroes.cpp give the warrior.
std::unique_ptr<BlockBase> makeHero(int heroId);

}  // namespace RV
