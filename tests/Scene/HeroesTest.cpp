/*
 * Goes through the heroes' pages by tapping: raising and buying heroes, and putting on, replacing
 * and taking off runes. The constructor arranges gold, gems, pieces and runes so that the first
 * hero can do all this while the second falls short of pieces but wears runes. Tests reach a state
 * with `openHero` and a row of taps, then compare what the page shows with the records. Some
 * change the server's records or leave the page in between, to see that both still agree.
 */
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Heroes/HeroInfoPage.h"
#include "engine/system/Files.h"
#include "engine/ui/ScrollView.h"
#include "tests/InGame/HeroIds.h"
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

constexpr const char *kFirstSlot = "runebox_box_atk_1", *kSecondSlot = "runebox_box_atk_2";
// These name places in the list of runes on offer, not certain runes. For the first attack slot
// rune_0 is item 5 at first, and item 3 once 5 is worn.
constexpr const char *kBestRune = "rune_0", *kOtherRune = "rune_1";

/// A player of level 8 with runes for every kind of slot. The first hero can rise, the second lacks pieces.
struct HeroesTest : ScreenTest {
    HeroesTest() {
        // Twelve items make one type: 5 gives 1 + 4 / 12 = 1, 13 gives 1 + 12 / 12 = 2, and 25
        // gives 1 + 24 / 12 = 3.
        const auto rune = [](int seq, int itemId) {
            return Json{{"seq", seq}, {"itemId", itemId}, {"runeType", 1 + (itemId - 1) / 12}};
        };
        arrange(
            {{"level", 8},
             {"gold", 50000},
             {"cash", 500},
             {"heroes",
              {{"1", {{"level", 3}, {"cur_piece", 90}}},
               {"2", {{"level", 3}, {"cur_piece", 4}, {"atk_rune_01", 5}, {"hp_rune_01", 13}, {"sk_rune_01", 25}}}}},
             {"lastRune", 7},
             {"runes", {rune(1, 1), rune(2, 5), rune(3, 3), rune(4, 8), rune(5, 13), rune(6, 20), rune(7, 25)}}});
    }

    // Begins with a new heroes' page, so it can be called from any state, and popups from before
    // are gone.
    void openHero(int heroId) {
        open(createMyHeroes());
        RV::showHeroInfo(*screen<MainMenuScene>(), heroId);
        settle();
    }
    void tapAll(std::initializer_list<const char*> buttons) {
        for (const char* button : buttons) tap(button);
    }
    // Slots count from 1 as in the names of the buttons, but the array from 0: worn(1) reads
    // atkRunes[0]. A slot without a rune gives RuneInfo::kEmpty.
    int worn(int slot) const { return hero(1).atkRunes[static_cast<size_t>(slot - 1)].itemId; }
    /// Of the first hero, in a battle that begins now.
    int healthInBattle() {
        // Enters a training battle and adds up maxHp of the units of type 1; other units count 0.
        // It goes back to the heroes' page afterwards, so a hero's page that was open before is
        // gone.
        open(createTraining(3, false, 1));
        int health = 0;
        for (const BlockBase* unit : teams().getPlayerTeamUnits()) health += unit->typeId == 1 ? unit->maxHp : 0;
        open(createMyHeroes());
        return health;
    }
};

TEST_F(HeroesTest, EveryPageCanBeRead) {
    ask(Req::TesselLeague::getSeasonRewardInfo);
    // Each row names a picture, the hero whose page is opened, and the taps that lead on from
    // there. Later rows repeat the taps of earlier ones, because each picture starts from a new
    // page.
    const struct {
        const char* page;
        int heroId;
        std::initializer_list<const char*> taps;
    } pages[] = {
        {"hero", 1, {}},
        {"hero_short_of_pieces", 2, {}},
        {"hero_for_sale", 5, {}},
        {"hero_locked", 40, {}},
        {"buy", 5, {"Button_buy"}},
        {"details", 21, {"Button_tab_detail"}},
        {"video", 1, {"Button_youtube"}},
        {"upgrade", 1, {"Button_upgrade"}},
        {"level_up", 1, {"Button_upgrade", "Button_upgrade"}},
        {"runes", 1, {"Button_tab_rune"}},
        {"slot_locked", 1, {"Button_tab_rune", "runebox_box_atk_6"}},
        {"attack_runes", 1, {"Button_tab_rune", kFirstSlot}},
        {"rune_attach", 1, {"Button_tab_rune", kFirstSlot, kBestRune}},
        {"rune_attach_confirm", 1, {"Button_tab_rune", kFirstSlot, kBestRune, "Button_equipe"}},
        {"rune_edit", 2, {"Button_tab_rune", kFirstSlot}},
        {"rune_swap", 2, {"Button_tab_rune", kFirstSlot, "Button_equipe", kOtherRune}},
        {"rune_swap_confirm", 2, {"Button_tab_rune", kFirstSlot, "Button_equipe", kOtherRune, "Button_equipe"}},
        {"rune_detach", 2, {"Button_tab_rune", kFirstSlot, "Button_equipe", kFirstSlot}},
    };
    lookAt("heroes", [&] { open(createMyHeroes()); });
    lookAt("heroes_help", [&] {
        open(createMyHeroes());
        tap("Button_info");
    });
    lookAt("team_heroes", [&] { open(createTeamHero()); });
    for (const auto& [page, heroId, taps] : pages) {
        // Some compilers refuse to capture structured bindings in a lambda, so heroId and taps
        // become variables of its own. `page` is used outside of it and needs none.
        lookAt(page, [&, heroId = heroId, taps = taps] {
            openHero(heroId);
            tapAll(taps);
        });
    }
}

TEST_F(HeroesTest, ARisenHeroIsStrongerInTheNextBattleAndShownAgain) {
    const int before = healthInBattle();
    openHero(1);
    // The first tap opens the question, the second one on a button of the same name agrees.
    tapAll({"Button_upgrade", "Button_upgrade"});
    EXPECT_EQ(text("nl_Text_level"), "Level 4");
    // Closes the show of the new level, and the hero's page below must have been brought up to
    // date as well.
    tapAt({320, 700});
    EXPECT_EQ(text("Text_LEVEL_NUM"), "Lv 4");
    EXPECT_EQ(text("nl_Text_gold_num"), std::to_string(user().gold));
    expectInStep();
    // Comes last, since it leaves the page that the lines above read.
    EXPECT_GT(healthInBattle(), before);
}

TEST_F(HeroesTest, OnlyWhoHasThePiecesAndTheGoldCanRise) {
    openHero(2);
    tap("Button_upgrade");
    // The second hero has 4 pieces, too few to rise, so the question must not come up although
    // there is gold enough.
    EXPECT_FALSE(says(kx::localText("Hero_common_Lang", "CONFIRM_UPGRADE_DSC")));
    const int price = hero(1).lvupGold;
    // Tries both sides of the limit: one coin less than the price is refused, and exactly the
    // price is enough.
    for (const auto& [gold, message] : {std::pair{price - 1, kx::localText("Popup_Lang", "DSC_NOT_ENOUGH_GOLD_1")},
                                        {price, kx::localText("Hero_common_Lang", "CONFIRM_UPGRADE_DSC")}}) {
        arrange({{"gold", gold}});
        openHero(1);
        tap("Button_upgrade");
        EXPECT_TRUE(says(message)) << gold;
    }
    arrange({{"heroes", {{"1", {{"level", hero(1).getMaxLevel()}}}}}});
    openHero(1);
    EXPECT_FALSE(find("Button_upgrade"));
    EXPECT_EQ(text("Text_UPGRADE_MAX"), kx::localText("OS_error_Lang", "302"));
}

TEST_F(HeroesTest, ARuneIsPutOnReplacedAndTakenOff) {
    openHero(1);
    tapAll({"Button_tab_rune", kFirstSlot, kBestRune, "Button_equipe", "Button_ok"});
    EXPECT_EQ(worn(1), 5);
    EXPECT_GT(hero(1).atkBonus, 0);
    expectInStep();

    // The slot stays selected, so that the next rune replaces this one.
    const int gems = user().cash;
    tap(kBestRune);
    // Item 3 is weaker than item 5, which is worn, and the page warns of that before the exchange.
    EXPECT_TRUE(find("arrow_stat_down_8"));
    tap("Button_equipe");
    tap("Button_OK");
    EXPECT_EQ(worn(1), 3);
    // An exchange costs the price for clearing the old rune, item 5, not that of the new one.
    EXPECT_EQ(text("nl_Text_gem_num"), std::to_string(gems - RuneInfo{.itemId = 5}.getClearPrice()));
    expectInStep();

    // Selecting another slot must redirect the next rune, or it would replace the one in the first
    // slot.
    tap(kSecondSlot);
    tapAll({kOtherRune, "Button_equipe", "Button_ok"});
    EXPECT_GT(worn(2), 0) << "the slot that was selected last gets the rune";
    tap(kFirstSlot);
    // With a worn rune selected and no other one chosen, the same button takes the rune off.
    tapAll({"Button_equipe", "Button_OK"});
    EXPECT_EQ(worn(1), RuneInfo::kEmpty);
    expectInStep();
}

TEST_F(HeroesTest, ARuneThatIsRefusedLeavesThePageAsTheRecordsAre) {
    openHero(1);
    tapAll({"Button_tab_rune", kFirstSlot, kBestRune, "Button_equipe"});
    // The records change while the question is open: the loose runes are gone and item 5 is worn
    // already, so the server has to refuse what Button_ok asks for.
    arrange({{"runes", Json::array()}, {"heroes", {{"1", {{"atk_rune_01", 5}}}}}});
    tap("Button_ok");
    pressBack();  // the error
    EXPECT_TRUE(find(kFirstSlot));
    // After the error the page must follow the records, which hold no loose rune to offer.
    EXPECT_FALSE(find(kBestRune));
}

TEST_F(HeroesTest, WhoLeavesBeforeTheAnswerStillWearsTheRune) {
    ask(Req::TesselLeague::info);  // the home page asks for it else, and for the day's gold with it
    openHero(1);
    tapAll({"Button_tab_rune", kFirstSlot, kBestRune, "Button_equipe"});
    engine::Node* ok = find("Button_ok");
    const engine::Vec2 middle = ok->toWorld(engine::Vec2(ok->size) * 0.5f);
    // Touched by hand, so that the scene can be replaced before the answer comes.
    director.input.began(1, middle);
    director.input.ended(1, middle);
    director.replaceScene(createTesselLeagueMain());
    settle();
    // The answer arrives when the page that asked is gone, so it has to reach the hero's record
    // without the help of that page.
    EXPECT_EQ(worn(1), 5);
    EXPECT_GT(hero(1).atkBonus, 0);
    expectInStep();
}

TEST_F(HeroesTest, AHeroIsBoughtOnceAndShown) {
    openHero(5);
    const int gold = user().gold, price = hero(5).getPrice();
    // Kept as a place, because the second tap goes to the same spot when the question already lies
    // over the button.
    const engine::Vec2 buy = find("Button_buy")->toWorld({20, 20});
    touch("Button_buy");
    tapAt(buy);  // no second tap closes the question or skips the answer
    touch("Button_buy");
    while (isLoading()) pass(0.02f);
    pass(0.1f);
    tapAt({320, 700});
    EXPECT_TRUE(says(kx::localText("Show_Lang", "GET_HERO")));
    EXPECT_TRUE(hero(5).owned);
    EXPECT_EQ(user().gold, gold - price);
    expectInStep();
    tapAt({320, 700});
    // The purchase makes this the fifth hero owned, counted against all there are.
    EXPECT_TRUE(says(kx::format("5/%zu", heroIds().size())));
}

TEST_F(HeroesTest, AHeroCostsWhatTheListSays) {
    arrange({{"level", 1}});
    open(createMyHeroes());
    auto* list = dynamic_cast<engine::ScrollView*>(find("ScrollView_1"));
    ASSERT_TRUE(list);
    // The content stands at list height minus content height when its top is in view. With 800 and
    // 2000 that is -1200, and adding 400 scrolls down to -800.
    list->jumpTo(list->size.height - list->inner->size.height + 400);
    // Collected before the first tap, because the popup of a hero has a label of the same name,
    // which is the one that text() reads below.
    std::vector<const engine::Label*> prices;
    for (const engine::Node* node : shown()) {
        const auto* label = dynamic_cast<const engine::Label*>(node);
        if (label && label->name == "nl_Text_price") prices.push_back(label);
    }
    int offers = 0;
    for (const engine::Label* price : prices) {
        const engine::Vec2 place = price->toWorld({10, 10});
        // Leaves out prices near or beyond the edges, where a tap could miss the hero.
        if (place.y < 100 || place.y > 900) continue;
        tapAt(place);
        if (find("Button_unlock_buy")) {
            ++offers;
            EXPECT_EQ(text("nl_Text_price"), price->text()) << text("Text_HERO_NAME");
        }
        // Not each tap opens a popup, and without one the back key would leave the page.
        if (!kx::openPopups().empty()) pressBack();
    }
    // Without this the test would also pass if no price had been compared.
    EXPECT_GT(offers, 0);
}

TEST_F(HeroesTest, AHeroThatAsksForNothingIsSimplyBought) {
    Files::write(folder + "OneHero.json",
                 R"({"data": [{"KEY": 40, "TIER": 2, "OPTION_01_TYPE": 5, "OPTION_01_VAL": 1}]})");
    Files::main().addSearchPath(folder + "", true);
    // Loads a row for hero 40 into the Hero table that names no condition for unlocking, so the
    // page has to offer a plain purchase.
    kx::JsonTable::getInstance()->loadFromFile("OneHero.json", "Hero", "KEY");
    openHero(40);
    // The line break belongs to the name of the label.
    EXPECT_EQ(text("f_Text_UNLOCK_BUY\n"), kx::localText("Hero_common_Lang", "BUY_HERO"));
}

TEST_F(HeroesTest, RunesOfARisenHeroGrowWithThem) {
    arrange({{"heroes", {{"2", {{"cur_piece", 90}}}}}});
    ASSERT_EQ(ask(Req::Heroes::levelUp, 2), 0);
    // A copy whose rune bonuses are worked out anew, as for an opponent. If the rise had left the
    // old bonuses in the player's own record, the two would differ in attack or health.
    HeroInfo opponentSees = hero(2);
    opponentSees.updateRuneStatus();
    EXPECT_EQ(hero(2).getAtk(), opponentSees.getAtk());
    EXPECT_EQ(hero(2).getHp(), opponentSees.getHp());
}

TEST_F(HeroesTest, APlaceExplainsItselfUntilThePlayerAgrees) {
    // The order matters: cancelling leaves the explanation due, so the second round finds its
    // Button_ok. The other way round there would be no popup left to cancel.
    for (const auto& [button, isSeenAgain] : {std::pair{"Button_cancel", true}, {"Button_ok", false}}) {
        open(createTeamHero());
        tap(button);
        open(createTeamHero());
        EXPECT_EQ(find("Button_ok") != nullptr, isSeenAgain);
    }
}

}  // namespace
