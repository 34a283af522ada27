#include "games/parking/tasks/DailyBoxNewItem.h"

#include "common/tasks/TaskActivity.h"
#include "games/parking/helpers/Reports.h"
#include "games/parking/helpers/UIShowHelper.h"
#include "games/parking/tasks/DailyTaskRewardNewUI.h"
#include "games/parking/tasks/RewardSlots.h"

namespace Proj_Tavik::UI::MainMenu {

using namespace CommonGameModule;
using Activity::Task::TaskActivity;

void DailyBoxNewItem::InitializeComponent() {
    ParkingItem::InitializeComponent();
    AddClick(Btn_Box, &DailyBoxNewItem::OnClickItem);
    AddClick(Btn_RewardShow, &DailyBoxNewItem::HideBoxRewrd);
    HideBoxRewrd();
    Listen(Msg::HideBoxReward, Delegate<const Args&>(this, [this](const Args& args) {
               if (args[0].As<int>() != Data.id) HideBoxRewrd();
           }));
}

void DailyBoxNewItem::SetData(const BoxItemData& shown) {
    Data = shown;
    ShowBox();
}

bool DailyBoxNewItem::Reached() const {
    const auto* set = TaskActivity::Set(int(Data.taskTp));
    return set && set->taskData && set->taskData->ext->livenessValue >= Data.livenessItemData.livenessValue;
}

/// One that can be opened shakes.
void DailyBoxNewItem::ShowBox() {
    SetText(livenessText_Off, ToText(Data.livenessItemData.livenessValue));
    const bool closed = Data.livenessItemData.state == 0, daily = Data.taskTp == TaskTP::dailyTask;
    const std::string picture = Format(closed ? (daily ? "yelm_dailygb_icon0{0}" : "yelm_weeklygb_icon0{0}")
                                              : (daily ? "yelm_dailydk_icon0{0}" : "yelm_weeklydk_icon0{0}"),
                                       daily ? Data.id : Data.id + 3);
    UIExtension::SetSprite(closed ? Img_BoxOff.Get() : Img_BoxOn.Get(), picture, "DailyTaskUI");
    Show(Img_BoxOff, closed);
    Show(Img_BoxOn, !closed);
    Show(Reached_On, Reached());
    if (livenessText_Off) livenessText_Off->SetColor(Reached() ? Color::White() : Color::Hex(0x6b3f1d));
    auto* shake = Img_BoxOff ? Img_BoxOff.Object()->Get<ClipPlayer>() : nullptr;
    if (!shake || !closed) return;
    if (Reached()) {
        if (!shake->Playing()) shake->Play("ChestReady");
    } else {
        shake->Stop();
        Img_BoxOff.Object()->SetLocalEuler({});
        Img_BoxOff.Object()->SetLocalScale(1);
    }
}

void DailyBoxNewItem::OnClickItem() {
    if (Data.livenessItemData.state != 0 || Btn_RewardShow.Object()->ActiveSelf()) return;
    AudioMediator::PlayClickAudio();
    if (!Reached()) return ShowReward();
    UIModule::I().Show<DailyTaskRewardNewUI>(UI_Name::DailyTaskNewUI, Data);
}

void DailyBoxNewItem::ShowReward() {
    const auto* row = ActivityConfigMgr::I().GetLivenessConfig(Data.livenessItemData.id);
    if (!row) return;
    ShowRewards(RewardView::Of(row->rewards), RewardShow.Get(), SkinReward_Icon.Get(), "X {0}");
    Show(Btn_RewardShow, true);
    MsgDispatcher::SendMessage(Msg::HideBoxReward, {Data.id});
}

void DailyBoxNewItem::HideBoxRewrd() { Show(Btn_RewardShow, false); }

}  // namespace Proj_Tavik::UI::MainMenu
