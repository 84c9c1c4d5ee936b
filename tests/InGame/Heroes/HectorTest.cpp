/*
 * Tests how hero 23 spreads his roses, how his attack treats a shield, and the bomb that he leaves
 * behind. The bomb depends on the state of the battle: it appears only if an ally is left, and
 * goes off once the board realigns and it has a cell to stand on. Damage is mostly compared with
 * the hero's own values, so the tests do not fix his strength.
 */
#include "Classes/InGame/Block/Hero/23.Hector/HectorBomb.h"
#include "Classes/InGame/Block/HeroTools.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

constexpr int kHector = 23;

int damageTo(const BlockBase* unit) {
    return unit->maxHp - unit->hp;
}

TEST(Hector, TheWeakestEnemyGetsTheRosesThatAreLeft) {
    BattleTest battle("E . . E\nH . . E", withHero(kHector));
    hero().skParam = {3, 0.4f};
    const Weak<BlockBase> first = battle.at(0);
    BlockBase *strong = battle.at(3), *weak = battle.at(7);
    first->hp = 1;
    // One point less than the other makes this enemy the weakest; it comes back as the + 1 in the
    // expected damage.
    weak->hp -= 1;
    use(SkillKind::Skill, battle.cell(0));
    battle.settle();
    EXPECT_FALSE(first);
    // Of three roses one is enough for the first target, and the other two go to the same enemy.
    EXPECT_EQ(damageTo(weak), 2 * hero().skAtk + 1);
    EXPECT_EQ(damageTo(strong), 0);
}

TEST(Hector, HisAttackGoesThroughAShield) {
    BattleTest battle("H . E", withHero(kHector));
    battle.at(2)->shieldOn(nullptr);
    use(SkillKind::Attack);
    battle.settle();
    EXPECT_FALSE(battle.at(2)->isShielded);
    EXPECT_EQ(damageTo(battle.at(2)), hero().atk);
}

TEST(Hector, HisBombAvengesHimWhileHisSideFightsOn) {
    const BattleSetup setup{.letters = {{'H', ours(kHector)}, {'A', ours(1)}}};
    for (const bool hasAlly : {true, false}) {
        BattleTest battle(hasAlly ? "E . H . A . E" : "E . H . . . E", setup);
        hero().psvParam[0] = {0.6f};
        // The 0.6 is written in whole numbers, which keeps float rounding out of the expected
        // value.
        const int strength = hero().atk * 6 / 10;
        hero().explode(nullptr, nullptr, hero().maxHp, kPlainHit);
        // With no ally left the place may be empty, so the pointer is tested before isGimic().
        EXPECT_EQ(battle.at(2) && battle.at(2)->isGimic(HectorBomb::kId), hasAlly);
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(battle.at(2), nullptr);
        for (const int place : {0, 6}) EXPECT_EQ(damageTo(battle.at(place)), hasAlly ? strength : 0);
    }
}

TEST(Hector, HisBombWaitsWhileTheBoardIsTooFullForIt) {
    BattleTest battle("H . E", withHero(kHector));
    auto* bomb = plant<HectorBomb>(HectorBomb::kId, battle.cell(1), {.team = teams().getTeamInfo(1)});
    bomb->arm(100);
    // The bomb leaves its cell and an ally takes it at once, so that the row has no free cell.
    battle.board.throwOff(bomb, 1, 1);
    const Weak<BlockBase> inItsPlace = spawnUnit(battle.cell(1), ours(1));
    for (const int damage : {0, 100}) {
        battle.board.realign();
        battle.settle();
        EXPECT_EQ(damageTo(battle.at(2)), damage);
        // Makes room for the second round, in which the bomb deals its 100. The weak pointer is
        // empty by then, so nothing vanishes twice.
        if (inItsPlace) inItsPlace->vanish();
    }
}

}  // namespace
