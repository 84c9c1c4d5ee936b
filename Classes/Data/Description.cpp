/*
 * Turns table texts, numeric parameters and codes into what players read, with values either
 * merged into one string or kept as marked pieces.
 */
#include "Classes/Data/Description.h"

#include <cmath>

#include "Classes/Util/Engine.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"

namespace RV {

std::string Description::plain() const {
    return formatKwargs(text, values);
}

std::vector<Description::Piece> Description::pieces() const {
    std::vector<std::string> places;
    for (const auto& [place, value] : values) places.push_back(place);

    std::vector<Piece> pieces;
    // The text is cut at the keys of values. A piece equal to a key gives way to its value, and
    // empty pieces are dropped.
    for (const std::string& piece : keywordsSeparator(text, places)) {
        const auto value = values.find(piece);
        if (value != values.end()) {
            pieces.push_back({value->second, true});
        } else if (!piece.empty()) {
            pieces.push_back({piece, false});
        }
    }
    return pieces;
}

std::string shownParam(float param) {
    // 0.25 gives "25", without a percent sign; 1 gives "1" and 2.7 gives "2", as the fraction is
    // cut off.
    return param < 1 ? shownAsPercent(param) : std::to_string(static_cast<int>(param));
}

std::string shownAsPercent(float fraction) {
    // 0.53 is a little less than that in a float, and would show as 52.
    return std::to_string(static_cast<int>(fraction * 100 + std::copysign(0.001f, fraction)));
}

std::string codeText(const std::string& table, std::initializer_list<const char*> keys, int code) {
    // Code 1 is the first key, hence the shift by one below.
    if (code < 1 || code > static_cast<int>(keys.size())) return {};
    return localText(table, keys.begin()[code - 1]);
}

}  // namespace RV
