/*
 * Records where the node has been and draws a fading band through those places. The follow
 * coroutine ages the trail on each tick and adds points at its front; draw joins neighbouring
 * points with quads, whose sides come from edge.
 */
#include "engine/view/Streak.h"

#include "engine/view/Canvas.h"

namespace engine {

Streak::Streak(StreakStyle style, TexturePtr texture) : style_(style), texture_(std::move(texture)) {
    color = style.color;
    opacity = style.color.a;
    run(follow());
}

Act Streak::follow() {
    for (;; co_await nextTick()) {
        // All points age alike, so the oldest, at the back, runs out first and it is enough to
        // look there.
        for (Point& point : trail_) point.life -= 1 / (style_.fade * kTicksPerSecond);
        while (!trail_.empty() && trail_.back().life <= 0) trail_.pop_back();
        if (trail_.empty() || (position - trail_.front().place).length() >= style_.minSegment) {
            trail_.push_front({position, 1});
        }
    }
}

/// Where the trail's two sides pass a point: square to the way between its neighbours.
Streak::Edge Streak::edge(size_t point) const {
    // At either end the point stands in for its missing neighbour.
    const Vec2 way = trail_[point > 0 ? point - 1 : 0].place - trail_[std::min(point + 1, trail_.size() - 1)].place;
    // A way of 0, 10 at width 25 gives the side -12.5, 0. The lower limit avoids dividing by zero
    // where the neighbours coincide.
    const Vec2 side = Vec2{-way.y, way.x} * (style_.width / 2 / std::max(way.length(), 1e-3f));
    return {trail_[point].place + side, trail_[point].place - side};
}

void Streak::draw(Canvas& canvas) {
    if (trail_.size() < 2) return;
    // Undoes the node's own transform, since the places are in the parent's space; otherwise the
    // whole trail would move along with its head.
    const Canvas::Layer inParent(canvas, toParent().inverse(), kWhite);
    const Size source = texture_ ? texture_->size() : Size{};
    const auto corner = [&](Vec2 place, size_t point, float across) -> Canvas::Corner {
        const float along = static_cast<float>(point) / static_cast<float>(trail_.size() - 1);
        const auto alpha = static_cast<uint8_t>(255 * trail_[point].life);
        return {place, {source.width * across, source.height * along}, {255, 255, 255, alpha}};
    };
    for (size_t i = 1; i < trail_.size(); ++i) {
        const Edge ahead = edge(i - 1), behind = edge(i);
        canvas.quad(texture_.get(), {corner(ahead.left, i - 1, 0), corner(ahead.right, i - 1, 1),
                                     corner(behind.right, i, 1), corner(behind.left, i, 0)});
    }
}

}  // namespace engine
