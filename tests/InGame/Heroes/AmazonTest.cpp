/*
 * Tests hero 26: her boomerang, her step back after an attack, and a skill whose kill spreads to
 * one more enemy. Probes write each hit into a log in the order in which it lands, so the log
 * checks both damage and sequence.
 */
#include "Classes/InGame/Block/Hero/26.Amazon/HeroAmazon.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Amazon, HerBoomerangComesBackHarderPastAHero) {
    for (const bool hasHero : {false, true}) {
        BattleTest battle(
            ". . .\n"
            ". H .\n"
            ". . .",
            withHero(26));
        Probe::Log log;
        Probe::put(battle.cell(2), log, "out")->category = hasHero ? BlockCategory::Hero : BlockCategory::Gimmick;
        // Place 6 lies opposite the target with her in between, so the boomerang reaches it only
        // on its way back. There 1000 grows by 0.3 to 1300 if it passed a hero.
        Probe::put(battle.cell(6), log, "home");
        hero().psvParam[0] = {0.3f};
        hero().attackSkill = std::make_shared<SkillAmazonAttack>(&hero(), 1000);
        use(SkillKind::Attack, battle.cell(2));
        battle.settle();
        EXPECT_EQ(log, (Probe::Log{"out 1000 of 0", hasHero ? "home 1300 of 0" : "home 1000 of 0"}));
    }
}

TEST(Amazon, StepsBackWhereSheCanStand) {
    for (const bool isFree : {true, false}) {
        BattleTest battle(
            "H r b\n"
            "b g E",
            withHero(26));
        battle.drag({0, 1});
        battle.pass(1);
        // The cell can be filled only now that she has left it, and it has to be filled before the
        // attack sends her back.
        if (!isFree) BlockBase::create(battle.cell(0), BlockCategory::Color, 1);
        battle.aim(5);
        battle.settle();
        EXPECT_EQ(hero().getCell(), battle.cell(isFree ? 0 : 1)) << battle.text();
        EXPECT_TRUE(hero().node->visible);
    }
}

TEST(Amazon, AKillCostsTheWeakestOneToo) {
    const struct {
        int hp;
        bool isShielded, fallsToo;
    } rows[]{{1000, false, true}, {1001, false, false}, {1000, true, false}};
    // A hit of 1000 kills at 1000 health but leaves 1 of 1001, and a shield prevents the kill. The
    // last enemy has 999 and would not outlive a hit either, so its survival in those rows shows
    // that the skill itself does not strike it.
    for (const auto& [hp, isShielded, fallsToo] : rows) {
        BattleTest battle("H r E E E", withHero(26));
        hero().skSkill = std::make_shared<SkillAmazonSkill>(&hero(), 1000);
        battle.at(2)->hp = 3000;
        battle.at(3)->hp = hp;
        battle.at(3)->isShielded = isShielded;
        battle.at(4)->hp = 999;
        use(SkillKind::Skill);
        battle.settle();
        EXPECT_EQ(battle.at(2)->hp, 2000);
        EXPECT_EQ(battle.at(4) == nullptr, fallsToo) << battle.text();
    }
}

TEST(Amazon, KeepsHerSkillForEnemies) {
    BattleTest battle("H r b", withHero(26));
    // No enemy is on the board, so the skill is refused: the gauge stays full and the attack goes
    // on waiting for its target.
    EXPECT_FALSE(makeReady(SkillKind::Skill));
    EXPECT_EQ(hero().spGauge, hero().skillCost);
    EXPECT_EQ(hero().state, BlockState::AimAttack);
}

}  // namespace
