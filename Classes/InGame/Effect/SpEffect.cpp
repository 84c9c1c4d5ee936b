/*
 * Moves effects along jumps and curves while a streak of light follows them. A flight is set up in
 * a fixed order: the effect gets its parent and position, then its trail, then the act that moves
 * and finally removes it. Start and target have to be in the coordinates of that parent. The trail
 * is a sibling of the effect, not its child, so that it can fade after the effect has gone.
 */
#include "Classes/InGame/Effect/SpEffect.h"

#include <numbers>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Moves.h"
#include "engine/view/Streak.h"

namespace RV {

namespace {

constexpr float kHeight = 300;
constexpr Vec2 kTrailShift{0, kCell / 4};

// The weak reference turns empty when the effect goes, which ends the loop. The trail then stays
// for the default fade time of a streak, so a style with another `fade` would need the same value
// here.
Act follow(Weak<Node> trail, Weak<Node> effect, Vec2 shift) {
    for (; effect; co_await nextTick()) trail->position = effect->position + shift;
    co_await wait(StreakStyle{}.fade);
    trail->remove();
}

// The effect must already have its parent and its starting position, since the trail takes both
// from it.
void addTrail(Node* effect, Color color, Vec2 shift) {
    const TexturePtr light = Textures::main().load("animation/common_fx_a_05/sp_fx_line.png");
    Node* trail = effect->parent()->add(make<Streak>(StreakStyle{.color = color}, light), 4);
    trail->position = effect->position + shift;
    trail->run(follow(trail, effect, shift));
}

// The turn and the jump run side by side. The turn ends 0.05 s earlier, so the effect lands
// upright in its final angle.
void jump(Node* effect, Vec2 target, Color color, float turn) {
    addTrail(effect, color, kTrailShift);
    effect->run(rotateBy(effect, turn, 0.25f));
    effect->run(thenRemove(effect, jumpTo(effect, target, 0.3f, kHeight)));
}

Act shoot(Weak<Node> arrow, Vec2 target, float delay) {
    co_await wait(delay);
    arrow->visible = true;
    arrow->run(rotateBy(arrow, arrow->position.x <= target.x ? 180 : -180, 0.2f));
    co_await jumpTo(arrow, target, 0.2f, kHeight);
    arrow->remove();
}

// The hero may have gone during the flight, so it can be null here. The curse needs only its
// panel, the skill points show their burst in any case and let just a living hero react.
void arrive(Node* effect, BlockBase* hero, SpEffect::Arrival arrival) {
    if (arrival == SpEffect::Arrival::Curse) {
        StatusInfo* panel = hero ? hero->statusPanel.get() : nullptr;
        if (panel)
            EffectCS::once("common_fx_spell_poison", "spell_poison_skull_point", panel->parent(), panel->position);
        return;
    }
    const Vec2 corner = effect->position - kHalfCell;
    EffectCS::once("common_fx_a_05", "sp_thumbnail_fx", effect->parent(), corner)->setZ(5);
    playFx("SE/fx_sp_up.mp3");
    if (hero && hero->isLive()) hero->holyEffect();
}

/// Bends towards the side on which the panel lies.
Act flyToPanel(Weak<Node> effect, Vec2 panel, Weak<BlockBase> hero, SpEffect::Arrival arrival) {
    // Both control points are pushed 300 to the side of the panel. From (100, 0) to (500, 400)
    // they are (400, 0) and (600, 200), so the path swings out beyond the panel and comes back to
    // it.
    const Vec2 start = effect->position, bend{start.x <= panel.x ? kHeight : -kHeight, 0};
    co_await curveTo(effect, start + bend, (start + panel) * 0.5f + bend, panel, 0.5f, easeIn(1.4f));
    co_await wait(0.1f);
    // This comes before the removal because the burst is placed by the effect's parent and
    // position.
    arrive(effect, hero, arrival);
    co_await wait(0.3f);
    effect->remove();
}

}  // namespace

void SpEffect::blockToThumnail(const BlockBase* from, BlockBase* hero, Color color, Node* effect, Arrival arrival) {
    Node* layer = currentBoard()->sceneNodes.status;
    // The caller hands the effect over: if there is no living hero with a panel to fly to, it is
    // removed here.
    if (!layer || !hero->isHero() || !hero->isLive() || !hero->statusPanel) return effect->remove();
    if (!effect->parent()) layer->add(effect);
    effect->setZ(1);
    effect->position = convertToNodeSpace(from->node, Spot::Centre, layer);
    addTrail(effect, color, {});
    playFx("SE/fx_sppoint_move.mp3");
    effect->run(flyToPanel(effect, convertToNodeSpace(hero->statusPanel, Spot::Centre, layer), hero, arrival));
}

void SpEffect::poison(const BoardCell& cell) {
    EffectCS::once("common_fx_spell_poison", "spell_poison_skull", cell.board->layer(Layer::Fx), cell.position);
    Sprite* drop = cell.block ? Sprite::createFromFrame("Resources/poison_spell_fx_icon.png") : nullptr;
    // The block on the cell is both the start and the goal. If it is no hero, `blockToThumnail`
    // drops the picture, and only the skull is seen.
    if (drop) blockToThumnail(cell.block, cell.block, {100, 255, 100}, drop, Arrival::Curse);
}

void SpEffect::blockToBlock(const BlockBase* from, const BlockBase* to, Color color, Node* effect) {
    effect->position = from->node->position;
    // The side is judged by columns, and the same column counts as right.
    const bool isToTheRight = from->getCellOrPrevCell()->x <= to->getCellOrPrevCell()->x;
    jump(effect, to->node->position, color, isToTheRight ? 180 : -180);
}

void SpEffect::blockToBlock(const Cells& cells, Vec2 target, Color color, int firstStep) {
    for (const BoardCell* cell : cells) {
        Node* arrow = EffectCS::create("cha_039_fx_01", "cha_039_arrow", cell->board->layer(Layer::Fx), cell->position);
        arrow->visible = false;
        addTrail(arrow, color, kTrailShift);
        // With `firstStep` 2 and three cells the arrows leave after 0.2, 0.3 and 0.4 s. Each stays
        // hidden in its cell until then.
        arrow->run(shoot(arrow, target, 0.1f * static_cast<float>(firstStep++)));
    }
}

void SpEffect::nodeToNode(const Node* from, const Node* to, Color color, Node* effect) {
    const Node* parent = effect->parent();
    // Without a parent there are no coordinates to fly in, and the effect is left as it is.
    if (!parent) return;
    effect->setZ(3);
    effect->position = convertToNodeSpace(from, Spot::Centre, parent);
    const Vec2 end = convertToNodeSpace(to, Spot::Centre, parent);
    jump(effect, end, color, end.y >= effect->position.y ? 180 : 0);
}

// The start is read when this is called, not when the act first runs, as it only hands on the act
// of `curveTo`. The control point lies a fifth of the way's length from the start, turned by 45
// degrees: for a way of (100, 0) it is about (14, 14) off, or (-14, -14) if the picture starts to
// the right of the unit. Without a picture the way is zero.
Act swerveTo(Weak<Node> picture, Vec2 target, float seconds) {
    const Vec2 start = picture ? picture->position : target, way = target - start;
    const BlockBase* actor = currentBoard()->actingUnit();
    const bool isRightOfActor = actor && actor->node && actor->node->position.x < start.x;
    constexpr float kDiagonal = std::numbers::sqrt2_v<float> / 2;
    const Vec2 turned = Vec2{way.x - way.y, way.x + way.y} * kDiagonal;
    const Vec2 control = start + turned * (isRightOfActor ? -0.2f : 0.2f);
    return curveTo(picture, control, control, target, seconds, easeIn(2));
}

}  // namespace RV
