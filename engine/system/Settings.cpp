/*
 * Keeps values as text in a map and mirrors them to a JSON file. `open` replaces the map with what
 * the file holds, getters and setters work on the map alone, and `flush` writes it out whole if
 * something has changed. Numbers and flags are turned into text when set and parsed by `getDouble`
 * when read. One mutex guards the path, the map and the flag for changes, and the destructor
 * flushes a last time.
 */
#include "engine/system/Settings.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <limits>

#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include "engine/system/RapidJson.h"

namespace engine {

namespace {

using Values = std::map<std::string, std::string>;

/// Fills the values, or says what is wrong with the file.
std::string load(const std::string& path, Values& values) {
    std::ifstream file(path);
    if (!file || !std::filesystem::is_regular_file(path)) return "it cannot be read";
    const std::string text{std::istreambuf_iterator(file), {}};
    rapidjson::Document document;
    document.Parse(text.data(), text.size());
    if (document.HasParseError()) return rapidjson::GetParseError_En(document.GetParseError());
    if (!document.IsObject()) return "it holds no object";
    for (auto member = document.MemberBegin(); member < document.MemberEnd(); ++member) {
        const auto& [name, value] = *member;
        // Only text members are taken over. Others are missing from the map, and so from the next
        // file written.
        if (!value.IsString()) continue;
        // The lengths are passed along, so that a zero byte inside a text doesn't cut it off.
        values[{name.GetString(), name.GetStringLength()}] = {value.GetString(), value.GetStringLength()};
    }
    return {};
}

std::string asJson(const Values& values) {
    rapidjson::StringBuffer text;
    rapidjson::PrettyWriter writer(text);
    writer.StartObject();
    for (const auto& [key, value] : values) {
        writer.Key(key.data(), static_cast<rapidjson::SizeType>(key.size()));
        writer.String(value.data(), static_cast<rapidjson::SizeType>(value.size()));
    }
    writer.EndObject();
    return {text.GetString(), text.GetSize()};
}

}  // namespace

Settings& Settings::main() {
    static Settings instance;
    return instance;
}

Settings::~Settings() {
    flush();
}

void Settings::open(const std::string& path) {
    const std::lock_guard guard(lock_);
    path_ = path;
    values_.clear();
    changed_ = false;
    std::error_code failed;
    // No file is no fault: the settings just start out empty.
    if (!std::filesystem::exists(path, failed)) return;
    const std::string fault = load(path, values_);
    if (fault.empty()) return;
    // Left in its place, the broken file would be overwritten by the next `flush` that has
    // changes. The map is empty at this point, as `load` fills it only after its checks.
    const std::string aside = path + ".broken-" + std::to_string(std::time(nullptr));
    std::filesystem::rename(path, aside, failed);
    logLine(path + ": " + fault + (failed ? "" : "; set aside as " + aside));
}

double Settings::getDouble(const std::string& key, double fallback) const {
    // A missing key gives an empty text, which doesn't parse and so leads to the fallback.
    const std::string text = getText(key);
    double value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text has to be a finite number: "12px" and "inf" both give the fallback.
    return error == std::errc() && end == text.data() + text.size() && std::isfinite(value) ? value : fallback;
}

int Settings::getInt(const std::string& key, int fallback) const {
    using Limits = std::numeric_limits<int>;
    // Clamped before the cast, which is undefined for a double out of range: "1e10" gives
    // 2147483647. Fractions are cut off, so "2.9" gives 2.
    return static_cast<int>(std::clamp<double>(getDouble(key, fallback), Limits::min(), Limits::max()));
}

bool Settings::getBool(const std::string& key, bool fallback) const {
    return getDouble(key, fallback) != 0;
}

std::string Settings::getText(const std::string& key, const std::string& fallback) const {
    const std::lock_guard guard(lock_);
    const auto found = values_.find(key);
    return found == values_.end() ? fallback : found->second;
}

void Settings::set(const std::string& key, bool value) {
    set(key, static_cast<int>(value));
}

void Settings::set(const std::string& key, int value) {
    set(key, std::to_string(value));
}

void Settings::set(const std::string& key, double value) {
    // `to_chars` writes the shortest text that reads back as the same double, such as "0.1". That
    // takes at most 24 characters.
    char text[32];
    set(key, std::string(text, std::to_chars(text, std::end(text), value).ptr));
}

void Settings::set(const std::string& key, const std::string& value) {
    const std::lock_guard guard(lock_);
    const auto [stored, isNew] = values_.try_emplace(key, value);
    // Setting an equal value again leaves the flag alone, which spares the next `flush` a write.
    changed_ = changed_ || isNew || stored->second != value;
    stored->second = value;
}

void Settings::remove(const std::string& key) {
    const std::lock_guard guard(lock_);
    if (values_.erase(key) > 0) changed_ = true;
}

bool Settings::flush() {
    const std::lock_guard guard(lock_);
    if (path_.empty()) return false;
    // After a failure `changed_` stays set, so the next `flush` tries again. The lock is held
    // throughout, so that no change slips in between the writing and the clearing of the flag.
    if (changed_ && !Files::write(path_, asJson(values_), true)) {
        logLine(path_ + ": the settings could not be written");
        return false;
    }
    changed_ = false;
    return true;
}

}  // namespace engine
