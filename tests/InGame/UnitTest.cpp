/*
 * The tests here check which cells a unit two cells wide and two high covers, and that a unit hit
 * for all its hit points dies a single time. Both lay out a small battle as text, act on the units
 * directly and read back the board, the teams and the records. The second follows a death in
 * order: the fatal hits, the end of the explosion, and the release of the unit once the board has
 * settled.
 */
#include "tests/InGame/TestHero.h"

using namespace RV;
using namespace testing;

namespace {

TEST(Unit, AWideOneCoversFourCellsOfWhichGravityNamesOne) {
    // Places count row by row through the text, so 4 is the middle. The named cell is a corner of
    // the square that turns with gravity: lower left for Down, lower right for Right.
    const std::pair<Gravity, Places> cases[]{{Gravity::Down, {1, 2, 4, 5}},
                                             {Gravity::Right, {0, 1, 3, 4}},
                                             {Gravity::Up, {3, 4, 6, 7}},
                                             {Gravity::Left, {4, 5, 7, 8}}};
    for (const auto& [gravity, expected] : cases) {
        BattleTest battle(
            ". . .\n"
            ". . .\n"
            ". . .",
            {.gravity = gravity});
        TestHero& hero = addHero(battle, 0, 1);
        hero.clearBoardCell();
        hero.width = hero.height = 2;

        BoardCell* middle = battle.cell(4);
        hero.setBoardCell(middle);
        Places covered;
        for (int place = 0; place < 9; ++place) {
            if (battle.at(place) == &hero) covered.push_back(place);
        }
        EXPECT_EQ(covered, expected) << static_cast<int>(gravity);
        EXPECT_EQ(hero.getCell(), middle);

        // The second call finds the hero off the board already. It must not overwrite the previous
        // cell with null.
        hero.clearBoardCell();
        hero.clearBoardCell();
        EXPECT_EQ(battle.text(), ". . .\n. . .\n. . .");
        EXPECT_EQ(hero.getCell(), nullptr);
        EXPECT_EQ(hero.getPrevCell(), middle);
    }
}

// Set onKill before the first kill, as calling an empty std::function throws.
struct Avenger : TestHero {
    std::function<void(BlockBase*)> onKill;
    void doPassivOnKillEnemy(BlockBase* victim) override { onKill(victim); }
};

TEST(Unit, DiesOnce) {
    BattleTest battle(
        ". E r\n"
        "# # #");
    Avenger& killer = addHero<Avenger>(battle, 0, 1);
    BlockBase& victim = *battle.at(1);
    // A weak reference does not keep the unit alive, so it shows when the unit is freed: still set
    // after explodeDone(), empty after realign() and settle().
    const Weak<BlockBase> remembered = &victim;
    victim.typeId = 7;
    battle.board.comboQueue.push_back(&victim);
    int kills = 0;
    killer.onKill = [&](BlockBase* unit) {
        ++kills;
        EXPECT_EQ(unit, &victim);
        EXPECT_TRUE(unit->anchor && unit->team);
        unit->explode(nullptr, nullptr, 0, 0);  // a blast may reach it again meanwhile
    };

    // Together with the call inside onKill the victim is hit three times, yet one kill is counted.
    for (int hit = 0; hit < 2; ++hit) victim.explode(&killer, battle.cell(1), victim.maxHp, kPlainHit);
    EXPECT_EQ(kills, 1);
    EXPECT_EQ(killer.record->battleStat(BattleStat::Kills), 1);
    EXPECT_EQ(battle.at(1), nullptr);
    EXPECT_THAT(teams().getTeamInfo(2)->units, IsEmpty());
    EXPECT_THAT(teams().getTeamInfo(2)->deadHeroIds, ElementsAre(7));

    battle.pass(0.5f);
    victim.explodeDone();
    EXPECT_EQ(stage().score, victim.score);
    EXPECT_TRUE(remembered) << "others may still speak of it in this cycle";
    battle.board.realign();
    battle.settle();
    EXPECT_FALSE(remembered);
}

}  // namespace
