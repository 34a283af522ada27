#pragma once
#include "framework/ui/UI.h"

namespace Proj_Pelk::UI::MainMenu {

/// A finger that points at a car. Always open; it takes no taps. Argument: whether it begins to point at once.
class GuideUI : public BaseUI {
public:
    GuideUI() : BaseUI(EUINode::UIMain) {}
    void Awake() override { HideFinger(); }
    void OpenLater() override;

    /// `next` runs whenever a car was tapped, for beginners; also on their next board, where nobody points before.
    void ShowGuide(Vec3 carPosition, const std::string& textKey, std::function<void()> next);
    void HideFinger();

private:
    void OnUpdateGuide();
    Outlet<SceneObject> fingerRect{this, "guideFingerRect"};
    std::function<void()> guideCallback;
};

}  // namespace Proj_Pelk::UI::MainMenu
