/*
 * Works out what a unit deals and takes, and keeps its HP between 0 and maxHp. checkMultiShot sets
 * the board's multi-shot flags, which caculateDamage reads to wake passives, so it has to come
 * first. Losing and gaining HP both end in the gauge update and doPassivOnHPUpdate. Nothing here
 * lets a unit die: who calls applyDamage must look at hp afterwards.
 */
#include <algorithm>
#include <cmath>

#include "Classes/Data/HeroInfo.h"
#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Block/Skill.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/UILooks.h"

namespace RV {

namespace {

constexpr int kDoubleShotScore = 100, kTripleShotScore = 200;

}  // namespace

// --- dealing damage ---

int BlockBase::caculateDamage(int base, int extra) {
    // Buff and area don't compound. The buff is a share of `base`, the area bonus a share of atk
    // or skAtk.
    const int damage = base + scaled(base, atkBufRate) + extra + areaBonus();
    if (currentBoard()->doubleShot || currentBoard()->tripleShot) doPassivOnMultiShot();
    return damage;
}

/// Of the areas that strengthen the unit, the last one counts.
int BlockBase::areaBonus() const {
    if (!feelsAreas || !currentSkill) return 0;
    const bool isSkill = currentSkill == skSkill || currentSkill == superSkSkill;
    if (!isSkill && currentSkill != attackSkill) return 0;
    int bonus = 0;
    for (const auto& area : stage().getCurrentRoom()->aodList) {
        const Units inside = area->unitsInside();
        const bool isInside = contains(inside, this);
        if (area->kind == AODInfo::Kind::Buff && isInside) bonus = scaled(isSkill ? skAtk : atk, area->rate);
    }
    return bonus;
}

int BlockBase::checkMultiShot(const Cells& cells, int base) {
    const Units units = unitsOn(cells);
    const auto hits = std::count_if(units.begin(), units.end(),
                                    [this](auto* unit) { return isAttackable(unit) || unit->countsForMultiShot; });
    if (hits < 2) return 0;

    // Four hits or more count as a triple too, and just one of the two flags is set per call.
    const bool isTriple = hits > 2;
    (isTriple ? currentBoard()->tripleShot : currentBoard()->doubleShot) = true;
    stage().score += isTriple ? kTripleShotScore : kDoubleShotScore;
    // A negative hero bonus counts as zero. With base 100 and a rate of 0.2, two hits give 20 and
    // three give 30.
    const float rate = multiAtk + (heroInfo ? std::max(0.0f, heroInfo->multiAtkBonus) : 0);
    return static_cast<int>(std::lround(static_cast<float>(base) * rate * (isTriple ? 1.5f : 1)));
}

// --- taking damage ---

void BlockBase::applyDamage(int amount) {
    // HP stops at 0, while the number that rises from the unit shows the full amount.
    hp = std::max(0, hp - amount);
    updateHpBar();
    if (node) {
        // Zero for a unit one cell wide; for a width of 2 it is half a cell right and up, the
        // middle of its square.
        const Vec2 toMiddle = kHalfCell * static_cast<float>(width - 1);
        UISupport::amountOfHpSpHealOrLose(currentBoard()->layer(Layer::Fx), node->position + toMiddle, amount, kRed);
    }
    doPassivOnHPUpdate();
}

int BlockBase::activeSealDamage(int damage, BlockBase* attacker) {
    if (seals.empty()) return 0;
    showEffectIcons();
    float total = 0, delay = 0;
    for (const auto& record : seals) {
        if (record->seal->addsTo(attacker)) {
            // Cut to a whole number after each seal, so fractions don't gather: 15 damage with two
            // rates of 0.5 gives 7, then 14.
            total = std::trunc(total + static_cast<float>(damage) * record->rate);
            if (node) node->run(after(delay, [this, icon = record->seal->icon] { showEffectStrike(icon); }));
        }
        // Seals that don't answer this attacker take up their 0.7 seconds as well, so a strike's
        // delay depends on its place in the list.
        delay += 0.7f;
    }
    return static_cast<int>(total);
}

// --- healing ---

void BlockBase::healHp(int amount, BlockBase* healer) {
    hp = std::min(maxHp, hp + amount);
    updateHpBar();
    doPassivOnHPUpdate();
    // Healing oneself earns no credit. Healing others counts with the whole amount, even where
    // maxHp cuts it.
    if (healer && healer != this) healer->addLeagueStat(BattleStat::Healing, amount);
}

void BlockBase::healHpByPercent(float rate, BlockBase* healer) {
    healHp(hpShare(rate), healer);
}

int BlockBase::hpShare(float rate) const {
    return scaled(maxHp, rate);
}

// --- add-on ---

void BlockBase::setAddOn(BlockBase* block) {
    addOn = block;
    if (node && block->node) {
        // The block becomes a child of this unit's node and moves along with it, so its position
        // is now measured within the unit.
        block->node->moveTo(node, 100);
        block->node->position = kHalfCell;
    }
    block->idle();
}

}  // namespace RV
