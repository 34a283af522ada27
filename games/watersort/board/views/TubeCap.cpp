#include "games/watersort/board/views/TubeCap.h"

#include "engine/canvas/Canvas.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/NewSkinConst.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/BoardLook.h"
#include "games/watersort/modes/LevelControl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle {

namespace {

constexpr int risingEffect = 1015;  // begins at the bottom of the liquid
constexpr int confettiEffect = 1016;

}  // namespace

void TubeCap::Init() {
    comEffect = NormalEffect();
    const SceneObject* cap = imgCap.Object();
    objComEffCanvas = cap && cap->ChildCount() > 0 ? cap->Child(0)->Get<Canvas>() : nullptr;
}

void TubeCap::Wear(const BoardLook& look) {
    AtlasExtension::SetSpriteNew(imgCap.Get(), look.CapName(), "MainFunUI");
    const CupSizeVConfig* tube = look.TubeRow();
    if (!imgCap || !tube) return;
    if (tube->capLayoutLevel == static_cast<int>(NewSkinConst::CapLayoutLevel::DownCup))
        imgCap.Object()->SetFirst();  // behind the tube
    else
        imgCap.Object()->SetLast();
}

void TubeCap::SetSize(bool sits) {
    const CupSizeAdpatSystem& sizes = Sizes();
    capTargetPos = {0, sizes.cupCapTopHcapH_value.CurValue01() - sizes.cupCapTopCupGcupH_value.CurValue01()};
    if (SceneObject* cap = imgCap.Object()) {
        cap->SetSize({sizes.cupCapWH_value.CurValue01(), sizes.cupCapWH_value.CurValue02()});
        cap->SetAnchoredPosition(capTargetPos + Vec2(0, sits ? 0 : sizes.CupCapInitUpOff()));
    }
    if (objComEffCanvas) objComEffCanvas->Owner()->SetLocalScale(sizes.cupWaterWavePar02ScupW_value.CurValue01());
}

void TubeCap::Show(bool show) {
    if (imgCap) imgCap.Object()->SetActive(show);
}

void TubeCap::SitDown() {
    Show(true);
    if (imgCap) imgCap.Object()->SetAnchoredPosition(capTargetPos);
}

Tween TubeCap::Fall(std::function<void()> landed) {
    SceneObject* cap = imgCap.Object();
    cap->SetAnchoredPosition(capTargetPos + Vec2(0, Sizes().CupCapInitUpOff()));
    Show(true);
    return MoveAnchoredTo(cap, capTargetPos, 0.25f).SetEase(Ease::InQuad).OnComplete([cap, landed = std::move(landed)] {
        PunchScale(cap, {0.1f, -0.14f, 0}, 0.3f, 4);
        landed();
    });
}

void TubeCap::PlayComEffect(bool inPreview) {
    if (!objComEffCanvas) return;
    SceneObject* place = objComEffCanvas->Owner();
    const int id = GetComEffectId();
    place->SetAnchoredPosition({0, id == risingEffect ? -Sizes().CupRealH() : 0});
    if (inPreview) objComEffCanvas->SetSorting("UIAlert", 100);
    comEffect.PlayEffect(id, place);
}

void TubeCap::PlayConfetti() {
    if (!objComEffCanvas) return;
    comEffect.CloseEffect();
    objComEffCanvas->Owner()->SetAnchoredPosition({});
    comEffect.PlayEffect(confettiEffect, objComEffCanvas->Owner());
}

int TubeCap::GetComEffectId() {
    const BoardLook look = BoardLook::Now();
    switch (ProcessControl::I().comEffSetRule()) {
        case ComEffSetRule::OptimizeOrigin: return risingEffect;
        case ComEffSetRule::RandomSet: return LevelControl::I().curComEffectId;
        case ComEffSetRule::SkinPageSet: return look.completionEffect;
        default: break;
    }
    constexpr int usual = 1002;
    const CupSizeVConfig* tube = look.TubeRow();
    return tube ? tube->comEffID : usual;
}

void TubeCap::SetEffectOrder(int order) {
    if (objComEffCanvas) objComEffCanvas->SetOrder(order);
}

}  // namespace DrombPuzzle
