#pragma once
#include "games/watersort/services/EventPopUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// How the race or the championship has ended for the player. With its opening the event is over.
class RaceCompleUI : public EventPopUI {
public:
    void Awake() override;

    Outlet<Text> texTitle{this, "texTitle"};
    Outlet<SceneObject> objChampionshipGet{this, "objChampionshipGet"};
    Outlet<Text> texGetNum{this, "texGetNum"};
    Outlet<Button> btnOK{this, "btnOK"};

protected:
    void RegisterClickEvents() override { Leave(btnOK); }
    /// The event still knows everything.
    virtual void ShowRank(int rank) = 0;
};

/// One of the first three, who win coins.
class RaceCompleSucUI : public RaceCompleUI {
public:
    Outlet<Image> imgRank{this, "imgRank"};
    Outlet<Text> texCoin{this, "texCoin"};
    Outlet<Image> imgCoinIcon{this, "imgCoinIcon"};

private:
    void ShowRank(int rank) override;
};

class RaceCompleFailUI : public RaceCompleUI {
public:
    Outlet<Text> texRank{this, "texRank"};

private:
    void ShowRank(int rank) override;
};

}  // namespace DrombPuzzle::UI::MainMenu
