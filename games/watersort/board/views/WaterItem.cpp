#include "games/watersort/board/views/WaterItem.h"

#include "framework/core/pools/NormalPool.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/views/Shimmer.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

constexpr float largestIcon = 64;
constexpr float cornerTilt = 60;  // from here on the bottom layer lies as a triangle in the corner

/// Height of a tilted layer of that area; `degrees` from 0 to 180.
float TiltedHeight(bool bottom, float area, float degrees) {
    const float angle = ToRadians(degrees), width = Sizes().CurCupWRemoveMinGap();
    const float cosine = std::max(std::abs(std::cos(angle)), 0.001f);
    if (!bottom) return area / (width / cosine);
    if (degrees < cornerTilt) return (2 * area + width * width * std::tan(angle)) / (2 * width / cosine);
    if (degrees < 90) return std::sqrt(2 * area * std::sin(angle) * cosine);
    return Sizes().CupRealH() / std::max(area, 1.f);
}

}  // namespace

void WaterItem::InitializeComponent() {
    index = gameObject->Place();
    tube = gameObject->GetAbove<TubeBody>(true);
    liquid = waterImg.Object()->Get<TubeClip>();
    cover = imgWaterMask.Object()->Get<TubeClip>();
    Shimmer::Init(imgShinmingEff.Get());
}

// --- colour and fill ---

void WaterItem::SetColorId(int colour) {
    colorId = colour;
    waterImg->SetColor(ConfigHelper::NameToColor(colour));
    Shimmer::Show(imgShinmingEff.Get(), imgWaterShinmingMask.Get(), colour);
}

void WaterItem::SetFillValue(float fill) {
    waterImg->SetAmount(fill);
    if (tube) tube->SetLayer(index, liquid.Get(), cover.Get(), fill);
    RefreshShimmerSize();
}

void WaterItem::SetData(int colour, int fill, float height, bool decideMask) {
    SetColorId(colour);
    SetFillValue(colour != 0 ? static_cast<float>(fill) : 0);
    orginColorId = colour;
    orginFillValue = FillValue();
    ResetSize(height);
    DecideMask(decideMask && LevelControl::I().CurIsMaskLevel());
    SetLocalEulerAng({});
}

void WaterItem::SetData_2(int colour, int fill, bool masked, float height) {
    SetData(colour, fill, height, false);
    DecideMask(masked);
}

void WaterItem::DecideMask(bool masked) {
    if (masked && IsFill())
        CreateMaskFsm();
    else
        DestoryFsm();
}

void WaterItem::ResetWaterInfo() {
    SetColorId(orginColorId);
    SetFillValue(orginFillValue);
    ResetPushWidth();
    auto& level = LevelControl::I();
    if (level.CurIsMaskLevel() && !level.Mode().RefillsTubes()) {
        DestoryFsm();
        if (IsFill()) CreateMaskFsm();
    }
    SetLocalEulerAng({});
}

// --- size and place ---

void WaterItem::ResetSize(float height) {
    layerHeight = height == -1 ? layerHeight : height;
    initArea = CupCtrl::Instance().cupSizeAdpatSystem.CurCupWRemoveMinGap() * layerHeight;
    gameObject->SetAnchors({0.5f, 1});
    gameObject->SetHeight(layerHeight);
    SetAnchoredPosition({0, layerHeight * static_cast<float>(gameObject->Place()) - 1});
    ResetPushWidth();
    const float icon = std::min(layerHeight, largestIcon);
    imgMaskIcon.Object()->SetSize({icon, icon});
}

void WaterItem::SetLocalEulerAng(Vec3 degrees) {
    gameObject->SetLocalEuler(degrees);
    float tilt = std::abs(degrees.z);
    if (tilt > 180) tilt = 360 - tilt;
    const SceneObject* below = index > 0 && gameObject->Parent() ? gameObject->Parent()->Child(index - 1) : nullptr;
    if (below) {  // layers are turned from the bottom up, so this one already lies where it should
        const float cosine = std::max(std::abs(std::cos(ToRadians(tilt))), 0.001f);
        gameObject->SetAnchoredPosition(
            {AnchoredPosition().x, below->AnchoredPosition().y + std::abs(below->Size().y / cosine) - 1});
    }
    gameObject->SetHeight(TiltedHeight(index == 0, initArea, tilt));
    RefreshPictures();
    RefreshShimmerSize();
}

void WaterItem::SetAnchoredPosition(Vec2 position) {
    gameObject->SetAnchoredPosition(position);
    RefreshPictures();
}

void WaterItem::SetPivot(Vec2 pivot) {
    gameObject->SetPivot(pivot);
    RefreshPictures();
}

void WaterItem::SetPushWidth() {
    if (IsEmpty()) return ResetPushWidth();
    SetWidth(Sizes().CurPerWaterW());
}

void WaterItem::ResetPushWidth() { SetWidth(Sizes().cupHcupW_value.CurValue02()); }

void WaterItem::SetWidth(float width) {
    gameObject->SetWidth(width);
    RefreshPictures();
    RefreshShimmerSize();
}

/// They are cut to the tube, which the layer moves against.
void WaterItem::RefreshPictures() {
    if (!IsEmpty()) waterImg->Refresh();
    if (!imgWaterMask->Enabled()) return;
    imgWaterMask->Refresh();
    // The layer reaches far out to one side while the tube pours: the icon stays in the tube.
    const float middle = AnchoredPosition().x + (0.5f - gameObject->Pivot().x) * gameObject->Size().x;
    imgMaskIcon.Object()->SetAnchoredPosition({-middle, 0});
}

void WaterItem::RefreshShimmerSize() {
    if (Shimmer::IsOpen() && imgShinmingEff)
        imgShinmingEff.Object()->SetSize({gameObject->Size().x, gameObject->Size().y * FillValue()});
}

// --- hidden colours ---

void WaterItem::CreateMaskFsm() {
    DestoryFsm();
    StartMaskFsm(maskMachine, this, ExtesionMethod::IntToString(static_cast<int>(gameObject->Id()), true));
}

void WaterItem::DestoryFsm() {
    maskMachine.DestoryFsm();
    ShowMask(false, false);
}

void WaterItem::ShowMask(bool mask, bool icon) {
    imgWaterMask.Object()->SetActive(mask);
    iconTween.Stop();
    imgMaskIcon->SetAlpha(icon ? 1 : 0);
}

void WaterItem::ShowMaskIconFadeIn(std::function<void()> done) {
    iconTween.Stop();
    iconTween = FadeTo(imgMaskIcon.Object(), 1, 0.5f).OnComplete(std::move(done)).Under(this);
}

// --- life ---

void WaterItem::Recycle() {
    if (!gameObject) return;
    iconTween.Stop();
    ResetPushWidth();
    DestoryFsm();
    if (tube) tube->SetLayer(index, nullptr, nullptr, 0);
    Pool().UnSpawn(gameObject.Get());
    Destroy(this);
}

void WaterItem::OnDestroyed() {
    maskMachine.DestoryFsm();
    UIObject::OnDestroyed();
}

}  // namespace DrombPuzzle::UI::MainMenu
