/*
 * Plays the shop against a test server, with an account rich enough to buy and owning every hero.
 * A test changes the account with `arrange()`, then asks for the list and opens the shop again,
 * since an open screen was built from the earlier list. Purchases are judged by the gold, the
 * labels and whether client and server still agree. Two tests put a door before the server to
 * alter the lists on their way.
 */
#include <atomic>
#include <utility>

#include "Classes/Data/RewardQueue.h"
#include "Classes/Data/ShopInfo.h"
#include "Classes/Scene/Shop/ShopScene.h"
#include "engine/layout/Layout.h"
#include "engine/system/Files.h"
#include "engine/system/Host.h"
#include "engine/system/Log.h"
#include "engine/ui/ScrollView.h"
#include "host/server/Time.h"
#include "tests/Scene/ScreenTest.h"
#include "tests/server/Door.h"

using namespace RV;

namespace {

struct ShopTest : ScreenTest {
    ShopTest() {
        arrange({{"gold", 50000}, {"cash", 5000}, {"heroes", everyHero()}});
        openShop();
    }
    void openShop() {
        // The list has to be there before the scene is created.
        ASSERT_EQ(ask(Req::Shop::list), 0);
        open(createShop());
    }
};

TEST_F(ShopTest, CanBeRead) {
    const struct {
        const char* page;
        std::initializer_list<const char*> taps;
    } cases[] = {
        {"shop", {}}, {"shop_runes", {"Button_runebox"}}, {"shop_guide", {"Button_runebox", "Button_atk_guide"}}};
    for (const auto& c : cases) {
        // Opened anew for each language, so the taps start from the same page every time.
        lookAt(c.page, [&] {
            openShop();
            for (const char* button : c.taps) tap(button);
        });
    }
}

TEST_F(ShopTest, AVideoIsOfferedWhereThereAreSome) {
    EXPECT_FALSE(find("Button_PLAY"));
    // The button depends on this handler, so the shop is opened again once it is set.
    engine::Host::main().playAd = [] {};
    lookAt("shop_video", [&] { openShop(); });
    EXPECT_TRUE(find("Button_PLAY"));
}

TEST_F(ShopTest, PopupsCanBeRead) {
    const std::pair<const char*, const char*> cases[] = {
        {"shop_offer", "btnDirectBox0"}, {"shop_chest", "thum_shop_hero_box"}, {"shop_info", "Button_info"}};
    for (const auto& c : cases) {
        lookAt(c.first, [&] {
            openShop();
            tap(c.second);
        });
    }
    lookAt("shop_gold", [&] {
        openShop();
        // The gold lies further down, and `tap()` refuses a middle outside the screen.
        dynamic_cast<engine::ScrollView*>(find("ScrollView_1"))->jumpToBottom();
        tap("thum_shop_gold");
    });
    lookAt("shop_rune_box", [&] {
        openShop();
        tap("Button_runebox");
        tap("thum_shop_runebox_magic");
    });
}

TEST_F(ShopTest, TheFreeBoxOpensInTheSecondInWhichItsTimeHasCome) {
    // The time is exactly now, the edge at which the box must already count as free.
    arrange({{"freeRuneBox", server::now()}});
    openShop();
    tap("Button_runebox");
    EXPECT_TRUE(find("thum_shop_runebox_free"));
}

TEST_F(ShopTest, EachPieceOfAHeroIsPaidOnceAndTheOfferStays) {
    tap("btnDirectBox0");
    const std::string left = text("f_Text_hero_num_1");
    // The second tap uses the same popup, which must have stayed open after the first purchase.
    for (int i = 0; i < 2; ++i) tap("Button_OK_0");
    EXPECT_NE(text("f_Text_hero_num_1"), left);
    EXPECT_FALSE(RewardQueue::hasReward());
    expectInStep();
}

TEST_F(ShopTest, NobodyElseIsBoughtWhenTheHeroesChangeBelowAnOpenOffer) {
    tap("btnDirectBox0");
    // Kept before the change, to compare the hero and the gold with afterwards.
    const int shown = JSON::getInt(shopList("directBox"), "value1"), gold = user().gold;
    arrange({{"heroes", {{std::to_string(shown), {{"level", 15}}}}}});
    ASSERT_EQ(ask(Req::Shop::list), 0);
    // Without another hero in the offer the rest would prove nothing.
    ASSERT_NE(JSON::getInt(shopList("directBox"), "value1"), shown);
    tap("Button_OK_0");
    EXPECT_EQ(user().gold, gold);
    expectInStep();
}

TEST_F(ShopTest, WhenASaleEndsTheNextListComesEvenIfTheClockRunsAhead) {
    // The door answers on another thread, hence the atomic. It is declared before the door, and so
    // outlives its handler.
    std::atomic<int> asked = 0;
    const Door door([&](const auto& request, auto& response) {
        Door::letThrough(server->url(), request, response);
        // Only requests for the list are counted. The first two get a sale that ended long ago;
        // the third passes unchanged.
        if (!request.path.ends_with("/shop/list") || ++asked > 2) return;
        Json reply = Json::parse(response.body);
        reply["GoldSaleEndTime"] = "2020-01-01 00:00:00";
        response.body = reply.dump();
    });
    ServerAddr::getInstance()->address = door.url;
    ASSERT_EQ(ask(Req::Shop::list), 0);
    open(createShop());
    tap("btnDirectBox0");
    // One request is the test's own, the second comes from the open shop. The popup must survive
    // until the third brings a new list.
    EXPECT_EQ(asked, 2) << "too early";
    EXPECT_EQ(openPopups().size(), 1) << "it is the same list still";
    EXPECT_TRUE(letPassUntil([] { return openPopups().empty(); })) << "its heroes and prices are those of before";
    EXPECT_EQ(asked, 3);
}

TEST_F(ShopTest, ASaleThatIsOverForEverIsSeldomAskedAbout) {
    std::atomic<int> asked = 0;
    const Door door([&](const auto& request, auto& response) {
        Door::letThrough(server->url(), request, response);
        if (!request.path.ends_with("/shop/list")) return;
        ++asked;
        Json reply = Json::parse(response.body);
        reply["GoldSaleEndTime"] = "2020-01-01 00:00:00";
        response.body = reply.dump();
    });
    ServerAddr::getInstance()->address = door.url;
    openShop();
    pass(60);
    // A minute passes with a sale that is over in every answer, so asking again at each tick would
    // go far beyond this.
    EXPECT_LT(asked, 8);
}

TEST_F(ShopTest, OnlyWhatIsSoldCountsAsSold) {
    std::vector<std::string> told;
    engine::Host::main().sendAnalytics = [&](const std::string& event) { told.push_back(event); };
    for (const int gems : {0, 5000}) {
        arrange({{"cash", gems}});
        openShop();
        tap("Button_runebox");
        tap("thum_shop_runebox_magic");
        tap("Button_buy");
        // `told` is kept over both rounds: 0 events after the round without gems, 1 after the one
        // with 5000.
        EXPECT_EQ(told.size(), gems > 0) << "with " << gems << " gems";
    }
    // The handler refers to the local `told`, and must go before it does.
    engine::Host::main().sendAnalytics = {};
}

TEST_F(ShopTest, WhatIsSoldOutCannotBeBought) {
    Json bought;
    // Every hero gets the count, because the test doesn't know which ones are offered.
    for (const int id : heroIds()) bought[std::to_string(id)] = 20;
    arrange({{"heroOffers", {{"until", "2099-01-01 00:00:00"}, {"bought", bought}}}});
    openShop();
    for (const char* offer : {"btnDirectBox0", "btnDirectBox1"}) tap(offer);
    EXPECT_TRUE(kx::openPopups().empty());
}

TEST_F(ShopTest, ABoughtBoxOpensShowsItsRuneAndLeadsBack) {
    tap("Button_runebox");
    tap("thum_shop_runebox_silver");
    const int gold = user().gold;
    // The second tap comes before the answer to the first.
    const engine::Node* buy = find("Button_buy");
    ASSERT_TRUE(buy);
    // Worked out once and touched directly, as `tap()` would wait for the answer and might not
    // find the button again.
    const engine::Vec2 place = buy->toWorld(engine::Vec2(buy->size) * 0.5f);
    for (int tap = 0; tap < 2; ++tap) {
        director.input.began(1, place);
        director.input.ended(1, place);
        pass(0.02f);
    }
    settle();
    // Paid once: two purchases would have cost 3000.
    EXPECT_EQ(user().gold, gold - 1500);
    pass(4);
    EXPECT_TRUE(find("rune_1_11")) << "what was in it";
    tapAt({320, 300});
    EXPECT_TRUE(find("Button_runebox")) << "back in the shop";
    expectInStep();
}

TEST_F(ShopTest, ABoxThatCannotBeShownHoldsNobodyUp) {
    // Layouts are missing on purpose here, which would otherwise fail the test.
    engine::onMissing = {};
    // The sources are shared by the whole program, so they are kept and put back at the end.
    const auto layouts = std::exchange(engine::Layouts::main().sources, {});
    engine::Files::main().clearSearchPaths();
    for (const Box box : {Box::None, Box::HeroChest}) {
        engine::Scene* scene = createBoxOpen(box);
        // Doesn't keep the node alive, so it turns empty once the scene has gone by itself.
        const Weak<engine::Node> shown = scene->children().front();
        director.replaceScene(scene);
        pass(1);
        EXPECT_FALSE(shown) << static_cast<int>(box);
    }
    engine::Layouts::main().sources = layouts;
}

}  // namespace
