#include "games/watersort/festivals/ValentineLevelControl.h"

#include "framework/data/AddClasses.h"
#include "framework/data/DataManagerPool.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/festivals/FestivalUI.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {

void ValentineLevelControl::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<ValentineDayLevelManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<ValentineNoticeUI, ValentineActivityUI, ValentineGameSucUI>(registry);
}

void ValentineLevelControl::OnInit() {
    const SettingConfig& settings = ConfigMgr::Instance().settingConfig;
    Start(LevelModelType::ValentineLevel,
          {.activityLevelType = ActivityLevelType::ValentineActivity,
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
           .noticeUIType = PopUIType::ValentineNoticeUI},
          GameFramework::DataManagerPool::GetModel<ValentineDayLevelManager>().Get());
}

bool ValentineLevelControl::IsUnlockActivity() const {
    return SpcialLvFlyWeightCtrl::IsUnlockActivity() &&
           LevelControl::I().CurMaxLevelIndex() >= ConfigMgr::Instance().settingConfig.ValentineShowLevel;
}

}  // namespace DrombPuzzle
