#pragma once

#include <memory>

namespace RV {

class BlockBase;

/// A fresh hero, not yet initialised. Null for an id without a row in Heroes.cpp.
std::unique_ptr<BlockBase> makeHero(int heroId);

}  // namespace RV
