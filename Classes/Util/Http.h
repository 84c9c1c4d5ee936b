/*
 * Declares shorthands for sending a POST or GET request, whose outcome goes to the callback.
 */
#pragma once

#include <string>

#include "engine/system/Http.h"

namespace kx {

void sendHttpPostRequest(const std::string& url, const std::string& body, engine::HttpDone callback,
                         const std::string& key = {});
void sendHttpGetRequest(const std::string& url, engine::HttpDone callback);

}  // namespace kx
