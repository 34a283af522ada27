#include "framework/components/UIVideoBtn.h"

#include "engine/scene/SceneObject.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/tools/CLog.h"
#include "sdk/managers/ZephSDKManager.h"

namespace GameFramework {

void UIVideoBtn::OnEnabled() {
    Button::OnEnabled();
    const double now = Clock::I().time;
    if (now < OnEnableWeekTime && Usable()) {
        CLog::Log("激励视频多次激活，CD未好");
        return;
    }
    OnEnableWeekTime = now + 0.5;
    Activate();
}

void UIVideoBtn::OnFirstFrame() {
    if (!Usable()) {
        Owner()->SetActive(false);
    } else if (row->showType != BtnShowType::Condition) {
        SDKExtension::BindFunctionBtn(SDKOpenFunction::AdsVideo, {this});
        ZephSDK::ZephSDKManager::Instance().CheckVideoIsReady();
    }
}

void UIVideoBtn::Click() {
    if (CanInteract()) ClickVideo(videoID, [this] { Button::Click(); });
}

}  // namespace GameFramework
