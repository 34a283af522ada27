#include "games/watersort/achievements/AchievementUI.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeScreen.h"
#include "games/watersort/tasks/TaskControl.h"
#include "games/watersort/tasks/TitleControl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "shell/widgets/AtlasExtension.h"
#include "shell/widgets/Sway.h"

namespace DrombPuzzle::UI::MainMenu {

using GameFramework::MsgDispatcher;
using TaskState = TaskConst::TaskState;

namespace {
TaskControl& Tasks() { return TaskControl::I(); }

const char* TitleOf(RankPageName page) {
    if (page == RankPageName::TaskPage) return "TaskUI_Title";
    return page == RankPageName::RankPage ? "RankUI_Title" : "RewardPlaxpuzzleUI_T";
}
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
        TaskNameText->SetText(GameFramework::LangText(type->TaskTypeName) + ToText(shown.TaskID % 100));
    }
    TaskDescText->SetText(Tasks().TextOf(shown));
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
    OpenBoxImage.Object()->SetActive(state == TaskState::Com);
    AtlasExtension::SetSpriteNew(CloseBoxImage.Get(), shown.rewardIconName, shown.rewardIconAtlaName);
    AtlasExtension::SetSpriteNew(OpenBoxImage.Get(), shown.rewardIconName + "_1", shown.rewardIconAtlaName);
    TargetValueText->SetText(ToText(shown.TaskTarget));
    TargetValueText->SetColor(state == TaskState::Start ? Color::Hex(0x6B3F1D) : Color::White());
}

void AchievementBoxItem::OnBoxClick() {
    AudioCtrl::PlayAudio(SoundId::Click);
    if (box) Tasks().GetReward(*box, {});
}

// --- pages ---

void AchievementUI::Awake() {
    UtilityHelper::ChangeFont(gameObject.Get());
    if (auto* page = GetArg<SceneObject*>(0)) {
        gameObject->SetParent(page, Keep::Local);
        gameObject->Stretch();
    }
    for (SceneObject* box : BoxObj->Children()) achievementBoxItems.emplace_back(BindItem<AchievementBoxItem>(box));
    if (!Switches().isOpenPlayerInfo) {
        btnTitle.Object()->SetActive(false);
        SceneObject* list = TaskScrollView.Object();  // it takes the titles' place
        list->SetOffsets(list->OffsetMin(), {list->OffsetMax().x, btnTitle.Object()->OffsetMax().y});
    }
    AddClick(btnTitle, Clicks([] { OpenWindow("PlayerTitleUI"); }));
    BindTabs();
    MsgDispatcher::AddEventListener(Msg::RefreshTaskListShow, Bind<&AchievementUI::RefreshRows>(this));
    MsgDispatcher::AddEventListener(Msg::RrfreshTaskRedPointShow, Bind<&AchievementUI::RefreshNews>(this));
    MsgDispatcher::AddEventListener(Msg::RefreshAchiPointShow, Bind<&AchievementUI::OnAchiPointShow>(this));
}

bool AchievementUI::IsOpen(RankPageName page) const {
    if (page == RankPageName::TaskPage) return Switches().isOpenArchieve;
    if (GetArg<bool>(2)) return false;
    return page == RankPageName::RankPage ? Switches().isShowRank : RewardPage::IsOpen();
}

void AchievementUI::BindTabs() {
    const TabbedPages<RankPageName>::Page all[] = {
        {RankPageName::TaskPage, AchievementLableButton.Object(), AchiScrollViewObj.Get()},
        {RankPageName::RewardPage, RewardButton.Object(), RewardScrollViewObj->gameObject.Get()},
        {RankPageName::RankPage, RankLableButton.Object(), RankScrollViewObj->gameObject.Get()}};
    for (const auto& page : all) {
        page.view->SetActive(false);  // binding an item has shown it
        page.tab->SetActive(IsOpen(page.name));
        if (!IsOpen(page.name)) continue;
        pages.open.push_back(page);
        AddClick(page.tab, [this, name = page.name] {
            if (pages.IsShown(name)) return;
            AudioCtrl::PlayAudio(SoundId::Click);
            pages.Show(name);
        });
    }
    LableBtnsObj.Object()->SetActive(pages.open.size() > 1);
    if (pages.open.size() < 2)  // it takes the place of the tabs
        Board->SetOffsets(Board->OffsetMin(), {Board->OffsetMax().x, Board->OffsetMax().y + 100});
    LableBtnsObj->ResetLayOut();
}

void AchievementUI::Refresh() {
    TitleControl::I().CheckAll();
    RefreshNews();
    const auto* carousel = GetArg<Component*>(1);
    pages.onShown = [this](RankPageName page) { TitleText_C->SetText(GameFramework::LangText(TitleOf(page))); };
    pages.onFill = [this](RankPageName page) { LoadPage(page); };
    pages.Start(scope, *ScrollAchiPage.Get(), AchievementCtl::Instance().pageName,
                carousel ? carousel->Owner() : nullptr);
}

void AchievementUI::LoadPage(RankPageName page) {
    SceneObject* carousel = ScrollAchiPage.Object();
    if (page == RankPageName::TaskPage && !std::exchange(hasTasks, true)) LoadTasks();
    if (page == RankPageName::RewardPage)
        RewardScrollViewObj->Show(std::exchange(AchievementCtl::Instance().rewardPage, RewardPageName::None), carousel);
    if (page == RankPageName::RankPage) RankScrollViewObj->Show(carousel);
}

void AchievementUI::ShowAskedPage() { pages.Show(AchievementCtl::Instance().pageName, false); }

void AchievementUI::CloseBefore() {
    BaseUI::CloseBefore();
    AchievementCtl::Instance().pageName = RankPageName::TaskPage;
    AchievementCtl::Instance().rewardPage = RewardPageName::None;
    if (!isInstance) return;  // the home screen was left before this page had come
    RewardScrollViewObj->Recycle();
    RankScrollViewObj->Close();
    pointFlight.Stop();
    barTween.Stop();
    taskItems.Recycle();
}

// --- the tasks ---

void AchievementUI::LoadTasks() {
    const auto show = [](TaskItem& item, int place) {
        const std::vector<const TaskConfig*> tasks = Tasks().ShowItemList();
        const bool isThere = place < static_cast<int>(tasks.size());  // some may have been claimed meanwhile
        item.gameObject->SetActive(isThere);
        if (isThere) item.SetData(*tasks[static_cast<size_t>(place)]);
    };
    taskItems.Fill("ui/mainmenu/items/TaskItem", TaskScrollView->content.Get(),
                   static_cast<int>(Tasks().ShowItemList().size()), show);
    RefreshAchiPoint();
}

void AchievementUI::RefreshRows() {
    if (!gameObject) return;  // the home screen was left, and took its pages along
    const std::vector<const TaskConfig*> tasks = Tasks().ShowItemList();
    for (size_t i = 0; i < taskItems.size(); ++i) {
        taskItems[i]->gameObject->SetActive(i < tasks.size());
        if (i < tasks.size()) taskItems[i]->SetData(*tasks[i]);
    }
    RefreshBoxes();
}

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
    if (!gameObject) return;
    pointFlight.Stop();
    if (!args[0].As<bool>()) return RefreshAchiPoint();
    AchiPointsObj->SetActive(true);
    AchiPointsObj->SetPosition(Tasks().curArchiPointFlyStartPos);
    pointFlight = MoveTo(AchiPointsObj.Get(), AchiIconImage->Position(), 0.45f).SetEase(Ease::InOutQuad).Under(this);
    pointFlight.OnComplete([this] {
        AchiPointsObj->SetActive(false);
        CurAchiPointText->SetText(ToText(Tasks().ArchPointV()));
        PunchScale(AchiIconImage.Get(), Vec3(0.2f, 0.2f, 0), 0.3f, 3);
        AudioCtrl::PlayAudio(SoundId::Claimed);
        barTween.Stop();
        barTween = FillTo(ProVImage.Object(), Tasks().ArchPointVPro(), 0.4f).SetEase(Ease::OutCubic).Under(this);
        RefreshBoxes();
    });
}

void AchievementUI::RefreshNews() {
    if (!gameObject) return;
    int tip = 0;
    AchiRedReportDotObj->SetActive(Tasks().CheckHaveNeedPopTipTask(tip, false));
    const PlayerTitleConfig* title = TitleControl::I().GetCurUseTitle();
    objNoTitle->SetActive(!title);
    CurTitle->gameObject->SetActive(title);
    if (title) CurTitle->SetData(*title, true);
    TitleRedDot->SetActive(!TitleControl::I().needShowRedPointIDs.empty());
}

}  // namespace DrombPuzzle::UI::MainMenu
