/*
 * A whole fight between two teams is set up and run here, and its result is put into a text by
 * which two runs can be compared. The constructor of VersusPlay writes the choices of a
 * VersusSetup into the shared stage and teams, loads the map and builds the boards. After that,
 * play() begins the game and lets time pass until battleOver() has set isOver. As stage and teams
 * are shared, the static state() speaks of whichever battle was set up last.
 */
#pragma once

#include <string>
#include <vector>

#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/BattleBuilder.h"
#include "Classes/InGame/Team/LeagueSides.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Tables.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "tests/InGame/BattleTest.h"

struct VersusSetup {
    RV::StageMode mode = RV::StageMode::Training;
    /// Hero ids of the first and the second side, two or more each. From three on, some wait on the bench.
    std::vector<int> first{1, 2, 3, 4}, second{5, 6, 7, 8};
    int firstSpell = 1, secondSpell = 2, firstLevel = 10, secondLevel = 10;
    float secondPower = 1;  // share of its hit points
    bool isWatched = true;  // the AI leads the first side, too
    int seed = 1, framesPerSecond = 60;
};

/// A whole battle of two sides, laid out and refereed as in the game. The AI leads both.
class VersusPlay : public RV::BattleView {
 public:
    explicit VersusPlay(const VersusSetup& setup) {
        using namespace RV;
        host_.framesPerSecond = setup.framesPerSecond;
        shown = this;
        engine::Files::main().addSearchPath("Resources");
        loadTables();
        EnemyAI::currentMove = EnemyAI::kWeakest;
        // Gives the types 1 to 3: seed 4 leads to type 2.
        EnemyAI::setAIType(setup.seed % 3 + 1);
        stage().mode = setup.mode;
        stage().aiPlaysBoth = setup.isWatched;
        // One less than the heroes of the first side, at most 3: two heroes give 1, four give 3,
        // and six still give 3.
        stage().battleType = std::min(static_cast<int>(setup.first.size()) - 1, 3);
        teams().init(2);
        teams().playerTeamId = 1;
        // fillSide() asks the stage how many heroes stand on the field, so mode and battle type
        // are set before it.
        fillSide(1, setup.first, setup.firstLevel, setup.firstSpell);
        fillSide(2, setup.second, setup.secondLevel, setup.secondSpell);
        teams().getTeamInfo(2)->maxHpRate = setup.secondPower;
        // Seeded just before the map is loaded, so that battles with equal setups draw the same
        // numbers from here on.
        kx::setSeed(setup.seed);
        stage().load(stage().getBattleMapName());
        boards_ = engine::Director::main().runningScene()->add(engine::make());
        BattleBuilder(*boards_).initTesselLeague();
        // A virtual call in a constructor reaches this class's own override, even when a derived
        // class is being built.
        for (BlockBase* unit : teams().getAllTeamHeroUnits()) onHeroEntered(*static_cast<BlockChar*>(unit));
    }

    void pass(float seconds) { host_.pass(seconds); }

    /// How the battle went, down to its last draw.
    std::string play() {
        // Seconds of battle time, two hours in all. A battle that gets this far fails the
        // expectation below, but its state is still returned.
        constexpr int kLongest = 7200;
        RV::currentBoard()->logic->gameBegin();
        for (int second = 0; !isOver && second < kLongest; ++second) pass(1);
        EXPECT_TRUE(isOver) << "the battle stands still in round " << RV::stage().turnCount;
        return state();
    }
    // A result reads like "round 3, 120 draws, kills 4 2; 1: 55 HP". The number of draws also
    // tells apart battles that reach the same hit points by different ways.
    static std::string state() {
        std::string state = kx::format("round %d, %d draws, kills", RV::stage().turnCount, kx::callCount);
        for (const int id : {1, 2}) state += kx::format(" %d", RV::teams().getTeamInfo(id)->killScore);
        for (const RV::BlockBase* unit : RV::teams().getAllTeamUnits()) {
            state += kx::format("; %d: %d HP", unit->typeId, unit->hp);
        }
        return state;
    }

    void onHeroEntered(RV::BlockChar& hero) override {
        if (RV::leaderOf(*hero.team) == RV::BlockController::AI) hero.initAsAI();
    }
    void battleOver(const RV::BattleGains&) override { isOver = true; }

    bool isOver = false;

 private:
    static void fillSide(int teamId, const std::vector<int>& heroIds, int level, int spellId) {
        RV::TeamInfo& side = *RV::teams().getTeamInfo(teamId);
        for (const int id : heroIds) {
            auto hero = std::make_shared<RV::HeroInfo>();
            hero->heroId = id;
            hero->classType = RV::HeroInfo::getClassType(id);
            hero->level = level;
            side.heroInfos.push_back(hero);
            const int onField = RV::stage().getBattleFieldHeroCount();
            // The size already includes this hero: with three on the field, the fourth is the
            // first to go to the bench. Both lists share one HeroInfo.
            if (std::ssize(side.heroInfos) > onField) side.benchHeroInfos.push_back(hero);
        }
        side.useAIEmoticons = teamId == 2;
        side.spell = RV::Spell::create(spellId);
        // A side whose spell could not be created plays without one.
        if (!side.spell) return;
        side.spell->teamInfo = &side;
        side.spell->spellInfo.spellId = spellId;
        side.aiSpellTurn = 2;
    }

    // Members are built before the constructor's body runs, so what the body sets on stage and
    // teams comes after this one-cell battle.
    BattleTest host_{"."};
    engine::Node* boards_ = nullptr;
};
