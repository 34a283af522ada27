#pragma once

namespace ZephSDK {

/// Frames a second, computed anew after each interval of real time.
class FpsCounter {
public:
    FpsCounter() = default;
    explicit FpsCounter(float updateInterval);
    void Update(float elapseSeconds, float realElapseSeconds);
    float CurrentFps() const { return m_CurrentFps; }

private:
    float m_UpdateInterval = 0, m_CurrentFps = 0, m_Accumulator = 0, m_TimeLeft = 0;
    int m_Frames = 0;
};

}  // namespace ZephSDK
