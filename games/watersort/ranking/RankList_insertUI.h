#pragma once
#include "framework/core/NormalTimeHelper.h"
#include "framework/ui/UI.h"
#include "shell/widgets/AutoLayout_M.h"
#include "shell/widgets/UIDragEventPass.h"

namespace DrombPuzzle::UI::MainMenu {

/// The ranking as a page beside the home screen: who the player is, and who stands around him.
///
/// Opened with: the page; the carousel that it lies in.
class RankList_insertUI : public BaseUI {
public:
    RankList_insertUI() : BaseUI(EUINode::UIWindow) {}
    void Awake() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

    /// Another title is worn, or one waits to be looked at.
    void RefrehTitleShow();
    void RefreshChangTitleRedPoint();

    Outlet<SceneObject> TopObj{this, "TopObj"};
    Outlet<Button> AchievementLableButton{this, "AchievementLableButton"};  // to the tasks, where they share the page
    Outlet<SceneObject> objPlayerInfoShow{this, "objPlayerInfoShow"};
    Outlet<UIDragEventPass> RankScrollView{this, "RankScrollView"}, RankScrollView_S{this, "RankScrollView_S"};
    Outlet<VerticalLayout_M> Content{this, "Content"}, Content_S{this, "Content_S"};
    Outlet<Image> imgPlayerHead{this, "imgPlayerHead"}, imgPlayerHeadFrame{this, "imgPlayerHeadFrame"};
    Outlet<Button> btnChangeHead{this, "btnChangeHead"}, btnChangeName{this, "btnChangeName"},
        btnChangeTitle{this, "btnChangeTitle"};
    Outlet<Text> texPlayerName{this, "texPlayerName"}, texChangeNameCoin{this, "texChangeNameCoin"},
        texPlayerTitle01{this, "texPlayerTitle01"};
    Outlet<SceneObject> objChangeTitleRedPoint{this, "objChangeTitleRedPoint"};

private:
    void ShowPlayerCard();
    void RefreshName();
    void RefreshHead();
    GameFramework::NormalTimeHelper everySecond{GameFramework::TimeType::EverySec};
};

}  // namespace DrombPuzzle::UI::MainMenu
