/*
 * Takes a unit from a hit to its removal. explode gives the hit to the add-on or to onHit; die
 * settles the unit's affairs in leaveTheLiving and then shows the death, while vanish goes without
 * the show. Both lead to explodeDone and release, which removes the nodes and buries the unit.
 * Board, score and objective are thus settled before the motion starts, and only the counter's
 * label may wait for a flying icon.
 */
#include <algorithm>

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Effect/GaugeBar.h"
#include "Classes/InGame/Effect/SpEffect.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamInfo.h"
#include "Classes/Util/Nodes.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

void showCount(Subject* subject) {
    subject->increaseLabel();
    subject->effectOnIncrease();
}

/// A fallen unit's icon rises, then flies in an arc to the counter of its objective.
Act flyToCounter(Weak<Sprite> icon, Weak<Subject> subject, Vec2 counter) {
    icon->run(fadeIn(icon, 0.3f));
    icon->run(scaleTo(icon, {0.5f, 0.5f}, 0.3f));
    co_await moveBy(icon, {0, 50}, 0.3f);
    co_await wait(0.1f);

    const float way = (counter - icon->position).length();
    // A way as long as the counter's distance from the origin takes 0.3 + 0.2 = 0.5 seconds, half
    // of it 0.4. The floor of 1 keeps a counter at the origin from dividing by zero.
    co_await swerveTo(icon, counter, 0.3f + 0.2f * way / std::max(counter.length(), 1.0f));
    if (subject) showCount(subject);
    icon->remove();
}

}  // namespace

void BlockBase::explode(BlockBase* attacker, BoardCell* cell, int damage, int kind) {
    if (!isLive()) return;
    if (!addOn) return onHit(attacker, cell, damage, kind);
    addOn->explode(attacker, cell, damage, kind);
    // The add-on has taken this hit in the unit's place; once addOn is empty, the next one reaches
    // the unit itself.
    if (addOn && !addOn->isLive()) addOn = nullptr;
}

void BlockBase::die(BlockBase* killer) {
    if (!isLive()) return;
    leaveTheLiving(killer);
    showDeath();
}

void BlockBase::vanish() {
    if (!isLive()) return;
    leaveTheLiving(nullptr);
    explodeDone();
}

void BlockBase::leaveTheLiving(BlockBase* killer) {
    onDying(killer);
    setState(BlockState::Dying);
    hideHPBar();
    hidePlatForm();
    checkSubject();
    clearBoardCell();
    doPassivOnDead();
    if (addOn) addOn->die();
    currentBoard()->forget(this);
    stage().score += score;
    if (killer && killer->isHero()) killer->increaseSuperSkillGauge(giveSkPoint);
}

void BlockBase::showDeath() {
    // Without a motion to play nothing would call explodeDone, so it is called here and the unit
    // still gets released.
    if (!playAni("dead", [this] { explodeDone(); })) explodeDone();
}

void BlockBase::explodeDone() {
    release();
}

void BlockBase::release() {
    // A later call ends here, so the nodes are removed and the unit is buried only once.
    if (state == BlockState::Removed) return;
    state = BlockState::Removed;
    clearBoardCell();
    currentBoard()->forget(this);
    if (addOn) addOn->release();
    if (hpBar) hpBar->remove();
    if (node) node->remove();
    stage().units.bury(this);
}

void BlockBase::checkSubject() {
    const Mission& mission = stage().getCurrentRoom()->mission;
    Subject* subject = mission.find(category, typeId);
    if (!subject || (isHero() && isPlayer())) return;
    subject->countOne();

    const bool flies = mission.missionType != Mission::kEscape && subject->icon && node;
    Sprite* icon = flies ? getObjectSprite(category, typeId) : nullptr;
    if (!icon) return showCount(subject);
    Node* layer = currentBoard()->layer(Layer::Fx);
    layer->add(icon)->position = node->position;
    const Vec2 counter = layer->toLocal(subject->icon->toWorld({subject->icon->size.width / 2, -20}));
    icon->opacity = 127;
    icon->run(flyToCounter(icon, subject, counter));
}

}  // namespace RV
