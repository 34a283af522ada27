#pragma once
#include "framework/core/time/TimeModule.h"

namespace GameFramework {

enum class TimeType : int { SecTimeCount, MillTimeCount, EverySec };

/// One timer for one purpose: it is started and stopped without looking whether it runs. It ends with its owner.
///
/// A countdown that has run out still counts as running, until `RemoveTimeCount`.
class NormalTimeHelper : public Object {
public:
    explicit NormalTimeHelper(TimeType type, int duration = -1) : type(type), duration(duration) {}
    ~NormalTimeHelper() override { RemoveTimeCount(); }

    /// Seconds or milliseconds, for the next start.
    void SetTimeV(int newDuration) { duration = newDuration; }
    /// Does nothing while the timer runs, or for a duration below 1.
    void AddTimeCount(TimeModule::CompleteHandler complete = {}, TimeModule::EveryHandle everySecond = {});
    void RemoveTimeCount();

    int timeId = -1;  // -1 while idle

private:
    TimeType type;
    int duration;
};

}  // namespace GameFramework
