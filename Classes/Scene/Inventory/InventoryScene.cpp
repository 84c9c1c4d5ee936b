/*
 * Lists the player's runes in pages of cards and sells them, one from its popup or several
 * together in a selling mode. RuneList holds the runes; drawPage copies, filters and sorts them
 * into runes_ and rebuilds what is visible from that copy and from the current order, page and
 * mode. A button that changes one of these calls drawPage afterwards, while a tap on a card in
 * selling mode updates just that card and the count. Choices and popups remember a rune by its seq
 * and look it up again in RuneList when needed. Both ways of selling end in thenSold.
 */
#include <algorithm>
#include <functional>

#include "Classes/Data/RuneList.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Heroes/RuneCard.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Button.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"

namespace RV {

namespace {

constexpr int kPageSize = 48, kMostListed = 201, kCapacity = 200, kColumns = 4;

/// How the runes are listed, by the buttons of the menu from above.
struct Order {
    // The label is the node in the menu; table and key find its text, which drawPage also uses as
    // the heading while this order is in force.
    const char *label, *table, *key;
    int runeType = 0;  // 0 for all
    int byGrade = 0;   // 1 from low to high, -1 from high to low
};
// The position matters: entry n, counted from 1, is tied to Button_sort_n, so entries and buttons
// must stay in step. The first entry is the order the scene starts with.
constexpr Order kOrders[] = {
    {"f_Text_SORT_NEW", "Inventory_Lang", "SORT_NEW"},
    {"f_Text_SORT_GRADE", "Inventory_Lang", "SORT_GRADE", 0, 1},
    {"f_Text_SORT_GRADE_HIGHEST", "Inventory_Lang", "SORT_GRADE", 0, -1},
    {"f_Text_ATK_RUNE", "Rune_dsc_Lang", "ATK_RUNE", 1, -1},
    {"f_Text_DEF_RUNE", "Rune_dsc_Lang", "DEF_RUNE", 2, -1},
    {"f_Text_SK_RUNE", "Rune_dsc_Lang", "SK_RUNE", 3, -1},
};

/// The newest first, as far as they are shown.
std::vector<RuneInfo> listed(const Order& order) {
    // A copy, because the filtering, reversing and sorting below must leave the shared list as it
    // is.
    std::vector<RuneInfo> runes = RuneList::getInstance()->runes;
    if (order.runeType != 0) {
        std::erase_if(runes, [&](const RuneInfo& rune) { return rune.runeType != order.runeType; });
    } else {
        // Only the full list is turned round. The runes of a single type stay in list order until
        // the grade sort arranges them.
        std::ranges::reverse(runes);
    }
    // The cut comes before the sort, so a grade order arranges the runes that were kept and has no
    // say in which ones are kept.
    if (runes.size() > kMostListed) runes.resize(kMostListed);
    // The factor turns an ascending sort round: with -1, grades 5 and 3 become -5 and -3, so 5
    // comes first. Equal grades go by itemId upwards in both directions, and runes equal in both
    // keep the order they had.
    if (order.byGrade != 0)
        std::ranges::stable_sort(
            runes, {}, [&](const RuneInfo& rune) { return std::pair(order.byGrade * rune.getGrade(), rune.itemId); });
    return runes;
}

/// A rune that is to be sold, and the page on which it was chosen.
struct Choice {
    // The page is the number that was shown when the rune was chosen; it lets Button_cancel drop
    // the choices of one page and keep the others.
    int seq, page;
};

}  // namespace

/// The runes that nobody wears. They are looked at one by one, or chosen to be sold together.
class InventoryScene : public MainMenuScene {
 public:
    void init() override {
        page_ = addScreen("Scene/inventory.csb", false);
        hideChildNode(page_, "FileNode_2");
        setLabels(page_, "Common_Lang",
                  {{"Text_INVENTORY\n", "INVETORY"},
                   {"f_Text_ALL", "ALL"},
                   {"f_Text_SELL", "SELL"},
                   {"Text_NOTHING_YET", "NOTHING_YET"}});
        setLabels(page_, "Inventory_Lang",
                  {{"f_Text_MODE_SEE", "VIEW_MODE", 127},
                   {"f_Text_MODE_SELL", "SELL_MODE", 127},
                   {"f_Text_CANCEL", "SELECT_NONE"},
                   {"Text_SELECT", "SELLECT_ITEM"}});
        bindButtons();
        initTopInfo();
        // The cards are made before badgeClear, so they show the isNew marks as they stood when
        // the player came in.
        drawPage();
        RuneList::getInstance()->badgeClear();
    }

 protected:
    void onShown() override { playBgm("BGM/bgm_main.mp3"); }

 private:
    void bindButtons() {
        // Puts the click sound in front of a handler. The handler is moved into the returned
        // lambda, which then owns it.
        const auto clicked = [](Callback act) {
            return [act = std::move(act)] {
                playFx("SE/btn_normal.mp3");
                act();
            };
        };
        bind(page_, {{"Button_close", [this] { close(); }},
                     {"Button_arrow_left", clicked([this] { turnTo(pageNumber_ - 1); })},
                     {"Button_arrow_right", clicked([this] { turnTo(pageNumber_ + 1); })},
                     {"Button_inven_sort", clicked([this] { showOrders(true); })},
                     {"Button_inven_sort_0", clicked([this] { showOrders(false); })},
                     {"Button_select", clicked([this] { sell(true); })},
                     {"Button_CANCEL", clicked([this] { sell(false); })},
                     {"Button_cancel", clicked([this] {
                          // Choices made on other pages stay. The redraw then takes the marks off
                          // the cards.
                          std::erase_if(chosen_, [this](const Choice& choice) { return choice.page == pageNumber_; });
                          drawPage();
                      })},
                     {"Button_cancel_0",
                      [this] {
                          // Adds the rest of this page. Runes already chosen are skipped, since a
                          // second entry would count twice in the number and in the sum.
                          for (const RuneInfo& rune : pageRunes()) {
                              if (!isChosen(rune.seq)) chosen_.push_back({rune.seq, pageNumber_});
                          }
                          drawPage();
                      }},
                     {"Button_SELL", clicked([this] { showSellSum(); })},
                     {"Button_info", [this] {
                          Node* popup =
                              openPopup({.layout = "Layer/s_pop_info_inventory.csb", .name = "invenInfoPopup"});
                          setTextWithUI(popup, "Text_INFO_NAME_INVENTORY", "Common_Lang", "INVETORY");
                          setTextWithUI(popup, "Text_DSC_INFO_INVENTORY", "Popup_Lang", "INFO_INVENTORY");
                      }}});
        Node* menu = getChild(page_, "FileNode_1");
        int place = 0;
        // The handlers keep the address of an entry beyond this loop. That works because kOrders
        // is a constant that lives as long as the program.
        for (const Order& order : kOrders) {
            ++place;
            setTextWithUI(menu, order.label, order.table, order.key);
            setCallbackOfUIButton(menu, format("Button_sort_%d", place), clicked([this, &order] {
                                      order_ = &order;
                                      drawPage();
                                  }));
        }
    }

    // --- pages ---

    int pageCount() const { return std::max(1, (static_cast<int>(runes_.size()) + kPageSize - 1) / kPageSize); }

    // A view into runes_, valid until the next drawPage replaces that vector. pageNumber_ must
    // already be in range, or the subtraction would wrap round. With 201 runes there are (201 +
    // 47) / 48 = 5 pages; the fifth starts at 192 and holds 9.
    std::span<const RuneInfo> pageRunes() const {
        const size_t first = static_cast<size_t>(pageNumber_ - 1) * kPageSize;
        return std::span(runes_).subspan(first, std::min<size_t>(kPageSize, runes_.size() - first));
    }

    // Needs no check of its own, as drawPage brings the number back into range.
    void turnTo(int page) {
        pageNumber_ = page;
        drawPage();
    }

    /// Shows everything as it stands now.
    void drawPage() {
        // This has to come first: the page count, the clamp and the cards below all depend on the
        // new runes_.
        runes_ = listed(*order_);
        // A filter or a sale can leave fewer pages than before. From page 5, a list of 30 runes
        // leads back to page 1; an empty list still counts as one page.
        pageNumber_ = std::clamp(pageNumber_, 1, pageCount());
        showOrders(false);
        for (const char* label : {"f_Text_SORT_ALL\n", "f_Text_SORT_ALL_PRESSED"})
            setLabels(page_, order_->table, {{label, order_->key, 117}});
        for (const char* ofView : {"Button_select", "f_Text_MODE_SEE"}) setChildVisible(page_, ofView, !isSelling_);
        for (const char* ofSale :
             {"Button_CANCEL", "f_Text_MODE_SELL", "box_guild_bottom_1", "Text_SELECT_NUM", "Text_SELECT",
              "Button_SELL", "Button_cancel", "Button_cancel_0", "f_Text_SELL", "f_Text_ALL", "f_Text_CANCEL"}) {
            setChildVisible(page_, ofSale, isSelling_);
        }
        // This number covers the whole inventory, whereas the page count follows the filtered
        // list.
        setTextOfChildNode(page_, "nl_Text_inventory_count",
                           format("%zu/%d", RuneList::getInstance()->runes.size(), kCapacity));
        setTextOfChildNode(page_, "nl_Text_page_count", format("%d/%d", pageNumber_, pageCount()));
        setChildEnabled(page_, "Button_arrow_left", pageNumber_ > 1);
        setChildEnabled(page_, "Button_arrow_right", pageNumber_ < pageCount());
        showChosenCount();

        std::vector<Node*> cards;
        for (const RuneInfo& rune : pageRunes()) cards.push_back(makeCard(rune));
        RowFlow(getChild(page_, "ScrollView_1"), 16).cells(cards, kColumns).gap(isSelling_ ? 80 : 0);
        setChildVisible(page_, "Text_NOTHING_YET", cards.empty());
    }

    // The sort button exists in a closed and an opened form; exactly one is shown, and the menu
    // goes with the opened one.
    void showOrders(bool isOpen) {
        for (const char* part : {"FileNode_1", "Button_inven_sort_0", "f_Text_SORT_ALL_PRESSED"})
            setChildVisible(page_, part, isOpen);
        for (const char* part : {"Button_inven_sort", "f_Text_SORT_ALL\n"}) setChildVisible(page_, part, !isOpen);
    }

    // Builds the card, adds the marks that the rune and the mode call for, and wraps it in a
    // button named after the seq.
    Node* makeCard(const RuneInfo& rune) {
        Node* card = makeRuneCard(rune);
        if (rune.isNew) {
            if (Node* mark = playCSNode("Node/icon_new.csb", true)) {
                mark->position = Vec2(card->size) - Vec2{16, 16};
                card->add(mark, 10);
            }
        }
        // The box is added only while selling, so a change of mode must rebuild the cards, which
        // sell does through drawPage.
        if (isSelling_) {
            Node* box = playCSNode("Node/thum_inventory_select.csb");
            if (box) card->add(box, 20)->name = "Check_box";
            if (box) box->takesInput = false;  // the whole card is tapped
            showChosen(card, isChosen(rune.seq));
        }
        // Takes a copy of the seq and not the rune itself, since the reference points into runes_,
        // which the next drawPage replaces. The mode is read at the tap.
        Button2* button = tappable(card, getChild(page_, "ScrollView_1"),
                                   [=, this, seq = rune.seq] { isSelling_ ? choose(card, seq) : showItemPopup(seq); });
        button->name = format("rune_%d", rune.seq);
        return button;
    }

    // --- choosing what to sell ---

    bool isChosen(int seq) const { return std::ranges::find(chosen_, seq, &Choice::seq) != chosen_.end(); }

    // Toggles: if erasing removed an entry, the rune had been chosen and is now free; otherwise it
    // is added. The page is not rebuilt.
    void choose(Node* card, int seq) {
        const bool isGone = std::erase_if(chosen_, [seq](const Choice& choice) { return choice.seq == seq; }) > 0;
        if (!isGone) chosen_.push_back({seq, pageNumber_});
        showChosen(card, !isGone);
        showChosenCount();
    }

    static void showChosen(Node* card, bool isChosen) {
        if (auto* box = find<CheckBox>(card, {"Check_box", "CheckBox_1_0"})) box->selected = isChosen;
        setChildVisible(card, {"Check_box", "rune_bg_box_1_5"}, isChosen);
    }

    void showChosenCount() {
        setTextOfChildNode(page_, "Text_SELECT_NUM", format("%zu/%d", chosen_.size(), kCapacity));
        setChildEnabled(page_, "Button_SELL", !chosen_.empty());
    }

    // Entering and leaving the selling mode both start without choices, so none survives unseen in
    // the viewing mode.
    void sell(bool isSelling) {
        isSelling_ = isSelling;
        chosen_.clear();
        drawPage();
    }

    // --- selling ---

    static RuneInfo* runeOf(int seq) { return findBy(RuneList::getInstance()->runes, &RuneInfo::seq, seq); }

    void showItemPopup(int seq) {
        enum { PaidInGems = 1 };
        const RuneInfo* rune = runeOf(seq);
        if (!rune) return;
        Node* popup = openPopup({.layout = "Layer/s_pop_inventory_rune.csb", .name = "invenRunePopUp"});
        showRune(popup, *rune);
        setTextWithUI(popup, "f_Text_SELL", "Common_Lang", "SELL");
        showReward(popup, "icon_gold_s_1", "nl_Text_price",
                   rune->getSellPriceType() == PaidInGems ? Good::Gems : Good::Gold, rune->getSellPrice());
        // Hands on the seq, and the confirmation looks the rune up afresh, so no pointer into the
        // list is held while the popup waits.
        bind(popup, {{"Button_sell", [=, this] {
                          closePopup(popup, false, false);
                          showRuneSellConfirmPopup(seq);
                      }}});
    }

    void showRuneSellConfirmPopup(int seq) {
        const RuneInfo* rune = runeOf(seq);
        if (!rune) return;
        Node* popup = openPopup({.layout = "Layer/s_pop_confirm_rune_equipe_1.csb", .name = "invenRuneSellPopUp"});
        askAboutRune(popup, *rune, "SELL_CONFIRM");
        bind(popup, {{"Button_ok", [=, this] { Http::Req::Rune::sell(seq, thenSold(popup)); }}});
    }

    void showSellSum() {
        int sum = 0;
        std::vector<int> seqs;
        // Runes no longer in the list are left out of both the sum and the request, so the price
        // shown matches the seqs that are sent.
        for (const Choice& choice : chosen_) {
            const RuneInfo* rune = runeOf(choice.seq);
            if (!rune) continue;
            sum += rune->getSellPrice();
            seqs.push_back(choice.seq);
        }
        Node* popup = openPopup({.layout = "Layer/s_pop_sell_sum_runes.csb", .name = "invenRuneSellPopUp"});
        setTextWithUI(popup, "Text_pop_CONFIRM_SUM_SELL", "Popup_Lang", "SELL_CONFIRM");
        setLabels(popup, "Common_Lang", {{"f_Text_SELL", "SELL"}, {"f_Text_CANCEL", "CANCEL"}});
        showReward(popup, "icon_gold_sum", "nl_Text_sum_price", Good::Gold, sum);
        bind(popup, {{"Button_sell", [=, this] { Http::Req::Rune::sells(seqs, thenSold(popup)); }}});
    }

    /// What was sold is gone at once; whoever has read that it is sold begins on the first page.
    Http::ResponseCallback thenSold(Node* popup) {
        // The answer arrives later, when the popup may already be gone, hence the weak reference.
        return then([this, popup = Weak<Node>(popup)] {
            closePopup(popup, false, false);
            chosen_.clear();
            pageNumber_ = 1;
            drawPage();
            // Once the message is confirmed the scene is replaced by a new one, which starts in
            // viewing mode with the first order.
            showMsgPopup(localText("Popup_Lang", "SELL_CONFIRM_2"), [this] { change(createInventory); });
        });
    }

    Node* page_ = nullptr;
    const Order* order_ = &kOrders[0];
    // The filtered and sorted copy behind the current page, renewed by each drawPage.
    std::vector<RuneInfo> runes_;
    std::vector<Choice> chosen_;
    bool isSelling_ = false;
    int pageNumber_ = 1;
};

Scene* createInventory() {
    return sceneOf<InventoryScene>();
}

}  // namespace RV
