/*
 * Looks names up in a list of folders, and replaces files whole by way of a temporary neighbour. A
 * lookup takes each folder through `findIn` and `pathIn`, which turns down names that lead out of
 * it. Writing starts with the constructor of NewFile, goes on with `write` as often as needed and
 * ends with `keep`; without `keep` the destructor removes the temporary. One mutex guards the
 * lookups and changes of the folders, and a counter shared by the whole program grows when a name
 * may lead elsewhere.
 */
#include "engine/system/Files.h"

#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <utility>

namespace engine {

namespace fs = std::filesystem;

namespace {

// The empty last part gives the closing slash: in /app, "data/../res" becomes "/app/res/". Without
// the slash, the prefix test in `pathIn` would let "/app/resources" pass as part of "/app/res".
std::string fullFolder(const std::string& folder) {
    return (fs::current_path() / folder / "").lexically_normal();
}

std::string findIn(const std::string& folder, const std::string& name) {
    std::string path = Files::pathIn(folder, name);
    std::error_code ignored;
    return fs::is_regular_file(path, ignored) ? path : std::string();
}

}  // namespace

NewFile::NewFile(std::string path, bool isPrivate) : path_(std::move(path)), temporary_(path_ + ".XXXXXX") {
    std::error_code failed;
    fs::create_directories(fs::path(path_).parent_path(), failed);
    temporary_ += kUnfinished;
    // The X's stand before the suffix, so mkstemps has to be told its length, 5 here. The
    // temporary lies in the folder of the target, as a rename can't cross file systems.
    const int descriptor = mkstemps(temporary_.data(), static_cast<int>(std::string_view(kUnfinished).size()));
    if (descriptor < 0 && failed) errno = failed.value();  // why there is no folder
    if (!check(descriptor >= 0)) return;
    file_ = fdopen(descriptor, "wb");
    check(fchmod(descriptor, isPrivate ? 0600 : 0644) == 0);
}

NewFile::~NewFile() {
    // Null after `keep`, or when nothing could be opened: then there is no temporary to remove.
    if (!file_) return;
    std::fclose(file_);
    unlink(temporary_.c_str());
}

bool NewFile::write(std::string_view bytes) {
    if (hasFailed_ || !check(std::fwrite(bytes.data(), 1, bytes.size(), file_) == bytes.size())) return false;
    size_ += bytes.size();
    return true;
}

bool NewFile::keep() {
    // The bytes have to reach the disk before the rename. Otherwise a crash could leave the final
    // name on a file that is empty or cut short.
    if (hasFailed_ || !check(std::fflush(file_) == 0 && fsync(fileno(file_)) == 0) ||
        !check(std::rename(temporary_.c_str(), path_.c_str()) == 0)) {
        return false;
    }
    std::fclose(std::exchange(file_, nullptr));
    ++Files::changes_;
    return true;
}

bool NewFile::check(bool succeeded) {
    if (succeeded) return true;
    hasFailed_ = true;
    // This reads errno, so `check` has to follow the failed call directly.
    isDiskFull_ = errno == ENOSPC || errno == EDQUOT || errno == EFBIG;
    return false;
}

Files& Files::main() {
    static Files instance;
    return instance;
}

void Files::setWritablePath(const std::string& folder) {
    const std::lock_guard guard(folders_);
    // An empty folder stays empty, meaning none; `fullFolder` would turn it into the current
    // folder.
    writable_ = folder.empty() ? folder : fullFolder(folder);
}

void Files::addSearchPath(const std::string& folder, bool inFront) {
    const std::lock_guard guard(folders_);
    searchPaths_.insert(inFront ? searchPaths_.begin() : searchPaths_.end(), fullFolder(folder));
    ++changes_;
}

void Files::clearSearchPaths() {
    const std::lock_guard guard(folders_);
    searchPaths_.clear();
    ++changes_;
}

std::string Files::fullPath(const std::string& name) const {
    const std::lock_guard guard(folders_);
    for (const std::string& folder : searchPaths_) {
        if (std::string path = findIn(folder, name); !path.empty()) return path;
    }
    // Plain names are looked up in the search paths alone. Only a full path can reach the writable
    // folder.
    const bool mayBeWritten = !writable_.empty() && name.starts_with('/');
    return mayBeWritten ? findIn(writable_, name) : std::string();
}

std::optional<std::string> Files::read(const std::string& name) const {
    const std::string path = fullPath(name);
    if (path.empty()) return {};
    // Opened at its end, so that `tellg` gives the size.
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return {};
    std::string bytes(static_cast<size_t>(file.tellg()), '\0');
    file.seekg(0).read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    return file ? std::optional(std::move(bytes)) : std::nullopt;
}

std::string Files::pathIn(const std::string& folder, const std::string& name) {
    // Joining with a full path gives that path, so one test serves both kinds of names.
    const bool isPlain = !name.starts_with('/') && name.find("..") == std::string::npos;
    // For the folder "/app/res/", "a/../b.png" becomes "/app/res/b.png" and passes, while "../key"
    // becomes "/app/key" and gives an empty path.
    std::string path = isPlain ? folder + name : (fs::path(folder) / name).lexically_normal().string();
    return path.starts_with(folder) ? path : std::string();
}

bool Files::write(const std::string& path, std::string_view bytes, bool isPrivate) {
    NewFile file(path, isPrivate);
    return file.write(bytes) && file.keep();
}

}  // namespace engine
