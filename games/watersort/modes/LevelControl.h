#pragma once
#include "framework/core/time/NormalTimeHelper.h"
#include "games/watersort/data/ConfigRows.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/modes/LevelEvents.h"
#include "games/watersort/modes/LevelMode.h"
#include "games/watersort/modes/ModeRules.h"
#include "games/watersort/modes/PlayerProgress.h"

namespace engine {
class ClassRegistry;
}
namespace GameFramework {
class BaseUI;
}

namespace DrombPuzzle {

using GameFramework::NormalTimeHelper;
using GameFramework::TimeType;

/// Which level is played, in which mode and under which rules. Whoever needs only the services, the player's
/// progress, his coins or the mode asks `GameServices`, `PlayerProgress`, `Purse` or `LevelMode::Current()`.
class LevelControl : public GameFramework::ControlBase<LevelControl>,
                     public GameServices,
                     public PlayerProgress,
                     public LevelEvents {
public:
    using GameFramework::ControlBase<LevelControl>::I;
    using GameFramework::ControlBase<LevelControl>::TryGet;
    using LevelModelType = LevelModelConst::LevelModelType;

    static void RegisterClasses(ClassRegistry& registry);
    void OnInit() override;
    void Updata(float elapseSeconds, float realElapseSeconds) override;
    void OnDispose() override;
    void OnNewLevel() override;
    /// Drops the tables and every `SingleClass` object. When the game is left.
    static void AllSingleClassToNull();

    // --- the mode and its level ---
    /// The one that runs, to be asked what it does; between levels, that of the path.
    LevelMode& Mode() const { return RulesOf(curLevelModelType).control(); }
    bool IsInLevel() const { return curLevelModelType != LevelModelType::None; }
    LevelModelType CurLevelModelType() const { return curLevelModelType; }
    void SetCurLevelModelType(LevelModelType mode);
    int curComEffectId = 0;                       // effect of completed tubes on this level
    const LevelConfig* curLevelConfig = nullptr;  // row of the level that is played; null where there is no table
    const LevelConfig* GetCurLevelConfig();
    /// The level's number in reports and lists of levels.
    int CurModelLevelIndex();
    /// Changes the normal mode's level only.
    void SetCurModelLevelIndex(int level);
    int LevelColorMix(int colourId);
    void LevelDataMix(std::vector<std::string>& tubes);
    /// The level hides its colours.
    bool CurIsMaskLevel();
    /// Name of the difficulty, in the online mode only.
    std::string GetDiffTypeName();
    static std::string GetLevelConfigABPath(LevelConfigType type);

    /// Called by the loader before it builds the tubes.
    void InitLevel();
    bool levelLoadCom = false;    // the tubes stand
    bool levelCom = false;        // and all are done; stays set until the board is cleared
    bool hasSticks = false;       // in place of tubes
    bool waitGetDiamond = false;  // one is still to be collected
    bool isSkipLevel = false;     // the level was skipped, not won; the home screen clears it
    bool isExplaining = false;    // a window plays a demonstration: nothing else on the board asks for attention
    int curNeedComCups = 0;       // tubes that start with layers
    /// Leaves the level: home, or on to the mode's next one. `isLevelUp`: it was won or skipped.
    void ExitModel(bool backHome, bool isLevelUp, bool toRankPage = false);
    /// Modes without a result go on by themselves.
    bool HasResult() const;
    /// Null where the mode's result screen isn't there.
    GameFramework::BaseUI* ShowResult();
    /// For the debug console: wins the level.
    void QucickPassGM();

    // --- steps, time, losing ---
    int curStep = 0;           // left; -1 after the level was lost
    int step_NoItemNum = 0;    // pours made without the hint, for the ads; -1 once they have brought one
    bool haveUseItem = false;  // a prop was used on this level
    int ClickRestartNum = 0;   // for the guide that offers a tube
    void InitStepData();
    int curLvStep() const;
    /// False on levels without a limit.
    bool IsOutOfSteps() const;
    std::string GetStepTexShow() const;
    /// -1 for a pour, 1 for one taken back. At 0 the level is lost, three seconds later.
    void StepOperate(int steps);
    int CurLevelcomCupNum() const { return curLevelComCupNum; }
    void SetCurLevelcomCupNum(int tubes);
    /// The steps have run out.
    void GameRelive(int = 0);
    void GameRelive_TimeOut();
    /// The level that is played was begun anew or is left. Only the newest one has a crown to lose.
    void EndFirstTry();
    /// The player doesn't want to go on with a lost level.
    void GameFail();

    bool curIsTimeLimtLevel = false;
    int timeLimtLevelTime = 0, curTimeLevelCount = 0;  // seconds, and those left
    /// 0: from the whole limit. Does nothing on levels without a limit.
    void StartTimeLevelCount(int seconds);
    void ResetTimeLevelCount();
    void StopTimeLevelCount() { timeLevelTimer.RemoveTimeCount(); }

    bool CheckIsShowSkip() const;
    void SkipLevel();
    /// By a video that has ended when the player had left that level. It is skipped when he plays it again.
    void PaySkip(int level);
    bool IsSkipPaid() { return Mode().IsOnPath() && paidSkip == CurLevelIndex(); }

    // --- what the level pays ---
    int curPassLvCoin() const { return curLevelConfig ? curLevelConfig->passCoinNum : 0; }
    int curPassLvSavePortCoin() const { return curLevelConfig ? curLevelConfig->savePortCoin : 0; }

    // --- replaying a dead end ---
    bool IsReplayAddCup();
    /// The prop that a replay is offered with.
    ItemType GetReplayProp();

    // --- quick pass: the game plays the last pours of a nearly solved level ---
    bool startQuickPass = false;
    int quickPassDelay = 0;  // levels by which its introduction comes later
    /// Whether the in-level screen is to point at the switch now. Opens the introduction itself.
    bool CheckQuickPassLvGuide();
    void StopQuickPass();

private:
    SoundId Tune() const override { return Mode().Music(); }
    void LoseLevel(bool isTimeOut);
    void ShowLost(ModeRules::Lost what, bool isTimeOut);
    void OnTimeLevelSecond();
    void OnGamePause(const Args& args);

    LevelModelType curLevelModelType = LevelModelType::None;
    int curLevelComCupNum = 0;
    int paidSkip = 0;  // a level
    NormalTimeHelper stepOutTimer{TimeType::SecTimeCount, 3}, timeLevelTimer{TimeType::EverySec};
};

}  // namespace DrombPuzzle
