#include "games/watersort/services/AdjustToolMono.h"

#include "engine/input/PointerEvents.h"
#include "engine/scene/SceneObject.h"
#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/sticks/CupStickControl.h"

namespace DrombPuzzle {

bool AdjustToolMono::EventSystemIsNull() { return !Pointers::On(); }

void AdjustToolMono::DebugEventSystem() {
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", Format("EventSystem:{0}", Pointers::On()));
    const SceneObject* selected = Pointers::Selected();
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", "EventSystem:" + (selected ? selected->Name() : std::string("-")));
}

const AdjustToolMono::Spacing* AdjustToolMono::curCupOffsetSp() {
    const CupCtrl* board = CupCtrl::TryGet();
    return board ? &board->cupSizeAdpatSystem.curCupOffsetSp : nullptr;
}

const AdjustToolMono::Spacing* AdjustToolMono::curCupOffsetSp_Stick() {
    return CupStickControl::TryGet() ? &Settings().curCupOffsetSp : nullptr;
}

void BannerTest::OnFirstFrame() {
    const GameServices& services = GameServices::I();
    Owner()->SetAnchoredPosition({});
    Owner()->SetSize({services.UIScreenWidth(), services.bannerH});
}

}  // namespace DrombPuzzle
