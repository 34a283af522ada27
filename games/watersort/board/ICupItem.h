#pragma once
#include "engine/base/Maths.h"
#include "engine/base/Object.h"
#include "engine/tween/Tween.h"
#include "games/watersort/board/BoardRules.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

class IWaterItem;

/// Where a tube stands among the rows of the board.
struct CupPlace {
    int row = 0;     // sibling index of its row
    float rowY = 0;  // anchored y of its row
    int cupsInRow = 0;
    int slot = 0;  // sibling index in the row
};

/// The picture of one tube, as the tube's logic sees it. It shows what it is told and decides nothing.
class ICupItem {
public:
    virtual ~ICupItem() = default;

    /// Set by the tube's logic, run on click, press and release.
    std::function<void()> onClick, onClickDown, onClickUp;
    Vec2 cupOriginPivot{0.5f, 1};
    /// Off: taps go through to the tubes behind it.
    virtual void TakeTaps(bool on) = 0;

    // --- place ---
    virtual CupPlace Place() const = 0;
    virtual Vec2 AnchoredPosition() const = 0;
    virtual void SetAnchoredPosition(Vec2 position) = 0;
    /// Angles from 0 to 360.
    virtual Vec3 LocalEuler() const = 0;
    virtual void SetLocalEuler(Vec3 degrees) = 0;
    virtual void MoveWaters(Vec2 position) = 0;
    /// Moves only with `apply`, and only a tube at rest.
    virtual void SetInitPos(Vec2 position, bool apply) = 0;
    virtual void SetCupPivot(Vec2 pivot) = 0;
    virtual void ResetCupPivotPos() = 0;
    virtual void SetCupSize() = 0;
    /// As the last one of that row.
    virtual void StandIn(SceneObject* row) = 0;
    virtual Tween CupUp(std::function<void()> done) = 0;
    virtual Tween CupDown(std::function<void()> done) = 0;
    /// A finger comes down where the tube stands when it doesn't pour, and on nothing else.
    virtual bool IsTouchedAtHome() const { return false; }

    // --- order of drawing ---
    virtual int SortingOrder() const = 0;
    virtual void AddSortingOrder(int order) = 0;  // -1: before all others
    virtual void ResetSortingOrder(bool resetMaximum) = 0;
    virtual void SetMidLineSortOrder(int order) = 0;

    // --- pouring and receiving ---
    virtual void SetMidLineShow(bool show) = 0;
    virtual void SetMidRot() = 0;
    virtual void SetPushWaterPar(bool show, Color colour, Vec2 position, Vec3 degrees) = 0;
    virtual void SetReceiveParShow(bool show, Color colour) = 0;
    /// The next source is still on its way.
    virtual void AwaitPour() { SetReceiveParShow(false, Color::White()); }
    /// Mean fill of the layers, capacity, height of one layer.
    virtual void SetReceiveWavePos(float fill, int capacity, float layerHeight) = 0;

    // --- marks and completion ---
    virtual void ShowFlag(bool show, bool canReceive) = 0;
    virtual void SetTapSwift(bool on, bool show) = 0;
    virtual void SetDiamondShow(bool show) = 0;
    virtual void SetSetDiamondRot() = 0;
    virtual void ShowCap(bool show) = 0;
    virtual void ShowComState() = 0;
    virtual void PlayComAnim() = 0;
    virtual void AfterCapEffect() = 0;
    virtual void PlayShowEff() = 0;

    // --- shakes of the tube's body ---
    virtual void QueueAnima(const std::string& clip) = 0;
    /// Also brings the body back to its place.
    virtual void StopAnima() = 0;

    // --- joy ---
    virtual void DropIn(float /*delay*/) {}
    /// A small leap of the whole tube, for what changed in it at once.
    virtual void Hop() = 0;
    /// A high one with confetti.
    virtual void Cheer(float delay) = 0;

    // --- life ---
    /// A new layer picture below this tube, on top of those that are there, at position 0, unturned, at scale 1. It
    /// arrives inside the call or in a later frame; not at all when the tube's picture has gone meanwhile.
    virtual void SpawnWater(std::function<void(IWaterItem*)> arrived) = 0;
    virtual void ResetCup() = 0;
    /// Back to the pool; nobody uses the view afterwards.
    virtual void Recycle() = 0;
};

/// The picture of one layer of liquid. A layer is empty at fill 0 and full at fill 1.
class IWaterItem {
public:
    virtual ~IWaterItem() = default;

    int orginColorId = 0;  // what a reset goes back to
    float orginFillValue = 0;

    /// The id as it was set.
    virtual int ColorId() const = 0;
    virtual void SetColorId(int colour) = 0;
    virtual float FillValue() const = 0;
    virtual void SetFillValue(float fill) = 0;
    bool IsEmpty() const { return FillValue() == 0; }
    bool IsFill() const { return FillValue() == 1; }
    /// Colour and remembered colour.
    void ResetInitColor(int colour) { SetColorId(colour), orginColorId = colour; }

    /// With `decideMask` a full layer is hidden where the level hides colours.
    virtual void SetData(int colour, int fill, float height, bool decideMask) = 0;
    virtual void SetData_2(int colour, int fill, bool masked, float height) = 0;
    /// Back to the remembered colour and fill.
    virtual void ResetWaterInfo() = 0;

    virtual void ResetSize(float height) = 0;  // -1: the current layer height
    virtual void SetLocalEulerAng(Vec3 degrees) = 0;
    virtual Vec3 LocalEuler() const = 0;
    virtual Vec2 AnchoredPosition() const = 0;
    virtual void SetAnchoredPosition(Vec2 position) = 0;
    virtual void SetPivot(Vec2 pivot) = 0;
    virtual float Height() const = 0;
    virtual void SetPushWidth() = 0;
    virtual void ResetPushWidth() = 0;

    /// A masked layer hides its colour; revealing it is `DestoryFsm`.
    virtual bool IsMasked() const = 0;
    virtual void CreateMaskFsm() = 0;
    virtual void DestoryFsm() = 0;
    virtual void ShowMask(bool mask, bool icon) = 0;
    virtual void ShowMaskIconFadeIn(std::function<void()> done) = 0;

    virtual void Recycle() = 0;
};

}  // namespace DrombPuzzle
