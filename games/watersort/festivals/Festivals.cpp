#include "games/watersort/festivals/Festivals.h"

#include "framework/data/AddClasses.h"
#include "framework/data/DataManagerPool.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/festivals/FestivalUI.h"

namespace DrombPuzzle {

using GameFramework::DataManagerPool;
using namespace UI::MainMenu;

void NewYearLevelControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<NewYearLevelManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<NewYearNoticeUI, NewYearActivityUI, NewYearLvGameSucUI, SpecialFRewardItem>(registry);
}

void ValentineLevelControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<ValentineDayLevelManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<ValentineNoticeUI, ValentineActivityUI, ValentineGameSucUI>(registry);
}

void NewYearLevelControl::OnInit() {
    Start(LevelModelType::NewYearLevel, DataManagerPool::GetModel<NewYearLevelManager>().Get(),
          {.activityLevelType = ActivityLevelType::NewYearActivity,
           .noticeDate = Settings().NewYearNoticeShowT,
           .startDate = Settings().NewYearStartT,
           .endDate = Settings().NewYearEndT,
           .loadRewardList = Settings().NewYearLoadRewards,
           .skinIds = Settings().NewYearSkinRewards,
           .levelReportIndexs = Settings().NewYearlLevelIndexs,
           .cupLevelName = "NewYearActi_ChallN01",
           .bgLevelName = "NewYearActi_ChallN02",
           .firstRow = 1,
           .activityUIType = PopUIType::NewYearActivityUI,
           .noticeUIType = PopUIType::NewYearNoticeUI});
}

void ValentineLevelControl::OnInit() {
    Start(LevelModelType::ValentineLevel, DataManagerPool::GetModel<ValentineDayLevelManager>().Get(),
          {.activityLevelType = ActivityLevelType::ValentineActivity,
           .showLevel = Settings().ValentineShowLevel,
           .noticeDate = Settings().ValentineNoticeShowT,
           .startDate = Settings().ValentineStartT,
           .endDate = Settings().ValentineEndT,
           .loadRewardList = Settings().ValentineLoadRewards,
           .skinIds = Settings().ValentineSkinRewards,
           .levelReportIndexs = Settings().ValentineLevelIndexs,
           .cupLevelName = "ValentineActi_ChallN01",
           .bgLevelName = "ValentineActi_ChallN02",
           .firstRow = 3,
           .activityUIType = PopUIType::ValentineActivityUI,
           .noticeUIType = PopUIType::ValentineNoticeUI});
}

}  // namespace DrombPuzzle
