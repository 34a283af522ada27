#include "games/watersort/skins/HeadSkinUIControl.h"

#include "framework/data/AddClasses.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/skins/HeadSkinUI.h"
#include "games/watersort/skins/NewSkinUIControl.h"

namespace DrombPuzzle {

using UI::MainMenu::HeadSkinUI;

void HeadSkinUIControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<HeadSkinUIManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<HeadSkinUI>(registry);
}

void HeadSkinUIControl::OnInit() {
    headSkinUIManager.Find();
    cooldown.onSecond = cooldown.onEnd = [] {
        if (auto* screen = GameFramework::UIModule::I().GetLoaded<HeadSkinUI>()) screen->RefreshTimeCountShow();
    };
    cooldown.Resume();
}

bool HeadSkinUIControl::RandomUnlockOneSkinInHeadPage() {
    return NewSkinUIControl::I().Of(curUnlockSkinType).CheckRandomIsCanUnlockByCoin(NewSkinUIControl::ShowUnlocked);
}

void HeadSkinUIControl::StartVideoCooldown() {
    cooldown.Start(Settings().skinUIVideoBtnCD);
    cooldown.onSecond();
}

}  // namespace DrombPuzzle
