#pragma once
#include "framework/core/pools/PooledRows.h"
#include "framework/core/SingleClass.h"
#include "games/watersort/calendar/DairlyLevelItem.h"

namespace DrombPuzzle {

namespace UI::MainMenu {
class DairlyChallLevelUI;
}

/// The chests along the way of the every-day challenge, on whichever screen shows it.
class DarilyChallLevelUICtrl : public GameFramework::SingleClass<DarilyChallLevelUICtrl> {
public:
    bool isGameSettle = false;  // on a result screen

    /// A chest for each stage; `place` hangs it into the screen.
    void LoadLevelItem(std::function<void(SceneObject* chest, int stage)> place);
    void RefreshProShow();
    /// Hides what all other chests hold.
    void RefreshOtherPreShow(int stage);
    void RecycleItems();
    /// Null while it isn't open.
    UI::MainMenu::DairlyChallLevelUI* dairlyChallLevel() const;

private:
    std::vector<Ref<UI::MainMenu::DairlyLevelItem>> levelItems;
    GameFramework::ObjectPool::PooledRows rows;
};

inline DarilyChallLevelUICtrl& Chests() { return DarilyChallLevelUICtrl::Instance(); }

}  // namespace DrombPuzzle
