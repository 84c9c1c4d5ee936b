#pragma once

#include <ctime>
#include <string>

/// Times as accounts and replies hold them: "YYYY-MM-DD HH:MM:SS" in UTC, so that the later text is the greater one.
namespace server {

inline constexpr int kHour = 3600, kDay = 24 * kHour, kWeek = 7 * kDay;

/// Measurements let it run faster.
inline std::time_t (*theTime)(std::time_t*) = std::time;

std::string timeText(std::time_t time);
std::time_t timeOf(const std::string& text);

/// So many seconds from now.
inline std::string in(long seconds) {
    return timeText(theTime(nullptr) + seconds);
}
inline std::string now() {
    return in(0);
}
/// An empty time always has.
inline bool hasCome(const std::string& time) {
    return time <= now();
}

/// How many days or weeks have begun since some Monday, and when the running one ends.
inline long periodsOf(int seconds) {
    constexpr int kMonday = 4 * kDay;
    return (theTime(nullptr) - kMonday) / seconds;
}
inline std::string endOf(int seconds) {
    constexpr int kMonday = 4 * kDay;
    return timeText((periodsOf(seconds) + 1) * seconds + kMonday);
}

}  // namespace server
