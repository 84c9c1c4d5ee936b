#pragma once

#include <algorithm>
#include <memory>
#include <span>
#include <string>
#include <type_traits>

#include "engine/system/RapidJson.h"

namespace kx {

/// Reads values that come from outside: what is missing or of another type gives the fallback.
namespace JSON {

using Value = rapidjson::Value;

/// A text that is no JSON is logged under the name of its source, and gives a null value.
rapidjson::Document parse(const std::string& text, const std::string& source);

/// Null when the value is no object or has no such member.
const Value* find(const Value& value, const std::string& name);
/// Empty when there is no array of that name.
std::span<const Value> elements(const Value& value, const std::string& name);
/// Empty when the value is no object.
std::span<const Value::Member> members(const Value& value);

bool getBool(const Value& value, const std::string& name, bool fallback = false);
/// Only numbers written whole: 3.0 is none.
int getInt(const Value& value, const std::string& name, int fallback = 0);
/// Only numbers written with a fraction or an exponent: 5 is none. Peers write theirs accordingly.
double getDouble(const Value& value, const std::string& name, double fallback = 0);
std::string getStr(const Value& value, const std::string& name, const std::string& fallback = {});

}  // namespace JSON

/// Reads a record, one member a call: Fields(value)("nick", nick)("level", level, 1).flag("owned", owned);
class Fields {
 public:
    /// Missing members empty their fields, unless a fallback is given.
    explicit Fields(const rapidjson::Value& value) : Fields(value, false) {}
    /// Missing members leave their fields as they are.
    static Fields keep(const rapidjson::Value& value) { return {value, true}; }

    template <class T>
    Fields& operator()(const char* name, T& field) {
        return (*this)(name, field, keeps_ ? field : T());
    }
    template <class T>
    Fields& operator()(const char* name, T& field, const std::type_identity_t<T>& fallback) {
        field = read(name, fallback);
        return *this;
    }
    /// A yes or no, which may also be written as a number.
    Fields& flag(const char* name, bool& field) {
        const bool fallback = keeps_ && field;
        field = JSON::getBool(value_, name, JSON::getInt(value_, name, fallback) != 0);
        return *this;
    }

 private:
    Fields(const rapidjson::Value& value, bool keeps) : value_(value), keeps_(keeps) {}

    bool read(const char* name, bool fallback) const { return JSON::getBool(value_, name, fallback); }
    int read(const char* name, int fallback) const { return JSON::getInt(value_, name, fallback); }
    double read(const char* name, double fallback) const { return JSON::getDouble(value_, name, fallback); }
    std::string read(const char* name, const std::string& fallback) const {
        return JSON::getStr(value_, name, fallback);
    }

    const rapidjson::Value& value_;
    bool keeps_;
};

/// The record itself, whether its list holds it or a pointer to it.
template <class Item>
auto& recordOf(Item& item) {
    if constexpr (requires { *item; }) {
        return *item;
    } else {
        return item;
    }
}

/// The first record whose field has this value: findBy(heroes, &HeroInfo::heroId, 3). Null when there is none.
template <class List, class Record, class T>
auto findBy(List& list, T Record::*field, const std::type_identity_t<T>& key) -> decltype(&recordOf(*list.begin())) {
    for (auto& item : list) {
        if (recordOf(item).*field == key) return &recordOf(item);
    }
    return nullptr;
}

template <class List, class Record, class T>
void eraseFirstBy(List& list, T Record::*field, const std::type_identity_t<T>& key) {
    const auto found =
        std::find_if(list.begin(), list.end(), [&](const auto& item) { return recordOf(item).*field == key; });
    if (found != list.end()) list.erase(found);
}

}  // namespace kx
