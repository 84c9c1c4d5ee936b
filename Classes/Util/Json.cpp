/*
 * Parses JSON text and reads members from it without trusting their presence or type. Text is
 * first measured for nesting, then parsed; the typed getters all go through find, so a missing
 * member, a null and a value that is no object end alike in the fallback. Pointers and spans
 * returned here point into the document, which has to outlive them.
 */
#include "Classes/Util/Json.h"

#include "Classes/Util/Engine.h"
#include "engine/system/Log.h"

namespace kx::JSON {

namespace {

constexpr int kMostLevels = 64;

/// Ends inside the first value that lies too deep: whoever copies or writes a document needs stack for each level.
size_t lengthToRead(const std::string& text) {
    // Brackets count only outside quotes, so a text such as "[[[" adds no level.
    int level = 0;
    bool isQuoted = false;
    for (size_t at = 0; at < text.size(); ++at) {
        const char c = text[at];
        if (c == '"') {
            isQuoted = !isQuoted;
        } else if (isQuoted) {
            // Skips the escaped character, so that \" does not end the string.
            if (c == '\\') ++at;
        } else if (c == '[' || c == '{') {
            // The 65th open bracket is the last character kept. Nothing closes it, so the parser
            // reports an error instead of descending further.
            if (++level > kMostLevels) return at + 1;
        } else if (c == ']' || c == '}') {
            --level;
        }
    }
    return text.size();
}

}  // namespace

rapidjson::Document parse(const std::string& text, const std::string& source) {
    rapidjson::Document document;
    document.Parse(text.data(), lengthToRead(text));
    if (document.HasParseError()) logLine(source + ": " + rapidjson::GetParseError_En(document.GetParseError()));
    return document;
}

const Value* find(const Value& value, const std::string& name) {
    if (!value.IsObject()) return nullptr;
    // The key refers to the characters of name without copying them, which is enough for the
    // length of the search.
    const auto member = value.FindMember(Value(rapidjson::StringRef(name.data(), name.size())));
    // Servers write null for what they leave out.
    return member < value.MemberEnd() && !member->value.IsNull() ? &member->value : nullptr;
}

std::span<const Value> elements(const Value& value, const std::string& name) {
    const Value* array = find(value, name);
    if (!array || !array->IsArray()) return {};
    return {array->Begin(), array->Size()};
}

std::span<const Value::Member> members(const Value& value) {
    // An empty object has no first member whose address could be taken below.
    if (!value.IsObject() || value.ObjectEmpty()) return {};
    return {&*value.MemberBegin(), value.MemberCount()};
}

bool getBool(const Value& value, const std::string& name, bool fallback) {
    const Value* member = find(value, name);
    return member && member->IsBool() ? member->GetBool() : fallback;
}

int getInt(const Value& value, const std::string& name, int fallback) {
    const Value* member = find(value, name);
    // A whole number beyond the range of int gives the fallback too, rather than a truncated
    // value.
    return member && member->IsInt() ? member->GetInt() : fallback;
}

double getDouble(const Value& value, const std::string& name, double fallback) {
    const Value* member = find(value, name);
    return member && member->IsDouble() ? member->GetDouble() : fallback;
}

std::string getStr(const Value& value, const std::string& name, const std::string& fallback) {
    const Value* member = find(value, name);
    return member && member->IsString() ? member->GetString() : fallback;
}

}  // namespace kx::JSON
