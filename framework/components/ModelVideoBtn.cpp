#include "framework/components/ModelVideoBtn.h"

#include "engine/scene/SceneObject.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/tools/AppHooks.h"

namespace GameFramework {

void ModelVideoBtn::OnFirstFrame() {
    if (!Usable()) {
        Owner()->SetActive(false);
    } else if (row->showType != BtnShowType::Condition) {
        MsgDispatcher::AddEventListener(GlobalEventType::VideoButtonStatus,
                                        Bind<&ModelVideoBtn::OnVideoButtonStatus>(this));
        SetButtonState(SDKExtension::IsOpen(SDKOpenFunction::VideoIsReady, true) ? BtnState::Active
                                                                                 : BtnState::ActiveNotClick);
    }
}

void ModelVideoBtn::OnDestroyed() {
    MsgDispatcher::RemoveEventListener(GlobalEventType::VideoButtonStatus,
                                       Bind<&ModelVideoBtn::OnVideoButtonStatus>(this));
}

/// The phone's side says "0" (no videos at all), "1" (none ready) or "2".
void ModelVideoBtn::OnVideoButtonStatus(const Args& args) {
    const std::string status = args[0].Text();
    if (status == "0") SetButtonState(BtnState::Hide);
    if (status == "1") SetButtonState(BtnState::ActiveNotClick);
    if (status == "2") SetButtonState(BtnState::Active);
}

void ModelVideoBtn::OnColliderTap() {
    if (!UseThisMousDwon) return;
    Log::Info("点击OnMouseDown");
    Click();
}

void ModelVideoBtn::Click() {
    const bool counted = ClickVideo(0);
    if (counted && !SDKExtension::IsOpen(SDKOpenFunction::VideoIsReady))
        appHooks.showToast(appHooks.frameworkText("Sdk_NoAdsTips"));
}

}  // namespace GameFramework
