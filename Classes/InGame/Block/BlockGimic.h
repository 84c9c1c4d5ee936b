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

/// One kind of gimmick: its class, how it looks, and whether hits take HP from it or break it at once.
/// The rows stand in Gimic/Gimmicks.cpp.
struct GimicKind {
    int id;
    std::unique_ptr<BlockBase> (*make)();
    std::string folder;  // below "animation/"
    std::map<std::string, std::string> motions;
    int hpBar = 0;  // look of its gauge, 0 without HP

    /// Null for an id without a row.
    static const GimicKind* find(int id);
};

/// Obstacles, traps, items, minions, towers: what acts by a countdown of its team's turns.
class BlockGimic : public BlockBase {
 public:
    /// Not yet initialised. Null for a kind that does not exist.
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
    /// Dies, whatever protects it from hits. A hero who did it gains its skill points.
    void finish(BlockBase* attacker);
};

}  // namespace RV
