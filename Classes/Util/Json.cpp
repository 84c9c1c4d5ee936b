#include "Classes/Util/Json.h"

#include "Classes/Util/Engine.h"
#include "engine/system/Log.h"

namespace kx::JSON {

rapidjson::Document parse(const std::string& text, const std::string& source) {
    rapidjson::Document document;
    // Depth comes from outside too: a recursive parser would run out of stack.
    document.Parse<rapidjson::kParseIterativeFlag>(text.data(), text.size());
    if (document.HasParseError()) logLine(source + ": " + rapidjson::GetParseError_En(document.GetParseError()));
    return document;
}

const Value* find(const Value& value, const std::string& name) {
    if (!value.IsObject()) return nullptr;
    const auto member = value.FindMember(Value(rapidjson::StringRef(name.data(), name.size())));
    return member < value.MemberEnd() ? &member->value : nullptr;
}

std::span<const Value> elements(const Value& value, const std::string& name) {
    const Value* array = find(value, name);
    if (!array || !array->IsArray()) return {};
    return {array->Begin(), array->Size()};
}

std::span<const Value::Member> members(const Value& value) {
    if (!value.IsObject() || value.ObjectEmpty()) return {};
    return {&*value.MemberBegin(), value.MemberCount()};
}

bool getBool(const Value& value, const std::string& name, bool fallback) {
    const Value* member = find(value, name);
    return member && member->IsBool() ? member->GetBool() : fallback;
}

int getInt(const Value& value, const std::string& name, int fallback) {
    const Value* member = find(value, name);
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
