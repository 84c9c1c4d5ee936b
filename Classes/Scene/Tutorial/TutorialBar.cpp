/*
 * Draws the bar above a tutorial battle and asks before the player walks out of it. Each drawing
 * empties the layer, loads the layout anew and fills in step, turn, text and goal, while the
 * caller supplies what the exit and item buttons do. The saved FIRST_TRAINING setting decides on
 * the caption beside the exit, on the popup that asks, and on where leaving leads.
 */
#include "Classes/Scene/Tutorial/TutorialBar.h"

#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Scene/Battle/StageParts.h"
#include "Classes/Scene/Battle/StageServer.h"
#include "Classes/Scene/Battle/StageTopBar.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UILooks.h"
#include "engine/system/Settings.h"

namespace RV {

namespace {

constexpr SubjectSlot kSlots[]{{"object_3_8_29", "nl_Text_mission_num_1"}, {"object_3_8_30", "nl_Text_mission_num_2"}};

bool isFirstTraining() {
    return Settings::main().getBool("FIRST_TRAINING");
}

void drawGoal(Node* bar, const Mission& mission) {
    Node* board = getChild(bar, {"FileNode_3", "mission_03"});
    // Takes the place of the second one.
    setTextWithUI(board, "Text_finger_text_001", "Tutorial_Lang", "GOAL");
    // With one subject the GOAL text stays in the free second place; with two it has to give way.
    if (mission.subjects.size() > 1) hideChildNode(board, "Text_finger_text_001");
    for (size_t i = 0; i < std::size(kSlots); ++i) {
        if (i >= mission.subjects.size()) {
            hideChildNode(board, kSlots[i].label);
            continue;
        }
        // The subject is handed the icon and label just drawn, so after a redraw it points at the
        // new bar's nodes.
        Subject& subject = *mission.subjects[i];
        const auto [icon, label] = drawSubject(board, subject, kSlots[i].place, kSlots[i].label);
        subject.icon = icon;
        subject.label = label;
    }
}

// TUTO_EXIT governs both sight and touch of the button. The skip caption is added in the first
// training alone, and not beside a hidden button.
void drawExit(Node* bar, Callback onExit) {
    auto* exit = find<Widget>(bar, "Button_exit");
    if (!exit) return;
    exit->visible = exit->enabled = Settings::main().getBool("TUTO_EXIT");
    setCallback(exit, std::move(onExit));
    if (!exit->visible || !isFirstTraining()) return;
    Node* caption = playCSNode("Node/tuto_guide_skip_text.csb");
    setTextWithUI(caption, "Text_finger_text_001", "Tutorial_Lang", "SKIP_BTN_1");
    if (caption) bar->add(caption)->position = getPos(exit, Spot::Left) + Vec2{15, -70};
}

}  // namespace

void drawTutorialBar(Node& layer, const std::string& name, int step, Callback onExit, Callback onItems) {
    layer.removeChildren();
    Node* bar = playCSNode("Ingame_Scene/Ingame_stage_tutorial.csb", true);
    if (!bar) return;
    // TutorialScene finds the exit button by the path UILAYER, Button_exit, so this name has to
    // stay.
    bar->name = "UILAYER";
    centre(layer.add(bar));
    drawExit(bar, std::move(onExit));
    setCallbackOfUIButton(bar, "Button_add_item", std::move(onItems));
    setChildVisible(bar, "Button_add_item", isLoggedIn());
    stage().disableItemBtn();
    // Step 2 reads "2/4"; the 4 is fixed here and does not follow the number of lessons.
    setTextOfChildNode(bar, "nl_Text_stage_num", format("%d/4", step));
    setTextOfChildNode(bar, "nl_Text_turn_num", stage().turnCount);
    UISupport::fitText(setTextWithUI(bar, "Text_tuto_dsc_001", "Tutorial_Lang", name), 480, true);
    const Room& room = *stage().getCurrentRoom();
    room.topGaugeUnits.empty() ? drawGoal(bar, room.mission) : drawBossGauge(bar, room);
}

void askToLeaveTutorial(Node& screen) {
    const bool isFirst = isFirstTraining();
    const std::string layout = isFirst ? "s_pop_confirm_4" : "s_pop_out_game_tutorial";
    Node* popup = openPopup(&screen, {.layout = "Layer/" + layout + ".csb", .name = layout});
    setLabels(popup, "Popup_Lang", {{"f_Text_CONFIRM_STOP_1\n", "CONFIRM_STOP_1"}});
    setLabels(popup, "Tutorial_Lang",
              {{"Text_pop_message", "POP_OUT_TUTO_2"}, {"Text_CONFIRM_OUT_TUTORIAL", "POP_OUT_TUTO_1"}});
    setLabels(popup, "Common_Lang", {{"f_Text_OK", "QUIT"}, {"f_Text_CANCEL", "CANCEL"}});
    if (popup) popup->parent()->setZ(1000);  // above the instructor
    // Runs on a later tap, hence the copy of isFirst. The first training saves its step before the
    // scene changes; otherwise the tutorial mark is cleared, which TutorialScene::onExit then
    // leaves cleared.
    const auto leave = [isFirst] {
        constexpr int kAfterLessons = 5;  // from there the game begins with the nickname
        if (isFirst) {
            Settings::main().set("TUTORIALSTEP", kAfterLessons);
            Settings::main().flush();
        } else {
            stage().tutorial = false;
        }
        leaveScene(isFirst ? createNickname : createTesselLeagueMain);
    };
    bind(popup, {{"Button_ok", leave}});
}

}  // namespace RV
