/*
 * Takes a spell from its choice to its end. The player, the other player and the AI each have
 * their own way in, with their own checks and notices, and all of them meet in `cast`, which marks
 * the side's spell as used, clears the choice from the screen and runs the act. The boxes to
 * choose from live on one layer, held weakly, and go with it.
 */
#include "Classes/InGame/Spell/Spell.h"

#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"

namespace RV {

void Spell::setEnabled(bool enabled) {
    if (button) button->enabled = enabled;
}

bool Spell::isReady() const {
    const bool isOurs = teamInfo->isPlayer() && teamInfo->isOurTurn();
    return isOurs && !teamInfo->spellUsed && board().play() == Board::Play::Pick && !board().actingUnit();
}

// --- casts ---

void Spell::castSpell(BoardCell* cell) {
    if (!isReady()) return;
    // Sent only after `isReady` has agreed, so a late tap neither reaches the other player nor
    // casts anything here.
    battleLink().battleCastSpell(cell);
    cast(cell);
}

bool Spell::castSpellForOther(BoardCell* cell) {
    // Checked before the banner, so that a refused cast leaves no trace on the screen.
    if (teamInfo->spellUsed || (needsTarget() && !cell)) return false;
    announce();
    cast(cell);
    return true;
}

void Spell::castSpellForAI() {
    announce();
    if (!needsTarget()) return cast(nullptr);
    // The board leaves its waiting for a pick before the coroutine shows the choice, which takes a
    // while.
    board().waitFor(Board::Play::Action);
    board().run(chooseForAI(), kAction);
}

/// The player sees what there is to choose from. A spell without any is spent all the same.
Act Spell::chooseForAI() {
    // Keeps the spell alive across the waits below.
    const auto held = shared_from_this();
    teamInfo->spellUsed = true;
    co_await wait(0.3f);
    Node* layer = addBlackLayer(board().sceneNodes.popup, 101);
    showAttackArea(layer);
    co_await wait(0.3f);
    hideAttackArea();
    // Asked for anew after the wait. It must not be empty when it goes to `getTargetForAI`, whose
    // default takes the first cell unchecked.
    const Cells cells = getAttackArea();
    if (!cells.empty()) co_return cast(getTargetForAI(cells));
    showNotice("NO_TARGET_NOW");
    // Without a target `cast` is never reached, so the action has to be finished here.
    skillDone();
}

void Spell::cast(BoardCell* cell) {
    teamInfo->spellUsed = true;
    setEnabled(false);
    hideAttackArea();
    teamInfo->hideSelectBox();
    teamInfo->disableHighlightUnit();
    if (!needsTarget()) board().showBgBlack();
    runAct(cell);
}

void Spell::announce() {
    if (stage().isReplay()) return;  // half of them are the player's own
    showBanner(currentBoard()->sceneNodes.popup, "fx_text_spell_use_opponent",
               localText("Ingame_Lang", "SPELL_USE_OPPONENT"));
}

void Spell::hit(BoardCell* cell, int damage) {
    if (cell->block) cell->block->explode(nullptr, cell, damage, kPlainHit);
}

/// An opponent that the AI plays comments on what has hit it.
void Spell::skillDone() {
    Action::skillDone();
    TeamInfo* enemy = teams().getTesselLeagueEnemyTeamInfo();
    // The AI is silent about a spell of its own.
    if (enemy && enemy != teamInfo) enemy->useAIEmoticon(5);
}

// --- choosing ---

void Spell::showAttackArea(Node* layer) {
    // The old choice goes first, so there are never two. Without a layer nothing new is offered.
    hideAttackArea();
    choice_ = layer;
    teamInfo->hideSelectBox();
    teamInfo->disableHighlightUnit();
    for (BoardCell* cell : layer ? getAttackArea() : Cells{}) addBox(cell, *layer);
}

void Spell::addBox(BoardCell* cell, Node& layer) {
    constexpr const char* kPicture = "GUI_resource/INGAME_GUI/ingame_common/select_box_03.png";
    // Cells are placed in the space of the Fx layer, while the box hangs on the layer of the
    // choice, so the place goes by way of world coordinates.
    const Vec2 place = layer.toLocal(board().layer(Layer::Fx)->toWorld(cell->position));
    EffectCS::effectLoop("Ingame_Node", "fx_box_select_3", &layer, place)->setZ(2);
    engine::Button* area = addUIButton(
        &layer, kPicture, {}, {}, [this, cell] { castSpell(cell); }, place);
    if (!area) return;
    area->size = {kCell, kCell};
    // The button is invisible and only takes the touch, over the whole cell; what the player sees
    // is the looping effect.
    area->opacity = 0;
}

void Spell::hideAttackArea() {
    if (choice_) choice_->remove();
}

}  // namespace RV
