/*
 * Tests which target of hero 37's attack gets the softened blow, how her reach grows when she is
 * weak, and how her skill moves enemy heroes. The first test runs a table in which the same probes
 * pose as enemy, ally or neither. The second looks at the board in the middle of the action, once
 * the enemies have been moved.
 */
#include "Classes/InGame/Block/Hero/37.MagneticGirl/HeroMagneticGirl.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(MagneticGirl, WhateverComesFirstSoftensTheBlowForAnEnemyHero) {
    constexpr int kNobody = 0, kAlly = 1, kEnemy = 2;
    const struct {
        int first, second, hp;
        Probe::Log hits;
    } rows[]{
        {kEnemy, kEnemy, 501, {"first 800 of 0", "second 1000 of 0"}},
        {kNobody, kEnemy, 501, {"first 1000 of 0", "second 1000 of 0"}},
        {kAlly, kEnemy, 501, {"first 1000 of 0", "second 800 of 0"}},
        {kEnemy, kEnemy, 500, {"first 800 of 0", "second 1000 of 0", "above 1000 of 0"}},
    };
    for (const auto& row : rows) {
        BattleTest battle(
            ". . . .\n"
            "H . . .",
            withHero(37));
        Probe::Log log;
        const auto put = [&](int place, const char* name, int team) {
            Probe* probe = Probe::put(battle.cell(place), log, name);
            // Without a side the probe keeps its own category and team, and no team 0 is asked
            // for.
            if (team == kNobody) return;
            probe->category = BlockCategory::Hero;
            probe->team = teams().getTeamInfo(team);
        };
        put(5, "first", row.first);
        put(6, "second", row.second);
        put(2, "above", kNobody);
        put(7, "out of reach", kNobody);
        hero().psvParam[0] = {0.5f};
        hero().maxHp = hero().hp = 1000;
        hero().attackSkill = std::make_shared<SkillMagneticGirlAttack>(&hero(), 1000);
        hero().applyDamage(1000 - row.hp);
        use(SkillKind::Attack);
        battle.settle();
        EXPECT_EQ(log, row.hits);
    }
}

TEST(MagneticGirl, PullsEveryEnemyHeroToHerSide) {
    BattleTest battle(
        "E b b b E\n"
        "b b b b b\n"
        "b b H b b",
        withHero(37));
    // With this much HP both live through the pull, so their places and seals can be checked.
    for (const int place : {0, 4}) battle.at(place)->maxHp = battle.at(place)->hp = 1000000;
    hero().skParam = {0.5f, 1, 0.2f};
    use(SkillKind::Skill);
    battle.pass(2.5f);
    // Both come down from the corners to the cells diagonally beside her, in place of the blocks
    // that were there.
    EXPECT_EQ(battle.text(),
              ". b b b .\n"
              "b E b E b\n"
              "b b H b b");
    for (const int place : {6, 8}) EXPECT_EQ(battle.at(place)->seals.size(), 1u) << place;
    battle.settle();
}

}  // namespace
