/*
 * Reads ZIP archives with libzip. `unpack` opens the archive, goes through the entries by index
 * and hands each to `unpackEntry`, which makes a folder or has `unpackFile` copy the bytes out.
 * The result of an entry travels back up unchanged, and the first that isn't `Whole` ends the run.
 */
#include "engine/system/Archive.h"

#include <zip.h>

#include <filesystem>
#include <memory>

#include "engine/system/Files.h"
#include "engine/system/Log.h"

namespace engine {

namespace {

struct Close {
    // Discarding closes without writing anything back, which fits an archive opened read-only.
    void operator()(zip_t* archive) const { zip_discard(archive); }
    void operator()(zip_file_t* entry) const { zip_fclose(entry); }
};
using Archive = std::unique_ptr<zip_t, Close>;

Archive open(const std::string& path) {
    return Archive(zip_open(path.c_str(), ZIP_RDONLY, nullptr));
}

Unpacked unpackFile(zip_t* archive, zip_uint64_t index, const std::string& path) {
    const std::unique_ptr<zip_file_t, Close> entry(zip_fopen_index(archive, index, 0));
    if (!entry) return Unpacked::Broken;
    NewFile file(path);
    char bytes[8192];
    zip_int64_t count = 0;
    // The last read, which finds no more, also compares the checksum.
    while ((count = zip_fread(entry.get(), bytes, sizeof bytes)) > 0) {
        if (!file.write({bytes, static_cast<size_t>(count)})) break;
    }
    // A count above 0 here means that a write failed, below 0 that reading or the checksum did;
    // only 0 is the entry's end.
    if (count == 0 && file.keep()) return Unpacked::Whole;
    return file.isDiskFull() ? Unpacked::DiskFull : Unpacked::Broken;
}

Unpacked unpackEntry(zip_t* archive, zip_uint64_t index, const std::string& folder) {
    const char* name = zip_get_name(archive, index, 0);
    if (!name) return Unpacked::Broken;
    const std::string path = Files::pathIn(folder, name);
    if (path.empty()) {
        logLine(std::string("An archive's entry leads out of its folder: ") + name);
        // Counts as done, so that the rest of the archive is still unpacked.
        return Unpacked::Whole;
    }
    if (!path.ends_with('/')) return unpackFile(archive, index, path);
    std::error_code failed;
    std::filesystem::create_directories(path, failed);
    return failed ? Unpacked::Broken : Unpacked::Whole;
}

}  // namespace

int countEntries(const std::string& path) {
    const Archive archive = open(path);
    return archive ? static_cast<int>(zip_get_num_entries(archive.get(), 0)) : 0;
}

Unpacked unpack(const std::string& path, const std::string& folder, const std::function<bool()>& onEntry) {
    const Archive archive = open(path);
    if (!archive) return Unpacked::Broken;
    const auto count = static_cast<zip_uint64_t>(zip_get_num_entries(archive.get(), 0));
    for (zip_uint64_t index = 0; index < count; ++index) {
        const Unpacked result = unpackEntry(archive.get(), index, folder);
        // A no from `onEntry` also returns `Whole`, so the caller has to remember that it stopped
        // the run. After a fault it isn't asked.
        if (result != Unpacked::Whole || !onEntry()) return result;
    }
    return Unpacked::Whole;
}

}  // namespace engine
