/*
 * Measures how long the start of a turn takes and what lasting effects, vanishing records and the
 * end of the battle do to it. TurnLogic notes the moment when its side may act, and a Waiting hero
 * counts how often it is asked and can run a callback right then. turnStart begins the turn, lets
 * six seconds pass and returns the difference.
 */
#include "Classes/InGame/Stage/Room.h"
#include "engine/time/Clock.h"
#include "tests/InGame/TestHero.h"

using namespace RV;
using namespace testing;

namespace {

struct TurnLogic : GameLogic {
    using GameLogic::GameLogic;
    void teamAttackReady() override { readyAt = Clock::main().now(); }
    void end() { ended = true; }
    long readyAt = 0;
};

struct Waiting : TestHero {
    float doPassivOnTeamReady() override {
        ++asked;
        if (onReady) onReady();
        return 0;
    }
    int asked = 0;
    std::function<void()> onReady;
};

/// Seconds from the start of a turn until its side may act.
float turnStart(BattleTest& battle, TurnLogic& logic) {
    const long start = Clock::main().now();
    logic.teamBegin();
    battle.pass(6);
    // Only meaningful if the side became ready within the six seconds. Otherwise readyAt keeps its
    // old value, which is why two tests look at it directly.
    return static_cast<float>(logic.readyAt - start) / kTicksPerSecond;
}

TEST(Turn, WhatLastsTicksOneByOne) {
    BattleTest battle(
        ". .\n"
        ". .");
    auto& hero = addHero<Waiting>(battle, 2, 1);
    // Leaves its cell before it grows and then takes all four. Asked cell by cell, it would count
    // 4.
    hero.clearBoardCell();
    hero.width = hero.height = 2;
    hero.setBoardCell(battle.cell(2));
    TurnLogic logic(battle.board);
    const float idle = turnStart(battle, logic);
    EXPECT_LT(idle, 0.3f);
    EXPECT_EQ(hero.asked, 1) << "a wide unit is one unit";

    hero.addDOTHeal(10, 2);
    hero.addAODEffect(AODInfo::Kind::Buff, 0.1f, 1, nullptr, nullptr, {battle.cell(2)});
    static constexpr Seal kSeals[3]{};
    for (const Seal& seal : kSeals) hero.addSealEffect(seal, 0.1f, 1);
    // Five things tick, a heal, an area effect and three seals, which makes half a second each.
    EXPECT_NEAR(turnStart(battle, logic), idle + 2.5f, 0.3f);
    EXPECT_THAT(hero.seals, IsEmpty());
    // The heal was given two turns and has one left. The others had one and are gone.
    EXPECT_THAT(hero.dots, SizeIs(1));
    EXPECT_THAT(stage().getCurrentRoom()->aodList, IsEmpty());
}

TEST(Turn, RecordsMayEndWhileTheyWait) {
    BattleTest battle(". .");
    auto &hero = addHero<Waiting>(battle, 0, 1), &patient = addHero<Waiting>(battle, 1, 1);
    static constexpr Seal kSeal{};
    patient.addIncreaseComboAtk(25, 0.5f, -1);
    patient.addSealEffect(kSeal, 0.1f, 3);
    // Runs in the middle of the turn's start and removes records of the other hero that it may
    // still have to visit.
    hero.onReady = [&] {
        patient.eraseIncreaseComboAtkList(25);
        patient.seals.clear();
    };
    TurnLogic logic(battle.board);
    EXPECT_LT(turnStart(battle, logic), 0.3f);
    // The turn did reach its ready point, so the short time above is a real one.
    EXPECT_GT(logic.readyAt, 0);
}

TEST(Turn, NobodyActsAfterTheEnd) {
    BattleTest battle(".");
    TurnLogic logic(battle.board);
    // The battle ends while the heroes are being asked, so the side must never become ready.
    addHero<Waiting>(battle, 0, 1).onReady = [&] { logic.end(); };
    turnStart(battle, logic);
    EXPECT_EQ(logic.readyAt, 0);
}

}  // namespace
