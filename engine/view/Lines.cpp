#include "engine/view/Lines.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <string_view>

#include "engine/system/Utf8.h"
#include "engine/view/Font.h"

namespace engine {

namespace {

/// Chinese and Japanese letters and their marks have three bytes each.
std::string_view letterAt(const std::string& text, size_t byte) {
    return std::string_view(text).substr(byte, 3);
}

std::string_view letterBefore(const std::string& text, size_t byte) {
    return byte < 3 ? std::string_view() : letterAt(text, byte - 3);
}

bool isOneOf(std::string_view letters, std::string_view letter) {
    return letter.size() == 3 && letters.find(letter) != letters.npos;
}

/// One of the angular letters in which Japanese writes words from abroad.
bool isKatakana(std::string_view letter) {
    return letter >= "ァ" && letter <= "ー";
}

/// One of the round letters in which Japanese words end.
bool isHiragana(std::string_view letter) {
    return letter >= "ぁ" && letter <= "ゟ";
}

/// French sets a blank before these, which stay with their word all the same.
bool isMark(const std::string& text, size_t byte) {
    return byte < text.size() && std::string_view(":;!?").find(text[byte]) != std::string_view::npos;
}

/// Chinese and Japanese may go on in the next line at any letter, but for those that belong to the one before.
bool breaksBefore(const std::string& text, size_t byte) {
    static constexpr std::string_view kClinging = "、。」』・ーぁぃぅぇぉっゃゅょァィゥェォッャュョ",
                                      kOpening = "「『（“";
    const auto isEastern = [](char byte) { return byte >= '\xE3' && byte <= '\xE9'; };
    const std::string_view before = letterBefore(text, byte);
    if (isMark(text, byte) || (text[byte] == ' ' && isMark(text, byte + 1))) return false;
    if (text[byte - 1] == ' ' || text[byte] == ' ') return true;
    if (isOneOf(kOpening, before)) return false;
    const bool isNumber = text[byte] >= '0' && text[byte] <= '9';
    if (isNumber) return !before.empty() && (isEastern(before[0]) || isOneOf("，：！？", before));
    if (!isEastern(text[byte]) || (text[byte - 1] >= '0' && text[byte - 1] <= '9')) return false;
    if (isKatakana(before) && isKatakana(letterAt(text, byte))) return false;
    return !isOneOf(kClinging, letterAt(text, byte));
}

/// Nobody stumbles over a line that ends at a pause. Chinese and Japanese write the rest without blanks, and only the
/// letters of Japanese tell where most of its words begin.
enum Ending { InsideWord, BeforeWord, AtPause };

Ending endingAt(const std::string& text, size_t byte) {
    const std::string_view before = letterBefore(text, byte);
    if (text[byte - 1] == ' ' || text[byte] == ' ' || isOneOf("、。，：；！？", before)) return AtPause;
    return isHiragana(before) && !isHiragana(letterAt(text, byte)) ? BeforeWord : InsideWord;
}

/// A text without line feeds in its lines. A place is the number of a byte.
struct Paragraph {
    size_t next(size_t end) const { return std::min(text.find_first_not_of(' ', end), text.size()); }

    /// The end of a line that takes all it can.
    size_t fullLine(size_t begin) const {
        const int mostLetters = std::max(1, width);  // none is narrower than a pixel
        const std::string ahead =
            firstCharacters(text.substr(begin, 4 * static_cast<size_t>(mostLetters)), mostLetters);
        const size_t most = begin + firstCharacters(ahead, std::max(1, font.fitting(ahead, width))).size();
        if (most == text.size()) return most;
        size_t end = most;
        while (end > begin && !breaksBefore(text, end)) --end;
        return end == begin ? most : end;
    }

    int linesFrom(size_t begin) const {
        int lines = 0;
        for (; begin < text.size(); begin = next(fullLine(begin))) ++lines;
        return lines;
    }

    /// Ends a line early where that reads better and takes no more lines.
    size_t line(size_t begin) const {
        size_t best = fullLine(begin);
        if (best == text.size()) return best;
        const int more = linesFrom(next(best));
        for (size_t end = best - 1; end > begin && endingAt(text, best) != AtPause; --end) {
            if (!breaksBefore(text, end) || endingAt(text, end) <= endingAt(text, best)) continue;
            if (linesFrom(next(end)) > more) break;
            best = end;
        }
        return best;
    }

    const std::string& text;
    const Font& font;
    const int width;
};

struct Line {
    std::string text;
    int stumbles = 0;
};

void wrap(const Paragraph& paragraph, std::vector<Line>& lines) {
    const std::string& text = paragraph.text;
    for (size_t begin = 0;;) {
        const size_t end = paragraph.line(begin);
        if (end == text.size()) return lines.push_back({text.substr(begin)});
        lines.push_back(
            {text.substr(begin, text.find_last_not_of(' ', end - 1) + 1 - begin), AtPause - endingAt(text, end)});
        begin = paragraph.next(end);
        if (begin == text.size()) return;
    }
}

std::vector<Line> layOut(const std::string& text, const TextStyle& style) {
    const Font font = Font::find(style.font, static_cast<int>(std::lround(style.size)));
    std::vector<Line> lines;
    for (size_t begin = 0; begin <= text.size();) {
        const size_t end = std::min(text.find('\n', begin), text.size());
        const std::string line = text.substr(begin, end - begin);
        if (style.width > 0) {
            wrap({line, font, static_cast<int>(std::lround(style.width))}, lines);
        } else {
            lines.push_back({line});
        }
        begin = end + 1;
    }
    return lines;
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

int stumblesIn(const std::string& text, const TextStyle& style) {
    int stumbles = 0;
    for (const Line& line : layOut(text, style)) stumbles += line.stumbles;
    return stumbles;
}

std::vector<std::string> linesOf(const std::string& text, const TextStyle& style) {
    std::vector<std::string> lines;
    for (Line& line : layOut(text, style)) lines.push_back(std::move(line.text));
    return lines;
}

}  // namespace engine
