#pragma once
#include "games/watersort/endless/EndLessEndUI.h"
#include "games/watersort/rewards/PiggyBank.h"

namespace DrombPuzzle::UI::MainMenu {

/// The time of a run is over.
class GameSettle_EndLessUI : public EndlessPayUI {
public:
    GameSettle_EndLessUI() : EndlessPayUI(false) {}
    void Awake() override;
    void Refresh() override;

protected:
    std::string Tip() const override;
    void Leave() override;

private:
    PiggyBank piggyBank{this};
};

}  // namespace DrombPuzzle::UI::MainMenu
