/*
 * Builds texts from formats and cuts them at keywords. `format` and `formatComma` hand their
 * format to printf whole, so it must match its arguments. `formatText` reads the format itself and
 * passes on one checked conversion at a time, with the value turned into the type that this
 * conversion needs.
 */
#include "Classes/Util/Text.h"

#include <algorithm>
#include <cstdarg>
#include <cstdio>
#include <string_view>

namespace kx {

namespace {

constexpr size_t kLongest = 2048;

[[gnu::format(printf, 1, 0)]] std::string formatList(const char* format, va_list values) {
    char text[kLongest] = "";
    std::vsnprintf(text, sizeof(text), format, values);
    return text;
}

/// Where flags, width and precision end. Anything else may come from a table, and would not be safe for printf.
size_t endOfOptions(const std::string& text, size_t at) {
    const auto skip = [&](const char* characters) {
        // At the end of the text this stops at its size, where a string still has a readable null
        // character, so callers may look at `text[at]` unchecked.
        at = std::min(text.find_first_not_of(characters, at), text.size());
    };
    skip("+-0");
    skip("0123456789");
    if (text[at] != '.') return at;
    ++at;
    skip("0123456789");
    return at;
}

/// Long options would ask for a giant width.
bool isConversion(char kind, size_t optionsLength) {
    return std::string_view("dufs").find(kind) != std::string_view::npos && optionsLength <= 5;
}

std::string convert(const std::string& options, char kind, const TextValue& value) {
    // The value decides, not the letter: a string is written as %s even where %d stands, and a
    // number under %s or %u as %d. Under %d, 2.9 becomes 2.
    if (const auto* text = std::get_if<std::string>(&value)) return format((options + 's').c_str(), text->c_str());
    const auto* whole = std::get_if<int>(&value);
    const double number = whole ? *whole : std::get<double>(value);
    if (kind == 'f') return format((options + 'f').c_str(), number);
    return format((options + 'd').c_str(), static_cast<int>(number));
}

}  // namespace

std::string format(const char* format, ...) {
    va_list values;
    va_start(values, format);
    std::string text = formatList(format, values);
    va_end(values);
    return text;
}

std::string formatComma(const char* format, ...) {
    va_list values;
    va_start(values, format);
    std::string text = formatList(format, values);
    va_end(values);
    // Works from the end: 1234567 becomes 1234,567 and then 1,234,567. It counts characters of any
    // kind, so the text should be bare digits.
    for (size_t place = text.size(); place > 3;) text.insert(place -= 3, 1, ',');
    return text;
}

std::string formatText(const std::string& text, std::initializer_list<TextValue> values) {
    std::string result;
    const TextValue* value = values.begin();
    for (size_t at = 0; at < text.size(); ++at) {
        // For "%05d/%d" and the single value 7 the result is "00007/%d", as the second conversion
        // finds no value and is copied character by character.
        const size_t end = text[at] == '%' ? endOfOptions(text, at + 1) : at;
        if (end == at + 1 && text[end] == '%') {
            result += '%';
            at = end;
        } else if (end > at && isConversion(text[end], end - at - 1) && value != values.end()) {
            result += convert(text.substr(at, end - at), text[end], *value++);
            at = end;
        } else {
            result += text[at];
        }
    }
    return result;
}

std::string formatKwargs(std::string text, const std::map<std::string, std::string>& values) {
    for (const auto& [key, value] : values) {
        // An empty key would be found at every place, without end.
        if (key.empty()) continue;
        // Searching goes on behind the inserted value, so a value may contain its own key. Keys
        // take their turn in sorted order, and a later one also replaces what it finds in values
        // already inserted.
        for (size_t at = text.find(key); at != std::string::npos; at = text.find(key, at + value.size())) {
            text.replace(at, key.size(), value);
        }
    }
    return text;
}

std::vector<std::string> keywordSeparator(const std::string& text, const std::string& keyword) {
    const size_t at = text.find(keyword);
    // A text that is just the keyword stays in one piece, which also ends the loop in
    // `keywordsSeparator`.
    if (keyword.empty() || at == std::string::npos || text == keyword) return {text};
    return {text.substr(0, at), keyword, text.substr(at + keyword.size())};
}

std::vector<std::string> keywordsSeparator(const std::string& text, const std::vector<std::string>& keywords) {
    std::vector<std::string> pieces{text};
    for (const std::string& keyword : keywords) {
        std::vector<std::string> cut;
        for (const std::string& piece : pieces) {
            auto parts = keywordSeparator(piece, keyword);
            // Cuts the rest again until one piece is left: "a+b+c" at "+" gives a, +, b, +, c. A
            // keyword at either end can leave an empty piece there, and the pieces joined give the
            // text again.
            for (; parts.size() > 1; parts = keywordSeparator(parts.back(), keyword)) {
                cut.insert(cut.end(), {parts[0], parts[1]});
            }
            cut.push_back(parts[0]);
        }
        pieces = std::move(cut);
    }
    return pieces;
}

}  // namespace kx
