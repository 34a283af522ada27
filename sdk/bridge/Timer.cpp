#include "sdk/bridge/Timer.h"

#include "framework/tools/CLog.h"

namespace ZephSDK {

void Timer::Start() {
    Reset();
    m_IsPause = false;
    m_IsStart = true;
}

void Timer::Update() {
    const float frame = Clock::I().unscaledDelta;
    if (!m_IsStart || m_IsPause || frame > 1) return;
    m_StepTime += frame;
    m_totalTime += frame;
    if (m_StepTime >= 30) RunStep();
}

void Timer::RunStep() {
    const int step = StepTime();
    m_StepTime = 0;
    if (step == 0)
        CLog::Warning("上报：计时器步长为0，不触发回调");
    else if (TriggerTimerStep)
        TriggerTimerStep(step, TotalTime());
}

void Timer::Pause() {
    if (!m_IsStart) return;
    m_IsPause = true;
    RunStep();
}

void Timer::Continue() {
    if (m_IsStart) m_IsPause = false;
}

void Timer::Stop() {
    if (!m_IsStart) return;
    RunStep();
    m_IsPause = m_IsStart = false;
    m_totalTime = 0;
}

}  // namespace ZephSDK
