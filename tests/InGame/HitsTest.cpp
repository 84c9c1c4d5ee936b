/*
 * Checks the arithmetic of hits on heroes placed straight on the board, mostly without running a
 * battle. It covers what an attacker adds to a blow, what seals on the target add, how health is
 * bounded, and how damage over time runs out. Buffs, areas, seals and wounds live on the hero or
 * the room from one step to the next, so the order of the steps within a test matters.
 */
#include "Classes/InGame/Block/Skill.h"
#include "Classes/Util/JsonTable.h"
#include "tests/InGame/TestHero.h"

using namespace RV;
using namespace testing;

namespace {

struct NoSkill : Skill {
    using Skill::Skill;
    // Ends at once; co_return is what makes the body a coroutine. The tests need the skill just
    // for its kind.
    Act act(BoardCell*) override { co_return; }
};

TEST(Hits, WhatAHitDeals) {
    BattleTest battle(". r");
    TestHero& hero = addHero(battle, 0, 1);
    hero.attackSkill = std::make_shared<NoSkill>(nullptr, 0, SkillKind::Attack);
    hero.skSkill = std::make_shared<NoSkill>(nullptr, 0, SkillKind::Skill);

    struct Case {
        float buff;
        int extra;
        std::vector<float> areas;
        int asAttack, asSkill;
    };
    // A buff multiplies and the extra is added after it: 1000 * 1.25 + 50 = 1300. An area counts
    // half as much again for a skill: 0.3 gives 1300 to an attack but 1450 to a skill.
    const Case cases[]{{0.25f, 50, {}, 1300, 1300},
                       {0.7f, 0, {}, 1700, 1700},
                       {0, 0, {0.3f}, 1300, 1450},
                       {0, 0, {0.3f, 0.1f}, 1100, 1150}};  // the last area counts
    for (const Case& given : cases) {
        hero.setAtkBuf(given.buff, 1);
        // Areas stay in the room, so those of the case before must go first.
        stage().getCurrentRoom()->aodList.clear();
        for (const float rate : given.areas) {
            hero.addAODEffect(AODInfo::Kind::Buff, rate, 2, nullptr, nullptr, {battle.cell(0), battle.cell(1)});
        }
        hero.currentSkill = hero.attackSkill;
        EXPECT_EQ(hero.caculateDamage(1000, given.extra), given.asAttack);
        hero.currentSkill = hero.skSkill;
        EXPECT_EQ(hero.caculateDamage(1000, given.extra), given.asSkill);
    }
}

TEST(Hits, SeveralTargetsAtOnceGiveABonus) {
    BattleTest battle(". . . . r .");
    TestHero& hero = addHero(battle, 0, 1);
    hero.multiAtk = 0.2f;
    for (const int place : {1, 2, 3}) addHero(battle, place, 2);
    addHero(battle, 5, 1);
    // Turns place numbers into cells and returns the bonus alone, without the 1000.
    const auto strike = [&](const Places& places) {
        Cells cells;
        for (const int place : places) cells.push_back(battle.cell(place));
        return hero.checkMultiShot(cells, 1000);
    };
    EXPECT_EQ(strike({1, 1, 4, 5}), 0) << "the same one twice, a block, a friend";
    EXPECT_FALSE(battle.board.doubleShot || battle.board.tripleShot);
    EXPECT_EQ(strike({1, 2}), 200);
    EXPECT_TRUE(battle.board.doubleShot);
    EXPECT_EQ(stage().score, 100);
    // Three targets give one and a half times multiAtk, 1000 * 0.3. The score grows by 200 on top
    // of the 100 for two.
    EXPECT_EQ(strike({1, 2, 3}), 300);
    EXPECT_TRUE(battle.board.tripleShot);
    EXPECT_EQ(stage().score, 300);
}

TEST(Hits, SealsAddToThem) {
    BattleTest battle(". .");
    JsonTable::getInstance()->loadFromFile("Hero.json", "Hero", "KEY");
    TestHero &hero = addHero(battle, 0, 1), &warrior = addHero(battle, 1, 2);
    warrior.typeId = 1;
    // The first two have the same content, so it is the object itself that tells one kind from
    // another. The third adds to a blow only if the attacker is given and has typeId 1.
    static constexpr Seal kFirst{}, kSecond{}, kOfWarriors{.addsTo = [](auto*by) { return by && by->typeId == 1; }};
    for (const auto& [seal, rate] : {std::pair{&kFirst, 0.1f}, {&kSecond, 0.3f}, {&kFirst, 0.9f}}) {
        hero.addSealEffect(*seal, rate, 2);
    }
    // 0.1 + 0.3 of 1000. The later 0.9 neither joins nor replaces the first rate.
    EXPECT_EQ(hero.activeSealDamage(1000, nullptr), 400) << "a second one of a kind is not stacked";
    hero.addSealEffect(kOfWarriors, 0.5f, 2);
    EXPECT_EQ(hero.activeSealDamage(1000, nullptr), 400);
    EXPECT_EQ(hero.activeSealDamage(1000, &warrior), 900);
    // Seals already there are cleared, so that the 0 below shows the new one being refused.
    hero.takesEffects = false;
    hero.seals.clear();
    hero.addSealEffect(kFirst, 0.1f, 2);
    EXPECT_EQ(hero.activeSealDamage(1000, nullptr), 0);
}

TEST(Hits, HpStaysWithinItsBounds) {
    BattleTest battle(". .");
    TestHero &hero = addHero(battle, 0, 1), &healer = addHero(battle, 1, 1);
    hero.hp = 1800;
    hero.healHp(500, &healer);
    EXPECT_EQ(hero.hp, 2000);
    // The healer is credited with the full 500, though just 200 fitted under the maximum.
    EXPECT_EQ(healer.record->battleStat(BattleStat::Healing), 500);
    hero.applyDamage(5000);
    EXPECT_EQ(hero.hp, 0);
    hero.maxHp = 999;
    hero.healHpByPercent(0.15f, nullptr);
    // 999 * 0.15 is 149.85, and the fraction is dropped. No healer is needed.
    EXPECT_EQ(hero.hp, 149);
}

struct Patient : TestHero {
    // Takes the damage as it comes, so that the numbers below are those of the wounds alone.
    void onHit(BlockBase*, BoardCell*, int damage, int) override { applyDamage(damage); }
};

TEST(Hits, DamageOverTime) {
    BattleTest battle(".");
    auto& hero = addHero<Patient>(battle, 0, 1);
    // Plays one turn of all wounds and returns the health left.
    const auto tick = [&] {
        for (const auto& dot : Timed<DOTInfo>(hero.dots)) dot->update();
        return hero.hp;
    };
    static constexpr Wound kDeep{}, kLight{};
    hero.addDOTDamage(kDeep, 900, 5);
    hero.addDOTDamage(kDeep, 100, 3);  // takes the place of the first
    hero.addDOTDamage(kLight, 10, 1);
    // 2000 - 100 - 10. The light wound lasts one turn and ends here.
    EXPECT_EQ(tick(), 1890);
    hero.enabled = false;
    EXPECT_EQ(tick(), 1890);
    hero.enabled = true;
    // The deep wound had three turns. The second passed without harm while the hero was disabled,
    // so this is its last and the list is empty.
    EXPECT_EQ(tick(), 1790) << "a turn out of play counts";
    EXPECT_THAT(hero.dots, IsEmpty());
}

}  // namespace
