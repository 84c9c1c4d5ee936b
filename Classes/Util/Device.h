#pragma once

#include <string>

// What the device does for the game, where it can.

namespace kx {

/// Shows a page of the web. Nothing else that an address could name is opened.
void openUrl(const std::string& url);

struct FireBase {
    static void sendEvent(const std::string& name);
};

}  // namespace kx
