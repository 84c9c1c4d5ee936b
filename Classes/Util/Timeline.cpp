/*
 * Loads layouts and plays their timelines as an action on the node, all under one name. The
 * functions differ in which frames they play, whether they repeat and whether the node is removed
 * afterwards. `atLast` is handed down to `playFrames`, and a missing file still gets a node when a
 * callback waits for it.
 */
#include "Classes/Util/Timeline.h"

#include <algorithm>
#include <limits>

#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"

namespace kx {

namespace {

constexpr const char* kTimeline = "timeline";
constexpr int kWhole = std::numeric_limits<int>::max();

Act frames(Node* node, const TimelinePtr& timeline, int last, bool loop, AtLast atLast) {
    // The limit turns `kWhole` into the timeline's last frame. Without a timeline the range is
    // just frame 0.
    return playFrames(node, timeline, {0, timeline ? std::min(last, timeline->lastFrame) : 0}, loop, std::move(atLast));
}

/// Whoever waits for a missing file gets an empty node, whose animation is over at once.
Layout open(const std::string& file, bool isAwaited) {
    Layout layout = Layouts::main().load(file);
    // The node is needed to run the action that calls back; without a callback the caller gets
    // null.
    if (!layout.root && isAwaited) layout.root = make();
    return layout;
}

Node* play(const std::string& file, int last, bool loop, const AtLast& atLast) {
    const auto [node, timeline] = open(file, atLast != nullptr);
    if (node) node->run(frames(node, timeline, last, loop, atLast), kTimeline);
    return node;
}

}  // namespace

Node* playCSNode(const std::string& file, bool loop, const AtLast& atLast) {
    return play(file, kWhole, loop, atLast);
}

Node* playCSNodeOneFrame(const std::string& file, bool loop, const AtLast& atLast) {
    return play(file, 1, loop, atLast);
}

Node* playCSNodeOnce(const std::string& file, const AtLast& atLast) {
    const auto [node, timeline] = open(file, atLast != nullptr);
    // Removal is wrapped around the frames, so the node goes only after they have been played.
    if (node) node->run(thenRemove(node, frames(node, timeline, kWhole, false, atLast)), kTimeline);
    return node;
}

Node* playCSNodeOnce(Node* parent, const std::string& file, const AtLast& atLast, Vec2 point, Vec2 anchor) {
    // Without a layer to play on it is over at once.
    Scene* scene = Director::main().runningScene();
    // Nothing is loaded without a parent, so the running scene carries the callback. If there is
    // no scene either, it isn't called.
    if (!parent && atLast && scene) scene->run(after(0, atLast));
    Node* node = parent ? playCSNodeOnce(file, atLast) : nullptr;
    if (!node) return nullptr;
    node->position = point;
    node->anchor = anchor;
    return parent->add(node);
}

Node* playCSNodeAni(const std::string& file, const std::string& animation, const AtAniEnd& atEnd) {
    const Layout layout = open(file, atEnd != nullptr);
    // Copies everything, since the animation ends after this function has returned. The callback
    // is set even without `atEnd`, hence the check inside.
    const AtLast atLast = [=] {
        if (atEnd) atEnd(layout.root, layout.timeline);
    };
    if (layout.root) playAni(layout.root, layout.timeline, animation, atLast);
    return layout.root;
}

Node* playChildCSNode(Node* node, const Path& path, const std::string& file, bool loop, const AtLast& atLast) {
    Node* child = getChild(node, path);
    // Only the timeline of the file is used; it moves the child that is already in place. A
    // missing file leaves the timeline null, which `frames` allows for.
    if (child) child->run(frames(child, Layouts::main().load(file).timeline, kWhole, loop, atLast), kTimeline);
    return child;
}

void playAni(Node* node, const TimelinePtr& timeline, const std::string& animation, const AtLast& atLast) {
    node->run(ani(node, timeline, animation, atLast), kTimeline);
}

Act ani(Weak<Node> node, TimelinePtr timeline, std::string animation, AtLast atLast) {
    // An unknown animation is played as no timeline at all instead of failing in `at`, and
    // `atLast` is passed on in both cases.
    const bool isKnown = timeline && timeline->animations.contains(animation);
    return isKnown ? playFrames(node, timeline, timeline->animations.at(animation), false, std::move(atLast))
                   : playFrames(node, nullptr, {}, false, std::move(atLast));
}

}  // namespace kx
