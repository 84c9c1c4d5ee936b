/*
 * Plays single gimmicks that act by themselves: towers, a wolf, golems and a dog. In a layout M is
 * the gimmick chosen through withGimmick, and gimmick() fetches it. Hits go through explode, and
 * where one may kill, realign and settle let the board finish before its text or the values of the
 * units are compared.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/Gimic/Monsters.h"
#include "Classes/InGame/Block/Gimic/Towers.h"
#include "tests/InGame/GimmickTurn.h"
#include "tests/InGame/Probe.h"

using namespace RV;
using namespace testing;

namespace {

TEST(Tower, CrossbowsSweepTheirCornersFromWhereTheStagePointsThem) {
    BattleTest battle(
        ". . . . .\n"
        ". . . . .\n"
        ". . M . .\n"
        ". . . . .\n"
        ". . . . .",
        withGimmick(40));
    Probe::Log log;
    // The tower stands at place 12 of a board five cells wide. Each diagonal has a near probe one
    // step away and a far one two steps away, as 18 and 24 for corner 3.
    const std::pair<int, const char*> probes[]{{0, "far1"},  {6, "near1"},  {4, "far2"},  {8, "near2"},
                                               {24, "far3"}, {18, "near3"}, {20, "far4"}, {16, "near4"}};
    for (const auto& [place, name] : probes) Probe::put(battle.cell(place), log, name);
    auto& tower = static_cast<BlockTowerCrossbow&>(gimmick());
    tower.setTowerDirection(5);
    // 99 comes after the valid direction, and the sweep must still begin at corner 3.
    tower.setTowerDirection(99);
    // One corner a turn, so four turns go round once.
    for (int turn = 0; turn < 4; ++turn) takeTurn(battle);
    std::string hit;
    // Keeps the first word of each log line, the name of the probe. The order of the hits is part
    // of the check.
    for (const std::string& line : log) hit += line.substr(0, line.find(' ')) + " ";
    EXPECT_EQ(hit, "near3 far3 near4 far4 near1 far1 near2 far2 ");
}

TEST(Tower, CannotBeHurt) {
    for (const int id : {38, 39, 40}) {
        BattleTest battle("M .", withGimmick(id));
        gimmick().explode(&addHero(battle, 1, 1), nullptr, 100000, kPlainHit);
        battle.board.realign();
        battle.settle();
        // Both are still there: the tower as M and its attacker as "?".
        EXPECT_EQ(battle.text(), "M ?");
    }
}

TEST(Wolf, EndsItsTurnAtOnceWithNobodyToBite) {
    BattleTest battle("r # M\n. # r", withGimmick(8));
    // No turns left to wait, so the wolf is due now. Afterwards its count must be full again.
    gimmick().remainTurn = 0;
    takeTurn(battle);
    // The r above the gap would drop if the board were realigned.
    EXPECT_EQ(battle.text(), "r # M\n. # r") << "nothing falls";
    EXPECT_EQ(gimmick().remainTurn, gimmick().maxTurn);
}

TEST(Golem, RewardsTheSideThatKillsIt) {
    const struct {
        int id, hp, sp;
        float atk;
    } rows[]{{41, 1200, 0, 0}, {42, 800, 20, 0}, {43, 1200, 30, 0.4f}};
    for (const auto& row : rows) {
        BattleTest battle("M H H r", withGimmick(row.id));
        BlockBase& golem = gimmick();
        golem.skParam = {0.2f, 0.3f, 0.4f};
        // A copy of the list, which still has both heroes after one of them leaves its cell.
        const Units heroes = teams().getPlayerTeamUnits();
        heroes.back()->clearBoardCell();  // out of sight, yet one of them
        for (BlockBase* unit : heroes) {
            auto& hero = static_cast<BlockChar&>(*unit);
            hero.maxHp = 2000;
            hero.hp = 800;
            hero.skillCost = 40;
            hero.superSkillCost = 60;
        }
        golem.explode(heroes.front(), nullptr, golem.maxHp, kPlainHit);
        battle.board.realign();
        battle.settle();
        for (const BlockBase* unit : heroes) {
            EXPECT_EQ(unit->hp, row.hp);
            EXPECT_EQ(unit->atkBufRate, row.atk);
        }
        EXPECT_EQ(static_cast<const BlockChar*>(heroes.back())->spGauge, row.sp);
    }
}

TEST(Dog, BitesForItsOwnerAndDiesOfAnyHit) {
    BattleTest battle(". . .");
    TestHero &owner = addHero(battle, 0, 1), &enemy = addHero(battle, 2, 2);
    auto* dog = static_cast<BlockDog*>(BlockBase::create(battle.cell(1), BlockCategory::Gimmick, 1000));
    // Side and owner are set by hand after the creation and before the first turn, in which the
    // dog picks its victim.
    dog->team = owner.team;
    dog->owner = &owner;
    dog->takeTurn();
    battle.pass(1);
    EXPECT_EQ(battle.referee.updates, 0) << "the skill hands back";
    EXPECT_FALSE(enemy.isLive());
    // Even a hit of 0 by its own owner kills it. Only the owner is left in the text.
    dog->explode(&owner, battle.cell(1), 0, kPlainHit);
    battle.board.realign();
    battle.settle();
    EXPECT_EQ(battle.text(), "? . .");
}

}  // namespace
