/*
 * Finds and judges the chains that a tutorial lesson asks for. The search starts at a hero and
 * tries neighbouring blocks depth first, with a test that decides whether a full chain will do.
 * The same rules, `allows` and `leadsOn`, judge a chain given from outside and pick the one that
 * `find` returns. `findAnyChain` uses the search without a lesson.
 */
#include "Classes/Scene/Tutorial/ChainPlan.h"

#include <algorithm>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Lists.h"

namespace RV {

namespace {

/// Draws the chain on over blocks of one colour, until it is good.
bool extend(Units& chain, size_t length, const std::function<bool(const Units&)>& isGood) {
    // The chain must already hold its hero. On success it is left complete; on failure each block
    // added here has been taken off again.
    if (chain.size() == length) return isGood(chain);
    for (const BoardCell* cell : chain.back()->getChainables()) {
        BlockBase* next = cell->block;
        // The hero's own type is not compared. The first block after it sets the colour: after
        // hero and yellow, only yellow blocks follow.
        if (contains(chain, next) || (chain.size() > 1 && next->typeId != chain[1]->typeId)) continue;
        chain.push_back(next);
        if (extend(chain, length, isGood)) return true;
        chain.pop_back();
    }
    return false;
}

bool endsAt(const Units& chain, Place place) {
    // The default goal {-1, -1} lies outside the board and has no cell, so no chain on the board
    // ends there.
    return chain.back()->getCell() == place.cell();
}

/// A chain of this length with one of these heroes. Empty if there is none.
Units findChain(const Units& heroes, size_t length, const std::function<bool(const Units&)>& isGood) {
    for (BlockBase* hero : heroes) {
        Units chain{hero};
        if (extend(chain, length, isGood)) return chain;
    }
    return {};
}

/// Whom the hero could strike from the end of its chain.
std::vector<Offer> offersAfter(const Units& chain) {
    const auto* hero = dynamic_cast<const BlockChar*>(chain.front());
    return hero ? hero->attackSkill->getOffers(chain.back()->getCell()) : std::vector<Offer>{};
}

}  // namespace

Units ChainPlan::find() const {
    const BoardCell* cell = move.from.cell();
    if (!cell || !cell->block || !cell->block->isHero()) return {};
    const auto search = [&](const std::function<bool(const Units&)>& isGood) {
        return findChain({cell->block}, move.length, isGood);
    };
    const auto isPlanned = [this](const Units& chain) { return allows(chain) && leadsOn(chain); };
    // The goal is only a wish: if no chain ends there, the second search drops that condition but
    // keeps the others.
    const Units best = search([&](const Units& chain) { return endsAt(chain, move.goal) && isPlanned(chain); });
    return best.empty() ? search(isPlanned) : best;
}

bool ChainPlan::allows(const Units& chain) const {
    // Comes first because the checks below read `chain[0]` and `chain[1]`. For a length of 4, a
    // chain of 5 passes here and is refused below only if the move is exact.
    if (chain.size() < kShortestChain || chain.size() < move.length) return false;
    if (move.isExact && (chain.size() > move.length || !leadsOn(chain))) return false;
    if (move.hero && chain[0]->typeId != move.hero) return false;
    return !move.firstBlock || chain[1]->typeId == move.firstBlock;
}

/// Whether the hero can do there what comes next.
bool ChainPlan::leadsOn(const Units& chain) const {
    // Looks no further than the next move. In a lesson with `Strike` at {2, 4} and `Ring` at {3,
    // 3} after the move, the chain must end at {3, 3} and {2, 4} must be within the hero's reach
    // from there.
    for (const LessonStep& step : rest) {
        if (std::holds_alternative<Move>(step)) break;
        const auto* ring = std::get_if<Ring>(&step);
        if (ring && !endsAt(chain, ring->at)) return false;
    }
    const Strike* strike = nextStrike();
    const std::vector<Offer> offers = offersAfter(chain);
    return !strike || std::ranges::find(offers, strike->at.cell(), &Offer::cell) != offers.end();
}

const Strike* ChainPlan::nextStrike() const {
    for (const LessonStep& step : rest) {
        if (std::holds_alternative<Move>(step)) break;
        if (const auto* strike = std::get_if<Strike>(&step)) return strike;
    }
    return nullptr;
}

Units findAnyChain() {
    constexpr size_t kLongest = 5;
    const Units heroes = actors(*teams().getCurrentTeamInfo(), BlockController::User);
    // Length is the outer loop, so a chain of 2 by the last hero wins over one of 3 by the first.
    // If no length from 2 to 5 reaches anybody, any chain of 2 will do.
    for (size_t length = kShortestChain; length <= kLongest; ++length) {
        const Units chain = findChain(heroes, length, [](const Units& way) { return !offersAfter(way).empty(); });
        if (!chain.empty()) return chain;
    }
    return findChain(heroes, kShortestChain, [](const Units&) { return true; });
}

}  // namespace RV
