/*
 * Drives the beasts that bite a neighbour and pays out what golems leave behind. Wolves and golems
 * look for the weakest enemy beside them and bite within act(), through hunt(); a dog bites
 * straight from takeTurn() and credits its owner. All of them share bite(), which deals the damage
 * at once and hands back just the movement. When a golem dies, the row of its id in kGolems
 * decides which gifts the killer's units receive.
 */
#include "Classes/InGame/Block/Gimic/Monsters.h"

#include <algorithm>

#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Gimic/Strikes.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Lists.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

// --- what golems leave behind ---

using Gift = void (*)(BlockBase& unit, float rate);

void heal(BlockBase& unit, float rate) {
    unit.healHpByPercent(rate, nullptr);
    unit.healEffect();
}

// The base is the cost of both skills together: costs of 10 and 6 give a share of 16. A unit that
// is no BlockChar gets nothing.
void charge(BlockBase& unit, float rate) {
    const auto* hero = dynamic_cast<BlockChar*>(&unit);
    if (!hero) return;
    unit.increaseSuperSkillGauge(scaled(hero->superSkillCost + hero->skillCost, rate));
    unit.holyEffect();
}

void strengthen(BlockBase& unit, float rate) {
    unit.getBuff();
    unit.setAtkBuf(rate, 3);
}

struct Golem {
    int id;
    const char *bite, *folder, *element;
    Color light;
    std::vector<Gift> gifts;  // each with a rate of the gimmick table
};
// The place of a gift in its row picks its rate. The gold golem heals with skParam[0], charges
// with skParam[1] and strengthens with skParam[2], so a new order would also pair the gifts with
// other rates. There are four rates, hence no more than four gifts.
const std::array kGolems{
    Golem{41, "g_red_fx/fx_g_red_attack", "golem_red", "golem_r_element", {200, 100, 100}, {heal}},
    Golem{42, "g_blue_fx/fx_g_blue_attack", "golem_blue", "golem_b_element", {100, 100, 200}, {charge}},
    Golem{
        43, "g_gold_fx/fx_g_gold_attack", "golem_gold", "golem_g_element", {200, 200, 100}, {heal, charge, strengthen}},
};

// The id must be one of the table, since the row found is used without a further check.
const Golem& golem(int id) {
    return *std::find_if(kGolems.begin(), kGolems.end(), [id](const Golem& row) { return row.id == id; });
}

// Takes gifts and rates by value: it goes on while the golem is dying and must not depend on the
// golem's own fields. Gifts come 0.4, 1.0 and 1.6 s after the start, and the unit is checked anew
// before each.
Act give(Weak<BlockBase> unit, std::vector<Gift> gifts, std::array<float, 4> rates) {
    co_await wait(0.4f);
    for (size_t i = 0; i < gifts.size(); ++i) {
        if (unit && unit->isLive()) gifts[i](*unit, rates[i]);
        co_await wait(0.6f);
    }
}

// --- bites ---

constexpr const char* kWolfBite = "gimmick_wolf/wolf_atk_fx";

template <class Wanted>
BlockBase* weakestBeside(const BlockBase& unit, Wanted wanted) {
    Units found;
    for (const BoardCell* cell : around(unit.getCell(), kReading)) {
        if (cell->block && wanted(cell->block)) found.push_back(cell->block);
    }
    return weakestOf(found);
}

BlockBase* findPrey(const BlockBase& hunter) {
    const Units enemies = teams().getPossibleTargetUnitOfOtherTeam(hunter.team);
    return weakestBeside(hunter, [&enemies](BlockBase* unit) { return contains(enemies, unit); });
}

Act lunge(Weak<Node> node, Vec2 way) {
    co_await moveBy(node, way, 0.1f);
    co_await wait(0.2f);
    co_await moveBy(node, -way, 0.1f);
}

/// Answers the lunge, which only shows it.
Act bite(BlockBase& hunter, BlockBase& credited, const BlockBase& prey, const std::string& effect) {
    // Not a coroutine itself, so the hit falls during the call, whatever becomes of the lunge.
    // Cell and way are read first, because the prey may not outlast the hit.
    BoardCell* cell = prey.getCell();
    const Vec2 way = cell->position - hunter.getCell()->position;
    hunter.setDirection(cell);
    // Relies on setDirection() having turned the hunter to its prey; the effect is mirrored when
    // that is to the left.
    if (Node* fx = showStrike(effect, *cell); hunter.facing == Facing::Left) fx->scale.x = -fx->scale.x;
    hitEach(credited, {cell}, hunter.skAtk);
    // Shortens the way to a length of 10: a prey at (0, -80) gives a lunge of (0, -10).
    return lunge(hunter.node, way * (10 / way.length()));
}

Act hunt(BlockGimic* hunter, std::string effect) {
    // The prey is looked up again here and not handed over by takeTurn(). Without any, the act
    // ends with no motion.
    const BlockBase* prey = findPrey(*hunter);
    if (!prey) co_return;
    hunter->showAttack();
    co_await bite(*hunter, *hunter, *prey, effect);
}

}  // namespace

// --- wolves ---

void BlockWolf::takeTurn() {
    if (findPrey(*this)) return BlockGimic::takeTurn();
    beginAction();
    resetRemainTurn();
    // Lets the board go on directly, as no act was started that could do so.
    currentBoard()->onRealignDone();
}

Act BlockWolf::act() {
    return hunt(this, kWolfBite);
}

// --- golems ---

Act BlockNeutralMonster::act() {
    return hunt(this, golem(typeId).bite);
}

void BlockNeutralMonster::onDying(BlockBase* killer) {
    if (!killer || !killer->team) return;
    const Golem& look = golem(typeId);
    for (BlockBase* unit : killer->team->units) {
        // A unit without an anchor gets no flying element, but its gifts are still started; give()
        // checks for itself who is alive.
        if (unit->anchor) {
            Node* element = EffectCS::create(look.folder, look.element, currentBoard()->layer(Layer::Fx), {});
            SpEffect::blockToBlock(this, unit, look.light, element);
        }
        currentBoard()->hold(give(unit, look.gifts, skParam));
    }
}

// --- dogs ---

void BlockDog::takeTurn() {
    beginAction();
    const BlockBase* prey = weakestBeside(*this, [this](BlockBase* unit) { return isAttackable(unit); });
    if (!prey) return;
    showAttack();
    // The damage is dealt while the argument is worked out, and the node then runs the lunge. If
    // the owner is gone, the dog gets the credit itself.
    node->run(bite(*this, owner ? *owner : *this, *prey, kWolfBite));
}

}  // namespace RV
