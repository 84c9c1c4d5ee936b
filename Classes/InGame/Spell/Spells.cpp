/*
 * Makes spells by their id and finds whom they can reach. The cells offered for a choice all come
 * from one filter, which the AI's choices rely on.
 */
#include "Classes/InGame/Spell/Spells.h"

#include <algorithm>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Team/TargetList.h"
#include "Classes/InGame/Team/TeamManager.h"

namespace RV {

namespace {

template <class Kind>
std::shared_ptr<Spell> make() {
    return std::make_shared<Kind>();
}

struct SpellKind {
    int id;
    std::shared_ptr<Spell> (*make)();
};
// A new spell needs an entry here; without one `create` returns null for its id.
constexpr SpellKind kSpells[]{
    {1, make<SpellArrowStorm>}, {2, make<SpellPowerUp>},    {3, make<SpellIgnite>}, {4, make<SpellLightning>},
    {5, make<SpellHammering>},  {6, make<SpellMeditation>}, {7, make<SpellCurse>},  {8, make<SpellBomb>},
};

Cells cellsOfHeroes(const Units& units) {
    Cells cells;
    for (const BlockBase* unit : units) {
        // A hero without a cell is left out, so the list holds no null and a hero stood on each
        // cell when it was made.
        if (unit->isHero() && unit->getCell()) cells.push_back(unit->getCell());
    }
    return cells;
}

}  // namespace

std::shared_ptr<Spell> Spell::create(int spellId) {
    const auto kind = std::ranges::find(kSpells, spellId, &SpellKind::id);
    return kind == std::end(kSpells) ? nullptr : kind->make();
}

Cells SpellOnAlly::getAttackArea() const {
    return cellsOfHeroes(teamInfo->units);
}

Cells SpellOnEnemy::getAttackArea() const {
    return cellsOfHeroes(teams().getPossibleTargetUnitOfOtherTeam(teamInfo));
}

BoardCell* SpellOnEnemy::getTargetForAI(const Cells& cells) const {
    // Reads the block of each cell unchecked and needs at least one cell; `chooseForAI` makes the
    // list just before and turns away an empty one.
    return *std::ranges::min_element(cells, {}, [](const BoardCell* cell) { return cell->block->hp; });
}

Units enemyHeroesByHp(bool strongestFirst) {
    Units heroes = TargetList::createByBlock({TargetKind::Hero}, strongestFirst, TargetSide::Others);
    // Removing keeps the order of the rest, so callers can take the front as the strongest or the
    // weakest. The result may be empty.
    std::erase_if(heroes, [](const BlockBase* hero) { return !hero->isPossibleTarget() || hero->isWideBlock(); });
    return heroes;
}

}  // namespace RV
