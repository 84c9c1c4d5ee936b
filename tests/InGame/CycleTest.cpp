/*
 * Checks the cycle in which the board lets blocks fall, refills itself and runs whatever is
 * waiting, until the turn is over. Most tests draw a board, fill one of its lists or queues and
 * call realign. They then either let a set time pass, to look at a step halfway, or settle to see
 * the end. Results are read from the board's text and from a log that the acting units share. An
 * action that takes over from the cycle has to call realign again itself.
 */
#include "Classes/InGame/Block/BlockColor.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "tests/InGame/TestHero.h"

using namespace RV;
using namespace testing;

namespace {

/// Writes down what the board has it do, and whether the board had settled by then.
struct Actor : TestHero {
    // Shared by all actors, so that the order between different units shows. It outlives a test
    // and is therefore cleared by the fixture.
    inline static std::vector<std::string> log;
    float beginSeconds = 0;

    // Stands for any queued action. It notes whether a cell was still empty, leaves its queue so
    // that it is not found there again, and blows a hole into the board. The next action is thus
    // on time only if the board was refilled first.
    void act(const std::string& what, Units& queue) {
        Board& board = *currentBoard();
        const Cells free = board.getColorBlockOrEmptyCells();
        const bool isFull = std::none_of(free.begin(), free.end(), [](auto* cell) { return cell->isEmptyBlock(); });
        log.push_back(isFull ? what : what + " too early");
        std::erase(queue, this);
        board.getCell(2, 0)->block->explode(nullptr, nullptr, 0, kPlainHit);
        board.realign();
    }
    void skillFire() override { act("skill", currentBoard()->skillQueue); }
    void superSkill() override { act("super skill", currentBoard()->superSkillQueue); }
    void comboAttack() override { act("combo", currentBoard()->comboQueue); }
    void comboReady() override { log.push_back("ready"); }
    float explodeBomb() override {
        log.push_back("bang " + std::to_string(typeId));
        return 0.2f;
    }
    // Hands out the delay once and leaves 0, so later rounds of the cycle are not held up again.
    float doPassivOnBeginRealign() override { return std::exchange(beginSeconds, 0); }
};

struct Cycle : Test {
    Cycle() { Actor::log.clear(); }
};

TEST_F(Cycle, RunsOneQueuedActionAtATime) {
    BattleTest battle(
        "v v v\n"
        ". . r\n"
        "r r r");
    auto &hero = addHero<Actor>(battle, 3, 1), &lost = addHero<Actor>(battle, 4, 1);
    // This unit stays at the head of the combo queue without a cell. Only one combo is expected in
    // the log, so it must be passed over without blocking the hero behind it.
    lost.clearBoardCell();
    Board& board = battle.board;
    board.takeUp(hero);
    board.comboQueue = {&lost, &hero};
    board.superSkillQueue = {&hero};
    board.skillQueue = {&hero};
    board.realign();
    battle.settle();
    // The queues were filled the other way round: the order comes from the cycle, not from the
    // test.
    EXPECT_THAT(Actor::log, ElementsAre("skill", "super skill", "combo", "ready"));
    EXPECT_FALSE(board.actingUnit());
    EXPECT_EQ(board.play(), Board::Play::Between);
}

TEST_F(Cycle, BombsGoOffTogetherAndOthersOneByOne) {
    BattleTest battle(
        ". . . .\n"
        "r r r r");
    int place = 0;
    for (const int id : {7, int{kBomb}, 8, int{kBomb}}) {
        auto& unit = addHero<Actor>(battle, place++, 1);
        unit.category = BlockCategory::Gimmick;
        unit.typeId = id;
        battle.board.armedUnits.push_back(&unit);
    }
    battle.board.realign();
    battle.pass(0.5f);
    // Each blast takes 0.2 seconds and 7 comes first in the list, yet after half a second both
    // bombs have gone off and nothing else has. The others follow in their listed order.
    EXPECT_THAT(Actor::log, ElementsAre("bang 21", "bang 21"));
    battle.settle();
    EXPECT_THAT(Actor::log, ElementsAre("bang 21", "bang 21", "bang 7", "bang 8"));
}

TEST_F(Cycle, AHiddenUnitJoinsItsSideOnce) {
    BattleTest battle(". r");
    TeamInfo& side = *teams().getTeamInfo(2);
    // With a rate of 2, health that was scaled a second time on joining would show as doubled.
    side.maxHpRate = 2;
    BlockBase* minion = spawnUnit(nullptr, {.type = BlockCategory::Gimmick, .id = 9, .team = 2});
    const int hp = minion->maxHp;
    // Spawning has already entered the minion in its team. It is taken out again so that its
    // appearance on the board has to put it back, exactly once.
    side.removeUnit(minion);
    battle.cell(0)->hidden = minion;
    battle.board.hiddenBlockList = {battle.cell(0)};
    battle.board.realign();
    battle.settle();
    EXPECT_THAT(side.units, ElementsAre(minion));
    EXPECT_EQ(battle.at(0), minion);
    EXPECT_EQ(minion->maxHp, hp);
}

TEST_F(Cycle, NothingFallsBeforeUnitsAndHiddenBlocksAreReady) {
    BattleTest battle(
        "r .\n"
        ". .");
    addHero<Actor>(battle, 3, 1).beginSeconds = 0.4f;
    BoardCell* cell = battle.cell(1);
    cell->hidden = BlockBase::create(nullptr, BlockCategory::Color, kBlueBlock);
    battle.board.hiddenBlockList = {cell};
    battle.board.realign();
    battle.pass(0.3f);
    // After 0.3 of the hero's 0.4 seconds nothing has moved. Then the blue block appears while the
    // red one still hangs, and only at the end does red fall from 0 to 2.
    EXPECT_EQ(battle.text(), "r .\n. ?");
    battle.pass(0.5f);
    EXPECT_EQ(battle.text(), "r b\n. ?");
    battle.settle();
    EXPECT_EQ(battle.text(), ". b\nr ?");
}

TEST_F(Cycle, WhatLayUnderIceTakesTheCell) {
    BattleTest battle(
        "{14} r\n"
        "g g");
    BoardCell* cell = battle.cell(1);
    cell->hidden = BlockBase::create(nullptr, BlockCategory::Color, kBlueBlock);
    battle.board.hiddenBlockList = {cell};
    battle.board.randomRespawnList = {cell->block};
    battle.board.realign();
    battle.settle();
    EXPECT_EQ(battle.text(), "{14} b\ng g") << "the red block had nowhere else to go";
}

TEST_F(Cycle, NoHeroDiesOfWhatLayUnderIce) {
    BattleTest battle("H r");
    battle.cell(0)->hidden = BlockBase::create(nullptr, BlockCategory::Gimmick, 7);
    // As above, the hidden block claims an occupied cell, but this time the one who has to move is
    // a hero. It gets place 1 although a red block lies there, and that block gives way.
    battle.board.hiddenBlockList = {battle.cell(0)};
    battle.board.randomRespawnList = {battle.at(0)};
    battle.board.realign();
    battle.settle();
    EXPECT_EQ(battle.text(), "{7} H");
}

// Leaves the list before it reports true, and starts the cycle again half a second later. Until
// then the board stands still, so a trap that did not call realign would leave the battle hanging.
struct Trap : BlockGimic {
    bool doGimicTrigger() override {
        Board& board = *currentBoard();
        std::erase(board.triggerGimmicks, this);
        board.run(after(0.5f, [&board] { board.realign(); }));
        return true;
    }
};

TEST_F(Cycle, ATriggeredGimmickGoesOnByItself) {
    BattleTest battle("r\n.\n.");
    // The stage takes ownership of the trap, which has no cell; the list only points to it.
    auto* trap = static_cast<Trap*>(stage().units.keep(std::make_unique<Trap>()));
    battle.board.triggerGimmicks = {trap};
    battle.board.realign();
    battle.pass(0.4f);
    EXPECT_EQ(battle.text(), "r\n.\n.");
    battle.settle();
    EXPECT_EQ(battle.text(), ".\n.\nr");
}

TEST_F(Cycle, PocketsTooSmallForTheirHeroesDoNotHoldUpTheBattle) {
    BattleTest battle(
        "v # v\n"
        "r # H\n"
        "H # H");
    battle.board.realign();
    // There is nothing to compare: what counts is that settling comes to an end.
    battle.settle();
}

TEST_F(Cycle, StuckHeroesAreMovedWhereThereIsRoom) {
    struct Case {
        const char* rows;
        bool skips;
        int draws;
        const char* after;
    };
    // In the first case the walled-in hero moves to the other pocket, which has two cells, at the
    // cost of one random draw. It stays put without a draw if it is exempt, if the other pocket is
    // a single cell, or if it has a block beside it.
    const Case cases[]{{". # r\n# # r", false, 1, ". # ?\n# # r"},
                       {". # r\n# # r", true, 0, "? # r\n# # r"},
                       {". # #\n# # r", false, 0, "? # #\n# # r"},
                       {". r #\n# # r", false, 0, "? r #\n# # r"}};
    for (const Case& given : cases) {
        BattleTest battle(given.rows);
        addHero(battle, 0, 1).skipShuffle = given.skips;
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(battle.text(), given.after);
        EXPECT_EQ(battle.draws(), given.draws);
    }
}

// Ignores hits, so its departure cannot hang on how it takes one.
struct Guarded : TestHero {
    void onHit(BlockBase*, BoardCell*, int, int) override {}
};

TEST_F(Cycle, AnItemsHeroLeavesAfterOneAction) {
    BattleTest battle(". r");
    const Weak<BlockBase> hero = &addHero<Guarded>(battle, 0, 1);
    stage().itemHero = hero;
    battle.board.realign();
    battle.settle();
    EXPECT_FALSE(hero);
    EXPECT_EQ(battle.text(), ". r");
}

TEST_F(Cycle, ASecondCallStartsOver) {
    BattleTest battle("v\nr\n.\nu");
    auto& hero = addHero<Actor>(battle, 2, 1);
    hero.falls = hero.respawns = true;
    battle.board.droppableBlocks = {&hero};
    battle.board.realign();
    battle.pass(0.2f);
    battle.board.realign();
    battle.settle();
    // The end is that of a single run: the hero has left at the bottom and come back at 1, and the
    // red block has moved down one place.
    EXPECT_EQ(battle.text(), "v\n?\nr\nu");
}

struct Lost : GameLogic {
    using GameLogic::GameLogic;
    bool checkDefeat() override { return true; }
    // The comma notes the failure and still returns the value that the signature demands.
    bool checkSubject() override { return ADD_FAILURE() << "a lost room is not won", true; }
    void update() override { ADD_FAILURE() << "a lost battle does not go on"; }
};

TEST_F(Cycle, StopsWithTheBattle) {
    BattleTest battle(". r");
    auto& hero = addHero<Actor>(battle, 0, 1);
    battle.board.takeUp(hero);
    battle.board.logic = std::make_unique<Lost>(battle.board);
    battle.board.realign();
    battle.pass(2);
    // A cycle that ran to its end would have let go of the acting unit.
    EXPECT_EQ(battle.board.actingUnit(), &hero);
    EXPECT_THAT(Actor::log, IsEmpty());
}

// Both references are used after the wait, so the board and the flag must live until the act is
// over.
Act settleShortly(Board& board, bool& done) {
    co_await board.simpleAlign(0.5f);
    done = true;
}

TEST_F(Cycle, BetweenTurnStepsOnlyBombsGoOff) {
    BattleTest battle(
        "v v\n"
        ". .\n"
        ". r");
    auto& hero = addHero<Actor>(battle, 3, 1);
    battle.board.armedUnits = {&hero};
    battle.board.skillQueue = {&hero};
    bool done = false;
    battle.board.run(settleShortly(battle.board, done));
    battle.pass(0.6f);
    EXPECT_FALSE(done) << "the blast takes its time too";
    battle.pass(0.8f);
    EXPECT_TRUE(done);
    // The hero is also in the skill queue, but only its blast is logged; 0 is its type. The board
    // is refilled all the same, and the referee is not asked.
    EXPECT_THAT(Actor::log, ElementsAre("bang 0"));
    EXPECT_EQ(battle.text(), "v v\nr ?\nr r");
    EXPECT_EQ(battle.referee.updates, 0);
}

Act breakAfter(float seconds, Weak<BlockBase> unit) {
    co_await wait(seconds);
    unit->die();
}

TEST_F(Cycle, WaitsForWhateverIsHeldAsLongAsItsOwnerIsThere) {
    for (const bool ownerGoes : {false, true}) {
        BattleTest battle("v\nb\ng");
        Node* owner = battle.board.layer(Layer::Fx)->add(engine::make());
        battle.board.hold(breakAfter(3, battle.at(1)), *owner);
        battle.board.realign();
        battle.pass(1);
        EXPECT_EQ(battle.referee.updates, 0);
        if (ownerGoes) owner->remove();
        battle.settle();
        // The act would kill the blue block after 3 seconds, and a red one would take its place.
        // If the owner goes after 1 second, the act goes with it and blue stays.
        EXPECT_EQ(battle.text(), ownerGoes ? "v\nb\ng" : "v\nr\ng");
    }
}

}  // namespace
