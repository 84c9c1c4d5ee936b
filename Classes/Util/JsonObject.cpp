#include "Classes/Util/JsonObject.h"

#include <charconv>

#include "Classes/Util/Json.h"

namespace kx::JSON {

void Object::write(const std::string& text) {
    rapidjson::StringBuffer buffer;
    rapidjson::Writer(buffer).String(text.data(), text.size());
    text_.append(buffer.GetString(), buffer.GetSize());
}

void Object::write(double number) {
    // Unlike printf this knows of no locale that has a comma in its numbers.
    char digits[400];
    const auto end = std::to_chars(digits, std::end(digits), number, std::chars_format::fixed, 6).ptr;
    text_.append(digits, end);
}

}  // namespace kx::JSON
