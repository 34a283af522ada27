#include "sdk/bridge/FpsCounter.h"

#include "framework/tools/CLog.h"

namespace ZephSDK {

FpsCounter::FpsCounter(float updateInterval) {
    if (updateInterval <= 0)
        CLog::Error("FpsCounter:Update interval is invalid.");
    else
        m_UpdateInterval = updateInterval;
}

void FpsCounter::Update(float, float realElapseSeconds) {
    ++m_Frames;
    m_Accumulator += realElapseSeconds;
    m_TimeLeft -= realElapseSeconds;
    if (m_TimeLeft > 0) return;
    m_CurrentFps = m_Accumulator > 0 ? m_Frames / m_Accumulator : 0;
    m_Frames = 0;
    m_Accumulator = 0;
    m_TimeLeft += m_UpdateInterval;
}

}  // namespace ZephSDK
