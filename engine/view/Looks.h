#pragma once

#include <string_view>

#include "engine/view/Canvas.h"
#include "engine/view/Texture.h"

namespace engine {

/// Draws nothing, but tells whether a frame would look like another one.
class Looks : public Canvas {
 public:
    /// `density` as on the canvas that the frame is meant for.
    explicit Looks(float density) { density_ = density; }

    void quad(const Texture* texture, const std::array<Corner, 4>& corners) override {
        add(texture ? texture->id : 0);
        add(map_);
        add(tint_);
        add(corners);
    }
    void clip(Rect box) override {
        add(map_);
        add(box);
    }
    void unclip() override { add('u'); }

    bool operator==(const Looks& other) const { return sum_ == other.sum_; }

 private:
    /// For values without gaps between their members.
    template <class T>
    void add(const T& value) {
        const std::string_view bytes(reinterpret_cast<const char*>(&value), sizeof value);
        sum_ = sum_ * 31 + std::hash<std::string_view>()(bytes);
    }

    size_t sum_ = 0;
};

}  // namespace engine
