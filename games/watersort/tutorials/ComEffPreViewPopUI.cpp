#include "games/watersort/tutorials/ComEffPreViewPopUI.h"

#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/skins/NewSkinUIControl.h"

namespace DrombPuzzle::UI::MainMenu {

ComEffPreViewPopUI::ComEffPreViewPopUI()
    : DemonstrationPopup(&SettingConfig::comEffPreViAnimDataID, GuideAnimType::ComEffPreView) {}

void ComEffPreViewPopUI::OpenLater() {
    NewSkinUIControl::I().comEffectSkinControl.previewedSkinId = GetArg<int>(0);
    DemonstrationPopup::OpenLater();
}

void ComEffPreViewPopUI::CloseBefore() {
    DemonstrationPopup::CloseBefore();
    NewSkinUIControl::I().comEffectSkinControl.previewedSkinId = 0;
}

}  // namespace DrombPuzzle::UI::MainMenu
