#include "games/parking/city/ArrowTarget.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/draw/WorldGraphic.h"
#include "engine/scene/Layers.h"
#include "engine/tween/Tween.h"
#include "engine/world/BoxCollider.h"
#include "framework/ui/EventListener.h"
#include "framework/ui/UIExtension.h"
#include "framework/ui/UIModule.h"
#include "games/parking/city/Area.h"
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/city/GodViewCamera.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/street/StreetParts.h"

using namespace GameFramework;

namespace Proj_Tavik {

// --- in the city ---

void GuideArrowTarget3D::OnFirstFrame() { GuideSystem::I().AddArrowMono(*this); }
void GuideArrowTarget3D::OnDestroyed() {
    if (auto* system = GuideSystem::TryGet()) system->RemoveArrowMono(*this);
}

namespace {
/// All but what is lit grows dark a moment later, so that the house that was just built is seen in full light.
void GrowDark(SceneObject& guide) {
    constexpr float Darkness = 0.47f, After = 1, Seconds = 0.4f;
    auto* pane = guide.GetBelow<WorldGraphic>();
    if (!pane) return;
    pane->color.a = 0;
    Tween::Run([pane](float part) { pane->color.a = Darkness * part; }, Seconds)
        .SetDelay(After)
        .SetUnscaled()
        .Under(pane);
}
}  // namespace

void GuideArrowTarget3D::Active(bool on) {
    Owner()->SetLayer(on ? Layers::Find(Layer) : 0, true);
    if (Camera* guide = BuildAreaControl::I().camera3D.Get()) {
        guide->Owner()->SetActive(on);
        if (on) GrowDark(*guide->Owner());
    }
    if (fingerObj) fingerObj->SetActive(on);
}

void GuideArrowTarget3D::BringIntoSight() const {
    const auto& eye = BuildAreaControl::I().sceneCamera;
    if (auto* view = eye ? eye->Owner()->Get<GodViewCamera>() : nullptr) view->BringIntoSight(Target()->Position());
}

void GuideArrowTarget3DArea::Active(bool on) {
    GuideArrowTarget3D::Active(on);
    if (auto* area = Owner()->Get<Area>()) area->canClick = on;
}

void GuideArrowTarget3DUI::Active(bool on) {
    GuideArrowTarget3D::Active(on);
    SceneObject* pressed = Target();
    Destroy(pressed->Get<The3DGuideObj>());
    Destroy(pressed->Get<BoxCollider>());
    if (!on) return;
    const Rect area = pressed->Area();
    const Vec2 middle = area.Center(), size = area.Size();
    pressed->Add<BoxCollider>()->SetBox({middle.x, middle.y, 0}, {size.x, size.y, 1});
    auto* forwarder = pressed->Add<The3DGuideObj>();  // one that went in this frame is still there
    if (auto* button = pressed->Get<Button>())
        forwarder->initAction({forwarder, [button] { button->Click(); }}, {});
    else
        forwarder->initAction({}, {forwarder, [pressed] {
                                       PointerEvent event;
                                       EventListener::Get(pressed)->OnClick(event);
                                   }});
}

// --- on a screen ---

void GuideArrowTargetUI::OnFirstFrame() {
    if (!addCanvas) {
        addCanvas = Target()->GetOrAdd<Canvas>();
        Target()->GetOrAdd<PointerReceiver>();
    }
    addCanvas->SetSorting("Top", 0);
    Active(false);
    if (waitUIOpenAni)
        Tween::Call([this] { Register(); }, UIModule::UIScaleInTime).SetUnscaled().Under(this);
    else
        Register();
}

void GuideArrowTargetUI::Register() { GuideSystem::I().AddArrowMono(*this); }
void GuideArrowTargetUI::OnDestroyed() {
    if (auto* system = GuideSystem::TryGet()) system->RemoveArrowMono(*this);
}

Vec2 GuideArrowTargetUI::ScreenPos() const {
    return foucsPos ? Vec2(UIModule::I().UICamera->WorldToScreen(foucsPos->Position())) + Offset : screenPos;
}

void GuideArrowTargetUI::Active(bool on) {
    if (addCanvas) addCanvas->overrideSorting = on;
    const GuideConfig* row = Tables().dicGuide.Find(id);
    const bool blinks =
        on && !GuideSystem::I().IsAllOver && row && EGuideOver(row->overType) == EGuideOver::ClickEveryWhere;
    Destroy(std::exchange(outline, nullptr));
    if (blinks) StartRoutine(BlinkOutline());
}

Routine GuideArrowTargetUI::BlinkOutline() {
    outline = SceneObject::Make("tempOutLine", Target());
    outline->SetActive(false);
    auto* line = outline->Add<Image>();
    line->type = Image::Type::Sliced;
    line->touchable = false;
    outline->Stretch();
    UIExtension::SetSprite(line, "UIOutLine", "Guide");
    co_await EndOfFrame();
    co_await EndOfFrame();
    if (!outline) co_return;
    outline->SetActive(true);
    constexpr float Seconds = 0.6f;
    line->SetColor({1, 0.92156863f, 0.015686275f, 0});
    for (const float alpha : {1.f, 0.f, 1.f, 0.f}) {
        co_await FadeTo(outline.Get(), alpha, Seconds);
        if (!outline) co_return;
    }
    Destroy(std::exchange(outline, nullptr));
}

}  // namespace Proj_Tavik
