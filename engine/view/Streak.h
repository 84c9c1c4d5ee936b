#pragma once

#include <deque>

#include "engine/scene/Node.h"
#include "engine/view/Texture.h"

namespace engine {

struct StreakStyle {
    float fade = 1;  // seconds until a piece of the trail is gone
    float minSegment = 2;
    float width = 25;
    Color color;
};

/// The trail of a moving point: set its position, and it draws after itself what it has passed.
class Streak : public Node {
 public:
    /// The texture lies along the trail, its top at the head. Without one the trail is of plain colour.
    explicit Streak(StreakStyle style, TexturePtr texture = nullptr);

 protected:
    void draw(Canvas& canvas) override;

 private:
    struct Point {
        Vec2 place;
        float life;  // from 1 down to 0
    };
    struct Edge {
        Vec2 left, right;
    };
    Act follow();
    Edge edge(size_t point) const;

    const StreakStyle style_;
    TexturePtr texture_;
    std::deque<Point> trail_;  // in the parent's space, the latest first
};

}  // namespace engine
