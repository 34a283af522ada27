#include "games/watersort/web/EnterH5UnlockPopUI.h"

#include "framework/tools/CLog.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/web/H5GaneEntryControl.h"

namespace DrombPuzzle::UI::MainMenu {

void EnterH5UnlockPopUI::Unlock() {
    H5GaneEntryControl& web = H5GaneEntryControl::I();
    web.SetHavePopH5UnlockPopUI();
    web.isGuiding = true;
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", "H5活动上报——上报引导活动开始");
    AdControl::I().ReportActivityStart(ActivityLevelType::H5GameGuidance, 0, 0);
}

void EnterH5UnlockPopUI::Refresh() {
    if (Sprite* picture = H5GaneEntryControl::I().sp__h5GameUnlockImg.Get()) imgH5UnlockImg->SetSprite(picture);
}

void EnterH5UnlockPopUI::RegisterClickEvents() {
    ModeUnlockPopUI::RegisterClickEvents();
    AddClick(btnOK, [] { H5GaneEntryControl::I().EnterH5GameCenterEntry(); });
}

}  // namespace DrombPuzzle::UI::MainMenu
