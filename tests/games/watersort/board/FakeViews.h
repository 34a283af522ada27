#pragma once
#include "games/watersort/board/CupItemCtrl.h"

namespace DrombPuzzle {

/// A layer's picture as plain values.
class FakeWater final : public Object, public IWaterItem {
public:
    int ColorId() const override { return colour; }
    void SetColorId(int newColour) override { colour = newColour; }
    float FillValue() const override { return fill; }
    void SetFillValue(float newFill) override { fill = newFill; }
    void SetData(int newColour, int newFill, float newHeight, bool) override {
        Set(newColour, newFill, newHeight, false);
    }
    void SetData_2(int newColour, int newFill, bool isMasked, float newHeight) override {
        Set(newColour, newFill, newHeight, isMasked);
    }
    void ResetWaterInfo() override { colour = orginColorId, fill = orginFillValue; }
    void ResetSize(float newHeight) override { height = newHeight; }
    void SetLocalEulerAng(Vec3 degrees) override { turn = degrees; }
    Vec3 LocalEuler() const override { return turn; }
    Vec2 AnchoredPosition() const override { return position; }
    void SetAnchoredPosition(Vec2 newPosition) override { position = newPosition; }
    void SetPivot(Vec2) override {}
    float Height() const override { return height; }
    void SetPushWidth() override {}
    void ResetPushWidth() override {}
    bool IsMasked() const override { return masked; }
    void CreateMaskFsm() override { masked = true; }
    void DestoryFsm() override { masked = false; }
    void ShowMask(bool, bool) override {}
    void ShowMaskIconFadeIn(std::function<void()>) override {}
    void Recycle() override { DestroyNow(this); }

private:
    void Set(int newColour, int newFill, float newHeight, bool isMasked) {
        colour = orginColorId = newColour;
        fill = orginFillValue = static_cast<float>(newColour != 0 ? newFill : 0);
        height = newHeight;
        masked = isMasked && fill == 1;
    }
    int colour = 0;
    float fill = 0, height = 0;
    Vec3 turn;
    Vec2 position;
    bool masked = false;
};

/// A tube's picture as plain values: it moves, but nothing is drawn.
class FakeCup final : public Object, public ICupItem {
public:
    explicit FakeCup(CupPlace place) : place(place) {}
    Ref<CupItemCtrl> cup;
    bool capShown = false;
    int completions = 0;

    void TakeTaps(bool) override {}
    CupPlace Place() const override { return place; }
    Vec2 AnchoredPosition() const override { return position; }
    void SetAnchoredPosition(Vec2 newPosition) override { position = newPosition; }
    Vec3 LocalEuler() const override { return turn; }
    void SetLocalEuler(Vec3 degrees) override { turn = {degrees.x, degrees.y, WrapDegrees(degrees.z)}; }
    void MoveWaters(Vec2) override {}
    void StandIn(SceneObject*) override {}
    void SetInitPos(Vec2 newPosition, bool apply) override {
        if (apply && (!cup || !cup->cupStateCtrl || cup->cupStateCtrl->CurCupIsInitPos()))
            position = newPosition, turn = {};
    }
    void SetCupPivot(Vec2) override {}
    void ResetCupPivotPos() override {
        if (cup) cup->cupRotResetPos = cup->cupItemData.initPos;
    }
    void SetCupSize() override {}
    Tween CupUp(std::function<void()> done) override { return Move(cup->CurUpPos(), cup->cupUpT(), std::move(done)); }
    Tween CupDown(std::function<void()> done) override {
        return Move(cup->cupItemData.initPos, cup->cupDownT(), std::move(done));
    }
    int SortingOrder() const override { return 50; }
    void AddSortingOrder(int) override {}
    void ResetSortingOrder(bool) override {}
    void SetMidLineSortOrder(int) override {}
    void SetMidLineShow(bool) override {}
    void SetMidRot() override {}
    void SetPushWaterPar(bool, Color, Vec2, Vec3) override {}
    void SetReceiveParShow(bool, Color) override {}
    void SetReceiveWavePos(float, int, float) override {}
    void ShowFlag(bool, bool) override {}
    void SetTapSwift(bool, bool) override {}
    void SetDiamondShow(bool) override {}
    void SetSetDiamondRot() override {}
    void ShowCap(bool show) override { capShown = show; }
    void ShowComState() override { capShown = true; }
    void PlayComAnim() override { ++completions; }
    void AfterCapEffect() override {}
    void PlayShowEff() override {}
    void QueueAnima(const std::string&) override {}
    void StopAnima() override {}
    void Hop() override {}
    void Cheer(float) override {}
    void SpawnWater(std::function<void(IWaterItem*)> arrived) override { arrived(New<FakeWater>()); }
    void ResetCup() override { capShown = false; }
    void Recycle() override { DestroyNow(this); }

private:
    Tween Move(Vec2 target, float seconds, std::function<void()> done) {
        return Tween::To([this] { return position; }, [this](Vec2 at) { position = at; }, target, seconds)
            .Under(this)
            .OnComplete(std::move(done));
    }
    CupPlace place;
    Vec2 position;
    Vec3 turn;
};

}  // namespace DrombPuzzle
