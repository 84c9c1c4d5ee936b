#pragma once

#include "Classes/Util/Engine.h"
#include "engine/scene/Weak.h"
#include "engine/view/Label.h"

namespace RV {

enum class BlockCategory;

/// One objective of a room: so many units of a kind to remove. The count is exact at once; the label follows as the
/// icons of the fallen arrive.
class Subject : public Tracked {
 public:
    BlockCategory category{};
    int typeId = 0, target = 0;

    int count = 0, shownCount = 0;
    bool reached = false;
    Weak<Node> icon, checkMark;  // `icon` and `label` stand in the top bar
    Weak<Label> label;

    void init();
    void countOne();
    void updateLabel();
    void increaseLabel();
    void effectOnIncrease();
};

}  // namespace RV
