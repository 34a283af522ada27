#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/parking/data/GameTypes.h"
#include "games/parking/player/PlayerRecords.h"

namespace Proj_Tavik {

class GameModeController;
class GameModeStateBase;
class LevelLoader;
enum class UI_Name : int;

namespace level {

/// Which level of which mode is played, and what comes after it. Set its `CurrentID`, then `StartLevel`.
class LevelControl : public GameFramework::ControlBase<LevelControl>, public PlayerRecords {
public:
    // --- what is played ---
    int CurrentActivityID = 0;
    void SetLevelControlCurrentID(int id) { CurrentID = id; }
    /// What the player plays does as it says.
    GameModeStateBase& Mode() const;
    Tavik_MineGameModel GetCurrentGameMode() const;
    /// The next normal level's. Null in modes that have levels of their own, and where the table lacks it.
    const LevelConfig* GetCurrentLevelConfig() const;
    const HardLevelConfig* GetEasyHardLevelConfig(int id) const;
    const BusChallengeLevelConfig* GetBusChallengeLevelConfig(int id) const;
    int ChallengeLevelCount = 0;

    // --- the road ---
    void StartLevel();
    void ReplayLevel(bool withoutInterstitial = false);
    /// For a video: past that level without a win, wherever the player is by now. Not if he has won it meanwhile.
    static void SkipLevel(int level);
    /// Out of any other mode, to the level that comes next.
    void BackToNormalLevels();
    /// A normal level was won: the next one is current and saved.
    void NormalLevelComplete();
    void BeginNextlevel();
    /// Opens a result screen unless it is open.
    void AwaitShowUI(UI_Name screen);
    void SaveUserData() { mlevelDatamanager->OnSave(); }
    void InitStatChapter() { mlevelDatamanager->InitStatChapter(); }

    // --- the board ---
    Ref<LevelLoader> levelLoader;
    Ref<GameModeController> gameModeControl;
    bool PreloadGameSceneFinished = false;
    bool BackToHomeMenu = false;
    void PreloadGameScene(std::function<void()> onLoadFinish);
    void ChangeSceneSkin(const ISkin& skin);
    /// Where a point of the board is seen, in units of a rectangle on the canvas.
    Vec2 WorldToLocalPos(const SceneObject& rectangle, Vec3 point) const;

    // --- failures, guides, special levels ---
    void AddReviveCount() { ++reviveCount; }
    bool WasLost() const { return reviveCount > 0; }
    bool IsShowSkip() const { return reviveCount >= 2; }
    bool showMultiplyGoldSlider() const;
    bool CanShowChallengeGuide() const { return !User().userData.isFinishChallengeGuide; }
    bool CanShowTaskGuide() const { return !User().userData.isFinishTaskGuide; }
    /// Whether a boss comes now; `CurrentID` is its number then. Once a level.
    bool CheckPopBossUI();
    /// The player has said whether he fights it.
    void AnswerBoss();
    bool isUnlockBusChallenge = false;  // buses that are late come between levels
    bool IsOpenBusLevel = false;        // people walk on the bosses' boards, too, and UFOs lift them off
    /// Whether a bus comes now. Its offer notes that it came: once a level.
    bool CheckPopBusUI() const;

    bool ratingIsDue = false;  // the player is asked over the next board that begins without another window

    // --- interstitials between levels ---
    void PopInsert(bool isReplay);
    /// After each rewarded video.
    void ClickAd();

    // --- testers' commands ---
    void GM_SetBossID(int id);
    void GM_SetLimitTime(int seconds);
    void GM_SetLimitStep(int steps);

    void OnInit() override;
    void Updata(float elapseSeconds, float realElapseSeconds) override;
    void OnDispose() override;

private:
    void OnSelectlevel(const Args& args);
    void OnChangeSceneSkin(const Args& args);
    void SkipGuidesOfOldPlayers();
    Routine Pass(int level);
    /// Where the app was ended in front of the question.
    void AskForBossAgain();
    void ShowInterstitial(bool isReplay);
    Routine LoadGameScene(std::function<void()> onLoadFinish);

    bool isShowReplayInsert = false;
    int reviveCount = 0;  // failures of this normal level
    int insertCounter = 0;
    bool firstInsertShown = false, insertAllowed = true;
    float insertCoolDown = 0;
};

}  // namespace level

using level::LevelControl;

inline LevelControl& Levels() { return LevelControl::I(); }

}  // namespace Proj_Tavik
