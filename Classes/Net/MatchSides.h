#pragma once

#include "Classes/InGame/Team/LeagueSides.h"
#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/JsonObject.h"

/// The sides of a league battle, as messages and records tell who plays them and with what.
namespace RV {

JSON::Object writeHero(const HeroInfo& hero);
/// Their runes count from the first slot on.
Party readParty(const JSON::Value& heroes);
void setProfile(TeamInfo& side, const JSON::Value& player);

/// Lays out the league's map for two sides that stand ready, and loads the battle.
void startLeagueStage();

}  // namespace RV
