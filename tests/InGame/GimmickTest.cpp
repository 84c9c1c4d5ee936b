/*
 * Hits gimmicks directly through explode() and checks what breaks, who is rewarded and what is
 * left on the cell. Bricks lose HP, a chain takes one blow for its carrier, ice counts layers, and
 * bombs are only armed by hits and go off once the board is realigned.
 */
#include "Classes/InGame/Block/BlockGimic.h"
#include "tests/InGame/TestHero.h"

using namespace RV;
using namespace testing;

namespace {

void hit(BattleTest& battle, int place, BlockBase* attacker, int damage) {
    battle.at(place)->explode(attacker, battle.cell(place), damage, kPlainHit);
}

TEST(Gimmick, ABrickBreaksUnderAnyonesHits) {
    BattleTest battle("{14} .");
    TestHero& hero = addHero(battle, 1, 1);
    battle.at(0)->giveSkPoint = 10;
    // The brick starts with 1500 HP, so the second hit of 500 is just enough, and its 10 points go
    // to whoever lands it.
    hit(battle, 0, nullptr, 1000);
    ASSERT_TRUE(battle.at(0));
    EXPECT_EQ(battle.at(0)->hp, 500);
    hit(battle, 0, &hero, 500);
    EXPECT_EQ(battle.at(0), nullptr);
    EXPECT_EQ(hero.gainedSp, 10);
}

TEST(Gimmick, AChainTakesTheHitsOfItsCarrier) {
    BattleTest battle("{14} .");
    TestHero& hero = addHero(battle, 1, 1);
    auto* brick = static_cast<BlockGimic*>(battle.at(0));
    brick->remainTurn = 2;
    brick->setAddOn(BlockBase::create(nullptr, BlockCategory::Gimmick, kChain));
    hit(battle, 0, nullptr, 2000);
    // While the chain holds, the countdown stands still at 2. Once it is broken, the first update
    // brings no attack and the second one does.
    brick->updateAttackTimes();
    EXPECT_TRUE(brick->addOn && brick->isStay());
    EXPECT_EQ(brick->remainTurn, 2);

    hit(battle, 0, &hero, 2000);
    EXPECT_FALSE(brick->addOn);
    EXPECT_EQ(brick->hp, brick->maxHp);
    brick->updateAttackTimes();
    EXPECT_EQ(brick->attackTimes, 0);
    brick->updateAttackTimes();
    EXPECT_EQ(brick->attackTimes, 1);
}

TEST(Gimmick, AChainGoesWithItsCarrier) {
    BattleTest battle("r");
    BlockBase* chain = BlockBase::create(nullptr, BlockCategory::Gimmick, kChain);
    battle.board.triggerGimmicks.push_back(chain);
    battle.at(0)->setAddOn(chain);
    // The board still lists the chain when its carrier dies, so realign() and settle() have to
    // cope with both being gone.
    battle.at(0)->die();
    battle.board.realign();
    battle.settle();
}

TEST(Gimmick, IceGivesWayLayerByLayer) {
    BattleTest battle("r . .");
    TestHero &hero = addHero(battle, 1, 1), &enemy = addHero(battle, 2, 2);
    BoardCell* cell = battle.cell(0);
    BlockBase* block = cell->block;
    BlockBase* ice = cell->cover = BlockBase::create(cell, BlockCategory::Gimmick, kIce);
    ice->setRemainLife(2);
    ice->idle();
    // The damage is 0 because ice counts hits. The enemy's does not count, the hero's takes it
    // from 2 to 1, and one without an attacker takes the last layer.
    for (BlockBase* attacker : {&enemy, &hero}) ice->explode(attacker, cell, 0, kPlainHit);
    EXPECT_EQ(cell->cover, ice);
    EXPECT_EQ(ice->remainLife, 1);
    ice->explode(nullptr, cell, 0, kPlainHit);
    EXPECT_EQ(cell->cover, nullptr);
    EXPECT_EQ(cell->block, block);
    EXPECT_THAT(battle.board.randomRespawnList, ElementsAre(block));
}

TEST(Gimmick, BombsSetEachOtherOff) {
    BattleTest battle(". {21} {21} {14} r .");
    TestHero &hero = addHero(battle, 5, 1), &enemy = addHero(battle, 0, 2);
    for (const int place : {1, 2}) battle.at(place)->skAtk = 500;
    battle.at(3)->hp = 900;
    enemy.motions["dead"] = "dead";

    hit(battle, 1, &enemy, 100);
    EXPECT_THAT(battle.board.armedUnits, IsEmpty());
    // The second hit must not arm the bomb twice. When it goes off it sets off its neighbour on
    // cell 2, whose 500 leave the brick 400 of its 900 HP.
    for (int again = 0; again < 2; ++again) hit(battle, 1, &hero, 100);
    EXPECT_THAT(battle.board.armedUnits, ElementsAre(battle.at(1)));
    battle.board.realign();
    battle.settle();
    EXPECT_EQ(battle.text(), ". . . {14} r ?");
    EXPECT_EQ(battle.at(3)->hp, 400);
}

}  // namespace
