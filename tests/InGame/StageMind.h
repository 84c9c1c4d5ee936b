#pragma once

#include <algorithm>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Lists.h"

/// Thinks one move ahead: which chain's end reaches the most of what the room asks for.
class StageMind {
 public:
    /// Of the player's side. Empty when nobody can set out.
    static RV::Units bestChain() {
        RV::Board& board = *RV::currentBoard();
        Chain best;
        for (RV::BlockBase* hero : RV::actors(*RV::teams().getPlayerTeamInfo(), RV::BlockController::User)) {
            board.takeUp(*hero);
            search({{hero}}, best);
        }
        board.putDown();
        return best.units;
    }
    /// For a hero that has targets to choose from.
    static RV::BoardCell& bestTarget(const RV::BlockChar& hero) {
        const auto isWorse = [&hero](const RV::CellMarker& a, const RV::CellMarker& b) {
            return worthOfTarget(hero, *hero.getCell(), *a.cell) < worthOfTarget(hero, *hero.getCell(), *b.cell);
        };
        const auto& boxes = hero.attackBoxMarkers;
        return *std::max_element(boxes.begin(), boxes.end(), isWorse)->cell;
    }
    /// Of a chain that somebody has in mind, with its hero in front.
    static float worthOf(const RV::Units& chain) {
        float worth = worthOfEnd(chain);
        for (size_t i = 1; i < chain.size(); ++i) worth += worthOfBlock(*chain[i]->getCell());
        return worth;
    }

 private:
    struct Chain {
        RV::Units units;
        float worth = 0;
    };

    static const RV::Mission& mission() { return RV::stage().getCurrentRoom()->mission; }

    // --- where to ---

    /// Goes on from the end of a chain in every direction, as far as somebody looks.
    static void search(const Chain& chain, Chain& best) {
        constexpr size_t kLongest = 7;
        if (chain.units.size() > 1) {
            const float worth = chain.worth + worthOfEnd(chain.units);
            if (best.units.empty() || worth > best.worth) best = {chain.units, worth};
        }
        if (chain.units.size() == kLongest) return;
        for (const RV::BoardCell* cell : chain.units.back()->getChainables()) {
            if (contains(chain.units, cell->block)) continue;
            Chain longer = chain;
            longer.units.push_back(cell->block);
            longer.worth += worthOfBlock(*cell);
            search(longer, best);
        }
    }

    static float worthOfBlock(const RV::BoardCell& cell) {
        return (isWanted(*cell.block) ? 3.1f : 0.1f) + worthOfSinking(cell);
    }

    /// What stands above somebody who is taken away comes nearer to the drop boxes.
    static float worthOfSinking(const RV::BoardCell& cell) {
        float worth = 0;
        for (const RV::BoardCell* above = cell.upCell(); above; above = above->upCell()) {
            if (above->block && above->block->falls && above->block->isGimic() && !above->block->team) worth += 2;
        }
        return worth;
    }

    static float worthOfEnd(const RV::Units& chain) {
        const auto& hero = static_cast<const RV::BlockChar&>(*chain.front());
        RV::BoardCell* end = chain.back()->getCell();
        if (end->block->isGimic(RV::kOpenDoor)) return 100;
        float worth = 0;
        for (const RV::Offer& offer : hero.attackSkill->getOffers(end)) {
            worth = std::max(worth, worthOfTarget(hero, *end, *offer.cell));
        }
        return worth + worthOfPlace(*end);
    }

    /// Nearer to the door, and away from the death god.
    static float worthOfPlace(const RV::BoardCell& place) {
        float worth = 0;
        for (const auto& cell : place.board->cells()) {
            const float steps = (cell->position - place.position).length() / RV::kCell;
            if (cell->block && cell->block->isGimic(RV::kDeath)) worth += steps;
            if (cell->block && cell->block->isGimic(RV::kOpenDoor)) worth -= steps;
        }
        return worth;
    }

    // --- whom to strike ---

    /// The attacks of some go on along a line.
    static float worthOfTarget(const RV::BlockChar& hero, const RV::BoardCell& from, const RV::BoardCell& target) {
        using Class = RV::BlockChar::ClassType;
        if (hero.classType != Class::Archer && hero.classType != Class::Wizard) return worthOfUnit(hero, target);
        float worth = 0;
        for (const RV::BoardCell* cell : RV::line(&from, RV::dirTo(&from, &target))) worth += worthOfUnit(hero, *cell);
        return worth;
    }

    static float worthOfUnit(const RV::BlockChar& hero, const RV::BoardCell& cell) {
        const RV::BlockBase* unit = cell.block;
        if (!unit || unit->isAlly(&hero)) return 0;
        if (unit->isGimic(RV::kBomb)) return worthOfBlast(hero, cell);
        float worth = isWanted(*unit) && unit->category != RV::BlockCategory::Color && feelsHits(*unit) ? 6 : 0;
        if (unit->isGimic(RV::kIce)) worth += 2;
        if (unit->isEnemy(&hero) && unit->hasHp()) worth += unit->hp <= hero.atk ? 5 : 3;
        if (unit->isItem) worth += (hero.isRemainHPBelow(0.6f) ? 6.0f : 1.0f) + worthOfSinking(cell);
        return worth;
    }

    /// Keys and rings only want to fall out.
    static bool feelsHits(const RV::BlockBase& unit) {
        const RV::GimicKind* kind = unit.isGimic() ? RV::GimicKind::find(unit.typeId) : nullptr;
        return !kind || kind->hurtBy != RV::HurtBy::Nobody;
    }

    static float worthOfBlast(const RV::BlockChar& hero, const RV::BoardCell& bomb) {
        float worth = 0;
        for (const RV::BoardCell* cell : bomb.getNeighbors()) {
            if (cell->block && cell->block->hasHp()) worth += cell->block->isEnemy(&hero) ? 3 : -5;
        }
        return worth;
    }

    static bool isWanted(const RV::BlockBase& unit) {
        constexpr int kChicken = 4, kPlucked = 5;
        const int lastId = unit.isGimic(kChicken) ? kPlucked : unit.typeId;
        const RV::Subject* subject = mission().find(unit.category, lastId);
        return subject && subject->count < subject->target;
    }
};
