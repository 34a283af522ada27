#include "common/components/BackKey.h"

#include "engine/canvas/Button.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "framework/ui/UIModule.h"
#include "sdk/managers/ZephSDKManager.h"

using ZephSDK::ZephSDKManager;

namespace CommonGameModule {

namespace {

bool TakesTaps(const Button& button) {
    const auto corners = button.Owner()->Corners();
    const Vec3 middle = (corners[0] + corners[2]) / 2;
    const auto hits = Pointers::HitsAt(Vec2(GameFramework::UIModule::I().UICamera->WorldToScreen(middle)));
    return !hits.empty() && hits.front()->IsUnder(button.Owner());
}

}  // namespace

void BackKey::OnEnabled() { ZephSDKManager::Instance().IsIgnoreBackKey = true; }
void BackKey::OnDisabled() {
    if (auto* sdk = ZephSDKManager::TryGet()) sdk->IsIgnoreBackKey = false;
}

void BackKey::OnUpdate() {
    if (!Input::Pressed(Key::Back)) return;
    if (Button* closing = Closing())
        closing->Click();
    else
        ZephSDKManager::AskToLeave();
}

Button* BackKey::Closing() const {
    const std::vector<Button*> seen = Scenes::FindComponents<Button>();
    for (const std::string& name : buttons)
        for (Button* button : seen)
            if (button->Owner()->Name() == name && TakesTaps(*button)) return button;
    return nullptr;
}

}  // namespace CommonGameModule
