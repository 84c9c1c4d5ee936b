/*
 * Tracks an objective with two counters: count moves at once and decides reached, while shownCount
 * follows one step per increaseLabel and stops at count, so the label cannot run ahead.
 */
#include "Classes/InGame/Stage/Subject.h"

#include <algorithm>

#include "Classes/InGame/Effect/EffectCS.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Text.h"

namespace RV {

void Subject::init() {
    count = shownCount = 0;
    reached = false;
    checkMark = nullptr;
}

void Subject::countOne() {
    // Capped, so with a target of 5 a sixth removal leaves 5 and reached stays true.
    count = std::min(count + 1, target);
    reached = count == target;
}

void Subject::updateLabel() {
    if (label) label->setText(format("%d/%d", shownCount, target));
}

void Subject::increaseLabel() {
    shownCount = std::min(shownCount + 1, count);
    updateLabel();
    // The mark waits for the shown number, not for reached, and is added once.
    if (!label || checkMark || shownCount < target) return;
    const Vec2 place = getPos(label, Spot::Left) + Vec2{10, 0};
    checkMark =
        addSprite(label->parent(), "GUI_resource/INGAME_GUI/ingame_common/check_001.png", place, 0, Align::Centre);
}

void Subject::effectOnIncrease() {
    if (!label) return;
    EffectCS::stars(label->parent(), getCenter(label));
}

}  // namespace RV
