/*
 * Plays battles for statistics and prints one line for each. One mode sets two drawn teams against
 * each other, the other sends model players of several kinds against residents of a server world.
 * The seed of a battle also seeds the generator that draws its heroes. Results are read from the
 * shared stage and teams, so they have to be printed before the next battle is set up.
 */
#include <cstdio>
#include <numeric>
#include <random>

#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Block/Heroes.h"
#include "balance/Battles.h"
#include "host/server/Residents.h"
#include "host/server/Season.h"
#include "tests/InGame/ModelPlayer.h"
#include "tests/InGame/VersusPlay.h"

using namespace RV;

namespace balance {

namespace {

// Below 400 trophies the player's heroes are drawn from ids 1 to 8 only.
constexpr int kFirstHeroes = 8;

int allHeroes() {
    return static_cast<int>(HeroKind::all().size());
}

// Shuffles the ids from 1 to known and keeps the first few, so no hero comes twice. The count must
// not exceed known, or resize would fill the rest with id 0.
std::vector<int> drawHeroes(std::mt19937& chance, int known, size_t count) {
    std::vector<int> ids(static_cast<size_t>(known));
    std::iota(ids.begin(), ids.end(), 1);
    std::ranges::shuffle(ids, chance);
    ids.resize(count);
    return ids;
}

int winner() {
    for (const int id : {1, 2}) {
        if (teams().getTeamInfo(id)->hasWon) return id;
    }
    // Neither team has won.
    return 0;
}

bool isDecidedByKills() {
    return std::max(teams().getTeamInfo(1)->killScore, teams().getTeamInfo(2)->killScore) >=
           stage().getBattleHeroCount();
}

VersusSetup againstResident(const server::Json& world, std::mt19937& chance, int trophies, int level, int seed) {
    // With 399 trophies the player gets three of the first eight heroes, with 400 three of all,
    // and from 800 on four of all.
    const size_t count = trophies < 800 ? 3 : 4;
    VersusSetup setup{.first = drawHeroes(chance, trophies < 400 ? kFirstHeroes : allHeroes(), count), .second = {}};
    server::Json me{{"trophy", trophies}, {"guildId", 0}, {"party", server::Json::array()}};
    for (const int id : setup.first) me["party"].push_back({{"id", id}, {"level", level}});
    const server::Json resident = server::residentFor(world, me);
    for (const server::Json& hero : resident["party"]) setup.second.push_back(hero["id"]);
    setup.firstLevel = level;
    // The level of the resident's first hero is taken for the whole side, so the party must not be
    // empty.
    setup.secondLevel = resident["party"][0]["level"];
    setup.secondPower = resident.value("power", 1.0f);
    setup.seed = seed;
    setup.isWatched = false;
    return setup;
}

}  // namespace

void playTeams(const std::vector<int>& numbers) {
    const int battles = numbers[0];
    const auto count = static_cast<size_t>(numbers[1]);
    for (size_t i = 2; i < numbers.size(); ++i) {
        // Each number owns a block of seeds: with 100 battles, number 3 plays seeds 300 to 399.
        // Different numbers therefore never share a seed.
        for (int seed = numbers[i] * battles; seed < (numbers[i] + 1) * battles; ++seed) {
            std::mt19937 chance(static_cast<unsigned>(seed));
            // Both teams come from one draw, which keeps a hero from standing on both sides. It
            // needs at least twice the team size in known heroes.
            const std::vector<int> heroes = drawHeroes(chance, allHeroes(), 2 * count);
            const auto middle = heroes.begin() + numbers[1];
            VersusPlay battle({.first = {heroes.begin(), middle}, .second = {middle, heroes.end()}, .seed = seed});
            battle.play();
            std::printf("%d %d %d", winner(), isDecidedByKills(), stage().turnCount);
            for (const int id : heroes) std::printf(" %d", id);
            std::printf("\n");
        }
    }
}

void playLeague(const std::vector<int>& numbers) {
    engine::Files::main().addSearchPath("Resources");
    const server::Json world = server::newWorld();
    for (size_t i = 2; i < numbers.size(); ++i) {
        const int trophies = numbers[i];
        UserInfo::getInstance()->tier = server::tierClass(server::tierIdOf(trophies));  // the AI thinks by it
        for (const auto kind : {ModelPlayer::Careful, ModelPlayer::Casual, ModelPlayer::Beginner}) {
            for (int seed = numbers[1]; seed < numbers[1] + numbers[0]; ++seed) {
                // Seeded anew for each battle, so at the same trophies all kinds of player get the
                // same drawn heroes.
                std::mt19937 chance(static_cast<unsigned>(seed));
                // Whole numbers, multiplied before the division: 0 trophies give level 1, 1650
                // give 1 + 23100 / 3300 = 8, and 3300 give 15.
                const int level = 1 + 14 * trophies / 3300;
                VersusPlay battle(againstResident(world, chance, trophies, level, seed));
                ModelPlayer player(kind, static_cast<unsigned>(seed));
                currentBoard()->logic->gameBegin();
                while (!battle.isOver) {
                    player.act();
                    battle.pass(0.5f);
                }
                std::printf("%d %d %d %d\n", trophies, kind, winner(), isDecidedByKills());
            }
        }
    }
}

}  // namespace balance
