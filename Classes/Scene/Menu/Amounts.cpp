/*
 * Keeps texts, gauges and reward icons in step with the clock and the player's records.
 * Differences from getDiff(true) are negative while a moment lies ahead and reach 0 when it comes.
 * Repeated work runs as acts that look again after a pause.
 */
#include "Classes/Scene/Menu/Amounts.h"

#include <algorithm>

#include "Classes/Net/Errors.h"
#include "Classes/Util/OnScreen.h"
#include "Classes/Util/TimeFormat.h"
#include "Classes/Util/UILooks.h"

namespace RV {

namespace {

// The parameters are taken by value because the act goes on after countDown has returned and its
// references are gone.
Act count(Weak<Node> node, Path text, std::string until, Callback over, std::string lead) {
    const TimeFormat end(until);
    const auto draw = [&] { setTextOfChildNode(node, text, lead + end.getRemainTimeStr()); };
    // A moment already past skips the loop, yet the text is still drawn once before the callback.
    for (; end.getDiff(true) < 0; co_await wait(0.25f)) draw();
    draw();
    if (over) over();
}

}  // namespace

void countDown(Node* node, const Path& text, const std::string& until, Callback over, const std::string& lead) {
    if (node) node->run(count(node, text, until, std::move(over), lead), "count down " + text.names.back());
}

bool hasCome(const std::string& moment) {
    return TimeFormat(moment).getDiff(true) >= 0;
}

Act askWhenDue(Weak<Node> screen, bool (*isDue)(), std::function<void(const Http::ResponseCallback&)> ask,
               Callback changed) {
    constexpr float kShortest = 3, kLongest = 60;
    float pause = kShortest;
    for (;; co_await wait(0.25f)) {
        if (!isDue() || Http::Res::isTellingError()) continue;
        int code = -1;
        // The answer is written into a local of this act, so the act has to stay in the loop below
        // until it is there; -1 means not yet.
        ask(whileOnScreen(screen, [&code](int got, const JSON::Value&) { code = got; }));
        while (code < 0) co_await nextTick();
        // Still due after a good answer means waits of 3, 6, 12, 24, 48 and then 60; an error
        // waits 60 at once.
        if (isDue()) {
            co_await wait(code == 0 ? pause : kLongest);
            pause = std::min(2 * pause, kLongest);
        } else {
            pause = kShortest;
            if (changed) changed();
        }
    }
}

void showAge(Node* node, const Path& text, const std::string& since) {
    follow(
        node, [time = TimeFormat(since)] { return time.getElapseTimeStr(); },
        [=](const std::string& age) { setTextOfChildNode(node, text, age); }, 1);
}

GaugeBar* showGauge(Node* node, const Path& place, int type, int value, int most) {
    Node* old = getChild(node, place);
    if (!old) return nullptr;
    GaugeBar* gauge = GaugeBar::createWithType(type);
    gauge->name = old->name;
    gauge->position = old->position;
    gauge->scale = old->scale;
    gauge->setRateImmediately(share(value, most));
    old->parent()->add(gauge, old->z());
    old->remove();
    return gauge;
}

void showReward(Node* node, const Path& icon, const Path& amount, int resource, int value) {
    constexpr float kGap = 6;
    UISupport::changeResIconSmall(node, icon, resource);
    const Label* number = setTextOfChildNode(node, amount, value);
    Node* picture = getChild(node, icon);
    if (!number || !picture) return;
    const float width = number->size.width + picture->size.width * picture->scale.x;
    // Both are taken as anchored in their middle. A number 60 wide and a picture 40 wide at scale
    // 0.5 give a width of 80, so the picture's middle lies 46 to the left and a gap of 6 remains.
    picture->position.x = number->position.x - width / 2 - kGap;
}

}  // namespace RV
