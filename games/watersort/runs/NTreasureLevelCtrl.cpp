#include "games/watersort/runs/NTreasureLevelCtrl.h"

#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

namespace {

bool Waits(std::initializer_list<PopUIType> popups) {
    return std::any_of(popups.begin(), popups.end(),
                       [](PopUIType popup) { return Home::I().popups.Waits(static_cast<int>(popup)); });
}
/// Whoever is there when the time runs out may finish.
bool IsAtChests() {
    return IsWindowOpen("OpenNTreasurePopUI") || IsWindowOpen("GiftGetUI") || Waits({PopUIType::NTreasureOpenBoxUI});
}

}  // namespace

void NTreasureLevelManager::UpdateDataCallBack(const std::string& json) {
    CountdownManager::UpdateDataCallBack(json);
    data.curBoxStates.resize(NTreasureLevelData().curBoxStates.size());
}

NTreasureLevelCtrl::NTreasureLevelCtrl()
    : SavedActivityLevel(ActivityLevelType::NTreasureBoxLevel, Switches().isOpenNTreasure),
      culOpenLevelCon(Settings().NTreasureShowCon) {
    time.onEnd = [this] { EndUnlessAtChests(); };
    CheckUnlock();
}

// --- when there is one ---

void NTreasureLevelCtrl::CheckUnlock() {
    NTreasureLevelData& data = Data();
    if (!isOpenAcitivityFunc) return;
    if (!data.isAlreadyUnlock && PlayerProgress::I().CurLevelIndex() > Settings().NTreasureUnlockLv) {
        data.isAlreadyUnlock = true;
        data.SetDay();
    }
    if (data.curInitTimeCount == 0) data.curTimeCount = data.curInitTimeCount = Settings().treasureInitT;
}

void NTreasureLevelCtrl::OnSecond() {
    NTreasureLevelData& data = Data();
    if (data.isInActivity || data.curTimeCount > 0 || !CanOpenNextActivity()) return;
    data.SetDay();
    const std::vector<int>& ends = Settings().treasureLimiT;
    data.curInitTimeCount += data.lastActivityIsSuc ? -Settings().treasureSucSubT : Settings().treasureFailAddT;
    if (ends.size() > 1) data.curInitTimeCount = std::max(ends[0], std::min(ends[1], data.curInitTimeCount));
    data.curTimeCount = data.curInitTimeCount;
    data.culComLevelNum = data.haveKeyNum = 0;
    std::fill(data.curBoxStates.begin(), data.curBoxStates.end(), 0);
    Home::I().AddInPopUI(PopUIType::NTreasureFindBoxUI);
    Home::I().ShowAnnounced();
}

bool NTreasureLevelCtrl::CanOpenNextActivity() {
    NTreasureLevelData& data = Data();
    if (!data.isAlreadyUnlock || data.IsSameDay() || data.culComLevelNum < culOpenLevelCon) return false;
    const PlayerProgress& level = PlayerProgress::I();
    using enum PopUIType;
    const bool othersCome = Waits({GetGiftUI, RaceStartUI, RaceSucUI, RaceFailUI}) || IsWindowOpen("RaceCompleSucUI") ||
                            IsWindowOpen("RaceCompleFailUI") || IsWindowOpen("GiftGetUI");
    if (level.CurLevelIndex() < level.CurMaxLevelIndex() || !othersCome) return !isStopTimeCount;
    ++culOpenLevelCon;
    return false;
}

void NTreasureLevelCtrl::CheckStartActivityLevel() {
    if (!isOpenAcitivityFunc) return;
    const NTreasureLevelData& data = Data();
    if (!data.isInActivity) {
        if (data.curTimeCount > 0) OnActivityReady();
    } else if (data.curTimeCount > 0 && !ActivityIsSucOver()) {
        StartActivity();
    } else {
        EndUnlessAtChests();
    }
}

/// Who has won all keys for a chest in time finds the chests open once more when he comes home.
void NTreasureLevelCtrl::EndUnlessAtChests() {
    if (IsAtChests()) return;
    if (!IsCanOpenBox() || std::exchange(isLedToChests, true)) return EndActivity(ActivityIsSucOver());
    Home::I().AddInPopUI(PopUIType::NTreasureOpenBoxUI);
    Home::I().ShowAnnounced();
}

void NTreasureLevelCtrl::OnActivityReady() {
    using enum PopUIType;
    if (!Waits({GetGiftUI, RaceStartUI, RaceFailUI, RaceSucUI, ChampionshipStartUI, ChampionshipFailUI,
                ChampionshipSucUI}))
        Announce(NTreasureFindBoxUI, {"NTreasureBoxFindUI", "GiftGetUI"});
}

void NTreasureLevelCtrl::StartActivity() {
    const bool begins = !Data().isInActivity;
    ActivityLevel::StartActivity();
    if (begins) isLedToChests = false;
    begins ? time.Start(Data().curTimeCount) : time.Resume();
}

void NTreasureLevelCtrl::CheckEndActivityLevel() {
    NTreasureLevelData& data = Data();
    if (IsInActivity() && data.curTimeCount > 0) {
        UpdateActivityProgress();
        data.culComLevelNum = 0;
    } else if (IsAlreadyUnlock() && data.curTimeCount < 1 && !data.IsSameDay()) {
        ++data.culComLevelNum;
    }
}

void NTreasureLevelCtrl::EndActivity(bool success) {
    NTreasureLevelData& data = Data();
    CLog::Log(Format("ActivityLvCom:{0}", success));
    time.Stop();
    data.isInActivity = false;
    data.lastActivityIsSuc = success;
    data.culComLevelNum = 0;
    PlayerProgress::I().SaveSoon();
    Home::I().RefreshEntries();
    if (success) return;
    Home::I().AddInPopUI(PopUIType::LoseKeyUI);
    Home::I().ShowAnnounced();
}

// --- the chests ---

int NTreasureLevelCtrl::GetCurOpenBoxIndex() {
    const std::vector<int>& boxes = Data().curBoxStates;
    return static_cast<int>(std::count(boxes.begin(), boxes.end(), 1));
}

int NTreasureLevelCtrl::GetCurNeedKeyNum() {
    const auto next = static_cast<size_t>(GetCurOpenBoxIndex());
    const std::vector<int>& needed = Settings().treasureRewardKey;
    return isOpenAcitivityFunc && next < needed.size() ? needed[next] : 0;
}

int NTreasureLevelCtrl::GetCurOpenBoxRewardId() {
    constexpr int Usual = 1001;
    const auto next = static_cast<size_t>(GetCurOpenBoxIndex());
    const std::vector<int>& ids = Settings().NTreasureRewardIDs;
    const auto& chances = Settings().treasureRewardRam;
    if (!isOpenAcitivityFunc || next >= chances.size() || chances[next].datas.size() != ids.size()) return Usual;
    std::vector<RandomData> rewards;
    for (size_t i = 0; i < ids.size(); ++i) rewards.emplace_back(ids[i], chances[next].datas[i]);
    const RandomData* drawn = RandomHelper::GetRandomWeight(rewards);
    return drawn ? drawn->Value : Usual;
}

void NTreasureLevelCtrl::OpenTreasureBox() {
    NTreasureLevelData& data = Data();
    if (curSelectBoxIndex >= data.curBoxStates.size() || data.curBoxStates[curSelectBoxIndex] == 1) return;
    data.haveKeyNum = std::max(0, data.haveKeyNum - GetCurNeedKeyNum());
    data.curBoxStates[curSelectBoxIndex] = 1;
    CLog::Log(Format("OpenTreasureBox:{0}", curSelectBoxIndex));
    Home::I().RefreshEntries();
}

}  // namespace DrombPuzzle
