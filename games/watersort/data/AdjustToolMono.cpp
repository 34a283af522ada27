#include "games/watersort/data/AdjustToolMono.h"

#include "engine/input/PointerEvents.h"
#include "engine/scene/SceneObject.h"
#include "framework/tools/CLog.h"
#include "games/watersort/data/GameServices.h"

namespace DrombPuzzle {

bool AdjustToolMono::EventSystemIsNull() { return !Pointers::On(); }

void AdjustToolMono::DebugEventSystem() {
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", Format("EventSystem:{0}", Pointers::On()));
    const SceneObject* selected = Pointers::Selected();
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", "EventSystem:" + (selected ? selected->Name() : std::string("-")));
}

void BannerTest::OnFirstFrame() {
    const GameServices& services = GameServices::I();
    Owner()->SetAnchoredPosition({});
    Owner()->SetSize({services.UIScreenWidth(), services.bannerH});
}

}  // namespace DrombPuzzle
