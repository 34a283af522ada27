#include "games/watersort/gifts/OnlineRewardControl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/AddClasses.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/gifts/OnlineRewardItem.h"
#include "games/watersort/gifts/OnlineRewardUI.h"
#include "games/watersort/gifts/OnlineRewardUICtrl.h"
#include "games/watersort/modes/PlayerProgress.h"

using namespace GameFramework;

namespace DrombPuzzle {

namespace {

bool IsOpen() { return Switches().isOpenOnlineReward; }

}  // namespace

void OnlineRewardControl::RegisterClasses(ClassRegistry& registry) {
    AddRecords<OnlineRewardManager>(registry, "DrombPuzzle");
    AddAll<UI::MainMenu::OnlineRewardUI, UI::MainMenu::OnlineRewardItem>(registry);
}

std::vector<HomeEntry> OnlineRewardControl::HomeEntries() {
    return {{.button = "btnOnlineReward",
             .isShown = [] { return I().isAreadyUnlock() && !I().IsAllTaken(); },
             .window = "OnlineRewardUI",
             .text =
                 [] {
                     return I().CheckHaveRewardGet() ? LangText("OnlineReward_Get")
                                                     : ExtesionMethod::GetMinSecStr_H(I().GetNextStageGapTime());
                 },
             .hasRedDot = [] { return I().CheckHaveRewardGet(); }}};
}

// --- the record ---

void OnlineRewardManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    data.curDayOnlienTime = std::max(0, data.curDayOnlienTime);
    std::vector<int>& taken = data.curAlreadGetStage;
    std::sort(taken.begin(), taken.end());
    taken.erase(std::unique(taken.begin(), taken.end()), taken.end());
    if (!data.HasDay()) UpdateLimTimeSpan();
}
void OnlineRewardManager::UpdateLimTimeSpan() {
    data.SetDay();
    data.curDayOnlienTime = 0;
    data.curAlreadGetStage.clear();
}

// --- the gifts ---

OnlineRewardSystem::OnlineRewardSystem() {
    for (const std::string& text : Settings().onlineRewards) rewards.emplace_back().ParseRewardInfoTN(Split(text, '_'));
}
ComRewardData OnlineRewardSystem::RewardOf(int stage) {
    return stage >= 0 && static_cast<size_t>(stage) < rewards.size() ? rewards[static_cast<size_t>(stage)]
                                                                     : GetDefaultRewardData();
}

// --- counting ---

void OnlineRewardControl::OnInit() {
    record.Find();
    if (!IsOpen()) return;
    DestroyNow(rewardSystem);
    rewardSystem = New<OnlineRewardSystem>();
    unlockLevel = Settings().onlineRewardUnlockLv;
    stageTimes.clear();
    for (int minutes : Settings().onlineRewardTL) stageTimes.push_back(minutes * 60);
    std::erase_if(record->curAlreadGetStage,
                  [this](int stage) { return stage < 0 || stage >= static_cast<int>(stageTimes.size()); });
    CheckIsUnlock();
}

void OnlineRewardControl::OnDispose() {
    if (hears)
        MsgDispatcher::RemoveEventListener(GlobalEventType::GamePause, Bind<&OnlineRewardControl::OnGamePause>(this));
    ControlBase::OnDispose();
}

bool OnlineRewardControl::isAreadyUnlock() const { return IsOpen() && record->isAreadyUnlock; }

void OnlineRewardControl::CheckIsUnlock() {
    if (!IsOpen()) return;
    if (!record->isAreadyUnlock && PlayerProgress::I().ReachedLevel() <= unlockLevel) return;
    record->isAreadyUnlock = true;
    StartTicking();
    if (!std::exchange(hears, true))
        MsgDispatcher::AddEventListener(GlobalEventType::GamePause, Bind<&OnlineRewardControl::OnGamePause>(this));
}

void OnlineRewardControl::StartTicking() { ticker.AddTimeCount({}, Bind<&OnlineRewardControl::Tick>(this)); }

void OnlineRewardControl::OnGamePause(const Args& args) {
    if (args[0].As<bool>())
        ticker.RemoveTimeCount();
    else
        StartTicking();
}

void OnlineRewardControl::Tick() {
    if (record && !record->IsSameDay()) {
        record.Get()->UpdateLimTimeSpan();
        UIModule::I().CloseForName("OnlineRewardUI");
    } else {
        AddTimeCount(1);
    }
    RefreshOnlineRewarsShow();
}

void OnlineRewardControl::AddTimeCount(int seconds) {
    if (IsAllTaken()) return;
    const int before = GetCurStage();
    record->curDayOnlienTime += std::clamp(seconds, 0, 86400);
    if (GetCurStage() != before) PlayerProgress::I().SaveSoon();  // a gift waits now
}

int OnlineRewardControl::GetCurStage() const {
    return static_cast<int>(std::count_if(stageTimes.begin(), stageTimes.end(),
                                          [this](int time) { return time <= CurDayOnlienTime(); })) -
           1;
}

bool OnlineRewardControl::IsTaken(int stage) const { return Contains(CurAlreadGetStage(), stage); }

bool OnlineRewardControl::CheckHaveRewardGet() const {
    return static_cast<int>(CurAlreadGetStage().size()) < GetCurStage() + 1;
}

int OnlineRewardControl::GetNextStageGapTime() const {
    const auto next = static_cast<size_t>(GetCurStage() + 1);
    return next < stageTimes.size() ? stageTimes[next] - CurDayOnlienTime() : 0;
}

ComRewardData OnlineRewardControl::GetCurGiftInfo(int stage) const {
    return rewardSystem ? rewardSystem->RewardOf(stage) : ComRewardData();
}

void OnlineRewardControl::GetCurGift() {
    std::vector<ComRewardData> gifts;
    for (int stage = 0; stage <= GetCurStage(); ++stage) {
        if (IsTaken(stage)) continue;
        gifts.push_back(GetCurGiftInfo(stage));
        record->curAlreadGetStage.push_back(stage);
    }
    if (gifts.empty()) return;
    RewardSystem<ComRewardData>::GetRewards(gifts, {.coins = true, .window = true});
    PlayerProgress::I().SaveSoon();
}

void OnlineRewardControl::RefreshOnlineRewarsShow() {
    if (!isAreadyUnlock()) return;
    const bool ready = CheckHaveRewardGet();
    const std::pair now{!IsAllTaken(), ready};
    if (std::exchange(entry, now) != now) Home::I().RefreshEntries();
    auto* window = OnlineRewardUICtrl::Instance().onlineRewardUI();
    if (!window) return;
    if (IsAllTaken())
        window->CloseSelf();
    else
        window->RefreshShow(ready);
}

// --- for the debug window ---

std::string OnlineRewardControl::GetStageTimes() const {
    std::string text;
    for (int time : stageTimes) text += (text.empty() ? "" : ";") + std::to_string(time / 60);
    return text;
}

void OnlineRewardControl::SetStageTimes(const std::string& minutes) {
    const std::vector<std::string> parts = Split(minutes, ';');
    for (size_t i = 0; i < std::min(parts.size(), stageTimes.size()); ++i)
        stageTimes[i] = std::clamp(ParseInt(parts[i]).value_or(0), 0, 1440) * 60;
}

}  // namespace DrombPuzzle
