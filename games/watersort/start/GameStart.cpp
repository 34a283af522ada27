#include "games/watersort/start/GameStart.h"

#include "games/watersort/controllers/LaterControls.h"
#include "games/watersort/controllers/NewSkinUIControl.h"
#include "games/watersort/controllers/SpecialGiftUIControl.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/services/AdControl.h"
#include "games/watersort/data/services/OnlineRewardControl.h"
#include "games/watersort/data/services/RankControl.h"
#include "games/watersort/data/services/TaskControl.h"
#include "games/watersort/data/services/TitleControl.h"
#include "games/watersort/modes/GuideControl.h"
#include "games/watersort/modes/ModeControls.h"
#include "games/watersort/screens/level/ThreeRatioUIControl.h"

using namespace GameFramework;

namespace DrombPuzzle {

void GameStart::RegisterLogicCtr() {
    const ProcessControl& process = ProcessControl::I();
    const CurProcessData& open = process.curProcessData;

    RegisterControls<WebRequestTool, NewSkinUIControl, LevelControl, RankControl, AdControl, GuideControl>();
    if (process.evdayRewardModel() == EvdayRewardModel::EvDayWheelReward) RegisterControls<WheelEvDayRewardControl>();
    if (process.evdayRewardModel() == EvdayRewardModel::EvDayCardReward) RegisterControls<EvDayRewardCtrl>();
    RegisterControls<NormalLevelControl>();
    if (open.isOpenDairlyModel) RegisterControls<DairlyLevelControl>();
    RegisterControls<OnlineALevelCtrl>();
    if (open.isOpenThreeRatioCtrl) RegisterControls<ThreeRatioUIControl>();
    if (open.isOpenNewYearActivity) RegisterControls<NewYearLevelControl>();
    if (open.isOpenValentineActivity) RegisterControls<ValentineLevelControl>();
    RegisterControls<SpecialGiftUIControl>();
    if (open.isOpenEndlessModel && EndlessLevelFactory::Instance().curEndlessType())
        RegisterControls<EndlessLevelControl>();
    RegisterControls<TrophyLevelCtrl, EndgameLevelContrl, EveryChallLevelCrtl, H5GaneEntryControl, StickLevelControl,
                     LipstickLevelControl, PlaxpuzzleLevelControl, OnlineRewardControl, TaskControl, HeadSkinUIControl,
                     TitleControl, DiamondPlaxpuzzleControl>();
}

}  // namespace DrombPuzzle
