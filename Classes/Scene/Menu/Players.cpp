/*
 * Fills a profile page from one UserInfo. showProfile writes the fixed labels, then portrait,
 * guild and tier, then the values by node name, and leaves the league heroes to drawParty. Node
 * names must match the layout to the letter, including the line breaks at the end of some.
 */
#include "Classes/Scene/Menu/Players.h"

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/Util/Phrases.h"

namespace RV {

namespace {

// Slots count from 1 in the layout and from 0 in `party`. With two heroes, slot 3 fails the size
// test before `party[2]` is read, and its level and portrait are hidden.
void drawParty(Node* page, const std::vector<UserInfo::PartyHero>& party) {
    for (int slot = 1; slot <= UserInfo::kPartySlots; ++slot) {
        const bool isFilled = slot <= std::ssize(party) && party[slot - 1].heroId > 0;
        const std::string level = format("nl_Text_hero_level_%d", slot), portrait = format("hero_001_%d", slot);
        for (const std::string& part : {level, portrait}) setChildVisible(page, part, isFilled);
        if (!isFilled) continue;
        const UserInfo::PartyHero& entry = party[slot - 1];
        setTextOfChildNode(page, level, shortLevelText(entry.level));
        // A hero without a record still shows its level; the portrait then keeps the picture it
        // had.
        if (const HeroInfo* hero = HeroInfoList::getInstance()->get(entry.heroId))
            setHeroThum(*hero, page, portrait, ThumSize::Large, true);
    }
}

}  // namespace

void showProfile(Node* page, const UserInfo& player) {
    setLabels(page, "Setting_Lang",
              {{"Text_USER_INFO_TITLE", "USER_INFO_TITLE", 427},
               {"Text_TESSEL_LEAGUE_TEAM", "TESSEL_LEAGUE_TEAM"},
               {"Text_RECORD", "INFO_RECORD"},
               {"Text_INFO_HERO\n", "INFO_HERO"},
               {"f_Text_INFO_TESSEL_WIN\n", "INFO_TESSEL_WIN"},
               {"f_Text_INFO_BEST_TROPHY", "INFO_BEST_TROPHY"},
               {"f_Text_INFO_BEST_TIER\n", "INFO_BEST_TIER"},
               {"f_Text_INFO_LAST_TIER\n", "INFO_LAST_TIER"}});
    // The layout's friend nodes serve for spells: this label and `nl_Text_friend_num` below, which
    // takes `spellCount`.
    setTextWithUI(page, "f_Text_INFO_FRIEND\n", "Common_Lang", "SPELL");
    showPortrait(page, "hero_001_m", player.profileThum);
    showGuild(page, "f_Text_guild_name", "emblem_001", player);
    // The icon goes by `tier`, while the tier names below are looked up by `tierId`. The two are
    // separate fields and not interchangeable.
    setChildTexture(page, "tier_icon_bronze_1", tierPicture(player.tier));
    const std::pair<const char*, std::string> values[] = {
        {"nl_Text_user_level", shortLevelText(player.level)},
        {"Text_user_nick", player.nick},
        {"nl_Text_tropy_num", std::to_string(player.trophy)},
        {"Text_GET_TIER", UserInfo::getTierNameFromTierId(player.tierId)},
        {"nl_Text_hero_num", std::to_string(player.heroCount)},
        {"nl_Text_friend_num", std::to_string(player.spellCount)},
        {"nl_Text_tessel_win_num", std::to_string(player.win)},
        {"nl_Text_best_trophy", std::to_string(player.bestTrophy)},
        {"Text_best_tier", UserInfo::getTierNameFromTierId(player.bestTierId)},
        {"Text_last_tier", UserInfo::getTierNameFromTierId(player.prevTierId)},
    };
    for (const auto& [label, value] : values) setTextOfChildNode(page, label, value);
    drawParty(page, player.party);
}

}  // namespace RV
