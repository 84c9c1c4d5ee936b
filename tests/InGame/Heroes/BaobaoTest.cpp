/*
 * Tests hero 29: the guard he keeps over his allies, an attack on two cells, and skills that heal
 * him. Damage is read either from the health that units have lost or from the probes' log.
 */
#include "Classes/InGame/Block/Hero/29.Baobao/HeroBaobao.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Baobao, TakesAShareOfWhatIsMeantForHisAllies) {
    // When an ally is aimed at, the ally loses nothing and the guardian takes 0.3 of 1000, so 300.
    // A blow on himself is not reduced, and one without a target cell passes him by and hits the
    // ally in full.
    const struct {
        int place;
        bool isAimed;
        int ally, guardian;
    } rows[]{{1, true, 0, 300}, {0, true, 0, 1000}, {1, false, 1000, 0}};
    for (const auto& row : rows) {
        BattleSetup setup = withHero(29);
        setup.letters['A'] = ours(1);
        BattleTest battle("H A E", setup);
        hero().psvParam[0] = {0.3f};
        battle.at(row.place)->explode(battle.at(2), row.isAimed ? battle.cell(row.place) : nullptr, 1000, kPlainHit);
        EXPECT_EQ(battle.at(1)->maxHp - battle.at(1)->hp, row.ally);
        EXPECT_EQ(hero().maxHp - hero().hp, row.guardian);
    }
}

TEST(Baobao, GuardsNobodyOnceHeHasLeftThroughTheDoor) {
    BattleSetup setup = withHero(29);
    setup.letters['A'] = ours(1);
    BattleTest battle("H r {28} A E", setup);
    battle.drag({0, 1, 2});
    battle.settle();
    ASSERT_TRUE(hero().isEscaped);
    // The same blow as before, but an escaped guardian no longer steps in, although he still
    // belongs to the team.
    battle.at(3)->explode(battle.at(4), battle.cell(3), 1000, kPlainHit);
    EXPECT_EQ(hero().hp, hero().maxHp);
    EXPECT_EQ(battle.at(3)->maxHp - battle.at(3)->hp, 1000);
}

TEST(Baobao, TheFartherCellTakesAllOfTheBlow) {
    // The farther cell is struck first and in full, the nearer one with 800. On a board with a
    // single cell in reach, that cell counts as the farther one.
    for (const auto& [board, hits] :
         {std::pair{"H . .", Probe::Log{"2 1000 of 0", "1 800 of 0"}}, {"H .", Probe::Log{"1 1000 of 0"}}}) {
        BattleTest battle(board, withHero(29));
        Probe::Log log;
        for (int place = 1; place < battle.board.width(); ++place) {
            Probe::put(battle.cell(place), log, std::to_string(place));
        }
        hero().attackSkill = std::make_shared<SkillBaobaoAttack>(&hero(), 1000);
        use(SkillKind::Attack);
        battle.settle();
        EXPECT_EQ(log, hits);
    }
}

TEST(Baobao, HealsHimselfWhileHeRootsAnEnemy) {
    // The heal is a share of maxHp, not of the health that is missing: 0.15 of 3000 adds 450, and
    // 0.25 adds 750.
    for (const auto& [kind, hp] : {std::pair{SkillKind::Skill, 1450}, {SkillKind::SuperSkill, 1750}}) {
        BattleTest battle("H . E", withHero(29));
        hero().maxHp = 3000;
        hero().hp = 1000;
        hero().skParam = {0.15f, 0.25f};
        use(kind);
        battle.settle();
        EXPECT_EQ(hero().hp, hp);
        EXPECT_LT(battle.at(2)->hp, battle.at(2)->maxHp);
    }
}

}  // namespace
