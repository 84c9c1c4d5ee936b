#pragma once

#include <atomic>
#include <cstdio>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A file that takes its place once it is whole. Until then, and if it never is, whatever stood there stays.
class NewFile {
 public:
    /// Unfinished files that a crash has left behind end like this.
    static constexpr const char* kUnfinished = ".part";

    /// Makes missing folders. A private file is for its owner's eyes only.
    explicit NewFile(std::string path, bool isPrivate = false);
    ~NewFile();
    NewFile(const NewFile&) = delete;
    NewFile& operator=(const NewFile&) = delete;

    // Both do nothing after a failure.
    bool write(std::string_view bytes);
    bool keep();

    /// So far. Any thread may ask.
    size_t size() const { return size_; }
    /// Whether it can't be written, for whatever reason.
    bool hasFailed() const { return hasFailed_; }
    /// Whether that is for want of space.
    bool isDiskFull() const { return isDiskFull_; }

 private:
    bool check(bool succeeded);

    std::string path_, temporary_;
    std::FILE* file_ = nullptr;
    std::atomic<size_t> size_ = 0;
    std::atomic<bool> hasFailed_ = false, isDiskFull_ = false;
};

/// The files that ship with the program, and those that it writes.
/// Any thread may read; its folders are set on the main thread.
class Files {
 public:
    static Files& main();

    /// Where the program may write: its player's own folder, with a slash at the end. Empty for
    /// none.
    const std::string& writablePath() const { return writable_; }
    void setWritablePath(const std::string& folder);

    /// Folders that names are looked up in, the first one first.
    void addSearchPath(const std::string& folder, bool inFront = false);
    void clearSearchPaths();

    /// The full path of a name, empty when no folder has it. A full path is found again if it lies in one of these
    /// folders or in the writable one. No name leads out of them.
    std::string fullPath(const std::string& name) const;

    /// The full path of a name in a folder, which ends with a slash. Empty when the name leads out of it.
    static std::string pathIn(const std::string& folder, const std::string& name);

    /// The bytes of a file by its full path or by its name in the search paths.
    std::optional<std::string> read(const std::string& name) const;
    /// Writes a `NewFile` at once.
    static bool write(const std::string& path, std::string_view bytes, bool isPrivate = false);

    /// Grows whenever a name may have come to mean another file. Whoever keeps what it has read compares it.
    static int changes() { return changes_; }

 private:
    friend class NewFile;

    static inline std::atomic<int> changes_ = 0;
    mutable std::mutex folders_;
    std::string writable_;
    std::vector<std::string> searchPaths_;
};

}  // namespace engine
