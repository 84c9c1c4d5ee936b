/*
 * Fills ready-made layouts with the data of one rune: a small card made here, and two kinds of
 * popup that the caller has opened. The three fillers share the picture and the grade, and differ
 * in the node names and in how the description is written. No button is bound here, so what a tap
 * does stays with the caller.
 */
#include "Classes/Scene/Heroes/RuneCard.h"

#include "Classes/Data/RecordViews.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"

namespace RV {

namespace {

void showPicture(Node* node, const RuneInfo& rune) {
    setChildTexture(node, "rune_1_1", format("GUI_resource/thum_runes_large/rune_%d.png", rune.itemId));
}

// The name is written first, and the label handed back by that call is then coloured by the same
// grade.
void showGrade(Node* node, const char* label, const RuneInfo& rune) {
    UISupport::changeColorByRuneGrade(setTextOfChildNode(node, label, rune.getGradeName()), rune.getGrade());
}

}  // namespace

Node* makeRuneCard(const RuneInfo& rune) {
    Node* card = playCSNode("Node/thum_inventory_rune.csb");
    // If the layout can't be loaded, the caller still gets a node instead of null.
    if (!card) return make();
    showPicture(card, rune);
    showGrade(card, "f_Text_GRADE", rune);
    setTextOfChildNode(card, "f_Text_RUNE_NAME", rune.getName());
    hideChildNode(card, "rune_back_equipe_1_5");
    return card;
}

void showRune(Node* popup, const RuneInfo& rune) {
    // The line break at the end of some names is part of the name that is looked up; without it
    // another node would be asked for.
    setLabels(popup, "Common_Lang",
              {{"Text_RUNE_INFO_GRADE\n", "GRADE"},
               {"Text_RUNE_INFO_TYPE\n", "TYPE"},
               {"Text_RUNE_INFO_CLASS\n", "CLASS"},
               {"f_Text_CANCEL", "CANCEL"}});
    showPicture(popup, rune);
    showGrade(popup, "Text_GRADE", rune);
    setTextOfChildNode(popup, "Text_RUNE_NAME", rune.getName());
    setTextOfChildNode(popup, "Text_RUNE_TYPE", rune.getTypeName());
    setTextOfChildNode(popup, "Text_CLASS_USE\n", rune.getClassName());
    showDescription(popup, "Text_DSC_RUNE", rune.getDesc1());
}

void askAboutRune(Node* popup, const RuneInfo& rune, const std::string& question) {
    setTextWithUI(popup, "Text_pop_message", "Popup_Lang", question);
    setLabels(popup, "Common_Lang", {{"f_Text_OK", "OK"}, {"f_Text_CANCEL", "CANCEL"}, {"f_Text_CANCEL_0", "CANCEL"}});
    showPicture(popup, rune);
    showGrade(popup, "Text_COMMON\n", rune);
    setTextOfChildNode(popup, "Text_ATK_RUNE_1_1\n", rune.getName());
    setTextOfChildNode(popup, "Text_ATK_RUNE\n", rune.getTypeName());
    setTextOfChildNode(popup, "Text_COMMON_USE\n", rune.getClassName());
    // The description goes in through plain() here, while showRune gives the same value to
    // showDescription.
    setTextOfChildNode(popup, "Text_DSC_ATK_RUNE_1\n", rune.getDesc1().plain());
}

}  // namespace RV
