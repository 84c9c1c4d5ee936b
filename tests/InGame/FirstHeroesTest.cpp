/*
 * Uses the skills of heroes on small boards. The first three tests go through every id from
 * heroIds() on many layouts, while the others give a hero fixed parameters and compare exact hits,
 * damage or HP. A skill is put in place and used, settle() plays it to the end, and Probe targets
 * write down the hits they take in a log that starts empty for each case.
 */
#include "Classes/InGame/Block/Gimic/SkillDeathGodAttack.h"
#include "Classes/InGame/Block/Hero/1.Warrior/HeroWarrior.h"
#include "Classes/InGame/Block/Hero/2.Archer/HeroArcher.h"
#include "Classes/InGame/Block/Hero/3.Wizard/HeroWizard.h"
#include "Classes/Util/JsonTable.h"
#include "tests/InGame/HeroIds.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"
#include "tests/InGame/TestHero.h"

using namespace RV;

namespace {

// --- every hero ---

/// Where a skill is refused, the attack takes its place.
TEST(Heroes, EverySkillHandsBackOnceWhereverItIsUsed) {
    const std::string kCentre = "v v v v v\nr E b g r\ng E H E b\nr b E g b\nb r g r E",
                      kCorner = "v v v\nr E b\nH E g", kOneRow = "r H E E r", kWalledIn = "E # H # E";
    for (const int id : heroIds()) {
        for (const std::string& rows : {kCentre, kCorner, kOneRow, kWalledIn}) {
            for (const bool hasEnemies : {true, false}) {
                std::string board = rows;
                if (!hasEnemies) std::replace(board.begin(), board.end(), 'E', 'y');
                BattleTest battle(board, withHero(id));
                // All three kinds are used one after another in the same battle, so whatever one
                // of them leaves behind is there for the next. The test has no EXPECT of its own
                // and relies on the calls in this loop.
                for (const auto kind : {SkillKind::Attack, SkillKind::Skill, SkillKind::SuperSkill}) {
                    SCOPED_TRACE(format("hero %d, skill %d\n", id, static_cast<int>(kind)) + board);
                    battle.pass(hero().doPassivOnTeamReady());  // some come back only then
                    makeReady(kind);
                    choose();
                    battle.settle();
                }
            }
        }
    }
}

/// Everyone on the board who is more than a block, and how they are.
std::string everyone() {
    // Two such texts are compared to see whether a skill did anything. Cells are not written down,
    // and colour blocks are left out, so moving or breaking those does not count by itself.
    std::string text;
    for (const BlockBase* unit : currentBoard()->getBlocks([](BlockBase* unit) { return !unit->isColorBlock(); })) {
        text += format("%d: %d HP, %zu seals\n", unit->typeId, unit->hp, unit->seals.size());
    }
    return text;
}

/// It may be used in vain where it asks for no target. Stages choose their heroes by its word (RoadTest).
TEST(Heroes, ASkillSaysWhetherItFindsAnybody) {
    BattleSetup setup;
    setup.letters['M'] = theirs(9, BlockCategory::Gimmick);
    for (const int id : heroIds()) {
        for (const auto kind : {SkillKind::Skill, SkillKind::SuperSkill}) {
            SCOPED_TRACE(format("hero %d, skill %d", id, static_cast<int>(kind)));
            setup.letters['H'] = ours(id);
            BattleTest battle("M r M r M\nr M r M r\nM r H r M\nr M r M r\nM r M r M", setup);
            const Skill& skill = kind == SkillKind::Skill ? *hero().skSkill : *hero().superSkSkill;
            if (skill.aim == Aim::Cell) continue;
            // At full HP a heal would change nothing and look like a skill that found nobody. This
            // has to come before the first text is taken, and findsAnybody() has to be asked
            // before the skill changes the board.
            hero().hp /= 2;
            battle.board.path = {battle.cell(1), battle.cell(7)};
            const std::string before = everyone();
            const bool finds = skill.findsAnybody();
            if (makeReady(kind)) battle.settle();
            battle.pass(hero().doPassivOnTeamReady());  // some act only then
            EXPECT_EQ(everyone() != before, finds);
        }
    }
}

/// Kills whoever strikes it.
struct Avenger : BlockChar {
    const std::shared_ptr<HeroInfo> record;
    void onHit(BlockBase* attacker, BoardCell*, int, int) override {
        // Damage over time comes without an attacker, and then there is nobody to strike back at.
        if (attacker) attacker->explode(nullptr, nullptr, 1000000, kPlainHit);
    }
};

TEST(Heroes, AnActionGoesOnToItsEndWhenItsHeroFallsToTheAnswer) {
    for (const int id : heroIds()) {
        for (const auto kind : {SkillKind::Attack, SkillKind::Skill, SkillKind::SuperSkill}) {
            SCOPED_TRACE(format("hero %d, skill %d", id, static_cast<int>(kind)));
            // The hero stands on cell 17 with colour blocks at its four corners. Avengers of the
            // other side fill every other free cell below the makers, so it may die from its first
            // hit while the rest of its action is still to come.
            BattleTest battle("v v v v v\n. . . . .\n. r . r .\n. . H . .\n. r . r .\n. . . . .", withHero(id));
            for (int place = 5; place < 30; ++place) {
                if (!battle.at(place)) addHero<Avenger>(battle, place, 2).skipShuffle = true;
            }
            use(kind);
            battle.settle();
        }
    }
}

// --- numbers of the first three ---

struct FirstHeroes : testing::Test {
    BattleTest battle{". .\nH .", withHero(1)};
    Probe::Log log;
};

TEST_F(FirstHeroes, SuperSkillsFade) {
    Probe::put(battle.cell(0), log, "up");
    Probe::put(battle.cell(1), log, "corner");
    Probe::put(battle.cell(3), log, "side");
    // The strikes fade by a fifth of the first damage each time: 1000, 800, 600. Taking 0.8 of the
    // previous strike instead would make the third one 640. The wizard's skill ends after the
    // second step and leaves out the corner.
    hero().skParam = {3, 0.8f};
    // The hero is number 1 in all rows, but one of the skills is the archer's, so the animation
    // names are taken from her look.
    Row("HeroSkin", HeroArcher::kLook.id, 1).texts("skAniNameList", hero().skAnimations);
    const struct {
        std::shared_ptr<Skill> skill;
        Probe::Log hits;
    } rows[]{
        {std::make_shared<SkillWarriorSuperSkill>(&hero(), 1000),
         {"up 1000 of 0", "side 1000 of 0", "corner 1000 of 0", "up 800 of 0", "side 800 of 0", "corner 800 of 0",
          "up 600 of 0", "side 600 of 0", "corner 600 of 0"}},
        {std::make_shared<SkillSuperShotArrow>(&hero(), 1000),
         {"corner 1000 of 0", "side 1000 of 0", "corner 800 of 0", "up 800 of 0", "corner 600 of 0", "side 600 of 0"}},
        {std::make_shared<SkillWizardSuperSkill>(&hero(), 1000),
         {"up 1000 of 3", "side 1000 of 3", "up 800 of 3", "side 800 of 3"}},
    };
    for (const auto& [skill, hits] : rows) {
        hero().superSkSkill = skill;
        use(SkillKind::SuperSkill);
        battle.settle();
        EXPECT_EQ(std::exchange(log, {}), hits);
    }
}

TEST_F(FirstHeroes, TheWeakWarriorMayStrikeTwice) {
    Probe::put(battle.cell(3), log, "side");
    // At half of 1000 HP or less there is a 40% chance of a second strike: a draw of 37 gives it,
    // 81 does not. With 501 HP nothing is drawn. In an adventure the draw is still made, but 37
    // brings no second strike.
    hero().psvParam[0] = {0.5f, 0.4f};
    const struct {
        StageMode mode;
        int hp;
        long seed;
        int draws;
        size_t hits;
    } rows[]{
        {StageMode::League, 500, 42, 1, 2},    // draws 37
        {StageMode::League, 500, 5489, 1, 1},  // draws 81
        {StageMode::League, 501, 42, 0, 1},
        {StageMode::Adventure, 500, 42, 1, 1},
    };
    for (const auto& row : rows) {
        stage().mode = row.mode;
        hero().maxHp = 1000;
        hero().hp = row.hp;
        setSeed(row.seed);
        use(SkillKind::Attack);
        // Counted before settle(), so that draws made later in the turn are not included.
        EXPECT_EQ(battle.draws(), row.draws);
        battle.settle();
        EXPECT_EQ(std::exchange(log, {}).size(), row.hits);
    }
}

TEST_F(FirstHeroes, TheDeathGodSparesGimmicksAndBosses) {
    Probe* target = Probe::put(battle.cell(3), log, "side");
    hero().attackSkill = std::make_shared<SkillDeathGodAttack>(&hero(), 1200);
    for (const auto& [category, hits] :
         {std::pair{BlockCategory::Color, 1u}, {BlockCategory::Gimmick, 0u}, {BlockCategory::Boss, 0u}}) {
        // The same target only changes its category, so cell, HP and attack cannot be what makes
        // the difference.
        target->category = category;
        use(SkillKind::Attack);
        battle.settle();
        EXPECT_EQ(std::exchange(log, {}).size(), hits) << static_cast<int>(category);
    }
}

TEST(Archer, MultiShotsStrengthenHerAttacksInTheLeague) {
    for (const auto& [mode, damage] : {std::pair{StageMode::League, "1300"}, {StageMode::Adventure, "1000"}}) {
        BattleTest battle(". . .\n. . .\nH . .", withHero(2));
        Probe::Log log;
        Probe::put(battle.cell(4), log, "near");
        Probe::put(battle.cell(2), log, "far");
        stage().mode = mode;
        hero().psvParam[0] = {0.1f};
        hero().attackSkill = std::make_shared<SkillArcherAttack>(&hero(), 1000);
        battle.board.doubleShot = true;
        // Four multi-shots, yet the league damage is 1300 and not 1400: three steps of 0.1 on
        // 1000. The arrow flies from cell 6 to cell 2 and hits the near target on cell 4 first,
        // with the same damage.
        for (int shot = 0; shot < 4; ++shot) hero().caculateDamage(1000);

        use(SkillKind::Attack);  // aims at the far one
        battle.settle();
        EXPECT_EQ(log, (Probe::Log{format("near %s of 0", damage), format("far %s of 0", damage)}));
    }
}

TEST(Wizard, MultiShotsHealOutsideOfAdventures) {
    for (const auto& [mode, hp] : {std::pair{StageMode::League, 200}, {StageMode::Adventure, 100}}) {
        const BattleTest battle("H .", withHero(3));
        stage().mode = mode;
        hero().psvParam[0] = {0.1f};
        // The heal is a share of the maximum, not of what is left: 0.1 of 1000 lifts 100 HP to
        // 200.
        hero().maxHp = 1000;
        hero().hp = 100;
        battle.board.doubleShot = true;
        hero().caculateDamage(1000);
        EXPECT_EQ(hero().hp, hp);
    }
}

}  // namespace
