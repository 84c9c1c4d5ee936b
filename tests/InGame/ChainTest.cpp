/*
 * Checks which blocks may follow each other in a chain, how the chain is drawn, and how cubes and
 * other blocks break. The chain tests put one block in the middle of a ring of different ones and
 * list the places that may come next. The acting unit is registered with the board and changed in
 * place, as some ways depend on its kind, type or team. The cube tests hit a single block and read
 * the board's text after each blow.
 */
#include "Classes/InGame/Block/BlockColor.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;

namespace {

/// Somebody who acts or strikes.
struct Actor : BlockBase {
    // The team is looked up on construction, so the tests set up their battle first.
    explicit Actor(BlockCategory kind, int teamId = 1) {
        category = kind;
        team = teams().getTeamInfo(teamId);
    }
};

/// Every kind of block around the one in the middle. The brick plays a portal.
std::string around(const std::string& middle) {
    // The middle is place 4 and the brick place 8. Place 7 holds a cube, which is in none of the
    // expected lists.
    return "r b g\ny " + middle + " *\n+ R {14}";
}
constexpr int kPortal = 8;

TEST(Chain, WhoFollowsWhom) {
    struct Case {
        std::string from;
        Places next;  // in the order of the ring
    };
    // With red in the middle, the ring 0, 3, 6, 7, 8, 5, 2, 1 leaves the red block at 0, the
    // portal at 8 and the star at 5. The star takes any plain colour, but not the plus at 6, which
    // goes only with its like and the portal.
    const Case cases[]{
        {"r", {0, kPortal, 5}}, {"b", {kPortal, 5, 1}}, {"*", {0, 3, kPortal, 5, 2, 1}}, {"+", {6, kPortal}}};
    for (const auto& [from, next] : cases) {
        BattleTest battle(around(from));
        battle.at(kPortal)->typeId = kRedPortal;
        EXPECT_EQ(battle.chainFrom(4), next) << from;
        // What a hero may start with does not depend on the block in the middle, so the list is
        // the same in each round.
        EXPECT_EQ(battle.places(battle.cell(4)->getChainables()), cells({0, 3, 6, kPortal, 5, 2, 1})) << "from a hero";
    }
}

TEST(Chain, SomeWaysOpenForSomeUnitsOnly) {
    BattleTest battle(around("b"));
    BlockBase& gimmick = *battle.at(kPortal);
    Actor hero(BlockCategory::Hero);
    // The board keeps hold of this very unit, so later changes to its category or type count at
    // once.
    battle.board.takeUp(hero);
    gimmick.typeId = kBluePortal;
    EXPECT_EQ(battle.chainFrom(4), cells({kPortal, 5, 1}));
    hero.category = BlockCategory::Gimmick;
    EXPECT_EQ(battle.chainFrom(4), cells({5, 1})) << "no portals for the god of death";

    hero.category = BlockCategory::Hero;
    gimmick.typeId = kYukiSword;
    gimmick.team = hero.team;
    EXPECT_EQ(battle.chainFrom(4), cells({5, 1}));
    // The sword needs two things: an acting unit of type 33, and a sword on that unit's team. With
    // either one lacking, place 8 drops out of the list.
    hero.typeId = 33;
    EXPECT_EQ(battle.chainFrom(4), cells({kPortal, 5, 1}));
    gimmick.team = teams().getTeamInfo(2);
    EXPECT_EQ(battle.chainFrom(4), cells({5, 1}));
    gimmick.team = hero.team;

    // The star at 5 would fit by colour, but what is attached to it shuts it out.
    battle.at(5)->setAddOn(BlockBase::create(nullptr, BlockCategory::Gimmick, kChain));
    EXPECT_EQ(battle.chainFrom(4), cells({kPortal, 1})) << "a locked block";
}

TEST(Chain, IsShownLinkByLink) {
    struct Watcher : Actor {
        using Actor::Actor;
        std::vector<int> lengths;
        void doPassivOnShowChain(int length) override { lengths.push_back(length); }
    };
    BattleTest battle(". r\nr r");
    Watcher hero(BlockCategory::Hero);
    hero.setBoardCell(battle.cell(0));
    Board& board = battle.board;
    board.takeUp(hero);
    board.chain = {&hero};
    board.showChain();
    EXPECT_TRUE(board.layer(Layer::Chain)->children().empty());
    board.chain = {&hero, battle.at(1), battle.at(2)};
    board.showChain();
    // The hero alone gave no call. Three links give two, both with 2: the blocks after the hero,
    // not a running count.
    EXPECT_EQ(hero.lengths, (std::vector<int>{2, 2}));
    EXPECT_EQ(board.layer(Layer::Chain)->children().size(), 8u) << "two bonds, three links with a ring each";
    board.chain.clear();
    // Showing an empty chain must also take away what was drawn before.
    board.showChain();
    EXPECT_TRUE(board.layer(Layer::Chain)->children().empty());
}

// --- cubes ---

struct CubeTest : testing::Test {
    BattleTest battle{"R"};
    // Bound to the block on the board, so the battle has to be declared first. It stays the same
    // object when the cube turns into a plain block.
    BlockColor& block = static_cast<BlockColor&>(*battle.at(0));

    void hit(BlockBase* attacker, int kind = kPlainHit) { block.explode(attacker, battle.cell(0), 100, kind); }
};

// From level 2, the first hit leaves a cube, the second a plain block that can move, and the third
// an empty cell. The damage of 100 does not take several layers at once.
TEST_F(CubeTest, TakesAHitForEachLayer) {
    block.setCubeLevel(2);
    EXPECT_FALSE(battle.cell(0)->isMovable());
    hit(nullptr);
    EXPECT_EQ(battle.text(), "R");
    hit(nullptr);
    EXPECT_EQ(battle.text(), "r");
    EXPECT_TRUE(battle.cell(0)->isMovable());
    hit(nullptr);
    EXPECT_EQ(battle.text(), ".");
}

TEST_F(CubeTest, OnlyThePlayersSideBreaksItInAnAdventure) {
    Actor minion(BlockCategory::Gimmick, 2), hero(BlockCategory::Hero);
    hit(&minion);
    EXPECT_EQ(battle.text(), "R");
    stage().mode = StageMode::League;
    hit(&minion);
    EXPECT_EQ(battle.text(), "r");

    stage().mode = StageMode::Adventure;
    // The league hit has used up the cube, so it gets a new layer before the hero's turn.
    block.setCubeLevel(1);
    hit(&hero);
    EXPECT_EQ(battle.text(), "r");
}

TEST_F(CubeTest, IsCrushedByALandingBoss) {
    Actor boss(BlockCategory::Boss, 2);
    block.setCubeLevel(2);
    hit(&boss);
    EXPECT_EQ(block.cubeLevel(), 1);
    // One layer is left here, so a plain hit would leave a red block; the landing takes cube and
    // block together.
    hit(&boss, kBossLanding);
    EXPECT_EQ(battle.text(), ".");
}

TEST_F(CubeTest, MayBreakByItself) {
    for (const int color : {kRedBlock, kRainbowBlock}) {
        block.typeId = color;
        block.setKeepCubeCount(2, 2);
        EXPECT_EQ(block.doPassivOnTeamReady(), 0);
        EXPECT_EQ(block.cubeLevel(), 2);
        // With a count of 2, the first call changes nothing and the second frees the block from
        // both layers at once. The third has nothing left to do.
        EXPECT_EQ(block.doPassivOnTeamReady(), 0.3f);
        EXPECT_TRUE(block.isColorBlock());
        EXPECT_EQ(block.doPassivOnTeamReady(), 0);
    }
}

TEST(Chain, EveryBlockLeavesAfterItsDeath) {
    BattleTest battle("r * +");
    // Weak pointers show whether the blocks themselves are gone, which an empty cell would not
    // prove.
    std::vector<Weak<BlockBase>> blocks{battle.at(0), battle.at(1), battle.at(2)};
    for (const auto& block : blocks) block->explode(nullptr, nullptr, 0, kPlainHit);
    battle.board.realign();
    battle.settle();
    battle.board.realign();
    battle.settle();
    for (const auto& block : blocks) EXPECT_FALSE(block);
}

}  // namespace
