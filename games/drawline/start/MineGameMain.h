#pragma once
#include "framework/core/games/GameStartEntry.h"

namespace Proj_Quib {

/// The entry of the game's scene: the framework's, which also always saves when the app goes to the background, sends
/// no reports from there, and opens the testers' window with the key G.
class MineGameMain : public GameFramework::GameStartEntry {
public:
    MineGameMain() { m_AutoSaveData = true; }
    FIELDS_OF(GameStartEntry)
    void OnUpdate() override;
    void OnAppFocus(bool focused) override;
};

}  // namespace Proj_Quib
