#pragma once

#include "host/server/Call.h"

/// Tiers and seasons of the league.
namespace server {

struct Tier {
    int trophies;
    int winGold;  // for each win
    int firstGems, seasonGems;
};
/// By tier id: 1 without a tier, 2 to 19 from bronze 3 to champion 1. Higher ones give the highest.
const Tier& tier(int tierId);
int tierIdOf(int trophies);
/// 0 without a tier, 1 bronze to 6 champion.
int tierClass(int tierId);
int division(int tierId);
/// From the gold league on, a side has four heroes instead of three.
bool needsFour(int tierId);

Json seasonInfo();
/// Closes the season for everybody once its time is over.
void turnSeason(Json& world);

}  // namespace server
