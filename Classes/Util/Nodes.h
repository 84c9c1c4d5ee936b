#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "Classes/Util/Engine.h"
#include "engine/ui/Widget.h"
#include "engine/view/Sprite.h"

namespace kx {

// --- places ---

/// Which point of a node lies at its position. The sum of one vertical and one horizontal bit: 2, 4, 8 for top, middle
/// and bottom, 16, 32, 64 for left, centre and right. Bit 1 centres both ways.
enum class Align {
    Centre = 36,
    Top = 34,
    Bottom = 40,
    Left = 20,
    Right = 68,
    LeftTop = 18,
    LeftBottom = 24,
    RightTop = 66,
    RightBottom = 72,
};

/// A point of a node's scaled box.
enum class Spot { Centre, LeftTop, LeftBottom, Left, Top, Bottom, RightTop, Right, RightBottom };

void setAnchorAlignment(Node* node, Align align, Vec2 point);
/// Moves the node instead of its anchor, by its unscaled size.
void setAlignment(Node* node, Align align, Vec2 point);

/// The centre of the unscaled box, in the parent's space.
Vec2 getCenter(const Node* node);
Vec2 getPos(const Node* node, Spot spot);
Rect getRect(const Node* node);
Vec2 convertToNodeSpace(const Node* node, Spot spot, const Node* other);
/// Compares boxes that begin at the nodes' positions, whatever their anchors.
bool intersectsRect(const Node* a, const Node* b);
Node* getTopParent(Node* node);
Vec2 visibleCenter();
/// Puts a whole-screen layout in the middle of the screen.
void centre(Node* node);

// --- children ---

/// Names of children, each looked up below the one before. Any name does for a path of one.
struct Path {
    Path(const char* name) : names{name} {}
    Path(std::string name) : names{std::move(name)} {}
    Path(std::initializer_list<std::string> names) : names(names) {}

    std::vector<std::string> names;
};

Node* getChild(Node* node, const Path& path);
/// Null when a step is missing or the node is of another kind.
template <class T>
T* find(Node* node, const Path& path) {
    return dynamic_cast<T*>(getChild(node, path));
}

// Each returns the node it changed. One that is missing or of another kind is skipped: null.

Node* showChildNode(Node* node, const Path& path);
Node* hideChildNode(Node* node, const Path& path);
Node* setChildVisible(Node* node, const Path& path, bool visible);
Node* setChildZOrder(Node* node, const Path& path, int z);
Node* setChildPos(Node* node, const Path& path, Vec2 point);
Node* setChildColor(Node* node, const Path& path, Color color);
Widget* setChildSwallow(Node* node, const Path& path, bool swallows);
Widget* setChildEnabled(Node* node, const Path& path, bool enabled = true);
Widget* setChildDisabled(Node* node, const Path& path);
Sprite* setChildTexture(Node* node, const Path& path, const std::string& file);
/// Shows this share of the picture, from its left.
Sprite* setChildGaugeRate(Node* node, const Path& path, float rate);
/// Puts a new sprite in the place of the child. Null, and the old child stays, when the picture is not to be had.
Sprite* changeSpriteOfChildNode(Node* node, const Path& path, const std::string& file);

Vec2 getChildPos(Node* node, const Path& path);
bool getChildBool(Node* node, const Path& path);

/// Of the node and everything below it.
void removeAllListeners(Node* node);

/// The image in the shape of the mask, in the mask's place. The image lies in the mask's box as in a parent.
Sprite* cutSpriteWithSprite(Node* image, Node* mask);

}  // namespace kx
