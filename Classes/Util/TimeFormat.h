#pragma once

#include <ctime>
#include <optional>
#include <string>

namespace kx {

/// A calendar time, as the device's clock or a text of the server gives it.
class TimeFormat : public std::tm {
 public:
    /// The current local time.
    TimeFormat();
    /// Reads YYYY-MM-DD HH:MM:SS. A date alone repeats its day as hour, minute and second.
    explicit TimeFormat(const std::string& text);

    /// Seconds from this time to now. A time of the server is measured on the server's clock.
    double getDiff(bool useServerTime) const;
    double getDiff(const TimeFormat& other) const;

    /// How far the server's local time lies behind UTC.
    static void setServerTime(double offsetMinutes) { serverOffset_ = offsetMinutes * 60; }

    static std::string now();
    /// Today as YYMMDD.
    static std::string date();

    // For times of the server.
    std::string getRemainTimeStr() const;
    std::string getElapseTimeStr() const;

 private:
    static std::optional<double> serverOffset_;
};

/// The text for so many seconds to go, or gone by. None are left of less than 0.
std::string remainText(long seconds);
std::string elapseText(long seconds);

}  // namespace kx
