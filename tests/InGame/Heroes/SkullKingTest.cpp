/*
 * Checks what the hero's skills leave behind: a soldier where an enemy fell, and a bonus that
 * carries over to later skills. The skills are built with a strength of 1000, so the expected
 * numbers follow from the parameters. In the second test the order of the four uses matters, as
 * the bonus grows on the way.
 */
#include "Classes/InGame/Block/Hero/17.SkullKing/HeroSkullKing.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(SkullKing, TheFallenRiseOnHisSide) {
    for (const auto kind : {SkillKind::Attack, SkillKind::Skill}) {
        // A blow of 1000 fells either enemy, but 999 leaves a soldier and exactly 1000 leaves an
        // empty cell.
        for (const int hp : {999, 1000}) {
            BattleTest battle("H E", withHero(17));
            battle.at(1)->hp = hp;
            hero().atk = 600;
            hero().maxHp = 4000;
            hero().psvParam[0] = {0.5f, 0.4f};
            hero().attackSkill = std::make_shared<SkillSkullKingAttack>(&hero(), 1000);
            hero().skSkill = std::make_shared<SkillSkullKingSkill>(&hero(), 1000);
            use(kind, battle.cell(1));
            battle.settle();
            const BlockBase* soldier = battle.at(1);
            ASSERT_EQ(soldier != nullptr, hp < 1000) << "only whoever has less than he deals";
            if (!soldier) continue;
            EXPECT_TRUE(soldier->isGimic(61) && hero().isAlly(soldier));
            // 600 * 0.5 of his atk, and 4000 * 0.4 of his maxHp.
            EXPECT_EQ((Places{soldier->skAtk, soldier->hp, soldier->maxHp}), (Places{300, 1600, 1600}));
            EXPECT_EQ(soldier->turnLabel->text(), "1");
            EXPECT_THAT(soldier->motions.at("idle"), testing::EndsWith("idle_atk")) << "it warns that it acts next";
        }
    }
}

TEST(SkullKing, GrowsWithEachSkillUpToALimit) {
    BattleTest battle("H .", withHero(17));
    Probe::Log log;
    Probe::put(battle.cell(1), log, "hit");
    hero().skParam = {0.1f, 2, 1.3f};
    hero().attackSkill = std::make_shared<SkillSkullKingAttack>(&hero(), 1000);
    hero().skSkill = std::make_shared<SkillSkullKingSkill>(&hero(), 1000);
    hero().superSkSkill = std::make_shared<SkillSkullKingSuperSkill>(&hero(), 1000);
    for (const auto kind : {SkillKind::Skill, SkillKind::SuperSkill, SkillKind::Skill, SkillKind::Attack}) {
        use(kind, battle.cell(1));
        battle.settle();
    }
    // A skill strikes first and then adds its 0.1, so the log starts at 1000. The super skill hits
    // twice, with 1100 and 1100 * 1.3 = 1430. Two steps are the limit: the last skill leaves the
    // bonus at 0.2.
    EXPECT_EQ(log, (Probe::Log{"hit 1000 of 0", "hit 1100 of 0", "hit 1430 of 0", "hit 1200 of 0", "hit 1200 of 0"}));
    ASSERT_EQ(hero().comboBonuses.size(), 1);
    EXPECT_FLOAT_EQ(hero().comboBonuses.front()->rate, 0.2f);
}

}  // namespace
