#include "games/colourparking/controls/BackKey.h"

#include "engine/canvas/Button.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "framework/ui/UIModule.h"
#include "sdk/managers/ZephSDKManager.h"

using namespace GameFramework;

namespace Proj_Pelk {

void BackKey::OnUpdate() {
    Button* closing = Closing();
    ZephSDK::ZephSDKManager::Instance().IsIgnoreBackKey = closing;
    if (closing && Input::Pressed(Key::Back)) closing->Click();
}

void BackKey::OnDisabled() {
    if (auto* sdk = ZephSDK::ZephSDKManager::TryGet()) sdk->IsIgnoreBackKey = false;
}

/// Of the window on top; null where it wants an answer.
Button* BackKey::Closing() {
    const auto& windows = UIModule::I().GetUINode(EUINode::UIPopup)->Children();
    for (auto window = windows.rbegin(); window != windows.rend(); ++window) {
        if (!(*window)->Active()) continue;
        for (Button* button : (*window)->GetAllBelow<Button>())
            for (const char* name : {"btnClose", "Btn_Close", "btn_cancel"})
                if (button->Owner()->Name() == name) return button;
        return nullptr;
    }
    return nullptr;
}

}  // namespace Proj_Pelk
