#pragma once

#include <string>

#include "Classes/InGame/Effect/GaugeBar.h"
#include "Classes/Util/Widgets.h"

/// What changes while one looks at it, and what is won. As everywhere, a widget that a layout lacks is skipped.
namespace RV {

/// Keeps a text of the node at the time that is left until a moment on the server's clock, behind the words of `lead`.
/// Calls back once when nothing is left, which may be on the next tick.
void countDown(Node* node, const Path& text, const std::string& until, Callback over = {},
               const std::string& lead = {});

/// Counts a shown number up, in a second or less whatever its size.
Act countUp(Weak<Label> number, int from, int to);

/// A gauge of this look in the place of a child, whose name and scale it takes over. Null without the child.
GaugeBar* showGauge(Node* node, const Path& place, int type, int value, int most);
inline float share(int value, int most) {
    return most == 0 ? 0 : static_cast<float>(value) / static_cast<float>(most);
}

/// The icon of a resource close to its amount. In a layout both stand in a `row` with a gap of 6 and stay in its
/// middle.
void showReward(Node* node, const Path& icon, const Path& amount, int resource, int value);

}  // namespace RV
