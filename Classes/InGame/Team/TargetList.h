#pragma once

#include <vector>

#include "Classes/InGame/Block/BlockBase.h"

namespace RV {

enum class TargetKind {
    Color = 1,
    Hero = 2,
    HeroAttackable = 3,
    HeroTakesEffects = 4,
    HeroFeelsAreas = 5,
    Gimmick = 6,
    GimmickAttackable = 7,
    GimmickWithHp = 8,
    GimmickTakesEffects = 9,
    GimmickFeelsAreas = 10,
    GimmickDecoy = 11,
    Boss = 12,
};
enum class TargetSide { Others = 0, Own = 1, All = 2 };

/// Heroes, bosses, gimmicks, colour blocks.
inline const std::vector<BlockCategory> UnitKindOrder{BlockCategory::Hero, BlockCategory::Boss, BlockCategory::Gimmick,
                                                      BlockCategory::Color};

struct TargetList {
    /// The units of the current board that one may aim at: category by category, each sorted by HP. A unit on
    /// several cells is listed for each.
    static Units createByBlock(const std::vector<TargetKind>& kinds, bool strongestFirst, TargetSide side,
                               const std::vector<BlockCategory>& order = UnitKindOrder);
};

}  // namespace RV
