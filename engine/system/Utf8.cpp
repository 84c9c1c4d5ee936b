/*
 * Counts and cuts UTF-8 text by whole characters, telling their first bytes from those that
 * follow.
 */
#include "engine/system/Utf8.h"

#include <algorithm>

namespace engine {

int countCharacters(const std::string& text) {
    return static_cast<int>(std::ranges::count_if(text, beginsCharacter));
}

std::string firstCharacters(const std::string& text, int count) {
    // Only first bytes use up `count`: for "éa" and 1, `end` stops at 2.
    size_t end = 0;
    while (end < text.size() && (!beginsCharacter(text[end]) || count-- > 0)) ++end;
    return text.substr(0, end);
}

}  // namespace engine
