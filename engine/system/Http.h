#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace engine {

class NewFile;

/// With a body it is a POST, else a GET.
struct HttpRequest {
    std::string url;
    std::optional<std::string> body;
    std::string type = "application/x-www-form-urlencoded";  // of the body
    /// Takes the answer in place of `HttpResponse::body`. Once nobody else holds it, the request ends.
    std::shared_ptr<NewFile> file = {};
    /// Names what is asked for. Sent again with the same key it is answered as before, and not done twice.
    std::string key = {};
    /// Only news end it, however long they take.
    bool isForNews = false;
};

/// Without a whole answer the status is 0 and the body empty.
struct HttpResponse {
    int status = 0;
    std::string body;
};
using HttpDone = std::function<void(const HttpResponse&)>;

/// Sends over HTTP or HTTPS, side by side with other requests. Calls `done` exactly once, on the main thread in a later
/// tick. Bodies carry account keys: nothing of them is ever logged.
void sendHttp(HttpRequest request, HttpDone done);
/// Whether an answer is still on its way to the main thread.
bool isAwaitingHttp();
/// Whether any request is for news.
bool isAwaitingNews();

}  // namespace engine
