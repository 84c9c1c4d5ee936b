#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// How much of each pixel the letters cover.
struct Coverage {
    int width = 0, height = 0;
    int above = 0;  // rows that stand above the line
    std::vector<uint8_t> alpha;
};

/// A TrueType font at one size in pixels. With an outline its letters are fatter by that on every side.
class Font {
 public:
    /// Fonts that are missing give way to this system font, by its file name; a collection holds several faces. False,
    /// and nothing changes, where it is not installed.
    static bool useSystemFont(const std::string& file, int face = 0);
    static bool isInstalled(const std::string& file);
    /// Another number after each change of the system font: the same text looks different then.
    static int systemFont();

    /// One that is missing gives way to a system font: until one is chosen, to a bold one with Korean letters.
    static Font find(const std::string& name, int pixels, int outline = 0);

    /// The same in every font, so that a page keeps its lines in any language.
    int lineHeight() const;
    int width(const std::string& line) const;
    /// How many characters from the start fit into a width.
    int fitting(const std::string& line, int width) const;
    Coverage draw(const std::string& line) const;

 private:
    std::shared_ptr<void> face_;
    int pixels_ = 0, outline_ = 0;
};

}  // namespace engine
