/*
 * Uses items in the midst of a battle and checks that play can go on afterwards. Item::create()
 * picks the item by its type, and use() takes effect at once or, for the skill gauge, waits for a
 * hero to be chosen. An item that brings a hero or asks for a choice holds back the player's
 * chains, which is why ChainInput is tried before and after. Most tests let the battle settle at
 * the end, to show that nothing is left waiting.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/InGame/Item/Item.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/JsonTable.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;
using namespace testing;

namespace {

TEST(Item, AnItemIsForTheWholeSide) {
    BattleTest battle("H H E");
    JsonTable::getInstance()->loadFromFile("Item.json", "Item", "KEY");
    // Nearly no health, so that healing shows, and its absence on the enemy too.
    for (const int place : {0, 1, 2}) battle.at(place)->hp = 1;
    for (const int type : {1, 3, 4}) Item::create(type)->use();
    for (const int place : {0, 1, 2}) {
        const BlockBase& hero = *battle.at(place);
        const bool isHelped = place < 2;
        // The share is read from the item table. The tolerance of 1 leaves room for rounding and
        // for the one point they began with.
        EXPECT_NEAR(hero.hp, isHelped ? hero.maxHp * Row("Item", 1).i("PARAM_01") / 100 : 1, 1);
        EXPECT_EQ(hero.atkBufRate > 0, isHelped);
        EXPECT_EQ(hero.isShielded, isHelped);
    }
    EXPECT_FALSE(stage().buffItemUsable);
}

TEST(Item, BlocksAreReplacedWhateverProtectsThem) {
    // Type 5 changes every block and spares heroes and empty cells, with one draw per block. The
    // next three put one special block in place of the only block there is.
    const struct {
        int type;
        std::string before, after;
        int draws;
    } rows[]{
        {5, "R E b", "* E *", 2}, {5, "H . E", "H . E", 0}, {6, "E R", "E {1}", 1},
        {7, "E R", "E {2}", 1},   {8, "E R", "E {15}", 1},
    };
    for (const auto& row : rows) {
        BattleTest battle(row.before);
        Item::create(row.type)->use();
        EXPECT_EQ(battle.text(), row.after);
        EXPECT_EQ(battle.draws(), row.draws);
        // The new blocks must outlast a realign.
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(battle.text(), row.after);
    }
    // One below and one above the types that exist, 1 to 16.
    EXPECT_FALSE(Item::create(0));
    EXPECT_FALSE(Item::create(17));
}

TEST(Item, AHeroComesForOneActionBeforeAllOthers) {
    for (int type = 9; type <= 16; ++type) {
        BattleTest battle("H r r r\nr r E r\nr r r r", {.rail = "r b g y"});
        Item::create(type)->use();
        // A weak handle, since the hero leaves after his action and the test has to see that he is
        // gone.
        const Weak<BlockChar> hero = static_cast<BlockChar*>(stage().itemHero.get());
        ASSERT_TRUE(hero);
        // Types 9 to 16 bring the heroes 1 to 8.
        EXPECT_EQ(hero->typeId, type - 8);
        EXPECT_FALSE(ChainInput(battle.board).began(battle.cell(0)->position));

        battle.drag(battle.places({hero->getCell(), hero->getChainables().front()}));
        battle.pass(2);
        // He may have acted and left already, or have nobody in reach; otherwise he waits for a
        // target.
        if (hero && !hero->attackBoxMarkers.empty()) hero->skillSelectTarget(hero->attackBoxMarkers.front().cell);
        battle.settle();
        EXPECT_FALSE(hero || stage().itemHero);
        battle.board.waitFor(Board::Play::Pick);
        // With the guest gone, the player's own hero can start a chain again.
        EXPECT_TRUE(ChainInput(battle.board).began(teams().getPlayerTeamUnits().front()->node->position));
    }
}

TEST(Item, AHeroComesWhereHeHasAWayOut) {
    const struct {
        std::string before;
        int draws;
    } rows[]{{"r E b b", 1}, {"r E b E", 0}};
    // Cell 0 is shut in by the enemy beside it, so one draw decides between the two blocks on the
    // right. In the second row cell 2 is shut in as well: nobody comes and nothing is drawn.
    for (const auto& [before, draws] : rows) {
        BattleTest battle(before);
        Item::create(9)->use();
        EXPECT_EQ(battle.text().front(), 'r') << "he would be locked in";
        EXPECT_EQ(battle.draws(), draws);
        EXPECT_EQ(static_cast<bool>(stage().itemHero), draws > 0);
    }
}

TEST(Item, AFullGaugeLetsTheBattleGoOn) {
    for (const bool isAiming : {false, true}) {
        BattleTest battle("H r E H");
        auto &hero = static_cast<BlockChar&>(*battle.at(0)), &other = static_cast<BlockChar&>(*battle.at(3));
        // Brings the first hero to the point where he waits for a target, so that the item is used
        // in the middle of his action.
        if (isAiming) {
            battle.drag({0, 1});
            battle.pass(2);
            ASSERT_EQ(hero.state, BlockState::AimAttack);
        }
        const auto item = std::make_shared<ItemSkillGauge>();
        if (!isAiming) battle.board.waitFor(Board::Play::Pick);
        item->use();
        if (!isAiming)
            EXPECT_FALSE(ChainInput(battle.board).began(battle.cell(0)->position)) << "the choice comes first";
        // While aiming, the hero who aims gets the points himself; otherwise the other one does.
        item->onSelectHero(isAiming ? hero : other);
        EXPECT_EQ((isAiming ? hero : other).spGauge, hero.superSkillCost);
        if (isAiming) {
            // His targets are still marked after the gauge is filled, so the interrupted attack
            // can be finished.
            EXPECT_THAT(hero.attackBoxMarkers, Not(IsEmpty()));
            hero.attack(hero.attackBoxMarkers.front().cell);
        }
        battle.settle();
    }
}

}  // namespace
