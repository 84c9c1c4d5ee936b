#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace art {

/// A file name taken apart, to draw by: "icon_etc/icon_chest_2_lock.png" says icon, chest, lock and 2.
/// Folders count too, so that a plain name in a telling folder says enough.
struct Name {
    explicit Name(std::string_view file);

    /// Whether it has all of these words, which are separated by spaces.
    bool has(std::string_view words) const;
    int number(size_t place, int fallback = 1) const { return place < numbers.size() ? numbers[place] : fallback; }

    std::string folder;  // the last one
    std::string stem;
    std::vector<std::string> words;  // in lower case: the file's own, then those of its folder
    std::vector<int> numbers;        // of the file itself
};

/// Whether a row is about this path. A "#" in the row stands for any letter, a "*" for any letters or none.
bool fits(std::string_view row, std::string_view path);

}  // namespace art
