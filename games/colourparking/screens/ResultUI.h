#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/ui/UI.h"

namespace Proj_Pelk::UI::MainMenu {

/// "Won" or "lost", until the result's own screen comes. Argument: whether it was won.
class GameCompleteBeforeUI : public BaseUI {
public:
    void Awake() override;
    Outlet<Text> texTitle{this, "texTitle"};
};

class VictoryUI : public BaseUI {
public:
    void Awake() override;
    Outlet<Text> texCoins{this, "texCoins"};
    Outlet<Button> btnNext{this, "btnNext"};

private:
    void Next();
};

/// Offers to go on with the lost level.
class ReliveUI : public BaseUI {
public:
    void Awake() override;
    Outlet<UIVideoBtn> Btn_ADBuyRelive{this, "Btn_ADBuyRelive"};
    Outlet<Button> btnClose{this, "btnClose"};

private:
    void OnVideoResult(bool watched);
    void GiveUp();
};

class FailUI : public BaseUI {
public:
    void Awake() override;
    Outlet<Button> btnRestart{this, "btnRestart"};

private:
    void Replay();
};

/// While the game starts.
class LoadingUI : public BaseUI {};

}  // namespace Proj_Pelk::UI::MainMenu
