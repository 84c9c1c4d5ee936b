#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

/// A folder of its own, gone with the test. Its path ends with a slash.
class TempFolder {
 public:
    TempFolder() {
        std::string name = std::filesystem::temp_directory_path() / "tessel-test-XXXXXX";
        path_ = std::string(mkdtemp(name.data())) + '/';
    }
    ~TempFolder() { std::filesystem::remove_all(path_); }
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    std::string operator+(const std::string& name) const { return path_ + name; }

 private:
    std::string path_;
};
