#pragma once
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Sarn::UI::MainMenu {

/// An arrow that swings over zones of one width; the zone below it tells a factor. It rests while nobody is there.
class SwingMono : public Component {
public:
    std::vector<int> ratio;      // of each zone
    Ref<SceneObject> ratioRect;  // as wide as all zones
    Ref<SceneObject> Arrow;
    float ratioRate = 9;  // units in a sixtieth of a second; 0 stops it
    FIELDS(ratio, ratioRect, Arrow, ratioRate)

    int GetRatio() const {
        if (ratio.empty()) return 1;
        const float zone = (x / Width() + 0.5f) * static_cast<float>(ratio.size());
        return ratio[static_cast<size_t>(std::clamp(static_cast<int>(zone), 0, static_cast<int>(ratio.size()) - 1))];
    }
    void Stop() { ratioRate = 0; }
    void Swing() { ratioRate = curRate; }

    void OnCreated() override {
        curRate = ratioRate;
        x = -Width() / 2;
    }
    void OnUpdate() override {
        const float most = Width() / 2;
        x += ratioRate * Clock::I().unscaledDelta * 60 * Input::Pace(30);
        if (std::abs(x) >= most) ratioRate = x > 0 ? -std::abs(ratioRate) : std::abs(ratioRate);
        x = std::clamp(x, -most, most);
        if (Arrow) Arrow->SetAnchoredPosition({x, Arrow->AnchoredPosition().y});
    }

private:
    float Width() const { return ratioRect ? std::max(ratioRect->Size().x, 1.f) : 1; }
    float curRate = 0, x = 0;
};

}  // namespace Proj_Sarn::UI::MainMenu
