#include "debug/commands/BuildInGM.h"

#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"

using ZephSDK::SDKToolManager;

namespace CommonGameModule::Debugger::Tools {

namespace {
const std::vector<std::string> tags{"Built-in"};
}

void BuildInGM_RemoveNonBuiltInGM::RegisterGM() {
    GMRegistry::RegistGM("Remove Non-Built-In GM", GMRegistry::ButtonAction([] { GMRegistry::ClearGM(); }), tags);
}

void BuildInGM_SetAppDebugStatic::RegisterGM() {
    constexpr int debugLevel = 1;
    const bool isOn = SDKToolManager::Instance().GetAppDebugStatic(debugLevel) == 1;
    GMRegistry::RegistGM("SetAppDebugStatic", isOn, GMRegistry::SwitchAction(&OnSwitch), tags);
}

void BuildInGM_SetAppDebugStatic::OnSwitch(bool on) {
    SDKToolManager::Instance().SetAppDebugStatic(on);
    const std::string text = std::string("切换测试模式状态:") + (on ? "开启" : "关闭");
    CLog::Log(text);
    SDKToolManager::Instance().ShowToast(text);
}

void BuildInGMIniter::RegisterGM() {
    if (commands.empty()) {
        commands.push_back(std::make_unique<BuildInGM_RemoveNonBuiltInGM>());
        commands.push_back(std::make_unique<BuildInGM_SetAppDebugStatic>());
        commands.push_back(std::make_unique<BuildInGM_UseLocalTime>());
    }
    for (const auto& command : commands) command->RegisterGM();
}

}  // namespace CommonGameModule::Debugger::Tools
