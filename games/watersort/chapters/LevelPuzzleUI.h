#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/chapters/BlockTexture.h"
#include "shell/widgets/AutoLayout_M.h"
#include "shell/widgets/MidLayoutMono.h"
#include "shell/widgets/UIDragEventPass.h"

namespace DrombPuzzle::UI::MainMenu {

/// The page of pictures on the stick mode's home. Opened with the place that it fills and that screen's carousel.
class LevelPuzzleUI : public BaseUI {
public:
    LevelPuzzleUI() : BaseUI(EUINode::UIWindow) {}
    void InitializeComponent() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;
    /// Another chapter shows.
    void RefreshSelectFlag();

    Outlet<RawImage> imgTopic{this, "imgTopic"};
    Outlet<SceneObject> objPlaxpuzzle{this, "objPlaxpuzzle"};
    Outlet<Text> texActivityName{this, "texActivityName"};
    Outlet<BlockTexture> imgPlaxPuzzle{this, "imgPlaxPuzzle"};
    Outlet<Text> texPuzzleName{this, "texPuzzleName"};
    Outlet<Button> btnNext{this, "btnNext"};
    Outlet<Button> btnPre{this, "btnPre"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<Button> btnReward{this, "btnReward"};
    Outlet<Button> btnBack{this, "btnBack"};
    Outlet<Button> btnSort{this, "btnSort"};
    Outlet<MidLayoutMono> objSelectTab{this, "objSelectTab"};
    Outlet<Text> TitleText_C{this, "TitleText_C"};
    Outlet<Text> TitleText_R{this, "TitleText_R"};
    Outlet<SceneObject> objRewards{this, "objRewards"};
    Outlet<SceneObject> objPlaxpuzzleLevel{this, "objPlaxpuzzleLevel"};
    Outlet<GridLayout_M> objContent{this, "objContent"};
    Outlet<Text> texSort{this, "texSort"};
    Outlet<UIDragEventPass> RewardScrollView{this, "RewardScrollView"};
    Outlet<Text> texGetComTime{this, "texGetComTime"};
    Outlet<SceneObject> objCom{this, "objCom"};
    Outlet<SceneObject> imgSort{this, "imgSort"};
    Outlet<Text> texNone{this, "texNone"};  // while there is no picture

private:
    void ShowRewards(bool show);
    void Sort(bool byTime);
    void Start();

    bool isSortAscending = true;
};

}  // namespace DrombPuzzle::UI::MainMenu
