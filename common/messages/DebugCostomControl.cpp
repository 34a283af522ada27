#include "common/messages/DebugCostomControl.h"

#include "debug/core/DebuggerSystemUGUI.h"
#include "framework/core/AppSetting.h"
#include "framework/tools/CLog.h"

namespace CommonGameModule {

void DebugCostomControl::AddFunction(const std::string& name, Delegate<std::string> action) {
    using Console = Debugger::DebuggerSystemUGUI;
    if (Console::I()) Console::AddFunction(name, std::move(action));
}

void AppBuildVersion::ShowAppBuildVersion() {
    GameFramework::AppSetting::appBuildTestApkVer = m_AppBuildTestApkVer;
    CLog::Log("App打包版本：" + std::string(m_AppBuildTestApkVer));
}

}  // namespace CommonGameModule
