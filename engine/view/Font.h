#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// How much of each pixel the letters cover.
struct Coverage {
    int width = 0, height = 0;
    std::vector<uint8_t> alpha;
};

/// A TrueType font at one size in pixels. With an outline its letters are fatter by that on every side.
class Font {
 public:
    /// One that is missing gives way to a bold system font with Korean letters.
    static Font find(const std::string& name, int pixels, int outline = 0);

    int lineHeight() const;
    int width(const std::string& line) const;
    /// How many characters from the start fit into a width.
    int fitting(const std::string& line, int width) const;
    Coverage draw(const std::string& line) const;

 private:
    std::shared_ptr<void> face_;
};

}  // namespace engine
