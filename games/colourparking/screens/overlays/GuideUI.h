#pragma once
#include "framework/ui/UI.h"

namespace Proj_Pelk::UI::MainMenu {

/// A finger that points at a car. Always open; it takes no taps.
class GuideUI : public BaseUI {
public:
    GuideUI() : BaseUI(EUINode::UIMain) {}
    void Awake() override;
    void Dispose() override;

    /// `next` runs after the car was tapped, for beginners.
    void ShowGuide(Vec3 carPosition, const std::string& textKey, std::function<void()> next);
    void HideFinger();
    void StopGuide();

    Outlet<SceneObject> finger{this, "finger"};
    Outlet<Text> texGuide{this, "texGuide"};

private:
    void OnUpdateGuide();
    std::function<void()> next;
};

}  // namespace Proj_Pelk::UI::MainMenu
