/*
 * Turns heroes into JSON and back, and prepares the two sides of a league battle. The order
 * matters: takeSides starts both teams afresh, setUpSide then fills one with its profile, heroes
 * and spell, and startLeagueStage loads the map once both stand ready.
 */
#include "Classes/Net/MatchSides.h"

#include <algorithm>

#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Net/Server.h"

namespace RV {

namespace {

// Pairs a JSON name with the slots it fills. readHero and writeHero walk the same table, so the
// two directions cannot drift apart.
struct RuneKind {
    const char* name;
    HeroInfo::RuneSlots HeroInfo::*slots;
};
constexpr RuneKind kRuneKinds[] = {
    {"atk_rune", &HeroInfo::atkRunes}, {"hp_rune", &HeroInfo::hpRunes}, {"sk_rune", &HeroInfo::skRunes}};

std::shared_ptr<HeroInfo> readHero(const JSON::Value& entry) {
    auto hero = std::make_shared<HeroInfo>();
    Fields(entry)("id", hero->heroId, 1)("level", hero->level, 1)("skin", hero->skinId, 1);
    hero->owned = hero->unlocked = true;
    for (const auto& [name, slots] : kRuneKinds) {
        auto slot = (*hero.*slots).begin();
        for (const JSON::Value& rune : JSON::elements(entry, name)) {
            // Runes beyond the last slot are dropped. One that is no integer still uses up its
            // slot, so 11, null, 13 becomes 11, empty, 13.
            if (slot == (*hero.*slots).end()) break;
            (slot++)->itemId = rune.IsInt() ? rune.GetInt() : RuneInfo::kEmpty;
        }
    }
    hero->updateRuneStatus();
    return hero;
}

}  // namespace

JSON::Object writeHero(const HeroInfo& hero) {
    JSON::Object entry;
    entry("id", hero.heroId)("level", hero.level)("skin", hero.skinId);
    for (const auto& [name, slots] : kRuneKinds) {
        std::vector<int> runes;
        // Empty slots are written too, since a rune's place in the array is its slot.
        for (const RuneInfo& rune : hero.*slots) runes.push_back(std::max(rune.itemId, RuneInfo::kEmpty));
        entry(name, runes);
    }
    return entry;
}

Party readParty(const JSON::Value& from, const char* name) {
    Party party;
    for (const JSON::Value& entry : JSON::elements(from, name)) party.push_back(readHero(entry));
    return party;
}

void takeSides(bool isBlue) {
    teams().init(2);
    // Team ids count from 1 and blueSide from 0: blue gets 1 and 0, the other colour 2 and 1.
    teams().playerTeamId = isBlue ? 1 : 2;
    teams().blueSide = isBlue ? 0 : 1;
}

void setUpSide(TeamInfo& side, const JSON::Value& player, Party party) {
    fillSide(side, std::move(party));
    Fields read(player);
    read("nick", side.nick)("level", side.level)("emblem", side.emblem)("trophy", side.trophy);
    read("guildId", side.guildId)("guildName", side.guildName)("tier", side.tier)("tierId", side.tierId);
    if (const JSON::Value* spell = JSON::find(player, "spell")) {
        giveSpell(side, {.spellId = JSON::getInt(*spell, "id"), .level = JSON::getInt(*spell, "level")});
    }
}

void startLeagueStage() {
    stage().stageId = 1;
    stage().load(stage().getBattleMapName());
    ServerScreens::battleLoading();
}

}  // namespace RV
