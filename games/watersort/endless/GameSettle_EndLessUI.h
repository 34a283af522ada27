#pragma once
#include "games/watersort/endless/EndLessEndUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// The time of a run is over.
class GameSettle_EndLessUI : public EndlessPayUI {
public:
    GameSettle_EndLessUI() : EndlessPayUI(false) {}
    void Awake() override;
    void Refresh() override;

    Outlet<SceneObject> imgPig{this, "imgPig"};
    Outlet<Text> texPigCoinNum{this, "texPigCoinNum"};

protected:
    std::string Tip() const override;
    void Leave() override;
};

}  // namespace DrombPuzzle::UI::MainMenu
