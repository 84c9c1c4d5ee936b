/*
 * Builds the list of units on the current board that an action may aim at. One pass over the cells
 * keeps the units that satisfy both the rule table and the wanted side; a second pass groups them
 * by category in the order given and sorts each group by HP. Sides are judged from the team in
 * turn, so the same call gives other results once the turn changes.
 */
#include "Classes/InGame/Team/TargetList.h"

#include <algorithm>
#include <iterator>

#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Lists.h"

namespace RV {

namespace {

/// A category is listed when its kind is asked for; the other kinds ask more of it.
struct KindRule {
    BlockCategory category;
    TargetKind kind;
    // A rule with a test narrows its category only when its kind is asked for; a rule without one
    // admits the category at all.
    bool (*passes)(const BlockBase&) = nullptr;  // null for the category itself
};
constexpr KindRule kRules[]{
    {BlockCategory::Color, TargetKind::Color},
    {BlockCategory::Hero, TargetKind::Hero},
    {BlockCategory::Hero, TargetKind::HeroAttackable, [](const BlockBase& unit) { return unit.attackable; }},
    {BlockCategory::Hero, TargetKind::HeroTakesEffects, [](const BlockBase& unit) { return unit.takesEffects; }},
    {BlockCategory::Hero, TargetKind::HeroFeelsAreas, [](const BlockBase& unit) { return unit.feelsAreas; }},
    {BlockCategory::Gimmick, TargetKind::Gimmick},
    {BlockCategory::Gimmick, TargetKind::GimmickAttackable, [](const BlockBase& unit) { return unit.attackable; }},
    {BlockCategory::Gimmick, TargetKind::GimmickWithHp, [](const BlockBase& unit) { return unit.hasHp(); }},
    {BlockCategory::Gimmick, TargetKind::GimmickTakesEffects, [](const BlockBase& unit) { return unit.takesEffects; }},
    {BlockCategory::Gimmick, TargetKind::GimmickFeelsAreas, [](const BlockBase& unit) { return unit.feelsAreas; }},
    {BlockCategory::Gimmick, TargetKind::GimmickDecoy, [](const BlockBase& unit) { return unit.isDecoy; }},
    {BlockCategory::Boss, TargetKind::Boss},
};

// Every rule of the unit's category must agree. Hero with HeroAttackable keeps the attackable
// heroes, but HeroAttackable alone keeps none, because the plain Hero rule then fails. A category
// without rules passes here, and only the order list in createByBlock can leave it out.
bool isWanted(const BlockBase& unit, const std::vector<TargetKind>& kinds) {
    return std::all_of(std::begin(kRules), std::end(kRules), [&](const KindRule& rule) {
        if (rule.category != unit.category) return true;
        const bool asked = contains(kinds, rule.kind);
        return rule.passes ? !asked || rule.passes(unit) : asked;
    });
}

/// Units without a side are everybody's.
bool isOn(TargetSide side, const BlockBase& unit) {
    const TeamInfo* inTurn = teams().getCurrentTeamInfo();
    // Before any side is in turn there is nothing to compare with, so every unit passes.
    if (side == TargetSide::All || !inTurn || !unit.team) return true;
    // Both comparisons have to agree: Own wants the unit's team to be the one in turn, Others
    // wants it not to be.
    return (unit.team == inTurn) == (side == TargetSide::Own);
}

}  // namespace

Units TargetList::createByBlock(const std::vector<TargetKind>& kinds, bool strongestFirst, TargetSide side,
                                const std::vector<BlockCategory>& order) {
    Units all;
    currentBoard()->iterateAll([&](const BoardCell* cell) {
        BlockBase* unit = cell->block;
        // A unit that reports no cell of its own is left out, even if a cell still refers to it.
        if (unit && unit->getCell() && isWanted(*unit, kinds) && isOn(side, *unit)) all.push_back(unit);
    });
    Units targets;
    for (const BlockCategory category : order) {
        // Marks where this category begins, so the sort below leaves the earlier groups alone. A
        // category named twice in order would be listed twice.
        const auto start = static_cast<std::ptrdiff_t>(targets.size());
        std::copy_if(all.begin(), all.end(), std::back_inserter(targets),
                     [category](const BlockBase* unit) { return unit->category == category; });
        // Stable, so units with equal HP keep the order in which the board's cells were visited.
        std::stable_sort(targets.begin() + start, targets.end(),
                         [strongestFirst](const BlockBase* a, const BlockBase* b) {
                             return strongestFirst ? a->hp > b->hp : a->hp < b->hp;
                         });
    }
    return targets;
}

}  // namespace RV
