#pragma once

#include "Classes/InGame/Block/BlockBase.h"

namespace RV {

// The gimmicks that other rules name. The numbers stand in stage files and in the gimmick table.
enum GimmickId : int {
    kIce = 19,
    kChain = 20,
    kBomb = 21,
    kRedPortal = 26,
    kBluePortal = 27,
    kOpenDoor = 28,
    kLockedDoor = 29,
    kDeath = 37,
    kYukiSword = 1008,
};

/// Obstacles, traps, items, minions, towers: what acts by a countdown of its team's turns.
class BlockGimic : public BlockBase {
 public:
    /// The class of a gimmick id, not yet initialised: one row a kind in Gimmicks.cpp. Null for an id without a row.
    static std::unique_ptr<BlockBase> create(int id);

    void initStatus() override;
    void explode(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void attack(BoardCell* cell) override;
    void updateAttackTimes() override;

    virtual void updateRemainTurn();
    /// Asked before anything falls. True: an action of its own has begun, which will realign the board.
    virtual bool doGimicTrigger() { return false; }

    void showRemainTurn();
    void decreaseRemainTurn();
    void resetRemainTurn();

 protected:
    /// The hero who hits it gains its skill points.
    void rewardSkPoint(BlockBase* attacker);
};

}  // namespace RV
