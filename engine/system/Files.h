#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The files that ship with the program, and those that it writes.
class Files {
 public:
    static Files& main();

    /// Where the program may write: its player's own folder, with a slash at the end.
    const std::string& writablePath() const { return writable_; }
    void setWritablePath(std::string folder);

    /// Folders that names are looked up in, the first one first.
    void addSearchPath(std::string folder, bool inFront = false);
    void clearSearchPaths();
    /// The full path of a name, empty when no folder has it.
    std::string fullPath(const std::string& name);
    /// Forgets what earlier look-ups have found: files have come or gone.
    void purgeCache() { found_.clear(); }

    /// The bytes of a file by its full path or by its name in the search paths.
    std::optional<std::string> read(const std::string& name);
    /// Writes through a temporary name, so that a half-written file is never seen. Makes missing folders.
    /// A private file is for its owner's eyes only.
    bool write(const std::string& path, std::string_view bytes, bool isPrivate = false);

 private:
    std::string writable_;
    std::vector<std::string> searchPaths_;
    std::map<std::string, std::string> found_;
};

}  // namespace engine
