#pragma once

#include <initializer_list>
#include <map>
#include <string>
#include <vector>

namespace RV {

/// A table text with places such as "{ATK}", and what stands in them.
struct Description {
    std::string text;
    std::map<std::string, std::string> values;

    std::string plain() const;

    struct Piece {
        std::string text;
        bool isValue = false;
        bool operator==(const Piece&) const = default;
    };
    /// The same text in pieces, so that the values can be coloured.
    std::vector<Piece> pieces() const;
};

/// A parameter as players read it: below 1 it is a fraction, shown as a percentage.
std::string shownParam(float param);
std::string shownAsPercent(float fraction);

/// The text of a code that counts from 1; empty for any other code.
std::string codeText(const std::string& table, std::initializer_list<const char*> keys, int code);

}  // namespace RV
