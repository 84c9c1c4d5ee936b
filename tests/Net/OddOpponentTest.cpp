/*
 * Plays whole league battles in which the other side's steps are random messages, to find one that
 * leaves the battle hanging. Each seed settles the cast, the spell and all the random choices, so
 * a failure can be repeated. play() pushes a step whenever it is not the player's turn, lets the
 * link work it off and moves time on until one side is defeated. Our own side is played by the AI.
 */
#include <random>

#include "tests/InGame/HeroIds.h"
#include "tests/InGame/VersusPlay.h"
#include "tests/Net/FakeServer.h"

using namespace RV;

namespace {

// Each seed takes the next six heroes and wraps around at the end of the list: seed 0 has places 0
// to 5, seed 1 has 6 to 11. The spell runs from 1 to 8, so seed 7 gives 8 and seed 8 gives 1
// again.
VersusSetup castFor(int seed) {
    const auto hero = [seed](int slot) { return heroIds()[static_cast<size_t>(seed * 6 + slot) % heroIds().size()]; };
    return {.mode = StageMode::League,
            .first = {hero(0), hero(1), hero(2)},
            .second = {hero(3), hero(4), hero(5)},
            .secondSpell = seed % 8 + 1,
            .seed = seed + 1};
}

/// A league battle against a device that says anything, most of it nearly right.
class OddOpponent : VersusPlay {
 public:
    explicit OddOpponent(int seed) : VersusPlay(castFor(seed)), chance_(static_cast<unsigned>(seed)) {
        // While VersusPlay is being built, virtual calls don't reach the override below, so the
        // opponent's units that are already there are handed to it here.
        for (BlockBase* unit : teams().getTeamInfo(2)->units) onHeroEntered(static_cast<BlockChar&>(*unit));
        link_.connectServer({});
        server_.welcome();
    }

    bool play() {
        server_.openBattle();
        // At 0.1 seconds a step this allows 2000 seconds of play; a battle that is undecided by
        // then counts as stuck.
        for (int step = 0; step < 20000; ++step) {
            if (currentBoard()->logic->checkDefeat()) return true;
            if (!teams().isPlayerTurnNow()) link_.push(anyStep());
            link_.pop();
            pass(0.1f);
            if (!server_.heard("ping").empty()) server_.tell("pong");
        }
        return false;
    }

 private:
    // Only our heroes get an AI. The others wait for steps from the link, which is what the test
    // is about.
    void onHeroEntered(BlockChar& hero) override { hero.team->isPlayer() ? hero.initAsAI() : hero.initAsOther(); }

    // The list must not be empty, as its size is the divisor. The result refers to an element of
    // it, so it lives no longer than the list.
    template <class List>
    auto& any(List& list) {
        return list[chance_() % list.size()];
    }

    /// Has the members of all of them.
    std::string anyStep() {
        // A type that is listed more often is drawn more often: 1 and 2 together fill 8 of the 23
        // places.
        constexpr std::array kTypes{1, 1, 1, 1, 2, 2, 2, 2, 3, 4, 4, 5, 6, 7, 8, 9, 9, 10, 11, 11, 12, 13, 14};
        const Board& board = *currentBoard();
        const Units& theirs = teams().getTeamInfo(2)->units;
        // Prefers the hero whose turn it is, then one of the opponent's; both casts give null for
        // a unit that is no hero. Without a hero on a cell the step starts anywhere on the board.
        const auto* hero = dynamic_cast<const BlockChar*>(board.actingUnit());
        if (!hero && !theirs.empty()) hero = dynamic_cast<const BlockChar*>(any(theirs));
        const BoardCell* start = hero && hero->getCell() ? hero->getCell() : any(board.cells()).get();

        std::vector<JSON::Object> way;
        const BoardCell* end = start;
        // Mostly follows blocks that can be chained, so that many steps are nearly valid. With
        // steps at 0 to 4 the way has at most 5 cells, fewer where a block is missing or has no
        // neighbours to offer. Unless it breaks off, end lies one cell beyond the last one
        // written.
        for (size_t steps = chance_() % 5; end->block && way.size() <= steps;) {
            way.push_back(write<int>(*end));
            const Cells next = end->block->getChainables();
            if (next.empty()) break;
            end = any(next);
        }
        if (hero && !hero->attackBoxMarkers.empty()) end = any(hero->attackBoxMarkers).cell;

        JSON::Object data;
        data("selectedChar", write<int>(*start))("move", way)("value", static_cast<int>(chance_() % 5));
        data("pos", JSON::Object()("x", double{end->position.x})("y", double{end->position.y}));
        // The index changes between whole numbers and decimals, and the attack cell is left out in
        // a third of the steps, so the reader meets unexpected number types and missing members.
        chance_() % 2 ? data("index", write<int>(*end)) : data("index", write<double>(*start));
        if (chance_() % 3) data("attackCell", write<int>(chance_() % 4 ? *end : *start));
        return JSON::Object()("type", any(kTypes))("data", data).text();
    }
    template <class Number>
    static JSON::Object write(const BoardCell& cell) {
        return JSON::Object()("x", Number(cell.x))("y", Number(cell.y));
    }

    // The standard fixes this generator's sequence, so the same seed draws the same numbers
    // everywhere.
    std::mt19937 chance_;
    FakeServer server_;
    NetworkManager& link_ = *NetworkManager::getInstance();
};

/// ODD=200 in the environment plays so many.
TEST(OddOpponent, BringsNoBattleToAStandstill) {
    const char* wanted = std::getenv("ODD");
    const int battles = wanted ? std::atoi(wanted) : 6;
    // The seeds run from 0, so repeating a failure at seed 41 takes ODD=42 or more.
    for (int seed = 0; seed < battles; ++seed) EXPECT_TRUE(OddOpponent(seed).play()) << "seed " << seed;
}

}  // namespace
