/*
 * Keeps the tree of nodes, places them and draws them. A parent owns its children in a list sorted
 * by depth; a node without a parent is fetched from the director when it joins a tree. Changes to
 * the tree go through `release` and `insert`, and `insert` also passes on whether the parent is on
 * stage. Hooks may change the tree during a walk, so `setOnStage` and `tell` go over a copy of the
 * list and check that each child still belongs here.
 */
#include "engine/scene/Node.h"

#include <cassert>
#include <numbers>

#include "engine/scene/Director.h"
#include "engine/view/Canvas.h"

namespace engine {

Node::~Node() = default;

void Node::adopt(Node* child, int z) {
    assert(child && !child->parent_ && "only a node without a parent can be added");
    insert(Director::main().takeLoose(child), z);
}

// The child must be in the list. Its stage state and acts stay as they are, which lets `setZ` and
// `moveTo` put it back without a break.
std::unique_ptr<Node> Node::release(Node* child) {
    auto place = std::find_if(children_.begin(), children_.end(), [child](auto& c) { return c.get() == child; });
    std::unique_ptr<Node> node = std::move(*place);
    children_.erase(place);
    child->parent_ = nullptr;
    return node;
}

void Node::insert(std::unique_ptr<Node> child, int z) {
    Node* node = child.get();
    node->z_ = z;
    node->parent_ = this;
    // Lands after its equals: depth 0 put into 0, 0, 1 goes to index 2.
    auto place =
        std::upper_bound(children_.begin(), children_.end(), z, [](int depth, auto& c) { return depth < c->z_; });
    children_.insert(place, std::move(child));
    // Comes last, since `onEnter` may already look at the parent or remove the node.
    node->setOnStage(onStage_);
}

void Node::moveTo(Node* parent, int z) {
    auto self = parent_ ? parent_->release(this) : Director::main().takeLoose(this);
    parent->insert(std::move(self), z);
}

void Node::remove() {
    if (!parent_) return;
    auto self = parent_->release(this);
    // The node has left its parent by now, so its `onExit` finds `parent()` null.
    setOnStage(false);
    endActs();
    keepForThisTick(std::move(self));
}

void Node::removeChildren() {
    for (Node* child : children()) {
        if (child->parent_ == this) child->remove();
    }
}

std::vector<Node*> Node::children() const {
    std::vector<Node*> list;
    list.reserve(children_.size());
    for (auto& child : children_) list.push_back(child.get());
    return list;
}

Node* Node::child(std::string_view wanted) const {
    for (auto& child : children_) {
        if (child->name == wanted) return child.get();
    }
    return nullptr;
}

Node* Node::part(std::string_view wanted) {
    Node* existing = child(wanted);
    return existing ? existing : missingPart(wanted);
}

Node* Node::childByTag(int wanted) const {
    for (auto& child : children_) {
        if (child->tag == wanted) return child.get();
    }
    return nullptr;
}

void Node::setZ(int z) {
    if (z == z_) return;
    z_ = z;
    if (Node* parent = parent_) parent->insert(parent->release(this), z);
}

void Node::setOnStage(bool onStage) {
    if (onStage_ == onStage) return;
    onStage_ = onStage;
    pauseActs(!onStage);
    if (onStage) onEnter();
    // A node may have removed itself meanwhile.
    for (Node* child : children()) {
        // Passes on the member, not the argument, as `onEnter` may have changed it.
        if (child->parent_ == this) child->setOnStage(onStage_);
    }
    if (!onStage) onExit();
}

void Node::endActs() {
    stopActs();
    for (auto& child : children_) child->endActs();
}

void Node::tell(void (Node::*hook)()) {
    (this->*hook)();
    for (Node* child : children()) {
        if (child->parent_ == this) child->tell(hook);
    }
}

Affine Node::toParent() const {
    const auto radians = [](float degrees) { return degrees * std::numbers::pi_v<float> / 180; };
    Affine map;
    if (rotation != 0) {
        const float cos = std::cos(radians(rotation)), sin = std::sin(radians(rotation));
        map = {cos, -sin, sin, cos, 0, 0};
    }
    // Scaling the columns puts scale before rotation; skew, multiplied in on the right, comes
    // before both.
    map = {map.a * scale.x, map.b * scale.x, map.c * scale.y, map.d * scale.y, 0, 0};
    if (skew != Vec2{}) map = map * Affine{1, std::tan(radians(skew.y)), std::tan(radians(skew.x)), 1, 0, 0};
    // Puts the anchor on `position`. Size 100 x 50, anchor (0.5, 0.5), scale 2 and position (200,
    // 100) give the corner (200 - 100, 100 - 50) = (100, 50).
    const Vec2 corner = position - map(anchor * size);
    map.tx = corner.x;
    map.ty = corner.y;
    return map;
}

Affine Node::toWorld() const {
    return parent_ ? parent_->toWorld() * toParent() : toParent();
}

Rect Node::box() const {
    return toParent().boxAround({{}, size});
}

Rect Node::fullBox() const {
    Rect box = toWorld().boxAround({{}, size});
    for (auto& child : children_) {
        if (child->visible) box = box.united(child->fullBox());
    }
    return box;
}

void Node::removeListeners() {
    touchListeners_.clear();
    keyListeners_.clear();
}

void Node::visit(Canvas& canvas) {
    if (!visible || opacity == 0) return;
    const Canvas::Layer layer(canvas, toParent(), {color.r, color.g, color.b, opacity});
    drawChildren(canvas);
}

// Relies on the sorted list: negative depths come behind the node's own content. It walks the list
// itself, so `draw` must not add or remove children.
void Node::drawChildren(Canvas& canvas) {
    auto child = children_.begin();
    for (; child != children_.end() && (*child)->z_ < 0; ++child) (*child)->visit(canvas);
    draw(canvas);
    for (; child != children_.end(); ++child) (*child)->visit(canvas);
}

}  // namespace engine
