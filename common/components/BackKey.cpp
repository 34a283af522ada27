#include "common/components/BackKey.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "framework/ui/UIModule.h"
#include "framework/ui/UIOutlet.h"
#include "sdk/managers/ZephSDKManager.h"

using ZephSDK::ZephSDKManager;

namespace CommonGameModule {

namespace {

bool TakesTaps(const SceneObject& object) {
    const auto corners = object.Corners();
    const Vec3 middle = (corners[0] + corners[2]) / 2;
    const auto hits = Pointers::HitsAt(Vec2(GameFramework::UIModule::I().UICamera->WorldToScreen(middle)));
    return !hits.empty() && hits.front()->IsUnder(&object);
}

/// A window that hangs in another one as its page has its own way back, which comes first.
bool IsOnPageOf(const SceneObject& object, const SceneObject& other) {
    const auto *page = object.GetAbove<GameFramework::UIOutlet>(), *window = other.GetAbove<GameFramework::UIOutlet>();
    return page && window && page != window && page->Owner()->IsUnder(window->Owner());
}

/// The last one lies on top: a small window leaves those of the screen below it in sight.
SceneObject* Marked() {
    SceneObject* found = nullptr;
    for (SceneObject* top : Scenes::Tops())
        top->Walk([&found](SceneObject& object) {
            if (object.Active() && object.Tag() == "BackKey" && !(found && IsOnPageOf(*found, object)) &&
                TakesTaps(object))
                found = &object;
            return object.Active();
        });
    return found;
}

}  // namespace

void BackKey::OnEnabled() { ZephSDKManager::Instance().IsIgnoreBackKey = true; }
void BackKey::OnDisabled() {
    if (auto* sdk = ZephSDKManager::TryGet()) sdk->IsIgnoreBackKey = false;
}

void BackKey::OnUpdate() {
    if (!Input::Pressed(Key::Back)) return;
    PointerEvent tap;
    if (!Pointers::SendUp(Marked(), &ClickHandler::OnClick, tap)) ZephSDKManager::AskToLeave();
}

}  // namespace CommonGameModule
