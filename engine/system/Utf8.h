#pragma once

#include <string>

namespace engine {

// Texts are UTF-8: every character takes one to four bytes.

constexpr bool beginsCharacter(char byte) {
    return (byte & 0xC0) != 0x80;
}
int countCharacters(const std::string& text);
/// The whole text when it has fewer.
std::string firstCharacters(const std::string& text, int count);

}  // namespace engine
