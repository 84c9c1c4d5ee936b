/*
 * Checks how server times are read, compared with the device's clock and shown as text. The
 * device's time zone and the server's offset are both varied, because neither may change a
 * difference between two moments. The texts shown come from a language table that has to be loaded
 * first.
 */
#include <cstdlib>

#include "Classes/Util/TimeFormat.h"
#include "tests/Util/TableTest.h"

using namespace kx;

namespace {

/// Moves the device into another time zone.
struct Zone {
    explicit Zone(const char* name) {
        setenv("TZ", name, 1);
        // The C library takes over a changed TZ only with this call, and the destructor needs it
        // again to go back.
        tzset();
    }
    ~Zone() {
        unsetenv("TZ");
        tzset();
    }
};

// Builds the text a server would send, as UTC plus the given seconds, so the device's zone plays
// no part in it.
std::string serverText(double secondsFromUtc) {
    const std::time_t time = std::time(nullptr) + static_cast<std::time_t>(secondsFromUtc);
    char text[32];
    std::strftime(text, sizeof(text), "%Y-%m-%d %H:%M:%S", std::gmtime(&time));
    return text;
}

TEST(TimeFormat, ReadsServerTexts) {
    struct {
        const char* text;
        int year, month, day, hour, minute, second;
    } const cases[] = {
        {"2017-09-11 10:20:30", 2017, 9, 11, 10, 20, 30},
        {"2017-09-11", 2017, 9, 11, 11, 11, 11},
        {"2017-x-99999999999 1", 2017, 0, 0, 1, 1, 1},
        {"", 0, 0, 0, 0, 0, 0},
    };
    for (const auto& c : cases) {
        const TimeFormat t(c.text);
        EXPECT_THAT((std::array{t.tm_year + 1900, t.tm_mon + 1, t.tm_mday, t.tm_hour, t.tm_min, t.tm_sec}),
                    testing::ElementsAre(c.year, c.month, c.day, c.hour, c.minute, c.second))
            << c.text;
    }
    // The result is positive when the argument is later: a day less 30 seconds, 86400 - 30.
    EXPECT_EQ(TimeFormat("2017-09-11 10:20:30").getDiff(TimeFormat("2017-09-12 10:20:00")), 86370);
}

TEST(TimeFormat, ServerTimesAreRightInEveryZone) {
    // The last device is on summer time all year round but for one hour.
    for (const char* zone : {"UTC0", "KST-9", "PST8", "XST-1XDT,J1/0,J365/23"}) {
        const Zone device(zone);
        for (const double serverEast : {0.0, 540.0, -480.0}) {
            // The offset is in minutes with its sign turned round: a server 540 minutes east is
            // set as -540, and its clock text is 540 * 60 seconds ahead of UTC.
            TimeFormat::setServerTime(-serverEast);
            const TimeFormat minuteAgo(serverText(serverEast * 60 - 60));
            EXPECT_NEAR(minuteAgo.getDiff(true), 60, 1) << zone << ' ' << serverEast;
        }
        EXPECT_NEAR(TimeFormat().getDiff(false), 0, 1) << zone;
    }
}

TEST(TimeFormat, TodayHasSixDigits) {
    EXPECT_THAT(TimeFormat::date(), testing::MatchesRegex("[0-9]{6}"));
    EXPECT_THAT(TimeFormat::now(), testing::MatchesRegex("[A-Z][a-z]{2} [A-Z][a-z]{2} [ 0-9]{2} [0-9:]{8} [0-9]{4}"));
}

using TimeTextTest = TableTest;

TEST_F(TimeTextTest, ShowTheLargestUnits) {
    write("package/Common_Lang.json", R"(
        {"NAME": "TIMER_D_H_M", "KR": "%dd %dh %dm"}, {"NAME": "TIMER_H_M", "KR": "%dh %dm"},
        {"NAME": "TIMER_M_S", "KR": "%dm %ds"}, {"NAME": "TIMER_S", "KR": "%ds"},
        {"NAME": "TIMER_DAY_AGO", "KR": "%dd ago"}, {"NAME": "TIMER_HOUR_AGO", "KR": "%dh ago"},
        {"NAME": "TIMER_M_AGO", "KR": "%dm ago"}, {"NAME": "TIMER_SEC_AGO", "KR": "%ds ago"})");
    tables.loadFromFile("Common_Lang.json", "Common_Lang", "NAME");

    struct {
        long seconds;
        const char* remaining;
        const char* elapsed;
    } const cases[] = {
        {90061, "1d 1h 1m", "1d ago"}, {86400, "1d 0h 0m", "1d ago"}, {86399, "23h 59m", "23h ago"},
        {3599, "59m 59s", "59m ago"},  {61, "1m 1s", "1m ago"},       {59, "59s", "59s ago"},
        {-5, "0s", "0s ago"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(remainText(c.seconds), c.remaining);
        EXPECT_EQ(elapseText(c.seconds), c.elapsed);
    }

    // serverText adds its seconds to UTC, so the server's offset must be zero here.
    TimeFormat::setServerTime(0);
    // 2.6 days are 2 days and 14.4 hours. Only the start is compared, since the minutes may change
    // while the test runs.
    EXPECT_EQ(TimeFormat(serverText(2.6 * 86400)).getRemainTimeStr().substr(0, 5), "2d 14");
    EXPECT_EQ(TimeFormat(serverText(-2.5 * 86400)).getElapseTimeStr(), "2d ago");
    EXPECT_EQ(TimeFormat("").getRemainTimeStr(), "0s");
}

}  // namespace
