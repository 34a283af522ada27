#pragma once
#include "framework/core/SingleClass.h"
#include "framework/core/time/NormalTimeHelper.h"
#include "games/watersort/home/Home.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

namespace UI::MainMenu {
class HomeMenu_StickModelUI;
}

/// What the stick mode's home screen shows and does; its levels stand on a bow instead of a path.
class NHomeMenuUICtrl : public GameFramework::SingleClass<NHomeMenuUICtrl>, public Home {
public:
    NHomeMenuUICtrl();
    UI::MainMenu::HomeMenu_StickModelUI* homeMenuUI() const;
    HomeScreen* Screen() const override;
    static const char* GetHomeUINamespace() { return "DrombPuzzle.UI.MainMenu"; }

    // --- the screen ---
    void OnInit();
    void CloseUIBefore();
    NPageType directOpenPage = NPageType::HomePage;
    bool tempClick = false;         // a page change is under way
    bool isFirstOpen = true;        // since the game was started
    bool onceFlgAnimIsCom = false;  // the mark of a first try has landed on its level
    GameFramework::NormalTimeHelper uiShowTime{GameFramework::TimeType::MillTimeCount, 300};

    // --- pages ---
    /// Each is a window of its own, opened once in the life of the screen.
    void OpenPage(NPageType page, SceneObject* root, Object* carousel);
    /// From which level on the player would find something there. All pages are there from the start, so that none is
    /// ever announced.
    int archieveUnlockLv = 0, skinUnlockLv = 0, rankUnlockLv = 0, plaxpuzzleUnlockLv = 0;
    bool ArchieveIsAlreadyUnlock() const { return true; }
    bool SkinIsAlreadyUnlock() const { return true; }
    bool RankIsAlreadyUnlock() const { return true; }
    bool PlaxpuzzleIsAlreadyUnlock() const { return true; }
    bool CheckArchieveUnlock() const { return !ArchieveIsAlreadyUnlock(); }
    bool CheckSkinUnlock() const { return !SkinIsAlreadyUnlock(); }
    bool CheckRankUnlock() const { return !RankIsAlreadyUnlock(); }
    bool CheckDrombPuzzleUnlock() const { return !PlaxpuzzleIsAlreadyUnlock(); }

    /// Plays the chosen level's number in the normal mode.
    void StartGame();

private:
    std::set<NPageType> openedPages;
};

}  // namespace DrombPuzzle
