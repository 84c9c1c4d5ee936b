#include "Classes/InGame/Team/TeamInfo.h"

#include <algorithm>
#include <iterator>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "engine/scene/Director.h"
#include "engine/view/Sprite.h"

namespace RV {

namespace {

constexpr const char* kDimming = "BLACKLAYER";

template <class Wanted>
int count(const Units& units, Wanted wanted) {
    return static_cast<int>(std::count_if(units.begin(), units.end(), wanted));
}

}  // namespace

void TeamInfo::removeUnit(BlockBase* block) {
    std::erase(units, block);
}

int TeamInfo::getAttackTimes() const {
    return count(units, [](const BlockBase* unit) { return unit->attackTimes > 0; });
}

void TeamInfo::idleAllUnit() {
    for (BlockBase* unit : Units(units)) unit->idle();
}

void TeamInfo::hideSelectBox() {
    for (BlockBase* unit : units) unit->hideSelectBox();
}

void TeamInfo::comboOffAllUnit() {
    for (BlockBase* unit : units) {
        if (auto* hero = dynamic_cast<BlockChar*>(unit)) hero->resetCombo();
    }
}

void TeamInfo::enableHighlightUnit() {
    Node* top = currentBoard()->layer(Layer::Top);
    if (top->child(kDimming)) return;
    const Rect screen = Director::main().visibleArea();
    Node* dimming = top->add(make<ColorLayer>(Color{0, 0, 0, 127}, screen.size), -1);
    dimming->position = top->toLocal(screen.origin);
    dimming->name = kDimming;
    for (BlockBase* unit : getPossibleTargetUnit()) unit->addToHighlightLayer();
}

void TeamInfo::disableHighlightUnit() {
    Node* dimming = currentBoard()->layer(Layer::Top)->child(kDimming);
    if (!dimming) return;
    dimming->remove();
    for (BlockBase* unit : getPossibleTargetUnit()) unit->addToLayer();
}

int TeamInfo::getCountOfLiveUnit() const {
    return count(units, [](const BlockBase* unit) { return unit->isHero() && unit->isLive(); });
}

int TeamInfo::getCountOfPossibleTargetLiveUnit() const {
    return count(units,
                 [](const BlockBase* unit) { return unit->isHero() && unit->isLive() && unit->isPossibleTarget(); });
}

Units TeamInfo::getPossibleTargetUnit() const {
    Units targets;
    std::copy_if(units.begin(), units.end(), std::back_inserter(targets),
                 [](auto* unit) { return unit->isPossibleTarget(); });
    return targets;
}

bool TeamInfo::isPlayer() const {
    return teamId == teams().playerTeamId;
}

bool TeamInfo::isOurTurn() const {
    return teamId == teams().currentTeamId;
}

}  // namespace RV
