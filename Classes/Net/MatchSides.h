#pragma once

#include "Classes/InGame/Team/LeagueSides.h"
#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/JsonObject.h"

/// The sides of a league battle, as messages and records tell who plays them and with what.
namespace RV {

JSON::Object writeHero(const HeroInfo& hero);
/// Their runes count from the first slot on. Empty when there is no array of that name.
Party readParty(const JSON::Value& from, const char* name);

/// Both are empty at first. The first one is blue.
void takeSides(bool isBlue);
/// Who plays it, their heroes and their spell. The size of the battle is to be chosen before.
void setUpSide(TeamInfo& side, const JSON::Value& player, Party party);

/// Lays out the league's map for two sides that stand ready, and loads the battle.
void startLeagueStage();

}  // namespace RV
