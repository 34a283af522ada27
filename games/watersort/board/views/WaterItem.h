#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/board/ICupItem.h"
#include "games/watersort/board/views/TubeClip.h"
#include "games/watersort/board/WaterMaskStates.h"

namespace DrombPuzzle::UI::MainMenu {

/// The picture of one layer of liquid. While its tube tilts it stays level and keeps its area: it gets thinner and
/// wider.
class WaterItem : public BaseItem, public IWaterItem {
public:
    int index = 0;  // slot; 0 is the bottom one

    // --- colour and fill ---
    int ColorId() const override { return colorId; }
    void SetColorId(int colour) override;
    float FillValue() const override { return waterImg->amount; }
    void SetFillValue(float fill) override;
    void SetData(int colour, int fill, float height, bool decideMask) override;
    void SetData_2(int colour, int fill, bool masked, float height) override;
    void ResetWaterInfo() override;

    // --- size and place ---
    void ResetSize(float height) override;
    void SetLocalEulerAng(Vec3 degrees) override;
    Vec3 LocalEuler() const override { return gameObject->LocalEuler(); }
    Vec2 AnchoredPosition() const override { return gameObject->AnchoredPosition(); }
    void SetAnchoredPosition(Vec2 position) override;
    void SetPivot(Vec2 pivot) override;
    float Height() const override { return gameObject->Size().y; }
    void SetPushWidth() override;
    void ResetPushWidth() override;

    // --- hidden colours ---
    bool IsMasked() const override { return static_cast<bool>(maskMachine); }
    void CreateMaskFsm() override;
    void DestoryFsm() override;
    void ShowMask(bool mask, bool icon) override;
    void ShowMaskIconFadeIn(std::function<void()> done) override;

    void Recycle() override;

    Outlet<Image> waterImg{this, "waterImg"};
    Outlet<Image> imgWaterMask{this, "imgWaterMask"};
    Outlet<Image> imgMaskIcon{this, "imgMaskIcon"};
    Outlet<RawImage> imgShinmingEff{this, "imgShinmingEff"};
    Outlet<SceneObject> imgWaterShinmingMask{this, "imgWaterShinmingMask"};

protected:
    void InitializeComponent() override;
    void OnDestroyed() override;

private:
    void SetWidth(float width);
    void DecideMask(bool masked);
    void RefreshShimmerSize();
    void RefreshPictures();

    int colorId = 0;
    float layerHeight = 0;
    float initArea = 0;  // of a full layer at rest
    Ref<TubeBody> tube;
    Ref<TubeClip> liquid, cover;
    GameFramework::ComFsmManager<IWaterItem> maskMachine;
    Tween iconTween;
};

}  // namespace DrombPuzzle::UI::MainMenu
