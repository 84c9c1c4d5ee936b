/*
 * Puts probes on the board and compares their log with the hits expected of the hero. One test
 * tries both sides of the health limit for his longer reach; the other follows red blocks that
 * become dogs, bite and vanish. The second looks at the board at several moments, because the dogs
 * are neither there at once nor left at the end.
 */
#include "Classes/InGame/Block/BlockColor.h"
#include "Classes/InGame/Block/Hero/5.Tanker/HeroTanker.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Tanker, ReachesFartherWhileHeIsWeakOutsideOfAdventures) {
    const Probe::Log two{"a 800 of 0", "b 1000 of 0"}, four{"a 800 of 0", "b 1000 of 0", "c 1000 of 0", "d 1000 of 0"};
    const struct {
        StageMode mode;
        int hp;
        Probe::Log hits;
    } rows[]{{StageMode::League, 300, four}, {StageMode::League, 301, two}, {StageMode::Adventure, 300, two}};
    for (const auto& row : rows) {
        BattleTest battle("H . . . . .", withHero(5));
        Probe::Log log;
        // Cell 1 gets the letter a and cell 5 gets e; the H merely fills index 0. No row expects a
        // hit on e, which shows where the longer reach ends.
        for (int place = 1; place <= 5; ++place) Probe::put(battle.cell(place), log, std::string(1, "Habcde"[place]));
        stage().mode = row.mode;
        hero().psvParam[0] = {0.3f};
        hero().maxHp = hero().hp = 1000;
        hero().attackSkill = std::make_shared<SkillTankerAttack>(&hero(), 1000);
        // The limit is 0.3 of maxHp and includes it: 300 of 1000 reaches four cells, 301 just two.
        hero().applyDamage(1000 - row.hp);
        use(SkillKind::Attack);
        battle.settle();
        EXPECT_EQ(log, row.hits) << row.hp;
    }
}

TEST(Tanker, BlocksOfAColourTurnIntoDogsForAMoment) {
    for (const auto& [kind, bite] : {std::pair{SkillKind::Skill, 1000}, {SkillKind::SuperSkill, 1500}}) {
        BattleTest battle(
            "v v v v\n"
            "H r r .\n"
            "b g b r",
            withHero(5));
        Probe::Log log;
        Probe* prey = Probe::put(battle.cell(7), log, "prey");
        prey->attackable = true;
        prey->team = teams().getTeamInfo(2);
        hero().skParam = {0.5f};
        hero().skSkill = std::make_shared<SkillTankerSkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillTankerSuperSkill>(&hero(), 1000);

        use(kind, battle.cell(5));
        // Right after the call it is still a block; the change takes time.
        EXPECT_EQ(battle.at(5)->typeId, kRedBlock);
        battle.pass(0.5f);
        for (const int place : {5, 6, 11}) EXPECT_TRUE(battle.at(place)->isGimic()) << place;
        battle.settle();
        const std::string hit = kx::format("prey %d of 0", bite);
        // Cells 6 and 11 touch the prey in cell 7, while cell 5 is two steps away. That makes two
        // bites, of 1000 or, with the super skill, 1000 * 1.5.
        EXPECT_EQ(log, (Probe::Log{hit, hit})) << "the dog far from it bites nobody";
        for (const auto& cell : battle.board.cells()) EXPECT_FALSE(cell->hasGimmick());
    }
}

}  // namespace
