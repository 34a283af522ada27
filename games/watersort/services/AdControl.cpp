#include "games/watersort/services/AdControl.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"

namespace DrombPuzzle {

using GameFramework::GameFrameEntry;

void AdControl::ReportLevelPause() {
    GameFrameEntry::PauseGame(true, true);
    if (CupCtrl* board = CupCtrl::TryGet()) board->itemControl.StopAllReceiveWaterAudio(true);
}

void AdControl::ReportLevelContinue(bool resumeSound) {
    if (!GameFrameEntry::IsPauseGame()) return;
    GameFrameEntry::PauseGame(false, true);
    if (CupCtrl* board = CupCtrl::TryGet(); board && resumeSound) board->itemControl.ContinueReceiveWaterAudio();
}

}  // namespace DrombPuzzle
