/*
 * Shows a unit: the layer it stands on, its motions and direction, markers, HP gauge and small
 * effects. Everything hangs on `node`, while `visual` is the child that plays the current motion
 * and is replaced by each new one. Whatever must outlast a motion therefore belongs on `node`, and
 * pointers to an old visual must be held weakly. Idling is a loop broken now and then by "idle2",
 * on a timer that any new motion cancels. Most methods do nothing without a node or visual, so a
 * unit without looks can still be played.
 */
#include <algorithm>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/GaugeBar.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Nodes.h"
#include "Classes/Util/Sound.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Moves.h"
#include "engine/system/Random.h"

namespace RV {

namespace {

constexpr const char* kIdle2 = "idle2";
constexpr const char* kPlatform = "team_box";
constexpr const char* kCommonFx = "animation/common_fx_a_05";

Layer layerOf(BlockCategory category) {
    switch (category) {
        case BlockCategory::Hero:
            return Layer::Unit;
        case BlockCategory::Boss:
            return Layer::Boss;
        case BlockCategory::Color:
            return Layer::Color;
        default:
            return Layer::Gimmick;
    }
}

// Does nothing when the unit has no node or the board lacks the layer. The board itself must
// exist.
void moveToLayer(Node* node, Layer layer, int z = 0) {
    if (Node* parent = currentBoard()->layer(layer); node && parent) node->moveTo(parent, z);
}

}  // namespace

// --- layers ---

void BlockBase::addToLayer() {
    moveToLayer(node, onTop ? Layer::Top : layerOf(category));
}

void BlockBase::addToSpawningLayer() {
    // Bosses get a higher z than the other units that share the spawning layer.
    moveToLayer(node, category == BlockCategory::Color ? Layer::ColorSpawn : Layer::Spawn, isBoss() ? 1 : 0);
}

void BlockBase::addToEffectLayer() {
    moveToLayer(node, onTop ? Layer::Top : Layer::Fx, 1);
}

void BlockBase::addToHighlightLayer() {
    moveToLayer(node, Layer::Top);
}

// --- motions ---

bool BlockBase::playAni(const std::string& name, std::function<void()> onEnd) {
    // Without a callback the motion loops; with one it plays once. Pass a callback, even an empty
    // lambda, for a motion that should end.
    const bool loop = !onEnd;
    return playAni(name, loop, std::move(onEnd));
}

bool BlockBase::playAni(const std::string& name, bool loop, std::function<void()> onEnd) {
    // Comes before the lookup, so the pending "idle2" is dropped even when the unit lacks the
    // motion asked for.
    cancelIdle2();
    const auto motion = motions.find(name);
    if (!node || motion == motions.end()) return false;
    if (visual) visual->remove();
    const auto [root, timeline] = Layouts::main().load(animationPath + motion->second + ".csb");
    // If the file gives no root, an empty node takes its place, so `visual` is set and the call
    // still counts as played.
    visual = node->add(root ? root : make(), 1);
    visual->run(playFrames(visual, timeline, {0, timeline ? timeline->lastFrame : 0}, loop, std::move(onEnd)));
    // A fresh visual is drawn in its default direction, so the mirroring has to be applied again.
    face();
    return true;
}

Act BlockBase::playToEnd(std::string motion) {
    // Shared with the callback, which may outlive this coroutine or be dropped unheard. If another
    // motion replaces the visual, `shown` goes null and the wait ends without the flag.
    const auto ended = std::make_shared<bool>(false);
    if (!playAni(motion, [ended] { *ended = true; })) co_return;
    const Weak<Node> shown = visual;
    while (shown && !*ended) co_await nextTick();
}

void BlockBase::idle() {
    setStateIdle();
    startIdleCycle();
}

void BlockBase::startIdleCycle() {
    // Must come before the timer is set: playing a motion cancels the timer.
    toIdle();
    if (node) node->run(after(static_cast<float>(cosmeticRandom(3, 8)), [this] { idle2(); }), kIdle2);
}

void BlockBase::idle2() {
    // A unit without "idle2" stays in its idle loop, as the callback that would start the next
    // cycle isn't run.
    if (state == BlockState::Idle) playAni("idle2", [this] { startIdleCycle(); });
}

void BlockBase::cancelIdle2() {
    if (node) node->stop(kIdle2);
}

void BlockBase::playSoundFx(const std::string& event, int mostAtOnce) {
    if (const auto sound = sounds.find(event); sound != sounds.end()) playFx(sound->second, mostAtOnce);
}

std::string BlockBase::getSkAniName(const std::string& key) const {
    const auto animation = skAnimations.find(key);
    return animation == skAnimations.end() ? "" : animation->second;
}

Sprite* BlockBase::getObjectSprite(BlockCategory category, int typeId) {
    return Sprite::create(format("GUI_resource/icon_object/object_%d_%d.png", static_cast<int>(category), typeId));
}

// --- the visual ---

void BlockBase::setVisible(bool visible) {
    if (visual) visual->visible = visible;
}

void BlockBase::setOpacity(uint8_t opacity) {
    if (visual) visual->opacity = opacity;
}

void BlockBase::blinkBlink() {
    if (visual) visual->run(blink(visual, 2, 5));
}

void BlockBase::setDirection(Facing next) {
    facing = next;
    face();
}

void BlockBase::setDirection(const BoardCell* cell) {
    // A cell in the same column says nothing about left or right, so the unit keeps its direction.
    if (!cell || !anchor || cell->x == anchor->x) return;
    setDirection(cell->x < anchor->x ? Facing::Left : Facing::Right);
}

void BlockBase::face() {
    if (!visual) return;
    const bool isMirrored = facing != defaultFacing;
    // Only the sign changes, so a visual scaled to another size keeps it.
    visual->scale.x = std::copysign(visual->scale.x, isMirrored ? -1.0f : 1.0f);
    // Mirroring turns the visual about its left edge and out of its cells; a shift by the full
    // width, two cells for a width of 2, brings it back.
    visual->position = {isMirrored ? kCell * static_cast<float>(width) : 0, 0};
}

// --- markers ---

void BlockBase::showSelectBox() {
    // The box stands for the pair: if it is there, the finger is taken to be there too.
    // hideSelectBox finds both by name.
    if (!node || node->child("select_box")) return;
    EffectCS::effectLoop("Ingame_Node", "fx_box_select_2", node, kHalfCell)->name = "select_box";
    Node* finger = EffectCS::effectLoop("Ingame_Node", "fx_box_select_finger_1", node, kHalfCell);
    finger->name = "select_finger";
    finger->setZ(4);
}

void BlockBase::hideSelectBox() {
    for (const char* marker : {"select_box", "select_finger"}) {
        if (Node* shown = getChild(node, marker)) shown->remove();
    }
}

void BlockBase::showAIPlatform() {
    if (!node) return;
    // Removed first, so that calling this again when the turn passes to another team swaps the
    // look instead of stacking a second platform.
    if (Node* old = node->child(kPlatform)) old->remove();
    const char* look = isPlayer()                                      ? "fx_box_blue_ai"
                       : !team || team == teams().getCurrentTeamInfo() ? "fx_box_pink_opponent_on"
                                                                       : "fx_box_pink_opponent";
    const float size = static_cast<float>(width);
    // For a width of 2 the centre lies a whole cell right and up, and the scale of 2 covers all
    // four cells.
    Node* platform = EffectCS::effectLoop("Ingame_Node", look, node, kHalfCell * size);
    platform->name = kPlatform;
    platform->scale = {size, size};
}

void BlockBase::showPlatForm() {
    showChildNode(node, kPlatform);
}

void BlockBase::hidePlatForm() {
    hideChildNode(node, kPlatform);
}

// --- HP bar ---

void BlockBase::addHpBar(int look) {
    hpBar = node->add(GaugeBar::createWithType(look), 255);
    // The middle of a single cell; wider units have to shift the bar afterwards.
    hpBar->position = {kCell / 2, 10};
}

float BlockBase::hpRate() const {
    // A maxHp of 0 counts as 1, which keeps the division defined before the status is read.
    return static_cast<float>(hp) / static_cast<float>(std::max(maxHp, 1));
}

void BlockBase::updateHpBar() {
    if (hpBar) hpBar->setRate(hpRate());
}

void BlockBase::updateHpBarImmediately() {
    if (hpBar) hpBar->setRateImmediately(hpRate());
}

void BlockBase::showHPBar() {
    if (hpBar) hpBar->visible = true;
}

void BlockBase::hideHPBar() {
    if (hpBar) hpBar->visible = false;
}

void BlockBase::showHPBarOnTopUI() {
    Node* ui = getChild(currentBoard()->sceneNodes.uiTop, "UILAYER");
    if (!ui) return;
    // The bar over the unit gives way to one in the UI. `hpBar` points to the new one from here
    // on, so later updates reach it without knowing where it stands.
    if (hpBar) hpBar->remove();
    hpBar = ui->add(GaugeBar::createWithType(7));
    hpBar->position = getChildPos(ui, "FileNode_1");
    hideChildNode(ui, "object_4_1_214");
    Sprite* icon = getObjectSprite(category, typeId);
    if (!icon) return;
    hpBar->add(icon)->name = "icon";
    icon->scale = {0.75f, 0.75f};
    icon->position.x = -hpBar->size.width / 2;
}

// --- small effects ---

Node* BlockBase::showOn(const char* folder, const char* name, Vec2 at, std::function<void()> done) {
    // Without a node there is no effect, and `done` isn't called either, so nothing vital should
    // wait for it.
    Node* effect = node ? EffectCS::effect(folder, name, node, at, std::move(done)) : nullptr;
    if (effect) effect->setZ(4);
    return effect;
}

void BlockBase::healEffect() {
    showOn(kCommonFx, "heal_fx", {});
}

void BlockBase::getBuff() {
    showOn(kCommonFx, "buff", kHalfCell);
}

void BlockBase::holyEffect() {
    playFx("SE/fx_sp_up.mp3");
    showOn(kCommonFx, "holy_fx", {});
}

void BlockBase::defenceSuccess() {
    if (node) currentBoard()->showText("fx_text_defence_success", node->position, "DEFENCE_SUCCESS", 312);
}

void BlockBase::passiveEffect() {
    // Half a cell below the unit's upper edge: half a cell up for a height of 1, one and a half
    // for 2.
    const Vec2 above{0, kCell * static_cast<float>(height) - kCell / 2};
    if (node) currentBoard()->showText("fx_text_passive_on", node->position + above, "PASSIVE_ON_NOW", 188);
}

void BlockBase::showAngryIcon(float seconds) {
    if (!node) return;
    const Vec2 at{-0.4f * kCell, kCell * static_cast<float>(height)};
    Node* icon = EffectCS::effectLoop("animation/boss_fx_common_01", "boss_rage_icon", node, at);
    icon->setZ(10);
    // The icon runs its own timer, so the pointer caught here belongs to the node that holds the
    // timer.
    icon->run(after(seconds, [icon] { icon->remove(); }));
}

}  // namespace RV
