#pragma once
#include "games/watersort/toolkit/UI_Name.h"
#include "games/watersort/toolkit/UtilityPopUIBase.h"
#include "shell/widgets/AutoLayout_M.h"
#include "shell/widgets/MidLayoutMono.h"
#include "shell/widgets/SwfitNodeMono.h"

namespace DrombPuzzle::UI::MainMenu {

/// Sound, vibration, the SDK's pages, and the ways out: of the level, or of the game. What it offers depends on the
/// screen that opened it, its `UI_Name` argument.
class SettingUI : public UtilityPopUIBase {
public:
    SettingUI() : UtilityPopUIBase(EUINode::UIAlert) {}
    void InitializeComponent() override;
    void Refresh() override;
    void OpenLater() override;
    void CloseBefore() override;

private:
    void RegisterClickEvents() override;
    void ShowFor(UI_Name opener);
    void RefreshLayout();
    void RefreshSwitches(bool animate);

    void Continue();
    void ContinueG();
    void SwitchSound();
    void SwitchMusic();
    void SwitchVibration();
    void SwitchQuickPass();
    void SetRatio(float ratio);
    void Share();
    void LeaveGame();
    void ExitLevel();
    void Replay();
    void SwitchConsole();
    void RefreshConsoleText();

    UI_Name opener = UI_Name::HomeMenuUI;

    Outlet<Image> imgMask{this, "imgMask"};
    Outlet<SceneObject> imgTitle{this, "imgTitle"};
    Outlet<SceneObject> objBottom{this, "objBottom"};
    Outlet<MidLayoutMono> objTopSwift{this, "objTopSwift"};
    Outlet<VerticalLayout_M> objBtn{this, "objBtn"};
    Outlet<Button> btnContinue{this, "btnContinue"};

    Outlet<Button> btnSoundSwift{this, "btnSoundSwift"};
    Outlet<SwfitNodeMono> imgSoundOff{this, "imgSoundOff"};
    Outlet<SceneObject> objMusic{this, "objMusic"};
    Outlet<Button> btnMusicSwift{this, "btnMusicSwift"};
    Outlet<SwfitNodeMono> imgMusicOff{this, "imgMusicOff"};
    Outlet<Button> btnVibraSwift{this, "btnVibraSwift"};
    Outlet<SwfitNodeMono> imgVirbaOff{this, "imgVirbaOff"};
    Outlet<SceneObject> objQuickPassLv{this, "objQuickPassLv"};
    Outlet<Button> btnQuickPassLv{this, "btnQuickPassLv"};
    Outlet<SwfitNodeMono> imgQuickPassLvOff{this, "imgQuickPassLvOff"};
    Outlet<Button> btnQuickPassLvIntro{this, "btnQuickPassLvIntro"};
    Outlet<SceneObject> objThreeRatio{this, "objThreeRatio"};
    Outlet<Slider> ThreeRatioSlider{this, "ThreeRatioSlider"};
    Outlet<Text> texRatio{this, "texRatio"};

    Outlet<Button> btnHome{this, "btnHome"};
    Outlet<Button> btnExitGame{this, "btnExitGame"};
    Outlet<Text> texExitGame{this, "texExitGame"};
    Outlet<Button> btnReplay{this, "btnReplay"};
    Outlet<Button> btnGDPR{this, "btnGDPR"};
    Outlet<Button> btnShare{this, "btnShare"};
    Outlet<Button> btnFeedback{this, "btnFeedback"};
    Outlet<Button> btnPricy{this, "btnPricy"};
    Outlet<Button> btnUserPro{this, "btnUserPro"};
    Outlet<Button> btnRevoPrivacy{this, "btnRevoPrivacy"};
    Outlet<Button> btnSetPrivacy{this, "btnSetPrivacy"};
    Outlet<Button> btnMoreSetting{this, "btnMoreSetting"};
    Outlet<Button> btnGM_swift{this, "btnGM_swift"};
    Outlet<Text> texGM_S{this, "texGM_S"};
};

}  // namespace DrombPuzzle::UI::MainMenu
