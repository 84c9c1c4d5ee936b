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
    void init() override;
    void androidAdsSuccessReward() override { claimAdReward(); }

    enum class Tab { Common, RuneBoxes };
    enum class Section { None, Offers, GemBoxes, Gold };

 protected:
    void onShown() override;

 private:
    void openTab(Tab tab);
    void close();
    void initTapCommon();
    void initTapRune();
    /// Once, when something on show has run out.
    void reload();

    // --- what every section is made of ---
    void addBanner(RowFlow& list, const char* layout, const char* label, const char* key);
    void addTitle(RowFlow& list, const char* key, Section section = Section::None);
    /// Until when. The shop is listed anew at the end, if asked for.
    void addCountdown(RowFlow& list, const char* key, const std::string& end, bool reloads);
    /// Its look is its child "cell".
    Button2* sellingCell(const std::string& layout, Callback onTap);
    /// Asks first. The player who comes back from the reward finds the section again.
    void offer(const std::string& name, const std::string& picture, int resource, int price, Callback buy);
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
    void buyOffer(int offer, int option);
    void onRuneBox(int box);
    void openRuneBox(int box);
    void onAdReward();
    void claimAdReward();
    Act watchForAds();

    /// Both outlive the scene: whoever comes back from a reward finds the same place.
    static inline Tab tab_ = Tab::Common;
    static inline Section focus_ = Section::None;

    Node* page_ = nullptr;
    Weak<Node> focused_;
    bool isReloading_ = false;
};

/// What the server's list says. Null without such a member.
const JSON::Value& shopList(const char* member);

/// All runes of a kind with their grades and effects.
void goRuneGuide(MainMenuScene& screen, int kind);

}  // namespace RV
