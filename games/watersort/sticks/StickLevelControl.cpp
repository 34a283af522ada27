#include "games/watersort/sticks/StickLevelControl.h"

#include "framework/data/AddClasses.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/guides/ForceGuideCtrl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelRules.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/sticks/PickItem.h"
#include "games/watersort/sticks/screens/CircleListMono.h"
#include "games/watersort/sticks/screens/HomeMenu_StickModelUI.h"
#include "games/watersort/sticks/screens/MainFun_StickModelUI.h"
#include "games/watersort/sticks/screens/StickLevelItem.h"
#include "games/watersort/sticks/screens/StickModelLevelUI.h"
#include "games/watersort/sticks/StickItem.h"
#include "games/watersort/sticks/StickModelUnlockPopUI.h"
#include "games/watersort/tasks/TaskControl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

namespace {

bool IsOpen() { return Switches().isOpenStickLevelModel; }

/// Off the board: later rounds of the levels show other food than their table names.
void RecordFoods() {
    NewSkinUIControl& shop = NewSkinUIControl::I();
    TaskControl& tasks = TaskControl::I();
    const size_t known = shop.UnlockFoods().size();
    int skewers = 0;
    for (const Tube& skewer : CupCtrl::Instance().levelDataRecoder.curCupDatas) {
        for (const int food : skewer) shop.RecordFoodGet(food);
        skewers += !skewer.empty();
    }
    tasks.SetComStickNum(tasks.ComStickNum() + skewers);
    if (shop.UnlockFoods().size() > known) tasks.Recount(TaskConst::TaskType::CollectFoodTask);
}

}  // namespace

void StickLevelControl::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<StickLevelManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<StickModelUnlockPopUI, StickItem, PickItem, PickComItem, StickModelLevelUI,
                          HomeMenu_StickModelUI, StickLevelItem, MainFun_StickModelUI>(registry);
    registry.Add<BallMoveReader>();
    registry.Add<CircleListMono>();
}

std::vector<HomeEntry> StickLevelControl::HomeEntries() {
    return {{.button = "btnStickLevelModel",
             .isShown = [] { return I().IsAreadyUnlock(); },
             .tap =
                 [] {
                     OpenWindow("StickModelLevelUI", Args::Of(false));
                     HomeInUse::Close();
                 },
             .guide =
                 [](SceneObject& button) {
                     CLog::Log(Format("CheckShowPopUI开始引导:{0}", I().isInGuiding));
                     return I().isInGuiding && ForceGuideCtrl::PointAt(button, LangConfigHelper::StickModel_GuiTip01());
                 }}};
}

void StickLevelManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    data.curSelectLevelIndex = std::max(1, data.curSelectLevelIndex);
    data.curMaxLevelIndex = std::max(data.curMaxLevelIndex, data.curSelectLevelIndex);
}

void StickLevelControl::OnInit() {
    levelManager.Find();
    isInGuiding = false;
    levelModelType = LevelModelType::StickLevel;
    LevelModelName = Settings().StickLevelModelName;
    if (IsOpen()) ReadLevels(LevelConfigType::StickLevelConfig);
}

void StickLevelControl::OnNewLevel() {
    CheckModelUnlock();
    if (ProcessControl::isStickHome && !LevelControl::I().isSkipLevel) RecordFoods();
}

// --- unlocking ---

bool StickLevelControl::IsAreadyUnlock() const { return IsOpen() && levelManager->isAreadyUnlock; }

void StickLevelControl::CheckModelUnlock() {
    if (!IsOpen()) return;
    const int reached = LevelControl::I().ReachedLevel();
    if (IsAreadyUnlock())
        isInGuiding |= !IsComGuide();
    else if (Settings().stickLevelUnlockLv < reached)
        Home::I().AddInPopUI(PopUIType::StickLevelUnlockPopUI);
}

bool StickLevelControl::EndGuide() {
    const bool guided = std::exchange(isInGuiding, false);
    if (guided) SetIsComGuide(true);
    return guided;
}

// --- its levels ---

const LevelConfig* StickLevelControl::GetRealLvConfig(int level) const {
    const int row = CycleRow(level, static_cast<int>(dicLevel().Count()), Settings().stickCirStartLv);
    CLog::Log(Format("当前真实关卡：{0}", row));
    if (!dicLevel().Has(row)) CLog::Error("默认关卡表中不存在关卡配置:Error-" + ToText(row));
    return NearestPlayable(dicLevel(), row);
}

void StickLevelControl::OnLevelDataMixed() {
    curCirMixParam =
        CycleNumber(CurSelectLevelIndex(), static_cast<int>(dicLevel().Count()), Settings().stickCirStartLv);
}

int StickLevelControl::LevelColorMix(int kind) {
    const int kinds = std::max(1, static_cast<int>(ConfigMgr::Instance().dicStickRes.Count()));
    const int mixed = (kind + curCirMixParam) % kinds;
    return mixed == 0 ? kinds : mixed;
}

std::string StickLevelControl::Title() const {
    return Format(LangConfigHelper::MainFunUI_Level(), CurSelectLevelIndex());
}

// --- the mode ---

void StickLevelControl::OnModelLevelStart() { ZephSDK::ReportManager::Instance().StartGameModel(LevelModelName); }

void StickLevelControl::ComOneLevel() {
    const int reached = CurMaxLevelIndex();
    SetCurSelectLevelIndex(CurSelectLevelIndex() + 1);
    LevelUp = reached < CurSelectLevelIndex();
    levelManager->curMaxLevelIndex = std::max(reached, CurSelectLevelIndex());
    LevelControl::I().SaveSoon();
}

void StickLevelControl::ExitModel(bool backHome, bool) {
    LevelControl::I().hasSticks = false;
    isInModelState = false;
    LevelControl& level = LevelControl::I();
    level.StopQuickPass();
    if (!backHome) return EnterModel();
    level.SetCurLevelModelType(LevelModelType::None);
    ZephSDK::ReportManager::Instance().StartGameModel(GameFramework::MineGameModel::None);
    AdControl::I().ReportGameQuit();
    if (IsWindowOpen("StickModelLevelUI")) return;
    auto& windows = GameFramework::UIModule::I();
    windows.CloseAllNow();
    windows.Open("DrombPuzzle.UI.MainMenu", "StickModelLevelUI", Args::Of(true));
}

}  // namespace DrombPuzzle
