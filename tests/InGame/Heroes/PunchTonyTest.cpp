/*
 * Checks a chance of a second punch, and a skill that sends its target off the board while a shock
 * runs on through the cells behind. The chance is pinned to 0 or 1, so nothing depends on the luck
 * of a draw.
 */
#include "Classes/InGame/Block/Hero/41.PunchTony/HeroPunchTony.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(PunchTony, ALuckyPunchIsFollowedByAStrongerOne) {
    // The second punch is 1000 * 1.3.
    for (const auto& [chance, hits] :
         {std::pair{1.0f, Probe::Log{"chin 1000 of 0", "chin 1300 of 0"}}, {0.0f, {"chin 1000 of 0"}}}) {
        BattleTest battle("H .", withHero(41));
        Probe::Log log;
        Probe::put(battle.cell(1), log, "chin");
        const auto record = std::make_shared<HeroInfo>();
        // A plain pointer, so record has to stay in scope while the battle is played.
        hero().heroInfo = record.get();
        hero().psvParam[0] = {chance, 0.3f};
        hero().attackSkill = std::make_shared<SkillPunchTonyAttack>(&hero(), 1000);
        use(SkillKind::Attack);
        // One draw either way, made as soon as the attack starts.
        EXPECT_EQ(battle.draws(), 1);
        battle.settle();
        EXPECT_EQ(log, hits);
        EXPECT_EQ(record->battleStat(BattleStat::Attacks), chance == 1 ? 0 : 1) << "the league counts plain ones";
    }
}

TEST(PunchTony, KnocksAHeroOffTheBoardAndTheShockRunsOn) {
    // The shock is half of 1000 and does not weaken with distance; the super skill adds 0.4,
    // giving 700.
    for (const auto& [kind, shock] : {std::pair{SkillKind::Skill, 500}, {SkillKind::SuperSkill, 700}}) {
        BattleTest battle("r H E . .", withHero(41));
        Probe::Log log;
        Probe::put(battle.cell(3), log, "near");
        Probe::put(battle.cell(4), log, "far");
        battle.at(2)->maxHp = battle.at(2)->hp = 1000000;
        hero().skParam = {0.5f, 0.4f};
        hero().skSkill = std::make_shared<SkillPunchTonySkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillPunchTonySuperSkill>(&hero(), 1000);
        use(kind, battle.cell(2));
        battle.pass(1);
        // After a second the target is still in the air, its cell empty.
        EXPECT_FALSE(battle.at(2));
        battle.settle();
        EXPECT_EQ(log, (Probe::Log{kx::format("near %d of 0", shock), kx::format("far %d of 0", shock)}));
        EXPECT_TRUE(battle.cell(0)->hasHero()) << "back in the place of the only block";
    }
}

TEST(PunchTony, TheOneInTheAirMayFallForAFriend) {
    constexpr int kGuardian = 29;
    BattleSetup setup = withHero(41);
    setup.letters['G'] = theirs(kGuardian);
    BattleTest battle("r H G E", setup);
    // Weak, because the unit is destroyed by the end and the test asks for just that.
    const Weak<BlockBase> guardian = battle.at(2);
    guardian->maxHp = guardian->hp = 1000000;
    use(SkillKind::Skill, battle.cell(2));
    battle.pass(0.6f);
    // Set in mid-flight to one more than the punch takes, so it is the further blow, taken for the
    // enemy behind, that kills.
    guardian->hp = hero().skAtk + 1;  // survives the punch alone
    battle.settle();
    EXPECT_FALSE(guardian);
    EXPECT_TRUE(battle.at(0)) << "nobody lands there";
}

}  // namespace
