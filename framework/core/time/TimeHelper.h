#pragma once
#include "framework/core/time/DateTime.h"

namespace GameFramework {

/// Timestamps in saved data, and texts for durations. Timestamps count from 1970-01-01 08:00 on the wall clock.
struct TimeHelper {
    static int ToTimestamp(DateTime time);          // seconds
    static int64_t ToTimestampLong(DateTime time);  // milliseconds
    static DateTime ToDateTime(int seconds);
    static DateTime ToDateTime(int64_t milliseconds);
    /// "Thursday, January 1, 1970"
    static std::string ToDateTimeString(int seconds);
    static std::string ToDateTimeString(int64_t milliseconds);
    /// "Thursday, January 1, 1970 8:00:00 AM"
    static std::string ToLongTimeString(int seconds);
    static std::string ToLongTimeString(int64_t milliseconds);

    static std::string ToHHMMSS(int seconds);    // "1:02:05", "25:00:00"
    static std::string ToDDHHMMSS(int seconds);  // "23h59m59s", from a day on "1d05h07m"
    /// Days, hours, minutes, seconds.
    static std::array<int, 4> ToDDHHMMSSByArray(int seconds);
    static std::string MSecondToString(int milliseconds);  // "5.023", from a minute on "1:05.023"
    /// Of [minutes, seconds]: "03:07"; empty when one is missing.
    static std::string ToMMSS(const std::vector<int>& minutesAndSeconds);

    /// Times of the phone's own notices, "yyyy-MM-dd HH:mm". Negative parts count as none.
    static std::string ToSDKNotificationData(float days, float hours, float minutes, float seconds);
    /// At that time of the day, `dayOffset` days from now; a time outside the day is moved to its nearest end.
    static std::string ToSDKNotificationFixedData(int dayOffset, int hour, int minute, int second);
    static std::string ToSDKNotificationformat(DateTime time) { return time.Text("yyyy-MM-dd HH:mm"); }

    /// Runs the action after that many seconds of scaled time, unless the game is left before.
    static void Delay(float seconds, std::function<void()> action);
};

}  // namespace GameFramework
