#pragma once

#include "Classes/InGame/Block/BlockBase.h"

namespace RV {

// The gimmicks that other rules name. The numbers stand in stage files and in the gimmick table.
enum GimmickId : int {
    kIce = 19,
    kChain = 20,
    kBomb = 21,
    kRedKey = 23,
    kBlueKey = 24,
    kGreenKey = 25,
    kRedPortal = 26,
    kBluePortal = 27,
    kOpenDoor = 28,
    kLockedDoor = 29,
    kDeath = 37,
    kYukiSword = 1008,
};

/// Portals and the open door: a chain may end there.
bool isWayOut(const BlockBase& unit);

template <class Unit, auto... values>
std::unique_ptr<BlockBase> fresh() {
    return std::make_unique<Unit>(values...);
}

/// Whose hits a gimmick feels.
enum class HurtBy { Anyone, Enemies, Nobody };

/// One kind of gimmick: its class, how it looks and sounds, and what hits do to it.
/// The rows stand in Gimic/Gimmicks.cpp, or with the hero who leaves such a gimmick.
struct GimicKind {
    /// Shown at the end of a kind without a "dead" motion. The place is measured on the unit, as its art is drawn.
    struct DeathFx {
        std::string folder = "common_fx_02", name = "dead_minion";
        Vec2 at;
    };
    /// What a battle loads before it begins, by name, besides the sheet of the kind itself.
    struct Needs {
        std::string sheets = "", sounds = "";
    };

    int id = 0;
    std::unique_ptr<BlockBase> (*make)() = nullptr;
    std::string folder;  // below "animation/"
    Needs needs = {};
    std::map<std::string, std::string> motions = {};
    std::map<std::string, std::string> sounds = {};  // "damaged", "dead", "sk"
    Facing drawnFacing = Facing::Right;
    int hpBar = 0;  // look of its gauge; without one it has no HP, and breaks at once
    HurtBy hurtBy = HurtBy::Anyone;
    DeathFx deathFx = {};
    bool countsForMultiShot = false;  // though nobody's enemy
    bool wantsOut = false;            // to fall out of the board is its end, and the merit of the unit in play

    /// Null for an id without a row.
    static const GimicKind* find(int id);
};

inline const GimicKind::DeathFx kBones{"common_fx_01", "dead_minion", kHalfCell};

/// Obstacles, traps, items, minions, towers: what acts by a countdown of its team's turns.
class BlockGimic : public BlockBase {
 public:
    /// Not yet initialised. Null for a kind that does not exist.
    static std::unique_ptr<BlockBase> create(int id);

    void initStatus() override;
    /// Acts, starts its countdown anew and lets the board settle.
    void takeTurn() override;
    void updateAttackTimes() override;
    void drop(BlockBase* unit, BoardCell* cell) override;

    virtual void updateRemainTurn();
    /// Asked before anything falls. True: an action of its own has begun, which will realign the board.
    virtual bool doGimicTrigger() { return false; }

    /// Its motion "sk" with its sound, then it idles.
    void showAttack();
    void showRemainTurn();
    void decreaseRemainTurn();
    void resetRemainTurn();

 protected:
    /// What it does when its countdown is over. The unit outlives this even when it dies meanwhile, but not its cell.
    virtual Act act() { co_return; }

    /// An empty one for bosses, whose ids are not those of gimmicks.
    const GimicKind& kindRow() const;
    /// Goes on as another kind of the same class.
    void become(int id);
    void onHit(BlockBase* attacker, BoardCell* cell, int damage, int kind) override;
    void showDeath() override;

 private:
    Act perform();
};

}  // namespace RV
