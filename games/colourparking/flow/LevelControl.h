#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/data/LevelDatamanager.h"
#include "games/colourparking/data/UserDataManager.h"

namespace Proj_Pelk {

enum class UI_Name : int;
class GameModeController;
class LevelLoader;

/// Which level is played, and what comes after it. Everybody's way to the saved progress.
class LevelControl : public GameFramework::ControlBase<LevelControl> {
public:
    LevelControl();
    ~LevelControl() override;

    Ref<GameModeController> gameModeControl;
    Ref<LevelLoader> levelLoader;
    Ref<LevelDatamanager> mlevelDatamanager;
    Ref<UserDataManager> userDataManager;
    int CurrentID = 0;  // of the level that is played; reports name it
    int levelType = 1;  // 0: boards laid out in cells, else freely

    /// The level to play next, as the player counts.
    int GetlevelID() const { return mlevelDatamanager->GetLevelId(); }
    Tavik_MineGameModel GetCurrentGameMode() const;
    /// Levels beyond the table come round again. Null, with an error line, for one without a row.
    const LevelConfig* GetCurrentLevelConfig() const;

    void StartLevel();
    void ReplayLevel(bool byPlayer = true);
    /// The level is won or skipped: the next one, the spots and skins that it opens. Saved at once.
    void NormalLevelComplete();
    /// Stored: what the last win pays, until the player takes it.
    static constexpr const char* WaitingCoins = "addmoney";
    /// He gets them; how many there were.
    static int PayWaitingCoins();
    /// A window lies over the board, or does no longer.
    void ReportCovered(bool covered) const;
    void SaveUserData() { mlevelDatamanager->OnSave(); }

    // --- news on the board ---
    /// What comes with this level and wasn't told yet; None for nothing.
    UnlockNewType CheckNewUnlock();
    /// Levels passed towards it, and needed.
    int GetCurPassLevelCount(UnlockNewType news) const;
    int GetTotalPassLevelCount(UnlockNewType news) const;

    /// Unless it is open.
    void AwaitShowUI(UI_Name screen);
    void PreloadGameScene(std::function<void()> done);
    bool PreloadGameSceneFinished = false;

    void OnInit() override;
    void OnDispose() override;

private:
    void OnSelectLevel(const Args& args);
    Routine LoadGameScene(std::function<void()> done);
};

}  // namespace Proj_Pelk
