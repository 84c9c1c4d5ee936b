#pragma once

#include <map>
#include <mutex>
#include <string>

namespace engine {

/// The player's stored settings by key. Writes are seen at once and reach the file with `flush`.
/// The file holds account keys: it is the player's own, and no value of it is ever logged.
class Settings {
 public:
    static Settings& main();
    ~Settings();

    /// Reads the file; a broken one is set aside and logged.
    void open(const std::string& path);

    // A value set as one type can be read as another: true is 1, and any other number than 0 is true.
    bool getBool(const std::string& key, bool fallback = false) const;
    int getInt(const std::string& key, int fallback = 0) const;
    double getDouble(const std::string& key, double fallback = 0) const;
    std::string getText(const std::string& key, const std::string& fallback = {}) const;

    void set(const std::string& key, bool value);
    void set(const std::string& key, int value);
    void set(const std::string& key, double value);
    void set(const std::string& key, const std::string& value);
    void set(const std::string& key, const char* value) { set(key, std::string(value)); }
    void remove(const std::string& key);
    bool flush();

 private:
    mutable std::mutex lock_;
    std::string path_;
    std::map<std::string, std::string> values_;
    bool changed_ = false;
};

}  // namespace engine
