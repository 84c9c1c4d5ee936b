#pragma once

#include <string>

#include "Classes/Util/Timeline.h"
#include "Classes/Util/Widgets.h"

/// What several pages about a stage show.
namespace RV {

struct Mission;
class Subject;

/// Stages come in episodes, which have tables of their own.
constexpr int episodeOf(int stageId) {
    return (stageId + 59) / 60;
}

/// Puts another layout in the place of a child and plays it. Null when the child or the layout is missing.
Node* swapLayout(Node* node, const Path& child, const std::string& layout, bool loop = true, const AtLast& atLast = {});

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

}  // namespace RV
