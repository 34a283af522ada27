#include "framework/core/time/TimeHelper.h"

#include "framework/core/time/TimeModule.h"
#include "framework/core/UpdateManager.h"

namespace GameFramework {

namespace {

std::string Two(int number) { return (number >= 0 && number < 10 ? "0" : "") + std::to_string(number); }
std::string Three(int number) { return (number >= 0 && number < 100 ? "0" : "") + Two(number); }

Routine RunLater(float seconds, std::function<void()> action) {
    co_await Seconds(seconds);
    action();
}

}  // namespace

int TimeHelper::ToTimestamp(DateTime time) { return static_cast<int>(time.Since(TimeModule::epochTime) / 1000); }
int64_t TimeHelper::ToTimestampLong(DateTime time) { return time.Since(TimeModule::epochTime); }
DateTime TimeHelper::ToDateTime(int seconds) { return ToDateTime(seconds * int64_t{1000}); }
DateTime TimeHelper::ToDateTime(int64_t milliseconds) { return TimeModule::epochTime.AddMilliseconds(milliseconds); }

std::string TimeHelper::ToDateTimeString(int seconds) { return ToDateTimeString(seconds * int64_t{1000}); }
std::string TimeHelper::ToDateTimeString(int64_t milliseconds) {
    return ToDateTime(milliseconds).Text("dddd, MMMM d, yyyy");
}
std::string TimeHelper::ToLongTimeString(int seconds) { return ToLongTimeString(seconds * int64_t{1000}); }
std::string TimeHelper::ToLongTimeString(int64_t milliseconds) {
    return ToDateTime(milliseconds).Text("dddd, MMMM d, yyyy h:mm:ss tt");
}

std::string TimeHelper::ToHHMMSS(int seconds) {
    return std::to_string(seconds / 3600) + ":" + Two(seconds % 3600 / 60) + ":" + Two(seconds % 60);
}

std::string TimeHelper::ToDDHHMMSS(int seconds) {
    const auto [days, hours, minutes, rest] = ToDDHHMMSSByArray(seconds);
    const std::string hoursAndMinutes = Two(hours) + "h" + Two(minutes) + "m";
    return days > 0 ? std::to_string(days) + "d" + hoursAndMinutes : hoursAndMinutes + Two(rest) + "s";
}

std::array<int, 4> TimeHelper::ToDDHHMMSSByArray(int seconds) {
    return {seconds / 86400, seconds % 86400 / 3600, seconds % 3600 / 60, seconds % 60};
}

std::string TimeHelper::MSecondToString(int milliseconds) {
    const int seconds = milliseconds % 60000 / 1000;
    const std::string rest = "." + Three(milliseconds % 1000);
    return milliseconds < 60000 ? std::to_string(seconds) + rest
                                : std::to_string(milliseconds / 60000) + ":" + Two(seconds) + rest;
}

std::string TimeHelper::ToMMSS(const std::vector<int>& minutesAndSeconds) {
    return minutesAndSeconds.size() < 2 ? "" : Two(minutesAndSeconds[0]) + ":" + Two(minutesAndSeconds[1]);
}

std::string TimeHelper::ToSDKNotificationData(float days, float hours, float minutes, float seconds) {
    const auto part = [](float amount, double unit) { return amount >= 0 ? amount * unit : 0; };
    return ToSDKNotificationformat(
        DateTime::Now().AddSeconds(part(days, 86400) + part(hours, 3600) + part(minutes, 60) + part(seconds, 1)));
}

std::string TimeHelper::ToSDKNotificationFixedData(int dayOffset, int hour, int minute, int second) {
    const int64_t inDay = (std::clamp(hour, 0, 23) * 60 + std::clamp(minute, 0, 59)) * 60 + std::clamp(second, 0, 59);
    return ToSDKNotificationformat(DateTime::Today().AddDays(std::max(dayOffset, 0)).AddMilliseconds(inDay * 1000));
}

void TimeHelper::Delay(float seconds, std::function<void()> action) {
    UpdateManager::Instance().scope.Start(RunLater(seconds, std::move(action)));
}

}  // namespace GameFramework
