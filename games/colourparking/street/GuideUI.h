#pragma once
#include "framework/ui/UI.h"

namespace Proj_Pelk::UI::MainMenu {

/// A finger that points at a car. Always open; it takes no taps. Argument: whether it begins to point at once.
class GuideUI : public BaseUI {
public:
    GuideUI() : BaseUI(EUINode::UIMain) {}
    void Awake() override { HideFinger(); }
    void OpenLater() override;

    /// `next` runs after the car was tapped, for beginners.
    void ShowGuide(Vec3 carPosition, const std::string& textKey, std::function<void()> next);
    void HideFinger();
    void StopGuide();

private:
    void OnUpdateGuide();
    Outlet<SceneObject> fingerRect{this, "guideFingerRect"};
    std::function<void()> guideCallback;
};

}  // namespace Proj_Pelk::UI::MainMenu
