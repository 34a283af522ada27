#pragma once
#include "framework/core/time/NormalTimeHelper.h"
#include "games/watersort/services/EventPopUI.h"

namespace DrombPuzzle::UI::MainMenu {

enum class BoxTip : int { FindKey, LoseKey, BoxFind };

/// A chest was found, its key was, or the time was up. Opened with its `BoxTip`.
class TreasureTipUI : public EventPopUI {
public:
    void Awake() override;

    Outlet<SceneObject> objFindKey{this, "objFindKey"};
    Outlet<SceneObject> objLoseKey{this, "objLoseKey"};
    Outlet<SceneObject> objBoxTip{this, "objBoxTip"};
    Outlet<Button> btnFindKey{this, "btnFindKey"};
    Outlet<Button> btnLoseKey{this, "btnLoseKey"};
    Outlet<Button> btnOpenKey{this, "btnOpenKey"};
    Outlet<Text> texTime{this, "texTime"};
    Outlet<Text> texLoseTip{this, "texLoseTip"};
    Outlet<Image> imgIcon{this, "imgIcon"};

protected:
    void RegisterClickEvents() override;
};

/// Invites to the hunt.
class NTreasureBoxFindUI : public EventPopUI {
public:
    void Awake() override;
    Outlet<Button> btnFindKey{this, "btnFindKey"};
    Outlet<Text> texTime{this, "texTime"};

protected:
    void RegisterClickEvents() override;
};

/// The hunt's three chests. Any closed one can be chosen; what it costs depends on how many are open.
class OpenNTreasurePopUI : public EventPopUI {
public:
    void Refresh() override;
    void CloseBefore() override;

    Outlet<Button> btnBox01{this, "btnBox01"};
    Outlet<Button> btnBox02{this, "btnBox02"};
    Outlet<Button> btnBox03{this, "btnBox03"};
    Outlet<Image> imgBox01Open{this, "imgBox01Open"};
    Outlet<Image> imgBox02Open{this, "imgBox02Open"};
    Outlet<Image> imgBox03Open{this, "imgBox03Open"};
    Outlet<Image> imgBox01Close{this, "imgBox01Close"};
    Outlet<Image> imgBox02Close{this, "imgBox02Close"};
    Outlet<Image> imgBox03Close{this, "imgBox03Close"};
    Outlet<Text> texTime{this, "texTime"};
    Outlet<Text> texKeyNum{this, "texKeyNum"};
    Outlet<Text> texTip{this, "texTip"};
    Outlet<Button> btnOpen{this, "btnOpen"};
    Outlet<Text> texOperaBtn{this, "texOperaBtn"};
    Outlet<Button> btnExit{this, "btnExit"};

protected:
    void RegisterClickEvents() override;

private:
    void Select(size_t box);
    void ShowTime();

    const std::array<Outlet<Button>*, 3> boxes{&btnBox01, &btnBox02, &btnBox03};
    const std::array<Outlet<Image>*, 3> opened{&imgBox01Open, &imgBox02Open, &imgBox03Open},
        closed{&imgBox01Close, &imgBox02Close, &imgBox03Close};
    Tween ready;
    GameFramework::NormalTimeHelper timer{GameFramework::TimeType::EverySec};
};

}  // namespace DrombPuzzle::UI::MainMenu
