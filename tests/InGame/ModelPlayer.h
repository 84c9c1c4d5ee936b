/*
 * Turns the state of the current board into at most one finger gesture per call of act(): a chain
 * while the board waits for a pick, a tap on a target while it waits for an aim, where the hero's
 * skill may be used first. In other states, or when it isn't the player's turn, nothing happens.
 * The kinds differ in how far they search and how often they err, and StageMind supplies the best
 * answers. Chances come from one generator, so the seed and the order of calls decide them.
 */
#pragma once

#include <random>

#include "Classes/InGame/Board/ChainInput.h"
#include "tests/InGame/StageMind.h"

/// Plays with a finger, as well as people do. Stages and opponents are measured against them.
class ModelPlayer {
 public:
    enum Kind {
        Careful,   // compares every chain and every target
        Casual,    // looks around a little, and forgets now and then what the room asks for
        Beginner,  // takes the first chain, and hits whoever is marked
    };
    explicit ModelPlayer(Kind kind = Careful, unsigned seed = 1) : kind_(kind), chance_(seed) {}

    /// The next touch, when one is asked for.
    void act() {
        const RV::Board& board = *RV::currentBoard();
        if (!RV::teams().isPlayerTurnNow()) return;
        if (board.play() == RV::Board::Play::Aim) return aim();
        if (board.play() != RV::Board::Play::Pick) return;
        RV::Cells way;
        for (const RV::BlockBase* unit : chain()) way.push_back(unit->getCell());
        if (!way.empty()) draw(way);
    }

 private:
    bool happens(float share) { return std::uniform_real_distribution<float>()(chance_) < share; }
    // Both ends are included, and from must not exceed to. Callers that pass size() - 1 check for
    // an empty list first, as 0 - 1 would wrap round.
    size_t number(size_t from, size_t to) { return std::uniform_int_distribution(from, to)(chance_); }

    // The way needs at least one cell. A single cell makes a tap, which is how aim() uses it.
    static void draw(const RV::Cells& way) {
        RV::ChainInput finger(*RV::currentBoard());
        finger.began(way.front()->position);
        for (const RV::BoardCell* cell : way) finger.moved(cell->position);
        finger.ended();
    }

    // --- where to ---

    RV::Units chain() {
        if (kind_ == Careful) return StageMind::bestChain();
        const RV::Units heroes = RV::actors(*RV::teams().getPlayerTeamInfo(), RV::BlockController::User);
        if (heroes.empty()) return {};
        RV::Units found = kind_ == Casual ? bestOfTen(heroes) : firstChain(heroes);
        // A hero alone is no chain, so a player who found nothing longer falls back on the best
        // one.
        return found.size() > 1 ? found : StageMind::bestChain();
    }

    RV::Units bestOfTen(const RV::Units& heroes) {
        // Decided once for all ten, so that their worths are on one scale. Without attention a
        // chain counts by its length alone.
        const bool isAttentive = happens(0.8f);
        RV::Units best;
        float bestWorth = 0;
        for (int i = 0; i < 10; ++i) {
            RV::Units chain = anyChain(heroes, number(2, 5));
            if (chain.size() < 2) continue;
            const float worth = isAttentive ? StageMind::worthOf(chain) : static_cast<float>(chain.size());
            // The first usable chain is taken whatever its worth, and a tie keeps the earlier one.
            if (!best.empty() && worth <= bestWorth) continue;
            best = std::move(chain);
            bestWorth = worth;
        }
        return best;
    }

    /// The way out is hard to overlook.
    RV::Units firstChain(RV::Units heroes) {
        std::ranges::shuffle(heroes, chance_);
        const size_t blocks = number(3, 4);
        const auto isWayOut = [](const RV::Units& chain) { return chain.back()->isGimic(RV::kOpenDoor); };
        // The hero comes on top of the blocks: with 3 of them a chain is enough at 4 units.
        const auto isEnough = [blocks](const RV::Units& chain) { return chain.size() > blocks; };
        RV::Units found = firstChain(heroes, blocks, isWayOut);
        return found.empty() ? firstChain(heroes, blocks, isEnough) : found;
    }
    template <class Wanted>
    RV::Units firstChain(const RV::Units& heroes, size_t blocks, Wanted isWanted) {
        for (RV::BlockBase* hero : heroes) {
            // The hero is taken up only during the search; putDown() comes before the return on
            // success as well.
            RV::currentBoard()->takeUp(*hero);
            RV::Units chain{hero};
            const bool isFound = lengthen(chain, blocks, isWanted);
            RV::currentBoard()->putDown();
            if (isFound) return chain;
        }
        return {};
    }
    // Searches in depth and steps back: on false the chain is as it came, on true it holds what
    // was found. The wish is asked before the limit, so with 3 blocks the fourth unit may still
    // fulfil it.
    template <class Wanted>
    bool lengthen(RV::Units& chain, size_t blocks, Wanted isWanted) {
        if (isWanted(chain)) return true;
        if (chain.size() > blocks) return false;
        RV::Cells next = chain.back()->getChainables();
        std::ranges::shuffle(next, chance_);
        for (const RV::BoardCell* cell : next) {
            if (contains(chain, cell->block)) continue;
            chain.push_back(cell->block);
            if (lengthen(chain, blocks, isWanted)) return true;
            chain.pop_back();
        }
        return false;
    }

    /// Of so many blocks, or as many as come.
    RV::Units anyChain(const RV::Units& heroes, size_t blocks) {
        RV::Units chain{heroes[number(0, heroes.size() - 1)]};
        RV::currentBoard()->takeUp(*chain.front());
        while (chain.size() <= blocks) {
            RV::Cells next = chain.back()->getChainables();
            std::erase_if(next, [&](const RV::BoardCell* cell) { return contains(chain, cell->block); });
            // There is no stepping back from a dead end, so the chain may stay shorter, down to
            // the hero alone, which bestOfTen() drops.
            if (next.empty()) break;
            chain.push_back(next[number(0, next.size() - 1)]->block);
        }
        RV::currentBoard()->putDown();
        return chain;
    }

    // --- whom to strike ---

    void aim() {
        auto* hero = dynamic_cast<RV::BlockChar*>(RV::currentBoard()->actingUnit());
        if (!hero || hero->attackBoxMarkers.empty()) return;
        const RV::BlockState before = hero->state;
        if (kind_ == Careful || happens(kind_ == Casual ? 0.8f : 0.5f)) hero->skill();
        // The skill may have changed the state or cleared the markers, so both are looked at again
        // before a marker is chosen.
        if (hero->state != before || hero->attackBoxMarkers.empty()) return;
        const bool aimsWell = kind_ == Careful || (kind_ == Casual && happens(0.75f));
        draw({aimsWell ? &StageMind::bestTarget(*hero)
                       : hero->attackBoxMarkers[number(0, hero->attackBoxMarkers.size() - 1)].cell});
    }

    const Kind kind_;
    std::mt19937 chance_;
};
