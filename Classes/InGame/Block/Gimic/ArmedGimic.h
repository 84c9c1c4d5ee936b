#pragma once

#include "Classes/InGame/Block/BlockGimic.h"

namespace RV {

/// Once set off, it goes off when the board has settled: see `explodeBomb`. What sets it off, each kind says in
/// `onHit`.
class ArmedGimic : public BlockGimic {
 public:
    /// With its motion and sound "active", if it has them. Later calls do nothing.
    void activateBomb();

 private:
    bool isActive_ = false;
};

}  // namespace RV
