#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Value.h"

namespace GameFramework::Debugger {

class IDebuggerWindow {
public:
    virtual ~IDebuggerWindow() = default;
    virtual void Initialize(const Args& userData) = 0;
    virtual void Shutdown() = 0;
    virtual void OnEnter() = 0;  // becomes the one that is shown
    virtual void OnLeave() = 0;
    virtual void OnUpdate(float elapseSeconds, float realElapseSeconds) = 0;
    virtual void OnDraw() = 0;
};

/// Windows and further groups, by name. A path "Profiler/Memory" leads through groups; a "/" at its end belongs to the
/// name. What goes wrong throws `GameFrameworkException`, also a path that leads through a window.
class DebuggerWindowGroup : public IDebuggerWindow {
public:
    int SelectedIndex = 0;  // may point at nothing after a window was taken out

    int DebuggerWindowCount() const { return static_cast<int>(windows.size()); }
    IDebuggerWindow* SelectedWindow() const;
    std::vector<std::string> GetDebuggerWindowNames() const;

    /// Makes the groups on the way.
    void RegisterDebuggerWindow(std::string_view path, std::shared_ptr<IDebuggerWindow> window);
    IDebuggerWindow* GetDebuggerWindow(std::string_view path) const;
    /// Selects each group on the way, too. False when a name is missing.
    bool SelectDebuggerWindow(std::string_view path);
    /// Shuts the window down.
    bool UnregisterDebuggerWindow(std::string_view path);

    void Initialize(const Args&) override {}
    void Shutdown() override;
    void OnEnter() override;
    void OnLeave() override;
    void OnUpdate(float elapseSeconds, float realElapseSeconds) override;
    void OnDraw() override {}

private:
    struct Entry {
        std::string name;
        std::shared_ptr<IDebuggerWindow> window;
    };
    int PlaceOf(std::string_view name) const;  // -1 where there is none
    DebuggerWindowGroup* Group(std::string_view name) const;

    std::vector<Entry> windows;
};

/// A tree of debugger windows; steps the selected one while it is active. Showing it is the owner's work.
class DebuggerManager {
public:
    bool ActiveWindow = false;
    DebuggerWindowGroup& DebuggerWindowRoot() { return root; }

    void Update(float elapseSeconds, float realElapseSeconds) {
        if (ActiveWindow) root.OnUpdate(elapseSeconds, realElapseSeconds);
    }
    void Shutdown() {
        ActiveWindow = false;
        root.Shutdown();
    }
    void RegisterDebuggerWindow(std::string_view path, std::shared_ptr<IDebuggerWindow> window,
                                const Args& userData = {});
    bool UnregisterDebuggerWindow(std::string_view path) { return root.UnregisterDebuggerWindow(path); }
    IDebuggerWindow* GetDebuggerWindow(std::string_view path) const { return root.GetDebuggerWindow(path); }
    bool SelectDebuggerWindow(std::string_view path) { return root.SelectDebuggerWindow(path); }

private:
    DebuggerWindowGroup root;
};

}  // namespace GameFramework::Debugger
