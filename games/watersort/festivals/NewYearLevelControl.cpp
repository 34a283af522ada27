#include "games/watersort/festivals/NewYearLevelControl.h"

#include "framework/data/AddClasses.h"
#include "framework/data/DataManagerPool.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/festivals/FestivalUI.h"

namespace DrombPuzzle {

void NewYearLevelControl::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<NewYearLevelManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<NewYearNoticeUI, NewYearActivityUI, NewYearLvGameSucUI, SpecialFRewardItem>(registry);
}

void NewYearLevelControl::OnInit() {
    const SettingConfig& settings = ConfigMgr::Instance().settingConfig;
    Start(LevelModelType::NewYearLevel,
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
           .noticeUIType = PopUIType::NewYearNoticeUI},
          GameFramework::DataManagerPool::GetModel<NewYearLevelManager>().Get());
}

}  // namespace DrombPuzzle
