/*
 * Covers a skill that waits for one of several choices, and the mushroom the hero leaves in the
 * cell she moves out of. The choice comes either straight through selectValue() or from a button
 * in a popup. The log of the probes shows which cells were hit, in what order and how hard.
 */
#include "Classes/InGame/Block/Hero/35.Namu/HeroNamu.h"
#include "engine/system/Files.h"
#include "engine/ui/Widget.h"
#include "tests/InGame/HeroPlay.h"
#include "tests/InGame/Probe.h"

using namespace RV;

namespace {

TEST(Namu, WaitsForTheChoiceAndTheFriendComesBack) {
    const struct {
        SkillKind kind;
        int choice;
        Probe::Log hits;
    } rows[]{
        {SkillKind::Skill, 1, {"up 1000 of 0", "side 1000 of 0", "corner 1000 of 0"}},
        {SkillKind::Skill, 2, {"corner 1000 of 0", "far corner 1000 of 0"}},
        {SkillKind::Skill, 3, {"up 1000 of 0", "side 1000 of 0", "far side 1000 of 0"}},
        {SkillKind::SuperSkill,
         2,
         {"corner 1000 of 0", "far corner 1000 of 0", "up 1000 of 0", "corner 500 of 0", "far corner 500 of 0"}},
    };
    BattleSetup setup = withHero(35);
    setup.letters['H'].controlType = BlockController::Other;
    for (const auto& row : rows) {
        BattleTest battle(". . .\n. . .\nH . .", setup);
        Probe::Log log;
        Probe::put(battle.cell(3), log, "up");
        Probe::put(battle.cell(7), log, "side");
        Probe::put(battle.cell(8), log, "far side");
        Probe::put(battle.cell(4), log, "corner");
        Probe::put(battle.cell(2), log, "far corner");
        hero().skParam = {2, 0.5f};
        hero().skSkill = std::make_shared<SkillNamuSkill>(&hero(), 1000);
        hero().superSkSkill = std::make_shared<SkillNamuSuperSkill>(&hero(), 1000);
        use(row.kind);
        battle.pass(5);
        // Five seconds without a choice must hit nothing.
        EXPECT_EQ(log, Probe::Log{});
        // The cast is unchecked: currentSkill must still be the skill that use() started, and the
        // super skill has to derive from SkillNamuSkill.
        static_cast<SkillNamuSkill&>(*hero().currentSkill).selectValue(row.choice);
        battle.settle();
        EXPECT_EQ(log, row.hits);
    }
}

TEST(Namu, ShowsTheFriendsAsButtons) {
    BattleTest battle("H .\n. .", withHero(35));
    Files::main().addSearchPath("Resources");
    Node* popups = battle.board.layer(Layer::Top)->add(engine::make());
    // A popup that is there beforehand, to tell the menu from and to prove that closing the menu
    // removes nothing else.
    const Node* open = popups->add(engine::make());
    battle.board.sceneNodes.popup = popups;
    Probe::Log log;
    Probe::put(battle.cell(3), log, "corner");
    Probe::put(battle.cell(1), log, "side");
    hero().skSkill = std::make_shared<SkillNamuSkill>(&hero(), 1000);
    use(SkillKind::Skill);
    battle.pass(1);
    const Node* menu = popups->children().back();
    // Had no menu been added, the last child would still be the earlier popup and the lookup below
    // would search the wrong node.
    ASSERT_NE(menu, open);
    auto* margie = dynamic_cast<engine::Widget*>(menu->children().back()->child("Button_2"));
    ASSERT_TRUE(margie);
    margie->onClick(margie);
    battle.settle();
    // The second button acts like choice 2 above: the diagonal is hit, the side is not.
    EXPECT_EQ(log, Probe::Log{"corner 1000 of 0"});
    EXPECT_THAT(popups->children(), testing::ElementsAre(open)) << "what else the player has open stays";
}

TEST(Namu, LeavesAMushroomThatBlowsUp) {
    BattleTest battle(
        "E # #\n"
        "H r r",
        withHero(35));
    BlockBase* enemy = battle.at(0);
    hero().atk = 1000;
    hero().psvParam[0] = {0.4f};
    battle.drag({3, 4});
    battle.pass(1);
    // She has moved on to cell 4, so whatever stands in cell 3 now is what she left there.
    ASSERT_TRUE(battle.at(3));
    battle.aim(5);
    battle.settle();
    // 0.4 of her atk of 1000.
    EXPECT_EQ(enemy->maxHp - enemy->hp, 400);
    EXPECT_EQ(battle.at(3), enemy) << "who falls into the gap";
}

TEST(Namu, HerMushroomSparesHerSideEvenWhenSheHasFallen) {
    BattleSetup setup = withHero(35);
    setup.letters['A'] = ours(1);
    BattleTest battle(
        "H r r\n"
        "A # E",
        setup);
    // Right below cell 0, which she leaves; an enemy next to the mushroom loses hp in the test
    // above.
    const BlockBase* ally = battle.at(3);
    hero().atk = 1000;
    hero().psvParam[0] = {0.4f};
    battle.drag({0, 1});
    battle.pass(1);
    // explode() is called directly here, so realign() has to follow before the board can settle.
    hero().explode(nullptr, nullptr, 1000000, kPlainHit);
    battle.board.realign();
    battle.settle();
    EXPECT_EQ(ally->hp, ally->maxHp);
}

}  // namespace
