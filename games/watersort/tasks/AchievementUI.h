#pragma once
#include "engine/tween/Tween.h"
#include "framework/core/PooledRows.h"
#include "framework/ui/UI.h"
#include "games/watersort/tasks/PlayerTitleUI.h"
#include "games/watersort/tasks/RewardPage.h"

namespace DrombPuzzle::UI::MainMenu {

/// A task: how far it is, what it pays, and the button that claims it.
class TaskItem : public BaseItem {
public:
    void Awake() override;
    void SetData(const TaskConfig& shown);
    void Recycle();

    Outlet<SceneObject> Ready{this, "Ready"};
    Outlet<SceneObject> Done{this, "Done"};
    Outlet<Image> AchiIcon{this, "AchiIcon"};
    Outlet<Text> AchiPointText{this, "AchiPointText"};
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
    Outlet<SceneObject> OpenBoxImage{this, "OpenBoxImage"};
    Outlet<Text> TargetValueText{this, "TargetValueText"};
    Outlet<SceneObject> LigEffObj{this, "LigEffObj"};

private:
    void OnBoxClick();
    const TaskConfig* box = nullptr;
};

/// The tasks, as a page beside the home screen: chests along the points above, and below them a row for each kind of task.
///
/// Opened with: the page.
class AchievementUI : public BaseUI {
public:
    AchievementUI() : BaseUI(EUINode::UIWindow) {}
    void Awake() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;
    /// The ranking lies on the same page; one of the two is seen.
    void ShowTasks(bool on) { Safe->SetActive(on); }
    /// From home or a window over it to what the player has collected.
    static void GoToRewards(RewardPageName list);

    Outlet<SceneObject> Safe{this, "Safe"};
    Outlet<SceneObject> Board{this, "Board"};
    Outlet<Button> RankLableButton{this, "RankLableButton"};
    Outlet<Button> RewardButton{this, "RewardButton"};
    ItemOutlet<RewardPage> Rewards{this, "Rewards"};  // lies where the tasks are; one of the two is seen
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
    void ShowRewards(RewardPageName list);
    void HideRewards();
    static Routine ShowRewardsOnceOpen(RewardPageName list);
    void ShowRow(SceneObject* object, int place);
    void RefreshRows();
    void RefreshBoxes();
    void RefreshAchiPoint();
    void RefreshTitle();
    void OnAchiPointShow(const Args& args);

    std::vector<Ref<TaskItem>> taskItems;
    std::vector<Ref<AchievementBoxItem>> achievementBoxItems;
    GameFramework::ObjectPool::PooledRows rows;
    Tween pointFlight, barTween;
};

}  // namespace DrombPuzzle::UI::MainMenu
