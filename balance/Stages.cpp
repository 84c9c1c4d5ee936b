/*
 * Lets model players try stages and prints one line for each try. The player's party is counted
 * before and after, and the differences show what the stage cost in heroes and health.
 */
#include <cstdio>

#include "Classes/Scene/Battle/StageScore.h"
#include "balance/Battles.h"
#include "tests/InGame/StagePlayer.h"

using namespace RV;

namespace balance {

namespace {

struct Party {
    int heroes = 0, hp = 0;
};
Party partyNow() {
    Party party;
    for (const BlockBase* unit : teams().getPlayerTeamUnits()) {
        // Fallen heroes may still be listed among the units, so they are left out here and show up
        // as losses.
        if (!unit->isHero() || unit->hp <= 0) continue;
        ++party.heroes;
        party.hp += unit->hp;
    }
    return party;
}

void playStage(int id, ModelPlayer::Kind kind, int seed, bool isEndless) {
    StagePlayer player(format("stage/stage%03d.json", id), seed, kind);
    player.isEndless = isEndless;
    const Party before = partyNow();
    const bool isWon = player.play() && player.seen().ends_with("won ");
    const Party after = partyNow();
    // The health lost is a percentage in whole numbers: from 300 down to 75 it is 100 - 25 = 75.
    // The party must start with some health, as it is the divisor.
    std::printf("%d %d %d %d %d %d %d %d %.0f\n", id, kind, isWon, stage().turnLimit - stage().turnCount, finalScore(),
                starsOf(finalScore()), before.heroes - after.heroes, 100 - 100 * after.hp / before.hp,
                player.longestWait);
}

}  // namespace

void playStages(const std::vector<int>& numbers) {
    const int tries = numbers[0], firstSeed = numbers[1], firstPlayer = numbers[3];
    const bool isEndless = numbers[2] != 0;
    for (size_t i = 4; i < numbers.size(); ++i) {
        // Plays the given kind and all after it up to Beginner.
        for (int kind = firstPlayer; kind <= ModelPlayer::Beginner; ++kind) {
            for (int seed = firstSeed; seed < firstSeed + tries; ++seed)
                playStage(numbers[i], static_cast<ModelPlayer::Kind>(kind), seed, isEndless);
        }
    }
}

}  // namespace balance
