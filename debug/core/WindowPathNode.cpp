#include "debug/core/WindowPathNode.h"

#include "debug/core/StringTools.h"
#include "framework/tools/CLog.h"

namespace CommonGameModule::Debugger {

WindowPathNode* WindowPathNode::FindInChildren(std::string_view name) const {
    for (const auto& child : Children)
        if (child->Name == name) return child.get();
    return nullptr;
}

WindowPathNode* WindowPathNode::FindByPaths(const std::vector<std::string>& names) {
    WindowPathNode* at = names.empty() ? nullptr : this;
    for (const std::string& name : names)
        if (at) at = at->FindInChildren(name);
    return at;
}

WindowPathNode* WindowPathNode::CreateByPath(IDebuggerWindowUGUI* window, const std::vector<std::string>& names) {
    const std::string path = UGUI::StringTools::GetPath(names);
    if (names.empty()) {
        CLog::Error("传入的路径有问题", path);
        return nullptr;
    }
    WindowPathNode* at = this;
    for (size_t i = 0; i < names.size(); ++i) {
        WindowPathNode* next = at->FindInChildren(names[i]);
        if (!next) {
            next = at->Children.emplace_back(std::make_unique<WindowPathNode>()).get();
            next->Name = names[i];
        } else if (i + 1 < names.size() && at->Window) {
            CLog::Error("不允许有子节点的节点有窗口", i, path);
        }
        at = next;
    }
    if (at->Window) {
        CLog::Error("注册了重复窗口", path);
        return nullptr;
    }
    at->Window = window;
    return at;
}

void WindowPathNode::Remove(std::string_view child) {
    std::erase_if(Children, [&](const auto& each) { return each->Name == child; });
    if (SelectCache == child) SelectCache.clear();
}

}  // namespace CommonGameModule::Debugger
