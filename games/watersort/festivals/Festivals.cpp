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
    const SettingConfig& settings = ConfigMgr::Instance().settingConfig;
    Start(LevelModelType::NewYearLevel, DataManagerPool::GetModel<NewYearLevelManager>().Get(),
          {.activityLevelType = ActivityLevelType::NewYearActivity,
           .noticeDate = settings.NewYearNoticeShowT,
           .startDate = settings.NewYearStartT,
           .endDate = settings.NewYearEndT,
           .loadRewardList = settings.NewYearLoadRewards,
           .skinIds = settings.NewYearSkinRewards,
           .levelReportIndexs = settings.NewYearlLevelIndexs,
           .cupLevelName = "NewYearActi_ChallN01",
           .bgLevelName = "NewYearActi_ChallN02",
           .firstRow = 1,
           .activityUIType = PopUIType::NewYearActivityUI,
           .noticeUIType = PopUIType::NewYearNoticeUI});
}

void ValentineLevelControl::OnInit() {
    const SettingConfig& settings = ConfigMgr::Instance().settingConfig;
    Start(LevelModelType::ValentineLevel, DataManagerPool::GetModel<ValentineDayLevelManager>().Get(),
          {.activityLevelType = ActivityLevelType::ValentineActivity,
           .showLevel = settings.ValentineShowLevel,
           .noticeDate = settings.ValentineNoticeShowT,
           .startDate = settings.ValentineStartT,
           .endDate = settings.ValentineEndT,
           .loadRewardList = settings.ValentineLoadRewards,
           .skinIds = settings.ValentineSkinRewards,
           .levelReportIndexs = settings.ValentineLevelIndexs,
           .cupLevelName = "ValentineActi_ChallN01",
           .bgLevelName = "ValentineActi_ChallN02",
           .firstRow = 3,
           .activityUIType = PopUIType::ValentineActivityUI,
           .noticeUIType = PopUIType::ValentineNoticeUI});
}

}  // namespace DrombPuzzle
