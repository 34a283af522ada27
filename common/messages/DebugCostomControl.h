#pragma once
#include "engine/base/Base.h"

namespace CommonGameModule {

/// The games' door to the debug console.
struct DebugCostomControl {
    /// Adds a command; the action gets the text typed beside it. Does nothing where no console stands.
    static void AddFunction(const std::string& name, Delegate<std::string> action);
    /// One that wants a whole number, and says so where none was typed.
    static void AddNumberFunction(const std::string& name, std::function<void(int)> action);
};

/// When the package was built: year, month, day, hour and minute, two digits each. The packer writes it.
struct AppBuildVersion {
    /// Of a package that was made without.
    static constexpr const char* m_AppBuildTestApkVer = "2505161713";
    static void ShowAppBuildVersion();
};

}  // namespace CommonGameModule
