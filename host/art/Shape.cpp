/*
 * Makes forms out of distance functions. The makers, such as disc() or polygon(), build a function
 * and a box around the form; the operators and methods wrap the functions of their operands in a
 * new one and work out the new box, leaving the operands as they were. The functions are held by
 * value, so a combined form doesn't depend on its parts staying alive. Every wrapper adds a call
 * for each point that is asked about.
 */
#include "host/art/Shape.h"

#include <numbers>

namespace art {

namespace {

// Needs at least one point, because it starts from the front.
Rect around(const std::vector<Vec2>& points) {
    Vec2 low = points.front(), high = low;
    for (Vec2 p : points) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    return {low, {high.x - low.x, high.y - low.y}};
}

Rect widened(const Rect& box, float by) {
    return {box.origin - Vec2{by, by}, {box.size.width + 2 * by, box.size.height + 2 * by}};
}

Rect centred(Vec2 centre, float halfWidth, float halfHeight) {
    return {centre - Vec2{halfWidth, halfHeight}, {2 * halfWidth, 2 * halfHeight}};
}

float dot(Vec2 a, Vec2 b) {
    return a.x * b.x + a.y * b.y;
}

float square(Vec2 way) {
    return dot(way, way);
}

/// Of the distance: a root for every side of a shape would take most of the time that a picture does.
float squareToSegment(Vec2 p, Vec2 from, Vec2 to) {
    const Vec2 way = to - from;
    // The lower limit avoids a division by 0 when both ends are the same; part is then 0 and the
    // distance is that to the point. The clamp makes the ends of a segment count beyond its
    // length.
    const float part = std::clamp(dot(p - from, way) / std::max(dot(way, way), 1e-6f), 0.0f, 1.0f);
    return square(p - from - way * part);
}

/// Four sides of a polygon at once: most of the time that a picture takes is spent on them.
struct Sides {
    using Floats = float __attribute__((vector_size(16)));
    using Marks = int __attribute__((vector_size(16)));
    static constexpr size_t kCount = 4;

    // Each vector holds one value for each of the four sides. square is the squared length of a
    // side and hides the function of that name in here, which is why set() calls dot().
    Floats x, y, wayX, wayY, endY, square;

    void set(size_t place, Vec2 from, Vec2 to) {
        const Vec2 way = to - from;
        x[place] = from.x;
        y[place] = from.y;
        wayX[place] = way.x;
        wayY[place] = way.y;
        endY[place] = to.y;
        square[place] = std::max(dot(way, way), 1e-6f);
    }
    Floats squaresTo(Vec2 p) const {
        const Floats fromX = p.x - x, fromY = p.y - y, along = (fromX * wayX + fromY * wayY) / square;
        // Comparing vectors gives a mark for each place, and ?: then chooses place by place. This
        // is the clamp of squareToSegment() for four sides at once.
        const Floats none{}, whole = none + 1, part = along < none ? none : along > whole ? whole : along;
        const Floats offX = fromX - wayX * part, offY = fromY - wayY * part;
        return offX * offX + offY * offY;
    }
    /// Those that lie to the right of a point, at its height.
    Marks rightOf(Vec2 p) const { return ((y > p.y) != (endY > p.y)) & (p.x < wayX * (p.y - y) / wayY + x); }
};

}  // namespace

Shape Shape::operator+(const Shape& other) const {
    return {[a = distance, b = other.distance](Vec2 p) { return std::min(a(p), b(p)); }, box.united(other.box)};
}

Shape Shape::operator-(const Shape& hole) const {
    // Inside the hole -b is positive and wins, so the point counts as outside. Cutting can't
    // enlarge a form, so the box stays. Near a cut corner the value may be less than the true
    // distance: where both say 3 at a right angle, the corner is 4.2 away. Growing such a form
    // keeps that corner sharp.
    return {[a = distance, b = hole.distance](Vec2 p) { return std::max(a(p), -b(p)); }, box};
}

Shape Shape::operator&(const Shape& other) const {
    // The box is that of the left operand: large enough for the overlap, though perhaps larger
    // than needed. The smaller form is better put on the left.
    return {[a = distance, b = other.distance](Vec2 p) { return std::max(a(p), b(p)); }, box};
}

Shape Shape::grown(float by) const {
    // A negative value shrinks the form and its box by the same amount on each side.
    return {[a = distance, by](Vec2 p) { return a(p) - by; }, widened(box, by)};
}

Shape Shape::moved(Vec2 way) const {
    // The point is moved back instead of the form being moved on; turned() and mirrored() work in
    // the same way.
    return {[a = distance, way](Vec2 p) { return a(p - way); }, {box.origin + way, box.size}};
}

Shape Shape::turned(float degrees) const {
    const float angle = degrees * std::numbers::pi_v<float> / 180, cos = std::cos(angle), sin = std::sin(angle);
    const auto turn = [=](Vec2 p) { return Vec2{cos * p.x - sin * p.y, sin * p.x + cos * p.y}; };
    const auto back = [=](Vec2 p) { return Vec2{cos * p.x + sin * p.y, cos * p.y - sin * p.x}; };
    const Vec2 end{box.right(), box.top()};
    // The new box encloses the four turned corners, so it can grow with each turn: a square of 10
    // becomes 14.1 wide after 45 degrees and 20 after turning back.
    return {[a = distance, back](Vec2 p) { return a(back(p)); },
            around({turn(box.origin), turn(end), turn({end.x, box.origin.y}), turn({box.origin.x, end.y})})};
}

Shape Shape::mirrored() const {
    return {[a = distance](Vec2 p) { return a({-p.x, p.y}); }, {{-box.right(), box.origin.y}, box.size}};
}

Shape Shape::outline(float width) const {
    return {[a = distance, half = width / 2](Vec2 p) { return std::abs(a(p)) - half; }, widened(box, width / 2)};
}

Shape disc(Vec2 centre, float radius) {
    return {[=](Vec2 p) { return std::sqrt(square(p - centre)) - radius; }, centred(centre, radius, radius)};
}

Shape oval(Vec2 centre, Size radii) {
    const float least = std::min(radii.width, radii.height);
    const auto distance = [=](Vec2 p) {
        const Vec2 d = p - centre;
        const float share = std::hypot(d.x / radii.width, d.y / radii.height);
        const float slope = std::hypot(d.x / (radii.width * radii.width), d.y / (radii.height * radii.height));
        // An estimate that is exact for circles and on the axes outside. In the middle both slope
        // and share go to 0, hence the early answer. The lower limit matters for flat ovals: with
        // radii 46 and 15, the point (10, 0) would give -36, but the edge is never more than 15
        // away. Both radii must be above 0.
        return share < 1e-3f ? -least : std::max(share * (share - 1) / slope, -least);
    };
    return {distance, centred(centre, radii.width, radii.height)};
}

Shape roundBox(Vec2 centre, Size size, float radius) {
    // The box without its rounding: 96 wide with radius 16 leaves 32 to either side. The radius
    // may be at most half the shorter side, or inner falls below 0 and the form no longer fills
    // its box.
    const Vec2 inner{size.width / 2 - radius, size.height / 2 - radius};
    const auto distance = [=](Vec2 p) {
        const Vec2 d{std::abs(p.x - centre.x) - inner.x, std::abs(p.y - centre.y) - inner.y};
        return std::sqrt(square({std::max(d.x, 0.0f), std::max(d.y, 0.0f)})) + std::min(std::max(d.x, d.y), 0.0f) -
               radius;
    };
    return {distance, centred(centre, size.width / 2, size.height / 2)};
}

Shape stick(Vec2 from, Vec2 to, float width) {
    // The ends are round and reach half the width beyond both points.
    return {[=](Vec2 p) { return std::sqrt(squareToSegment(p, from, to)) - width / 2; },
            widened(around({from, to}), width / 2)};
}

Shape polygon(std::vector<Vec2> corners) {
    const Rect box = around(corners);
    // Rounded up to whole groups of four: 7 corners need 2 groups, with one place left over.
    std::vector<Sides> sides((corners.size() + Sides::kCount - 1) / Sides::kCount);
    for (size_t i = 0; i < sides.size() * Sides::kCount; ++i) {
        // Places that are left over hold the last corner alone, to which nothing is closer than to its sides.
        const size_t from = std::min(i, corners.size() - 1), to = (i + corners.size() - 1) % corners.size();
        // Side i joins corner i to the one before it. With 7 corners, place 7 gets corner 6 for
        // both ends; such a side has no height, so it never counts as crossed.
        sides[i / Sides::kCount].set(i % Sides::kCount, corners[from], corners[from == i ? to : from]);
    }
    const auto distance = [sides = std::move(sides)](Vec2 p) {
        Sides::Floats nearest = Sides::Floats{} + 1e18f;
        Sides::Marks crossed{};
        for (const Sides& four : sides) {
            const Sides::Floats squares = four.squaresTo(p);
            nearest = squares < nearest ? squares : nearest;
            crossed ^= four.rightOf(p);
        }
        // An odd number of sides to the right means inside. The direction in which the corners run
        // therefore doesn't matter, as for the flipped teeth in bite().
        const bool isInside = (crossed[0] ^ crossed[1] ^ crossed[2] ^ crossed[3]) != 0;
        // Only the nearest square needs a root, one for each point instead of one for each side.
        return std::sqrt(std::min({nearest[0], nearest[1], nearest[2], nearest[3]})) * (isInside ? -1.0f : 1.0f);
    };
    return {distance, box};
}

Shape curve(const std::vector<Vec2>& points) {
    constexpr int kSteps = 6;
    const size_t count = points.size();
    std::vector<Vec2> corners;
    for (size_t i = 0; i < count; ++i) {
        const Vec2 a = points[(i + count - 1) % count], b = points[i], c = points[(i + 1) % count],
                   d = points[(i + 2) % count];
        // A Catmull-Rom piece from b to c, shaped by the neighbours a and d. It starts exactly at
        // b for t = 0; t = 1 would be c, which the next piece adds, so it is left out. The line
        // may swing out beyond the given points, and polygon() takes its box from the corners made
        // here, so that is included.
        for (int step = 0; step < kSteps; ++step) {
            const float t = static_cast<float>(step) / kSteps;
            corners.push_back(
                (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) *
                0.5f);
        }
    }
    return polygon(std::move(corners));
}

Shape star(int points, float radius, float innerRadius) {
    std::vector<Vec2> corners;
    for (int i = 0; i < 2 * points; ++i) {
        // Starts at the top, as y points down, and alternates between the radii: 5 points make 10
        // corners, 36 degrees apart.
        const float angle = static_cast<float>(i) * std::numbers::pi_v<float> / static_cast<float>(points);
        corners.push_back(Vec2{std::sin(angle), -std::cos(angle)} * (i % 2 ? innerRadius : radius));
    }
    return polygon(std::move(corners));
}

Shape both(const Shape& half) {
    return half + half.mirrored();
}

}  // namespace art
