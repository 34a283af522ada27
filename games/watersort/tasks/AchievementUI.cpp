#include "games/watersort/tasks/AchievementUI.h"

#include "framework/core/MsgDispatcher.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/home/HomeMenuUI.h"
#include "games/watersort/screens/toolkit/WindowsByName.h"
#include "games/watersort/tasks/TaskControl.h"
#include "games/watersort/tasks/TitleControl.h"
#include "shell/widgets/AtlasExtension.h"
#include "shell/widgets/Sway.h"

namespace DrombPuzzle::UI::MainMenu {

using GameFramework::MsgDispatcher;
using TaskState = TaskConst::TaskState;

namespace {
TaskControl& Tasks() { return TaskControl::I(); }
}

// --- a task ---

void TaskItem::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    AddClick(GetButton, &TaskItem::OnGetButton);
}

void TaskItem::SetData(const TaskConfig& shown) {
    task = &shown;
    const TaskState state = Tasks().StateOf(shown);
    Ready->SetActive(state == TaskState::WaitGet);
    Done->SetActive(state == TaskState::Com);
    GetButton.Object()->SetActive(state == TaskState::WaitGet);
    ComImg->SetActive(state == TaskState::Com);

    if (const TaskTypeConfig* type = ConfigHelper::GetTaskTypeConfigByTaskID(shown.TaskID)) {
        AtlasExtension::SetSpriteNew(AchiIcon.Get(), type->TaskIconName, type->TaskIconAtlasName);
        TaskDescText->SetText(Format(GameFramework::LangText(type->TaskDescri), shown.TaskTarget));
    }
    const bool isPlace = TaskControl::TypeOf(shown) == TaskConst::TaskType::RankTask;
    const int value = state == TaskState::Start ? Tasks().CurValue(TaskControl::TypeOf(shown)) : shown.TaskTarget;
    ProVImage->SetAmount(state == TaskState::Start ? Tasks().TaskProV(shown) : 1);
    ProText->SetText(isPlace && value < 1 ? ToText(shown.TaskTarget) : Format("{0} / {1}", value, shown.TaskTarget));
    AchiPointText->SetText(ToText(shown.TaskPointV));

    const std::vector<ComRewardData> rewards = TaskControl::RewardsOf(shown);
    const bool isCoin = !rewards.empty() && rewards[0].RewardType == static_cast<int>(ItemType::Coin);
    RewadCoinObj->SetActive(isCoin);
    RewardPopIconImg.Object()->SetActive(!isCoin);
    if (!isCoin) AtlasExtension::SetSpriteNew(RewardPopIconImg.Get(), shown.rewardIconName, shown.rewardIconAtlaName);
    const bool isSkin = !rewards.empty() && rewards[0].RewardType == static_cast<int>(ItemType::Skin);
    RewardPopNumTxt->SetText(rewards.empty() || isSkin ? "" : ToText(rewards[0].RewardNum));
}

void TaskItem::OnGetButton() {
    AudioCtrl::PlayAudio(SoundId::Click);
    if (task) Tasks().GetReward(*task, AchiPointText->Owner()->Position());
}

void TaskItem::Recycle() {
    if (gameObject) GameServices::I().normalPool.UnSpawn(gameObject.Get());
}

// --- a chest ---

void AchievementBoxItem::Awake() { AddClick(CloseBoxImage, &AchievementBoxItem::OnBoxClick); }

void AchievementBoxItem::SetData(const TaskConfig& shown) {
    box = &shown;
    const TaskState state = Tasks().StateOf(shown);
    Reached->SetActive(state != TaskState::Start);
    LigEffObj->SetActive(state == TaskState::WaitGet);
    CloseBoxImage.Object()->SetActive(state != TaskState::Com);
    CloseBoxImage.Object()->Get<Sway>()->SetEnabled(state == TaskState::WaitGet);
    if (state != TaskState::WaitGet) CloseBoxImage.Object()->SetLocalEuler({});
    OpenBoxImage->SetActive(state == TaskState::Com);
    TargetValueText->SetText(ToText(shown.TaskTarget));
    TargetValueText->SetColor(state == TaskState::Start ? Color::Hex(0x6B3F1D) : Color::White());
}

void AchievementBoxItem::OnBoxClick() {
    AudioCtrl::PlayAudio(SoundId::Click);
    if (box) Tasks().GetReward(*box, {});
}

// --- the page ---

void AchievementUI::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    if (auto* page = GetArg<SceneObject*>(0)) {
        gameObject->SetParent(page, Keep::Local);
        gameObject->Stretch();
    }
    for (SceneObject* box : BoxObj->Children()) achievementBoxItems.emplace_back(BindItem<AchievementBoxItem>(box));
    btnTitle.Object()->SetActive(ProcessControl::I().curProcessData.isOpenPlayerInfo);
    RankLableButton.Object()->SetActive(ProcessControl::I().curProcessData.isShowRank && HasWindow("RankList_insertUI"));
    const bool isInStickMode = GetArg<bool>(2);
    RewardButton.Object()->SetActive(!isInStickMode && RewardPage::IsOpen());
    Rewards->gameObject->SetActive(false);
    MsgDispatcher::AddEventListener("RefreshTaskListShow", Bind<&AchievementUI::RefreshRows>(this));
    MsgDispatcher::AddEventListener("RrfreshTaskRedPointShow", Bind<&AchievementUI::RefreshTitle>(this));
    MsgDispatcher::AddEventListener("RefreshAchiPointShow", Bind<&AchievementUI::OnAchiPointShow>(this));
}

void AchievementUI::Refresh() {
    TitleControl::I().CheckAll();
    rows.Fill(GameServices::I().normalPool, "ui/mainmenu/items/TaskItem", static_cast<int>(Tasks().ShowItemList().size()),
              [this](SceneObject* object, int place) { ShowRow(object, place); });
    RefreshAchiPoint();
    RefreshTitle();
}

void AchievementUI::OpenLater() {
    BaseUI::OpenLater();
    AddClick(btnTitle, [] {
        AudioCtrl::PlayAudio(SoundId::Click);
        OpenWindow("PlayerTitleUI");
    });
    AddClick(RankLableButton, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        if (OpenWindow("RankList_insertUI", Args::Of(GetArg<SceneObject*>(0), GetArg<Object*>(1)))) ShowTasks(false);
    });
    AddClick(RewardButton, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        ShowRewards(RewardPageName::None);
    });
    AddClick(Rewards->AchievementLableButton, [this] {
        AudioCtrl::PlayAudio(SoundId::Click);
        HideRewards();
    });
}

// --- what was collected ---

void AchievementUI::ShowRewards(RewardPageName list) {
    Board->SetActive(false);
    Rewards->Show(list);
}

void AchievementUI::HideRewards() {
    Board->SetActive(true);
    Rewards->Recycle();
    Rewards->gameObject->SetActive(false);
}

void AchievementUI::GoToRewards(RewardPageName list) {
    HomeMenuUICtrl& ctrl = HomeMenuUICtrl::Instance();
    HomeMenuUI* home = ctrl.homeMenuUI();
    if (!home) return;
    ctrl.popups.Suspend();  // what else waits comes when the player is back on the path
    home->SetImgFillMask(false);
    home->TurnTo(PageType::RankPage);
    home->scope.Start(ShowRewardsOnceOpen(list));
}

Routine AchievementUI::ShowRewardsOnceOpen(RewardPageName list) {
    const auto page = [] { return GameFramework::UIModule::I().GetUI<AchievementUI>(); };
    co_await Until([page] { return !page() || page()->isInstance; });
    if (!page()) co_return;
    GameFramework::UIModule::I().CloseForName("RankList_insertUI");  // it may lie on the same page
    page()->ShowTasks(true);
    page()->ShowRewards(list);
}

void AchievementUI::CloseBefore() {
    BaseUI::CloseBefore();
    Rewards->Recycle();
    rows.Stop();
    pointFlight.Stop();
    barTween.Stop();
    for (const Ref<TaskItem>& item : std::exchange(taskItems, {}))
        if (item) item->Recycle();
}

void AchievementUI::ShowRow(SceneObject* object, int place) {
    const std::vector<const TaskConfig*> tasks = Tasks().ShowItemList();
    if (!TaskScrollView || place >= static_cast<int>(tasks.size())) return GameServices::I().normalPool.UnSpawn(object);
    ExtesionMethod::NodeInitSetV(object, TaskScrollView->content.Get());
    taskItems.emplace_back(BindItem<TaskItem>(object))->SetData(*tasks[static_cast<size_t>(place)]);
}

void AchievementUI::RefreshRows() {
    const std::vector<const TaskConfig*> tasks = Tasks().ShowItemList();
    for (size_t i = 0; i < std::min(tasks.size(), taskItems.size()); ++i) taskItems[i]->SetData(*tasks[i]);
    RefreshBoxes();
}

// --- points ---

void AchievementUI::RefreshBoxes() {
    const std::vector<const TaskConfig*> boxes = Tasks().ShowBoxes();
    for (size_t i = 0; i < achievementBoxItems.size(); ++i) {
        achievementBoxItems[i]->gameObject->SetActive(i < boxes.size());
        if (i < boxes.size()) achievementBoxItems[i]->SetData(*boxes[i]);
    }
}

void AchievementUI::RefreshAchiPoint() {
    CurAchiPointText->SetText(ToText(Tasks().ArchPointV()));
    ProVImage->SetAmount(Tasks().ArchPointVPro());
    RefreshBoxes();
}

/// Once the prize of a task has been seen, its star flies to the others.
void AchievementUI::OnAchiPointShow(const Args& args) {
    pointFlight.Stop();
    if (!args[0].As<bool>()) return RefreshAchiPoint();
    AchiPointsObj->SetActive(true);
    AchiPointsObj->SetPosition(Tasks().curArchiPointFlyStartPos);
    pointFlight = MoveTo(AchiPointsObj.Get(), AchiIconImage->Position(), 0.45f).SetEase(Ease::InOutQuad).Under(this);
    pointFlight.OnComplete([this] {
        AchiPointsObj->SetActive(false);
        CurAchiPointText->SetText(ToText(Tasks().ArchPointV()));
        PunchScale(AchiIconImage.Get(), Vec3(0.2f, 0.2f, 0), 0.3f, 3);
        barTween.Stop();
        barTween = FillTo(ProVImage.Object(), Tasks().ArchPointVPro(), 0.4f).SetEase(Ease::OutCubic).Under(this);
        RefreshBoxes();
    });
}

void AchievementUI::RefreshTitle() {
    const PlayerTitleConfig* title = TitleControl::I().GetCurUseTitle();
    objNoTitle->SetActive(!title);
    CurTitle->gameObject->SetActive(title);
    if (title) CurTitle->SetData(*title, true);
    TitleRedDot->SetActive(!TitleControl::I().needShowRedPointIDs.empty());
}

}  // namespace DrombPuzzle::UI::MainMenu
