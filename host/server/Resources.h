#pragma once

#include <string>

namespace httplib {
class Server;
}

namespace server {

/// Serves the files of a folder below /res, and the list of what a client doesn't have yet.
void mountResources(httplib::Server& http, const std::string& folder);

}  // namespace server
