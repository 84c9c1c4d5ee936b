#include <algorithm>
#include <utility>

#include "Classes/InGame/Block/Action.h"
#include "Classes/InGame/Block/Area.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Board/ChainInput.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Lists.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr const char* kCycle = "cycle";
/// In a pocket too small for its heroes, somebody is stuck wherever they stand.
constexpr int kMostShuffles = 5;
/// A fall begins a tick after it was asked for, and ends behind whoever asked.
constexpr float kTouchdown = 2 / kTicksPerSecond;

/// The mark goes with the act, whether that ends or is stopped.
Act carry(Act act, std::shared_ptr<char> mark) {
    co_await act;
    mark.reset();
}

Act pop(Weak<Node> node) {
    co_await scaleTo(node, {1.5f, 1.5f}, 0.2f);
    co_await scaleTo(node, {1, 1}, 0.2f);
}

}  // namespace

// --- what the battle has to see ---

void Board::hold(Act act, ActOwner& owner) {
    owner.run(carry(std::move(act), held_));
}

Act Board::endOfHeld() {
    // A coroutine that keeps nothing of its own crashes clang 14 here.
    const std::weak_ptr<char> mark = held_;
    while (mark.use_count() > 1) co_await nextTick();
}

// --- the cycle ---

void Board::realign() {
    waitFor(Play::Action);
    randomRespawnList.insert(randomRespawnList.begin(), homeless.begin(), homeless.end());
    homeless.clear();
    run(settle(), kCycle);
}

void Board::giveUpAction() {
    stop(kAction);
    for (BlockBase* unit : std::exchange(chain, {})) unit->idle();
    showChain();
    if (auto* hero = dynamic_cast<BlockChar*>(actingUnit_)) {
        hero->hideAttackAreaOnHold();
        hero->unpick();
        hero->endStrike();
    }
    skillQueue.clear();
    superSkillQueue.clear();
    hideBgBlack();
    realign();
}

void Board::onRealignDone() {
    run(finish(), kCycle);
}

Act Board::settle() {
    for (;;) {
        co_await endOfHeld();
        showTextEffect();
        maskOn();
        if (!randomRespawnList.empty()) {
            co_await wait(0.3f);
            co_await randomRespawn(Return::Respawn);
        } else if (const float seconds = askBeginHooks(); seconds > 0) {
            co_await wait(seconds);
        } else if (revealHiddenBlocks()) {
            co_await wait(0.5f);
        } else {
            break;
        }
    }
    if (runGimmickTriggers()) co_return;
    if (checkDropAndRespawn()) {
        co_await dropOut();
    } else {
        co_await fallAndRefill();
    }
    co_await slide();
    co_await finish();
}

Act Board::finish() {
    co_await endOfHeld();
    maskOff();
    if (stage().itemHero) {
        co_await removeItemHero();
        co_return realign();
    }
    checkStarState();
    if (fireQueued()) co_return;
    if (const auto seconds = explodeBombs()) {
        co_await wait(*seconds);
        co_return realign();
    }
    if (shuffles_ < kMostShuffles && checkCantMove()) {
        ++shuffles_;
        co_await wait(0.5f);
        co_await randomRespawn(Return::Shuffle);
        co_return realign();
    }
    close();
}

Act Board::simpleAlign(float seconds) {
    maskOn();
    for (;;) {
        co_await endOfHeld();
        align(&seconds);
        spawn(&seconds);
        co_await wait(seconds + kTouchdown);
        const auto blast = explodeBombs();
        if (!blast) break;
        co_await wait(*blast);
        seconds = 0;
    }
    if (!logic->checkSubject()) maskOff();
}

// --- before anything falls ---

/// One unit at a time: what it does may be the end of the next one.
float Board::askBeginHooks() {
    float seconds = 0;
    iterateAll([&seconds](const BoardCell* cell) {
        if (cell->block && seconds == 0) seconds = cell->block->doPassivOnBeginRealign();
    });
    return seconds;
}

bool Board::revealHiddenBlocks() {
    if (hiddenBlockList.empty()) return false;
    for (; !hiddenBlockList.empty(); hiddenBlockList.pop_back()) {
        BoardCell* cell = hiddenBlockList.back();
        BlockBase* unit = std::exchange(cell->hidden, nullptr);
        if (!unit) continue;
        // Whoever found no other cell when the ice broke looks again.
        if (cell->block) holdsColor(cell) ? cell->block->die() : throwOff(cell->block, 1, 1);
        if (unit->team) unit->team->units.push_back(unit);
        unit->setBoardCell(cell);
        unit->showHPBar();
        present(unit);
        showText("fx_text_common_1", cell->position + Vec2{0, kCell / 2}, "FIND_IT");
    }
    return true;
}

void Board::present(BlockBase* unit) {
    unit->addToLayer();
    unit->node->run(pop(unit->node));
    EffectCS::stars(layer(Layer::Fx), unit->anchor->position);
}

bool Board::runGimmickTriggers() {
    const Units units = triggerGimmicks;  // one that acts may leave the list
    return std::any_of(units.begin(), units.end(), [](BlockBase* unit) {
        auto* gimmick = dynamic_cast<BlockGimic*>(unit);
        return gimmick && gimmick->isLive() && gimmick->doGimicTrigger();
    });
}

// --- when everything has settled ---

/// A hero made by an item lasts for one action.
Act Board::removeItemHero() {
    const Weak<BlockBase> hero = std::exchange(stage().itemHero, {});
    putDown();
    hero->die();
    co_await wait(0.5f);
    // Its death may still be running on the layer that is emptied here.
    if (hero) hero->explodeDone();
    layer(Layer::Top)->removeChildren();
}

/// One queued action a cycle. It ends in the next one.
bool Board::fireQueued() {
    if (!skillQueue.empty()) {
        skillQueue.front()->skillFire();
        return true;
    }
    if (!superSkillQueue.empty()) {
        superSkillQueue.front()->superSkill();
        return true;
    }
    while (!comboQueue.empty() && !comboQueue.front()->anchor) comboQueue.erase(comboQueue.begin());
    if (comboQueue.empty()) return false;
    comboQueue.front()->comboAttack();
    return true;
}

/// All waiting bombs at once, or else the first other unit. Answers how long the longest blast takes. What has been
/// thrown off the board waits until it is back.
std::optional<float> Board::explodeBombs() {
    Units ready = armedUnits;
    std::erase_if(ready, [](const BlockBase* unit) { return !unit->anchor; });
    if (ready.empty()) return {};
    Units due = ready;
    std::erase_if(due, [](const BlockBase* unit) { return !unit->isGimic(kBomb); });
    if (due.empty()) due.push_back(ready.front());
    std::erase_if(armedUnits, [&due](auto* unit) { return contains(due, unit); });
    float longest = 0;
    for (BlockBase* unit : due) longest = std::max(longest, unit->explodeBomb());
    return longest;
}

/// Lists the heroes without a way out, unless there is no cell to move them to.
bool Board::checkCantMove() {
    if (landingCells(nullptr).empty()) return false;
    teams().iterateAllUnit([this](BlockBase* unit) {
        const bool walks = unit->isHero() || unit->isGimic(kDeath);
        if (!walks || !unit->anchor || unit->isShuffleSkip()) return;
        if (!canSetOut(unit)) randomRespawnList.push_back(unit);
    });
    return !randomRespawnList.empty();
}

void Board::close() {
    shuffles_ = 0;
    reorderUnitLayer();
    AODInfo::checkAODState();
    waitFor(Play::Between);
    hideBgBlack();
    stage().units.clearReleaseBlocks();
    if (logic->checkDefeat() || logic->checkSubject()) return;
    if (actingUnit_) actingUnit_->comboReady();
    putDown();
    AODInfo::checkAODState();
    logic->update();
}

}  // namespace RV
