/*
 * Watches effects fly over a board of one row by passing time in steps and looking at the nodes on
 * the effects layer. The fixture puts the hero's status panel on that same layer, so a finished
 * flight must leave nothing there but the panel.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;

namespace {

struct SpEffectTest : testing::Test {
    BattleTest battle{"r H . E"};
    // Members are set up in the order they stand in: the panel needs both the layer and the hero.
    Node* layer = battle.board.layer(Layer::Fx);
    BlockChar& hero = static_cast<BlockChar&>(*battle.at(1));
    StatusInfo* panel = layer->add(StatusInfo::create(&hero, {300, 200}));
    // Weak, so that a test can see when the effect is gone.
    Weak<Node> effect = make();

    SpEffectTest() {
        battle.board.sceneNodes.status = layer;
        hero.statusPanel = panel;
    }
    void fly() { SpEffect::blockToThumnail(battle.at(0), &hero, kWhite, effect, SpEffect::Arrival::SkillPoints); }
};

TEST_F(SpEffectTest, SkillPointsFlyToThePanel) {
    fly();
    EXPECT_EQ(effect->position, battle.cell(0)->position);
    battle.pass(0.55f);
    EXPECT_EQ(effect->position, panel->position);
    battle.pass(2);
    EXPECT_FALSE(effect);
    EXPECT_EQ(layer->children(), std::vector<Node*>{panel}) << "nothing stays behind, the trail included";
}

TEST_F(SpEffectTest, NothingFliesToTheDead) {
    // The node is on the layer beforehand, so the call has to take it away and not merely leave
    // out the flight.
    layer->add(effect.get());
    hero.state = BlockState::Dying;
    fly();
    EXPECT_EQ(layer->children(), std::vector<Node*>{panel});
}

TEST_F(SpEffectTest, ArrowsFollowEachOther) {
    SpEffect::blockToBlock({battle.cell(0), battle.cell(2), battle.cell(3)}, {}, kWhite, 1);
    const auto inFlight = [this] {
        const std::vector<Node*> nodes = layer->children();
        // An arrow counts while it is visible and turned; the upright panel on the same layer does
        // not.
        return std::count_if(nodes.begin(), nodes.end(),
                             [](Node* node) { return node->visible && node->rotation != 0; });
    };
    std::vector<long> counts;
    for (int i = 0; i < 6; ++i) {
        battle.pass(0.1f);
        counts.push_back(inFlight());
    }
    // The arrows overlap: both are in flight after 0.3 and 0.4 seconds.
    EXPECT_EQ(counts, (std::vector<long>{0, 1, 2, 2, 1, 0}));
}

}  // namespace
