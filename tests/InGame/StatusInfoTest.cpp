/*
 * Checks the status panel of a hero: how skill points become bar lengths and captions, and when a
 * tap uses the skill. show() writes the points into the hero and asks the panel to refresh,
 * battle.pass() gives the bars time to move, and bars() and caption() read the outcome from the
 * scene nodes.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "engine/scene/Director.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;
using namespace testing;

namespace {

/// A hero beside an enemy, whose skills cost 100 and 300 points.
struct StatusInfoTest : Test {
    StatusInfoTest() {
        hero.skillCost = 100;
        hero.superSkillCost = 300;
    }

    // Links both ways: the panel is made for its owner, and the owner points back to it.
    StatusInfo* addPanel(BlockChar& owner) {
        auto* panel = Director::main().runningScene()->add(StatusInfo::create(&owner, {200, 100}));
        owner.statusPanel = panel;
        return panel;
    }
    void show(int points, bool immediately = false) {
        hero.spGauge = points;
        panel->updateSkillGauge(immediately);
    }
    /// How far the bars of the skill and of the super skill are filled. Every picture is one point wide.
    std::vector<float> bars() const {
        std::vector<float> lengths;
        for (Node* child : panel->children()) {
            // Bars are found by their type and returned in the order of the children, the skill's
            // first.
            if (!dynamic_cast<GaugeBar*>(child)) continue;
            // The last strip is the filled part, and the width of its first picture is the share:
            // 0.5 is a half.
            const std::vector<Node*> strips = child->children();
            lengths.push_back(strips.back()->children().front()->size.width);
        }
        return lengths;
    }
    // Joins the names of all visible captions, so a match with one name also proves that the other
    // is hidden.
    std::string caption() const {
        std::string seen;
        for (const char* name : {"skillOn", "superSkillOn"}) {
            if (panel->child(name)->visible) seen += name;
        }
        return seen;
    }
    // Press and release at the same spot with the same touch id, which makes a tap and not a drag.
    void tapPanel() const {
        Input& input = Director::main().input;
        input.began(1, panel->position);
        input.ended(1, panel->position);
    }

    // Members are built in this order and need it: the hero comes out of the battle, and the panel
    // is made for the hero. The costs are set after all three, in the constructor's body.
    BattleTest battle{"H r . E"};
    BlockChar& hero = dynamic_cast<BlockChar&>(*battle.at(0));
    StatusInfo* panel = addPanel(hero);
};

TEST_F(StatusInfoTest, ShowsHowFarThePointsReach) {
    struct Case {
        int points;
        float skill, super;
        const char* caption;
    };
    // The second bar covers the points between the two costs: 200 gives (200 - 100) / (300 - 100)
    // = 0.5. The last row drops from 300 to 50, so both bars have to shrink again.
    const Case cases[]{{0, 0, 0, ""},
                       {50, 0.5f, 0, ""},
                       {100, 1, 0, "skillOn"},
                       {200, 1, 0.5f, "skillOn"},
                       {300, 1, 1, "superSkillOn"},
                       {50, 0.5f, 0, ""}};
    for (const auto& [points, skill, super, caption] : cases) {
        // The immediate call comes first, so the gradual one repeats the same points and must
        // leave the bars where they are.
        for (const bool immediately : {true, false}) {
            show(points, immediately);
            battle.pass(3);
            EXPECT_THAT(bars(), Pointwise(FloatNear(0.001f), {skill, super})) << points;
            EXPECT_EQ(this->caption(), caption) << points;
        }
    }
}

TEST_F(StatusInfoTest, OneBarWaitsForTheOther) {
    show(200);
    // On the way up the skill's bar fills first, and the other has not begun.
    battle.pass(0.5f);
    EXPECT_GT(bars()[0], 0.4f);
    EXPECT_EQ(bars()[1], 0);
    battle.pass(3);
    ASSERT_THAT(bars(), ElementsAre(1, 0.5f));

    // On the way down the order is reversed: the second bar empties first, so the first is still
    // full after 0.2 seconds.
    show(50);
    battle.pass(0.2f);
    EXPECT_EQ(bars()[0], 1);
    show(200);
    battle.pass(3);
    EXPECT_THAT(bars(), ElementsAre(1, 0.5f)) << "a change that was overtaken still moves a bar";
}

TEST_F(StatusInfoTest, SkillsWithoutACostAreFull) {
    // A cost of 0 must count as reached and not lead to a division by zero.
    hero.skillCost = hero.superSkillCost = 0;
    show(0);
    battle.pass(3);
    EXPECT_THAT(bars(), ElementsAre(1, 0));
}

TEST_F(StatusInfoTest, AHeroWhoHasLeftTheRoomOffersNoSkill) {
    hero.isEscaped = true;
    // 120 points would otherwise show "skillOn".
    show(120);
    EXPECT_EQ(caption(), "");
}

TEST_F(StatusInfoTest, ATapUsesTheSkillOfTheLocalPlayerOnly) {
    // The chain brings the hero into the aiming state, in which the taps below are tried.
    battle.drag({0, 1});
    battle.pass(3);
    ASSERT_EQ(hero.state, BlockState::AimAttack);
    hero.spGauge = 120;
    hero.controller = BlockController::Other;
    tapPanel();
    EXPECT_EQ(hero.spGauge, 120);
    hero.controller = BlockController::User;
    tapPanel();
    // 120 points less the cost of 100.
    EXPECT_EQ(hero.spGauge, 20);
}

TEST_F(StatusInfoTest, OutlivesItsHero) {
    show(300);
    // Cuts the panel off from a hero that still exists here. Later refreshes and taps must do
    // nothing, so the 300 points stay unspent.
    panel->onDead();
    EXPECT_FALSE(panel->hasOwner());
    EXPECT_EQ(caption(), "");
    show(300);
    panel->showSkillAvailable();
    panel->skillAvailableEffect();
    tapPanel();
    battle.pass(1);
    EXPECT_EQ(caption(), "");
    EXPECT_EQ(hero.spGauge, 300);
}

TEST_F(StatusInfoTest, TheOtherSideHasItsBarsAboveAndNoCaptions) {
    // From here on the fixture's panel is the enemy's. caption() would follow a null child on it,
    // hence the direct question.
    panel = addPanel(dynamic_cast<BlockChar&>(*battle.at(3)));
    EXPECT_FALSE(panel->child("skillOn"));
    for (Node* child : panel->children()) {
        if (dynamic_cast<GaugeBar*>(child)) EXPECT_GT(child->position.y, panel->size.height);
    }
}

}  // namespace
