#pragma once
#include "framework/core/time/NormalTimeHelper.h"
#include "framework/ui/UI.h"
#include "games/watersort/board/CupItemData.h"
#include "games/watersort/board/ICupItem.h"
#include "games/watersort/board/views/TubeCap.h"
#include "games/watersort/board/views/TubeClip.h"
#include "games/watersort/board/views/TubeGlass.h"
#include "games/watersort/board/views/TubeHop.h"
#include "games/watersort/board/views/TubeMarks.h"
#include "games/watersort/board/views/TubeShake.h"
#include "games/watersort/board/views/TubeStream.h"
#include "games/watersort/board/views/TubeTaps.h"
#include "games/watersort/board/views/TubeWave.h"

namespace engine {
class AlphaGroup;
class Canvas;
}
namespace DrombPuzzle {
class CupItemCtrl;
}

namespace DrombPuzzle::UI::MainMenu {

using GameFramework::NormalTimeHelper;
using GameFramework::TimeType;

/// The picture of one tube: glass, cap, stream, waves, marks. The tube's logic tells it what to show.
///
///     CupItemCtrl* cup = BindItem<CupItem>(pooledObject)->SetData(data);
class CupItem : public BaseItem, public ICupItem {
public:
    Ref<CupItemCtrl> itemCtrl;  // its logic, made by `SetData`
    int originSortingOrder = 50;

    CupItemCtrl* SetData(const CupItemData& data);
    SceneObject* WatersParent() const { return waters.Get(); }

    // --- skin and size ---
    void RefreshSkin();
    virtual void RefreshInsideAlpha();
    /// Not in a window.
    virtual bool IsOnBackground() const { return true; }
    void SetCupSize() override;

    // --- place ---
    void StandIn(SceneObject* row) override;
    void TakeTaps(bool on) override;
    CupPlace Place() const override;
    Vec2 AnchoredPosition() const override { return gameObject->AnchoredPosition(); }
    void SetAnchoredPosition(Vec2 position) override { gameObject->SetAnchoredPosition(position); }
    Vec3 LocalEuler() const override { return gameObject->LocalEuler(); }
    void SetLocalEuler(Vec3 degrees) override;
    void MoveWaters(Vec2 position) override;
    void SetInitPos(Vec2 position, bool apply) override;
    void SetCupPivot(Vec2 pivot) override;
    void ResetCupPivotPos() override;
    Tween CupUp(std::function<void()> done) override;
    Tween CupDown(std::function<void()> done) override;
    bool IsTouchedAtHome() const override { return taps.IsTouchedAtHome(); }

    // --- order of drawing ---
    int SortingOrder() const override;
    void AddSortingOrder(int order) override;
    void ResetSortingOrder(bool resetMaximum) override;
    void SetMidLineSortOrder(int order) override;

    // --- pouring and receiving ---
    void SetMidLineShow(bool show) override;
    void SetMidRot() override;
    void SetPushWaterPar(bool show, Color colour, Vec2 position, Vec3 degrees) override;
    void SetReceiveParShow(bool show, Color colour) override;
    void SetReceiveWavePos(float fill, int capacity, float layerHeight) override;

    // --- marks and completion ---
    void ShowFlag(bool show, bool canReceive) override;
    void SetTapSwift(bool on, bool show) override;
    void SetDiamondShow(bool show) override;
    void SetSetDiamondRot() override;
    void ShowCap(bool show) override;
    void ShowComState() override;
    void PlayComAnim() override;
    void AfterCapEffect() override;
    void PlayShowEff() override;
    void SetCupAph(float alpha);

    void QueueAnima(const std::string& clip) override;
    void StopAnima() override;
    void DropIn(float delay) override { hop.DropIn(delay); }
    void Hop() override { hop.Jump(26); }
    void Cheer(float delay) override;

    // --- in a window, without logic ---
    /// The tube draws within the window that holds it, and takes no taps.
    void ShowAlone();
    /// It is full with that colour. `celebrates`: with the player's effect.
    virtual void CloseAlone(int colour, bool celebrates);

    // --- life ---
    void SpawnWater(std::function<void(IWaterItem*)> arrived) override;
    void ResetCup() override;
    void Recycle() override;
    void Dispose() override;

    Outlet<SceneObject> touch{this, "Touch"};
    Outlet<SceneObject> downRect{this, "downRect"};
    Outlet<SceneObject> waters{this, "waters"};
    Outlet<SceneObject> objWaves{this, "objWaves"};
    TubeStream stream{this};
    TubeWave wave{this};
    TubeCap cap{this};
    TubeHop hop{this};
    TubeGlass glass{this};
    TubeMarks marks{this};
    Outlet<RawImage> imgPushWave{this, "imgPushWave"};
    Outlet<SceneObject> objCup{this, "objCup"};

protected:
    void InitializeComponent() override;
    void InitView();
    /// The completion has been shown: a moment later the board is told.
    void WaitForBoard();
    /// Its logic has nothing to show any more, also when the picture went with its window.
    void OnDestroyed() override;

private:
    Tween MoveTo(float height, float seconds, Ease ease, std::function<void()> done);
    void OnCapLanded();

    Ref<Canvas> canvas;
    Ref<AlphaGroup> canvasGroup;
    Ref<TubeBody> body;
    Vec2 pivotOffset;
    NormalEffect showEffect;
    NormalTimeHelper checkPassLevelTime{TimeType::MillTimeCount, 600};
    Tween moveTween;
    TubeShake shakes;
    TubeTaps taps{this};
    bool recycled = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
