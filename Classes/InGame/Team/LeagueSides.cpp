/*
 * Fills the two sides of a league battle with profile, heroes and spell, and decides who leads
 * each side. setUpTraining ties it together: it creates the sides, fills the player's from the
 * account, then draws opponents to match the number and mean level of the heroes that were
 * actually admitted. The sides live in TeamManager and are changed in place.
 */
#include "Classes/InGame/Team/LeagueSides.h"

#include <algorithm>
#include <cmath>

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/SpellInfoList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/kxMath.h"

namespace RV {

namespace {

std::shared_ptr<HeroInfo> makeHero(int heroId, int level) {
    auto hero = std::make_shared<HeroInfo>();
    hero->heroId = heroId;
    hero->level = level;
    hero->owned = hero->unlocked = true;
    return hero;
}

/// Every hero that the account knows. Without one, all that there are.
std::vector<int> knownHeroes() {
    std::vector<int> ids;
    for (const HeroInfo& hero : HeroInfoList::getInstance()->heroes) ids.push_back(hero.heroId);
    // The table size is used only when the account lists no heroes, and it counts on hero ids
    // running from 1 without gaps.
    const int all = ids.empty() ? JsonTable::getInstance()->getTableSize("Hero") : 0;
    for (int id = 1; id <= all; ++id) ids.push_back(id);
    return ids;
}

Party ownHeroes(const std::vector<int>& ids) {
    Party party;
    for (const int id : ids) {
        const HeroInfo* hero = HeroInfoList::getInstance()->get(id);
        // A copy, so changes to a hero in battle do not reach the account's list. An id that the
        // account lacks becomes a hero of level 1.
        party.push_back(hero ? std::make_shared<HeroInfo>(*hero) : makeHero(id, 1));
    }
    return party;
}

int meanLevel(const Party& party) {
    float sum = 0;
    for (const auto& hero : party) sum += static_cast<float>(hero->level);
    // Rounded to the nearest level: 3 and 4 give 3.5, hence 4. An empty party gives 1 and avoids
    // dividing by zero.
    return party.empty() ? 1 : static_cast<int>(std::lround(sum / static_cast<float>(party.size())));
}

/// Heroes that the player could have met by now, each of another class.
Party drawOpponents(size_t count, int level) {
    // At least 1, so that a player of tier 0 still meets heroes of tier 1.
    const int tier = std::max(1, UserInfo::getInstance()->tier);
    std::vector<int> candidates = knownHeroes();
    std::erase_if(candidates, [tier](int id) { return Row("Hero", id).i("TIER") > tier; });
    std::vector<int> classes;
    Party party;
    // The party stays shorter than count if the candidates run out before enough different classes
    // are found.
    while (party.size() < count && !candidates.empty()) {
        const int id = random_slice(candidates), classType = HeroInfo::getClassType(id);
        if (contains(classes, classType)) continue;
        classes.push_back(classType);
        party.push_back(makeHero(id, level));
    }
    return party;
}

}  // namespace

// The order of the tests matters: in a replay even the player's own side is led by Other. With
// aiPlaysBoth the player's side goes on to the last line, where a PVP side counts as AI only if it
// uses AI emoticons.
BlockController leaderOf(const TeamInfo& side) {
    if (stage().isReplay()) return BlockController::Other;
    if (side.isPlayer() && !stage().aiPlaysBoth) return BlockController::User;
    return stage().isPVPMode() && !side.useAIEmoticons ? BlockController::Other : BlockController::AI;
}

void setProfile(TeamInfo& side, const UserInfo& player) {
    side.nick = player.nick;
    side.level = player.level;
    side.emblem = player.emblem;
    side.trophy = player.trophy;
    side.guildId = player.guildId;
    side.guildName = player.guildName;
    side.tier = player.tier;
    side.tierId = player.tierId;
}

// heroInfos keeps everyone admitted, bench included. If the battle takes 5 heroes and the field 3,
// a party of 6 is cut to 5 and the last two are also listed in benchHeroInfos, sharing the same
// HeroInfo objects. The bench is copied before the party is moved away.
void fillSide(TeamInfo& side, Party party) {
    const auto count = static_cast<size_t>(stage().getBattleHeroCount());
    const auto onField = static_cast<size_t>(stage().getBattleFieldHeroCount());
    if (party.size() > count) party.resize(count);
    if (party.size() > onField) side.benchHeroInfos.assign(party.begin() + static_cast<long>(onField), party.end());
    side.heroInfos = std::move(party);
}

void giveSpell(TeamInfo& side, const SpellInfo& spell) {
    side.spell = Spell::create(spell.spellId);
    if (!side.spell) return;
    // The spell points back at its side, so the side must stay at this address while the spell is
    // in use.
    side.spell->teamInfo = &side;
    side.spell->spellInfo = spell;
}

void setUpTraining(const std::vector<int>& party) {
    teams().init(2);
    teams().blueSide = 0;
    teams().playerTeamId = 1;
    // Taken after init, which replaces the list of sides. Another init would leave both references
    // dangling.
    TeamInfo &ours = *teams().getTeamInfo(1), &theirs = *teams().getTeamInfo(2);

    setProfile(ours, *UserInfo::getInstance());
    fillSide(ours, ownHeroes(party));

    theirs.nick = "AI";
    // Has to follow fillSide for our side: the trimmed party sets both the number and the level of
    // the opponents.
    fillSide(theirs, drawOpponents(ours.heroInfos.size(), meanLevel(ours.heroInfos)));
    const SpellInfo* spell = SpellInfoList::getInstance()->get(UserInfo::getCurrentSpellId());
    // The AI's spell is drawn at random but takes the level of the player's current spell, or 1
    // without one.
    giveSpell(theirs, {.spellId = random(1, 8), .level = spell ? spell->level : 1});
    theirs.aiSpellTurn = random(2, 4);
    if (stage().aiPlaysBoth) ours.aiSpellTurn = random(2, 4);
}

}  // namespace RV
