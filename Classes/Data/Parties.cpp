/*
 * Clears from the stored parties the heroes and spells that the account can't use. The getters and
 * setters used here work on the current party, so tidyParties makes each party current in turn,
 * runs tidyHeroes and tidySpell on it, and puts the player's own choice back at the end.
 */
#include "Classes/Data/Parties.h"

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/SpellInfoList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Util/Lists.h"

namespace RV {

namespace {

bool mayPlay(int heroId) {
    const HeroInfo* hero = HeroInfoList::getInstance()->get(heroId);
    // An id that the hero list doesn't know passes, so no slot is emptied just for want of a
    // record.
    return !hero || hero->owned || hero->inRotation;
}

void tidyHeroes() {
    std::vector<int> party;
    for (int slot = 1; slot <= UserInfo::kPartySlots; ++slot) {
        const int heroId = UserInfo::getCurrentPartySlot(slot);
        // The first of two equal heroes stays: 5, 7, 5 becomes 5, 7, 0.
        if (!mayPlay(heroId) || contains(party, heroId)) UserInfo::setCurrentPartySlot(slot, 0);
        party.push_back(heroId);
    }
}

void tidySpell() {
    const SpellInfo* spell = SpellInfoList::getInstance()->get(UserInfo::getCurrentSpellId());
    // Spell 1 is the one that SpellInfoList starts out as owned.
    if (spell && !spell->owned) UserInfo::setCurrentSpellId(1);
}

}  // namespace

void tidyParties() {
    const int current = UserInfo::getCurrentPartyId();
    for (int party = 1; party <= UserInfo::kPartyCount; ++party) {
        UserInfo::setCurrentPartyId(party);
        tidyHeroes();
        tidySpell();
    }
    UserInfo::setCurrentPartyId(current);
    // Nobody begins with an empty one.
    user().checkAndInitPartyInfo();
}

}  // namespace RV
