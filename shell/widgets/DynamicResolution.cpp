#include "shell/widgets/DynamicResolution.h"

#include "engine/device/Device.h"
#include "framework/tools/CLog.h"

int DynamicResolution::CurrentWidth() {
    return static_cast<int>(std::lround(Device::ScreenSize().x * Device::RenderScale()));
}

void DynamicResolution::OnFirstFrame() {
    const float width = Device::ScreenSize().x;
    for (size_t i = 0; i < widthSteps.size(); ++i)
        widthSteps[i] = static_cast<int>(width) - static_cast<int>(0.1f * width * static_cast<float>(i + 1));
    // A scene that comes later must not bring the resolution back up.
    if (CurrentWidth() > widthSteps[0]) Step("强制降低分辨率 目标分辨率为：", widthSteps[0]);
}

void DynamicResolution::Step(std::string_view message, int width) {
    const int nowWidth = CurrentWidth(),
              nowHeight = static_cast<int>(std::lround(Device::ScreenSize().y * Device::RenderScale()));
    if (nowWidth <= 0 || width <= 0) return;
    Device::SetRenderScale(static_cast<float>(width) / Device::ScreenSize().x);
    CLog::Log(
        Format("{0}{1} {2}  当前分辨率：{3} {4}", message, width, width * nowHeight / nowWidth, nowWidth, nowHeight));
}

void DynamicResolution::OnUpdate() {
    ++frameCount;
    elapsed += Clock::I().unscaledDelta;
    if (elapsed < showTime) return;
    const float rate = static_cast<float>(std::exchange(frameCount, 0)) / std::exchange(elapsed, 0.f);
    if (rate >= rateThreshold) return;
    lowRates.push_back(rate);
    if (lowRates.size() < 5) return;
    lowRates.erase(lowRates.begin(), lowRates.begin() + 3);
    for (const int width : widthSteps)
        if (width < CurrentWidth()) return Step("由于帧率太低，强制降低分辨率 目标分辨率为：", width);
}
