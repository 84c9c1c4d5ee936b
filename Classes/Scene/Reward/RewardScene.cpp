/*
 * Shows one entry of RewardQueue per scene. init takes the front entry out of the queue and
 * showEntry picks the page for its type; the pages share openPage and the helpers for title,
 * emblem, grade and pieces. Once the scene is shown, awaitTouch waits a moment and then listens
 * for a tap, which goOn answers with a new RewardScene while entries remain and with onBackBtn
 * after the last. `page_` stays null if there was nothing to show.
 */
#include "Classes/Scene/Reward/RewardScene.h"

#include <algorithm>
#include <utility>

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/Data/RuneInfo.h"
#include "Classes/Data/SpellInfoList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Native.h"
#include "Classes/Scene/Reward/ShowParts.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"

namespace RV {

namespace {

struct Resource {
    int type;
    const char *key, *picture;
};
// A type without a row here still gets a page with its amount, but the name and the picture stay
// as the layout has them.
constexpr Resource kResources[]{
    {Good::Exp, "RESOURCE_1_EXP", "icon_exp_l"},        {Good::Gold, "RESOURCE_2_GOLD", "icon_gold_l"},
    {Good::Gems, "RESOURCE_3_GEM", "icon_gem_l"},       {Good::Mushrooms, "RESOURCE_4_MUSHROOM", "icon_mushroom"},
    {Good::Hearts, "RESOURCE_5_HEART", "icon_heart_l"}, {Good::Keys, "RESOURCE_8_TESSEL_KEY", "icon_sword_l"},
};

/// By what the rune raises. The layout shows the attack.
constexpr const char* kStatIcons[]{"", "", "combo_atk", "hp", "portion", "sk", "turn_sk"};

/// Heroes and spells that the player has no record of yet come with what the first training gives.
HeroInfo heroOf(int heroId) {
    // A copy, so the page can treat known and made-up heroes alike.
    if (const HeroInfo* known = HeroInfoList::getInstance()->get(heroId)) return *known;
    HeroInfo hero;
    hero.heroId = heroId;
    hero.curPiece = 5;
    hero.neededPiece = 2;
    return hero;
}

SpellInfo spellOf(int spellId) {
    if (const SpellInfo* known = SpellInfoList::getInstance()->get(spellId)) return *known;
    return {.spellId = spellId};
}

/// Some thirty steps. Heroes with few pieces to go take smaller ones.
template <class Record>
PieceCount gainOf(const Record& record, bool isLimited) {
    // A gain of 60 gives steps of 2. A limited gain of 90 with 2 needed would step by 3 and skip
    // past the whole gauge at once, so it steps by 1, half of what is needed. With 0 needed that
    // half would be 0 and nothing would run, hence the test for it.
    const int gained = record.curPiece - record.prevPiece, needed = record.neededPiece;
    const float step = static_cast<float>(gained) / 30, most = static_cast<float>(needed);
    return {record.prevPiece, record.curPiece, needed, isLimited && needed > 0 && step > most ? most / 2 : step, 0.2f};
}

template <class Record>
void showPieces(Node* page, const Record& record, bool isLimited) {
    setTextOfChildNode(page, "nl_Text_level", levelText(record.level));
    const int gained = record.curPiece - record.prevPiece;
    // Without a gain the label is emptied, so that the layout's own number does not show.
    setTextOfChildNode(page, "nl_Text_card_num", gained > 0 ? format("x%d", gained) : "");
    if (page) page->run(runPieces(page, gainOf(record, isLimited)));
}

}  // namespace

Scene* createReward() {
    return sceneOf<RewardScene>();
}

void RewardScene::init() {
    if (!RewardQueue::hasReward()) return;
    // Copied before the pop, which removes the original. As the entry leaves the queue here,
    // hasReward in goOn speaks of the entries after this one.
    entry_ = RewardQueue::entries.front();
    RewardQueue::popFrontReward();
    showEntry();
    playFx("SE/show_levelup.mp3");
}

// The entry's value means something different for each page: an amount, an item, hero or spell id,
// or a hero and skin in one number. Types without a case of their own are shown as resources.
void RewardScene::showEntry() {
    switch (entry_.type) {
        case Good::Skin:
            return showSkin();
        case Good::Rune:
            return showRune();
        case Good::HeroPieces:
            return showHeroPieces();
        case Good::SpellPieces:
            return showSpellPieces();
        case RewardEntry::LevelUp:
            return showLevelUp();
        case RewardEntry::TierChange:
            return showTier();
        default:
            return showResource();
    }
}

void RewardScene::onShown() {
    // An empty queue is met here and not in init, so the scene is left only after it has been
    // shown.
    if (!page_) return goOn();
    run(awaitTouch(), "awaitTouch");
}

/// Whoever tapped twice to get here wants to see it.
Act RewardScene::awaitTouch() {
    // The listener is added only after the wait, so earlier taps do not count.
    co_await wait(0.4f);
    listen({.began = [](const Touch&) { return true; }, .ended = [this](const Touch&) { goOn(); }});
}

void RewardScene::goOn() {
    // The next entry gets a scene of its own, whose init takes it from the queue. Three entries
    // make three scenes, and the third finds the queue empty and goes back.
    RewardQueue::hasReward() ? change(createReward) : onBackBtn();
}

// --- the pages ---

Node* RewardScene::openPage(const char* layout) {
    page_ = addScreen(layout);
    for (const char* front : {"FileNode_1", "FileNode_2"}) setChildZOrder(page_, front, 1);
    return page_;
}

void RewardScene::showResource() {
    Node* page = openPage("Scene/show_item_get_resource.csb");
    const auto kind = std::ranges::find(kResources, entry_.type, &Resource::type);
    if (kind != std::end(kResources)) {
        setTextWithUI(page, "Text_RESOURCE_NAME", "Mail_box_Lang", kind->key);
        showEmblem(page, kResourceEmblem, format("GUI_resource/resource_large/%s.png", kind->picture));
    }
    setTextWithUI(page, "Text_DSC_CONGRATULATION_GET\n", "Show_Lang", "DSC_CONGRATULATION_GET");
    setTextOfChildNode(page, "nl_Text_num", entry_.value);
    // Only the title tells a tier reward from any other; amount and picture are handled alike.
    const bool isOfTier = entry_.option == RewardOption::Tier;
    showTitle(page, isOfTier ? "Tessel_league_Lang" : "Common_Lang", isOfTier ? "TIER_REWARD" : "GET_REWARD");
}

void RewardScene::showRune() {
    Node* page = openPage("Scene/show_item_get_rune_1.csb");
    // The id is enough: name, grade and stats are asked of the RuneInfo made from it.
    const RuneInfo rune{.itemId = entry_.value};
    setTextOfChildNode(page, "Text_RUNE_NAME", rune.getName());
    UISupport::changeColorByRuneGrade(setTextOfChildNode(page, "Text_RUNE_GRADE", rune.getGradeName()),
                                      rune.getGrade());
    // Parameter type 1 is a fraction shown in percent, so 0.15 reads "15 %". Other types are cut
    // to a whole number, so 12.7 reads "12".
    const float gain = rune.getParam1();
    setTextOfChildNode(
        page, "nl_Text_stat_1",
        rune.getParamType1() == 1 ? format("%.0f %%", gain * 100) : format("%d", static_cast<int>(gain)));
    setTextWithUI(page, "Text_DSC_CHECK_DETAIL_INVENTORY\n", "Show_Lang", "DSC_CHECK_DETAIL_INVENTORY");
    showTitle(page, "Common_Lang", "GET_REWARD");
    showEmblem(page, kRuneEmblem, format("GUI_resource/thum_runes_large/rune_%d.png", rune.itemId));
    const int stat = rune.getTypeDetail1();
    // The first two names are empty and the table ends at 6. A stat of 3 gives stat_icon_hp.png,
    // while one outside 2 to 6 keeps the layout's icon.
    if (stat < 2 || stat >= std::ssize(kStatIcons)) return;
    changeSpriteOfChildNode(page, "stat_icon_atk_10",
                            format("GUI_resource/icon_hero_stat/stat_icon_%s.png", kStatIcons[stat]));
}

void RewardScene::showSkin() {
    Node* page = openPage("Scene/show_hero_unlock.csb");
    // Hero and skin share one number, with the skin in the last two digits: 1203 is skin 3 of hero
    // 12. That gives the text key HERO_NAME_12_3 and, with the hero padded to three digits, the
    // picture hero_012_3_a.png.
    const int hero = entry_.value / 100, skin = entry_.value % 100;
    // Hero and spell pieces use the same layout; a skin has neither level nor pieces, so those
    // parts go.
    hideChildNode(page, "nl_Text_level");
    hideChildNode(page, "Piece_gauge");
    setTextWithUI(page, "Text_HERO_NAME", "Hero_name_Lang", format("HERO_NAME_%d_%d", hero, skin));
    setTextWithUI(page, "Text_DSC_HERO_UNLOCK\n", "Show_Lang", "DSC_SKIN_GET_HERO_PAGE");
    showTitle(page, "Show_Lang", "DSC_SKIN_GET");
    showEmblem(page, kHeroEmblem, format("GUI_resource/thum_hero_all/hero_%03d_%d_a.png", hero, skin));
}

void RewardScene::showHeroPieces() {
    Node* page = openPage("Scene/show_hero_unlock.csb");
    const HeroInfo hero = heroOf(entry_.value);
    for (const char* name : {"Text_HERO_NAME_1", "Text_HERO_NAME"}) setTextOfChildNode(page, name, hero.getName());
    // Growth belongs to an upgrade. Here the hero's present attack and health stand alone.
    for (const char* growth : {"Text_DSC_CHECK_STAT_UP\n", "Text_stat_1_add", "Text_stat_2_add"}) {
        hideChildNode(page, growth);
    }
    setTextOfChildNode(page, "Text_stat_1", hero.getAtk());
    setTextOfChildNode(page, "Text_stat_2", hero.getHp());
    setLabels(page, "Hero_common_Lang", {{"Text_ATK_POINT", "ATK_POINT"}, {"Text_HEALTH_POINT", "HEALTH_POINT"}});
    showTitle(page, "Show_Lang", "GET_HERO");
    showEmblem(page, kHeroEmblem, heroPicture(hero.heroId, ThumSize::All));
    showGrade(page, hero.getGrade(), hero.getGradeName());
    // Limited steps for heroes, so that a gauge needing few pieces is seen to fill; spells pass
    // false below.
    showPieces(page, hero, true);
}

void RewardScene::showSpellPieces() {
    Node* page = openPage("Scene/show_hero_unlock.csb");
    const SpellInfo spell = spellOf(entry_.value);
    setTextOfChildNode(page, "Text_HERO_NAME", spell.getName());
    showTitle(page, "Show_Lang", "GET_ITEM");
    showEmblem(page, kSpellEmblem, spellPicture(spell.spellId));
    // Grade 0 hides the grade labels and leaves the layout's background.
    showGrade(page, 0, {});
    showPieces(page, spell, false);
}

void RewardScene::showLevelUp() {
    Node* page = openPage("Scene/show_level_up.csb");
    // The level comes from the player's record, not from the entry, so the record must be up to
    // date before this page opens.
    const int level = UserInfo::getInstance()->level;
    showTitle(page, "Show_Lang", "LEVEL_UP");
    setTextOfChildNode(page, "Text_DSC_CONGRATULATION_LV_UP\n",
                       formatText(localText("Show_Lang", "DSC_CONGRATULATION_LV_UP"), {level}));
    setTextOfChildNode(page, "nl_Text_level", level);
}

void RewardScene::showTier() {
    Node* page = openPage("Scene/show_change_tier.csb");
    // As with the level, the entry only says that the tier changed. What it is now is read from
    // the record.
    const UserInfo& user = *UserInfo::getInstance();
    showTitle(page, "Tessel_league_Lang", "TIER_CHANGE");
    setTextOfChildNode(page, "Text_GET_TIER", user.getTierName());
    setTextWithUI(page, "Text_DSC_TIER_CHANGE\n", "Tessel_league_Lang", "DSC_TIER_CHANGE");
    setTextOfChildNode(page, "nl_Text_tropy_num", user.trophy);
    // Two sprites lie over each other in the animation, so both need the new picture.
    for (const char* part : {"tier_show_icon_champion_1_4_0", "tier_show_icon_champion_1_4"}) {
        setChildTexture(page, {"FileNode_7", part},
                        format("GUI_resource/icon_tier_show/tier_show_icon_%d.png", user.getTier()));
    }
    playChildCSNode(page, "FileNode_2", "Node/fx_box_show_paticle_loop.csb", true);
    playChildCSNode(page, "FileNode_3", "Node/fx_box_show_paticle_start.csb", true);
    playChildCSNode(page, "FileNode_7", "Node/show_tier_1.csb", true);
    // Achievements exist here for tiers 1 to 6; a tier outside that range reports nothing.
    if (user.tier >= 1 && user.tier <= 6) Native::setAchievement(format("TIER_%d", user.tier));
}

}  // namespace RV
