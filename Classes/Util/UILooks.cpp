/*
 * Dresses nodes of layouts that are already loaded: it swaps icons, colours and scales texts,
 * places an icon beside its amount, fills a gauge of pieces and floats a number over a layer. The
 * functions that centre a pair first work out two edges in the node's own coordinates, then leave
 * the placing to one shared helper. Nothing is remembered between calls; the result lies in the
 * nodes alone.
 */
#include "Classes/Util/UILooks.h"

#include <algorithm>
#include <iterator>

#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"
#include "engine/scene/Director.h"
#include "engine/scene/Moves.h"

namespace RV::UISupport {

namespace {

constexpr Color kGradeOutline{43, 37, 32};
constexpr Color kGradeColors[] = {{160, 160, 160}, {240, 240, 240}, {255, 220, 84},
                                  {46, 189, 255},  {255, 117, 41},  {255, 68, 253}};

/// Empty for a resource that has no icon.
std::string iconOf(int resource, char size) {
    // Good::Gold with size 's' gives GUI_resource/resource_small/icon_gold_s.png. The folder is
    // the same for all sizes.
    const auto file = [size](const char* kind) {
        return format("GUI_resource/resource_small/icon_%s_%c.png", kind, size);
    };
    switch (resource) {
        case Good::Exp:
            return file("exp");
        case Good::Gold:
            return file("gold");
        case Good::Gems:
            return file("gem");
        case Good::Hearts:
            return file("heart");
        default:
            return {};
    }
}

// An empty file name leaves the old picture in place. The change goes through the parent and finds
// the icon by its name, so the icon needs both.
void changeIcon(Node* icon, const std::string& file) {
    if (icon && !file.empty()) changeSpriteOfChildNode(icon->parent(), icon->name, file);
}

void changeIcon(Node* node, const Path& path, const std::string& file) {
    if (!file.empty()) setChildTexture(node, path, file);
}

/// Keeps its height.
void place(Node* node, Vec2 anchor, float x) {
    node->anchor = anchor;
    node->position.x = x;
}

constexpr Vec2 kLeftEdge{0, 0.5f}, kRightEdge{1, 0.5f};

// Centres the items between two edges as if they were one block. Between -100 and 100, widths of
// 30 and 70 leave a margin of 50: the first spans -50 to -20, the second -20 to 50. An inward of
// 0.05 adds 5 to the margin on either side, so the two overlap by 10.
void centrePair(Node* node, float left, float right, const std::vector<std::string>& names, float inward) {
    std::vector<Node*> items;
    float total = 0;
    for (const std::string& name : names) {
        if (Node* item = getChild(node, name)) {
            items.push_back(item);
            total += item->size.width;
        }
    }
    const float margin = (right - left - total) / 2 + inward * total;
    for (size_t i = 0; i < items.size(); ++i) {
        // The index counts the items that were found, not the names. If the first is missing, the
        // second takes the left place and is still centred alone.
        if (i % 2 == 0) {
            place(items[i], kLeftEdge, left + margin);
        } else {
            place(items[i], kRightEdge, right - margin);
        }
    }
}

void showParts(Node* node, std::initializer_list<const char*> names, bool visible) {
    for (const char* name : names) setChildVisible(node, name, visible);
}

// Pads both numbers to the digits of the larger one, so that the text keeps its width while the
// count grows: 5 of 20 gives " 5/20". From 1000 on the numbers are wider than the padding and are
// printed whole.
std::string pieces(int have, int need) {
    const int most = std::max(have, need), places = most >= 100 ? 3 : most >= 10 ? 2 : 1;
    return format("%*d/%*d", places, have, places, need);
}

}  // namespace

void changeResIconSmall(Node* icon, int resource) {
    changeIcon(icon, iconOf(resource, 's'));
}

void changeResIconMiddle(Node* icon, int resource) {
    changeIcon(icon, iconOf(resource, 'm'));
}

void changeResIconLarge(Node* icon, int resource) {
    changeIcon(icon, iconOf(resource, 'l'));
}

void changeResIconSmall(Node* node, const Path& path, int resource) {
    changeIcon(node, path, iconOf(resource, 's'));
}

void changeResIconMiddle(Node* node, const Path& path, int resource) {
    changeIcon(node, path, iconOf(resource, 'm'));
}

void changeResIconLarge(Node* node, const Path& path, int resource) {
    changeIcon(node, path, iconOf(resource, 'l'));
}

// Grades count from 1, so grade 1 takes the first colour. A grade outside the table keeps the
// label's colour but still gets the outline.
void changeColorByRuneGrade(Label* text, int grade) {
    if (!text) return;
    TextStyle style = text->style();
    style.outline = {kGradeOutline, 1};
    if (grade >= 1 && grade <= std::ssize(kGradeColors)) style.color = kGradeColors[grade - 1];
    text->setStyle(style);
}

void amountOfHpSpHealOrLose(Node* layer, Vec2 position, int amount, Color color) {
    const TextStyle style{.font = JsonTable::getLocalFontName(),
                          .size = 50,
                          .color = color,
                          .outline = TextStyle::Outline{},
                          .shadow = TextStyle::Shadow{}};
    // The colour decides the sign: only kRed puts a minus before the amount, so losses are passed
    // as positive numbers.
    const std::string text = (color == kRed ? "-" : "") + std::to_string(amount);
    Label* label = addLabel(layer, text, style, position, 0, Align::Centre);
    if (!label) return;
    // Beside the edge of the screen it is wider than the room that it has.
    const Rect box = label->toWorld().boxAround({{}, label->size}), screen = Director::main().visibleArea();
    // How far the box sticks out on either side; a negative value means that there is room. On a
    // screen from 0 to 640, a box from 600 to 700 gives left -600 and right 60, and the label
    // moves back by 60.
    const float left = screen.origin.x - box.origin.x, right = box.size.width - screen.size.width - left;
    label->position.x += std::max(left, 0.0f) - std::max(right, 0.0f);
    label->run(moveBy(label, {0, 50}, 2));
    // Runs beside the rise and takes as long, so the label is removed just as the movement ends.
    label->run(thenRemove(label, fadeOut(label, 2)));
}

void fitText(Node* node, float maxWidth, bool margin) {
    if (node) fit(node, node->size.width, maxWidth, margin);
}

// Measures the child but scales the whole node, so whatever else is in the node shrinks with the
// text.
void fitAniText(Node* node, const std::string& child, float maxWidth, bool margin) {
    const Node* text = getChild(node, child);
    if (text) fit(node, text->size.width, maxWidth, margin);
}

// The reference may lie elsewhere in the tree, so its edges are converted to the node's
// coordinates before the children are placed. The pair is drawn together by 5 per cent of its
// width on each side.
void caculateCenterOfBtnNode(Node* node, const Node* reference, const std::vector<std::string>& names) {
    if (!reference) reference = node;
    centrePair(node, convertToNodeSpace(reference, Spot::Left, node).x,
               convertToNodeSpace(reference, Spot::Right, node).x, names, 0.05f);
}

// Takes the sprite to be centred on the node's origin: a width of 200 gives the edges -100 and
// 100, wherever the sprite really stands.
void caculateCenterOfSprNode(Node* node, const std::string& sprite, const std::vector<std::string>& names,
                             float inward) {
    const Node* picture = getChild(node, sprite);
    if (picture) centrePair(node, -picture->size.width / 2, picture->size.width / 2, names, inward);
}

void caculateCenterOfSprGemNode(Node* node, const std::string& sprite, const std::vector<std::string>& names) {
    caculateCenterOfSprNode(node, sprite, names, 0);
}

void oneNodeCaculateCenterOfNode(Node* node, const Node* reference, const std::string& name) {
    Node* child = getChild(node, name);
    if (!child) return;
    if (!reference) reference = node;
    const float left = convertToNodeSpace(reference, Spot::Left, node).x;
    const float right = convertToNodeSpace(reference, Spot::Right, node).x;
    // Placed by its right edge. Between 0 and 200 a child of width 60 leaves 70 on each side, so
    // its right edge goes to 130.
    place(child, kRightEdge, right - (right - left - child->size.width) / 2);
}

// The gauge has three states: full, short and maxed. Maxed is neither of the others, which hides
// the bars and the arrow and shows "MAX" in place of the count.
Node* setPieceGauge(Node* node, const std::string& child, int have, int need, bool maxed) {
    Node* gauge = getChild(node, child);
    const bool isFull = !maxed && have >= need, isShort = !maxed && have < need;
    setTextOfChildNode(gauge, "nl_Text_percent_unlock", maxed ? "MAX" : pieces(have, need));
    showParts(gauge, {"upgrade_guage_g_bg", "upgrade_guage_g", "upgrade_arrow"}, isFull);
    showParts(gauge, {"upgrade_guage_b"}, isShort);
    // The one part that a maxed gauge leaves as the layout has it.
    if (!maxed) showParts(gauge, {"upgrade_guage_b_bg"}, isShort);
    if (isFull) playChildCSNode(gauge, "upgrade_arrow", "Node/fx_arrow_upgrade_l_g.csb", true);
    // The check on need keeps the division from a zero. With 3 of 10 the rate is 0.3; a full gauge
    // shows another bar and needs no rate.
    if (isShort && need > 0) {
        setChildGaugeRate(gauge, "upgrade_guage_b", static_cast<float>(have) / static_cast<float>(need));
    }
    setChildZOrder(gauge, "upgrade_arrow", 1);
    return gauge;
}

}  // namespace RV::UISupport
