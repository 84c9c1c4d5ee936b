/*
 * Reads what a client sends, as form fields of text or as JSON, into values that the operations
 * can work with. text gives a field or an empty string; the other readers start from it, and
 * typed, name and number throw a Refusal when the content doesn't fit. readJson stands apart and
 * gives null instead.
 */
#include "host/server/Call.h"

#include <algorithm>
#include <bit>
#include <charconv>
#include <cmath>
#include <iterator>
#include <limits>
#include <sstream>

#include "engine/system/Utf8.h"

namespace server {

namespace {

struct Codes {
    char32_t first, last;
};
/// Characters without a picture: controls, fillers, joiners, and blanks other than the space.
constexpr Codes kUnseen[]{{0, 0x1F},        {0x7F, 0xA0},     {0xAD, 0xAD},     {0x34F, 0x34F},    {0x61C, 0x61C},
                          {0x115F, 0x1160}, {0x17B4, 0x17B5}, {0x180B, 0x180E}, {0x2000, 0x200F},  {0x2028, 0x202F},
                          {0x205F, 0x206F}, {0x2800, 0x2800}, {0x3000, 0x3000}, {0x3164, 0x3164},  {0xFE00, 0xFE0F},
                          {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFB}, {0xE0000, 0xE0FFF}};

/// Every byte after the first one of a character carries six bits.
std::u32string codesOf(const std::string& text) {
    std::u32string codes;
    for (const char letter : text) {
        const auto byte = static_cast<unsigned char>(letter);
        if (engine::beginsCharacter(letter) || codes.empty()) {
            // The shift leaves the bits after the length mark: for the bytes C3 A9 the mask is 1F,
            // which gives 3, and the next byte makes it 3 << 6 | 29, that is E9, all in hex.
            codes += byte & (0x7F >> std::countl_one(byte));
        } else {
            codes.back() = codes.back() << 6 | (byte & 0x3F);
        }
    }
    return codes;
}

bool isVisible(const std::string& text) {
    return std::ranges::none_of(codesOf(text), [](char32_t code) {
        return std::ranges::any_of(kUnseen,
                                   [=](const Codes& codes) { return code >= codes.first && code <= codes.last; });
    });
}

}  // namespace

Json readJson(const std::string& text) {
    constexpr int kMostLevels = 16;
    bool isOurs = true;
    const auto check = [&](int level, Json::parse_event_t, const Json& value) {
        constexpr double kMost = std::numeric_limits<int>::max();
        // Returning false drops only the value at hand, so the flag remembers it for the whole
        // text. It stays false once one value is too deep or too large.
        isOurs &= level <= kMostLevels && (!value.is_number() || std::abs(double(value)) <= kMost);
        return isOurs;
    };
    const Json value = Json::parse(text, check, false);
    return !isOurs || value.is_discarded() ? Json() : value;
}

std::string Call::text(const std::string& name) const {
    const auto field = form.find(name);
    return field == form.end() ? "" : field->second;
}

std::string Call::typed(const std::string& name, int longest, Refusal otherwise) const {
    const std::string typed = text(name);
    require(engine::countCharacters(typed) <= longest, otherwise);
    return typed;
}

std::string Call::name(const std::string& field) const {
    std::istringstream words(typed(field, RV::kLongestName, Refusal::NameTaken));
    std::string name;
    // Reading by words turns "  a   b " into "a b".
    for (std::string word; words >> word;) name += (name.empty() ? "" : " ") + word;
    require(isVisible(name), Refusal::NameTaken);
    return name;
}

int Call::number(const std::string& name) const {
    const std::string digits = text(name);
    int number = 0;
    const auto read = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // The whole text has to be used: "", "12a", "+5" and what overflows an int are refused, "-3"
    // is not.
    require(read.ec == std::errc() && read.ptr == digits.data() + digits.size());
    return number;
}

std::vector<int> Call::numbers(const std::string& name) const {
    std::string list = text(name);
    // Whatever isn't a digit parts the numbers, so "[1,2]" gives 1 and 2. A minus is lost, too.
    for (char& letter : list) letter = std::isdigit(static_cast<unsigned char>(letter)) ? letter : ' ';
    std::istringstream digits(list);
    return {std::istream_iterator<int>(digits), {}};
}

}  // namespace server
