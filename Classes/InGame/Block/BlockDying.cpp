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
    co_await flyArc(icon, counter, 0.3f + 0.2f * way / std::max(counter.length(), 1.0f));
    if (subject) showCount(subject);
    icon->remove();
}

}  // namespace

void BlockBase::explode(BlockBase* attacker, BoardCell*, int, int) {
    if (state == BlockState::Dying || state == BlockState::Removed) return;
    BlockBase* killer = isHero() ? attacker : nullptr;
    if (killer) killer->addLeagueStat(HeroInfo::Kills, 1);
    playAni("dead", [this] { explodeDone(); });
    hideHPBar();
    // The killer's passive still finds its victim on the board, with its team.
    if (killer) killer->doPassivOnKillEnemy(this);
    setState(BlockState::Dying);
    checkSubject();
    clearBoardCell();
    doPassivOnDead();
    if (addOn) addOn->BlockBase::explode(nullptr, nullptr, 0, kPlainHit);
    if (team && isHero()) team->deadHeroIds.push_back(typeId);
    currentBoard()->forget(this);
}

void BlockBase::explodeDone() {
    if (state == BlockState::Removed) return;
    stage().score += score;
    release();
}

void BlockBase::release() {
    state = BlockState::Removed;
    clearBoardCell();
    if (addOn) addOn->release();
    if (hpBar) hpBar->remove();
    if (node) node->remove();
    stage().units.bury(this);
}

void BlockBase::checkSubject() {
    const Mission& mission = stage().getCurrentRoom()->mission;
    Subject* subject = mission.find(static_cast<int>(category), typeId);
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
