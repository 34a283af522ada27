#pragma once
#include "framework/ui/UI.h"

namespace Proj_Pelk::UI::MainMenu {

/// A finger that points at a car, and what is asked of the player. Always open, below all windows; it takes no taps.
/// Argument: whether it begins to point at once.
class GuideUI : public BaseUI {
public:
    GuideUI() : BaseUI(EUINode::UIMain) {}
    void Awake() override { HideFinger(); }
    void OpenLater() override;

    /// `next` runs whenever a car was tapped, for beginners; also on their next board, where nobody points before.
    void ShowGuide(Vec3 carPosition, const std::string& textKey, std::function<void()> next);
    void HideFinger();
    /// Words that stay, around that point of the board; none take them away.
    void Ask(const std::string& words, Vec3 place = {});

private:
    void OnUpdateGuide();
    Outlet<SceneObject> fingerRect{this, "guideFingerRect"};
    Outlet<SceneObject> request{this, "Request"};
    std::function<void()> guideCallback;
};

}  // namespace Proj_Pelk::UI::MainMenu
