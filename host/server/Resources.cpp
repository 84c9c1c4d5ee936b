/*
 * Serves a folder's files over HTTP and answers which of them are newer than the version a client
 * holds. The folder is read again at each request for the list, so files that come while the
 * server runs show up in it.
 */
#include "host/server/Resources.h"

#include <httplib.h>
#include <sys/stat.h>

#include <filesystem>
#include <stdexcept>

#include "host/server/Call.h"

namespace server {

namespace fs = std::filesystem;

namespace {

/// A file's version is the time when it came into the folder, and the version of all is the newest of them.
Json listOf(const std::string& folder, int heldVersion) {
    Json list = Json::object();
    int newest = 0;
    for (const auto& file : fs::recursive_directory_iterator(folder)) {
        struct stat about {};
        if (!file.is_regular_file() || stat(file.path().c_str(), &about) != 0) continue;
        const int version = static_cast<int>(about.st_ctime);
        // Counted before the skip, so the version is right even when the list stays empty.
        newest = std::max(newest, version);
        if (version <= heldVersion) continue;
        const std::string name = fs::relative(file.path(), folder);
        list[name] = {{"f", name}, {"s", about.st_size}, {"v", version}};
    }
    return {{"version", newest}, {"list", list}};
}

}  // namespace

void mountResources(httplib::Server& http, const std::string& folder) {
    if (!folder.empty() && !http.set_mount_point("/res", folder)) {
        throw std::runtime_error("There is no folder " + folder);
    }
    http.Post("/resource/getList", [folder](const httplib::Request& request, httplib::Response& response) {
        // A missing or unreadable number becomes 0, as if the client had nothing yet. Without a
        // folder it gets its own version back and an empty list.
        const int held = std::atoi(request.get_param_value("res_version").c_str());
        const Json list = folder.empty() ? Json{{"version", held}, {"list", Json::object()}} : listOf(folder, held);
        response.set_content(list.dump(), "application/json");
    });
}

}  // namespace server
