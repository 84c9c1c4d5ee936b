#pragma once

#include <random>
#include <string>
#include <vector>

#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Spell/Spell.h"
#include "tests/InGame/HeroPlay.h"

namespace duel {

using namespace RV;
using Lines = std::vector<std::string>;

/// The board, everybody's health and gauges, and the draws of shared chance.
inline std::string look() {
    const Board& board = *currentBoard();
    std::string text = kx::format("round %d, side %d, %d draws:", stage().turnCount, teams().currentTeamId, callCount);
    for (const auto& cell : board.cells()) {
        const BlockBase* unit = cell->block;
        if (!unit) continue;
        text += kx::format(" %d,%d=%d/%d", cell->x, cell->y, static_cast<int>(unit->category), unit->typeId);
        if (unit->hasHp()) text += kx::format(" %dHP", unit->hp);
        if (const auto* hero = dynamic_cast<const BlockChar*>(unit)) text += kx::format(" %dSP", hero->spGauge);
    }
    return text;
}

/// Writes down the battle as each turn begins, after each action, and at its end.
template <class Logic>
struct Noting : Logic {
    Noting(Board& board, Lines& notes) : Logic(board), notes(notes) {}
    /// First: a side of which nobody can act hands over at once on its own device, later on the other one.
    void teamAttack() override {
        note();
        Logic::teamAttack();
    }
    void conclude(Outcome outcome) override {
        notes.push_back("over: " + look());
        Logic::conclude(outcome);
    }
    void note() {
        if (const std::string now = look(); notes.empty() || notes.back() != now) notes.push_back(now);
    }
    Lines& notes;
};

/// Leads the player's side with a finger, as a person would.
class LeaguePlayer {
 public:
    explicit LeaguePlayer(unsigned seed) : chance_(seed) {}

    /// The next touch, when one is asked for.
    void act() {
        Board& board = *currentBoard();
        if (!teams().isPlayerTurnNow() || draw(4)) return;
        if (board.play() == Board::Play::Aim) return aim();
        if (board.play() != Board::Play::Pick) return;
        TeamInfo& side = *teams().getPlayerTeamInfo();
        if (side.spell && side.spell->isReady() && draw(4) == 0) {
            const Cells cells = side.spell->getAttackArea();
            if (!side.spell->needsTarget()) return side.spell->castSpell(nullptr);
            if (!cells.empty()) return side.spell->castSpell(cells[draw(cells.size())]);
        }
        const Units heroes = actors(side, BlockController::User);
        if (!heroes.empty()) walk(static_cast<BlockChar&>(*heroes[draw(heroes.size())]));
    }

 protected:
    int draw(size_t count) { return static_cast<int>(chance_() % count); }

 private:
    /// What a player thinks leaves the battle's chance alone.
    static auto think(const auto& thought) {
        const auto engine = g_randomEngine;
        const int count = callCount;
        const auto result = thought();
        g_randomEngine = engine;
        callCount = count;
        return result;
    }

    void walk(BlockChar& hero) {
        ChainInput finger(*currentBoard());
        const Units way = think([&] { return hero.hasPath() ? std::exchange(hero.pathBlocks, {}) : Units{}; });
        finger.began(hero.getCell()->position);
        if (way.empty() || draw(5) == 0) {
            const Cells beside = hero.getChainables();
            if (!beside.empty()) finger.moved(beside[draw(beside.size())]->position);
        } else {
            for (const BlockBase* unit : way) finger.moved(unit->getCell()->position);
        }
        draw(10) ? finger.ended() : finger.cancelled();
    }

    void aim() {
        auto* hero = dynamic_cast<BlockChar*>(currentBoard()->actingUnit());
        if (!hero) return;
        if (draw(2)) hero->skill();
        if (hero->attackBoxMarkers.empty()) return;
        const BoardCell* target = draw(4) ? think([&] { return hero->currentSkill->selectSkillTarget(); }) : nullptr;
        if (!target) target = hero->attackBoxMarkers[draw(hero->attackBoxMarkers.size())].cell;
        ChainInput(*currentBoard()).began(target->position);
    }

    std::mt19937 chance_;
};

}  // namespace duel
