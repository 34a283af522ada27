#pragma once
#include "engine/base/Base.h"

namespace ZephSDK {

/// Counts play time in real seconds and hands it over in slices: every 30 seconds, and at each pause and stop. A frame
/// of more than a second, such as one after a stay in the background, doesn't count.
class Timer {
public:
    using StepHandler = std::function<void(int step, int total)>;  // whole seconds

    explicit Timer(StepHandler handler) : TriggerTimerStep(std::move(handler)) {}
    int TotalTime() const { return static_cast<int>(m_totalTime); }
    int StepTime() const { return static_cast<int>(m_StepTime); }

    /// Begins at 0, also on a running timer.
    void Start();
    /// Once a frame.
    void Update();
    /// Ends the slice. The fraction of its last second is lost to later slices; the total keeps it.
    void RunStep();
    void Pause();
    void Continue();
    void Stop();
    void Reset() { m_totalTime = m_StepTime = 0; }

private:
    StepHandler TriggerTimerStep;
    float m_totalTime = 0, m_StepTime = 0;
    bool m_IsStart = false, m_IsPause = false;
};

}  // namespace ZephSDK
