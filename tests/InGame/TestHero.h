/*
 * Puts a light hero on the board of a BattleTest: it brings its own hero record and merely adds up
 * skill points, while addHero ties it into the stage, the scene, its cell and its team.
 */
#pragma once

#include <memory>

#include "Classes/InGame/Team/TeamManager.h"
#include "tests/InGame/BattleTest.h"

/// A hero without skills of its own, for rules that ask who somebody is.
struct TestHero : RV::BlockBase {
    std::shared_ptr<RV::HeroInfo> record = std::make_shared<RV::HeroInfo>();
    int gainedSp = 0;

    void increaseSuperSkillGauge(int amount) override { gainedSp += amount; }
};

// Another Hero must derive from BlockBase, have a record and be constructible without arguments.
template <class Hero = TestHero>
Hero& addHero(BattleTest& battle, int place, int teamId) {
    // The stage owns the unit. The reference returned is only borrowed.
    auto* hero = static_cast<Hero*>(RV::stage().units.keep(std::make_unique<Hero>()));
    hero->category = RV::BlockCategory::Hero;
    hero->heroInfo = hero->record.get();
    hero->attackable = hero->takesEffects = hero->feelsAreas = true;
    hero->node = battle.board.layer(RV::Layer::Unit)->add(engine::make());
    hero->setBoardCell(battle.cell(place));
    hero->setPosition(battle.cell(place));
    RV::teams().addBlock(teamId, hero);
    return *hero;
}
