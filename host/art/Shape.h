#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Geometry.h"

namespace art {

using engine::Color;
using engine::Rect;
using engine::Size;
using engine::Vec2;

/// A form to paint: how far a point lies outside of its edge, below 0 inside. Drawings have y pointing down.
struct Shape {
    std::function<float(Vec2)> distance;
    Rect box;

    Shape operator+(const Shape& other) const;  // both together
    Shape operator-(const Shape& hole) const;
    Shape operator&(const Shape& other) const;  // where they overlap
    /// Wider by this much all around, with round corners.
    Shape grown(float by) const;
    Shape moved(Vec2 way) const;
    Shape turned(float degrees) const;
    Shape mirrored() const;
    /// Only the line along the edge.
    Shape outline(float width) const;
};

Shape disc(Vec2 centre, float radius);
Shape oval(Vec2 centre, Size radii);
Shape roundBox(Vec2 centre, Size size, float radius);
Shape stick(Vec2 from, Vec2 to, float width);
Shape polygon(std::vector<Vec2> corners);
/// A closed line that runs smoothly through the points.
Shape curve(const std::vector<Vec2>& points);
Shape star(int points, float radius, float innerRadius);

/// Adds the same form on the other side.
Shape both(const Shape& half);

}  // namespace art
