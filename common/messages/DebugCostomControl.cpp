/*
 * Adds the games' own entries to the debug console, and settles which build version the app
 * reports.
 */
#include "common/messages/DebugCostomControl.h"

#include "debug/core/DebuggerSystemUGUI.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"

namespace CommonGameModule {

void DebugCostomControl::AddFunction(const std::string& name, Delegate<std::string> action) {
    using Console = Debugger::DebuggerSystemUGUI;
    // Without a console the entry is dropped silently.
    if (Console::I()) Console::AddFunction(name, std::move(action));
}

void DebugCostomControl::AddNumberFunction(const std::string& name, std::function<void(int)> action) {
    AddFunction(name, [name, action = std::move(action)](const std::string& typed) {
        constexpr int most = 1'000'000'000;  // the games go on counting from there
        // 2000000000 becomes 1000000000; text that gives no number only brings up the message, and
        // the action isn't run.
        if (const auto number = ParseInt(typed)) return action(std::clamp(*number, -most, most));
        ZephSDK::SDKToolManager::Instance().ShowToast(name + "：请先输入一个整数");
    });
}

void AppBuildVersion::ShowAppBuildVersion() {
    const std::string stamp = Files::Read(Device::ContentFolder() + "AppBuildVersion.txt").value_or("");
    // The stamp from the content folder wins; m_AppBuildTestApkVer serves when the file is absent
    // or empty.
    GameFramework::AppSetting::appBuildTestApkVer = stamp.empty() ? m_AppBuildTestApkVer : stamp;
    CLog::Log("App打包版本：" + GameFramework::AppSetting::appBuildTestApkVer);
}

}  // namespace CommonGameModule
