#include "games/parking/tasks/DailyBoxItem.h"

#include "common/tasks/TaskActivity.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/player/Reports.h"
#include "games/parking/tasks/DailyTaskRewardUI.h"
#include "games/parking/tasks/RewardSlots.h"

namespace Proj_Tavik::UI::MainMenu {

using namespace CommonGameModule;
using Activity::Task::TaskActivity;

void DailyBoxBase::InitializeComponent() {
    ParkingItem::InitializeComponent();
    AddClick(Btn_RewardShow, &DailyBoxBase::HideBoxRewrd);
    HideBoxRewrd();
    Listen(Msg::HideBoxReward, [this](const Args& args) {
        if (args[0].As<int>() != Data.id) HideBoxRewrd();
    });
}

void DailyBoxBase::SetData(const BoxItemData& shown) {
    Data = shown;
    ShowBox();
}

float DailyBoxBase::Way() const {
    const auto* set = TaskActivity::Set(int(Data.taskTp));
    if (!set || !set->taskData) return 0;
    const int points = set->taskData->ext->livenessValue, needed = Data.livenessItemData.livenessValue;
    return points >= needed ? 1 : float(points) / float(needed);
}

/// One that can be opened shakes.
void DailyBoxBase::ShowBox() {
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

void DailyBoxBase::OnClickItem() {
    if (Data.livenessItemData.state != 0 || Btn_RewardShow.Object()->ActiveSelf()) return;
    AudioMediator::PlayClickAudio();
    if (!Reached()) return ShowReward();
    UIModule::I().Show<DailyTaskRewardNewUI>(UI_Name::DailyTaskNewUI, Data);
}

void DailyBoxBase::ShowReward() {
    const auto* row = ActivityConfigMgr::I().GetLivenessConfig(Data.livenessItemData.id);
    if (!row) return;
    constexpr float row1 = 190, row2 = 300;  // of the bubble, with two rewards side by side
    const auto rewards = RewardView::Of(row->rewards);
    Show(Btn_RewardShow, true);
    Btn_RewardShow.Object()->SetHeight(rewards.size() > 2 ? row2 : row1);
    ShowRewards(rewards, RewardShow.Get(), SkinReward_Icon.Get(), "X {0}");
    MsgDispatcher::SendMessage(Msg::HideBoxReward, {Data.id});
}

void DailyBoxBase::HideBoxRewrd() { Show(Btn_RewardShow, false); }

// --- the first layout ---

void DailyBoxItem::InitializeComponent() {
    DailyBoxBase::InitializeComponent();
    if (Btn_Box) Btn_Box->onClick.Add(Bind<&DailyBoxItem::OnClickItem>(this));
}

void DailyBoxItem::ShowBox() {
    DailyBoxBase::ShowBox();
    SetText(livenessText_On, ToText(Data.livenessItemData.livenessValue));
    Show(livenessText_On, Data.livenessItemData.state != 0);
    if (Img_Ring) Img_Ring->SetProgress(Way());
}

}  // namespace Proj_Tavik::UI::MainMenu
