/*
 * Starts one effect after another in the same battle and finds the node that each adds by
 * comparing the parent's children before and after. The middle of that node's box must lie less
 * than 25 units from the middle of the cell.
 */
#include "Classes/InGame/Block/HeroTools.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "tests/InGame/BattleTest.h"

namespace {

using namespace RV;
using engine::Node;

/// What the unit shows, or else the board, lies on the middle of the unit's cell.
TEST(EffectArt, LiesOnItsCell) {
    // The flag is static and counts while the battle is built. It is cleared right afterwards, so
    // that later battles start without motions.
    BattleTest::withMotions = true;
    BattleTest battle(
        "r r r\n"
        "r H r\n"
        "r r r");
    BattleTest::withMotions = false;
    const Wound burn{.icon = 1};
    BlockBase& hero = *battle.at(4);
    const BoardCell& cell = *battle.cell(4);
    Node* low = battle.board.layer(Layer::LowFx);
    const struct {
        const char* name;
        Node* parent;
        std::function<void()> show;
    } cases[]{
        {"healing", hero.node, [&] { hero.healEffect(); }},
        {"a buff", hero.node, [&] { hero.getBuff(); }},
        {"a shield", hero.node, [&] { hero.shieldOn(nullptr); }},
        {"a burn", hero.node, [&] { hero.addDOTDamage(burn, 1, 2); }},
        {"the end of a pickup", hero.node, [&] { EffectCS::once("common_fx_02", "dead_minion", hero.node); }},
        {"a pull", hero.node, [&] { EffectCS::once("common_fx_01", "dead_minion", hero.node, kHalfCell); }},
        {"an area", low, [&] { layArea(hero, battle.cell(4), {}); }},
    };
    for (const auto& c : cases) {
        // Taken anew for each case, as effects of earlier cases may still be among the children.
        const std::vector<Node*> before = c.parent->children();
        c.show();
        battle.pass(0.05f);
        const std::vector<Node*> after = c.parent->children();
        const auto fresh =
            std::find_if(after.begin(), after.end(), [&](Node* node) { return !std::ranges::count(before, node); });
        ASSERT_NE(fresh, after.end()) << c.name;
        // The box is in world coordinates, so the cell's position has to be converted from its
        // layer before the two are compared.
        const Vec2 middle = (*fresh)->fullBox().centre(),
                   wanted = battle.board.layer(Layer::Fx)->toWorld(cell.position);
        EXPECT_LT((middle - wanted).length(), 25) << c.name;
    }
}

}  // namespace
