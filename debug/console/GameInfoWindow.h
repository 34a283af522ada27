#pragma once
#include "debug/core/IDebuggerWindowUGUI.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Layouts.h"

namespace CommonGameModule::Debugger {

/// Which build runs on which device, and what the phone's side knows of online parameters.
class GameInfoWindow : public DebuggerWindow, public IDebuggerWindowSkinSlot {
public:
    Outlet<SceneObject> m_BaseInfoContent{this, "m_BaseInfoContent"};
    Outlet<Text> m_BaseInfoKey{this, "m_BaseInfoKey"}, m_BaseInfoValue{this, "m_BaseInfoValue"};
    Outlet<SceneObject> m_OnlineParamsContent{this, "m_OnlineParamsContent"};
    Outlet<Text> m_OnlineParamsKey{this, "m_OnlineParamsKey"}, m_OnlineParamsValue{this, "m_OnlineParamsValue"};
    Outlet<Button> m_CopyDeviceIdBtn{this, "m_CopyDeviceIdBtn"};

    using Rows = std::vector<std::pair<std::string, std::string>>;
    /// "one=1, two={a,b}, three=3,": what follows the last comma is no row.
    static Rows ParseLooseParams(std::string_view text);
    /// Null where the text is none that can be read.
    static std::optional<Rows> ParseOnlineParams(std::string_view text);
    static std::string GetDeviceRegionName(int code);

    void Initialize(const Args& arguments) override;
    void OnEnter() override { RefreshBaseInfo(); }
    void OnStep(float, float) override { RefreshOnlineParams(); }
    void RefreshSize(Vec2 size, bool isPortrait) override;
    void ApplySkin(const DebuggerSystemSkinUGUI& skin) override;
    void OnDestroyed() override;

private:
    struct Block {
        Text &key, &value;
        SceneObject& content;
    };
    Block Base() const { return {*m_BaseInfoKey, *m_BaseInfoValue, *m_BaseInfoContent}; }
    Block Online() const { return {*m_OnlineParamsKey, *m_OnlineParamsValue, *m_OnlineParamsContent}; }
    static void Show(const Block& block, const Rows& rows);
    static void FitContent(const Block& block);
    void RefreshBaseInfo();
    void RefreshOnlineParams();
    void OnCopyDeviceIdClick();

    std::string deviceId;
    bool isOnlineParamsLoaded = false;
    static constexpr float margin = 5;
};

}  // namespace CommonGameModule::Debugger
