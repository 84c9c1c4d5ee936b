#pragma once

#include <vector>

namespace balance {

/// Tries, the first seed, whether turns never run out (1), the first model player (those after them play, too), and the
/// stages. Prints: stage, player, won, turns taken, score, stars, heroes fallen, hit points lost in per cent, seconds
/// of the foes' longest turn.
void playStages(const std::vector<int>& numbers);
/// Battles in a bundle, heroes a side, and the bundles. The AI leads both sides, of heroes drawn from all. Prints: the
/// side that won, whether by kills, rounds, the heroes of both.
void playTeams(const std::vector<int>& numbers);
/// Tries, the first seed, and the trophies of players who meet the opponents of our server. Prints: trophies, player,
/// the side that won, whether by kills.
void playLeague(const std::vector<int>& numbers);
/// Minutes an evening, the days, and an entry for each player. Prints for every day: heroes, epic ones, gold, gems, the
/// best hero's level, the player's level, trophies, heroes whose next level only lacks gold, and minutes so far without
/// anything to play.
void playProgress(const std::vector<int>& numbers);

}  // namespace balance
