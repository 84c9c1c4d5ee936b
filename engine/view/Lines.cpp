#include "engine/view/Lines.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <string_view>

#include "engine/system/Utf8.h"
#include "engine/view/Font.h"

namespace engine {

namespace {

/// One of the angular letters in which Japanese writes words from abroad.
bool isKatakana(const std::string& text, size_t byte) {
    const std::string_view letter = std::string_view(text).substr(byte, 3);
    return letter >= "ァ" && letter <= "ー";
}

/// French sets a blank before these, which stay with their word all the same.
bool isMark(const std::string& text, size_t byte) {
    return byte < text.size() && std::string_view(":;!?").find(text[byte]) != std::string_view::npos;
}

/// Chinese and Japanese may go on in the next line at any letter, but for those that belong to the one before.
bool breaksBefore(const std::string& text, size_t byte) {
    static constexpr std::string_view kClinging = "、。」』・ーぁぃぅぇぉっゃゅょァィゥェォッャュョ";
    const auto first = static_cast<uint8_t>(text[byte]);
    if (isMark(text, byte) || (text[byte] == ' ' && isMark(text, byte + 1))) return false;
    if (first < 0xE3 || first > 0xE9) return text[byte - 1] == ' ' || text[byte] == ' ';
    if (text[byte - 1] >= '0' && text[byte - 1] <= '9') return false;
    if (byte >= 3 && isKatakana(text, byte - 3) && isKatakana(text, byte)) return false;
    return kClinging.find(std::string_view(text).substr(byte, 3)) == kClinging.npos;
}

void wrap(const std::string& text, const Font& font, int width, std::vector<std::string>& lines) {
    const int mostLetters = std::max(1, width);  // none is narrower than a pixel
    for (size_t begin = 0;;) {
        const std::string ahead =
            firstCharacters(text.substr(begin, 4 * static_cast<size_t>(mostLetters)), mostLetters);
        const size_t most = begin + firstCharacters(ahead, std::max(1, font.fitting(ahead, width))).size();
        if (most == text.size()) return lines.push_back(text.substr(begin));
        size_t end = most;
        while (end > begin && !breaksBefore(text, end)) --end;
        if (end == begin) end = most;
        lines.push_back(text.substr(begin, text.find_last_not_of(' ', end - 1) + 1 - begin));
        begin = text.find_first_not_of(' ', end);
        if (begin == std::string::npos) return;
    }
}

}  // namespace

bool keepsWords(const std::string& text, const TextStyle& style) {
    if (style.width == 0) return true;
    const Font font = Font::find(style.font, static_cast<int>(std::lround(style.size)));
    for (size_t begin = 0, end = 0; begin < text.size(); begin = end) {
        for (end = begin + 1; end < text.size() && text[end] != '\n' && !breaksBefore(text, end);) ++end;
        if (static_cast<float>(font.width(text.substr(begin, end - begin))) > style.width) return false;
    }
    return true;
}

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
