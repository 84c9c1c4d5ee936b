/*
 * Checks the order of hero 42's slashes, what his skills need before they can be used, and his
 * change into a werewolf. Probes around him log the hits in order, and the log is emptied after
 * each action so that the next comparison starts afresh. The change happens while the board
 * realigns and raises the damage of the later actions, so the last test has to bring it about
 * before it measures them.
 */
#include "Classes/InGame/Block/Hero/42.A_Hellsing/HeroA_Hellsing.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Hellsing, SlashesRayByRay) {
    BattleTest battle(
        ". . .\n"
        ". H .\n"
        ". . .",
        withHero(42));
    Probe::Log log;
    for (const int place : {0, 1, 2, 3, 5, 6, 7, 8}) Probe::put(battle.cell(place), log, std::to_string(place));
    hero().skSkill = std::make_shared<SkillA_HellsingSkill>(&hero(), 1000);
    hero().superSkSkill = std::make_shared<SkillA_HellsingSuperSkill>(&hero(), 1000);
    // Aiming below him slashes the lower row from right to left. The super skill does the upper
    // row from left to right first, and neither touches places 3 and 5.
    use(SkillKind::Skill, battle.cell(7));
    battle.settle();
    EXPECT_EQ(std::exchange(log, {}), (Probe::Log{"8 1000 of 0", "7 1000 of 0", "6 1000 of 0"}));
    use(SkillKind::SuperSkill);
    battle.settle();
    EXPECT_EQ(log,
              (Probe::Log{"0 1000 of 0", "1 1000 of 0", "2 1000 of 0", "8 1000 of 0", "7 1000 of 0", "6 1000 of 0"}));
}

TEST(Hellsing, NeedsNobodyAboveOrBelowToSlashAllAround) {
    BattleTest battle("r H r", withHero(42));
    EXPECT_FALSE(makeReady(SkillKind::Skill));
    EXPECT_TRUE(makeReady(SkillKind::SuperSkill));
    battle.settle();
}

TEST(Hellsing, IsAWerewolfOnceHeHasBecomeWeak) {
    BattleTest battle("H .", withHero(42));
    Probe::Log log;
    Probe::put(battle.cell(1), log, "prey");
    hero().psvParam[0] = {0.4f, 0.2f, 0.3f};
    hero().skParam = {0.5f, 1.5f, 0.1f};
    hero().atk = hero().skAtk = hero().maxHp = 1000;
    // The limit is 1000 * 0.4: at 401 nothing happens, at 400 he gains 1000 * 0.3 and gets to 700.
    // Back at 400 he gains nothing, as the change is spent.
    for (const auto& [before, after] : {std::pair{401, 401}, {400, 700}, {400, 400}}) {
        hero().hp = before;
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(hero().hp, after);
    }
    EXPECT_EQ(hero().comboBonuses.size(), 1u) << "once a battle";

    // The werewolf adds 0.2 to each hit: 1000 * 1.2 for the attack, 1000 * 0.5 * 1.2 for the skill
    // and 1000 * 1.5 * 1.2 for the super skill.
    for (const auto& [kind, hits] : {std::pair{SkillKind::Attack, Probe::Log{"prey 1200 of 0"}},
                                     {SkillKind::Skill, Probe::Log(3, "prey 600 of 0")},
                                     {SkillKind::SuperSkill, Probe::Log(3, "prey 1800 of 0")}}) {
        hero().hp = 500;
        use(kind);
        battle.settle();
        EXPECT_EQ(std::exchange(log, {}), hits);
        // The super skill heals 1000 * 0.1 once, not once for each of its three hits.
        EXPECT_EQ(hero().hp, kind == SkillKind::SuperSkill ? 600 : 500);
    }
}

}  // namespace
