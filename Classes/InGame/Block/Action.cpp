#include "Classes/InGame/Block/Action.h"

#include <algorithm>
#include <utility>

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Builders.h"

namespace RV {

namespace {

struct Hit {
    BlockBase* unit;
    BoardCell* cell;
};

/// The units on these cells in the order of the cells, each with the cell on which it is hit.
std::vector<Hit> hitsOn(const Cells& cells) {
    std::vector<Hit> hits;
    for (BoardCell* cell : cells) {
        if (!cell->block) continue;
        const auto known =
            std::find_if(hits.begin(), hits.end(), [&](const Hit& hit) { return hit.unit == cell->block; });
        if (known == hits.end()) {
            hits.push_back({cell->block, cell});
        } else if (cell->block->checkWeakPoint(cell)) {
            known->cell = cell;
        }
    }
    return hits;
}

}  // namespace

// --- from its start to its end ---

void Action::runAct(BoardCell* target) {
    board().waitFor(Board::Play::Action);
    board().run(perform(shared_from_this(), target), kAction);
}

/// Holds the action: its owner may have put another one in its place by the end.
Act Action::perform(std::shared_ptr<Action> action, BoardCell* target) {
    co_await action->act(target);
    co_await action->board().endOfHeld();
    action->skillDone();
}

void Action::skillDone() {
    hideAttackedTargets();
    board().realign();
}

// --- hits ---

void Action::explodeTargets(const Cells& cells, int damage, int hitKind) {
    BlockChar* attacker = striker();
    for (const auto& [unit, cell] : hitsOn(cells)) {
        if (!cell->block) continue;
        countCombo(cell);
        cell->block->explode(attacker, cell, damage, hitKind);
    }
    // Whoever joins a combo strikes after those who wait already.
    Units& combos = board().comboQueue;
    if (hitKind != kComboHit) {
        std::stable_sort(combos.begin(), combos.end(), [](auto* a, auto* b) { return a->typeId < b->typeId; });
    }

    for (auto cell = cells.begin(); cell != cells.end(); ++cell) {
        const bool isRepeated = std::find(cells.begin(), cell, *cell) != cell;
        if ((*cell)->cover && !isRepeated) (*cell)->cover->explode(attacker, *cell, 0, kPlainHit);
    }
}

/// An action that reaches a waiting hero counts one combo, however many it reaches.
void Action::countCombo(const BoardCell* cell) {
    constexpr int kGoodScore = 100, kGreatScore = 200;
    BlockChar* hero = striker();
    if (!hero || !hero->isHero() || hero->comboChecked) return;
    if (!cell->hasHero() || !static_cast<BlockChar*>(cell->block)->comboReadyFlag) return;
    hero->comboChecked = true;
    const int count = ++board().comboCount;
    if (count > 2) return;
    board().comboGood = count == 1;
    board().comboGreat = count == 2;
    stage().score += count == 1 ? kGoodScore : kGreatScore;
}

void Action::showAttackedTargets(const Cells& cells) {
    constexpr const char* kPicture = "GUI_resource/INGAME_GUI/ingame_common/atk_effect_range.png";
    for (const BoardCell* cell : cells) {
        if (!cell->isNormalCell()) continue;
        Sprite* marker = addSprite(board().layer(Layer::Fx), kPicture, cell->position, 0, Align::Centre);
        if (!marker) continue;
        marker->opacity = 191;
        targetMarkers_.push_back(marker);
    }
}

void Action::hideAttackedTargets() {
    for (const auto& marker : std::exchange(targetMarkers_, {})) {
        if (marker) marker->remove();
    }
}

Act Action::flash(Cells cells) {
    showAttackedTargets(cells);
    co_await wait(0.1f);
    hideAttackedTargets();
    co_await wait(0.1f);
}

Act Action::endOf(Weak<Node> effect) {
    while (effect) co_await nextTick();
}

Board& Action::board() const {
    return *currentBoard();
}

}  // namespace RV
