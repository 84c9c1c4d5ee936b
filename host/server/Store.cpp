/*
 * Keeps a JSON document in memory beside the text last saved. A change works on the document,
 * writes its text if it differs, and goes back to the saved text when anything throws.
 */
#include "host/server/Store.h"

#include <sys/file.h>

#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <utility>

#include "engine/system/Files.h"

namespace server {

namespace {

/// Of documents that were being written when a server was killed.
void removeUnfinished(const std::filesystem::path& path) {
    for (const auto& file : std::filesystem::directory_iterator(path.parent_path())) {
        const std::string name = file.path().filename();
        if (name.starts_with(path.filename().string() + '.') && name.ends_with(engine::NewFile::kUnfinished))
            std::filesystem::remove(file.path());
    }
}

}  // namespace

Store::Store(std::string path, Json beginning) : path_(std::move(path)), document_(std::move(beginning)) {
    std::filesystem::create_directories(std::filesystem::absolute(path_).parent_path());
    // The lock lasts until the file is closed; "e" keeps programs started from here from
    // inheriting it.
    mark_.reset(std::fopen((path_ + ".lock").c_str(), "ae"));
    if (!mark_ || flock(fileno(mark_.get()), LOCK_EX | LOCK_NB) != 0) {
        throw std::runtime_error("The server can't have the accounts in " + path_ + ": does another game run?");
    }
    // Only after the lock, or it could remove what another store is writing.
    removeUnfinished(std::filesystem::absolute(path_));
    if (std::filesystem::exists(path_)) document_ = Json::parse(std::ifstream(path_), nullptr, false);
    if (!document_.is_object()) throw std::runtime_error("The server can't read its accounts in " + path_);
    // A new document counts as saved already, so its file appears with the first change that
    // alters the text.
    saved_ = document_.dump();
}

void Store::change(const std::function<void(Json&)>& work) {
    const std::lock_guard guard(lock_);
    try {
        work(document_);
        std::string text = document_.dump();
        if (text != saved_ && !engine::Files::write(path_, text, true)) {
            throw std::runtime_error("Could not write " + path_);
        }
        saved_ = std::move(text);
    } catch (...) {
        document_ = Json::parse(saved_);
        throw;
    }
}

}  // namespace server
