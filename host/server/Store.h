#pragma once

#include <cstdio>
#include <functional>
#include <memory>
#include <mutex>
#include <nlohmann/json.hpp>
#include <string>

namespace server {

/// A JSON document that is whole on disk at every moment.
class Store {
 public:
    using Json = nlohmann::json;

    /// Begins with the given document when there is no file yet. Throws when there is one that can't be read, or
    /// that another store has.
    Store(std::string path, Json beginning);

    /// Lets some work read or change the document, one after the other. The change is then on disk.
    /// When the work throws, or the disk fails, nothing has changed.
    void change(const std::function<void(Json& document)>& work);

 private:
    struct Close {
        void operator()(std::FILE* file) const { std::fclose(file); }
    };

    const std::string path_;
    std::unique_ptr<std::FILE, Close> mark_;  // locked as long as this store has the document
    std::mutex lock_;
    Json document_;
    std::string saved_;  // the same, as the file has it
};

}  // namespace server
