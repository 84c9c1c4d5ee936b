/*
 * Takes file names apart into words and numbers, and matches paths against patterns. The
 * constructor cuts the path at its slashes and has split read the stem and the last folder; has
 * then looks through the resulting words. fits stands alone.
 */
#include "host/art/Name.h"

#include <algorithm>
#include <cctype>

namespace art {

namespace {

/// Splits a text into runs of letters and runs of digits.
void split(std::string_view text, std::vector<std::string>& words, std::vector<int>* numbers) {
    const auto isDigit = [](char c) { return std::isdigit(static_cast<unsigned char>(c)) != 0; };
    const auto isLetter = [](char c) { return std::isalpha(static_cast<unsigned char>(c)) != 0; };
    for (size_t i = 0; i < text.size();) {
        size_t end = i;
        if (isDigit(text[i])) {
            int value = 0;
            // Keeps the last five digits, so that long runs cannot overflow: 1234567 gives 34567.
            for (; end < text.size() && isDigit(text[end]); ++end) value = (value * 10 + (text[end] - '0')) % 100000;
            if (numbers) numbers->push_back(value);
        } else if (isLetter(text[i])) {
            std::string word;
            for (; end < text.size() && isLetter(text[end]); ++end) {
                word += static_cast<char>(std::tolower(static_cast<unsigned char>(text[end])));
            }
            words.push_back(std::move(word));
        } else {
            ++end;
        }
        i = end;
    }
}

std::vector<std::string> pathOf(std::string_view file) {
    // Begins with one empty part, so that back() is valid even for an empty name.
    std::vector<std::string> path{""};
    for (char c : file) {
        if (c == '/') {
            path.emplace_back();
        } else {
            path.back() += c;
        }
    }
    return path;
}

}  // namespace

Name::Name(std::string_view file) {
    const std::vector<std::string> path = pathOf(file);
    stem = path.back().substr(0, path.back().rfind('.'));
    split(stem, words, &numbers);
    if (path.size() < 2) return;
    folder = path[path.size() - 2];
    // The folder's digits are dropped, so number() counts only those of the file.
    split(folder, words, nullptr);
}

bool Name::has(std::string_view wanted) const {
    // Compares whole lower-case words in any order; an empty text is true.
    while (!wanted.empty()) {
        const size_t space = std::min(wanted.find(' '), wanted.size());
        if (std::find(words.begin(), words.end(), wanted.substr(0, space)) == words.end()) return false;
        wanted.remove_prefix(std::min(space + 1, wanted.size()));
    }
    return true;
}

bool fits(std::string_view row, std::string_view path) {
    if (row.empty()) return path.empty();
    // First lets the star stand for nothing; further down it takes one letter and stays. "a*c"
    // fits "abbc" once the star has taken both b.
    if (row[0] == '*' && fits(row.substr(1), path)) return true;
    if (path.empty() || (row[0] != '*' && row[0] != '#' && row[0] != path[0])) return false;
    return fits(row[0] == '*' ? row : row.substr(1), path.substr(1));
}

}  // namespace art
