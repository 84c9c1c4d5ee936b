/*
 * Builds the bar above an adventure stage and the notice about sideways gravity.
 * drawTopUIAdventure() clears the layer, loads the boss or the normal layout, wires its buttons,
 * fills in room and turn numbers, and then draws either the boss gauge or the mission. Mission
 * drawing swaps in a layout for the mission's type and hands the new nodes to the subjects, which
 * keep them for later updates.
 */
#include "Classes/Scene/Battle/StageTopBar.h"

#include <algorithm>

#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Scene/Battle/StageParts.h"
#include "Classes/Scene/Battle/StageServer.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"

namespace RV {

namespace {

constexpr const char* kMission = "FileNode_4";
constexpr const char* kMissionBoard = "mission_03";

void drawCollect(Node* bar, const Mission& mission) {
    // The number of subjects, capped by the slots there are, also picks the layout: two subjects
    // load ingame_mission_2.csb.
    const size_t count = std::min(mission.subjects.size(), std::size(kSubjectSlots));
    Node* drawn = swapLayout(bar, kMission, format("Ingame_Node/ingame_mission_%d.csb", static_cast<int>(count)));
    for (size_t i = 0; i < count; ++i) {
        Subject& subject = *mission.subjects[i];
        const auto& [place, text] = kSubjectSlots[i];
        const auto [icon, label] = drawSubject(getChild(drawn, kMissionBoard), subject, place, text);
        // The mission is const, but its subjects are reached through pointers and do change here.
        // Each redraw has to replace these nodes, as the old bar is removed with its children.
        subject.icon = icon;
        subject.label = label;
    }
}

void drawEscape(Node* bar, const Mission& mission) {
    Node* drawn = swapLayout(bar, kMission, "Ingame_Node/ingame_mission_escape.csb");
    Subject& subject = *mission.subjects.front();
    subject.icon = getChild(drawn, "door_mission_icon_4");
    subject.label = setTextOfChildNode(drawn, {kMissionBoard, "nl_Text_mission_num_1"}, "");
    // The label starts out empty, so this must follow its assignment.
    subject.updateLabel();
}

void drawSurvive(Node* bar) {
    Node* drawn = swapLayout(bar, kMission, "Ingame_Node/ingame_mission_survive.csb");
    UISupport::fitText(setTextWithUI(drawn, "Text_GET_MESSAGE", "Ingame_Lang", "SURVIVE_UNTIL_ZERO"), 350);
}

void drawMission(Node* bar, const Mission& mission) {
    switch (mission.missionType) {
        case Mission::kCollect:
            return drawCollect(bar, mission);
        case Mission::kEscape:
            return drawEscape(bar, mission);
        case Mission::kSurvive:
            return drawSurvive(bar);
    }
}

}  // namespace

void drawBossGauge(Node* bar, const Room& room) {
    for (const char* part : {"boss_hp_guage_bar_2", "boss_hp_guage_left_3", "boss_hp_guage_right_4"}) {
        hideChildNode(bar, {"FileNode_1", part});
    }
    for (const Weak<BlockBase>& unit : room.topGaugeUnits) {
        // The list holds weak references; a unit that is gone is passed over.
        if (unit) unit->showHPBarOnTopUI();
    }
}

void drawTopUIAdventure(Node& layer, const Room& room, Callback onExit, Callback onItems) {
    layer.removeChildren();
    // Decides both the layout and what is drawn into it at the end. The two must agree, since each
    // drawing looks up nodes by name.
    const bool hasBoss = !room.topGaugeUnits.empty();
    Node* bar =
        playCSNode(hasBoss ? "Ingame_Scene/Ingame_stage_boss.csb" : "Ingame_Scene/Ingame_stage_normal.csb", true);
    if (!bar) return;
    // The score popup finds the turn counter through this name, to let the turns fly from there.
    bar->name = "UILAYER";
    centre(layer.add(bar));
    setCallbackOfUIButton(bar, "Button_exit", std::move(onExit));
    setCallbackOfUIButton(bar, "Button_add_item", std::move(onItems));
    setLabels(bar, "Common_Lang", {{"f_Text_ITEM", "ITEM"}});
    for (const char* part : {"Button_add_item", "f_Text_ITEM"}) setChildVisible(bar, part, isLoggedIn());
    currentBoard()->waitFor(Board::Play::Closed);
    setTextOfChildNode(bar, "nl_Text_room_num", format("%d/%d", room.index, stage().getRoomCount()));
    setTextOfChildNode(bar, "nl_Text_turn_num", stage().turnCount);
    hasBoss ? drawBossGauge(bar, room) : drawMission(bar, room.mission);
}

void showFallDirection(Node& layer, const Room& room) {
    Node* notice =
        playCSNodeOnce(&layer, "Ingame_Scene/fx_text_direction_attention.csb", {}, visibleCenter(), {0.5f, 0.5f});
    // Only left and right change the picture; with another gravity the notice keeps the one from
    // its layout.
    const char* side = room.gravity == Gravity::Left ? "left" : room.gravity == Gravity::Right ? "right" : nullptr;
    if (!side) return;
    setChildTexture(notice, "stone_direction_up_1",
                    format("GUI_resource/INGAME_GUI/ingame_common/stone_direction_%s.png", side));
}

}  // namespace RV
