#pragma once
#include "debug/core/IDebuggerWindowUGUI.h"

namespace CommonGameModule::Debugger {

/// Windows stand in a tree of names: "Other/Information/Input/Touch".
struct WindowPathNode {
    std::string Name;  // the root has none
    Ref<IDebuggerWindowUGUI> Window;
    std::vector<std::unique_ptr<WindowPathNode>> Children;
    std::string SelectCache;  // the child that was chosen last

    WindowPathNode* FindInChildren(std::string_view name) const;
    WindowPathNode* FindByPaths(const std::vector<std::string>& names);
    /// Puts the window there and makes what is missing on the way. Null, with a log line, where another stands.
    WindowPathNode* CreateByPath(IDebuggerWindowUGUI* window, const std::vector<std::string>& names);
    /// With all below it.
    void Remove(std::string_view child);
};

}  // namespace CommonGameModule::Debugger
