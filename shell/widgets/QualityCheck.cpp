#include "shell/widgets/QualityCheck.h"

#include "engine/device/Device.h"

namespace Proj_Nolt {

void QualityCheck::OnUpdate() {
    const float delta = Clock::I().delta;
    ++frameCount;
    elapsed += delta;
    if (elapsed >= measuringTime)
        measuredRate = static_cast<float>(std::exchange(frameCount, 0)) / std::exchange(elapsed, 0.f);

    slowTime = measuredRate < static_cast<float>(targetFrame) ? slowTime + delta : 0;
    if (slowTime <= static_cast<float>(lowFrameNormalTime)) return;
    slowTime = 0;
    if (Device::Quality() > 0) Device::SetQuality(Device::Quality() - 1);
}

}  // namespace Proj_Nolt
