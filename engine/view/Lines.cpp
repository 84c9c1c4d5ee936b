#include "engine/view/Lines.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

#include "engine/system/Utf8.h"
#include "engine/view/Font.h"

namespace engine {

namespace {

/// Chinese and Japanese may go on in the next line at any letter.
bool breaksBefore(const std::string& text, size_t byte) {
    const auto first = static_cast<uint8_t>(text[byte]);
    return text[byte - 1] == ' ' || text[byte] == ' ' || (first >= 0xE3 && first <= 0xE9);
}

void wrap(std::string text, const Font& font, int width, std::vector<std::string>& lines) {
    for (;;) {
        const size_t most = firstCharacters(text, std::max(1, font.fitting(text, width))).size();
        if (most == text.size()) break;
        size_t end = most;
        while (end > 0 && !breaksBefore(text, end)) --end;
        if (end == 0) end = most;
        lines.push_back(text.substr(0, text.find_last_not_of(' ', end - 1) + 1));
        text.erase(0, std::min(text.find_first_not_of(' ', end), text.size()));
        if (text.empty()) return;
    }
    lines.push_back(std::move(text));
}

}  // namespace

std::vector<std::string> linesOf(const std::string& text, const TextStyle& style) {
    const Font font = Font::find(style.font, static_cast<int>(std::lround(style.size)));
    std::vector<std::string> lines;
    for (size_t begin = 0; begin <= text.size();) {
        const size_t end = std::min(text.find('\n', begin), text.size());
        const std::string line = text.substr(begin, end - begin);
        if (style.width > 0) {
            wrap(line, font, static_cast<int>(std::lround(style.width)), lines);
        } else {
            lines.push_back(line);
        }
        begin = end + 1;
    }
    return lines;
}

}  // namespace engine
