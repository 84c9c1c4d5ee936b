/*
 * Checks what heroes have in common: where their stats come from, who leads them, and how a move
 * along a chain runs and ends. Each test builds a BattleTest from a text board, whose places count
 * from 0, left to right and row by row. It then drags and aims or calls the units directly, lets
 * time run and reads the board back. Teams and stage are reached through global accessors, so the
 * battle has to be built before they are used.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/JsonTable.h"
#include "tests/InGame/BattleTest.h"
#include "tests/InGame/HeroIds.h"

using namespace RV;
using namespace testing;

namespace {

// The place must hold a block; one that is no BlockChar makes the reference cast throw.
BlockChar& heroAt(const BattleTest& battle, int place) {
    return dynamic_cast<BlockChar&>(*battle.at(place));
}

TEST(Hero, StatsComeFromTheAdventureOrTheRecordOrTheLevel) {
    BattleTest battle(".");
    JsonTable& tables = *JsonTable::getInstance();
    tables.loadFromFile("Hero.json", "Hero", "KEY");
    tables.loadFromFile("LevelupHero_1.json", "LevelupHero_1", "LV");
    HeroInfo record;
    record.level = 3;
    record.atkBonus = 7;
    const int adventure = tables.getInt("HeroAdventure", 1, "ATK"), level3 = tables.getInt("LevelupHero_1", 3, "ATK");
    // The adventure row passes the same record, yet neither its level nor its bonus of 7 may count
    // there. Without a record, the level given to create decides alone.
    const struct {
        StageMode mode;
        HeroInfo* record;
        int atk;
    } rows[]{{StageMode::Adventure, &record, adventure},
             {StageMode::League, &record, level3 + 7},
             {StageMode::League, nullptr, level3}};
    for (const auto& row : rows) {
        stage().mode = row.mode;
        EXPECT_EQ(BlockBase::create(nullptr, BlockCategory::Hero, 1, 3, row.record)->atk, row.atk);
    }
}

TEST(Hero, MayStandWithoutASide) {
    for (const int id : heroIds()) {
        SCOPED_TRACE(id);
        // The spec for H names no team. The test has no expectations of its own: it passes when
        // the passive, the blows and the realigning all get through without one.
        BattleTest battle("E H r r r", {.letters = {{'H', {.type = BlockCategory::Hero, .id = id}}}});
        BlockChar &enemy = heroAt(battle, 0), &hero = heroAt(battle, 1);
        enemy.currentSkill = enemy.attackSkill;
        // A light blow and then one of full health, so that both surviving and falling are run.
        for (const int damage : {1, hero.maxHp}) {
            battle.pass(hero.doPassivOnTeamReady());
            hero.explode(&enemy, battle.cell(1), damage, kPlainHit);
            battle.board.realign();
            battle.settle();
        }
    }
}

TEST(Hero, WhoeverLeadsItIsToldApart) {
    BattleTest battle("r r r");
    // Frees cell 0 before spawning there, so each call replaces the unit of the call before.
    const auto leaderOf = [&](BlockSpec spec) {
        battle.at(0)->vanish();
        return spawnUnit(battle.cell(0), spec)->controller;
    };
    EXPECT_EQ(leaderOf({.type = BlockCategory::Hero, .id = 1, .team = 2, .controlType = BlockController::Other}),
              BlockController::Other);
    EXPECT_EQ(leaderOf(theirs(1)), BlockController::AI);
    EXPECT_EQ(leaderOf({.type = BlockCategory::AIHero, .id = 1, .team = 2}), BlockController::AI)
        << "a hero that is always the AI's";
}

TEST(Hero, PickingOnePutsTheHighlightOut) {
    BattleTest battle("H H");
    Node *top = battle.board.layer(Layer::Top), *units = battle.board.layer(Layer::Unit);
    // Highlighting lifts both heroes from the unit layer to the top one, over a shade. Picking
    // either must bring both back and remove the shade.
    teams().getPlayerTeamInfo()->enableHighlightUnit();
    EXPECT_EQ(top->children().size(), 3u) << "a shade and two heroes";
    EXPECT_TRUE(units->children().empty());
    battle.at(0)->pick();
    EXPECT_TRUE(top->children().empty());
    EXPECT_EQ(units->children().size(), 2u);
}

// --- moves ---

TEST(HeroMove, DrainsTheChainAndStrikesFromItsEnd) {
    BattleTest::atEveryFrameRate(
        "v v v v\n"
        "H r * g\n"
        "b b y E",
        {.rail = "b y"}, [](BattleTest& battle) {
            BlockChar &hero = heroAt(battle, 4), &enemy = heroAt(battle, 11);
            const int hp = enemy.hp;
            battle.drag({4, 5, 6});
            // Three places are dragged over but the path has two: it leaves out place 6, where the
            // hero ends up.
            EXPECT_EQ(battle.places(battle.board.path), cells({4, 5}));
            battle.aim(11);
            battle.settle();
            // The rail's b and y fill places 4 and 5, which the chain emptied, while the row above
            // stays where it is.
            EXPECT_EQ(battle.text(),
                      "v v v v\n"
                      "b y H g\n"
                      "b b y E");
            EXPECT_EQ(enemy.hp, hp - hero.atk);
            EXPECT_EQ(hero.attackTimes, 0);
        });
}

TEST(HeroMove, AHeroLetGoAtOnceMayBePickedAgain) {
    BattleTest battle("H r");
    battle.drag({0});
    battle.pass(3);
    // Letting go on the starting cell does not count as a turn, so the hero can still make his
    // real move below.
    EXPECT_EQ(battle.referee.updates, 0);
    battle.drag({0, 1});
    battle.aim(0);
    battle.settle();
    EXPECT_EQ(battle.text(), ". H");
}

/// A brick plays each way out.
TEST(HeroMove, PortalsLeadToAFreeNeighbour) {
    struct Case {
        std::string board;  // in at 1, out at 5
        int exit;
        const char* why;
    };
    // With a single row, the far portal at 5 has only 4 and 6 beside it. In the first case 4 is
    // blocked and 6 holds a plain block, so the hero comes out at 6.
    const Case cases[]{
        {"H {26} # . # {27} b # r", 6, "beside the other end"},
        {"H {26} r # # {27} # # r", 2, "the other end is blocked"},
        {"H {26} # # R {27} # # r", 0, "a cube is no exit, but the cell that the hero has left is one"},
    };
    for (const auto& [board, exit, why] : cases) {
        BattleTest battle(board);
        EXPECT_THAT(battle.chainFrom(1), IsEmpty());
        const BlockBase* hero = battle.at(0);
        battle.drag({0, 1});
        battle.pass(5);
        EXPECT_EQ(battle.at(exit), hero) << why;
        EXPECT_TRUE(battle.at(1)->isGimic(kRedPortal));
    }
}

TEST(HeroMove, AHeroThatFindsNoExitComesBackSomewhere) {
    // There is no {27} for the portal to lead to, and beside it are only a wall and a block that
    // stays in place, so no ordinary exit is left.
    BattleTest battle(
        "r # H {14} {26}\n"
        "# # # # #");
    battle.at(3)->typeId = kYukiSword;  // stays when a chain runs through it
    BlockBase* hero = battle.at(2);
    hero->typeId = 33;
    teams().addBlock(1, battle.at(3));
    battle.drag({2, 3, 4});
    battle.settle();
    ASSERT_TRUE(hero->getCell());
    // Which cell he gets is left open; what matters is that hero and cell point at each other.
    EXPECT_EQ(hero->getCell()->block, hero);
    EXPECT_EQ(hero->attackTimes, 0);
}

TEST(HeroMove, ADoorLeadsOutOfTheRoom) {
    BattleTest battle(
        "H r {28}\n"
        "H b b");
    BlockChar& hero = heroAt(battle, 0);
    battle.drag({0, 1, 2});
    battle.settle();
    EXPECT_EQ(hero.getCell(), nullptr);
    EXPECT_TRUE(battle.at(2)->isGimic(kOpenDoor));
    EXPECT_TRUE(hero.isEscaped);
    // Refreshing the attacks must give none to a hero who is off the board, although he still
    // belongs to his team's units.
    hero.updateAttackTimes();
    EXPECT_EQ(hero.attackTimes, 0);
    EXPECT_THAT(teams().getPlayerTeamUnits(), Contains(&hero));
}

}  // namespace
