/*
 * Shows the pages about one hero and the actions on them. Each page is opened by openHeroPage,
 * which names the popup, binds the tabs and writes level and name, and is then filled by its own
 * function. On the info page the hero is locked, unlocked or owned; this decides the layout and
 * whether the upgrade or the offer to buy is drawn, so the two choices must agree. Button
 * callbacks keep the hero's id or copied values and not the record, which may have changed by the
 * time of a tap.
 */
#include "Classes/Scene/Heroes/HeroInfoPage.h"

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Heroes/HeroCard.h"
#include "Classes/Scene/Heroes/HeroRunes.h"
#include "Classes/Scene/Heroes/HeroUpgrade.h"
#include "Classes/Scene/Menu/Price.h"
#include "Classes/Scene/Reward/ShowParts.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"
#include "Classes/Util/UIPopups.h"

namespace RV {

namespace {

const Path kUpgradeText = "f_Text_UPGRADE\n";

// --- what a hero can do ---

void showStat(Node* page, const std::string& place, const std::string& value, int runes = 0) {
    // The bonus has a label of its own, named like the value's with "_up" added: Text_hp_num goes
    // with Text_hp_num_up. Values without a bonus from runes use the default 0, which hides that
    // label.
    setTextOfChildNode(page, place, value);
    const std::string bonus = place + "_up";
    if (runes < 1) {
        hideChildNode(page, bonus);
    } else if (const Label* text = setTextOfChildNode(page, bonus, runes)) {
        // Placed after the number has been set, as the left edge of the text can move with its
        // width. The arrow stands there at the text's own depth, and it is left out when the
        // layout has no such label.
        addSprite(page, "GUI_resource/icon_etc/arrow_stat_up.png", getPos(text, Spot::Left), text->z(), Align::Right);
    }
}

std::string percent(float part) {
    // Takes a fraction, so 0.125 gives "12.5%". The doubled sign in the format prints a single
    // one.
    return format("%.1f%%", part * 100);
}

void showStats(Node* page, const HeroInfo& hero) {
    setLabels(page, "Hero_common_Lang",
              {{"Text_COMBO_TYPE\n", "COMBO_TYPE"},
               {"Text_ATK_TYPE", "ATK_TYPE"},
               {"Text_ATK_POINT\n", "ATK_POINT"},
               {"Text_HEALTH_POINT\n", "HEALTH_POINT"},
               {"Text_SK_ATK_POINT\n", "SK_ATK_POINT"},
               {"Text_S_GUAGE\n", "S_GUAGE"},
               {"Text_COMBO_ATK_POINT\n", "COMBO_ATK_POINT"},
               {"Text_BLOCK_ATK_POINT\n", "BLOCK_ATK_POINT"},
               {"Text_MULTI_SHOT_POINT\n", "MULTI_SHOT_POINT"},
               {"Text_HEAL_POINT\n", "HP_BY_PORTION"},
               {"Text_TURN_SP_POINT\n", "SK_POINT_BY_TURN"},
               {"Text_BLOCK_SP_POINT\n", "SK_POINT_BY_BLOCK"}});
    // Only the two skill gauge figures come straight from the table; the other numbers are taken
    // from the hero's record.
    const Row row("Hero", hero.heroId);
    showStat(page, "Text_atk_point_num", std::to_string(hero.getAtk()), hero.atkBonus);
    showStat(page, "Text_hp_num", std::to_string(hero.getHp()), hero.hpBonus);
    showStat(page, "Text_sk_atk_num", std::to_string(hero.getSkAtk()), hero.skAtkBonus);
    showStat(page, "Text_combo_atk_num", std::to_string(hero.getAtkCombo()), hero.comboAtkBonus);
    showStat(page, "Text_block_atk_num", std::to_string(hero.getAtkBlock()));
    showStat(page, "Text_multi_num", percent(hero.getAtkMulti()));
    showStat(page, "Text_heal_num", percent(hero.potionBonus));
    showStat(page, "Text_sk_guage_num", std::to_string(row.i("SK_GUAGE")));
    showStat(page, "Text_super_sk_guage", format("(%d)", row.i("SUPER_SK_GUAGE")));
    showStat(page, "Text_turn_sp_num", std::to_string(hero.getTurnGetGauge()), hero.turnGaugeBonus);
    showStat(page, "Text_block_sp_num", std::to_string(hero.getBlockGetGauge()));
}

void showFigure(Node* page, const HeroInfo& hero, int skin) {
    // The first skin has no number in its file name: hero 7 gives hero_007_a.png with skin 1 and
    // hero_007_2_a.png with skin 2.
    const std::string look = skin == 1 ? "" : format("_%d", skin);
    setChildTexture(page, "hero_001_a_4",
                    format("GUI_resource/thum_hero_all/hero_%03d%s_a.png", hero.heroId, look.c_str()));
    showHeroClass(page, "class_1_1", hero.heroId);
    setTextOfChildNode(page, "Text_HERO_CLASS", hero.getClassName());
    setChildTexture(page, "sk_001_5", format("GUI_resource/thum_hero_sk/sk_%03d.png", hero.heroId));
}

std::string skillName(const HeroInfo& hero) {
    return localText("Hero_sk_name_Lang", format("SK_NAME_HERO_%d", hero.heroId));
}

// --- what can be done for them ---

void showHighestLevel(Node* page) {
    // There is no next level, so prices, pieces, effects and the button all go, and one text takes
    // their place. A part added to the upgrade in the layout has to be added here as well.
    for (const char* part : {"icon_gold_s_1", "Text_upgrage_price", "Text_upgrage_price_1", "icon_gold_s_2",
                             "Text_upgrage_price_2", "icon_mushroom_s_2", "num_box_change_tier_1_30_0",
                             "num_box_change_tier_1_30", "Button_upgrade", "FileNode_1", "FileNode_2", "Piece_gauge"})
        hideChildNode(page, part);
    hideChildNode(page, kUpgradeText);
    setTextOfChildNode(page, "Text_UPGRADE_MAX", UISupport::errorText(Refusal::HighestLevel));
}

void showUpgrade(MainMenuScene& screen, Node* page, const HeroInfo& hero) {
    // Has to come first, because the prices and pieces below are those of a next level.
    if (hero.isMaxLevel()) return showHighestLevel(page);
    hideChildNode(page, "Text_UPGRADE_MAX");
    UISupport::setPieceGauge(page, "Piece_gauge", hero.curPiece, hero.neededPiece, false);
    setTextWithUI(page, kUpgradeText, "Hero_common_Lang", "UPGRADE");
    setCallbackOfUIButton(page, "Button_upgrade", [&screen, id = hero.heroId] { showHeroUpgradePopup(screen, id); });
    checkPrice(screen, page, {"icon_gold_s_1", "Text_upgrage_price_1", "Button_upgrade"}, Good::Gold, hero.lvupGold);
    playChildCSNode(page, "FileNode_1", "Node/fx_upgrade_1.csb", true);
    playChildCSNode(page, "FileNode_2", "Node/fx_upgrade_2.csb", true);
    // From here on pieces are missing, as with 3 of 5. This comes after the price check, so the
    // button ends up disabled even when there is gold enough.
    if (hero.curPiece >= hero.neededPiece) return;
    setChildDisabled(page, "Button_upgrade");
    hideChildNode(page, "FileNode_2");
    if (auto* text = find<Label>(page, kUpgradeText)) {
        // The style is a copy, so the changes take effect only when it is set again. The grey
        // outline without a shadow matches the disabled button.
        TextStyle style = text->style();
        style.outline = {{51, 51, 51}, 2};
        style.shadow.reset();
        text->setStyle(style);
    }
}

void buyHero(MainMenuScene& screen, int heroId, bool isUnlocked) {
    // Both requests have the same form, so only the choice differs. The flag is the one the offer
    // was drawn with, which keeps the request in line with the price the player saw.
    const auto& request = isUnlocked ? Http::Req::Heroes::buyByUnlock : Http::Req::Heroes::buyByCash;
    request(heroId, screen.then([&screen] { screen.goRewardScene(); }));
}

/// Once the player has reached what the hero asks for they are cheaper.
void showOffer(MainMenuScene& screen, Node* page, const HeroInfo& hero) {
    // The option type of heroes that have no condition to reach. Their button says plainly that
    // the hero is bought, not that they are bought by unlocking.
    constexpr int kNothingAsked = 5;
    setLabels(page, "Hero_common_Lang",
              {{"Text_BUY_HERO", "BUY_HERO"},
               {"f_Text_UNLOCK_BUY\n", hero.getOptionType1() == kNothingAsked ? "BUY_HERO" : "UNLOCK_BUY"},
               {"Text_OPTION_UNLOCK\n", "OPTION_UNLOCK"},
               {"Text_get_tier", "HERO_CAN_GET__TIER"}});
    setChildTexture(page, "tier_icon_2_4", tierPicture(hero.getUnlockTier()));
    setTextOfChildNode(page, "Text_UNLOCK", hero.getOptionDesc1());
    setTextOfChildNode(page, "nl_Text_count", format("%d / %d", hero.getOptionValue1(), hero.getOptionValueMax1()));

    const bool isUnlocked = hero.isUnlocked();
    const int resource = hero.getCostType(), price = hero.getCost();
    // The button's name differs between the layouts for locked and unlocked heroes, so this must
    // follow the same test by which showHeroInfo picks the layout.
    const std::string button = isUnlocked ? "Button_buy" : "Button_unlock_buy";
    // Everything is captured by value except the screen, as the confirmation comes after this
    // function has returned. The first tap only opens the buy popup; the request goes out from
    // there.
    setCallbackOfUIButton(page, button, [=, &screen, id = hero.heroId, name = hero.getName()] {
        Node* popup = showBuyPopup(screen, name, resource, price, [=, &screen] { buyHero(screen, id, isUnlocked); });
        // The buy popup is shared, so the hero's portrait is put on its picture node, whatever
        // that node is called.
        setChildTexture(popup, "rune_1_1", heroPicture(id, ThumSize::Large));
    });
    checkPrice(screen, page, {"icon_gold_s_1", "nl_Text_price", button}, resource, price);
}

void showHeroYoutubeVideo(MainMenuScene& screen, int heroId) {
    Node* popup = screen.openPopup({.layout = "Layer/s_pop_confirm_2.csb", .name = "YoutubePopup"});
    setTextWithUI(popup, "Text_pop_message", "Popup_Lang", "POP_GO_YOUTUBE_1");
    setLabels(popup, "Common_Lang", {{"f_Text_OK", "OK"}, {"f_Text_CANCEL", "CANCEL"}});
    // The address is looked up at the tap, under a key with three digits: hero 7 reads the row
    // HERO_007.
    bind(popup, {{"Button_ok", [=] { openUrl(Row("Youtube_link", format("HERO_%03d", heroId)).s("URL")); }}});
}

}  // namespace

Node* openHeroPage(MainMenuScene& screen, const HeroInfo& hero, const std::string& layout, bool quiet) {
    // All pages use the same popup name. A quiet opening leaves out both the animation and the
    // sound.
    Node* page = screen.openPopup(
        {.layout = layout, .name = "HeroInfo", .close = "Button_close", .popIn = !quiet, .sound = !quiet});
    setLabels(
        page, "Hero_common_Lang",
        {{"f_Text_INFO_TAB\n", "INFO_TAB"}, {"f_Text_DETAIL_TAB\n", "DETAIL_TAB"}, {"f_Text_RUNE_TAB\n", "RUNE_INFO"}});
    // The tabs open the pages by id, so each tap looks the hero up afresh and shows the current
    // level and ownership.
    bindPresent(page, {{"Button_tab_info", [&screen, id = hero.heroId] { showHeroInfo(screen, id); }},
                       {"Button_tab_detail", [&screen, id = hero.heroId] { showHeroInfoStory(screen, id); }},
                       {"Button_tab_rune", [&screen, id = hero.heroId] { showHeroRunePopup(screen, id); }}});
    // Runes are for owned heroes only, so the tab and its label are hidden together for the
    // others.
    for (const char* part : {"Button_tab_rune", "f_Text_RUNE_TAB\n"}) setChildVisible(page, part, hero.owned);
    setTextOfChildNode(page, "Text_LEVEL_NUM", shortLevelText(hero.level));
    setTextOfChildNode(page, "Text_HERO_NAME", hero.getName());
    return page;
}

void showHeroInfo(MainMenuScene& screen, int heroId, bool quiet) {
    const HeroInfo* hero = HeroInfoList::getInstance()->get(heroId);
    // An id that isn't in the list opens nothing.
    if (!hero) return;
    // Ownership is tested first, so an owned hero gets the normal layout whatever isUnlocked says.
    // Only for the others does it matter whether the condition has been reached.
    Node* page = openHeroPage(screen, *hero,
                              hero->owned          ? "Layer/pop_hero_info_normal_new.csb"
                              : hero->isUnlocked() ? "Layer/pop_hero_info_not_owned_new.csb"
                                                   : "Layer/pop_hero_info_lock.csb",
                              quiet);
    bind(page, {{"Button_youtube", [&screen, heroId] { showHeroYoutubeVideo(screen, heroId); }}});
    // This page shows the first skin in every case, while the story page shows the one in the
    // hero's skinId.
    showFigure(page, *hero, 1);
    setTextOfChildNode(page, "Text_DSC_HERO", hero->getDesc());
    setTextOfChildNode(page, "Text_SK_NAME_HERO", skillName(*hero));
    setChildTexture(page, "class_atk_01", format("GUI_resource/icon_hero_class/class_atk_%02d.png", hero->classType));
    setChildTexture(page, "stat_icon_combo_1_23",
                    format("GUI_resource/icon_hero_stat/stat_icon_combo_%d.png", hero->getComboType()));
    showGrade(page, hero->getGrade(), hero->getGradeName());
    showStats(page, *hero);
    // Must go with the layout chosen above, since the upgrade and the offer look for different
    // nodes.
    hero->owned ? showUpgrade(screen, page, *hero) : showOffer(screen, page, *hero);
}

void showHeroInfoStory(MainMenuScene& screen, int heroId) {
    const HeroInfo* hero = HeroInfoList::getInstance()->get(heroId);
    if (!hero) return;
    // One layout serves locked, unlocked and owned heroes alike, as nothing can be bought or
    // upgraded here.
    Node* page = openHeroPage(screen, *hero, "Layer/pop_hero_info_story.csb");
    for (const char* part : {"Button_change_skin", "Text_SKIN_CHANGE"}) hideChildNode(page, part);
    showFigure(page, *hero, hero->skinId);
    setTextWithUI(page, "Text_STORY", "Hero_common_Lang", "STORY");
    setTextWithUI(page, "Text_DSC_HERO_STORY", "Hero_story_Lang", format("STORY_HERO_%d", heroId));
    // The skill and the passive each have a scroll view, so their texts are reached by a path
    // through it and not by name alone.
    setTextOfChildNode(page, {"ScrollView_1", "Text_SK_NAME_HERO"}, skillName(*hero));
    showDescription(page, {"ScrollView_1", "Text_DSC_HERO_SK"}, hero->getSkDesc());
    setTextWithUI(page, {"ScrollView_1_0", "Text_SK_NAME_PASSIVE"}, "Hero_common_Lang", "SK_NAME_PASSIVE");
    showDescription(page, {"ScrollView_1_0", "Text_DSC_HERO_PASSIVE"}, hero->getPassive1Desc());
}

}  // namespace RV
