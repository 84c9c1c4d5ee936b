#pragma once

#include <initializer_list>
#include <map>
#include <string>
#include <variant>
#include <vector>

namespace kx {

/// As printf, for formats that stand in the code. Longer results are cut at 2047 characters.
[[gnu::format(printf, 1, 2)]] std::string format(const char* format, ...);
/// The same with a comma before every third character from the end.
[[gnu::format(printf, 1, 2)]] std::string formatComma(const char* format, ...);

using TextValue = std::variant<int, double, std::string>;
/// For formats that come from tables: %d, %s, %f and their widths take the next value, whatever its type. What has no
/// value, or is no such format, stays in the text.
std::string formatText(const std::string& text, std::initializer_list<TextValue> values);

/// Replaces every key by its value.
std::string formatKwargs(std::string text, const std::map<std::string, std::string>& values);

/// The text before a keyword, the keyword and the text after it; the text alone when there is nothing to cut.
std::vector<std::string> keywordSeparator(const std::string& text, const std::string& keyword);
/// Cuts at every occurrence of every keyword. The keywords are pieces too.
std::vector<std::string> keywordsSeparator(const std::string& text, const std::vector<std::string>& keywords);

}  // namespace kx
