#pragma once
#include "games/watersort/chapters/BlockTexture.h"
#include "games/watersort/toolkit/UtilityPopUIBase.h"
#include "shell/widgets/MidLayoutMono.h"

namespace DrombPuzzle::UI::MainMenu {

/// The event's chapters: a picture in pieces, of which each is a level.
class OnlineLevelPuzzleUI : public UtilityPopUIBase {
public:
    OnlineLevelPuzzleUI() : UtilityPopUIBase(EUINode::UITip) {}
    void Refresh() override;
    void RefreshTime();
    /// Another chapter is shown.
    void RefreshSelectFlag();
    void CloseBefore() override;

    Outlet<Text> texActivityName{this, "texActivityName"};
    Outlet<BlockTexture> imgPlaxPuzzle{this, "imgPlaxPuzzle"};
    Outlet<Text> texPuzzleName{this, "texPuzzleName"};
    Outlet<Text> texPro{this, "texPro"};
    Outlet<Image> imgPro{this, "imgPro"};
    Outlet<Text> texTime{this, "texTime"};
    Outlet<Button> btnPre{this, "btnPre"};
    Outlet<Button> btnNext{this, "btnNext"};
    Outlet<Button> btnStart{this, "btnStart"};
    Outlet<SceneObject> texCom{this, "texCom"};
    Outlet<Button> btnTrophy{this, "btnTrophy"};
    Outlet<MidLayoutMono> objSelectTab{this, "objSelectTab"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<SceneObject> Confetti{this, "Confetti"};

protected:
    void RegisterClickEvents() override;

private:
    void Leave();
    void Start();
    bool isLeaving = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
