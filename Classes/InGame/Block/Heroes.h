#pragma once

#include <memory>
#include <span>
#include <vector>

namespace RV {

class BlockBase;
struct GimicKind;
struct HeroLook;

/// One hero: its class, and what others ask of it before there is one. The rows stand in Heroes.cpp.
struct HeroKind {
    const HeroLook* look;
    std::unique_ptr<BlockBase> (*make)();
    std::vector<GimicKind> (*gimmicks)();

    /// Null for an id without a row.
    static const HeroKind* find(int id);
    static std::span<const HeroKind> all();
};

/// A fresh hero, not yet initialised. Ids without a row give the warrior.
std::unique_ptr<BlockBase> makeHero(int heroId);

}  // namespace RV
