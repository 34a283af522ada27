#pragma once
#include "framework/core/time/NormalTimeHelper.h"
#include "framework/ui/UI.h"
#include "games/watersort/tasks/PlayerTitleUI.h"
#include "shell/widgets/AutoLayout_M.h"
#include "shell/widgets/UIDragEventPass.h"

namespace DrombPuzzle::UI::MainMenu {

/// The ranking: who the player is, and who stands around him. A page of `AchievementUI`, or all of `RankList_insertUI`.
class RankPage : public BaseItem {
public:
    void Awake() override;
    /// Brings the rows, once. Drags across the list go to that carousel.
    void Show(SceneObject* carousel);
    /// Before its window closes.
    void Close();

    Outlet<SceneObject> objPlayerInfoShow{this, "objPlayerInfoShow"};
    Outlet<SceneObject> objTipShow{this, "objTipShow"};  // in its place on the stick mode's home
    Outlet<Text> texStickTip{this, "texStickTip"};
    Outlet<UIDragEventPass> RankScrollView{this, "RankScrollView"}, RankScrollView_S{this, "RankScrollView_S"};
    Outlet<VerticalLayout_M> Content{this, "Content"}, Content_S{this, "Content_S"};
    Outlet<Image> imgPlayerHead{this, "imgPlayerHead"}, imgPlayerHeadFrame{this, "imgPlayerHeadFrame"};
    Outlet<Button> btnChangeHead{this, "btnChangeHead"}, btnChangeName{this, "btnChangeName"},
        btnChangeTitle{this, "btnChangeTitle"};
    Outlet<Text> texPlayerName{this, "texPlayerName"}, texChangeNameCoin{this, "texChangeNameCoin"};
    ItemOutlet<TitlePlate> PlayerTitle{this, "PlayerTitle"};
    Outlet<SceneObject> objNoPlayerTitle{this, "objNoPlayerTitle"};
    Outlet<SceneObject> PlatyerRankItem{this, "PlatyerRankItem"};  // where he stands
    Outlet<Text> texPlayerRank_item{this, "texPlayerRank_item"}, texPlayerScore_item{this, "texPlayerScore_item"};
    Outlet<SceneObject> objChangeTitleRedPoint{this, "objChangeTitleRedPoint"};

private:
    void ShowPlayerCard();
    void RefreshName();
    void RefreshHead();
    /// Another title is worn, or one waits to be looked at.
    void RefreshTitle();
    void ShowPlace();

    GameFramework::NormalTimeHelper everySecond{GameFramework::TimeType::EverySec};
    bool isShown = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
