/*
 * Shows the player's heroes and below them all heroes by the tier that unlocks them. Both parts
 * fill one RowFlow, so the second starts where the first ends. Each card passes through makeCell,
 * which makes it tappable and notes it in `cards_`; showPortraits then works through that list and
 * adds the pictures over several ticks. It therefore has to start after both parts are drawn.
 */
#include <algorithm>
#include <utility>

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/Data/SeasonInfo.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Scene/Heroes/HeroCard.h"
#include "Classes/Scene/Heroes/HeroInfoPage.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Scene/Tutorial/PageGuides.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"

namespace RV {

namespace {

// Tiers are numbered from 1 to kTiers, and the shop gives each its own block.
constexpr int kTiers = 6, kColumns = 4;

class MyHeroesScene : public MainMenuScene {
 public:
    void init() override;

 protected:
    void onShown() override {
        playBgm("BGM/bgm_main.mp3");
        guideHeroes(*this);
    }

 private:
    void drawScrollView();
    void drawMyHeroes(RowFlow& flow);
    void drawHeroShop(RowFlow& flow);
    Node* makeCell(Node* card, int heroId);
    Act showPortraits();

    Node* page_ = nullptr;
    // In the order of drawing, so owned heroes come first. An owned hero with a tier in the shop
    // is in here twice, once per card. The handles are weak because the portraits are still being
    // added after the page is up.
    std::vector<std::pair<Weak<Node>, int>> cards_;  // with the ids of their heroes
};

void MyHeroesScene::init() {
    // Has to be set before drawScrollView, which looks for the scroll view in it.
    page_ = addScreen("Scene/hero.csb");
    initTopInfo();
    setLabels(page_, "Common_Lang", {{"f_Text_HERO", "HERO"}, {"f_Text_HERO_1", "HERO"}, {"f_Text_SPELL", "SPELL"}});
    bind(page_, {{"Button_info",
                  [this] {
                      Node* popup = openPopup({.layout = "Layer/s_pop_info_hero.csb", .name = "heroInfoPopup"});
                      setTextWithUI(popup, "Text_INFO_NAME_HERO", "Common_Lang", "HERO");
                      setTextWithUI(popup, "Text_DSC_INFO_HERO", "Popup_Lang", "INFO_HERO");
                  }},
                 {"Button_spell",
                  [this] {
                      playFx("SE/btn_normal.mp3");
                      change(createMySpell);
                  }},
                 {"Button_close", [this] { close(); }}});
    drawScrollView();
}

void MyHeroesScene::drawScrollView() {
    RowFlow flow(getChild(page_, "ScrollView_1"), 12);
    drawMyHeroes(flow);
    drawHeroShop(flow.gap(20));
    run(showPortraits(), "showPortraits");
}

/// All of them at once would hold up the page. Those on show come first.
Act MyHeroesScene::showPortraits() {
    // Three full rows of four.
    constexpr size_t kOnShow = 12;
    for (size_t i = 0; i < cards_.size(); ++i) {
        const auto& [card, heroId] = cards_[i];
        // Looked up by id each time, as the loop goes on over later ticks and holds no pointer to
        // a hero across them.
        if (const HeroInfo* hero = HeroInfoList::getInstance()->get(heroId)) {
            showFramedPortrait(card, *hero);
            if (!hero->owned) showGrey(card, "hero_001_2");
        }
        // The wait comes after the card, so 13 are done before the first pause. With 20 cards, the
        // other seven follow one per tick.
        if (i >= kOnShow) co_await nextTick();
    }
}

/// A tap shows more about the hero.
Node* MyHeroesScene::makeCell(Node* card, int heroId) {
    cards_.emplace_back(card, heroId);
    return tappable(card, getChild(page_, "ScrollView_1"), [=, this] { showHeroInfo(*this, heroId); });
}

void MyHeroesScene::drawMyHeroes(RowFlow& flow) {
    const auto& heroes = HeroInfoList::getInstance()->heroes;
    std::vector<Node*> cells;
    for (const HeroInfo& hero : heroes) {
        if (!hero.owned) continue;
        Node* card = makeHeroCard(hero, "Node/thum_hero_owned_new.csb");
        // The last argument tells the gauge that the hero has reached the top level.
        UISupport::setPieceGauge(card, "Piece_gauge", hero.curPiece, hero.neededPiece, hero.isMaxLevel());
        Node* cell = makeCell(card, hero.heroId);
        // Numbered from 0 among the owned heroes, not by hero id.
        cell->name = format("thum_hero_owned_%zu", cells.size());
        cells.push_back(cell);
    }
    // Made after the cells because it shows their number, for example "7/30", yet placed above
    // them, as the flow gets its row first.
    if (Node* header = playCSNode("Node/bar_myhero.csb", true)) {
        setLabels(header, "Hero_common_Lang", {{"Text_MY_HERO\n", "MY_HERO"}, {"Text_OWNED\n", "OWNED"}});
        setTextOfChildNode(header, "nl_Text_hero_num", format("%zu/%zu", cells.size(), heroes.size()));
        flow.row(header).gap(16);
    }
    flow.cells(cells, kColumns);
}

Node* makeTierHeader(int tier) {
    Node* header = playCSNode("Node/list_lock_hero_1.csb", true);
    setChildTexture(header, "tier_icon_1_1", tierPicture(tier));
    setTextOfChildNode(header, "Text_TIER_INFO", UserInfo::getTierName(tier));
    hideChildNode(header, "Text_UNLOCK_HERO\n");
    // Without a reward for the tier, the label keeps the text of the layout.
    if (const SeasonReward* reward = findBy(SeasonInfo::getInstance()->rewards, &SeasonReward::tier, tier))
        setTextOfChildNode(header, "nl_Text_medal_num", reward->trophy);
    return header;
}

/// Every hero by the league that brings them, also those that the player has.
void MyHeroesScene::drawHeroShop(RowFlow& flow) {
    if (Node* header = playCSNode("Node/bar_hero_shop.csb", true)) {
        setTextWithUI(header, "Text_HERO_SHOP\n", "Hero_common_Lang", "HERO_CAN_GET_1");
        for (const char* part : {"Text_UNLOCK_HERO\n", "nl_Text_hero_num"}) hideChildNode(header, part);
        flow.row(header).gap(16);
    }
    for (int tier = 1; tier <= kTiers; ++tier) {
        std::vector<Node*> cells;
        for (const HeroInfo& hero : HeroInfoList::getInstance()->heroes) {
            // Ownership is not asked here; showPortraits later greys the cards of heroes that the
            // player lacks.
            if (hero.getUnlockTier() != tier) continue;
            Node* card = makeHeroCard(hero, "Node/thum_hero_not_owned.csb");
            showReward(card, "icon_gold_s_1", "nl_Text_price", hero.getCostType(), hero.getCost());
            cells.push_back(makeCell(card, hero.heroId));
        }
        // A few stand in the middle.
        const int columns = std::clamp(static_cast<int>(cells.size()), 1, kColumns);
        flow.row(makeTierHeader(tier)).gap(10).cells(cells, columns).gap(10);
        flow.row(Sprite::create("GUI_resource/ui_common_etc/chat_line_1.png")).gap(20);
    }
}

}  // namespace

Scene* createMyHeroes() {
    return sceneOf<MyHeroesScene>();
}

}  // namespace RV
