#pragma once

#include <functional>
#include <string>

#include "Classes/InGame/Effect/GaugeBar.h"
#include "Classes/Net/Exchange.h"
#include "Classes/Util/Widgets.h"

/// What changes while one looks at it, and what is won. As everywhere, a widget that a layout lacks is skipped.
namespace RV {

/// Keeps a text of the node at the time that is left until a moment on the server's clock, behind the words of `lead`.
/// Calls back once when nothing is left, which may be on the next tick.
void countDown(Node* node, const Path& text, const std::string& until, Callback over = {},
               const std::string& lead = {});

/// Whether a moment on the server's clock lies behind, as one does that was never set.
bool hasCome(const std::string& moment);

/// Asks the server whenever its records are due for a change, and tells once they have changed. This device's clock may
/// run ahead of the server's: then it asks again, less and less often. An error is read first.
Act askWhenDue(Weak<Node> screen, bool (*isDue)(), std::function<void(const Http::ResponseCallback&)> ask,
               Callback changed = {});

/// Keeps a text of the node at how long ago that moment on the server's clock was.
void showAge(Node* node, const Path& text, const std::string& since);

template <class Read, class Draw>
Act drawAnew(Read read, Draw draw, float pause) {
    for (auto shown = read();; co_await wait(pause)) {
        if (auto now = read(); now != shown) draw(shown = std::move(now));
    }
}
/// Draws what the records say now, and again whenever they say something else. It looks that often.
template <class Read, class Draw>
void follow(Node* node, Read read, Draw draw, float pause = 0) {
    if (!node) return;
    draw(read());
    node->run(drawAnew(std::move(read), std::move(draw), pause));
}

/// A gauge of this look in the place of a child, whose name and scale it takes over. Null without the child.
GaugeBar* showGauge(Node* node, const Path& place, int type, int value, int most);
inline float share(int value, int most) {
    return most == 0 ? 0 : static_cast<float>(value) / static_cast<float>(most);
}

/// The icon of a resource close to its amount. In a layout both stand in a `row` with a gap of 6 and stay in its
/// middle.
void showReward(Node* node, const Path& icon, const Path& amount, int resource, int value);

}  // namespace RV
