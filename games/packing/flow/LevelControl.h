#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/packing/level/LevelProgress.h"
#include "shell/widgets/ResLoaderGroup.h"

namespace Proj_Sarn {

class MoveControl;

/// Loads a level, runs its challenges against the clock, and leads from one to the next.
class LevelControl : public GameFramework::ControlBase<LevelControl>, public LevelProgress {
public:
    LevelControl() { current = this; }
    void OnInit() override;
    void Updata(float elapseSeconds, float) override { gameTime += elapseSeconds; }
    void OnDispose() override;

    // --- from level to level: LevelFlow.cpp ---
    void StartGame();
    void StartNextLevel();
    void ReStartLevel();
    void LevelSuccess();
    /// A video has won the level.
    void SkipLevel();
    void SetDisableOperateUI(bool on);
    /// For testers: wins the level before that one, as soon as a level stands.
    void GMSkipLevel(int level);
    void GMNextLevel(int level);

    // --- challenge against the clock: LimitChallenge.cpp ---
    int CurTimeDown() const;
    void AddTimeForLimitChallenge(int seconds);
    void RemoveTimeForLimitChallenge();
    /// Its seconds stand still while the app is left and while a video plays.
    void PauseLimitChallenge(bool paused);

    bool InitGameFinished = false;
    OrderedMap<std::string, Ref<SceneObject>> dic_items;  // templates, kept for all levels

private:
    // LevelLoading.cpp
    struct Loading;
    Routine LoadLevel();
    void BeginLoad();
    Routine LoadBoard(const FridgeConfig& level);
    /// Null, with a log line, when there is none.
    SceneObject* TemplateOf(const std::string& path);
    SceneObject* SpawnFridge(const FridgeConfig& level, SceneObject* itemTemplate);
    void SetSkinLoadData();
    void CountThings();

    Routine RestartRoutine();
    Routine SuccessAni();
    void WinForTesters(int level);
    Routine WinWhenItStands(bool isSkipped = false);
    void CloseFurniture();
    void OnChallengeSecond(int id, int left);
    void OnChallengeOver();
    void StopClock();

    Ref<MoveControl> moveControl;
    Ref<ResourcesLoadExtension::ResLoaderGroup> resLoader;
    int levelToWin = 0;  // what testers ask for; 0 is none
    int TimeLooper = -1;
    bool clockPaused = false;
};

}  // namespace Proj_Sarn
