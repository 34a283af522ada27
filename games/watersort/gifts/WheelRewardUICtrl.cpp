#include "games/watersort/gifts/WheelRewardUICtrl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/gifts/WheelRewardUI.h"
#include "games/watersort/toolkit/SmallBehaviours.h"

namespace DrombPuzzle {

using CommonGameModule::SpinPlan;
using CommonGameModule::Wheel;
using UI::MainMenu::WheelItem;
using UI::MainMenu::WheelRewardUI;

namespace {

struct Pace {
    std::vector<WheelConfigTool::SpedData> stretches;  // seconds, and degrees in them
    float cruise = 0, cruiseSeconds = 0;               // degrees a second, and how long it takes to get there
};

Pace ReadPace() {
    if (const Ref<WheelConfigTool> tool = WheelConfigTool::I; tool && tool->isUseConfig)
        return {tool->wheelAddSpeValue, static_cast<float>(tool->wheelTempSped),
                static_cast<float>(tool->wheelTempSpedT)};
    Pace pace{{}, static_cast<float>(Settings().wheelTempSped), InSeconds(Settings().wheelTempSpedT)};
    for (const std::string& text : Settings().wheelAddSpeValue) {  // "400_120": milliseconds and degrees
        const std::vector<std::string> parts = Split(text, '_');
        const int milliseconds = ParseInt(parts.front()).value_or(0), degrees = ParseInt(parts.back()).value_or(0);
        if (parts.size() == 2 && milliseconds > 0)
            pace.stretches.push_back({InSeconds(milliseconds), static_cast<float>(degrees)});
        else
            CLog::Error("wheelAddSpeValue can't be read: " + text);
    }
    return pace;
}

}  // namespace

WheelRewardUI* WheelRewardUICtrl::wheelRewardUI() const { return GameFramework::UIModule::I().GetUI<WheelRewardUI>(); }

void WheelRewardUICtrl::StartLoadWheelItems(SceneObject* disc, std::function<void()> loaded) {
    CloseUIBefore();
    const std::vector<WheelComRewardData>& rewards = Gifts().curRewardDatas;
    const int count = static_cast<int>(rewards.size());
    wheel.slots = std::max(1, count);
    const auto show = [this, rewards](WheelItem& item, int place) {
        item.gameObject->SetLocalEuler({0, 0, wheel.SlotAngle(place)});
        item.SetData(rewards[static_cast<size_t>(place)], place);
    };
    wheelItems.Fill("ui/MainMenu/items/WheelItem", disc, count, show, std::move(loaded));
}

SpinPlan WheelRewardUICtrl::PlanSpin(float startAngle, const Wheel& wheel, int slot) {
    constexpr float LastSeconds = 3;
    const Pace pace = ReadPace();
    const float start = startAngle - 360 * std::ceil(startAngle / 360);  // above -360, up to 0
    std::vector<SpinPlan::Stretch> plan;
    float angle = start, speed = 0;
    for (const auto& [seconds, degrees] : pace.stretches) {
        plan.push_back({seconds, angle -= degrees});
        speed = 2 * degrees / seconds - speed;  // even acceleration
    }
    if (pace.cruiseSeconds > 0 && (speed >= pace.cruise || speed == 0))
        plan.push_back({pace.cruiseSeconds, angle -= pace.cruiseSeconds * (speed + pace.cruise) / 2});
    const int turns = static_cast<int>(-angle / 360) + 2;
    plan.push_back({LastSeconds, wheel.StopAngle(slot, turns)});
    return SpinPlan(start, plan);
}

void WheelRewardUICtrl::Draw(bool isFree) {
    slot = Gifts().CurCanGetGiftIndex();
    reward = slot < static_cast<int>(Gifts().curRewardDatas.size()) ? Gifts().curRewardDatas[static_cast<size_t>(slot)]
                                                                    : Gifts().rewardSystem->GetDefaultRewardData();
    Gifts().GetCurGift(reward, isFree);
}

void WheelRewardUICtrl::StartRot(SceneObject* disc, std::function<void()> stopped) {
    const float angle = disc->LocalEuler().z;
    CLog::LogByColor(LogTAG::GameTAG1, "FF0000", Format("InitWheelData：{0}", angle));
    const auto show = [this, slot = slot, reward = reward, stopped = std::move(stopped)] {
        RewardSystem<ComRewardData>::RewardGetPops().push_back(
            {static_cast<ItemType>(reward.RewardType), reward.RewardNum});
        if (static_cast<size_t>(slot) < wheelItems.size())
            PunchScale(wheelItems[static_cast<size_t>(slot)]->imgItemIcon.Object(), Vec3(0.6f, 0.6f, 0), 0.6f, 3);
        Tween::Call(
            [stopped] {
                GameFramework::MsgDispatcher::SendMessage(Msg::RefreshCoinShow);
                RewardSystem<ComRewardData>::ShowRewardPopStatic();
                stopped();
            },
            0.6f)
            .Under(this);
    };
    spin.Stop();
    spin = CommonGameModule::SpinWheel(disc, wheel, PlanSpin(angle, wheel, slot), [](bool alone) {
        AudioCtrl::PlayAudio(alone ? SoundId::SlowWheelTick : SoundId::WheelTick);
    });
    spin.OnComplete(show);
}

void WheelRewardUICtrl::CloseUIBefore() {
    spin.Stop();
    wheelItems.Recycle();
}

}  // namespace DrombPuzzle
