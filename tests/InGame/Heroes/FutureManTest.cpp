/*
 * Covers the reach and damage of hero 21's attack, and the skill that carries an enemy towards him
 * and seals it. Reach is read straight from getAttackArea(), without playing a turn, while damage
 * and landing places are read after a whole action. The seal is then asked directly what it adds
 * for attackers of various types.
 */
#include "Classes/InGame/Block/Hero/21.FutureMan/HeroFutureMan.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;
using namespace testing;

namespace {

TEST(FutureMan, ShootsAlongTheColumnToo_WhileHeIsWeak) {
    const BattleTest battle(
        "r r r\n"
        "r H r\n"
        "r r r",
        withHero(21));
    hero().psvParam[0] = {0.5f};
    hero().maxHp = hero().hp = 1000;
    // The area is worked out anew on each call, so the same lambda shows how his HP changes it.
    const auto reach = [&battle] { return battle.places(hero().attackSkill->getAttackArea(battle.cell(4))); };
    EXPECT_THAT(reach(), UnorderedElementsAre(3, 5));
    // 500 of 1000 is exactly the 0.5 of psvParam, and the limit itself already counts as weak. One
    // point healed brings him to 501 and takes the column away again.
    hero().applyDamage(500);
    EXPECT_THAT(reach(), UnorderedElementsAre(1, 3, 5, 7));
    hero().healHp(1, nullptr);
    EXPECT_THAT(reach(), UnorderedElementsAre(3, 5));
}

TEST(FutureMan, HitsTheFarCellHarder) {
    BattleTest battle("H . . .", withHero(21));
    Probe::Log log;
    for (int place = 1; place <= 3; ++place) Probe::put(battle.cell(place), log, std::to_string(place));
    hero().attackSkill = std::make_shared<SkillFutureManAttack>(&hero(), 1000);
    use(SkillKind::Attack);
    battle.settle();
    // The far cell is struck first, so the order of the entries matters as much as the damage.
    // Place 3 is out of reach.
    EXPECT_EQ(log, (Probe::Log{"2 1000 of 0", "1 800 of 0"}));
}

TEST(FutureMan, ASaucerDropsAnEnemyNextToHim) {
    const struct {
        const char* board;
        // The landing is place 1 if it can be had, else place 2, and neither needs a draw. In the
        // last row heroes hold both, so one draw is made, and place 3 is the only cell without a
        // hero.
        int enemy, landing, draws;
    } rows[]{
        {"H r b g y r b g E", 8, 1, 0},  // the whole way, which outlasts the usual action
        {"H E r b", 1, 2, 0},            // no room beside him
        {"H E E r", 2, 3, 1},            // nor two steps away: anywhere
    };
    for (const auto& row : rows) {
        BattleTest battle(row.board, withHero(21));
        hero().skSkill = std::make_shared<SkillFutureManSkill>(&hero(), 1000);
        hero().skParam = {0, 0.3f};
        const BlockBase& enemy = *battle.at(row.enemy);
        const int hp = enemy.hp;
        use(SkillKind::Skill, battle.cell(row.enemy));
        battle.settle();
        EXPECT_EQ(enemy.getCell(), battle.cell(row.landing)) << battle.text();
        EXPECT_EQ(enemy.hp, hp - 1000);
        EXPECT_EQ(enemy.seals.size(), 1u);
        EXPECT_EQ(battle.draws(), row.draws);
    }
}

TEST(FutureMan, WarriorsFightersAndAssassinsGainByHisSeal) {
    BattleTest battle("H E r b", withHero(21));
    // Loaded before the seal is asked, since the gain depends on the kind of hero behind typeId.
    JsonTable::getInstance()->loadFromFile("Hero.json", "Hero", "KEY");
    hero().skSkill = std::make_shared<SkillFutureManSkill>(&hero(), 1000);
    hero().skParam = {0, 0.3f};
    BlockBase& enemy = *battle.at(1);
    use(SkillKind::Skill, battle.cell(1));
    battle.settle();
    // Types 1, 5 and 6 add 1000 * 0.3, and types 2 and 7 add nothing.
    for (const auto& [attacker, added] : {std::pair{1, 300}, {2, 0}, {5, 300}, {6, 300}, {7, 0}}) {
        hero().typeId = attacker;
        EXPECT_EQ(enemy.activeSealDamage(1000, &hero()), added) << attacker;
    }
    // Damage without an attacker must be accepted and gains nothing.
    EXPECT_EQ(enemy.activeSealDamage(1000, nullptr), 0);
}

}  // namespace
