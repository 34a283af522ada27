#pragma once
#include "engine/scene/Outlet.h"

namespace CommonGameModule::Debugger {

class DebuggerSystemSkinUGUI;

/// A window of the debug console. The full window shows one at a time and steps only that one.
class IDebuggerWindowUGUI {
public:
    virtual ~IDebuggerWindowUGUI() = default;
    virtual SceneObject* Root() = 0;
    /// Whether taps may be let through to the game behind it.
    virtual bool SupportClickThrough() { return true; }
    virtual void Initialize(const Args& /*arguments*/) {}  // once, when it is registered
    virtual void OnDebuggerSystemReopen() {}               // a released app has switched the console on
    /// The console was switched off; the window may be shown again later.
    virtual void Shutdown() {}
    virtual void OnEnter() {}
    virtual void OnLeave() {}
    /// Each frame while it is the shown one.
    virtual void OnStep(float /*elapseSeconds*/, float /*realElapseSeconds*/) {}
    virtual void RefreshSize(Vec2 /*size*/, bool /*isPortrait*/) {}
};

/// For windows that take more of a skin than its font.
class IDebuggerWindowSkinSlot {
public:
    virtual ~IDebuggerWindowSkinSlot() = default;
    virtual void ApplySkin(const DebuggerSystemSkinUGUI& skin) = 0;
};

/// A window made from a template, whose parts are found by name.
class DebuggerWindow : public Component, public OutletOwner, public IDebuggerWindowUGUI {
public:
    SceneObject* Root() override { return Owner(); }
    void OnCreated() override { BindOutlets(*Owner()); }
};

}  // namespace CommonGameModule::Debugger
