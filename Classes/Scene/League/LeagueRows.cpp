/*
 * Drawing helpers shared by the pages of the league: a side of a battle, a rank, the running
 * season, and popups with tabs. They write into nodes that the caller has loaded and find the
 * parts by name, with the side and slot numbers built into the names.
 */
#include "Classes/Scene/League/LeagueRows.h"

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/Scene/Menu/Players.h"
#include "Classes/Util/Phrases.h"

namespace RV {

namespace {

// The spell uses the same name pattern as the heroes, as a fifth place after their four.
constexpr int kSlots = 4, kSpellSlot = 5;

void drawPortrait(Node* row, const std::string& place, int heroId) {
    // The plain portrait is drawn for any id; a hero found in the player's HeroInfoList then gets
    // the thumbnail made from that entry.
    showPortrait(row, place, heroId);
    if (const HeroInfo* known = HeroInfoList::getInstance()->get(heroId))
        setHeroThum(*known, row, place, ThumSize::Middle, true);
}

}  // namespace

void drawSide(Node* row, int side, const UserInfo& player) {
    showGuild(row, format("Text_guild_name_%d", side), side == 1 ? "emblem_001_10" : "emblem_001_10_0", player);
    setTextOfChildNode(row, format("nl_Text_user_level_%d", side), shortLevelText(player.level));
    setTextOfChildNode(row, format("nl_Text_tropy_%d", side), player.trophy);
    for (int slot = 1; slot <= kSlots; ++slot) {
        const std::string place = format("hero_%d_%d", side, slot);
        const std::string level = format("nl_Text_hero_level_%d_%d", side, slot);
        // A party of 3 leaves slot 4 hidden, picture and level alike; heroes beyond the fourth are
        // not shown. The test must come before the party is indexed.
        const bool isFilled = slot <= std::ssize(player.party);
        for (const std::string& part : {place, level}) setChildVisible(row, part, isFilled);
        if (!isFilled) continue;
        const UserInfo::PartyHero& hero = player.party[slot - 1];
        drawPortrait(row, place, hero.heroId);
        setTextOfChildNode(row, level, shortLevelText(hero.level));
    }
    // The id is padded to two digits: spell 7 gives spell_07_m.png.
    setChildTexture(row, format("hero_%d_%d", side, kSpellSlot),
                    format("GUI_resource/thum_spell_middle/spell_%02d_m.png", player.spellId));
    setTextOfChildNode(row, format("nl_Text_hero_level_%d_%d", side, kSpellSlot), shortLevelText(player.spellLevel));
}

void showRank(Node* row, int rank) {
    // All three medals are set each time, so a reused row keeps no old one. From rank 4 on, just
    // the number remains.
    for (int medal = 1; medal <= 3; ++medal) setChildVisible(row, format("icon_rank_%d", medal), medal == rank);
    setTextOfChildNode(row, "nl_Text_rank_num", rank);
}

void showSeason(Node* node) {
    const UserInfo& user = *UserInfo::getInstance();
    // State 0 means a free season: the title changes, and the remaining time is hidden.
    const bool isRunning = user.seasonState != 0;
    const char* key = isRunning ? "SEASON_NUM" : "FREE_SEASON";
    setTextOfChildNode(node, "Text_SEASON_NUM", formatText(localText("Tessel_league_Lang", key), {user.season}));
    setTextWithUI(node, "Text_UNTIL_FINISH\n", "Tessel_league_Lang", "UNTIL_FINISH");
    setTextOfChildNode(node, "Text_TIMER_D_H_M", user.getSeasonOverTime());
    for (const char* time : {"Text_UNTIL_FINISH\n", "Text_TIMER_D_H_M"}) setChildVisible(node, time, isRunning);
}

Node* openTab(MainMenuScene& screen, const std::string& layout, const std::string& page, Callback onClose) {
    // Closes every open popup, not just a former tab, so that tabs replace each other instead of
    // piling up.
    openPopups().clear();
    return screen.openPopup(
        {.layout = "Layer/" + layout + ".csb", .name = page, .close = "Button_close", .onClose = std::move(onClose)});
}

}  // namespace RV
