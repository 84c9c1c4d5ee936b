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
    return playFrames(node, timeline, {0, timeline ? std::min(last, timeline->lastFrame) : 0}, loop, std::move(atLast));
}

/// Lets whoever waits for a missing animation go on.
void skip(const AtLast& atLast) {
    Scene* scene = Director::main().runningScene();
    if (atLast && scene) scene->run(after(0, atLast));
}

Layout open(const std::string& file, const AtLast& atLast) {
    const Layout layout = Layouts::main().load(file);
    if (!layout.root) skip(atLast);
    return layout;
}

Node* play(const std::string& file, int last, bool loop, const AtLast& atLast) {
    const Layout layout = open(file, atLast);
    if (layout.root) layout.root->run(frames(layout.root, layout.timeline, last, loop, atLast), kTimeline);
    return layout.root;
}

}  // namespace

Node* playCSNode(const std::string& file, bool loop, const AtLast& atLast) {
    return play(file, kWhole, loop, atLast);
}

Node* playCSNodeOneFrame(const std::string& file, bool loop, const AtLast& atLast) {
    return play(file, 1, loop, atLast);
}

Node* playCSNodeOnce(const std::string& file, const AtLast& atLast) {
    const auto [node, timeline] = open(file, atLast);
    if (node) node->run(thenRemove(node, frames(node, timeline, kWhole, false, atLast)), kTimeline);
    return node;
}

Node* playCSNodeOnce(Node* parent, const std::string& file, const AtLast& atLast, Vec2 point, Vec2 anchor) {
    if (!parent) skip(atLast);
    Node* node = parent ? playCSNodeOnce(file, atLast) : nullptr;
    if (!node) return nullptr;
    node->position = point;
    node->anchor = anchor;
    return parent->add(node);
}

Node* playCSNodeAni(const std::string& file, const std::string& animation, const AtAniEnd& atEnd) {
    const Layout layout = Layouts::main().load(file);
    const AtLast atLast = [=] {
        if (atEnd) atEnd(layout.root, layout.timeline);
    };
    if (layout.root) {
        playAni(layout.root, layout.timeline, animation, atLast);
    } else {
        skip(atLast);
    }
    return layout.root;
}

Node* playChildCSNode(Node* node, const Path& path, const std::string& file, bool loop, const AtLast& atLast) {
    Node* child = getChild(node, path);
    if (child) child->run(frames(child, Layouts::main().load(file).timeline, kWhole, loop, atLast), kTimeline);
    return child;
}

void playAni(Node* node, const TimelinePtr& timeline, const std::string& animation, const AtLast& atLast) {
    node->run(ani(node, timeline, animation, atLast), kTimeline);
}

Act ani(Weak<Node> node, TimelinePtr timeline, std::string animation, AtLast atLast) {
    const bool isKnown = timeline && timeline->animations.contains(animation);
    return isKnown ? playFrames(node, timeline, timeline->animations.at(animation), false, std::move(atLast))
                   : playFrames(node, nullptr, {}, false, std::move(atLast));
}

}  // namespace kx
