#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace GameFramework {

/// A moment on the wall clock, as calendars and clocks show it, without a time zone. The difference of two is what the
/// clocks show, also across a change to summer time.
class DateTime {
public:
    DateTime() = default;
    explicit constexpr DateTime(int64_t milliseconds) : ms(milliseconds) {}
    /// A day outside its month carries over: (2024, 1, 32) is the first of February.
    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    /// On the device's clock and in its zone.
    static DateTime Now();
    static DateTime Today() { return Now().Date(); }
    static DateTime UtcNow();
    static constexpr DateTime Min() { return DateTime(INT64_MIN / 2); }

    int Year() const;
    int Month() const;  // 1 to 12
    int Day() const;    // 1 to 31
    int Hour() const;
    int Minute() const;
    int Second() const;
    int Millisecond() const;
    int DayOfWeek() const;  // 0 is Sunday
    /// At 00:00 of the same day.
    DateTime Date() const;

    constexpr DateTime AddMilliseconds(int64_t more) const { return DateTime(ms + more); }
    DateTime AddSeconds(double more) const;
    DateTime AddMinutes(double more) const { return AddSeconds(more * 60); }
    DateTime AddHours(double more) const { return AddSeconds(more * 3600); }
    DateTime AddDays(double more) const { return AddSeconds(more * 86400); }

    /// Milliseconds since 1970-01-01 00:00 on the same clock.
    constexpr int64_t Ms() const { return ms; }
    /// Milliseconds from `earlier` to this one.
    constexpr int64_t Since(DateTime earlier) const { return ms - earlier.ms; }
    /// "yyyy-MM-dd HH:mm:ss:fff", also in parts; single letters ("M", "d", "H") print without a leading zero, "MMMM"
    /// and "dddd" the English names.
    std::string Text(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;

    constexpr auto operator<=>(const DateTime&) const = default;

private:
    int64_t ms = 0;
};

}  // namespace GameFramework
