/*
 * Lets the player choose one of their heroes and fills that hero's skill gauge. use() puts up a
 * prompt and a layer with a pulsing button over each of the player's heroes, then returns; a touch
 * on one of them leads to onSelectHero(), which takes both nodes away and hands control back to
 * the board. The item has to outlive use() for this, so the buttons keep it alive.
 */
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Item/Item.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/Builders.h"

namespace RV {

void ItemSkillGauge::use() {
    Board& board = *currentBoard();
    prompt_ = EffectCS::effectLoop("Ingame_Node", "fx_text_select_object", board.sceneNodes.popup, visibleCenter());
    setTextWithUI(prompt_, "Text_GET_MESSAGE", "Ingame_Lang", "SPELL_OBJECT_CHOOSE");

    // Whoever set out now would still be on the way when the choice ends.
    if (board.play() == Board::Play::Pick) board.waitFor(Board::Play::Action);
    // onSelectHero() calls attackReady() again for a hero who was aiming.
    if (board.actingUnit()) board.actingUnit()->hideAttackBox();
    buttons_ = board.layer(Layer::Fx)->add(make());
    for (BlockBase* unit : teams().getPlayerTeamUnits()) {
        unit->hideSelectBox();
        if (unit->isHero()) addButton(*unit);
    }
}

void ItemSkillGauge::addButton(BlockBase& hero) {
    constexpr const char* kPicture = "GUI_resource/INGAME_GUI/ingame_common/select_box_03.png";
    // The shared pointer keeps the item alive for as long as the callback exists. The hero is held
    // weakly, so a button does not own him.
    const auto choose = [self = shared_from_this(), this, hero = Weak<BlockBase>(&hero)] { onSelectHero(*hero); };
    if (Node* button = addUIButton(buttons_, kPicture, {}, {}, choose, hero.node->position)) button->run(pulse(button));
}

/// A hero who was about to strike may now have better to offer.
void ItemSkillGauge::onSelectHero(BlockBase& hero) {
    // The full cost, however much the gauge holds already. The cast relies on use(), which gives
    // buttons only to units that are heroes.
    hero.increaseSuperSkillGauge(static_cast<BlockChar&>(hero).superSkillCost);
    hero.holyEffect();
    for (const Weak<Node>& shown : {prompt_, buttons_}) {
        if (shown) shown->remove();
    }
    Board& board = *currentBoard();
    // Pick has become Action in use(), so a choice made from there ends in realign().
    const bool waits = board.play() == Board::Play::Aim && board.actingUnit();
    waits ? board.actingUnit()->currentSkill->attackReady() : board.realign();
}

}  // namespace RV
