#pragma once
#include "debug/core/DebuggerWindowNavigationBar.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Layouts.h"

namespace CommonGameModule::Debugger {

/// The unfolded console: the way to each window above, the chosen one below.
class DebuggerWindowFull : public Component, public OutletOwner, public IDebuggerWindowSkinSlot {
public:
    static inline Ref<DebuggerWindowFull> I;

    Outlet<SceneObject> m_ChildCanvas{this, "m_ChildCanvas"};
    Outlet<Button> m_ClickThroughBtn{this, "m_ClickThroughBtn"};
    Outlet<Button> m_ExitBtn{this, "m_ExitBtn"};

    void Init();
    /// For pinches and the wheel. Whoever leaves a game or a scene clears all listeners.
    void Listen();
    /// Refused, with a log line, where another window stands.
    void RegisterDebuggerWindow(const std::string& path, IDebuggerWindowUGUI* window, const Args& arguments = {});
    /// With the windows below it. Their objects stay.
    bool UnregisterDebuggerWindow(const std::string& path);
    IDebuggerWindowUGUI* GetWindow(const std::string& path) const;
    template <class T>
    T* GetWindow() const {
        for (const auto& [path, window] : windows)
            if (T* found = dynamic_cast<T*>(window.Get())) return found;
        return nullptr;
    }
    /// A group opens the window that was chosen last inside it, or its first.
    void SelectWindow(const std::string& path);
    IDebuggerWindowUGUI* SelectedWindow() const { return selected.Get(); }

    void SetWindowActive(bool on);
    void OnStep(float elapseSeconds, float realElapseSeconds);
    void RefreshSize();
    /// Top, bottom, left, right.
    void SetPidding(std::vector<int> padding);

    void OnShutDown();
    void OnReopen();
    void ApplySkin(const DebuggerSystemSkinUGUI& skin) override;
    static void ClearStaticMember();
    void OnDestroyed() override;

private:
    enum class ClickThroughState : int { Nonsupport, DisableClickThrough, EnableClickThrough };
    void SetClickThroughState(ClickThroughState state);
    void RefreshClickThrough();
    void OnClickThroughBtnClick();
    void OnExitBtnClick();
    void OnScaleGesture(float delta);
    void RefreshNavigation(bool rebuild);
    void Show(IDebuggerWindowUGUI* window);
    void Leave();
    float NotchPixels() const;

    WindowPathNode rootNode;
    OrderedMap<std::string, Ref<IDebuggerWindowUGUI>> windows;  // by path
    Ref<IDebuggerWindowUGUI> selected;
    std::vector<std::string> selectedPath;
    Ref<RowLayout> layoutGroup;
    Ref<PointerReceiver> childRaycaster;
    Ref<DebuggerWindowNavigationBar> navigationBar;
    bool isShown = false, isNavigationDirty = false;
    Vec2 lastSize;
    float lastNotchHeight = 0;
    std::vector<int> padding;
};

}  // namespace CommonGameModule::Debugger
