/*
 * Fills in the mission and reward parts of a stage's pages. Rewards are read from the table of the
 * stage's episode, and places for optional extras are shown or hidden to match. Objectives are
 * drawn one by one through drawSubject, whose label drawMission then adapts to the kind of page.
 */
#include "Classes/Scene/Battle/StageParts.h"

#include <algorithm>

#include "Classes/Data/StageProgress.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Stage/Room.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/UILooks.h"

namespace RV {

Row stageReward(int stageId) {
    // A stage of episode 2 is looked up by its id in Adventure2.
    return {format("Adventure%d", StageProgress::episodeOf(stageId)), stageId};
}

Node* showExtra(Node* page, const char* child, const char* layout, bool isGiven, bool loop) {
    setChildVisible(page, child, isGiven);
    // Null tells the caller that there is nothing to fill in.
    return isGiven ? playChildCSNode(page, child, layout, loop) : nullptr;
}

DrawnSubject drawSubject(Node* board, const Subject& subject, const char* place, const char* label) {
    Sprite* icon = BlockBase::getObjectSprite(subject.category, subject.typeId);
    // The placeholder is hidden and lends only its position to the icon, which is added beside it.
    Node* shown = hideChildNode(board, place);
    if (icon && shown) {
        icon->scale = {0.7f, 0.7f};
        setAnchorAlignment(icon, Align::Centre, shown->position);
        board->add(icon, 1);
    }
    return {icon, setTextOfChildNode(board, label, format("%d/%d", subject.count, subject.target))};
}

void drawMission(Node* page, const Mission& mission, bool isLost) {
    constexpr const char* kPlace = "FileNode_3";
    // Surviving and escaping have no objects to count, so they get a layout of their own and skip
    // the loop below.
    if (mission.missionType == Mission::kSurvive) {
        Node* drawn = swapLayout(page, kPlace, "Node/stage_mission_survive.csb");
        return setLabels(drawn, "Ingame_Lang", {{"f_Text_SURVIVE_UNTIL_ZERO", "SURVIVE_UNTIL_ZERO", 350}});
    }
    if (mission.missionType == Mission::kEscape) {
        Node* drawn = swapLayout(page, kPlace, "Node/stage_mission_escape.csb");
        return setLabels(drawn, "Ingame_Lang", {{"f_Text_EXIT_HEROES", "EXIT_HEROES"}});
    }
    // Layouts have three places at most, so a fourth objective isn't drawn.
    const int count = static_cast<int>(std::min(mission.subjects.size(), std::size(kSubjectSlots)));
    // Two objectives take stage_mission_2_re.csb after a defeat and stage_mission_2.csb otherwise.
    Node* drawn = swapLayout(page, kPlace, format("Node/stage_mission_%d%s.csb", count, isLost ? "_re" : ""));
    // Before a stage the page has its own place for three.
    Node* board = getChild(drawn ? drawn : getChild(page, kPlace), format("mission_%02d", count));
    for (int i = 0; i < count; ++i) {
        const Subject& subject = *mission.subjects[i];
        // The layout for a single objective names its children differently from those for two or
        // three.
        const SubjectSlot slot = count == 1 ? SubjectSlot{"object_3_8_29_0", "nl_Text_mission_num"} : kSubjectSlots[i];
        Label* label = drawSubject(board, subject, slot.place, slot.label).label;
        if (!label) continue;
        // drawSubject has written "0/10"; before a stage just the target, 10, is of interest.
        // After a defeat 3/10 stays and turns red, while 10/10 keeps its colour.
        if (!isLost) label->setText(std::to_string(subject.target));
        if (isLost && subject.count < subject.target) label->color = {255, 26, 26};
    }
}

void drawReward(Node* page, int stageId, bool isPaid) {
    const Row reward = stageReward(stageId);
    UISupport::changeResIconSmall(page, "icon_gold_s_8", reward.i("RewardType"));
    setTextOfChildNode(page, "nl_Text_gold_num", reward.i("RewardNumber"));
    setTextOfChildNode(page, "nl_Text_exp_num", reward.i("Exp"));
    // Numbers and "already received" texts exclude each other, so both groups are set each time.
    for (const char* number : {"nl_Text_gold_num", "nl_Text_exp_num"}) setChildVisible(page, number, !isPaid);
    for (const char* text : {"f_Text_GOT_REWARD_1", "f_Text_GOT_REWARD_2"}) {
        setTextWithUI(page, text, "Common_Lang", "GOT_REWARD_1");
        setChildVisible(page, text, isPaid);
    }
}

void drawRewardSigns(Node* page, int stageId) {
    const bool isDouble = stageReward(stageId).i("Double_reword") != 0;
    showExtra(page, "FileNode_4", "Node/stage_x2_banner.csb", isDouble);
    showExtra(page, "FileNode_1", "Node/stage_reward_icon_1.csb", isDouble);
    showExtra(page, "FileNode_2", "Node/stage_reward_icon_2.csb", stageReward(stageId).i("RewardType") == Good::Gems);
}

}  // namespace RV
