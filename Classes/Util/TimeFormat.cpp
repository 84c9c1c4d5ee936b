/*
 * Keeps a calendar time in the fields of `std::tm` and turns its distance from now into a text of
 * time to go or gone by. Times of the server are measured with the offset from `setServerTime`;
 * until that is set they count as local time of the device.
 */
#include "Classes/Util/TimeFormat.h"

#include <algorithm>
#include <charconv>

#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"

namespace kx {

namespace {

// Takes a copy because `mktime` changes the fields that it is given.
std::time_t asLocal(std::tm time) {
    return std::mktime(&time);
}

std::time_t asUtc(std::tm time) {
    return timegm(&time);
}

std::string nowAs(const char* format) {
    const TimeFormat now;
    char text[64];
    return {text, std::strftime(text, sizeof(text), format, &now)};
}

/// Takes the number before a separator off the text; without one the text stays for the next number too.
int cutNumber(std::string& text, char separator) {
    const size_t end = text.find(separator);
    unsigned short number = 0;
    // Without digits, or with a number too large for the type, the 0 from above stays.
    std::from_chars(text.data(), text.data() + std::min(end, text.size()), number);
    if (end != std::string::npos) text.erase(0, end + 1);
    return number;
}

}  // namespace

std::optional<double> TimeFormat::serverOffset_;

TimeFormat::TimeFormat() {
    const std::time_t now = std::time(nullptr);
    localtime_r(&now, this);
}

// The current time comes first, so that fields which the text doesn't name have a value.
TimeFormat::TimeFormat(const std::string& text) : TimeFormat() {
    std::string rest = text;
    // `std::tm` counts years from 1900 and months from 0, so 2024-03 is stored as 124 and 2.
    tm_year = cutNumber(rest, '-') - 1900;
    tm_mon = cutNumber(rest, '-') - 1;
    tm_mday = cutNumber(rest, ' ');
    tm_hour = cutNumber(rest, ':');
    tm_min = cutNumber(rest, ':');
    tm_sec = cutNumber(rest, '\0');
    tm_wday = tm_yday = tm_isdst = 0;
}

double TimeFormat::getDiff(bool useServerTime) const {
    const std::time_t now = std::time(nullptr);
    if (!useServerTime || !serverOffset_) return std::difftime(now, asLocal(*this));
    // By way of UTC, since the device may be on summer time.
    return std::difftime(now, asUtc(*this)) - *serverOffset_;
}

double TimeFormat::getDiff(const TimeFormat& other) const {
    return std::difftime(asLocal(other), asLocal(*this));
}

std::string TimeFormat::now() {
    return nowAs("%a %b %e %H:%M:%S %Y");
}

std::string TimeFormat::date() {
    return nowAs("%y%m%d");
}

std::string TimeFormat::getRemainTimeStr() const {
    // `getDiff` is negative for a time still to come, hence the sign.
    return remainText(static_cast<long>(-getDiff(true)));
}

std::string TimeFormat::getElapseTimeStr() const {
    return elapseText(static_cast<long>(getDiff(true)));
}

std::string remainText(long seconds) {
    seconds = std::max(0L, seconds);
    // 93784 seconds are 1 day, 2 hours, 3 minutes and 4 seconds. The text has the largest units
    // only, here without the seconds.
    const int days = static_cast<int>(seconds / 86400), hours = seconds / 3600 % 24, minutes = seconds / 60 % 60;
    const int rest = seconds % 60;
    if (days > 0) return formatText(localText("Common_Lang", "TIMER_D_H_M"), {days, hours, minutes});
    if (hours > 0) return formatText(localText("Common_Lang", "TIMER_H_M"), {hours, minutes});
    if (minutes > 0) return formatText(localText("Common_Lang", "TIMER_M_S"), {minutes, rest});
    return formatText(localText("Common_Lang", "TIMER_S"), {rest});
}

std::string elapseText(long seconds) {
    seconds = std::max(0L, seconds);
    const auto ago = [](const char* key, long count) {
        return formatText(localText("Common_Lang", key), {static_cast<int>(count)});
    };
    // Whole units only, rounded down: 7199 seconds are 1 hour ago.
    if (seconds >= 86400) return ago("TIMER_DAY_AGO", seconds / 86400);
    if (seconds >= 3600) return ago("TIMER_HOUR_AGO", seconds / 3600);
    if (seconds >= 60) return ago("TIMER_M_AGO", seconds / 60);
    return ago("TIMER_SEC_AGO", seconds);
}

}  // namespace kx
