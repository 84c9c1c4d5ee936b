/*
 * Shows the turn banners and the player's row of hero panels. For a turn it works out the number
 * to show and puts it on both the banner and the top bar. For the heroes it throws away the old
 * panels and makes new ones, each of which is handed to its hero and to the team's list. The
 * sorting step then lays the panels over the slots of the top bar, whose nodes mark the places and
 * are themselves hidden. In early adventure stages a row of class signs is added.
 */
#include <algorithm>

#include "Classes/Data/RecordViews.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Effect/Notice.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/Widgets.h"
#include "engine/scene/Director.h"

namespace RV {

namespace {

constexpr int kSlots = 5;
constexpr int kLastGuidedStage = 10;  // up to here the reach of each hero's class is shown

Node* topBar(const Board& board) {
    return getChild(board.sceneNodes.uiTop, "UILAYER");
}

std::string slotName(int number) {
    return format("FileNode_hero_%d", number);
}

std::string signName(int unit) {
    return format("HEROCLASSRANGE_%d", unit);
}

// The banner gets an empty text, and the message goes into its text child instead.
void showLastTurn(Node* layer) {
    setTextOfChildNode(showBanner(layer, "fx_text_turn_last", ""), "f_Text_BOX_NAME",
                       localText("Ingame_Lang", "LAST_TURN_1"));
}

bool isGuided() {
    return stage().isAdventure() && !stage().tutorial && stage().stageId <= kLastGuidedStage;
}

/// The reach of the heroes' classes.
void showClasses(Node* layer, const TeamInfo& side) {
    if (!layer) return;
    const Rect screen = Director::main().visibleArea();
    // Starts a tenth of the visible width from the left and seven eighths of the height up, so at
    // 1000 by 800 the first sign stands at 100, 700 from the origin.
    Vec2 place = screen.origin + Vec2{0.1f, 0.875f} * Vec2(screen.size);
    // The signs of an earlier call are found again by name. Going through all slots also clears
    // those that a smaller team would no longer replace.
    for (int i = 0; i < kSlots; ++i) {
        if (Node* old = layer->child(signName(i))) old->remove();
    }
    for (size_t i = 0; i < side.units.size(); ++i) {
        const auto* hero = dynamic_cast<const BlockChar*>(side.units[i]);
        Node* sign = hero ? playCSNode("Ingame_Node/hero_class_stage.csb") : nullptr;
        if (!sign) continue;
        sign->name = signName(static_cast<int>(i));
        setAnchorAlignment(sign, Align::Centre, place);
        // The place moves on when a sign was really made, so a unit that is no hero leaves no gap
        // in the row, although the names count it.
        place.x += 120;
        setChildTexture(sign, "hero_001_a_1", heroPicture(hero->typeId, ThumSize::All));
        setChildTexture(sign, "class_atk_01_m_2",
                        format("GUI_resource/icon_hero_class/class_atk_%02d_m.png", static_cast<int>(hero->classType)));
        layer->add(sign, 8);
    }
}

}  // namespace

void Board::showTurn() {
    // A stage keeps the rounds that are left, the league the one that it is in.
    const bool isLeague = stage().isTesselLeague();
    const int limit = isLeague ? stage().lastTurnMark : stage().turnLimit;
    // Outside the league the count runs backwards. With a limit of 20, a turnCount of 20 gives
    // round 1 and a turnCount of 1 gives round 20, the last.
    const int number = isLeague ? stage().turnCount : limit - stage().turnCount + 1;
    const bool isLast = number == limit;
    // The callback keeps a copy of the layer's pointer and not the board.
    const AtLast atLast = isLast ? [layer = sceneNodes.frontFx] { showLastTurn(layer); } : AtLast{};
    Node* banner = showBanner(sceneNodes.frontFx, "fx_text_turn", localText("Ingame_Lang", "TURN_SHOW"), atLast);
    setTextOfChildNode(banner, "nl_Text_hero_level", number);
    showChildNode(topBar(*this), "f_Text_timer_time");
    setTextOfChildNode(topBar(*this), "f_Text_timer_time", format("%d/%d", number, limit));
}

void Board::showBlueTurn() {
    showBanner(sceneNodes.frontFx, "fx_text_your_turn", localText("Ingame_Lang", "YOUR_TURN_NOW"));
}

void Board::showRedTurn() {
    showBanner(sceneNodes.frontFx, "fx_text_opponent_turn", localText("Ingame_Lang", "OPPONENT_TURN_NOW"));
}

void Board::drawStatus() {
    Node *layer = sceneNodes.status, *bar = topBar(*this);
    if (!layer) return;
    TeamInfo& side = *teams().getPlayerTeamInfo();
    // The list is emptied before it is filled again, because the numbers below are taken from its
    // size and have to start at 1.
    for (const auto& panel : std::exchange(side.statusPanels, {})) {
        if (panel) panel->remove();
    }
    for (BlockBase* unit : side.units) {
        auto* hero = dynamic_cast<BlockChar*>(unit);
        // Counts the panels made so far and not the units: hero, gimmick, hero gives panels 1 and
        // 2. When a slot is missing the number stays as it is, so the heroes after that get no
        // panel either.
        const int number = static_cast<int>(side.statusPanels.size()) + 1;
        if (!hero || !getChild(bar, slotName(number))) continue;
        StatusInfo* panel = layer->add(StatusInfo::create(hero, {}), 1);
        panel->name = format("StatusInfo%d", number);
        panel->updateSkillGauge(true);
        hero->statusPanel = panel;
        side.statusPanels.push_back(panel);
    }
    sortPlayerUnitThum();
    // Every slot is hidden, also one that got no panel.
    for (int number = 1; number <= kSlots; ++number) hideChildNode(bar, slotName(number));
    if (isGuided()) showClasses(sceneNodes.frontFx, side);
}

void Board::sortPlayerUnitThum() {
    Node *layer = sceneNodes.status, *bar = topBar(*this);
    if (!layer) return;
    std::vector<StatusInfo*> panels;
    for (Node* child : layer->children()) {
        if (auto* panel = dynamic_cast<StatusInfo*>(child)) panels.push_back(panel);
    }
    // Panels that have lost their owner go to the end and the others close up in their old order:
    // A, ownerless, C becomes A, C, ownerless.
    std::stable_partition(panels.begin(), panels.end(), [](const StatusInfo* panel) { return panel->hasOwner(); });
    int number = 0;
    for (StatusInfo* panel : panels) {
        const Node* slot = getChild(bar, slotName(++number));
        // The slot's position is in the bar's space and the panel lives in the status layer, so it
        // is converted by way of world space. Without a slot the panel stays where it is.
        if (slot) panel->position = layer->toLocal(bar->toWorld(slot->position));
    }
}

}  // namespace RV
