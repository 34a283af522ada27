#include "games/parking/tasks/DailyTaskRewardUI.h"

#include "common/statistics/GameStatistics.h"
#include "common/tasks/TaskActivity.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/data/GameTypes.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/street/StreetSound.h"
#include "games/parking/tasks/RewardSlots.h"
#include "games/parking/toolkit/GoldFlight.h"

namespace Proj_Tavik::UI::MainMenu {

using namespace CommonGameModule;

namespace {
constexpr int CelebrationEffect = 5;
}

bool DailyTaskRewardUI::IsLucky() const {
    const auto opener = GetArg<UI_Name>(0);
    return opener == UI_Name::LuckyDrawUI || opener == UI_Name::LuckyDrawNewUI;
}

void DailyTaskRewardUI::OpenLater() {
    ParkingScreen::OpenLater();
    for (SceneObject* layout : {DailyReward.Get(), WeeklyReward.Get(), LuckyReward.Get()}) Show(layout, false);
    IsLucky() ? ShowLuckyPrize(GetArg<LuckyItemData>(1)) : ShowBox(GetArg<BoxItemData>(1));
    GoldFlight::ShowBefore(gold_Text, gold);
    OnTap(Btn_GetNew, [this] { OnClickGet(); });
    effectId = EffectModule::I().Show(CelebrationEffect, gameObject.Get());
}

void DailyTaskRewardUI::ShowLuckyPrize(const LuckyItemData& prize) {
    Show(LuckyReward, true);
    SetText(Txt_LuckyReward, Format("X{0}", prize.RewardNum));
    ShowPrize(Icon.Get(), prize);
    if (prize.config.RewardID == ItemManager::Gold) gold = prize.RewardNum;  // his since the wheel began to turn
}

void DailyTaskRewardUI::ShowPrize(Image* image, const LuckyItemData& prize) const {
    UIExtension::SetSprite(image, prize.config.SpriteName, prize.config.SpriteAltas);
}

/// Gold alone is told in words.
void DailyTaskRewardUI::ShowBox(const BoxItemData& box) {
    StreetSound::Play(StreetSound::Earned);
    const auto* row = ActivityConfigMgr::I().GetLivenessConfig(box.livenessItemData.id);
    const auto rewards = row ? RewardView::Of(row->rewards) : std::vector<RewardView>();
    const bool onlyGold = rewards.size() == 1 && rewards.front().kind == ItemManager::Gold;
    Show(DailyReward, onlyGold);
    Show(WeeklyReward, !onlyGold);
    if (onlyGold)
        SetText(Txt_dailyGold, LangText("TAVIK.DailyTaskRewardUI.Coin", rewards.front().amount));
    else
        ShowRewards(rewards, Reward.Get(), Img_SkinReward.Get(), "X {0}");
}

void DailyTaskRewardUI::OnClickGet() {
    if (std::exchange(taken, true)) return;
    const int before = User().GetGold();
    if (IsLucky()) {
        if (const auto give = GetArg<std::function<void(LuckyRewardConfig)>>(2)) give(GetArg<LuckyItemData>(1).config);
    } else if (const auto box = GetArg<BoxItemData>(1);
               auto* set = CommonGameModule::Activity::Task::TaskActivity::Set(int(box.taskTp))) {
        set->GetLivenessReward(box.livenessItemData.id);
        if (box.taskTp == TaskTP::dailyTask) GameStatisticsExpansion::AddEventCount(Stat::DailyBoxTaken, 1);
        MsgDispatcher::SendMessage(Msg::UserGoldChange);
    }
    gold += User().GetGold() - before;
    if (gold == 0) return CloseSelf();
    GoldFlight::StartAndClose(*this, Btn_GetNew.Object(), gold_fly_end_Img, gold_Text, gold);
}

void DailyTaskRewardUI::Dispose() {
    EffectModule::I().Close(std::exchange(effectId, 0));
    ParkingScreen::Dispose();
}

}  // namespace Proj_Tavik::UI::MainMenu
