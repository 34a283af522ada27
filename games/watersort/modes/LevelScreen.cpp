#include "games/watersort/modes/LevelScreen.h"

#include "framework/ui/UIModule.h"

namespace DrombPuzzle {

LevelScreen* LevelScreen::Shown() {
    auto* windows = GameFramework::GameFrameEntry::HaveModule<GameFramework::UIModule>();
    if (!windows) return nullptr;
    GameFramework::BaseUI* ofSticks = windows->GetUI("MainFun_StickModelUI");
    return dynamic_cast<LevelScreen*>(ofSticks ? ofSticks : windows->GetUI("MainFunUI"));
}

}  // namespace DrombPuzzle
