#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"

namespace Proj_Sarn {

/// The advice to play in moderation, for Chinese phones whose SDK has no page for it.
class AntiAddictionHelp : public Component {
public:
    void OnCreated() override {
        const bool ownPage = ZephSDK::SDKToolManager::GetAppInfoPageVersion() == 2;
        if (ownPage) CLog::Log("显示防沉迷失败----启用公共信息页");
        Owner()->SetActive(!ownPage && GameFramework::LangModule::CheckIsChinaPhone());
    }
};

}  // namespace Proj_Sarn
