/*
 * Places scene nodes and changes their children by name. Points are worked out in the parent's
 * space from position, anchor and size, and go through world space where nodes of different
 * parents meet. The setters for children share one path: getChild walks the names, find checks the
 * kind, and `with` applies the change only to what was found. Calls on layouts that lack a part
 * therefore do nothing and return null.
 */
#include "Classes/Util/Nodes.h"

#include <algorithm>

#include "engine/scene/Director.h"
#include "engine/view/Snapshot.h"

namespace kx {

namespace {

bool has(Align align, int bit) {
    return (static_cast<int>(align) & bit) != 0;
}

// Left is 20 = 16 + 4: bit 4 gives y 0.5 and bit 16 gives x 0, so the anchor is {0, 0.5}. A
// direction without a bit falls back to the middle.
Vec2 anchorOf(Align align) {
    if (has(align, 1)) return {0.5f, 0.5f};
    const float y = has(align, 2) ? 1 : has(align, 4) ? 0.5f : has(align, 8) ? 0 : 0.5f;
    const float x = has(align, 16) ? 0 : has(align, 32) ? 0.5f : has(align, 64) ? 1 : 0.5f;
    return {x, y};
}

// Fractions of the box with y upwards, the same measure as an anchor, so that getPos can subtract
// one from the other.
Vec2 shareOf(Spot spot) {
    switch (spot) {
        case Spot::LeftTop:
            return {0, 1};
        case Spot::LeftBottom:
            return {0, 0};
        case Spot::Left:
            return {0, 0.5f};
        case Spot::Top:
            return {0.5f, 1};
        case Spot::Bottom:
            return {0.5f, 0};
        case Spot::RightTop:
            return {1, 1};
        case Spot::Right:
            return {1, 0.5f};
        case Spot::RightBottom:
            return {1, 0};
        default:
            return {0.5f, 0.5f};
    }
}

// A position is given in the parent's space, so the parent converts it and not the node itself.
// Without a parent it is taken as it stands.
Vec2 toWorld(const Node* node, Vec2 pointInParent) {
    return node->parent() ? node->parent()->toWorld(pointInParent) : pointInParent;
}

/// Finds a child and changes it by `change`, unless it is missing or of another kind.
template <class T>
T* with(Node* node, const Path& path, auto change) {
    T* child = find<T>(node, path);
    if (child) change(*child);
    return child;
}

}  // namespace

void setAnchorAlignment(Node* node, Align align, Vec2 point) {
    if (!node) return;
    node->anchor = anchorOf(align);
    node->position = point;
}

// The anchor goes to the lower left corner, so bottom and left need no shift. With Right (64 + 4),
// a size of 100 by 40 and the point (300, 200), y drops by 20 and x by 100: the node lands at
// (200, 180), and the middle of its right edge is at the point.
void setAlignment(Node* node, Align align, Vec2 point) {
    if (!node) return;
    node->anchor = has(align, 1) ? Vec2{0.5f, 0.5f} : Vec2{};
    node->position = point;
    if (has(align, 1)) return;
    if (has(align, 2 | 4)) node->position.y -= node->size.height * (has(align, 2) ? 1 : 0.5f);
    if (!has(align, 16) && has(align, 32 | 64)) node->position.x -= node->size.width * (has(align, 32) ? 0.5f : 1);
}

Vec2 getCenter(const Node* node) {
    if (!node) return {};
    return node->position + (Vec2{0.5f, 0.5f} - node->anchor) * node->size;
}

Vec2 getPos(const Node* node, Spot spot) {
    if (!node) return {};
    // With a centred anchor, scale 2 and size 100 by 40, RightTop lies (0.5 * 2 * 100, 0.5 * 2 *
    // 40) = (100, 40) from the position. Rotation is not taken into account.
    return node->position + (shareOf(spot) - node->anchor) * node->scale * node->size;
}

Rect getRect(const Node* node) {
    if (!node) return {};
    const Vec2 size = node->scale * node->size;
    return {getPos(node, Spot::LeftBottom), {size.x, size.y}};
}

Vec2 convertToNodeSpace(const Node* node, Spot spot, const Node* other) {
    if (!node || !other) return {};
    return other->toLocal(toWorld(node, getPos(node, spot)));
}

bool intersectsRect(const Node* a, const Node* b) {
    const auto box = [](const Node* node) { return Rect{toWorld(node, node->position), node->box().size}; };
    // Both pointers are tested first, since `box` reads them unchecked.
    return a && b && box(a).intersects(box(b));
}

// A node without a parent is its own top. isOnScreen compares the result with the running scene.
Node* getTopParent(Node* node) {
    while (node && node->parent()) node = node->parent();
    return node;
}

Vec2 visibleCenter() {
    return Director::main().visibleArea().centre();
}

void centre(Node* node) {
    setAnchorAlignment(node, Align::Centre, visibleCenter());
}

Node* getChild(Node* node, const Path& path) {
    // A path without names gives the node itself.
    for (const std::string& name : path.names) {
        // Many nodes have no name; none of them is meant.
        if (!node || name.empty()) return nullptr;
        node = node->part(name);
    }
    return node;
}

Node* showChildNode(Node* node, const Path& path) {
    return setChildVisible(node, path, true);
}

Node* hideChildNode(Node* node, const Path& path) {
    return setChildVisible(node, path, false);
}

Node* setChildVisible(Node* node, const Path& path, bool visible) {
    return with<Node>(node, path, [visible](Node& child) { child.visible = visible; });
}

Node* setChildZOrder(Node* node, const Path& path, int z) {
    return with<Node>(node, path, [z](Node& child) { child.setZ(z); });
}

Node* setChildPos(Node* node, const Path& path, Vec2 point) {
    return with<Node>(node, path, [point](Node& child) { child.position = point; });
}

Node* setChildColor(Node* node, const Path& path, Color color) {
    return with<Node>(node, path, [color](Node& child) { child.color = color; });
}

Widget* setChildSwallow(Node* node, const Path& path, bool swallows) {
    return with<Widget>(node, path, [swallows](Widget& child) { child.swallowsTouches = swallows; });
}

Widget* setChildEnabled(Node* node, const Path& path, bool enabled) {
    return with<Widget>(node, path, [enabled](Widget& child) { child.enabled = enabled; });
}

Widget* setChildDisabled(Node* node, const Path& path) {
    return setChildEnabled(node, path, false);
}

Sprite* setChildTexture(Node* node, const Path& path, const std::string& file) {
    return with<Sprite>(node, path, [&](Sprite& child) { child.setTexture(file); });
}

Sprite* setChildGaugeRate(Node* node, const Path& path, float rate) {
    return with<Sprite>(node, path, [rate](Sprite& bar) {
        if (!bar.texture()) return;
        // Pins the left edge where it is now, so that the bar shrinks towards it. This has to come
        // before the region changes, because getPos uses the current size; on later calls the
        // anchor is already there and nothing moves.
        setAnchorAlignment(&bar, Align::Left, getPos(&bar, Spot::Left));
        const Size whole = bar.texture()->size();
        // Measured from the whole texture and not from the last region, so repeated calls do not
        // add up. A texture 200 wide at rate 0.25 shows 50; a rate of 1.7 counts as 1.
        bar.setRegion({{}, {whole.width * std::clamp(rate, 0.0f, 1.0f), whole.height}});
    });
}

// Only the properties copied below carry over. Anchor, colour, visibility, listeners and children
// of the old node do not.
Sprite* changeSpriteOfChildNode(Node* node, const Path& path, const std::string& file) {
    Node* old = getChild(node, path);
    Sprite* sprite = old ? Sprite::create(file) : nullptr;
    if (!sprite) return nullptr;
    sprite->position = old->position;
    sprite->scale = old->scale;
    sprite->opacity = old->opacity;
    sprite->tag = old->tag;
    sprite->name = old->name;
    // The parent and depth are read from the old node, so it is removed only afterwards.
    old->parent()->add(sprite, old->z());
    old->remove();
    return sprite;
}

// A missing child gives the same zero point as a child at the origin.
Vec2 getChildPos(Node* node, const Path& path) {
    const Node* child = getChild(node, path);
    return child ? child->position : Vec2{};
}

bool getChildBool(Node* node, const Path& path) {
    const auto* box = find<CheckBox>(node, path);
    return box && box->selected;
}

void removeAllListeners(Node* node) {
    if (!node) return;
    node->removeListeners();
    for (Node* child : node->children()) removeAllListeners(child);
}

Sprite* cutSpriteWithSprite(Node* image, Node* mask) {
    if (!image || !mask) return nullptr;
    const Vec2 place = mask->position;
    // Both snapshots are as large as the mask, so a mask of 80 by 60 moves to (40, 30) for its
    // picture, which centres it there if its anchor is in the middle. It is put back right after,
    // as it still belongs to the caller's scene.
    mask->position = Vec2(mask->size) * 0.5f;
    const auto shaped = cut(snapshot(*image, mask->size), snapshot(*mask, mask->size));
    mask->position = place;
    // The new sprite has no parent yet; adding it is up to the caller.
    auto* sprite = make<Sprite>(std::make_shared<Texture>(shaped));
    sprite->position = place;
    return sprite;
}

}  // namespace kx
