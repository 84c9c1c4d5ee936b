/*
 * Lets the player aim or confirm a spell on a layer above the board. The spell has to be there, be
 * ready and, if it needs a target, have one in reach; then its attack area is shown on that layer.
 * A spell without a target gets a second button instead, which casts it with a null target.
 */
#include "Classes/Scene/Battle/SpellPrompt.h"

#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Rules/GameLogic.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Popup.h"

namespace RV {

namespace {

/// Lies where the button was tapped.
void addConfirmation(Node& layer, const std::shared_ptr<Spell>& spell) {
    engine::Button* confirm = addSpellButton(
        &layer, *spell, [spell] { spell->castSpell(nullptr); },
        convertToNodeSpace(spell->button, Spot::Centre, &layer));
    if (!confirm) return;
    if (spell->button) confirm->scale = spell->button->scale;
    confirm->run(pulse(confirm));
}

}  // namespace

engine::Button* addSpellButton(Node* parent, const Spell& spell, Callback onClick, Vec2 place) {
    // Spell 3 takes spell_03.png, and spell_03_dim.png as its other picture.
    const std::string picture = format("GUI_resource/thum_spell_large/spell_%02d", spell.spellInfo.spellId);
    return addUIButton(parent, picture + ".png", {}, picture + "_dim.png", std::move(onClick), place);
}

void onClickSpell() {
    Board& board = *currentBoard();
    const std::shared_ptr<Spell> spell = teams().getPlayerTeamInfo()->spell;
    if (!spell || !spell->isReady()) return;
    if (spell->needsTarget() && spell->getAttackArea().empty()) return showNotice("NO_TARGET_NOW");

    // Holds the spell by shared pointer, so it outlives the prompt if need be. The board is looked
    // up again at the time of the tap.
    const auto takeBack = [spell] {
        spell->hideAttackArea();
        currentBoard()->logic->update();
    };
    Node* layer = board.sceneNodes.popup->add(make(), 101);
    addBlackLayer(layer, 0, takeBack, 0)->name = "Button_cancel";
    openPopups().push_back(layer);
    showBanner(layer, "fx_text_spell_use", localText("Ingame_Lang", "SPELL_USE_CONFIRM"));
    spell->showAttackArea(layer);
    if (!spell->needsTarget()) addConfirmation(*layer, spell);
}

}  // namespace RV
