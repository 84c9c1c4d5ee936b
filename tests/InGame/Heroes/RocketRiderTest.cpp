/*
 * Checks the hp a landing costs the hero, and an attack area that widens while he is weak. The
 * price is a share of maxHp and leaves him at least 1 hp, even with a seal on him.
 */
#include "Classes/InGame/Block/Hero/54.RocketRider/HeroRocketRider.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(RocketRider, PaysForHisLandingButNeverWithHisLife) {
    const struct {
        SkillKind kind;
        // The skill costs 0.3 of 1000, the super skill half as much again: 450. With 200 hp he
        // cannot pay 300 and keeps 1.
        int hp, left;
    } rows[]{{SkillKind::Skill, 1000, 700}, {SkillKind::SuperSkill, 1000, 550}, {SkillKind::Skill, 200, 1}};
    for (const auto& row : rows) {
        BattleTest battle("H . # . r", withHero(54));
        Probe::Log log;
        Probe::put(battle.cell(3), log, "beside");
        hero().maxHp = 1000;
        hero().hp = row.hp;
        hero().skParam = {0.3f, 0, 0.8f, 0.5f};
        hero().skSkill = std::make_shared<SkillRocketRiderSkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillRocketRiderSuperSkill>(&hero(), 1000);
        use(row.kind);
        battle.settle();
        EXPECT_EQ(hero().hp, row.left);
        // The block in the last cell is the only one, so he must land there.
        EXPECT_EQ(battle.at(4), &hero());
        EXPECT_TRUE(hero().node->visible);
        // 0.8 of 1000, the same for both skills.
        EXPECT_EQ(log, Probe::Log{"beside 800 of 0"});
    }
}

TEST(RocketRider, RamsStraightAheadToo_WhileHeIsWeakInTheLeague) {
    // In the middle of a 3 by 3 board 8 is every cell around him, 4 just half of them.
    for (const auto& [mode, reach] : {std::pair{StageMode::League, 8u}, {StageMode::Adventure, 4u}}) {
        const BattleTest battle(
            "r r r\n"
            "r H r\n"
            "r r r",
            withHero(54));
        stage().mode = mode;
        hero().psvParam[0] = {0.5f};
        hero().maxHp = hero().hp = 1000;
        // Exactly half of maxHp already counts as weak; the single point healed below, to 501,
        // ends it.
        hero().applyDamage(500);
        EXPECT_EQ(hero().attackSkill->getAttackArea(battle.cell(4)).size(), reach);
        hero().healHp(1, nullptr);
        EXPECT_EQ(hero().attackSkill->getAttackArea(battle.cell(4)).size(), 4u);
    }
}

TEST(RocketRider, NoMarkOnHimMakesTheLandingDeadly) {
    BattleTest battle("H . # . r", withHero(54));
    hero().maxHp = 1000;
    hero().hp = 200;
    hero().skParam = {0.3f, 0, 0.8f, 0.5f};
    static constexpr Seal kSeal{};
    hero().addSealEffect(kSeal, 0.5f, 3);
    use(SkillKind::Skill);
    battle.settle();
    // The price of 300 is again more than he has, and the seal must not push him past the limit of
    // 1 hp or be used up by the landing.
    EXPECT_EQ(hero().hp, 1);
    EXPECT_EQ(hero().seals.size(), 1u);
}

}  // namespace
