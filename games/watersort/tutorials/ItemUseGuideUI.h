#pragma once
#include "games/watersort/toolkit/UtilityPopUIBase.h"
#include "games/watersort/tutorials/ItemUseGuideUICtrl.h"

namespace DrombPuzzle {
struct SettingConfig;
}

namespace DrombPuzzle::UI::MainMenu {

/// A popup that explains something by a demonstration. It may lie over a paused level: time goes on while it is open.
class DemonstrationPopup : public UtilityPopUIBase {
public:
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<SceneObject> objGIF{this, "objGIF"};  // where the tubes play
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Image> imgMask{this, "imgMask"};

protected:
    /// `row`: the setting that names its row of "AnimaGuideConfig".
    DemonstrationPopup(int SettingConfig::*row, GuideAnimType type);
    void RegisterClickEvents() override;

private:
    int SettingConfig::*const row;
    const GuideAnimType type;
};

/// What the faucet does, and a button that uses it. Asked for by the prop itself, the first times.
class ItemUseGuideUI : public DemonstrationPopup {
public:
    ItemUseGuideUI();
    void CloseBefore() override;

    Outlet<Button> btnCancel{this, "btnCancel"};
    Outlet<Button> btnUseItem{this, "btnUseItem"};

protected:
    void RegisterClickEvents() override;

private:
    void Use();
    bool isUsed = false;
};

/// What the quick pass does. Comes up once when it is unlocked, and from the settings.
class QuickPassPopUI : public DemonstrationPopup {
public:
    QuickPassPopUI();
};

}  // namespace DrombPuzzle::UI::MainMenu
