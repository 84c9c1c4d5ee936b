/*
 * Gives colour blocks their look, their cube and the rule for which neighbours a chain may run on
 * to. cubeLevel_ is the number of layers left: while it is above 0 an ordinary hit takes off a
 * layer instead of the block, and cube_ shows the matching art. setCubeLevel and breakCubeTo
 * change the level together with stays, and both end in showCube, so the three keep in step.
 */
#include "Classes/InGame/Block/BlockColor.h"

#include <algorithm>

#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Text.h"

namespace RV {

namespace {

struct ColorLook {
    int id;
    std::string motions;  // what its files begin with
    std::string cube;     // empty without art for one
};
const ColorLook kLooks[]{{kRedBlock, "b_r", "r"},    {kBlueBlock, "b_b", "b"},       {kGreenBlock, "b_g", "g"},
                         {kYellowBlock, "b_y", "y"}, {kRainbowBlock, "rainbow", ""}, {kSuperBlock, "super_bl", ""}};

const ColorLook* lookOf(int id) {
    const auto look = std::find_if(std::begin(kLooks), std::end(kLooks), [id](auto& row) { return row.id == id; });
    return look == std::end(kLooks) ? nullptr : look;
}

/// The art of one layer of a cube, which counts from the outer one. Empty without any.
std::string cubeArt(int colorId, int layer, const char* motion) {
    const ColorLook* look = lookOf(colorId);
    if (layer == 0 || !look || look->cube.empty()) return "";
    // The art counts the other way round: layer 1 of a red cube gives cube2_r_idle, layer 2 gives
    // cube1_r_idle.
    return format("cube%d_%s_%s", 3 - layer, look->cube.c_str(), motion);
}

/// The opponents of an adventure leave cubes alone.
bool sparesCubes(const BlockBase* attacker) {
    return attacker && (attacker->isHero() || attacker->isGimic()) && attacker->team && !attacker->isPlayer() &&
           stage().isAdventure();
}

}  // namespace

void BlockColor::init() {
    animationPath = "animation/block/";
    const ColorLook* look = lookOf(typeId);
    if (!look) return;
    motions["idle"] = look->motions + "_idle";
    if (typeId == kSuperBlock) return;
    motions["idle2"] = look->motions + "_idle2";
    motions["dead"] = look->motions + "_crash";
    motions["pick"] = look->motions + "_pick";
}

void BlockColor::idle() {
    BlockBase::idle();
    showCube();
}

void BlockColor::pick() {
    playAni("pick");
    setState(BlockState::Picked);
}

void BlockColor::unpick() {
    idle();
}

// --- cube ---

void BlockColor::setCubeLevel(int level) {
    cubeLevel_ = level;
    stays = level > 0;
    idle();
}

void BlockColor::setKeepCubeCount(int turns, int level) {
    setCubeLevel(level);
    keptCubeTurns_ = turns;
}

void BlockColor::showCube() {
    if (cube_) cube_->remove();
    const std::string art = cubeArt(typeId, cubeLevel_, "idle");
    if (!node || art.empty()) return;
    cube_ = EffectCS::create("gimmick_cube", art, node, {});
    cube_->setZ(2);
}

void BlockColor::breakCubeTo(int level) {
    playFx("SE/block_cube_broken.mp3");
    // level + 1 is the layer that goes: from 2 to 1 a red cube plays cube1_r_crash.
    const std::string art = cubeArt(typeId, level + 1, "crash");
    if (node && !art.empty()) EffectCS::once("gimmick_cube", art, node)->setZ(2);
    cubeLevel_ = level;
    stays = level > 0;
    showCube();
}

float BlockColor::doPassivOnTeamReady() {
    // A count of 0 stops here before the decrement, so a cube without end stays. With 2 the first
    // call leaves 1 and returns, and the second reaches 0 and breaks the whole cube at once.
    if (keptCubeTurns_ == 0 || --keptCubeTurns_ > 0 || cubeLevel_ == 0) return 0;
    breakCubeTo(0);
    return 0.3f;
}

// --- hits ---

void BlockColor::onHit(BlockBase* attacker, BoardCell*, int, int kind) {
    const bool isCrushed = attacker && attacker->isBoss() && kind == kBossLanding;
    // A block under two layers takes three ordinary hits: two for the cube and one for itself. A
    // boss landing on it goes through at once.
    if (cubeLevel_ == 0 || isCrushed) return die(attacker);
    if (!sparesCubes(attacker)) breakCubeTo(cubeLevel_ - 1);
}

void BlockColor::showDeath() {
    playFx("SE/block_break.mp3");
    if (cube_) cube_->remove();
    BlockBase::showDeath();
}

// --- chains ---

Cells BlockColor::getChainables() {
    if (!anchor) return {};
    Cells cells = anchor->getChainables();
    std::erase_if(cells, [this](const BoardCell* cell) { return !takesNext(*cell->block); });
    return cells;
}

bool BlockColor::takesNext(const BlockBase& next) const {
    if (next.isGimic()) {
        const BlockBase* acting = currentBoard()->actingUnit();
        return !acting || acting->isHero();
    }
    // A super block joins only its own kind. This is tested before the rainbow rule, so that a
    // rainbow block doesn't link to it.
    if (typeId == kSuperBlock || next.typeId == kSuperBlock) return typeId == next.typeId;
    return typeId == next.typeId || typeId == kRainbowBlock || next.typeId == kRainbowBlock;
}

}  // namespace RV
