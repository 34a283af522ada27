#include "games/watersort/sticks/StickModelUnlockPopUI.h"

#include "engine/draw/Renderer.h"
#include "framework/tools/CLog.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/sticks/StickLevelControl.h"

namespace DrombPuzzle::UI::MainMenu {

void StickModelUnlockPopUI::Unlock() { StickLevelControl::I().SetIsAreadyUnlock(true); }

void StickModelUnlockPopUI::Refresh() { UtilityHelper::KeepAboveBanner(obj.Get()); }

void StickModelUnlockPopUI::OpenLater() {
    stars.PlayEffect(gameObject.Get(), SortingLayers::Find("UITip"), 15);
    ModeUnlockPopUI::OpenLater();
}

void StickModelUnlockPopUI::OnRead() {
    stars.CloseEffect();
    StickLevelControl& sticks = StickLevelControl::I();
    CLog::Log(Format("CloseBefore开始引导:{0}", sticks.IsComGuide()));
    sticks.isInGuiding = !sticks.IsComGuide();
}

}  // namespace DrombPuzzle::UI::MainMenu
