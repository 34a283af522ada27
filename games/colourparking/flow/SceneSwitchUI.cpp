#include "games/colourparking/flow/SceneSwitchUI.h"

#include "framework/tools/CLog.h"

namespace Proj_Pelk::UI::MainMenu {

void SceneSwitchUI::Awake() {
    if (AllArgs().Empty() || GetArg<bool>(0)) SetDark();
}

void SceneSwitchUI::SetDark() { switchBg->color.a = 1; }

Tween SceneSwitchUI::Fade(float alpha, const char* message) {
    CLog::LogByColor(0, 1, 0, 1, message);
    fadeTween.Complete();
    if (switchBg) fadeTween = FadeTo(switchBg.Object(), alpha, 0.5f).SetUnscaled();
    return fadeTween;
}

void SceneSwitchUI::Dispose() {
    fadeTween.Complete();
    BaseUI::Dispose();
}

}  // namespace Proj_Pelk::UI::MainMenu
