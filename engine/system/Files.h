#pragma once

#include <atomic>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The files that ship with the program, and those that it writes.
/// Its folders are set at start-up; after that any thread may read.
class Files {
 public:
    static Files& main();

    /// Where the program may write: its player's own folder, with a slash at the end.
    const std::string& writablePath() const { return writable_; }
    void setWritablePath(const std::string& folder);

    /// Folders that names are looked up in, the first one first.
    void addSearchPath(const std::string& folder, bool inFront = false);
    void clearSearchPaths() {
        searchPaths_.clear();
        ++changes_;
    }

    /// The full path of a name, empty when no folder has it. A full path is found again if it lies in one of these
    /// folders or in the writable one. No name leads out of them.
    std::string fullPath(const std::string& name) const;

    /// The bytes of a file by its full path or by its name in the search paths.
    std::optional<std::string> read(const std::string& name) const;
    /// Writes through a temporary name, so that a half-written file is never seen. Makes missing folders.
    /// A private file is for its owner's eyes only.
    static bool write(const std::string& path, std::string_view bytes, bool isPrivate = false);

    /// Grows whenever a name may have come to mean another file. Whoever keeps what it has read compares it.
    static int changes() { return changes_; }

 private:
    static inline std::atomic<int> changes_ = 0;
    std::string writable_;
    std::vector<std::string> searchPaths_;
};

}  // namespace engine
