/*
 * Passes web addresses and event names on to the host's hooks, and does nothing where a hook is
 * not set.
 */
#include "Classes/Util/Device.h"

#include "engine/system/Host.h"

namespace kx {

using engine::Host;

void openUrl(const std::string& url) {
    const bool isPage = url.starts_with("https://") || url.starts_with("http://");
    if (isPage && Host::main().openUrl) Host::main().openUrl(url);
}

void FireBase::sendEvent(const std::string& name) {
    if (Host::main().sendAnalytics) Host::main().sendAnalytics(name);
}

}  // namespace kx
