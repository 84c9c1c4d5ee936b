#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// What Louis leaves behind. Nothing harms it, and in every turn of its side it fires a bomb.
class HeroLouisCannon : public BlockGimic {
 public:
    static constexpr int kId = 60;

    void init() override;
    /// Shows itself after so many seconds. It aims at an enemy by this chance, else at a block.
    void load(int power, float enemyChance, float arrival);

 private:
    Act act() override;
    Act appear(float seconds);
    BlockBase* drawTarget() const;
    void blast(BoardCell* middle);

    float enemyChance_ = 0;
};

}  // namespace RV
