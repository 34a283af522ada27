#include "games/packing/start/Procedures.h"

#include "common/messages/DebugCostomControl.h"
#include "engine/assets/Asset.h"
#include "engine/input/PointerEvents.h"
#include "engine/text/Font.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/resources/ResLoadHelper.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/flow/MaskRayUI.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/AudioHelp.h"
#include "games/packing/ranking/RankControl.h"
#include "games/packing/screens/LoadingUI.h"
#include "games/packing/screens/MainUI.h"

using namespace GameFramework;
using namespace Proj_Sarn::UI::MainMenu;

namespace Proj_Sarn::Procedure {

namespace {

/// Those of names in the ranking, which no table of texts has: the first result would halt for them.
void PrepareLetters(Resources::ResourcesInfo* info) {
    if (const auto* letters = info ? info->mainObject<TextAsset>() : nullptr) Font::Prepare(letters->text);
}

}  // namespace

void ProcedurePreLoad::OnEnter(ProcedureOwner* fsm) {
    ProcedureBase::OnEnter(fsm);
    Log::Info("预加载完成");
    UIModule::I().Show<LoadingUI>();
    ChangeState<ProcedureStarGame>(fsm);
}

void ProcedureStarGame::EnterHome() {
    ConfigMgr::Instance().InitChanelData();
    Pointers::SetOn(false);  // until the first level stands
    GameFrameEntry::EnterHomeUI();
    RankControl::I().CheckOpenEvDayRankRefreshUI();
    ResLoadHelper::LoadAsset("Font/characters.txt", {this, &PrepareLetters});
    UIModule::I().Show<MaskRayUI>();
    Log::Info("显示主UI");
    const char* scene = ProcessControl::I().ABProcess_IsFridge() ? "Main" : "Hzp";
    ResLoadHelper::LoadScene(scene, {this, [this] { scope.Start(SceneLoaded()); }});
    if (!GlobalData::IsReleaseVersion())
        CommonGameModule::DebugCostomControl::AddNumberFunction(
            "跳到指定关卡", [](int level) { LevelControl::I().GMSkipLevel(level); });
}

Routine ProcedureStarGame::SceneLoaded() {
    UIModule::I().Show<MainUI>();
    if (!MoveControl::Instance()) {
        CLog::Error("场景中没有MoveControl");
        Pointers::SetOn(true);
        GameFrameEntry::BackToGameGameMenu();
        co_return;
    }
    AudioHelp::PlayMusic();
    LevelControl::I().StartGame();
}

void ProcedureStarGame::ChangeToExit() { ChangeState<ProcedureExitGame>(machine.Get()); }

}  // namespace Proj_Sarn::Procedure
