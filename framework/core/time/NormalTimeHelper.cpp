#include "framework/core/time/NormalTimeHelper.h"

#include "framework/core/GameFrameEntry.h"

namespace GameFramework {

void NormalTimeHelper::AddTimeCount(TimeModule::CompleteHandler complete, TimeModule::EveryHandle everySecond) {
    if (timeId != -1) return;
    if (type != TimeType::EverySec && duration < 1) return;
    TimeModule& timers = *GameFrameEntry::GetModule<TimeModule>();
    switch (type) {
        case TimeType::EverySec: timeId = timers.SetEverySecond(std::move(everySecond)); break;
        case TimeType::MillTimeCount:
            timeId = timers.SetCountDownByMillisecond(duration, std::move(complete), std::move(everySecond));
            break;
        case TimeType::SecTimeCount:
            timeId = timers.SetCountDown(duration, std::move(complete), std::move(everySecond));
            break;
    }
}

void NormalTimeHelper::RemoveTimeCount() {
    const int running = std::exchange(timeId, -1);
    if (running == -1) return;
    if (auto* timers = GameFrameEntry::HaveModule<TimeModule>()) timers->RemoveTime(running);
}

}  // namespace GameFramework
