#include "games/parking/start/Procedures.h"

#include "common/activities/ActivityControl.h"
#include "common/game/LangFont.h"
#include "common/start/SharedModules.h"
#include "common/statistics/GameStatistics.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/games/GameStartEntry.h"
#include "framework/core/games/MineGameLogicModule.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/lang/LangModule.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/CLog.h"
#include "games/parking/city/GlobalRegisterControl.h"
#include "games/parking/data/Messages.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/race/RaceControl.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/start/DebugCommands.h"
#include "games/parking/travel/TravelControl.h"

using namespace GameFramework;

namespace Proj_Tavik::Procedure {

namespace {

using Statistics = CommonGameModule::GameStatisticsExpansion;

/// Conditions of activities and tasks ask for it by the size of the cars; all other counts are found by their ids.
void RegisterStatistics() {
    Statistics::RegisteredValueFunc(Stat::CarOutBySize, [](const Args& args) -> int64_t {
        if (!args.Empty()) return Statistics::EventCount(Stat::CarOutBySize, args[0].As<int>());
        Log::Error("参数为空");
        return 0;
    });
}

void Progress(float part) { MsgDispatcher::SendMessage(Msg::LoadingProgress, {part}); }

}  // namespace

void ProcedurePreLoad::OnEnter(ProcedureOwner* fsm) {
    ProcedureBase::OnEnter(fsm);
    GlobalData::UseGameCollectionNetVersion = false;
    CommonGameModule::ActivityExtend::RegisterCustomActivity<Activity::CircusActivity>(ActControl::Circus);
    CommonGameModule::ActivityExtend::RegisterCustomActivity<Activity::RoadCollectActivity>(ActControl::RoadTrip);
    Log::Info("GameStatisticsControl.I.OnInit");
    CommonGameModule::StartSharedModules(RegisterStatistics, [] {
        GameFrameEntry::GetModule<MineGameLogicModule>()->RegisterLogicCtr(ActControl::I());
        ActControl::I().OnInit();
    });
    Log::Info("预加载完成");
    CommonGameModule::LangFont::SetLangFont();
    ChangeState<ProcedureStarGame>(fsm);
}

void ProcedureStarGame::EnterHome() {
    CLog::Log(Format("当前语言:{0}", EnumName(LangModule::I().LangType())));
    CLog::Log(Format("当前是否是发布版本:{0}", GlobalData::IsReleaseVersion()));
    LevelControl& levels = Levels();
    if (levels.mlevelDatamanager->data.won) levels.NormalLevelComplete();  // the app was ended in front of the result
    Travel().ReturnGold();
    levels.InitStatChapter();
    scope.Start(Start());
    AddDebugCommands();
}

Routine ProcedureStarGame::Start() {
    GameFrameEntry::EnterHomeUI();
    for (const char* resident : {"GameShowSpriteUI", "SceneSwitchUI", "MessageBoxUI", "FlyGoldUI", "MaskViewUI"})
        UIModuleHelp::Open(resident);
    UIModuleHelp::Open("ActivityUI", {}, "Proj_Tavik.UI.ActivityMenu");
    PopUIManger::RegisterEvents();
    UserDataPrefs::SetInt("GoToTavik", 0);
    UserDataPrefs::SetString("LeaveTavikState", "");
    Levels().PreloadGameScene(scope.Guard([this] { OnGameSceneLoaded(); }));
    RaceControl::I().PlayMusic();
    co_return;
}

void ProcedureStarGame::OnGameSceneLoaded() {
    if (SceneObject* camera = Scenes::Find("Main Camera")) GlobalRegisterControl::tavikCamera = camera;
    if (SceneObject* light = Scenes::Find("Directional Light")) GlobalRegisterControl::tavikLight = light;
    Progress(0.45f);
    GlobalRegisterControl::Reset();
    ResLoadHelper::LoadScene("weskelGameScene", scope.Guard([this](Resources::ResourcesInfo*) { OnCityLoaded(); }),
                             true);
}

void ProcedureStarGame::OnCityLoaded() {
    GlobalRegisterControl::TakeCity();
    Progress(0.3f);
    Progress(0.15f);
    if (UIModuleHelp::Get("Tavik_LoadingUI")) return;  // it starts the first level when its bar is full
    MsgDispatcher::SendMessage(Msg::ResetLevelState);
    Levels().CurrentID = Levels().GetlevelID();
    Levels().StartLevel();
}

void ProcedureStarGame::ChangeToExit() { ChangeState<ProcedureExitGame>(machine.Get()); }

}  // namespace Proj_Tavik::Procedure
