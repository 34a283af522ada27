#pragma once
#include "engine/scene/Component.h"

/// Draws with fewer pixels while the frame rate stays low: 90 % of the screen's width from the beginning, then 80
/// and 70.
class DynamicResolution : public Component {
public:
    float showTime = 1;  // seconds that are measured at a time
    FIELDS(showTime)
    void OnFirstFrame() override;
    void OnUpdate() override;

private:
    static int CurrentWidth();
    void Step(std::string_view message, int width);

    int frameCount = 0;
    float elapsed = 0;
    std::vector<float> lowRates;
    std::array<int, 3> widthSteps{};
    static constexpr int rateThreshold = 45;
};
