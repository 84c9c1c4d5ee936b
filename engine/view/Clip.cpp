/*
 * Limits where children are drawn. ClipNode draws them once inside its own box, while StencilNode
 * cuts the plane around its holes into boxes and draws all children again for each of them, so
 * more holes cost more drawing.
 */
#include "engine/view/Clip.h"

#include "engine/view/Canvas.h"

namespace engine {

namespace {

constexpr float kFarAway = 1e4f;

/// The holes that cross a whole band, from left to right.
std::vector<Rect> across(const std::vector<Rect>& holes, float bottom, float top) {
    std::vector<Rect> crossing;
    for (const Rect& hole : holes) {
        // Bands are cut at the edges of all holes, so no hole ends inside one.
        if (hole.bottom() <= bottom && hole.top() >= top) crossing.push_back(hole);
    }
    std::sort(crossing.begin(), crossing.end(), [](auto& a, auto& b) { return a.left() < b.left(); });
    return crossing;
}

/// All that lies around the holes, in boxes that touch but don't overlap.
std::vector<Rect> around(const std::vector<Rect>& holes) {
    std::vector<float> edges{-kFarAway, kFarAway};
    for (const Rect& hole : holes) edges.insert(edges.end(), {hole.bottom(), hole.top()});
    std::sort(edges.begin(), edges.end());

    std::vector<Rect> boxes;
    for (size_t i = 1; i < edges.size(); ++i) {
        const float bottom = edges[i - 1], height = edges[i] - bottom;
        // Holes that share an edge height leave empty bands.
        if (height == 0) continue;
        float from = -kFarAway;
        const auto fillUpTo = [&](float to) {
            if (to > from) boxes.push_back({{from, bottom}, {to - from, height}});
        };
        for (const Rect& hole : across(holes, bottom, edges[i])) {
            fillUpTo(hole.left());
            // Holes from 10 to 20 and from 15 to 30 leave what lies before 10 and after 30. The
            // maximum keeps a hole inside a wider one from moving this back.
            from = std::max(from, hole.right());
        }
        fillUpTo(kFarAway);
    }
    return boxes;
}

}  // namespace

void ClipNode::drawChildren(Canvas& canvas) {
    canvas.clip({{}, size});
    Node::drawChildren(canvas);
    canvas.unclip();
}

void StencilNode::drawChildren(Canvas& canvas) {
    for (const Rect& box : around(holes)) {
        canvas.clip(box);
        Node::drawChildren(canvas);
        canvas.unclip();
    }
}

}  // namespace engine
