#pragma once
#include "framework/ui/UI.h"

namespace Proj_Pelk::UI::MainMenu {

/// Covers the board while another one is built. Opened once, dark, and there for the rest of the game.
class SceneSwitchUI : public BaseUI {
public:
    SceneSwitchUI() : BaseUI(EUINode::UIMain) {}
    void Awake() override;
    void Dispose() override;

    void SetDark();
    /// Half a second each; `co_await` it. A fade that runs jumps to its end first.
    Tween DoSceneDark() { return Fade(1, "DoSceneDark:switchBg:"); }
    Tween DoSceneLight() { return Fade(0, "DoSceneLight:switchBg:"); }

    Outlet<Image> switchBg{this, "switchBg"};

private:
    Tween Fade(float alpha, const char* message);
    Tween fadeTween;
};

}  // namespace Proj_Pelk::UI::MainMenu
