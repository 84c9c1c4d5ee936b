/*
 * Checks what a hit does to a hero: the loss of HP, the passives it calls, death, revival and the
 * records kept of it. Three Witness heroes stand in a row, the attacker against two of the other
 * side, and write to one common log. Its entries carry no names, so the tests compare their order
 * and number. Hits go straight into explode(), without a turn around them.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;
using namespace testing;

namespace {

/// Writes down what its passives are asked.
struct Witness : BlockChar {
    explicit Witness(std::vector<std::string>& log) : log(log) {}
    // The victim's cell tells when this is called: "kill" means that it still stood on the board,
    // "gone" that its cell had already been cleared.
    void doPassivOnKillEnemy(BlockBase* victim) override { log.push_back(victim->getCell() ? "kill" : "gone"); }
    void doPassiveOnAllyDead() override { log.push_back("mourn"); }
    void doPassivOnCounterAttack(BoardCell*) override { log.push_back("counter"); }
    void doPassivOnAbsorbSpPoint(BlockBase*) override { log.push_back("absorb"); }
    // Divides the damage, so the usual 1 changes nothing and 0 is not allowed.
    int doPassivOnChainDamage(BlockBase*, BoardCell*, int damage) override { return damage / guard; }
    void waitForRevival() override { log.push_back("wait"); }
    void revive() override {
        BlockChar::revive();
        hp = maxHp;
    }

    bool isMourned() const override { return moves; }

    std::vector<std::string>& log;
    int guard = 1;
    bool moves = true;
};

/// A hero of the player's between two of the other side.
struct HeroHitTest : Test {
    // The order of these members matters: add() uses the battle and hands out a reference to the
    // log, so both must exist before the heroes.
    BattleTest battle{". . ."};
    std::vector<std::string> log;
    Witness &attacker = add(0, 1), &victim = add(1, 2), &ally = add(2, 2);

    Witness& add(int place, int team) {
        // The stage owns the hero. Category, type and node are set before init(), and it joins its
        // team only once it stands on a cell.
        auto* hero = static_cast<Witness*>(stage().units.keep(std::make_unique<Witness>(log)));
        hero->category = BlockCategory::Hero;
        hero->typeId = 1;
        hero->node = battle.board.layer(Layer::Unit)->add(make());
        hero->init();
        hero->setBoardCell(battle.cell(place));
        teams().addBlock(team, hero);
        return *hero;
    }
    int lossOf(Witness& hit, BlockBase* by, int damage = 200) {
        const int before = hit.hp;
        hit.explode(by, hit.getCell(), damage, kPlainHit);
        // Reads the HP after the hit, even a deadly one, so a dead unit must not be freed within
        // explode().
        return before - hit.hp;
    }
};

TEST_F(HeroHitTest, WhatAHitTakes) {
    EXPECT_EQ(lossOf(victim, &attacker), 200);
    EXPECT_EQ(log, (std::vector<std::string>{"counter"}));
    EXPECT_EQ(lossOf(victim, nullptr), 200) << "damage over time has no attacker";
    EXPECT_EQ(lossOf(victim, &ally), 0);

    victim.isShielded = true;
    EXPECT_EQ(lossOf(victim, &attacker), 0);
    EXPECT_EQ(lossOf(victim, &attacker), 200) << "a shield takes one hit";

    static constexpr Seal kSeal{};
    // The seal adds a tenth, 200 to 220, and lasts through the rest of the test as no turn goes
    // by. The ally's guard of 2 then halves that to 110, but only while the ally is enabled.
    victim.addSealEffect(kSeal, 0.1f, 2);
    EXPECT_EQ(lossOf(victim, &attacker), 220);
    ally.guard = 2;
    EXPECT_EQ(lossOf(victim, &attacker), 110);
    ally.enabled = false;
    EXPECT_EQ(lossOf(victim, &attacker), 220);

    victim.onTop = true;
    EXPECT_EQ(lossOf(victim, &attacker), 0) << "made by an item";
    victim.onTop = false;
    victim.setAddOn(BlockBase::create(nullptr, BlockCategory::Gimmick, 20));
    EXPECT_EQ(lossOf(victim, &attacker), 0) << "the chain takes it";
    EXPECT_EQ(lossOf(victim, &attacker), 220);
}

TEST_F(HeroHitTest, OnlyAHerosAttackIsAbsorbed) {
    struct Blow : Skill {
        using Skill::Skill;
        Act act(BoardCell*) override { co_return; }
    };
    attacker.currentSkill = std::make_shared<Blow>(&attacker, 100, SkillKind::Attack);
    lossOf(victim, &attacker);
    // Two of the three witnesses are asked before the victim counters. The test above strikes
    // without a current skill and logs no "absorb", and an attacker that is no hero gets none
    // either.
    EXPECT_THAT(log, ElementsAre("absorb", "absorb", "counter"));
    attacker.category = BlockCategory::Gimmick;  // the death god
    lossOf(victim, &attacker);
    EXPECT_THAT(log, ElementsAre("absorb", "absorb", "counter", "counter"));
}

TEST_F(HeroHitTest, DeathFreesTheCellAndRewardsTheKiller) {
    victim.spGauge = 30;
    ally.enabled = false;  // and mourns all the same
    const Weak<BlockBase> dead = &victim;
    lossOf(victim, &attacker, 100000);
    // No "counter" here: the dead do not strike back. The killer gains the victim's giveSkPoint
    // and not the 30 points in its gauge.
    EXPECT_EQ(log, (std::vector<std::string>{"mourn", "mourn", "kill"}));
    EXPECT_FALSE(battle.at(1));
    EXPECT_EQ(attacker.spGauge, victim.giveSkPoint);
    EXPECT_THAT(teams().getTeamInfo(2)->deadHeroIds, ElementsAre(1));
    EXPECT_THAT(teams().getTeamInfo(2)->units, ElementsAre(&ally));

    lossOf(victim, &attacker);
    EXPECT_EQ(log.size(), 3u) << "nobody dies twice";
    battle.pass(2);
    battle.board.realign();
    // The unit is freed only now. Until then it can still be hit and its fields read, as above.
    battle.settle();
    EXPECT_FALSE(dead);

    ally.moves = false;
    lossOf(ally, &attacker, 100000);
    EXPECT_THAT(log, ElementsAre("mourn", "mourn", "kill", "kill")) << "some move nobody";
}

TEST_F(HeroHitTest, SomeComeBack) {
    // Two returns. The first comes by itself within 0.6 s, as it is its own side's turn. The
    // second happens in the other side's turn and still waits after 5 s, until revive() is called.
    // The third death is final, and a hero who waits is neither mourned nor counted as a kill.
    victim.reviveCount = 2;
    teams().currentTeamId = 2;
    lossOf(victim, &attacker, 100000);
    EXPECT_EQ(log, (std::vector<std::string>{"wait"}));
    EXPECT_EQ(lossOf(victim, &attacker), 0) << "nothing hurts who waits for it";
    battle.pass(0.6f);
    EXPECT_EQ(victim.hp, victim.maxHp) << "at once in the turn of its own side";

    teams().currentTeamId = 1;
    lossOf(victim, &attacker, 100000);
    battle.pass(5);
    EXPECT_TRUE(victim.untargetable);
    victim.revive();
    lossOf(victim, &attacker, 100000);
    EXPECT_FALSE(victim.isLive());
}

TEST_F(HeroHitTest, EchoingAreasKeepWhatWasTakenInThem) {
    attacker.addAODEffect(AODInfo::Kind::Debuff, 0.5f, 3, make(), make(), {battle.cell(1)});
    // The area covers cell 1 alone. Both hits there add up to 500 in one record, also the one
    // without an attacker, and the ally on cell 2 is left out.
    lossOf(victim, &attacker, 300);
    lossOf(victim, nullptr, 200);
    lossOf(ally, &attacker, 300);
    ASSERT_EQ(stage().areaDamageRecords.size(), 1u);
    EXPECT_EQ(stage().areaDamageRecords[0].damage, 500);
    EXPECT_EQ(stage().areaDamageRecords[0].unit, &victim);
}

TEST_F(HeroHitTest, ARuneAddsToWhatHeals) {
    HeroInfo record;
    record.potionBonus = 0.25f;
    victim.heroInfo = &record;
    victim.hp = 1;
    // A quarter more makes 12.5, which is rounded up to 13.
    victim.healHp(10, nullptr);
    EXPECT_EQ(victim.hp, 13);
}

// --- skill points ---

TEST_F(HeroHitTest, SkillPoints) {
    HeroInfo record;
    victim.heroInfo = &record;
    victim.skSkill = victim.superSkSkill = nullptr;
    // The rows build on each other, as the bonus of 5 set in the fifth still applies in the sixth.
    // A turn gives 20 points, 25 with that bonus, while a negative bonus counts as none.
    const struct {
        const char* what;
        int before, after;
        std::function<void()> change;
    } rows[]{
        {"up to the cap", 90, 100, [&] { victim.increaseSuperSkillGauge(30); }},
        {"down to nothing", 20, 0, [&] { victim.decreaseSuperSkillGauge(50); }},
        {"each turn", 10, 30, [&] { victim.increaseSPGaugeOnTurn(); }},
        {"a bad rune takes nothing", 10, 30, [&] { record.turnGaugeBonus = -5, victim.increaseSPGaugeOnTurn(); }},
        {"a good one adds", 10, 35, [&] { record.turnGaugeBonus = 5, victim.increaseSPGaugeOnTurn(); }},
        {"the side in turn", 10, 35, [&] { teams().currentTeamId = 2, teams().increaseCurrentTeamTurnSkillGauge(); }},
        {"not the other one", 10, 10, [&] { teams().currentTeamId = 1, teams().increaseCurrentTeamTurnSkillGauge(); }},
    };
    for (const auto& row : rows) {
        victim.spGauge = row.before;
        row.change();
        EXPECT_EQ(victim.spGauge, row.after) << row.what;
    }
    // The first row counts in full with 30, though only 10 fitted into the gauge, and the 50 taken
    // away are not subtracted.
    EXPECT_EQ(record.battleStat(BattleStat::SkillPoints), 30 + 20 + 20 + 25 + 25) << "as asked, before the cap";
    victim.spGauge = 100;
    EXPECT_FALSE(victim.isAvailableSkill()) << "without a skill";
}

}  // namespace
