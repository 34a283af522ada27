#include "games/parking/city/screens/TaskUI.h"

#include "games/parking/data/CityMessages.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/player/Reports.h"
#include "shell/widgets/LetRest.h"

using namespace GameFramework;

namespace Proj_Tavik::UI::MainUI {

// --- a task ---

void TaskItem::InitializeComponent() {
    MainMenu::TaskItem::InitializeComponent();
    AddClick(btn_finish_task, [this] {
        AudioMediator::PlayClickAudio();
        Claim(0);
    });
}

void TaskItem::ShowState(bool done) {
    GameFramework::Show(btn_finish_task, done);
    GameFramework::Show(btn_noFinish_task, !done && !HasVideos());
    for (const auto* reward : {&task_reward01, &task_reward02}) SetText(*reward, ToText(config->reward));
}

void TaskItem::ShowPaid() {
    MainMenu::TaskItem::ShowPaid();
    SceneObject* from = btn_finish_task ? btn_finish_task.Object() : gameObject.Get();
    MsgDispatcher::SendMessage(Msg::AddGoldTween, {from->Position(), config->reward});
}

// --- all three ---

void TaskUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    OnTap(btnClose, [this] {
        CloseSelf();
        if (const BaseUI* city = UIModuleHelp::Get("MainUI")) LetRest(city->gameObject.Get());  // it has videos there
    });
    SetText(textGoldCount, ToText(User().GetGold()));
    Listen(Msg::AddGoldTween, Bind<&TaskUI::AddGoldTween>(this));
    const auto& tasks = Tasks().gameTaskGroup.gameTasks;
    SceneObject* const rows[] = {first.Get(), second.Get(), third.Get()};
    for (size_t slot = 0; slot < std::min(std::size(rows), tasks.size()); ++slot) {
        if (!rows[slot]) continue;
        auto* item = New<TaskItem>();
        item->SetData(int(slot), tasks[slot]);
        item->InstantiateNoNewItem(rows[slot]);
    }
}

void TaskUI::AddGoldTween(const Args& args) {
    const int reward = args[1].As<int>();
    if (reward == 0) return;
    const int before = User().GetGold() - reward;
    MsgDispatcher::SendMessage(Msg::ShowMaskView);
    // The mask goes although this window may have closed meanwhile.
    Tween::Run(
        [this, alive = Ref(this), before, reward](float part) {
            if (alive) SetText(textGoldCount, ToText(before + int(std::lround(float(reward) * part))));
        },
        1)
        .SetEase(Ease::Linear)
        .SetUnscaled()
        .OnComplete([] {
            MsgDispatcher::SendMessage(Msg::HideMaskView);
            MsgDispatcher::SendMessage(CityMsg::RefreshCoinShow);
            MsgDispatcher::SendMessage(Msg::RefreshTaskRp);
        });
    if (goldIcon) MsgDispatcher::SendMessage(Msg::FlyGold, {args[0], goldIcon.Object()->Position()});
}

}  // namespace Proj_Tavik::UI::MainUI
