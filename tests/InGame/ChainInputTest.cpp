/*
 * Plays touches on a board and checks which units are taken up, how the chain grows and shrinks,
 * and what happens when the finger lifts. A touch begins at a place, moves over others, and then
 * ends or is cancelled. The chain itself lives in the board, so each test compares the board's
 * state after the touch.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;
using namespace testing;

namespace {

// Turns places into the positions that the input code expects. It keeps a reference to the battle,
// which therefore has to outlive it.
struct Finger : ChainInput {
    explicit Finger(BattleTest& battle) : ChainInput(battle.board), battle(battle) {}

    bool touch(int place) { return began(battle.cell(place)->position); }
    /// Moves on, a little beside the middle of each cell. Returns the chain.
    Places over(const Places& way) {
        for (const int place : way) moved(battle.cell(place)->position + Vec2{20, -20});
        // The chain holds units, so each is traced back to its cell; the order stays that of the
        // chain.
        Cells chain;
        for (const BlockBase* unit : battle.board.chain) chain.push_back(unit->getCell());
        return battle.places(chain);
    }

    BattleTest& battle;
};

TEST(ChainInput, TheChainFollowsTheFingerBackAndForth) {
    BattleTest battle(
        "H r r r\n"
        "g g r r");
    Finger finger(battle);
    ASSERT_TRUE(finger.touch(0));
    EXPECT_EQ(finger.over({0}), cells({0}));
    EXPECT_EQ(finger.over({1, 2, 6, 7}), cells({0, 1, 2, 6, 7}));
    // Coming from 7, place 3 is added first. Then 2, which is already the third link, cuts off 6,
    // 7 and 3.
    EXPECT_EQ(finger.over({3, 2}), cells({0, 1, 2})) << "one that is in the chain cuts it";
    for (const int place : {3, 6, 7}) EXPECT_EQ(battle.at(place)->state, BlockState::Idle) << place;
    // The green block at 5 is passed over without ending the chain, and 7 can still join because
    // it touches 2 diagonally.
    EXPECT_EQ(finger.over({5, 7}), cells({0, 1, 2, 7})) << "green does not follow red";

    // The pointer is taken before the finger lifts, since the hero leaves place 0 then.
    const auto* hero = static_cast<const BlockChar*>(battle.at(0));
    finger.ended();
    // Four links make three steps: the hero's own cell is not part of the path.
    EXPECT_THAT(battle.board.path, SizeIs(3));
    EXPECT_EQ(hero->getCell(), battle.cell(7));
    EXPECT_THAT(battle.board.chain, IsEmpty());
}

TEST(ChainInput, AHeroIsPutBackByATapAndByAnInterruption) {
    for (const bool isInterrupted : {false, true}) {
        BattleTest battle("r H r H");
        Finger finger(battle);
        ASSERT_TRUE(finger.touch(1));
        EXPECT_FALSE(finger.touch(3)) << "a second finger";
        if (isInterrupted) {
            finger.over({2});
            finger.cancelled();
        } else {
            finger.ended();
        }
        // Both ways of giving up must undo everything: the blocks are idle, both heroes can be
        // selected again and nobody is acting. Otherwise the last touch would be refused.
        for (const int place : {1, 2, 3}) EXPECT_EQ(battle.at(place)->state, BlockState::Idle);
        for (const int place : {1, 3}) EXPECT_TRUE(battle.at(place)->node->child("select_box"));
        EXPECT_EQ(battle.board.actingUnit(), nullptr);
        EXPECT_TRUE(finger.touch(3));
    }
}

TEST(ChainInput, OnlyWhoMayActIsTakenUp) {
    const std::pair<const char*, std::function<void(BattleTest&)>> cases[]{
        {"nobody there", [](BattleTest& battle) { battle.at(0)->node->position.x += kCell; }},
        {"has acted", [](BattleTest& battle) { battle.at(0)->attackTimes = 0; }},
        {"played by the AI", [](BattleTest& battle) { battle.at(0)->controller = BlockController::AI; }},
        {"in chains",
         [](BattleTest& battle) {
             battle.at(0)->setAddOn(BlockBase::create(nullptr, BlockCategory::Gimmick, kChain));
         }},
        {"input is frozen", [](BattleTest& battle) { battle.board.waitFor(Board::Play::Closed); }},
        {"the others' turn", [](BattleTest&) { teams().currentTeamId = 2; }},
        {"between two rounds", [](BattleTest&) { teams().currentTeamId = 3; }},
    };
    // Each case spoils one condition in a fresh battle whose hero could otherwise be taken up, so
    // a refusal can be put down to that change alone.
    for (const auto& [why, change] : cases) {
        BattleTest battle("H r E");
        change(battle);
        EXPECT_FALSE(Finger(battle).touch(0)) << why;
    }
}

TEST(ChainInput, ATargetIsChosenByItsBox) {
    BattleTest battle("H r E r");
    battle.drag({0, 1});
    // The drag has put the hero on place 1, beside the enemy at 2, and so it comes to aim.
    auto& hero = static_cast<BlockChar&>(*battle.at(1));
    battle.pass(3);
    ASSERT_EQ(hero.state, BlockState::AimAttack);

    Finger finger(battle);
    EXPECT_FALSE(finger.touch(3));
    EXPECT_EQ(hero.state, BlockState::AimAttack) << "it goes on waiting";
    // Only the controller changes between the two touches on the same enemy, so the refusal
    // depends on who aims and not on the target.
    hero.controller = BlockController::Other;
    EXPECT_FALSE(finger.touch(2)) << "somebody else aims";
    hero.controller = BlockController::User;
    EXPECT_TRUE(finger.touch(2));
    EXPECT_EQ(battle.board.play(), Board::Play::Action);
    battle.settle();
    EXPECT_LT(battle.at(2)->hp, battle.at(2)->maxHp);
}

}  // namespace
