#pragma once
#include "engine/base/Maths.h"
#include "framework/core/pools/PooledRows.h"
#include "framework/core/SingleClass.h"
#include "framework/core/time/NormalTimeHelper.h"
#include "games/watersort/props/AddCupItemControl.h"
#include "games/watersort/props/RearrItemControl.h"
#include "games/watersort/props/RevoItemControl.h"
#include "games/watersort/props/TapItemControl.h"
#include "games/watersort/props/TipItemControl.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

using GameFramework::NormalTimeHelper;
using GameFramework::TimeType;

/// What the in-level screen does: its props, restarting, and noticing when nothing can be poured any more.
class MainFunUICtrl : public GameFramework::SingleClass<MainFunUICtrl> {
public:
    MainFunUICtrl();
    ~MainFunUICtrl() override;
    static void RegisterClasses(ClassRegistry& registry);

    Ref<AddCupItemControl> addCupItemControl;
    Ref<RevoItemControl> revoItemControl;
    Ref<TipItemControl> tipItemControl;
    Ref<TapItemControl> tapItemControl;
    Ref<RearrItemControl> rearrItemControl;
    MainFunPropControl* GetMainFunPropControl(ItemType type) const;

    // --- kept for the screen ---
    Ref<SceneObject> objReRankEff;  // the effect of a reshuffle
    Vec3 coinFlyPos, diamondFlyPos;
    bool startAnimaCom = false;  // the opening animation has ended
    int effId = 0;
    int timeCountTipT_s = 0, timeCountTipT_e = 0;  // seconds left at which the clock warns
    NormalTimeHelper tipShowTime{TimeType::SecTimeCount, 1};

    // --- a way out ---
    /// Asks the solver once the board has come to rest. Where no pour is left it says so, and offers help once.
    void CheckCurLevelIsHaveWay();

    // --- restart ---
    bool isStartRestart = false;
    /// `showAd`: with the interstitial first.
    void RestartLevel(std::function<void()> afterRestart, bool showAd);
    /// Shows the effect of a reshuffle and runs `then` behind it.
    void PlayReRankEff(std::function<void()> then);
    /// Another board comes: a restart or reshuffle that is still on its way was meant for the one that goes.
    void DropPendingResets();

    // --- props ---
    std::function<void(SceneObject*)> AfterLoadItem_MainFunUI;  // gets each new button
    /// Places the buttons of the unlocked props in `rect`, after loading those that aren't there yet.
    void LaodMainFunPropItems_MainFunUI(bool needLoad, SceneObject* rect, std::function<void(SceneObject*)> onItem,
                                        std::function<void()> onAllLoaded);
    void InitMainFunProItem();
    /// Ends the hint, the faucet and the reshuffle.
    void ItemUseOver();
    /// Every frame of the screen.
    void Step();
    /// Covers the board while nobody may touch it.
    void CheckFullMask();
    bool isItemStartUsing = false;  // a prop was triggered and hasn't taken effect yet

    void CloseMainFunUIBefore();

private:
    /// While a hint takes long to find, the player is told so.
    void NoticeLongSearch();
    /// The game plays the last pours of a nearly solved level.
    void StepQuickPass();
    std::vector<MainFunPropControl*> Props() const;
    /// Those with a button on this level, from left to right.
    std::vector<MainFunPropControl*> ShownProps() const;
    bool IsBusy() const;
    void OnSolveResult(const IStep* step, bool found);
    void AfterRestartTimeCount();
    void FinishRestart();
    void AfterReRankEff();

    std::function<void()> afterRestartAction;
    GameFramework::ObjectPool::PooledRows propItems;
    int tipWaitFrames = 0, quickPassClickNum = 0;
    int offeredAt = 0;  // by `LevelDataRecoder::changes`: one offer of help for each pour and undo
    NormalTimeHelper restartTimer{TimeType::MillTimeCount, 500};
    NormalTimeHelper reRankTimer{TimeType::MillTimeCount, 500}, reRankEffTimer{TimeType::MillTimeCount, 2000};
    Tubes checkedBoard;  // the one that the solver looks at, or has looked at
    bool checkedWithFaucet = false;
    struct Answer {
        std::optional<IStep> step;
        bool found;
    };
    std::optional<Answer> answer;
    SortArithmetic solver;
};

}  // namespace DrombPuzzle
