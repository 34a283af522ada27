#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Outlet.h"

namespace CommonGameModule::Debugger {

class DebugeerWindowMiniGM;
class GMWindowUGUI;

/// Catches the touches for the icon that it lies on.
class DebuggerWindowIconBtn : public Component, public PressHandler, public ReleaseHandler {
public:
    Ref<PressHandler> parentDownHandler;
    Ref<ReleaseHandler> parentUpHandler;
    void OnPress(PointerEvent& event) override {
        if (parentDownHandler) parentDownHandler->OnPress(event);
    }
    void OnRelease(PointerEvent& event) override {
        if (parentUpHandler) parentUpHandler->OnRelease(event);
    }
};

/// The folded console: a small plate with the frame rate. A tap unfolds it, and it can be dragged out of the way.
class DebuggerWindowIcon : public Component, public OutletOwner, public PressHandler, public ReleaseHandler {
public:
    Outlet<DebuggerWindowIconBtn> m_Btn{this, "m_Btn"};
    Outlet<Text> m_Title{this, "m_Title"};
    Outlet<Text> m_AppBuildTestApkVer{this, "m_AppBuildTestApkVer"};
    Outlet<Text> m_Content{this, "m_Content"};

    void Init(const std::string& title, const std::string& buildStamp, GMWindowUGUI* gmWindow);
    void SetActive(bool on);
    void Refresh(std::string_view text, Color colour);
    void SetColour(Color colour);
    DebugeerWindowMiniGM* MiniGM() const;

    void OnPress(PointerEvent& event) override;
    void OnRelease(PointerEvent& event) override;
    void OnCreated() override { BindOutlets(*Owner()); }
    void OnLateUpdate() override;

private:
    void SavePosition() const;
    void ClampToParent();
    void OnIconClick();
    float PixelScale() const;

    std::optional<Vec2> dragStartPointer;  // pixels; while it is pressed
    Vec2 dragStartPosition, lastParentSize;
    int pointer = 0;
};

}  // namespace CommonGameModule::Debugger
