#pragma once

#include "Classes/Net/Native.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Util/Button.h"
#include "Classes/Util/Json.h"

namespace RV {

/// Where gold and gems are spent. A tab lists what is for sale, in sections one below the other.
class ShopScene : public MainMenuScene, public Native::AdShop {
 public:
    enum class Tab { Common, RuneBoxes };
    enum class Section { None, Offers, GemBoxes, Gold };

    explicit ShopScene(Tab tab) : tab_(tab) {}
    void init() override;
    void goShop() override { openTab(Tab::Common); }
    void androidAdsSuccessReward() override { claimAdReward(); }

 protected:
    void onShown() override;

 private:
    void openTab(Tab tab);
    /// All that is for sale, as the records say now. The list stays where it is, and so does what is open over it.
    void drawList();
    void initTapCommon(RowFlow& list);
    void initTapRune(RowFlow& list);
    /// Asks the server first.
    void renewList();
    /// When a sale has ended: what is open over the list may show the heroes and prices of before.
    void replaceOffers();
    void scrollTo(Section section);
    /// Whoever comes back from what was bought finds the place again, and what else there is by now.
    static Page at(Section section);

    // --- what every section is made of ---
    void addBanner(RowFlow& list, const char* layout, const char* label, const char* key);
    void addTitle(RowFlow& list, const char* key, Section section = Section::None);
    void addCountdown(RowFlow& list, const char* key, const std::string& end);
    /// Its look is its child "cell".
    Button2* sellingCell(const std::string& layout, Callback onTap);
    /// Asks first.
    Node* offer(const std::string& name, const std::string& picture, int resource, int price, Callback buy);
    Http::ResponseCallback thenReward(Section section, const std::string& event = {});

    // --- the sections (GemOffers.cpp, HeroOffers.cpp, AdReward.cpp, RuneBoxes.cpp) ---
    void drawAdReward(RowFlow& list);
    void drawDirectPurchase(RowFlow& list);
    void drawGemBox(RowFlow& list);
    void drawGold(RowFlow& list);
    void drawRuneBoxes(RowFlow& list);
    void drawRuneGuides(RowFlow& list);

    void onGemBox(int box, int price);
    void onDirectBox(int offer);
    void drawOffer(int offer);
    /// Another hero may have taken the place since this one was shown.
    void buyOffer(int offer, int heroId, int option);
    void onRuneBox(int box);
    void openRuneBox(int box, const std::string& event = {});
    void onAdReward();
    void claimAdReward();
    Act watchForAds();

    const Tab tab_;
    Node* page_ = nullptr;
};

/// What the server's list says. Null without such a member.
const JSON::Value& shopList(const char* member);

/// All runes of a kind with their grades and effects.
void goRuneGuide(MainMenuScene& screen, int kind);

}  // namespace RV
