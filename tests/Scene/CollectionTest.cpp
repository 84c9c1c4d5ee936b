/*
 * Goes through the player's runes and spells by tapping: paging, selling one rune or many, and
 * buying spells. The constructor hands out 50 runes, and the page counts and sums in the tests
 * follow from that number. A test that takes pictures opens its page anew before it goes on where
 * the state matters.
 */
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

/// Runes and spells that the player owns.
struct CollectionTest : ScreenTest {
    CollectionTest() {
        Json runes = Json::array();
        // The runes get seq 1001 to 1050, and itemId and runeType go round together: 35 gives item
        // 36 of type 3, 36 gives item 1 of type 1, and 50 gives item 15 of type 2.
        for (int seq = 1; seq <= 50; ++seq)
            runes.push_back({{"seq", 1000 + seq}, {"itemId", seq % 36 + 1}, {"runeType", seq % 36 / 12 + 1}});
        arrange({{"gold", 50000}, {"cash", 5000}, {"runes", runes}});
    }
};

TEST_F(CollectionTest, RunesCanBeReadPagedAndSold) {
    lookAt("runes", [&] { open(createInventory()); });
    EXPECT_EQ(text("nl_Text_page_count"), "1/2");
    lookAt("runes_order", [&] {
        open(createInventory());
        tap("Button_inven_sort");
    });
    open(createInventory());
    tap("Button_arrow_right");
    // The newest runes come first: 1050 down to 1003 fill the first page with 48, which leaves
    // 1002 and 1001.
    EXPECT_TRUE(find("rune_1002"));
    EXPECT_FALSE(find("rune_1003")) << "two are left for the second page";
    lookAt("rune", [&] {
        open(createInventory());
        tap("rune_1050");
    });
    open(createInventory());
    EXPECT_EQ(text("nl_Text_page_count"), "1/2") << "each visit begins on the first page";
    tap("Button_arrow_right");
    tap("rune_1002");
    const int gold = user().gold;
    tap("Button_sell");
    tap("Button_ok");
    tap("Button_ok");
    EXPECT_GT(user().gold, gold);
    // 49 runes still need two pages, and the sale leads back to the first.
    EXPECT_EQ(text("nl_Text_page_count"), "1/2");
    expectInStep();
}

TEST_F(CollectionTest, ManyRunesAreSoldTogether) {
    open(createInventory());
    tap("Button_select");
    tap("Button_SELL");
    EXPECT_FALSE(find("Button_sell")) << "there is nothing to sell yet";
    tap("rune_1050");
    tap("rune_1049");
    // A second tap takes the rune out of the selection again, so 1049 alone remains.
    tap("rune_1050");
    EXPECT_EQ(text("Text_SELECT_NUM"), "1/200");
    tap("CheckBox_1_0");
    EXPECT_EQ(text("Text_SELECT_NUM"), "2/200") << "the box belongs to its rune";
    lookAt("runes_sell", [&] {
        open(createInventory());
        tap("Button_select");
        tap("rune_1049");
    });
    tap("Button_cancel_0");
    // That is the whole first page, so the sale below leaves 50 - 48 = 2 runes.
    EXPECT_EQ(text("Text_SELECT_NUM"), "48/200");
    tap("Button_SELL");
    tap("Button_sell");
    tap("Button_ok");
    EXPECT_EQ(text("nl_Text_inventory_count"), "2/200");
    expectInStep();
}

TEST_F(CollectionTest, SpellsRiseAndAreBought) {
    lookAt("spells", [&] { open(createMySpell()); });
    lookAt("spell", [&] {
        open(createMySpell());
        tap("spell_1");
    });
    lookAt("spell_locked", [&] {
        open(createMySpell());
        tap("spell_2");
    });
    // The two spells start from different buttons, but both purchases are confirmed with
    // Button_buy.
    for (const auto& [spell, button] : {std::pair{2, "Button_buy"}, {3, "Button_unlock_buy"}}) {
        open(createMySpell());
        tap("spell_" + std::to_string(spell));
        tap(button);
        tap("Button_buy");
        EXPECT_TRUE(SpellInfoList::getInstance()->get(spell)->owned) << button;
        expectInStep();
    }
}

}  // namespace
