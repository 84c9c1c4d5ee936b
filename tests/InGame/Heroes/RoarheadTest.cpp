/*
 * Checks a hero with a wolf at his side: whom it bites, where it walks and that it dies with him.
 * The fixture summons it by calling the start of the game by hand. wolf() asks the hero anew each
 * time, so it turns null once the wolf is gone.
 */
#include "Classes/InGame/Block/Hero/47.Roarhead/HeroRoarhead.h"
#include "tests/InGame/HeroPlay.h"

using namespace RV;

namespace {

struct Roarhead : testing::Test {
    void SetUp() override {
        for (BlockBase* unit : {&prey, &other}) unit->hp = unit->maxHp = 10000;
        other.hp = 9000;
        hero().atk = 1000;
        hero().maxHp = 1000;
        hero().psvParam[0] = {0.5f, 0.3f};
        hero().attackSkill = std::make_shared<SkillRoarheadAttack>(&hero(), 1000);
        // Comes after maxHp and psvParam, from which the wolf takes its hp: 0.5 * 1000.
        hero().doPassivOnGameBegin();
        ASSERT_TRUE(wolf());
    }
    static GimicRoarheadWolf* wolf() { return hero<HeroRoarhead>().wolf(); }

    // The wolf finds room above him.
    BattleTest battle{
        "E r E r\n"
        "r H r r\n"
        "r r r r",
        withHero(47)};
    BlockBase &prey = *battle.at(0), &other = *battle.at(2);
};

TEST_F(Roarhead, TheWolfBitesTwiceWhomHeStruckElseTheWeakestOnce) {
    EXPECT_EQ(battle.at(1), wolf());
    EXPECT_EQ(wolf()->hp, 500);
    use(SkillKind::Skill, battle.cell(0));
    battle.settle();
    // Two bites of 0.3 * 1000 on top of the skill.
    EXPECT_EQ(prey.hp, 10000 - hero().skSkill->power - 600);
    EXPECT_EQ(other.hp, 9000);
    other.hp = 1000;
    // A plain block is struck, so the wolf bites the weakest enemy once: 1000 - 300.
    use(SkillKind::Attack, battle.cell(3));
    battle.settle();
    EXPECT_EQ(other.hp, 700);
}

TEST_F(Roarhead, TheWolfFollowsHimToTheEnd) {
    battle.drag({5, 8, 9});
    battle.pass(2);
    // The cell he went through just before his last step.
    EXPECT_EQ(battle.at(8), wolf());
    hero().explode(nullptr, nullptr, 1000000, kPlainHit);
    EXPECT_FALSE(wolf());
    EXPECT_FALSE(battle.at(8));
}

TEST_F(Roarhead, TheWolfDiesWithHimThoughItHasJustBeenThrownOff) {
    const Weak<BlockBase> thrown = wolf();
    battle.board.throwOff(wolf(), 1, 1);
    hero().explode(nullptr, nullptr, 1000000, kPlainHit);
    battle.board.realign();
    battle.settle();
    // Off the board, the wolf cannot be found through a cell, yet it must not outlive him.
    EXPECT_FALSE(thrown);
}

}  // namespace
