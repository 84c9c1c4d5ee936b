/*
 * Packs the arguments into one engine request and moves the callback along; the GET form fills in
 * neither body nor key.
 */
#include "Classes/Util/Http.h"

#include <utility>

namespace kx {

void sendHttpPostRequest(const std::string& url, const std::string& body, engine::HttpDone callback,
                         const std::string& key) {
    engine::sendHttp({.url = url, .body = body, .key = key}, std::move(callback));
}

void sendHttpGetRequest(const std::string& url, engine::HttpDone callback) {
    engine::sendHttp({url, {}}, std::move(callback));
}

}  // namespace kx
