#pragma once
#include "framework/core/games/GameStartEntry.h"

namespace Proj_Quib {

/// The entry of the game's scene: the framework's, which also always saves when the app goes to the background, sends
/// no reports from there, and opens the testers' window with the key G. It takes name and languages from the launcher,
/// the bundle loader, its own physics and all controllers, whatever the app's switches say.
class MineGameMain : public GameFramework::GameStartEntry {
public:
    MineGameMain() { m_AutoSaveData = true; }
    FIELDS_OF(GameStartEntry)
    void OnCreated() override;
    void OnDestroyed() override;
    void OnUpdate() override;
    void OnAppFocus(bool focused) override;

private:
    bool ofCollection = true, newLoader = false;  // the app's, for whoever comes next
};

}  // namespace Proj_Quib
