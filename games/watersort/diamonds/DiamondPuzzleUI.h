#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/chapters/BlockTexture.h"

namespace DrombPuzzle::UI::MainMenu {

/// The album of pictures that diamonds uncover.
class DiamondPuzzleUI : public BaseUI {
public:
    DiamondPuzzleUI() : BaseUI(EUINode::UIPopup) {}
    void InitializeComponent() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;
    void Dispose() override;
    /// Another chapter shows, or this one has changed.
    void RefreshSelectFlag();

    Outlet<RawImage> imgBg{this, "imgBg"};
    Outlet<RawImage> imgLock{this, "imgLock"};
    Outlet<RawImage> imgTopic{this, "imgTopic"};
    Outlet<Text> texUnlockDiamondNum{this, "texUnlockDiamondNum"};
    Outlet<Text> texDiamondNum{this, "texDiamondNum"};
    Outlet<Text> texActivityName{this, "texActivityName"};
    Outlet<Text> texPuzzleName{this, "texPuzzleName"};
    Outlet<Text> TitleText_C{this, "TitleText_C"};
    Outlet<Text> TitleText_R{this, "TitleText_R"};
    Outlet<Text> texGetComTime{this, "texGetComTime"};
    Outlet<Button> btnBack{this, "btnBack"};
    Outlet<Button> btnNext{this, "btnNext"};
    Outlet<Button> btnPre{this, "btnPre"};
    Outlet<Button> btnUnlock{this, "btnUnlock"};
    Outlet<SceneObject> selectContent{this, "selectContent"};
    Outlet<SceneObject> objPlaxpuzzle{this, "objPlaxpuzzle"};
    Outlet<SceneObject> texCom{this, "texCom"};
    Outlet<SceneObject> objPlaxpuzzleLevel{this, "objPlaxpuzzleLevel"};
    Outlet<SceneObject> objCom{this, "objCom"};
    Outlet<SceneObject> objLock{this, "objLock"};
    Outlet<BlockTexture> imgPlaxPuzzle{this, "imgPlaxPuzzle"};

private:
    void RefreshBgSkin();
    void RefreshDiamondNum();
    void OnClickUnlock();
};

}  // namespace DrombPuzzle::UI::MainMenu
