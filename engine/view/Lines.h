#pragma once

#include <string>
#include <vector>

#include "engine/view/Text.h"

namespace engine {

/// The lines in which a text is drawn. Blanks where a line breaks are left out.
std::vector<std::string> linesOf(const std::string& text, const TextStyle& style);
/// Whether lines break only where they may: a word that is too long for its line goes on in the next one.
bool keepsWords(const std::string& text, const TextStyle& style);
/// How much the breaks of Chinese and Japanese lines disturb whoever reads: not at a pause, most inside a word.
int stumblesIn(const std::string& text, const TextStyle& style);

}  // namespace engine
