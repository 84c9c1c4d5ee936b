/*
 * Turns moments into the UTC text of accounts and replies and back, whatever the machine's own
 * time zone is.
 */
#include "host/server/Time.h"

namespace server {

std::string timeText(std::time_t time) {
    std::tm parts{};
    gmtime_r(&time, &parts);
    char text[32];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &parts)};
}

std::time_t timeOf(const std::string& text) {
    std::tm parts{};
    strptime(text.c_str(), "%Y-%m-%d %H:%M:%S", &parts);
    return timegm(&parts);
}

}  // namespace server
