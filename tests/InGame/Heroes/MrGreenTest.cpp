/*
 * Plays out a skill that takes both the hero and the unit it is used on off the board until the
 * hero's side is next ready. The fixture keeps one battle; box() fixes the hp values, uses the
 * skill and checks the absence, and beginTurn() brings the hero back. A separate test covers three
 * other heroes hit while untargetable.
 */
#include "Classes/InGame/Block/Hero/56.MrGreen/HeroMrGreen.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

struct MrGreen : testing::Test {
    static BattleSetup withAlly() {
        BattleSetup setup = withHero(56);
        setup.letters['A'] = ours(1);
        return setup;
    }

    // Resets both hp values on each call, so a test may box the same unit twice in one battle.
    void box(SkillKind kind, int place) {
        hero().skAtk = 1000;
        hero().skParam = {0, 0.1f, 0.3f};
        hero().superSkSkill = std::make_shared<SkillMrGreenSuperSkill>(&hero(), 1000);
        hero().maxHp = 5000;
        hero().hp = 1000;
        BlockBase& unit = *battle.at(place);
        unit.maxHp = 4000;
        unit.hp = 2000;
        use(kind, battle.cell(place));
        battle.settle();
        EXPECT_FALSE(green.anchor);
        EXPECT_FALSE(unit.enabled);
        // The unit is off the board but still a live object, so it can be hit directly; its hp
        // must not move.
        unit.explode(nullptr, nullptr, 1000, kPlainHit);
        EXPECT_EQ(unit.hp, 2000) << "out of reach";
    }
    // The other side's turn must not open it, hence 0 first. The second call returns the 4 seconds
    // that then have to be played.
    void beginTurn() {
        teams().currentTeamId = 2;
        EXPECT_EQ(green.doPassivOnTeamReady(), 0);
        teams().currentTeamId = 1;
        EXPECT_EQ(green.doPassivOnTeamReady(), 4);
        battle.pass(4);
        EXPECT_TRUE(green.anchor);
        EXPECT_TRUE(green.node->visible);
    }

    BattleTest battle{"H r A r r E .", withAlly()};
    BlockChar& green = hero();
};

TEST_F(MrGreen, AnAllyComesOutOfTheCubeHealedAndHeWithIt) {
    // The gain is a share of the ally's 4000 maxHp, not of the hero's 5000: 0.1 gives 400, 0.3
    // gives 1200. He gains the same amount.
    for (const auto& [kind, healed] : {std::pair{SkillKind::Skill, 400}, {SkillKind::SuperSkill, 1200}}) {
        BlockBase& ally = *battle.at(2);
        box(kind, 2);
        EXPECT_EQ(ally.team->units, Units{&green}) << "none of its side meanwhile";
        beginTurn();
        EXPECT_EQ(ally.team->units.size(), 2u);
        EXPECT_TRUE(ally.enabled);
        EXPECT_EQ(ally.hp, 2000 + healed);
        EXPECT_EQ(green.hp, 1000 + healed);
    }
}

TEST_F(MrGreen, AnEnemyIsStruckWhenTheCubeOpens) {
    Probe::Log log;
    Probe::put(battle.cell(6), log, "beside");
    BlockBase& enemy = *battle.at(5);
    box(SkillKind::SuperSkill, 5);
    EXPECT_EQ(log, Probe::Log{"beside 1500 of 0"});
    beginTurn();
    EXPECT_TRUE(enemy.enabled);
    // 2000 - 1200, the amount an ally would have gained.
    EXPECT_EQ(enemy.hp, 800);
}

TEST(GreenCube, NobodyAnswersOutOfIt) {
    for (const int id : {43, 44, 46}) {  // Agent O, Zeus, Zard
        SCOPED_TRACE(id);
        BattleTest battle("H E", withHero(id));
        auto& enemy = static_cast<BlockChar&>(*battle.at(1));
        enemy.hp = enemy.maxHp = hero().hp = hero().maxHp = 5000;
        enemy.classType = id == 44 ? BlockChar::ClassType::Archer : BlockChar::ClassType::Warrior;
        enemy.currentSkill = enemy.attackSkill;
        hero().psvParam[0] = {2, 0.5f};
        // The flag is up only for the hit; a delayed answer would show as hp below 5000.
        hero().untargetable = true;
        teams().currentTeamId = 2;
        hero().explode(&enemy, battle.cell(0), 100, kPlainHit);
        hero().untargetable = false;
        battle.board.realign();
        battle.settle();
        teams().currentTeamId = 1;
        battle.pass(hero().doPassivOnTeamReady());
        EXPECT_EQ(enemy.hp, 5000);
    }
}

}  // namespace
