#pragma once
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
    Outlet<Button> btnRelive{this, "btnRelive"};
    Outlet<Button> btnGiveUp{this, "btnGiveUp"};

private:
    void Relive();
    void GiveUp();
};

class FailUI : public BaseUI {
public:
    void Awake() override;
    Outlet<Button> btnReplay{this, "btnReplay"};

private:
    void Replay();
};

/// While the game starts.
class LoadingUI : public BaseUI {};

}  // namespace Proj_Pelk::UI::MainMenu
