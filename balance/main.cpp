/*
 * Picks one of four simulations by the first argument and hands it the remaining arguments as
 * numbers.
 */
#include <cstdlib>
#include <iostream>
#include <string>
#include <vector>

#include "balance/Battles.h"

/// Plays what scripts/balance asks for, and prints a line for each battle.
int main(int count, char** arguments) {
    const std::string kind = count > 1 ? arguments[1] : "";
    std::vector<int> numbers;
    for (int i = 2; i < count; ++i) numbers.push_back(std::atoi(arguments[i]));
    // These minimum counts protect the fixed indices that the functions read unchecked: up to
    // numbers[3] for stages, up to numbers[1] for the others.
    if (numbers.size() > 3 && kind == "stages") return balance::playStages(numbers), 0;
    if (numbers.size() > 2 && kind == "teams") return balance::playTeams(numbers), 0;
    if (numbers.size() > 2 && kind == "league") return balance::playLeague(numbers), 0;
    if (numbers.size() > 2 && kind == "progress") return balance::playProgress(numbers), 0;
    std::cerr << "This belongs to scripts/balance.\n";
    return 1;
}
