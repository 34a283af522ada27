#include "games/watersort/gifts/EvDayRewardCtrl.h"

#include "common/game/GameClock.h"
#include "framework/data/AddClasses.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/gifts/EvDayRewardUI.h"
#include "games/watersort/gifts/GiftCardItem.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/rewards/RandomReward.h"

namespace DrombPuzzle {

using CommonGameModule::GameClock;

// --- the record ---

void EvDayRewardMgr::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    data.paidPicks = std::clamp(data.paidPicks, 0, 8);
    if (!data.HasDay()) UpdateLimTimeSpan();
}
void EvDayRewardMgr::UpdateLimTimeSpan() { data.SetDay(); }

// --- what the cards hold ---

void EvDayRewardSystem::InitConfig() {
    rewardIDs = ProcessControl::I().IsRPAndroidPlatform() ? Settings().evDayRewardIDs : Settings().NevDayRewardIDs;
    BuildInfoContent();
}

const NormalAwardConfig* EvDayRewardSystem::PickAwardConfig() {
    constexpr int usual = 1001;
    const auto& rows = ConfigMgr::Instance().dicNormalAward;
    const NormalAwardConfig* row = rewardIDs.empty() ? nullptr : rows.Find(RandomHelper::Random(rewardIDs));
    return row ? row : rows.Find(usual);
}

std::vector<ComRewardData> EvDayRewardSystem::RefreshRewardDatas(const Args& args) {
    const int count = args[1].As<int>();
    if (count < 1) return MakeDefaultRewards(1);
    const NormalAwardConfig* row = PickAwardConfig();
    if (!row) return MakeDefaultRewards(count);
    const auto& lines = args[0].As<bool>() ? row->ADAwards : row->FreeAwards;
    std::vector<ComRewardData> rewards;
    for (const RandomData& drawn : GetRandomRewardData(lines, count)) {
        const std::vector<int>& line = lines[static_cast<size_t>(drawn.Value)].datas;
        ComRewardData& reward = rewards.emplace_back();
        reward.RewardType = line[0];
        reward.RewardNum = RandomHelper::Random(line[1], line[2]);
        if (Switches().isUseReTap && reward.RewardType == static_cast<int>(ItemType::AddTap))
            reward.RewardType = static_cast<int>(ItemType::RearrItem);
    }
    return static_cast<int>(rewards.size()) < count ? MakeDefaultRewards(count) : rewards;
}

void EvDayRewardSystem::BuildInfoContent() {
    struct Line {
        int least, most, weight;
    };
    OrderedMap<int, std::vector<Line>> byType;
    int total = 0;
    for (int id : rewardIDs) {
        const NormalAwardConfig* row = ConfigMgr::Instance().dicNormalAward.Find(id);
        if (!row) continue;
        for (const auto& entry : row->ADAwards) {
            if (entry.datas.size() != 4) continue;
            const Line line{entry.datas[1], entry.datas[2], entry.datas[3]};
            total += line.weight;
            std::vector<Line>& lines = byType[entry.datas[0]];
            const auto same = std::find_if(lines.begin(), lines.end(), [&](const Line& other) {
                return other.least == line.least && other.most == line.most;
            });
            if (same == lines.end())
                lines.push_back(line);
            else
                same->weight += line.weight;
        }
    }
    const std::string names[] = {LangConfigHelper::itemName_Coin(), LangConfigHelper::itemName_Revo(),
                                 LangConfigHelper::itemName_Tap(), LangConfigHelper::itemName_Tip(),
                                 LangConfigHelper::itemName_AddCup()};
    infoContent = LangConfigHelper::EvDayR_Probability();
    for (const auto& [type, lines] : byType)
        for (const Line& line : lines) {
            const auto name = static_cast<size_t>(type);
            const int percent = static_cast<int>(int64_t{100} * line.weight / std::max(1, total));
            infoContent += Format("{0}-{1}{2}:{3}%;", line.least, line.most, name < std::size(names) ? names[name] : "",
                                  ExtesionMethod::IntToString(percent, true));
        }
}

// --- whether it is due ---

void EvDayRewardCtrl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<EvDayRewardMgr>(registry, "DrombPuzzle");
    GameFramework::AddAll<UI::MainMenu::EvDayRewardUI, UI::MainMenu::GiftCardItem>(registry);
}

void EvDayRewardCtrl::OnInit() {
    rewardMgr.Find();
    rewardSystem = New<EvDayRewardSystem>();
    rewardSystem->InitConfig();
    secondTimer.AddTimeCount({}, {this, [this] { CheckOpenEvDayRewardUI(); }});
}

bool EvDayRewardCtrl::CheckOpenEvDayRewardUI() {
    if (IsTakenToday() && PaidPicks() < 1) return false;
    if (GameFramework::UIModule::I().GetUI<UI::MainMenu::EvDayRewardUI>()) return true;
    HomeInUse::Announce(PopUIType::EvDayReward);
    return true;
}

void EvDayRewardCtrl::Deal() { dealtAt = GameClock::GetCurTimeSpan(); }

void EvDayRewardCtrl::AddPaidPick(int by) {
    rewardMgr->paidPicks = std::max(0, rewardMgr->paidPicks + by);
    PlayerProgress::I().SaveSoon();
}

void EvDayRewardCtrl::GetCurGifts(std::vector<ComRewardData>& gifts, bool isFree) {
    RewardSystem<ComRewardData>::GetRewards(gifts, {.coins = true});
    if (isFree)
        rewardMgr->SetDay(std::min(dealtAt, GameClock::GetCurTimeSpan()));  // a video's leaves the new day its own
    PlayerProgress::I().SaveSoon();
}

}  // namespace DrombPuzzle
