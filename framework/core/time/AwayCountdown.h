#pragma once
#include <algorithm>
#include <cstdint>
#include <utility>

namespace GameFramework {

/// A countdown that goes on while the app is closed or in the background. It works on two fields of the saved record:
/// the seconds that are left, and the moment of leaving in milliseconds (0: none).
///
///     AwayCountdown{data.curTimeDown, data.exitTimeSpan}.Leave(now);      // on "GamePause" true, and before each save
///     AwayCountdown{data.curTimeDown, data.exitTimeSpan}.Return(now);     // on "GamePause" false, and at the start
///
/// Each absence counts once. A clock that was set back takes nothing away and adds nothing.
struct AwayCountdown {
    int& seconds;
    int64_t& leftAt;

    void Leave(int64_t now) { leftAt = seconds > 0 ? now : 0; }
    /// True when the countdown has run out meanwhile.
    bool Return(int64_t now) {
        const int64_t left = std::exchange(leftAt, 0);
        if (left <= 0 || seconds <= 0) return false;
        const int64_t away = now > left ? (now - left) / 1000 : 0;
        seconds = static_cast<int>(std::max<int64_t>(0, seconds - away));
        return seconds == 0;
    }
};

}  // namespace GameFramework
