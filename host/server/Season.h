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
using RV::tierClass, RV::division;

Json seasonInfo();
/// Closes the season for everybody once its time is over.
void turnSeason(Json& world);

}  // namespace server
