#include <algorithm>

#include "Classes/InGame/Block/Gimic/BlockApple.h"
#include "Classes/InGame/Block/Gimic/BlockBomb.h"
#include "Classes/InGame/Block/Gimic/BlockChain.h"
#include "Classes/InGame/Block/Gimic/BlockIce.h"

namespace RV {

namespace {

template <class Gimmick>
std::unique_ptr<BlockBase> fresh() {
    return std::make_unique<Gimmick>();
}

const std::vector<GimicKind> kKinds{
    {.id = 3,
     .make = fresh<BlockApple>,
     .folder = "gimmick_apple",
     .motions = {{"idle", "apple_idle"}, {"dead", "apple_dead"}, {"damaged", "apple_damaged"}}},
    // stone brick
    {.id = 14,
     .make = fresh<BlockGimic>,
     .folder = "gimmick_brick_stone",
     .motions = {{"idle", "brick_idle"}, {"dead", "brick_dead"}, {"damaged", "brick_damaged"}},
     .hpBar = 3},
    {.id = kIce, .make = fresh<BlockIce>, .folder = "gimmick_brick_ice"},
    {.id = kChain,
     .make = fresh<BlockChain>,
     .folder = "gimmick_chain",
     .motions = {{"idle", "chain_01_idle"}, {"dead", "chain_01_crash"}}},
    {.id = kBomb,
     .make = fresh<BlockBomb>,
     .folder = "gimmick_bomb",
     .motions = {{"idle", "bomb_idle"}, {"dead", "bomb_dead"}}},
};

}  // namespace

const GimicKind* GimicKind::find(int id) {
    const auto kind = std::find_if(kKinds.begin(), kKinds.end(), [id](const GimicKind& row) { return row.id == id; });
    return kind == kKinds.end() ? nullptr : &*kind;
}

}  // namespace RV
