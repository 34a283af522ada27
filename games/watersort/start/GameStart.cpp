#include "games/watersort/start/GameStart.h"

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/MineGameLogicModule.h"
#include "games/watersort/controllers/LaterControls.h"
#include "games/watersort/controllers/NewSkinUIControl.h"
#include "games/watersort/controllers/SpecialGiftUIControl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/services/AdControl.h"
#include "games/watersort/data/services/OnlineRewardControl.h"
#include "games/watersort/data/services/RankControl.h"
#include "games/watersort/data/services/TaskControl.h"
#include "games/watersort/data/services/TitleControl.h"
#include "games/watersort/modes/GuideControl.h"
#include "games/watersort/modes/ModeControls.h"
#include "games/watersort/screens/level/ThreeRatioUIControl.h"
#include "games/watersort/start/Procedures.h"
#include "sdk/managers/ReportManager.h"

using namespace GameFramework;

namespace DrombPuzzle {

namespace {

template <class... Controls>
void Register() {
    auto* module = GameFrameEntry::GetModule<MineGameLogicModule>();
    (module->RegisterLogicCtr(Controls::I()), ...);
}

}  // namespace

void GameStart::InitPatchManager() { LoadingUIShow(); }

void GameStart::InitConfig(Resources::ResourcesInfo* config) {
    ConfigMgr::SetConfigABRes(config);
    ConfigMgr::Instance().Initialize();
    InitConfigOver();
}

void GameStart::MnieGameProjectSetting() {
    ZephSDK::ReportManager::useReportType = ZephSDK::UseReportType::ALL;
    Device::SetTargetFrameRate(60);
    Device::SetSleepAllowed(false);
    Input::SetMultiTouch(false);
}

void GameStart::RegisterProcedure() {
    using namespace Procedure;
    GameFrameEntry::GetModule<GameFramework::Procedure::ProcedureManager>()->Register(
        {New<ProcedurePreLoad>(), New<ProcedureStarGame>(), New<ProcedureExitGame>()});
}

void GameStart::RegisterLogicCtr() {
    const ProcessControl& process = ProcessControl::I();
    const CurProcessData& open = process.curProcessData;

    Register<WebRequestTool, NewSkinUIControl, LevelControl, RankControl, AdControl, GuideControl>();
    if (process.evdayRewardModel() == EvdayRewardModel::EvDayWheelReward) Register<WheelEvDayRewardControl>();
    if (process.evdayRewardModel() == EvdayRewardModel::EvDayCardReward) Register<EvDayRewardCtrl>();
    Register<NormalLevelControl>();
    if (open.isOpenDairlyModel) Register<DairlyLevelControl>();
    Register<OnlineALevelCtrl>();
    if (open.isOpenThreeRatioCtrl) Register<ThreeRatioUIControl>();
    if (open.isOpenNewYearActivity) Register<NewYearLevelControl>();
    if (open.isOpenValentineActivity) Register<ValentineLevelControl>();
    Register<SpecialGiftUIControl>();
    if (open.isOpenEndlessModel && EndlessLevelFactory::Instance().curEndlessType()) Register<EndlessLevelControl>();
    Register<TrophyLevelCtrl, EndgameLevelContrl, EveryChallLevelCrtl, H5GaneEntryControl, StickLevelControl,
             LipstickLevelControl, PlaxpuzzleLevelControl, OnlineRewardControl, TaskControl, HeadSkinUIControl,
             TitleControl, DiamondPlaxpuzzleControl>();
}

void GameStart::StartGame() {
    GameFrameEntry::GetModule<GameFramework::Procedure::ProcedureManager>()
        ->StartProcedure<Procedure::ProcedurePreLoad>();
}

}  // namespace DrombPuzzle
