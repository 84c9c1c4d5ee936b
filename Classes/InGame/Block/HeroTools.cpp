/*
 * Holds the shared steps from which the heroes build their skills: choosing units and cells,
 * putting units on the board or pushing them off, laying areas, and handing out points and
 * passives. The functions keep no state of their own; they work on the units, the current board
 * and the current room. Searches answer with null when nothing fits, and setDown() and
 * plantGimic() accept a null cell, so a draw can be passed straight on to them. Both make room
 * through clearCell(), which gives way only where a color block stood or nothing did.
 */
#include "Classes/InGame/Block/HeroTools.h"

#include <algorithm>
#include <cmath>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockColor.h"
#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"

namespace RV {

// A greater y means up. With the prefix "attack", a step from (2, 2) to (3, 3) gives
// "attack_uplr", to (2, 1) "attack_down" and to (1, 2) "attack_lr". Left and right share a name.
std::string motionTo(const std::string& prefix, const BoardCell* from, const BoardCell* to) {
    const std::string way = to->y > from->y ? "up" : to->y < from->y ? "down" : "";
    return prefix + "_" + way + (to->x != from->x ? "lr" : "");
}

// --- chance ---

int countUp(float limit) {
    // Any fraction counts as a whole one more: 2.1 gives 3, while 2.0 stays 2.
    return static_cast<int>(std::ceil(limit));
}

BoardCell* drawCell(const Cells& cells) {
    return cells.empty() ? nullptr : random_value(cells);
}

// Works on its own copy and takes each drawn cell out of it, so none comes twice. Asking for 5 out
// of 3 cells gives those 3; a count of 0 gives none.
Cells drawCells(Cells from, int count) {
    Cells drawn;
    while (!from.empty() && static_cast<int>(drawn.size()) < count) drawn.push_back(random_slice(from));
    return drawn;
}

// --- who ---

std::vector<BlockChar*> enemyHeroes(const BlockBase& unit) {
    std::vector<BlockChar*> heroes;
    for (BlockBase* enemy : teams().getPossibleTargetUnitOfOtherTeam(unit.team)) {
        // Only heroes pass, which is what makes the cast to BlockChar valid.
        if (enemy->isHero() && !enemy->isWideBlock()) heroes.push_back(static_cast<BlockChar*>(enemy));
    }
    return heroes;
}

BlockChar* weakestEnemyHero(const BlockBase& unit) {
    const std::vector<BlockChar*> heroes = enemyHeroes(unit);
    // Among equals the first in the list wins, here and in strongestEnemyHero().
    const auto found = std::min_element(heroes.begin(), heroes.end(), [](auto* a, auto* b) { return a->hp < b->hp; });
    return found == heroes.end() ? nullptr : *found;
}

BlockChar* strongestEnemyHero(const BlockBase& unit) {
    const std::vector<BlockChar*> heroes = enemyHeroes(unit);
    const auto found = std::max_element(heroes.begin(), heroes.end(), [](auto* a, auto* b) { return a->hp < b->hp; });
    return found == heroes.end() ? nullptr : *found;
}

BoardCell* cellOf(const BlockBase* unit) {
    return unit ? unit->getCell() : nullptr;
}

Cells enemyCells(const BlockBase& unit) {
    Cells cells;
    for (const BlockBase* enemy : teams().getPossibleTargetUnitOfOtherTeam(unit.team)) {
        // Heroes are taken even when they can't be attacked; other units only if they can.
        if (!enemy->isWideBlock() && (enemy->isHero() || enemy->attackable)) cells.push_back(enemy->getCell());
    }
    return cells;
}

BoardCell* boxWithMost(const BlockChar& hero, int atLeast, const std::function<bool(const BlockBase&)>& test) {
    BoardCell* best = nullptr;
    for (const CellMarker& box : hero.attackBoxMarkers) {
        const Cells cells = box.cell->getNeighbors();
        const auto count = std::count_if(cells.begin(), cells.end(), [&test](const BoardCell* cell) {
            return cell->hasHero() && !cell->block->isOverWhelmBlock() && test(*cell->block);
        });
        if (count < atLeast) continue;
        best = box.cell;
        // The bar rises above each box found, so a later one must have more and a tie keeps the
        // earlier. With atLeast 2 and counts of 2, 3 and 3, the second box is the answer.
        atLeast = static_cast<int>(count) + 1;
    }
    return best;
}

bool fightsOn(const TeamInfo& side) {
    return side.getCountOfLiveUnit() > 0 || !side.benchHeroInfos.empty();
}

BlockChar* strikerToAnswer(const BlockBase& unit, BlockBase* attacker, int damage, int kind) {
    const bool isHostile = attacker && attacker->isHero() && !unit.isAlly(attacker);
    // The unit must outlive the blow: with 10 HP a damage of 10 gives no answer, one of 9 does.
    // This takes hp as it is before the damage is subtracted.
    const bool isFelt = !unit.untargetable && unit.hp > damage;
    return isHostile && isFelt && kind != kComboHit ? static_cast<BlockChar*>(attacker) : nullptr;
}

// --- places ---

int cellsBetween(Vec2 from, Vec2 to) {
    // Counts whole cells only: 2.9 cells apart gives 2.
    return static_cast<int>((to - from).length() / kCell);
}

Vec2 screenPoint(Vec2 share) {
    const Rect screen = Director::main().visibleArea();
    // The share runs from 0 to 1 across the visible area, so {0.5, 0.5} is its middle, given in
    // coordinates of the effect layer.
    return currentBoard()->layer(Layer::Fx)->toLocal(screen.origin + Vec2(screen.size) * share);
}

BoardCell* drawRoomBeside(const BlockBase& hero, Vec2 from) {
    // Tries the cells next to the hero first, then those two away, and at last any on the board.
    // Even that may find none, so the result can be null.
    for (const int distance : {1, 2}) {
        if (BoardCell* cell = hero.getCellOrPrevCell()->getNearestNeighborCellChainableOrEmpty(from, distance))
            return cell;
    }
    return drawCell(currentBoard()->getColorBlockOrEmptyCells());
}

bool clearCell(BoardCell* cell) {
    // Only color blocks give way. A hero or a gimmick stays, and the answer is then false.
    if (cell->block && cell->block->category == BlockCategory::Color) cell->block->die();
    return cell->isEmptyBlock();
}

bool setDown(BlockBase& unit, BoardCell* cell) {
    // The order matters: a color block is destroyed only once the unit is known to be alive. Its
    // own cell is accepted as it is, since clearCell() would call it occupied.
    if (!cell || !unit.isLive() || (cell->block != &unit && !clearCell(cell))) return false;
    unit.setBoardCell(cell);
    unit.setPosition(cell);
    unit.showPlatForm();
    return true;
}

BlockBase* knockOff(const BlockBase& striker, const BoardCell& cell) {
    BlockBase* unit = cell.block;
    if (!unit || unit->isWideBlock()) return nullptr;
    const BoardCell& here = *striker.getCellOrPrevCell();  // the blow may have been answered with death
    // A unit in the striker's own column is thrown the same way as one to the right.
    cell.board->throwOff(unit, cell.x >= here.x ? -1 : 1, cell.y < here.y ? 1.5f : 1);
    return unit;
}

// Smoke and hit are taken by value because they are used after the fall, when the caller's own may
// be gone. The striker must still exist then, too.
Act dropCage(BlockBase* striker, BoardCell* cell, std::string smoke, std::function<void()> hit) {
    auto* cage = static_cast<BlockColor*>(BlockBase::create(cell, BlockCategory::Color, kYellowBlock));
    cage->setKeepCubeCount(2, 2);
    cage->addToLayer();
    cage->node->position.y += 3 * kCell;
    co_await moveTo(cage->node, cell->position, 0.1f);
    showStrike(smoke, *cell)->scale = {0.7f, 0.7f};
    playFx("SE/cha_013_teo_sk_block_drop.mp3");
    // The cage already holds the cell, so there is nobody beneath it to hit or push away.
    if (cell->block == cage) co_return;

    if (cell->block) hit();
    // The block is read again, since hit() may have removed it. A wide one can't be pushed off, so
    // the cage breaks instead.
    if (cell->block && cell->block->isWideBlock()) co_return cage->die();
    knockOff(*striker, *cell);
    cage->setBoardCell(cell);
}

BlockGimic* plantGimic(int id, BoardCell* cell, const Planting& how) {
    // A color block in the cell is gone from here on, even if the spawning below fails.
    if (!cell || !clearCell(cell)) return nullptr;
    BlockBase* unit = spawnUnit(cell, {.type = BlockCategory::Gimmick,
                                       .id = id,
                                       .team = how.team ? how.team->teamId : 0,
                                       .controlType = BlockController::AI});
    if (!unit) return nullptr;
    unit->addToLayer();
    unit->node->setZ(how.z);
    unit->idle();
    if (how.hiddenFor > 0) {
        unit->node->visible = false;
        unit->node->run(after(how.hiddenFor, [unit] { unit->node->visible = true; }));
    }
    return static_cast<BlockGimic*>(unit);
}

// --- areas ---

Cells layArea(BlockBase& unit, BoardCell* middle, const NewArea& area) {
    Node* ground = EffectCS::create("cha_024_fx_01", "ariel_back_square_fx", middle->board->layer(Layer::LowFx),
                                    middle->position - kHalfCell);
    ground->color = area.ground;
    Cells cells = middle->getNeighbors();
    // getNeighbors() leaves out the middle, so it is added to complete the square.
    cells.push_back(middle);
    unit.addAODEffect(area.kind, area.rate, static_cast<int>(area.turns), area.front, ground, cells);
    return cells;
}

AODInfo* findArea(const BlockBase& unit, AODInfo::Kind kind) {
    for (const auto& area : stage().getCurrentRoom()->aodList) {
        // The first area of that kind from the unit's team is returned; a unit without a team
        // finds none. The room's list still owns it, so the pointer must not be kept beyond the
        // entry's life.
        if (area->kind == kind && unit.team && area->teamId == unit.team->teamId) return area.get();
    }
    return nullptr;
}

// --- skill points ---

void showSkillPoints(const BlockBase& from, BlockBase& hero) {
    Node* spark = EffectCS::create("common_fx_a_05", "sp_point", true);
    SpEffect::blockToThumnail(&from, &hero, {0, 25, 255}, spark, SpEffect::Arrival::SkillPoints);
}

void giveSkillPoints(const BlockBase& from, BlockBase& hero, int points) {
    showSkillPoints(from, hero);
    // The points count at once and do not wait for the spark to arrive.
    hero.increaseSuperSkillGauge(points);
}

// --- passives ---

bool watchLowHp(BlockChar& hero, float share) {
    if (hero.hp < 1) return false;
    // True is returned only when the HP drops below the share, not while it stays there. Healing
    // above it clears passiveActive, so a later drop counts as a new beginning.
    const bool isWeak = hero.isRemainHPBelow(share), begins = isWeak && !hero.passiveActive;
    hero.passiveActive = isWeak;
    if (!begins) return false;
    hero.passiveEffect();
    hero.getBuff();
    return true;
}

bool gainStack(BlockChar& hero, int most) {
    if (hero.passiveCount >= most) return false;
    ++hero.passiveCount;
    // The stack counts at once and only its show is delayed. The action runs on the hero's own
    // node, as it holds a reference to the hero.
    hero.node->run(after(0.3f, [&hero] {
        hero.passiveEffect();
        hero.getBuff();
    }));
    return true;
}

}  // namespace RV
