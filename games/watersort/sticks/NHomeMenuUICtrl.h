#pragma once
#include "framework/core/SingleClass.h"
#include "framework/ui/PopupQueue.h"
#include "games/watersort/home/HomeTypes.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

enum class NPageType : int { Archieve = 1, SkinPage, HomePage, RankPage, DrombPuzzlePage };

/// The home screen of the stick mode, whose levels stand on a bow instead of a path. No variant of the game uses it as
/// its home.
class NHomeMenuUICtrl : public GameFramework::SingleClass<NHomeMenuUICtrl> {
public:
    static constexpr bool isOpen = false;

    bool isPassLevelBack = false;
    NPageType directOpenPage = NPageType::HomePage;
    bool tempClick = false;  // a page change is under way

    /// Those that this screen doesn't know are dropped.
    void AddInPopUI(PopUIType type);
    void ShowPopUI();
    bool HasPopUI() const { return !popups.IsEmpty(); }

    void OnInit();
    void CloseUIBefore();
    /// Each page is a window of its own, opened once in the life of the screen.
    void OpenPage(NPageType page, SceneObject* root, Object* carousel);
    /// Plays the chosen level's number in the normal mode.
    void StartGame();

private:
    GameFramework::PopupQueue popups;
    std::set<NPageType> openedPages;
};

}  // namespace DrombPuzzle
