/*
 * Checks which enemies a series of dashes picks, and the wounds his attack leaves in one stage
 * mode. Each unit starts with round hp, so its loss tells how often and how hard it was hit.
 */
#include "Classes/InGame/Block/Hero/15.Red/HeroRed.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

/// What each of the enemies has lost.
Places losses(const Units& enemies) {
    Places lost;
    for (const BlockBase* enemy : enemies) lost.push_back(enemy->maxHp - enemy->hp);
    return lost;
}

TEST(Red, DashesAtTheWeakest) {
    const struct {
        SkillKind kind;
        Places hp, lost;
    } rows[]{
        {SkillKind::Skill, {9000, 8000, 7000, 6000}, {0, 0, 1000, 1000}},
        {SkillKind::Skill, {7000, 9000, 7000, 7000}, {1000, 0, 0, 1000}},  // who of equals is part of the rules
        {SkillKind::SuperSkill, {9000, 8000, 7000, 6000}, {0, 1600, 1600, 1600}},
    };
    for (const auto& row : rows) {
        BattleTest battle("H # E # E # E # E", withHero(15));
        // A copy, so the order stays fixed even if units leave their team's list while the skill
        // plays.
        const Units enemies = teams().getTeamInfo(2)->units;
        for (size_t i = 0; i < enemies.size(); ++i) {
            enemies[i]->hp = enemies[i]->maxHp = row.hp[i];
            // The losses still come out in full: shields do not stop these dashes.
            enemies[i]->isShielded = true;
        }
        hero().skParam = {0.6f};
        hero().skSkill = std::make_shared<SkillRedSkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillRedSuperSkill>(&hero(), 1000);
        use(row.kind);
        battle.settle();
        EXPECT_EQ(losses(enemies), row.lost);
    }
}

TEST(Red, SparesNobodyForHelpersWhomNothingHarms) {
    BattleSetup setup = withHero(15);
    setup.letters['J'] = theirs(1005, BlockCategory::Gimmick);
    setup.letters['L'] = theirs(60, BlockCategory::Gimmick);
    BattleTest battle("H # J # J # E # L", setup);
    BlockBase& enemy = *battle.at(6);
    enemy.hp = enemy.maxHp = 10000;
    hero().skSkill = std::make_shared<SkillRedSkill>(&hero(), 1000);
    use(SkillKind::Skill);
    battle.settle();
    // Hit once, although the skill has two dashes: the helpers neither draw a dash away from him
    // nor send a second one his way.
    EXPECT_EQ(enemy.hp, 9000);
}

TEST(Red, HisWoundsGoOnHurtingInTheLeague) {
    for (const auto& [mode, wounds] : {std::pair{StageMode::League, 1u}, {StageMode::Adventure, 0u}}) {
        BattleTest battle("H r E", withHero(15));
        BlockBase& enemy = *battle.at(2);
        enemy.hp = enemy.maxHp = 10000;
        // Set before the attack, which is when the wound is dealt.
        stage().mode = mode;
        hero().psvParam[0] = {2, 0.15f};
        hero().attackSkill = std::make_shared<SkillRedAttack>(&hero(), 1000);
        use(SkillKind::Attack, battle.cell(2));
        battle.settle();
        EXPECT_EQ(enemy.hp, 9000);
        ASSERT_EQ(enemy.dots.size(), wounds);
        // 0.15 of 1000, for 2 turns. The hp above shows that the wound has taken nothing yet.
        for (const auto& wound : enemy.dots) EXPECT_EQ((Places{wound->amount, wound->remainTurn}), (Places{150, 2}));
    }
}

}  // namespace
