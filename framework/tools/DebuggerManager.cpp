#include "framework/tools/DebuggerManager.h"

#include "framework/core/GameFrameworkException.h"

namespace GameFramework::Debugger {

namespace {

/// Cuts the first name off; none when the path is one name.
std::optional<std::string_view> TakeGroup(std::string_view& path) {
    const size_t slash = path.find('/');
    if (slash == std::string_view::npos || slash + 1 == path.size()) return std::nullopt;
    const std::string_view name = path.substr(0, slash);
    path.remove_prefix(slash + 1);
    return name;
}

}  // namespace

IDebuggerWindow* DebuggerWindowGroup::SelectedWindow() const {
    return SelectedIndex >= 0 && SelectedIndex < DebuggerWindowCount()
               ? windows[static_cast<size_t>(SelectedIndex)].window.get()
               : nullptr;
}

std::vector<std::string> DebuggerWindowGroup::GetDebuggerWindowNames() const {
    std::vector<std::string> names;
    for (const Entry& entry : windows) names.push_back(entry.name);
    return names;
}

int DebuggerWindowGroup::PlaceOf(std::string_view name) const {
    for (size_t i = 0; i < windows.size(); ++i)
        if (windows[i].name == name) return static_cast<int>(i);
    return -1;
}

DebuggerWindowGroup* DebuggerWindowGroup::Group(std::string_view name) const {
    const int place = PlaceOf(name);
    if (place < 0) return nullptr;
    if (auto* group = dynamic_cast<DebuggerWindowGroup*>(windows[static_cast<size_t>(place)].window.get()))
        return group;
    throw GameFrameworkException("Debugger window has been registered, can not create debugger window group.");
}

void DebuggerWindowGroup::RegisterDebuggerWindow(std::string_view path, std::shared_ptr<IDebuggerWindow> window) {
    if (path.empty()) throw GameFrameworkException("Path is invalid.");
    if (const auto name = TakeGroup(path)) {
        DebuggerWindowGroup* group = Group(*name);
        if (!group) {
            auto made = std::make_shared<DebuggerWindowGroup>();
            group = made.get();
            windows.push_back({std::string(*name), std::move(made)});
        }
        return group->RegisterDebuggerWindow(path, std::move(window));
    }
    if (PlaceOf(path) >= 0) throw GameFrameworkException("Debugger window has been registered.");
    windows.push_back({std::string(path), std::move(window)});
}

IDebuggerWindow* DebuggerWindowGroup::GetDebuggerWindow(std::string_view path) const {
    if (const auto name = TakeGroup(path)) {
        const DebuggerWindowGroup* group = Group(*name);
        return group ? group->GetDebuggerWindow(path) : nullptr;
    }
    const int place = PlaceOf(path);
    return place < 0 ? nullptr : windows[static_cast<size_t>(place)].window.get();
}

bool DebuggerWindowGroup::SelectDebuggerWindow(std::string_view path) {
    const auto name = TakeGroup(path);
    DebuggerWindowGroup* group = name ? Group(*name) : nullptr;
    const int place = PlaceOf(name.value_or(path));
    if (place < 0) return false;
    SelectedIndex = place;
    return !group || group->SelectDebuggerWindow(path);
}

bool DebuggerWindowGroup::UnregisterDebuggerWindow(std::string_view path) {
    if (const auto name = TakeGroup(path)) {
        DebuggerWindowGroup* group = Group(*name);
        return group && group->UnregisterDebuggerWindow(path);
    }
    const int place = PlaceOf(path);
    if (place < 0) return false;
    const auto window = windows[static_cast<size_t>(place)].window;
    windows.erase(windows.begin() + place);
    window->Shutdown();
    return true;
}

void DebuggerWindowGroup::Shutdown() {
    for (const Entry& entry : std::exchange(windows, {})) entry.window->Shutdown();
}
void DebuggerWindowGroup::OnEnter() {
    if (auto* window = SelectedWindow()) window->OnEnter();
}
void DebuggerWindowGroup::OnLeave() {
    if (auto* window = SelectedWindow()) window->OnLeave();
}
void DebuggerWindowGroup::OnUpdate(float elapseSeconds, float realElapseSeconds) {
    if (auto* window = SelectedWindow()) window->OnUpdate(elapseSeconds, realElapseSeconds);
}

void DebuggerManager::RegisterDebuggerWindow(std::string_view path, std::shared_ptr<IDebuggerWindow> window,
                                             const Args& userData) {
    if (path.empty()) throw GameFrameworkException("Path is invalid.");
    if (!window) throw GameFrameworkException("Debugger window is invalid.");
    root.RegisterDebuggerWindow(path, window);
    window->Initialize(userData);
}

}  // namespace GameFramework::Debugger
