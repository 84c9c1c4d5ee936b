/*
 * Carries out what a side does as a group: it passes commands to its units, counts them, dims the
 * board around those that can act, switches the spell button and sends AI chat. The unit list
 * holds plain pointers and owns nothing. Whether a side is the player's or in turn is not stored
 * here but compared with the ids in TeamManager.
 */
#include "Classes/InGame/Team/TeamInfo.h"

#include <algorithm>
#include <iterator>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "engine/scene/Director.h"
#include "engine/system/Random.h"
#include "engine/view/Sprite.h"

namespace RV {

namespace {

// Names by which the dimming layer and the waiting emoticon are found again, so neither is started
// twice.
constexpr const char *kDimming = "BLACKLAYER", *kEmoticon = "EMOTICON";

template <class Wanted>
int count(const Units& units, Wanted wanted) {
    return static_cast<int>(std::count_if(units.begin(), units.end(), wanted));
}

float emoticonDelay(int type) {
    switch (type) {
        case 1:
            return cosmeticRandom(0.5f, 1.0f);
        case 2:
            return cosmeticRandom(1.5f, 2.5f);
        case 3:
        case 5:
            return cosmeticRandom(3.0f, 4.0f);
        default:
            return cosmeticRandom(1.0f, 2.5f);
    }
}

}  // namespace

void TeamInfo::removeUnit(BlockBase* block) {
    // Takes the unit off the list only; its own team pointer stays as it was.
    std::erase(units, block);
}

int TeamInfo::getAttackTimes() const {
    return count(units, [](const BlockBase* unit) { return unit->attackTimes > 0; });
}

void TeamInfo::idleAllUnit() {
    // Goes over a copy, so the loop stays valid even if idle() changes the side's list.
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
    // The dimming layer doubles as the sign that highlighting is on, so a second call does
    // nothing.
    if (top->child(kDimming)) return;
    const Rect screen = Director::main().visibleArea();
    // At -1 it lies behind the other children of the top layer, which are at 0 or above.
    Node* dimming = top->add(make<ColorLayer>(Color{0, 0, 0, 127}, screen.size), -1);
    // The visible area is in screen coordinates, while the position must be in those of the top
    // layer.
    dimming->position = top->toLocal(screen.origin);
    dimming->name = kDimming;
    for (BlockBase* unit : getPossibleTargetUnit()) unit->addToHighlightLayer();
}

void TeamInfo::disableHighlightUnit() {
    Node* dimming = currentBoard()->layer(Layer::Top)->child(kDimming);
    // Without the layer nothing has been lifted, so there is nothing to put back.
    if (!dimming) return;
    dimming->remove();
    for (BlockBase* unit : getPossibleTargetUnit()) unit->addToLayer();
}

void TeamInfo::enableSpell() {
    // A spell already used stays disabled, however often the side's turn comes round.
    if (spell) spell->setEnabled(!spellUsed);
}

void TeamInfo::disableSpell() {
    if (spell) spell->setEnabled(false);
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

// --- chat ---

void TeamInfo::useAIEmoticon(int type) {
    const auto emoticon = std::find(aiEmoticons.begin(), aiEmoticons.end(), type);
    Scene* scene = Director::main().runningScene();
    // Only one emoticon waits at a time. With 1 and 3 in the list, a call for 1 removes it and
    // starts the delay; a call for 3 during that delay is dropped, but 3 stays in the list for
    // later.
    if (!useAIEmoticons || emoticon == aiEmoticons.end() || scene->isRunning(kEmoticon)) return;
    aiEmoticons.erase(emoticon);
    scene->run(after(emoticonDelay(type),
                     [type] {
                         // Looked up when the delay ends, as the board of the moment may be
                         // another one, or none.
                         if (Board* board = currentBoard()) board->onReceiveChat(type);
                     }),
               kEmoticon);
}

bool TeamInfo::isPlayer() const {
    return teamId == teams().playerTeamId;
}

bool TeamInfo::isOurTurn() const {
    return teamId == teams().currentTeamId;
}

}  // namespace RV
