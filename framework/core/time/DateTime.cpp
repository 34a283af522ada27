#include "framework/core/time/DateTime.h"

#include <ctime>

#include "engine/base/Base.h"

namespace GameFramework {

namespace {

using namespace std::chrono;
constexpr int64_t msPerDay = 86400000;

local_days DayOf(int64_t ms) { return floor<days>(local_time<milliseconds>(milliseconds(ms))); }
year_month_day DateOf(int64_t ms) { return year_month_day(DayOf(ms)); }
int64_t InDay(int64_t ms) { return ms - DayOf(ms).time_since_epoch().count() * msPerDay; }

constexpr const char* monthNames[] = {"January", "February", "March",     "April",   "May",      "June",
                                      "July",    "August",   "September", "October", "November", "December"};
constexpr const char* dayNames[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

std::string Padded(int64_t number, size_t width) {
    std::string text = std::to_string(number);
    return text.size() < width ? std::string(width - text.size(), '0') + text : text;
}

}  // namespace

DateTime DateTime::Of(int y, int m, int d, int hour, int minute, int second) {
    const int months = y * 12 + m - 1;
    const auto first = local_days(year(months / 12) / month(static_cast<unsigned>(months % 12 + 1)) / 1);
    const int64_t days = first.time_since_epoch().count() + d - 1;
    return DateTime(((days * 24 + hour) * 60 + minute) * 60000 + second * int64_t{1000});
}

DateTime DateTime::UtcNow() { return DateTime(Clock::I().UtcMs()); }

DateTime DateTime::Now() {
    const int64_t utc = Clock::I().UtcMs();
    const std::time_t seconds = utc / 1000;
    std::tm local{};
    localtime_r(&seconds, &local);
    return DateTime(utc + local.tm_gmtoff * int64_t{1000});
}

int DateTime::Year() const { return static_cast<int>(DateOf(ms).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(DateOf(ms).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(DateOf(ms).day())); }
int DateTime::Hour() const { return static_cast<int>(InDay(ms) / 3600000); }
int DateTime::Minute() const { return static_cast<int>(InDay(ms) / 60000 % 60); }
int DateTime::Second() const { return static_cast<int>(InDay(ms) / 1000 % 60); }
int DateTime::Millisecond() const { return static_cast<int>(InDay(ms) % 1000); }
int DateTime::DayOfWeek() const { return static_cast<int>(weekday(DayOf(ms)).c_encoding()); }
DateTime DateTime::Date() const { return DateTime(ms - InDay(ms)); }

DateTime DateTime::AddSeconds(double more) const { return DateTime(ms + ToInt64(std::round(more * 1000))); }

std::string DateTime::Text(std::string_view pattern) const {
    std::string text;
    for (size_t i = 0; i < pattern.size();) {
        const char letter = pattern[i];
        const size_t count = std::min(pattern.find_first_not_of(letter, i), pattern.size()) - i;
        i += count;
        switch (letter) {
            case 'y': text += Padded(count == 2 ? Year() % 100 : Year(), count); break;
            case 'M': text += count == 4 ? monthNames[Month() - 1] : Padded(Month(), count); break;
            case 'd': text += count == 4 ? dayNames[DayOfWeek()] : Padded(Day(), count); break;
            case 'H': text += Padded(Hour(), count); break;
            case 'h': text += Padded((Hour() + 11) % 12 + 1, count); break;
            case 't': text += Hour() < 12 ? "AM" : "PM"; break;
            case 'm': text += Padded(Minute(), count); break;
            case 's': text += Padded(Second(), count); break;
            case 'f': text += Padded(Millisecond(), 3).substr(0, count); break;
            default: text.append(count, letter);
        }
    }
    return text;
}

}  // namespace GameFramework
