/*
 * Lets each of the four bosses act on boards written as text and checks whom it strikes, what
 * becomes of the blocks and when its rage begins. with() gives the boss its letter, bossOf() finds
 * it on the board, and act() plays one turn of it to the end. enrage() brings on the rage, and
 * playAllSkills() joins these into a run long enough to see the skills with and without it. One
 * test goes through a whole stage instead, to see the turn pass on.
 */
#include "Classes/InGame/Block/Boss/BlockBoss.h"
#include "tests/InGame/StagePlay.h"
#include "tests/InGame/TestHero.h"

using namespace RV;
using namespace testing;

namespace {

enum BossId { kDragon = 1, kSkullking, kTeo, kRedbelt };

/// On a battle's board it is written T.
BattleSetup with(BossId boss) {
    return {.letters = {{'T', theirs(boss, BlockCategory::Boss)}}};
}

// Needs a living boss, as front() of an empty list is undefined. Units come by column, so on the
// board with two bosses this is T, which stands further left.
BlockBoss& bossOf(const BattleTest& battle) {
    return static_cast<BlockBoss&>(*battle.board.getBlocks([](BlockBase* unit) { return unit->isBoss(); }).front());
}

void act(BattleTest& battle) {
    bossOf(battle).takeTurn();
    battle.settle();
}

// From full hp the blow leaves about half, the mark at which the rage begins. No cell is named, so
// no weak point is hit.
void enrage(BlockBoss& boss) {
    boss.explode(nullptr, nullptr, boss.hp / 2, kPlainHit);
}

/// Two skills, then both again with the rage before them.
void playAllSkills(BattleTest& battle) {
    const Units heroes = teams().getPlayerTeamUnits();
    // So much hp that no hero dies: the pointers in the list are used again after every action.
    for (BlockBase* hero : heroes) hero->hp = hero->maxHp = 1000000;
    for (int action = 0; action < 6; ++action) {
        if (action == 2) enrage(bossOf(battle));
        act(battle);
        for (const BlockBase* hero : heroes) EXPECT_TRUE(hero->anchor) << "thrown off for good\n" << battle.text();
    }
}

TEST(Boss, EverySkillEndsOnceAndEverybodyReturns) {
    const std::pair<const char*, const char*> boards[]{
        {"full", "v v v v v v\nr b g y r b\nb H y r H g\nr g - - b y\ny b T - g r\ng H b g y b\nr b g y r b"},
        {"corner", "v v v v v\nr b g - -\nb g r T -\nH r b g y\nr b g y r"},
        {"no targets", "v v v v\nr - - b\ng T - y\nr b g y"},
        {"no room for a leap", "v v v v v\nr b # H #\n- - # b #\nT - # r #\nr b g y r"},
        {"no blocks", ". . . . .\n- - . H .\nT - . . H"},
        {"nothing around", "# # # #\n# - - #\n# T - #\n# # # #"},
    };
    for (const BossId boss : {kDragon, kSkullking, kTeo, kRedbelt}) {
        for (const auto& [name, rows] : boards) {
            SCOPED_TRACE(format("boss %d, %s", boss, name));
            BattleTest battle(rows, with(boss));
            // That each action ends just once is checked by settle(), which act() calls after
            // every turn.
            playAllSkills(battle);
        }
    }
}

TEST(Boss, FightsAlikeAtEveryFrameRate) {
    const char* rows = "v v v v v v\nr b g y r b\nb H y r H g\nr g - - b y\ny b T - g r\ng H b g y b\nr b g y r b";
    for (const BossId boss : {kDragon, kSkullking, kTeo, kRedbelt}) {
        BattleTest::atEveryFrameRate(rows, with(boss), playAllSkills);
    }
}

TEST(Boss, PunchesOnceATurn) {
    // The boss is two cells wide and starts in column 0, so the block in column 2 is its neighbour
    // and the hero in column 4 is out of reach.
    StagePlay play(R"({"turn": 9, "team": {"count": 2}, "rooms": [{"info": {"width": 5, "height": 3, "gravity": 6},
        "missionList": [{"type": 4, "typeid": 4, "value": 1}], "map": {
            "0": {"0": {"type": 4, "id": 4, "team": 2, "turn": 1}}, "2": {"0": {"type": 1, "id": 1}},
            "4": {"0": {"type": 2, "id": 1, "team": 1, "controlType": 1}, "1": {"type": 1, "id": 1}}}}]})");
    teams().currentTeamId = 2;
    currentBoard()->logic->teamBegin();
    play.pass(20);
    EXPECT_FALSE(currentBoard()->getCell(2, 0)->block) << "without a hero beside it a neighbour takes the punch";
    // From 9 to 8: in 20 s just one turn was counted, and play is back with side 1.
    EXPECT_EQ(stage().turnCount, 8);
    EXPECT_EQ(teams().currentTeamId, 1);
}

TEST(Boss, MeteorsShareNoRowAndNoColumn) {
    BattleTest battle("r r r r r r\nr r r r r r\n- - r r r r\nT - r r r r", with(kDragon));
    enrage(bossOf(battle));
    bossOf(battle).takeTurn();
    // Looks while the holes are still where the meteors struck. Settling would let the blocks
    // above fall into them and blur the pattern.
    battle.pass(1.3f);
    EXPECT_EQ(battle.text(), "r . r r r r\n. r r r r r\n- - . r r r\nT - r . r r");
    // Four holes and four draws: no meteor is drawn again because its row or column was taken.
    EXPECT_EQ(battle.draws(), 4);
}

TEST(Boss, StrikesTheWeakestBesideIt) {
    struct Case {
        BossId boss;
        const char* rows;
        std::vector<int> hp;  // by column, from below
        int struck;
    };
    const Case cases[]{
        {kRedbelt, "r r r r\nH - - H\nr T - r\nr r r r", {80000, 50000}, 1},
        {kRedbelt, "r r r r\nH - - H\nr T - r\nr r r r", {50000, 50000}, 1},
        {kSkullking, "r H r r\nr - - r\nH T - r\nr r r r", {30000, 30000}, 0},
        {kSkullking, "r H r r\nr - - r\nH T - r\nr r r r", {30000, 29999}, 1},
    };
    for (const auto& [boss, rows, hp, struck] : cases) {
        BattleTest battle(rows, with(boss));
        const Units heroes = battle.board.getBlocks([](BlockBase* unit) { return unit->isHero(); });
        for (size_t i = 0; i < hp.size(); ++i) heroes[i]->hp = heroes[i]->maxHp = hp[i];
        act(battle);
        for (size_t i = 0; i < hp.size(); ++i) {
            EXPECT_EQ(heroes[i]->hp < hp[i], static_cast<int>(i) == struck) << "boss " << boss << ", hero " << i;
        }
    }
}

TEST(Boss, TheSwordFindsAWideHeroByTheCellBesideTheBoss) {
    BattleTest battle("r r r r r\n. . - - r\nH . T - r\nr r r r r", with(kSkullking));
    BlockBase& hero = *battle.at(10);
    // Lifted off before its size changes, then set down again, so that the cells it covers are
    // entered for the new size. It now fills columns 0 and 1 and touches the boss with column 1,
    // not with its own lower left cell.
    hero.clearBoardCell();
    hero.width = hero.height = 2;
    hero.setBoardCell(battle.cell(10));
    const int before = hero.hp;
    bossOf(battle).takeTurn();
    battle.pass(0.2f);
    EXPECT_EQ(battle.draws(), 0) << "no side is drawn";
    battle.settle();
    EXPECT_LT(hero.hp, before);
}

TEST(Boss, CagedBlocksTakeThePlaceOfAllButTheWide) {
    BattleSetup setup = with(kTeo);
    setup.letters['D'] = {.type = BlockCategory::Boss, .id = kDragon, .team = 2};
    setup.letters['c'] = {.type = BlockCategory::Color, .id = 4, .cube = 2};
    BattleTest battle(". r - -\n- - D -\nT - r r", setup);
    act(battle);  // the leap finds nobody
    act(battle);
    // The cells that touch the boss are filled, the free one in the corner too. D keeps its place,
    // and so does the last r, which is one cell further off.
    EXPECT_EQ(battle.text(), "c c - -\n- - D -\nT - c r");
}

TEST(Boss, RageAndWeakPoint) {
    BattleTest battle("r - -\nr T -", with(kSkullking));
    BlockBoss& boss = bossOf(battle);
    const auto loss = [&](int x, int y, int damage) {
        const int before = boss.hp;
        boss.explode(nullptr, battle.board.getCell(x, y), damage, kPlainHit);
        return before - boss.hp;
    };
    // The weak cell doubles the blow, 300 to 600. It is in column 2 at first and in column 1 once
    // the boss faces right.
    EXPECT_EQ(loss(2, 1, 300), 600);
    EXPECT_EQ(loss(1, 1, 300), 300);
    boss.setDirection(Facing::Right);
    EXPECT_EQ(loss(1, 1, 300), 600) << "it turns with the boss";

    act(battle);
    EXPECT_EQ(boss.remainTurn, 3) << "the second skill takes longer";
    // Half of 1001 is 500.5. The first blow leaves 501 and changes nothing; one point more leaves
    // 500, and the rage sets the count of turns anew. Both blows go to a cell that doubles
    // nothing.
    boss.maxHp = 1001;
    boss.hp = 601;
    loss(1, 0, 100);
    EXPECT_EQ(boss.remainTurn, 3);
    loss(1, 0, 1);
    EXPECT_EQ(boss.remainTurn, 2) << "rage begins anew";
}

// Strikes back from within the blow it receives, so the boss dies while its own skill is still
// running. A blow may come without an attacker.
struct Avenger : TestHero {
    void onHit(BlockBase* attacker, BoardCell*, int, int) override {
        if (attacker) attacker->explode(this, nullptr, 1000000, kPlainHit);
    }
};

TEST(Boss, DiesInItsOwnBlow) {
    for (const BossId boss : {kDragon, kSkullking, kTeo, kRedbelt}) {
        SCOPED_TRACE(boss);
        BattleTest battle("v v v v v\nr r r r r\nr - - . r\nr T - r r\nr r r r r", with(boss));
        const Avenger& hero = addHero<Avenger>(battle, 13, 1);
        // The first skill need not reach the hero, so there may be a second. The loop must stop
        // once the boss is dead, since act() looks it up on the board.
        for (int action = 0; action < 2 && hero.gainedSp == 0; ++action) act(battle);
        EXPECT_GT(hero.gainedSp, 0);
        EXPECT_THAT(battle.board.getBlocks([](BlockBase* unit) { return unit->isBoss(); }), IsEmpty());
        EXPECT_TRUE(hero.anchor) << battle.text();
    }
}

}  // namespace
