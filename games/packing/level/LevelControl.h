#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/packing/data/ConfigRows.h"
#include "games/packing/data/LevelDataManager.h"
#include "shell/widgets/ResLoaderGroup.h"

namespace Proj_Sarn {

class MoveControl;
enum class ShakeType : int { Low, Middle, High };

struct PlayerConst {
    /// Milliseconds.
    static int GetShakeTime(ShakeType type) {
        return type == ShakeType::High ? 60 : type == ShakeType::Middle ? 40 : 20;
    }
};

/// How a level goes. The next one begins with `{}`.
struct LevelCourse {
    int AllBlockCount = 0, InGridBlockCount = 0;  // things of the level, and those that are packed
    int CurLevelGold = 0;
    bool isGameOver = false;
    bool isSkipLevel = false;                                                    // won by a video
    bool isItemGroupLimitChallenge = false, isGridEntityLimitChallenge = false;  // a challenge runs
    bool isReviving = false;
    bool isGetFirstProcessReward = false, isGetSecondProcessReward = false;
};

/// Which level is played, how far it is packed, and what comes after it.
class LevelControl : public GameFramework::ControlBase<LevelControl>, public LevelCourse {
public:
    void OnInit() override;
    void Updata(float elapseSeconds, float realElapseSeconds) override;
    void OnDispose() override;

    // --- which level: LevelControl.cpp ---
    int GetCurrentLevel() const;
    LevelData& GetLevelData();
    /// Chooses the row that the saved level number plays.
    void SetLevel();
    void SetNextLevel();
    /// Null while there is no layout.
    const FridgeConfig* CurFridgeConfig() const { return curFridge; }
    /// Whether the level shows a cabinet, and not a fridge.
    bool IsCabinet() const;
    void SetSkinLoadData();
    void OpenEvaluate();

    // --- from level to level: flow/LevelFlow.cpp ---
    void StartGame();
    void StartNextLevel();
    void ReStartLevel();
    void LevelSuccess();
    /// For testers: wins the level before that one, as soon as a level stands.
    void GMSkipLevel(int level);
    void GMNextLevel(int level);

    // --- score ---
    void AddScore();
    void ReduceScore();
    float GetPercentageScore() const;

    // --- challenge against the clock: challenge/LimitChallenge.cpp ---
    void AddTimeForLimitChallenge(int seconds);
    void RemoveTimeForLimitChallenge();
    /// Its seconds stand still while the app is left and while a video plays.
    void PauseLimitChallenge(bool paused);

    /// Offers an interstitial; the reason is logged.
    void ShowInsert(const std::string& reason);
    void ScreenShake(ShakeType type, int milliseconds);

    /// Touches mean nothing while it is on.
    bool DisableOperateUI() const { return operateDisabled; }
    void SetDisableOperateUI(bool on);
    int CurTimeDown() const;
    int RecallCount() const;
    void SetRecallCount(int count);

    bool InitGameFinished = false;
    float gameTime = 0;  // seconds of play since the last interstitial
    Ref<SceneObject> BoardItem;
    OrderedMap<std::string, Ref<SceneObject>> dic_items;  // templates, kept for all levels
    bool isLoading = false;
    bool IsHzpLevel = false;
    int curLvGetScore = 0;  // stars of the level that was won
    bool skipNextInsert = true;

private:
    static std::vector<const FridgeConfig*> Layouts();

    // flow/LevelLoading.cpp
    struct Loading;
    Routine LoadLevel();
    void BeginLoad();
    Routine LoadBoard(const FridgeConfig& level);
    /// Null, with a log line, when there is none.
    SceneObject* TemplateOf(const std::string& path);
    SceneObject* SpawnFridge(const FridgeConfig& level, SceneObject* itemTemplate);
    void CountThings();

    Routine RestartRoutine();
    Routine SuccessAni();
    void WinForTesters(int level);
    Routine WinWhenItStands();
    void CloseFurniture();
    void OnGamePause(const Args& args);
    void OnVideoBegins() { PauseLimitChallenge(true); }  // no pause of the game is told then
    void OnVideoEnds() { PauseLimitChallenge(false); }
    void OnChallengeSecond(int id, int left);
    void OnChallengeOver();
    void StopClock();

    Ref<LevelDataManager> levelDataManager;
    Ref<MoveControl> moveControl;
    Ref<ResourcesLoadExtension::ResLoaderGroup> resLoader;
    const FridgeConfig* curFridge = nullptr;
    int randomLevelId = 0;
    int levelToWin = 0;  // what testers ask for; 0 is none
    int TimeLooper = -1;
    bool clockPaused = false;
    bool operateDisabled = false;
};

}  // namespace Proj_Sarn
