#pragma once

#include <string>

#include "Classes/Util/JsonTable.h"
#include "Classes/Util/SwapLayout.h"
#include "Classes/Util/Widgets.h"

/// What several pages about a stage show.
namespace RV {

struct Mission;
class Subject;

/// What the first clear brings.
Row stageReward(int stageId);

/// Some places of a page are for what only some stages give. They are hidden in the others.
Node* showExtra(Node* page, const char* child, const char* layout, bool isGiven, bool loop = true);

/// One objective of a room: its icon in the place of a child, and how many there are of how many.
struct DrawnSubject {
    Sprite* icon;
    Label* label;
};
DrawnSubject drawSubject(Node* board, const Subject& subject, const char* place, const char* label);

/// The places that layouts have for up to three objectives.
struct SubjectSlot {
    const char *place, *label;
};
constexpr SubjectSlot kSubjectSlots[]{{"object_3_8_29", "nl_Text_mission_num_1"},
                                      {"object_3_8_29_0", "nl_Text_mission_num_2"},
                                      {"object_3_8_29_0_0", "nl_Text_mission_num_3"}};

// --- pages before and after a stage ---

/// What the room asks for. After a defeat it shows how far the player has come.
void drawMission(Node* page, const Mission& mission, bool isLost);
/// The numbers, or that the player has them already.
void drawReward(Node* page, int stageId, bool isPaid);
/// Signs of a reward that is doubled, or made of gems.
void drawRewardSigns(Node* page, int stageId);

}  // namespace RV
