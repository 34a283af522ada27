#include "games/watersort/calendar/DairlyLevelControl.h"

#include "framework/data/AddClasses.h"
#include "games/watersort/calendar/DairlyChallLevelUI.h"
#include "games/watersort/calendar/DarilyChallLevelUICtrl.h"
#include "games/watersort/calendar/EveryChallLevelCrtl.h"
#include "games/watersort/calendar/UnlockPopups.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"

namespace DrombPuzzle {

void DairlyLevelControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<DairlyLevelManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<UI::MainMenu::DairlyModelUnlockPopUI, UI::MainMenu::DairlyChallLevelUI>(registry);
}

std::vector<HomeEntry> DairlyLevelControl::HomeEntries() {
    return {{.button = "btnDairlyModel",
             .isShown = [] { return I().IsAlreadyUnlock(); },
             .window = "DairlyChallLevelUI",
             .text = [] { return ExtesionMethod::GetMinSecStr_H(I().CurTimeDown(), true); }}};
}

void DairlyLevelManager::UpdateDataCallBack(const std::string& json) {
    LimTimeALevelMgerBase::UpdateDataCallBack(json);
    data.curLevelIndex = std::max(1, data.curLevelIndex);
    if (data.curGiftLevelIndex == 0) data.curGiftLevelIndex = data.curLevelIndex;
}

void DairlyLevelControl::OnInit() {
    levelManager.Find();
    CLog::Log(Format("DairlyLevelControl:levelManager:{0}", static_cast<bool>(levelManager)));
    levelModelType = LevelModelType::DairlyChallLevel;
    LevelModelName = Settings().DailyLevelModelName;
    ReadLevels(LevelConfigType::LevelChallConfig);
}

void DairlyLevelControl::OnNewLevel() {
    if (IsOpenModel() && !IsAlreadyUnlock() && PlayerProgress::I().CurLevelIndex() > Settings().DailyLevelUnlockLv)
        Home::I().AddInPopUI(PopUIType::UnlockDairlyModel);
}

// --- the series ---

bool DairlyLevelControl::IsOpenModel() const { return Switches().isOpenDairlyModel; }
int DairlyLevelControl::FirstPreTime() { return Settings().DailyLevelFirstReTime; }
int DairlyLevelControl::PreTime() { return Settings().DailyLevelReTime; }
int DairlyLevelControl::RunTime() { return Settings().DailyLevelTimeCount; }
bool DairlyLevelControl::LevelIsCom() { return Saved().curLevelIndex > Settings().DailyLevelNum; }

void DairlyLevelControl::ResetAcitivity() {
    if (!IsOpenModel()) return;
    Saved().curLevelIndex = Saved().curGiftLevelIndex = 1;
    UpdateLevelIDs();
}

void DairlyLevelControl::StartActivity() {
    if (!IsOpenModel() || isInModelState || Chests().dairlyChallLevel()) return;
    Home::I().AddInPopUI(PopUIType::DairlyLevelUI, "DairlyChallLevelUI");
    Home::I().ShowAnnounced();
}

void DairlyLevelControl::RefreshDairlyTimeDown() {
    if (auto* screen = Chests().dairlyChallLevel()) screen->RefreshDairlyTimeDown();
}

void DairlyLevelControl::CreateDailyStateFsm() {
    if (Saved().curGiftLevelIndex != Saved().curLevelIndex) Home::I().AddInPopUI(PopUIType::DairlyGiftGetUI);
    LimTimeALevelCtrlBase::CreateDailyStateFsm();
}

void DairlyLevelControl::UpdateLevelIDs() {
    CLog::Log("UpdateLevelIDs");
    DairlyLevelData& saved = Saved();
    ++saved.curCirTemp;
    std::erase(PlayerProgress::I().UseAddCupLevels(), GetLevelReportIndex());
    const int count = Settings().DailyLevelNum;
    if (static_cast<int>(ProcessControl::I().DarilyLevelConfig().size()) == count)
        saved.curLevelIds = LevelIdsByProcess();
    else
        saved.curLevelIds =
            RandomHelper::Randoms(count, 1, static_cast<int>(dicLevel().Count()) + 1).value_or(std::vector<int>());
}

/// For each place of the series the group that the process names.
std::vector<int> DairlyLevelControl::LevelIdsByProcess() const {
    const std::vector<int>& groups = ProcessControl::I().DarilyLevelConfig();
    auto drawn = ConfigMgr::Instance().RandomListTemp(dicLevel(), static_cast<int>(groups.size()));
    std::vector<int> ids;
    for (const int group : groups) {
        std::vector<int>* levels = drawn.Find(group);
        if (levels && !levels->empty()) {
            ids.push_back(levels->back());
            levels->pop_back();
        } else {
            ids.push_back(RandomHelper::Random(1, std::max(1, static_cast<int>(dicLevel().Count()))));
        }
    }
    return ids;
}

// --- the mode ---

const LevelConfig* DairlyLevelControl::GetModelLevelConfig() {
    const auto place = static_cast<size_t>(std::max(1, Saved().curLevelIndex) - 1);
    const auto row = [&]() -> const LevelConfig* {
        const std::vector<int>& ids = Saved().curLevelIds;
        return place < ids.size() ? dicLevel().Find(ids[place]) : nullptr;
    };
    if (const LevelConfig* found = row()) return found;
    UpdateLevelIDs();
    CLog::Log("GetModelLevelConfig:UpdateLevelIDs");
    if (const LevelConfig* found = row()) return found;
    std::vector<int>& ids = Saved().curLevelIds;
    if (place >= ids.size()) ids.resize(place + 1, 1);
    ids[place] = 1;
    return dicLevel().Find(1);
}

/// Each series after the first is shifted one further.
void DairlyLevelControl::OnLevelDataMixed() { curCirMixParam = std::max(0, Saved().curCirTemp - 1); }

bool DairlyLevelControl::IsMaskLevel() const {
    return IsOpenModel() && Contains(Settings().DailyLevelMaskLvIndex, Saved().curLevelIndex);
}

void DairlyLevelControl::ComOneLevel() {
    ++Saved().curLevelIndex;
    EveryChallLevelCrtl::I().ComOneLevel();  // its chests, which stand here, too, count the days that are won
}

void DairlyLevelControl::ExitModel(bool backHome, bool isPassLevelBack) {
    if (!IsOpenModel() || !isInModelState) return;
    LevelMode::ExitModel(backHome, isPassLevelBack);
    Home::I().AddInPopUI(PopUIType::DairlyLevelUI, "DairlyChallLevelUI");
}

}  // namespace DrombPuzzle
