#pragma once
#include "games/watersort/board/Column.h"
#include "games/watersort/board/CupStateCtrl.h"
#include "games/watersort/board/PushWaterStrategyBase.h"
#include "games/watersort/board/SpeedAdjustor.h"
#include "games/watersort/board/WaterItemCtrl.h"

namespace DrombPuzzle {

/// The logic of one tube. Made by its view when that is bound to its data; it ends with `Recycle`.
///
/// Its layers arrive over some frames; until then it has no state machine and taps do nothing. What it holds stands in
/// the board's record, its views follow.
class CupItemCtrl : public Column {
public:
    CupItemCtrl(ICupItem* view, CupItemData data);

    Ref<ICupItem> m_cupItem;
    bool haveComAnimOver = false;                   // the completion animation has started
    bool isInitComState = false;                    // full with one colour when it was loaded
    Ref<CupItemCtrl> toCupItemCtrl;                 // target of its running pour
    std::vector<Ref<CupItemCtrl>> pushCupItemCtrl;  // sources that pour, or are about to pour, into it
    Ref<PushWaterStrategyBase> pushWaterStrategy;
    bool isRefused = false;          // it goes down without a sound of its own
    Vec2 cupRotResetPos;             // where it returns to after pouring; kept by the view
    bool startReceiveSwift = false;  // a source has begun to pour into it
    int recodeIndex = 0;             // undo record of the pour that made it refresh twice
    SpeedAdjustor speedAdjustor;
    WaterItemCtrl waterItemCtrl{this};
    Ref<CupStateCtrl> cupStateCtrl;  // none before the layers are loaded
    bool isDiamondCup = false;
    bool isRefreshDou = false;  // its endless refresh adds a second tube
    bool isRev = false;         // the running refresh is an undo
    bool isLeaving = false;     // completed: the record holds the layers that come next already
    bool isRecycled = false;

    // --- questions ---
    int GetCurWaterNum() const;
    int CurCanReceiveNum() const;
    bool IsEmptyCup() const { return GetCurWaterNum() == 0; }
    bool CheckIsPure() const;
    bool isHaveFillWater() const { return GetCurWaterNum() == cupItemData.waterNum; }
    bool IsCom() const { return cupItemData.isCom; }
    bool IsIdle() const override { return !cupStateCtrl || cupStateCtrl->CurCupIsIdelState(); }
    Vec2 cupAnchoredPosition() const;
    Vec2 CurUpPos() const;
    float cupUpT() const;
    float cupDownT() const;
    int cavasOrderSort() const;
    /// Tilt from 0 to 180.
    float GetCupLocalEulerAnglesZ() const;
    /// Side on which the target of its pour receives.
    PushDir GetPushDir() const;

    // --- place and shape ---
    void SetCupAnchoredPosition(Vec2 position);
    CupPlace Place() const override { return m_cupItem->Place(); }
    void SetInitPos(Vec2 position, bool apply) override;
    void CupDown();
    Tween CupUp(std::function<void()> done);
    Tween CupDown(std::function<void()> done);
    void SetCupSize() override;
    void GiveBack(Column& source, int layers, int colour, bool onTop) override;
    void DropIn(float delay) override { m_cupItem->DropIn(delay); }
    void SetCupPivot(Vec2 pivot);
    void ResetPivot();
    void SetCupPivotByPushDir();
    void ResetCupPivotPos();
    /// The liquid stays level.
    void SetCupLocalEulerAng(Vec3 degrees);
    void CupAddlocalEulerAngles(Vec3 degrees);

    // --- marks ---
    /// Also shows or hides the cap, by `isFillCom`, which is written first.
    void SetIsCom(bool complete);
    void SetReceiveParShow(bool show, Color colour);
    void SetReceiveWavePos();
    void SetPushWaterPar(bool show, Vec2 position = {}, Vec3 degrees = {});
    void SetDiamond(bool on);
    void SetTapState(bool on, bool show);
    void PlayCannotReceiAnim();
    void PlayRearrAnima();
    void StopAnim();

    // --- pours ---
    bool Expects(const CupItemCtrl* source) const;
    void AddPushCupItem(CupItemCtrl* source);
    void RemovePushCupItem(CupItemCtrl* source);
    void SetStrategy(PushWaterStrategyBase* strategy);
    /// A lifted tube goes down again: nothing is selected, its target no longer waits for it, and a faucet pour is
    /// forgotten.
    void AbandonPour();
    void CheckCupIsCom(bool skipWhenComplete);
    void PlayReceiveWaterAudio(bool isContinue);
    void CloseReceiveWaterAudio(bool keepId);

    // --- life ---
    void ResetCup(bool isRecycle, bool resetWater);
    void Recycle() override;

    // --- in endless modes a completed tube comes back with new layers; see CupItemRefill.cpp ---
    void TakeNextLayers();  // into the record, while the cap still falls
    void RefreshEndlessModelWater();
    /// Shows other layers. `isUndo`: the completed ones, which don't count as new.
    void RefreshData(const Tube& layers, bool isUndo);
    /// Takes the tube off the board.
    void RevocCup();

protected:
    void OnDestroyed() override;

private:
    void InitWaters();
    void OnWatersLoaded();
    /// False where there was nothing new to show.
    bool ShowCompletion();
    void StopReceiveWaterAudio(const char* note);
    void OnWatersRefreshed();
    Routine AddSecondTube(std::string waters);

    int receiveWaterAudioID = -1;                  // -1: none plays
    bool receiveAudioPending = false;              // it starts when the game goes on
    std::optional<std::pair<bool, bool>> tapMark;  // as it was shown last
    std::string secondTube;                        // comes behind this one
    bool isNextMasked = false;                     // its new layers hide their colours
};

}  // namespace DrombPuzzle
