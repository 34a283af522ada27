#pragma once
#include "engine/scene/SceneObject.h"
#include "games/packing/data/ConfigRows.h"
#include "games/packing/data/LevelDataManager.h"

namespace Proj_Sarn {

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
    bool isItemGroupLimitChallenge = false, isGridEntityLimitChallenge = false;  // what a challenge runs on
    bool isReviving = false;
    bool isGetFirstProcessReward = false, isGetSecondProcessReward = false;

    bool IsChallenged() const { return isItemGroupLimitChallenge || isGridEntityLimitChallenge; }
};

/// Which level is played, and how far it is packed: what the board asks and notes. `LevelControl` goes on from there.
class LevelProgress : public LevelCourse {
public:
    virtual ~LevelProgress() = default;
    /// Of the running game.
    static inline Ref<LevelProgress> current;

    // --- which level ---
    int GetCurrentLevel() const;
    LevelData& GetLevelData();
    /// Chooses the row that the saved level number plays.
    void SetLevel();
    void SetNextLevel();
    /// Null while there is no layout.
    const FridgeConfig* CurFridgeConfig() const { return curFridge; }
    /// Whether the level shows a cabinet, and not a fridge.
    bool IsCabinet() const;
    void OpenEvaluate();
    int RecallCount() const;
    void SetRecallCount(int count);

    // --- score ---
    void AddScore();
    void ReduceScore();
    float GetPercentageScore() const;

    /// Offers an interstitial; the reason is logged.
    void ShowInsert(const std::string& reason);
    void ScreenShake(ShakeType type, int milliseconds);
    /// Touches mean nothing while it is on.
    bool DisableOperateUI() const { return operateDisabled; }

    float gameTime = 0;  // seconds of play since the last interstitial
    Ref<SceneObject> BoardItem;
    bool isLoading = false;
    bool IsHzpLevel = false;
    int curLvGetScore = 0;  // stars of the level that was won
    bool skipNextInsert = true;

protected:
    Ref<LevelDataManager> levelDataManager;
    const FridgeConfig* curFridge = nullptr;
    bool operateDisabled = false;

private:
    static std::vector<const FridgeConfig*> Layouts();
    int randomLevelId = 0;
};

inline LevelProgress& Levels() { return *LevelProgress::current; }

/// How many things are packed by now, and with how many each star comes.
struct Stars {
    float packed = static_cast<float>(Levels().InGridBlockCount), one = 0, two = 0,
          all = static_cast<float>(Levels().AllBlockCount);

    Stars() {
        if (const FridgeConfig* level = Levels().CurFridgeConfig())
            one = level->OneStarProgress, two = level->TwoStarProgress;
    }
    int Earned() const { return packed >= all ? 3 : packed >= two ? 2 : packed >= one ? 1 : 0; }
};

}  // namespace Proj_Sarn
