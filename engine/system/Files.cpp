#include "engine/system/Files.h"

#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>

namespace engine {

namespace fs = std::filesystem;

namespace {

std::string fullFolder(const std::string& folder) {
    return (fs::current_path() / folder / "").lexically_normal();
}

/// Joining with a full path gives that path, so one test serves both kinds of names.
std::string findIn(const std::string& folder, const std::string& name) {
    const bool isPlain = !name.starts_with('/') && name.find("..") == std::string::npos;
    const std::string path = isPlain ? folder + name : (fs::path(folder) / name).lexically_normal().string();
    std::error_code ignored;
    return path.starts_with(folder) && fs::is_regular_file(path, ignored) ? path : std::string();
}

bool writeAndClose(int descriptor, std::string_view bytes) {
    std::FILE* file = fdopen(descriptor, "wb");
    const bool written = std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size() && std::fflush(file) == 0 &&
                         fsync(descriptor) == 0;
    return std::fclose(file) == 0 && written;
}

}  // namespace

Files& Files::main() {
    static Files instance;
    return instance;
}

void Files::setWritablePath(const std::string& folder) {
    writable_ = fullFolder(folder);
}

void Files::addSearchPath(const std::string& folder, bool inFront) {
    searchPaths_.insert(inFront ? searchPaths_.begin() : searchPaths_.end(), fullFolder(folder));
    ++changes_;
}

std::string Files::fullPath(const std::string& name) const {
    for (const std::string& folder : searchPaths_) {
        if (std::string path = findIn(folder, name); !path.empty()) return path;
    }
    const bool mayBeWritten = !writable_.empty() && name.starts_with('/');
    return mayBeWritten ? findIn(writable_, name) : std::string();
}

std::optional<std::string> Files::read(const std::string& name) const {
    const std::string path = fullPath(name);
    if (path.empty()) return {};
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return {};
    std::string bytes(static_cast<size_t>(file.tellg()), '\0');
    file.seekg(0).read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    return file ? std::optional(std::move(bytes)) : std::nullopt;
}

bool Files::write(const std::string& path, std::string_view bytes, bool isPrivate) {
    std::error_code failed;
    fs::create_directories(fs::path(path).parent_path(), failed);
    std::string temporary = path + ".XXXXXX";
    const int file = mkstemp(temporary.data());
    if (file < 0) return false;
    const bool permitted = fchmod(file, isPrivate ? 0600 : 0644) == 0;
    if (writeAndClose(file, bytes) && permitted && std::rename(temporary.c_str(), path.c_str()) == 0) {
        ++changes_;
        return true;
    }
    unlink(temporary.c_str());
    return false;
}

}  // namespace engine
