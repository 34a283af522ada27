#pragma once
#include "engine/base/Maths.h"
#include "engine/tween/Tween.h"
#include "framework/core/SingleClass.h"
#include "framework/core/time/NormalTimeHelper.h"
#include "games/watersort/ranking/RankClimb.h"

namespace DrombPuzzle {

using GameFramework::NormalTimeHelper;
using GameFramework::TimeType;

/// What a won level changes besides the coins that it pays: unlocks, first-try marks, scores. And the needle that picks
/// how many times over a watched video pays them.
class GameSettleUICtrl : public GameFramework::SingleClass<GameSettleUICtrl> {
public:
    GameSettleUICtrl();
    ~GameSettleUICtrl() override { ratioAnimTw.Stop(); }

    NormalTimeHelper taskAnimTime;

    // What became of the level, asked by all that follows it. Right once `GameSettleInit` was run.
    /// A new level was reached by winning the one before it.
    static bool IsLevelUp();
    /// Points for the ranking.
    static int curLvGetScore();
    /// The level counts, once, and the next one is current. Run by the result screen as it opens.
    void GameSettleInit();
    /// Lets the player climb on the screen's list of ranks.
    void InitRankList(SceneObject* list) { rankClimb.InitRankList(list, lastScore, IsLevelUp()); }

    /// Writes the multipliers on the marks, the children of `marks`, and lets the needle sweep over them.
    void RatioAnimVInit(SceneObject* marks, SceneObject* flag, std::function<void(int)> onChanged);
    int curRatio = 1;
    Tween ratioAnimTw;

    void CloseUIBefore();

private:
    void RecordFirstTry();
    void SetRatioFlagX(float x);
    void UpdateCurRatio();

    RankClimb rankClimb;
    BigInteger lastScore;  // before the level

    std::vector<Ref<SceneObject>> ratioMarks;
    Ref<SceneObject> ratioFlag;
    std::function<void(int)> onRatioChanged;
};

}  // namespace DrombPuzzle
