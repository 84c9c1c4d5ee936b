#include "Classes/InGame/Spell/Spell.h"

#include <algorithm>

#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/kxMath.h"

namespace RV {

std::shared_ptr<Spell> Spell::create(int) {
    return nullptr;
}

void Spell::setEnabled(bool enabled) {
    if (button) button->enabled = enabled;
}

// --- casts ---

void Spell::cast(BoardCell* cell) {
    teamInfo->spellUsed = true;
    setEnabled(false);
    hideAttackArea();
    teamInfo->hideSelectBox();
    teamInfo->disableHighlightUnit();
    if (!needsTarget()) board().showBgBlack(0.3f);
    runAct(cell);
}

void Spell::castSpell(BoardCell* cell) {
    battleLink().battleCastSpell(cell);
    cast(cell);
}

bool Spell::castSpellForOther(BoardCell* cell) {
    if (teamInfo->spellUsed || (needsTarget() && !cell)) return false;
    showBanner(board().sceneNodes.popup, "fx_text_spell_use_opponent", localText("Ingame_Lang", "SPELL_USE_OPPONENT"));
    cast(cell);
    return true;
}

void Spell::castSpellForAI() {
    showBanner(board().sceneNodes.popup, "fx_text_spell_use_opponent", localText("Ingame_Lang", "SPELL_USE_OPPONENT"));
    if (!needsTarget()) return cast(nullptr);
    board().play = Board::Play::Action;
    board().run(chooseForAI(), kAction);
}

/// The player sees what there is to choose from. A spell without any is spent all the same.
Act Spell::chooseForAI() {
    const auto held = shared_from_this();
    co_await wait(0.3f);
    const Weak<Node> layer = addBlackLayer(board().sceneNodes.popup, 101, {}, 0.63f);
    showBanner(layer, "fx_text_spell_use", localText("Ingame_Lang", "SPELL_USE_CONFIRM"));
    showAttackArea(layer);
    co_await wait(0.3f);
    if (layer) layer->remove();
    const Cells cells = getAttackArea();
    if (!cells.empty()) co_return cast(getTargetForAI(cells));
    teamInfo->spellUsed = true;
    setEnabled(false);
    skillDone();
}

BoardCell* Spell::getTargetForAI(Cells cells) const {
    return random_slice(cells);
}

/// An opponent that the AI plays comments on what has hit it.
void Spell::skillDone() {
    Action::skillDone();
    TeamInfo* enemy = teams().getTesselLeagueEnemyTeamInfo();
    if (enemy && enemy != teamInfo) enemy->useAIEmoticon(5);
}

// --- choosing ---

bool Spell::showAttackArea(Weak<Node> layer) {
    teamInfo->hideSelectBox();
    teamInfo->disableHighlightUnit();
    const Cells cells = getAttackArea();
    for (BoardCell* cell : cells) addBox(cell, layer);
    return !cells.empty();
}

void Spell::addBox(BoardCell* cell, Weak<Node> layer) {
    constexpr const char* kPicture = "GUI_resource/INGAME_GUI/ingame_common/select_box_03.png";
    if (!layer) return;
    const Vec2 place = layer->toLocal(board().layer(Layer::Fx)->toWorld(cell->position));
    Node* box = layer->add(make(), 2);
    box->position = place;
    EffectCS::effectLoop("Ingame_Node", "fx_box_select_3", box, {});
    engine::Button* area = addUIButton(box, kPicture, {}, {},
                                       [this, cell, layer] {
                                           const auto held = shared_from_this();
                                           if (layer) layer->remove();
                                           castSpell(cell);
                                       },
                                       {});
    if (area) {
        area->size = {kCell, kCell};
        area->opacity = 0;
    }
    targetBoxes_.push_back(box);
}

void Spell::hideAttackArea() {
    for (const auto& box : std::exchange(targetBoxes_, {})) {
        if (box) box->remove();
    }
}

}  // namespace RV
