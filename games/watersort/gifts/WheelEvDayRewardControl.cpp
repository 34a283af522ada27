#include "games/watersort/gifts/WheelEvDayRewardControl.h"

#include "common/game/GameClock.h"
#include "framework/data/AddClasses.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/gifts/WheelItem.h"
#include "games/watersort/gifts/WheelRewardUI.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/modes/LevelEvents.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/props/MainFunUICtrl.h"

namespace DrombPuzzle {

using CommonGameModule::GameClock;

void WheelEvDayRewardControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<WheelEvDayRewardManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<UI::MainMenu::WheelRewardUI, UI::MainMenu::WheelItem>(registry);
}

std::vector<HomeEntry> WheelEvDayRewardControl::HomeEntries() {
    return {{.button = "btnWheelR",
             .isShown = [] { return I().CurTimeCount() >= 1 && !I().isOverDay; },
             .window = "WheelRewardUI",
             .text = [] { return ExtesionMethod::GetMinSecStr_H(I().CurTimeCount()); },
             .hasRedDot = [] { return I().IsCanFreeGet() > 0; }}};
}

void WheelEvDayRewardManager::UpdateDataCallBack(const std::string& json) {
    CountdownManager::UpdateDataCallBack(json);
    if (!data.HasDay()) data.SetDay();
    data.isCanFreeGet = std::max(0, data.isCanFreeGet);
    data.canVideoGetCount = std::max(0, data.canVideoGetCount);
}

// --- the slots ---

WheelComRewardData WheelEvDayRewardSystem::GetDefaultRewardData() {
    WheelComRewardData reward;
    reward.RewardId = 1001;
    reward.RewardNum = 100;
    reward.Weight = 40;
    reward.Level = 1;
    return reward;
}

WheelComRewardData WheelEvDayRewardSystem::RewardOf(int awardId) {
    const WheelEvAwardConfig* row = ConfigMgr::Instance().dicWheelEvAward.Find(awardId);
    if (!row) {
        CLog::Error(Format("配置读取错误：不存在奖励id为{0}的配置", awardId));
        return GetDefaultRewardData();
    }
    WheelComRewardData reward;
    reward.RewardId = awardId;
    reward.RewardType = row->itemType;
    reward.RewardNum = row->num;
    reward.Weight = row->weight;
    reward.Level = row->level;
    return reward;
}

std::vector<WheelComRewardData> WheelEvDayRewardSystem::RefreshRewardDatas(const Args&) {
    std::vector<WheelComRewardData> rewards;
    int level = 0;
    for (int count : Settings().wheelRewardNum) DrawLevel(++level, count, rewards);
    return rewards;
}

/// The first slot that is drawn stays last; each later one goes anywhere before it.
void WheelEvDayRewardSystem::DrawLevel(int level, int count, std::vector<WheelComRewardData>& rewards) {
    constexpr int usual = 1;
    const auto& byLevel = ConfigMgr::Instance().wheelRewardDic;
    const std::vector<int>* ids = byLevel.Find(level);
    if (!ids) ids = byLevel.Find(usual);
    std::vector<int> candidates = ids ? *ids : std::vector<int>();
    if (candidates.empty()) return CLog::Error(Format("配置错误：不存在等级为{0}和等级为1的配置", level));
    while (count > 0 && !candidates.empty()) {
        const int id = RandomHelper::Random(candidates);
        const WheelComRewardData reward = RewardOf(id);
        const auto type = static_cast<ItemType>(reward.RewardType);
        const MainFunPropControl* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type);
        if (prop && type != ItemType::RearrItem && !prop->IsUnlock()) {
            std::erase(candidates, id);
            continue;
        }
        const int last = static_cast<int>(rewards.size()) - 1;
        rewards.insert(last < 0 ? rewards.end() : rewards.begin() + RandomHelper::Random(0, last), reward);
        --count;
    }
}

// --- a day ---

void WheelEvDayRewardControl::OnInit() {
    dataManager.Find();
    rewardSystem = New<WheelEvDayRewardSystem>();
    freeCount = Settings().wheelFreeCount;
    videoCount = Settings().wheelVideoCount;
    showSeconds = Settings().wheelShowT * 60;
    curRewardDatas.clear();
    entryTime.onEnd = [] { Home::I().RefreshEntries(); };
    entryTime.Resume();
    if (CurTimeCount() > 0)
        for (int id : dataManager->wheelRewards) curRewardDatas.push_back(rewardSystem->RewardOf(id));
    secondTimer.AddTimeCount({}, {this, [this] { CheckOpenWheelEvDayRewardUI(); }});
}

bool WheelEvDayRewardControl::CheckOpenWheelEvDayRewardUI() {
    WheelEvDayRewardData& data = *dataManager;
    const bool over = !data.IsSameDay();
    if (over) entryTime.Stop();
    if (std::exchange(isOverDay, over) != over) Home::I().RefreshEntries();
    if (!over) return false;
    // while yesterday's wheel is still open, the new one waits
    if (refilledAt == 0 && !GameFramework::UIModule::I().GetUI<UI::MainMenu::WheelRewardUI>()) Refill();
    return true;
}

void WheelEvDayRewardControl::Refill() {
    refilledAt = GameClock::GetCurTimeSpan();
    WheelEvDayRewardData& data = *dataManager;
    data.isCanFreeGet = freeCount;
    data.canVideoGetCount = videoCount;
    curRewardDatas = rewardSystem->RefreshRewardDatas({});
    data.wheelRewards.clear();
    for (const WheelComRewardData& reward : curRewardDatas) data.wheelRewards.push_back(reward.RewardId);
    HomeInUse::Announce(PopUIType::WheelEvDayReward);
}

// --- a spin ---

int WheelEvDayRewardControl::CurCanGetGiftIndex() const {
    const WheelComRewardData* drawn = RandomHelper::GetRandomWeight(curRewardDatas);
    const auto first = std::find_if(curRewardDatas.begin(), curRewardDatas.end(), [drawn](const auto& reward) {
        return drawn && reward.RewardId == drawn->RewardId;
    });
    return first == curRewardDatas.end() ? 0 : static_cast<int>(first - curRewardDatas.begin());
}

void WheelEvDayRewardControl::GetCurGift(const WheelComRewardData& reward, bool isFree) {
    WheelComRewardData(reward).GetReward({});
    WheelEvDayRewardData& data = *dataManager;
    if (isFree) {
        data.isCanFreeGet = std::max(0, data.isCanFreeGet - 1);
        data.SetDay(refilledAt == 0 ? GameClock::GetCurTimeSpan() : std::exchange(refilledAt, 0));
        entryTime.Start(showSeconds);
        LevelEvents::TellAll(&LevelEvents::OnSignedIn);
    } else {
        data.canVideoGetCount = std::max(0, data.canVideoGetCount - 1);
    }
    PlayerProgress::I().SaveSoon();
}

std::string WheelEvDayRewardControl::GetVideoCountTex() const {
    return Format(LangConfigHelper::wheelStartDes(), CanVideoGetCount(), videoCount);
}

}  // namespace DrombPuzzle
