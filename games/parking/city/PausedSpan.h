#pragma once
#include "framework/core/GameFrameEntry.h"
#include "framework/core/time/TimeModule.h"

namespace Proj_Tavik {

/// Seconds of the time module.
inline int64_t Now() { return GameFramework::GameFrameEntry::GetModule<GameFramework::TimeModule>()->GetNowTimeLong(); }

/// How long a pause lasted, told by "GamePause". After some videos only its end is told: that counts nothing.
class PausedSpan {
public:
    int64_t Take(const Args& args) {
        if (args[0].As<bool>()) {
            since = Now();
            return 0;
        }
        const auto begun = std::exchange(since, std::nullopt);
        return begun ? std::max<int64_t>(0, Now() - *begun) : 0;
    }

private:
    std::optional<int64_t> since;
};

}  // namespace Proj_Tavik
