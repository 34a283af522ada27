#pragma once
#include "engine/tween/Tween.h"
#include "framework/core/SingleClass.h"
#include "games/watersort/achievements/AchievementCtl.h"
#include "games/watersort/achievements/RewardPage.h"
#include "games/watersort/ranking/RankPage.h"
#include "games/watersort/tasks/PlayerTitleUI.h"
#include "games/watersort/toolkit/PooledItems.h"
#include "games/watersort/toolkit/TabbedPages.h"
#include "shell/widgets/MidLayoutMono.h"

namespace DrombPuzzle::UI::MainMenu {

/// A task: how far it is, what it pays, and the button that claims it.
class TaskItem : public PooledItem {
public:
    void Awake() override;
    void SetData(const TaskConfig& shown);

    Outlet<SceneObject> Ready{this, "Ready"};
    Outlet<SceneObject> Done{this, "Done"};
    Outlet<Image> AchiIcon{this, "AchiIcon"};
    Outlet<Text> AchiPointText{this, "AchiPointText"};
    Outlet<Text> TaskNameText{this, "TaskNameText"};
    Outlet<Text> TaskDescText{this, "TaskDescText"};
    Outlet<Image> ProVImage{this, "ProVImage"};
    Outlet<Text> ProText{this, "ProText"};
    Outlet<SceneObject> RewadCoinObj{this, "RewadCoinObj"};
    Outlet<Image> RewardPopIconImg{this, "RewardPopIconImg"};
    Outlet<Text> RewardPopNumTxt{this, "RewardPopNumTxt"};
    Outlet<Button> GetButton{this, "GetButton"};
    Outlet<SceneObject> ComImg{this, "ComImg"};

private:
    void OnGetButton();
    const TaskConfig* task = nullptr;
};

/// A chest that points open.
class AchievementBoxItem : public BaseItem {
public:
    void Awake() override;
    void SetData(const TaskConfig& shown);

    Outlet<SceneObject> Reached{this, "Reached"};
    Outlet<Image> CloseBoxImage{this, "CloseBoxImage"};
    Outlet<Image> OpenBoxImage{this, "OpenBoxImage"};
    Outlet<Text> TargetValueText{this, "TargetValueText"};
    Outlet<SceneObject> LigEffObj{this, "LigEffObj"};

private:
    void OnBoxClick();
    const TaskConfig* box = nullptr;
};

/// What the player's playing adds up to, as a page beside the home screen that has pages itself: tasks, with chests
/// along their points; what he has collected; the ranking.
///
/// Opened with: the page beside the home screen; the carousel that it lies in; true for the tasks alone.
class AchievementUI : public BaseUI {
public:
    AchievementUI() : BaseUI(EUINode::UIWindow) {}
    void Awake() override;
    void Refresh() override;
    void CloseBefore() override;
    /// Turns to the page that `AchievementCtl` names.
    void ShowAskedPage();

    Outlet<Text> TitleText_C{this, "TitleText_C"};
    Outlet<SceneObject> Board{this, "Board"};
    Outlet<MidLayoutMono> LableBtnsObj{this, "LableBtnsObj"};
    Outlet<Button> AchievementLableButton{this, "AchievementLableButton"}, RewardButton{this, "RewardButton"},
        RankLableButton{this, "RankLableButton"};
    Outlet<SceneObject> AchiRedReportDotObj{this, "AchiRedReportDotObj"};  // something can be claimed
    Outlet<NorSliderHorMono> ScrollAchiPage{this, "ScrollAchiPage"};
    Outlet<SceneObject> AchiScrollViewObj{this, "AchiScrollViewObj"};
    ItemOutlet<RewardPage> RewardScrollViewObj{this, "RewardScrollViewObj"};
    ItemOutlet<RankPage> RankScrollViewObj{this, "RankScrollViewObj"};

    // --- the tasks ---
    Outlet<SceneObject> AchiIconImage{this, "AchiIconImage"};
    Outlet<Text> CurAchiPointText{this, "CurAchiPointText"};
    Outlet<Image> ProVImage{this, "ProVImage"};
    Outlet<SceneObject> BoxObj{this, "BoxObj"};
    Outlet<ScrollView> TaskScrollView{this, "TaskScrollView"};
    Outlet<SceneObject> AchiPointsObj{this, "AchiPointsObj"};  // flies from a claimed task to the points
    Outlet<Button> btnTitle{this, "btnTitle"};
    Outlet<SceneObject> TitleRedDot{this, "TitleRedDot"};
    Outlet<SceneObject> objNoTitle{this, "objNoTitle"};
    ItemOutlet<TitlePlate> CurTitle{this, "CurTitle"};

private:
    bool IsOpen(RankPageName page) const;
    void BindTabs();
    void LoadPage(RankPageName page);

    void LoadTasks();
    void RefreshRows();
    void RefreshBoxes();
    void RefreshAchiPoint();
    void RefreshNews();
    void OnAchiPointShow(const Args& args);

    TabbedPages<RankPageName> pages;
    PooledItems<TaskItem> taskItems;
    std::vector<Ref<AchievementBoxItem>> achievementBoxItems;
    bool hasTasks = false;  // they have been asked for
    Tween pointFlight, barTween;
};

}  // namespace DrombPuzzle::UI::MainMenu
