/*
 * Tests the cannon that hero 12 leaves in one stage mode, and the poison bombs of his skill. The
 * cannon's choice of target is random, so the second test places it by hand and picks seeds with
 * known draws. The bomb test uses a crowded corner of the board, where just one unit can be the
 * centre, which makes the draw certain.
 */
#include "Classes/InGame/Block/Hero/12.Louis/HeroLouisCannon.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

constexpr int kLouis = 12;

TEST(Louis, OnlyInTheLeagueDoesHeLeaveACannon) {
    for (const auto& [mode, left] : {std::pair{StageMode::League, true}, {StageMode::Adventure, false}}) {
        BattleTest battle("r H b", withHero(kLouis));
        stage().mode = mode;
        hero().explode(nullptr, nullptr, hero().maxHp, kPlainHit);
        EXPECT_EQ(battle.at(1) != nullptr, left);
        // In Adventure nothing is left at this place to be hit.
        if (!left) continue;
        battle.at(1)->explode(nullptr, nullptr, 1000000, kPlainHit);
        EXPECT_TRUE(battle.at(1)->isGimic(HeroLouisCannon::kId)) << "nothing harms it";
    }
}

TEST(Louis, HisCannonDrawsWhetherItSeeksAnEnemy) {
    // The first draw is held against the 0.5 given to load(): 42 is below it and leads to an
    // enemy, 82 is above it and leads to a block. The second draw picks which one.
    for (const auto& [seed, target] : {std::pair{1, "enemy 3"}, {5489, "block 2"}}) {  // draws 42 and 82 of 100
        BattleTest battle(". . . . . . . . . . . . . .");
        Probe::Log log;
        for (int place = 1; place < 14; ++place) {
            const bool isEnemy = place < 4;
            Probe* probe = Probe::put(battle.cell(place), log,
                                      isEnemy ? format("enemy %d", place) : format("block %d", place - 3));
            probe->category = isEnemy ? BlockCategory::Hero : BlockCategory::Color;
            probe->attackable = isEnemy;
            // Giving the probe a hero's category does not enter it in the list of team 2, so this
            // is done here.
            if (isEnemy) teams().addBlock(2, probe);
        }
        BlockBase* unit = spawnUnit(battle.cell(0), {.type = BlockCategory::Gimmick,
                                                     .id = HeroLouisCannon::kId,
                                                     .team = 1,
                                                     .controlType = BlockController::AI});
        static_cast<HeroLouisCannon*>(unit)->load(1000, 0.5f, 0);
        setSeed(seed);
        unit->takeTurn();
        battle.pass(0.1f);
        EXPECT_EQ(battle.draws(), 2);
        battle.settle();
        ASSERT_EQ(log.size(), 3u) << "both sides of the target, then itself";
        EXPECT_THAT(log.back(), testing::StartsWith(target));
    }
}

TEST(Louis, BombsFallWhereThereIsRoomAroundAndPoisonEnemies) {
    // The enemy at place 6 is the only unit off the border. The square around it also holds Louis
    // and the enemy at 1, while the one at 14 lies outside.
    BattleTest battle("H E . . .\n. E . . .\n. . . . E", withHero(kLouis));
    const BlockBase &beside = *battle.at(1), &target = *battle.at(6), &far = *battle.at(14);
    hero().skParam = {9, 2, 0.1f, 0};
    use(SkillKind::Skill);
    battle.pass(0.1f);
    EXPECT_EQ(battle.draws(), 1) << "one unit stands away from the border";
    battle.settle();
    for (const BlockBase* enemy : {&beside, &target}) {
        // One wound each, of a tenth of his skAtk for 2 turns. Louis stands in the same square and
        // gets none.
        ASSERT_EQ(enemy->dots.size(), 1u);
        EXPECT_EQ(enemy->dots.front()->amount, scaled(hero().skAtk, 0.1f));
        EXPECT_EQ(enemy->dots.front()->remainTurn, 2);
    }
    EXPECT_TRUE(hero().dots.empty());
    EXPECT_EQ(far.hp, far.maxHp);
}

}  // namespace
