/*
 * Lists the player's spells as cards, the owned ones before the rest, and lets the player upgrade
 * or buy them. A tap on a card opens an info popup, whose lower part is either the upgrade or the
 * two prices, depending on whether the spell is owned. A request goes out only after a second
 * popup has been answered. After an upgrade the level-up screen is visited and the info popup
 * opens again on return, while a purchase replaces the whole screen so that the list is built
 * anew.
 */
#include "Classes/Data/RecordViews.h"
#include "Classes/Data/SpellInfoList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Heroes/LevelUpScene.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/Price.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Button.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"

namespace RV {

namespace {

// Null for an id without a record, so each caller checks before use. Callbacks carry the spell's
// id rather than a pointer and look the record up again when they run, so a popup opened later
// shows the record as it is by then.
SpellInfo* spellOf(int spellId) {
    return SpellInfoList::getInstance()->get(spellId);
}

// The level-up screen that heroes use, filled with a spell. It shows whatever the record holds
// when init() runs, so it has to be opened after the upgrade has been answered.
class SpellUpgradeScene : public LevelUpScene {
 public:
    explicit SpellUpgradeScene(int spellId) : spellId_(spellId) {}

    void init() override {
        const SpellInfo* spell = spellOf(spellId_);
        if (!spell) return;
        Node* page = showRecord(*spell, kSpellEmblem, spellPicture(spell->spellId), "LEVEL_UP");
        // These parts of the layout belong to hero stats, such as attack and health, which nothing
        // here fills in. Left visible, they would show whatever text the layout came with.
        for (const char* ofHeroes : {"stat_icon_atk_10", "Text_stat_1", "Text_stat_1_add", "num_box_change_tier_1_3_1",
                                     "stat_icon_hp_11", "Text_stat_2", "Text_stat_2_add", "num_box_change_tier_1_3_1_0",
                                     "Text_DSC_CHECK_STAT_UP\n", "Text_ATK_POINT", "Text_HEALTH_POINT"}) {
            hideChildNode(page, ofHeroes);
        }
        showGrade(page, 0, "");
    }

 private:
    const int spellId_;
};

}  // namespace

/// The player's spells, and those still to be had.
class MySpellScene : public MainMenuScene {
 public:
    void init() override {
        page_ = addScreen("Scene/hero_spell.csb", false);
        setLabels(page_, "Common_Lang",
                  {{"f_Text_HERO", "HERO"}, {"f_Text_HERO_1", "HERO"}, {"f_Text_SPELL", "SPELL"}});
        bind(page_, {{"Button_hero",
                      [this] {
                          playFx("SE/btn_normal.mp3");
                          change(createMyHeroes);
                      }},
                     {"Button_info",
                      [this] {
                          Node* popup = openPopup({.layout = "Layer/s_pop_info_hero.csb", .name = "heroInfoPopup"});
                          setTextWithUI(popup, "Text_INFO_NAME_HERO", "Common_Lang", "HERO");
                          setTextWithUI(popup, "Text_DSC_INFO_HERO", "Popup_Lang", "INFO_HERO");
                      }},
                     {"Button_close", [this] { close(); }}});
        initTopInfo();
        drawSpells();
    }

 protected:
    void onShown() override { playBgm("BGM/bgm_main.mp3"); }

 private:
    // Builds one card per record, sorts the cards into two groups and lays the groups out one
    // after the other. Within a group the order is that of SpellInfoList. Nothing here clears an
    // earlier list: it is called once, from init(), and changes are shown by replacing the screen.
    void drawSpells() {
        std::vector<Node*> owned, others;
        for (SpellInfo& spell : SpellInfoList::getInstance()->spells) {
            // Has to come before the record is read: the loop takes the spells by non-const
            // reference because this call may change them.
            spell.updateUnlockState();
            Node* card = playCSNode("Node/thum_spell_owned_new.csb");
            if (!card) continue;
            setChildTexture(card, "spell_01", spellPicture(spell.spellId));
            setTextOfChildNode(card, "nl_Text_level", shortLevelText(spell.level));
            setTextOfChildNode(card, "f_Text_SPELL_NAME", spell.getName());
            UISupport::setPieceGauge(card, "Piece_gauge", spell.curPiece, spell.neededPiece, spell.isMaxLevel());
            if (!spell.owned) showGrey(card, "spell_01");
            // The id is copied into the callback, since the loop variable is gone by the time of a
            // tap.
            Button2* button =
                tappable(card, getChild(page_, "ScrollView_1"), [this, id = spell.spellId] { showInfo(id); });
            // Gives each card a name of its own: the card of spell 7 is called "spell_7".
            button->name = format("spell_%d", spell.spellId);
            (spell.owned ? owned : others).push_back(button);
        }
        RowFlow list(getChild(page_, "ScrollView_1"), 12);
        Node* header = playCSNode("Node/bar_myhero.csb", true);
        setTextWithUI(header, "Text_MY_HERO\n", "Spell_Lang", "MY_SPELL");
        // The header is borrowed from the hero list, and its count of heroes has no counterpart
        // here.
        for (const char* count : {"Text_OWNED\n", "nl_Text_hero_num"}) hideChildNode(header, count);
        list.row(header).gap(16).cells(owned, 4).gap(10).cells(others, 4);
    }

    // With isQuiet the popup appears without its opening movement and sound. That is for the
    // return from the level-up screen, where the player had this popup open before and should find
    // it as it was.
    void showInfo(int spellId, bool isQuiet = false) {
        const SpellInfo* spell = spellOf(spellId);
        if (!spell) return;
        // The layout and the draw method at the end are chosen by the same flag and must stay in
        // step: drawUpgrade() looks for parts of pop_spell.csb, drawPrice() for those of
        // pop_spell_unlock.csb.
        Node* popup = openPopup({.layout = spell->owned ? "Layer/pop_spell.csb" : "Layer/pop_spell_unlock.csb",
                                 .name = "SpellInfo",
                                 .close = "Button_close",
                                 .popIn = !isQuiet,
                                 .sound = !isQuiet});
        setTextOfChildNode(popup, "Text_LEVEL_NUM", shortLevelText(spell->level));
        setTextOfChildNode(popup, "Text_SPELL_NAME", spell->getName());
        setChildTexture(popup, "spell_01_2", spellPicture(spellId));
        showDescription(popup, "Text_DSC_SPELL", spell->getRichDesc());
        spell->owned ? drawUpgrade(popup, *spell) : drawPrice(popup, *spell);
    }

    // There are three cases. At the highest level only the note about it is left. With too few
    // pieces, say 12 of 20, gauge and price are shown but the button is disabled. With 20 of 20
    // the effect plays and the button is left as the price check made it.
    void drawUpgrade(Node* popup, const SpellInfo& spell) {
        const bool isMost = spell.isMaxLevel(), isShort = spell.curPiece < spell.neededPiece;
        setLabels(popup, "Hero_common_Lang",
                  {{"f_Text_UPGRADE\n", "UPGRADE"}, {"f_Text_UPGRADE_PRICE", "UPGRADE_PRICE"}});
        for (const char* ofUpgrade : {"f_Text_UPGRADE_PRICE", "Text_upgrade_price_1", "icon_gold_s_2", "Button_upgrade",
                                      "num_box_change_tier_1_30", "f_Text_UPGRADE\n", "Piece_gauge", "FileNode_2"}) {
            setChildVisible(popup, ofUpgrade, !isMost);
        }
        setChildVisible(popup, "Text_UPGRADE_MAX", isMost);
        // Leaves before the button is bound, so showUpgradePopup() can't be reached from here for
        // a spell without a next level.
        if (isMost) return;
        UISupport::setPieceGauge(popup, "Piece_gauge", spell.curPiece, spell.neededPiece, false);
        bind(popup, {{"Button_upgrade", [this, id = spell.spellId] { showUpgradePopup(id); }}});
        checkPrice(*this, popup, {"icon_gold_s_2", "Text_upgrade_price_1", "Button_upgrade"}, Good::Gold,
                   spell.lvupGold);
        if (!isShort) {
            playChildCSNode(popup, "FileNode_2", "Node/fx_upgrade_1.csb", true);
            return;
        }
        hideChildNode(popup, "FileNode_2");
        // Comes after checkPrice(), so that missing pieces have the last word on the button,
        // whatever the player's gold allows.
        setChildDisabled(popup, "Button_upgrade");
    }

    // Offers two ways to the same spell, each with its own resource and price from the record.
    // Mind the names, which cross over: Button_buy leads to buyByUnlock at getPrice(), while
    // Button_unlock_buy leads to buyByCash at getUnlockPrice(). The price shown beside a button
    // has to be the one its popup asks for.
    void drawPrice(Node* popup, const SpellInfo& spell) {
        setTextWithUI(popup, "Text_BUY", "Common_Lang", "BUY");
        setTextWithUI(popup, "Text_BUY_0", "Common_Lang", "BUY");
        bind(popup, {{"Button_buy", [this, id = spell.spellId] { showBuyByUnlockPopup(id); }},
                     {"Button_unlock_buy", [this, id = spell.spellId] { showBuyByCashPopup(id); }}});
        checkPrice(*this, popup, {"icon_gold_s_2", "Text_upgrage_price_1", "Button_buy"}, spell.getPriceType(),
                   spell.getPrice());
        checkPrice(*this, popup, {"icon_gem_s_2", "Text_upgrage_price_2", "Button_unlock_buy"},
                   spell.getUnlockPriceType(), spell.getUnlockPrice());
        drawCondition(popup, spell);
    }

    /// What the account must reach, if anything.
    static void drawCondition(Node* popup, const SpellInfo& spell) {
        // The text and the gauge are fed from the same two values, so 3 of 10 reads "3 / 10"
        // beside a gauge given 3 and 10.
        constexpr int kGauge = 15;
        setTextWithUI(popup, "Text_OPTION_UNLOCK\n", "Hero_common_Lang", "OPTION_UNLOCK");
        setTextOfChildNode(popup, "Text_UNLOCK", spell.getOptionDesc());
        setTextOfChildNode(popup, "nl_Text_count",
                           format("%d / %d", spell.getOptionValue(), spell.getOptionValueMax()));
        showGauge(popup, "achievement_guage_bg_1", kGauge, spell.getOptionValue(), spell.getOptionValueMax());
        // A maximum of 0 means that there is no condition. The parts have been filled by then all
        // the same, and are simply hidden.
        for (const char* part : {"Text_OPTION_UNLOCK\n", "Text_UNLOCK", "nl_Text_count", "achievement_guage_bg_1"})
            setChildVisible(popup, part, spell.getOptionValueMax() > 0);
    }

    // Shows what the upgrade brings before it is paid for: a spell at level 4 is shown with 4 and
    // 5, and with the description of the next level. It counts on there being a next level, which
    // drawUpgrade() sees to.
    void showUpgradePopup(int spellId) {
        const SpellInfo* spell = spellOf(spellId);
        if (!spell) return;
        Node* popup = openPopup({.layout = "Layer/s_pop_spell_upgrade_confirm.csb", .name = "UpgradePopup"});
        playChildCSNode(popup, "FileNode_2", "Node/fx_upgrade_1.csb", true);
        setTextOfChildNode(popup, "nl_Text_lv_now", shortLevelText(spell->level));
        setTextOfChildNode(popup, "nl_Text_lv_upgrade", shortLevelText(spell->level + 1));
        setChildTexture(popup, "spell_01_2", spellPicture(spellId));
        setTextOfChildNode(popup, "Text_SPELL_NAME", spell->getName());
        setTextWithUI(popup, "Text_SPELL_CONFIRM_UPGRADE_DSC", "Spell_Lang", "SPELL_CONFIRM_UPGRADE_DSC");
        setTextWithUI(popup, "Text_UPGRADE", "Hero_common_Lang", "UPGRADE");
        setTextWithUI(popup, "f_Text_CANCEL", "Common_Lang", "CANCEL");
        showDescription(popup, "Text_DSC_SPELL", spell->getNextRichDesc());
        showReward(popup, "icon_gold_s_2", "Text_upgrage_price_1", Good::Gold, spell->lvupGold);
        UISupport::setPieceGauge(popup, "Piece_gauge", spell->curPiece, spell->neededPiece, false);
        bind(popup, {{"Button_upgrade", [this, spellId] {
                          playFx("SE/btn_normal.mp3");
                          Http::Req::Spell::levelUp(
                              spellId, then([this, spellId] {
                                  // Runs only once the server has agreed. The way back uses the
                                  // screen it is handed instead of the captured one, and the cast
                                  // relies on that screen being a MySpellScene.
                                  visit([spellId] { return sceneOf<SpellUpgradeScene>(spellId); }, fade(0.3f),
                                        [spellId](MainMenuScene& back) {
                                            static_cast<MySpellScene&>(back).showInfo(spellId, true);
                                        });
                              }));
                      }}});
    }

    void showBuyByUnlockPopup(int spellId) {
        if (const SpellInfo* spell = spellOf(spellId))
            ask(*spell, spell->getPriceType(), spell->getPrice(), Http::Req::Spell::buyByUnlock);
    }
    void showBuyByCashPopup(int spellId) {
        if (const SpellInfo* spell = spellOf(spellId))
            ask(*spell, spell->getUnlockPriceType(), spell->getUnlockPrice(), Http::Req::Spell::buyByCash);
    }
    // Shared by both ways of buying, which differ only in resource, price and request. The request
    // is held by reference until the popup is answered, so what is passed in must outlive the
    // popup. Success opens a new spell screen, where the spell is drawn from its changed record.
    void ask(const SpellInfo& spell, int resource, int price, const Http::Change<int>& buy) {
        Node* popup = showBuyPopup(*this, spell.getName(), resource, price, [this, &buy, id = spell.spellId] {
            buy(id, then([this] { change(createMySpell); }));
        });
        setChildTexture(popup, "rune_1_1", spellPicture(spell.spellId));
    }

    Node* page_ = nullptr;
};

Scene* createMySpell() {
    return sceneOf<MySpellScene>();
}

}  // namespace RV
