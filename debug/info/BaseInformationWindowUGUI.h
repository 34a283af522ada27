#pragma once
#include "debug/core/IDebuggerWindowUGUI.h"
#include "debug/info/InformationWindowUGUI.h"

namespace CommonGameModule::Debugger {

/// Rows of names and values, made anew five times a second while the window is shown.
class BaseInformationWindowUGUI : public Object, public IDebuggerWindowUGUI, public IDebuggerWindowSkinSlot {
public:
    explicit BaseInformationWindowUGUI(InformationWindowUGUI& view) : windowUgui(&view) {}

    SceneObject* Root() override { return windowUgui->Owner(); }
    void OnEnter() override;
    void OnLeave() override { ClearColumns(); }
    void OnStep(float elapseSeconds, float realElapseSeconds) override;
    void RefreshSize(Vec2 size, bool) override { windowUgui->OnRefreshSize(size, false); }
    void ApplySkin(const DebuggerSystemSkinUGUI&) override { PushText(); }

    /// "1.50 KB".
    static std::string GetByteLengthString(int64_t bytes);

protected:
    virtual void FillRows() = 0;
    /// What isn't given adds nothing to its column, so that later rows move up there.
    void AppendRow(std::string_view name, std::optional<std::string_view> value = {},
                   std::optional<std::string_view> extra = {});
    void AppendSectionBreak();
    void PushText() { windowUgui->SetText(columns); }
    /// With the next step, also while the game's time stands still.
    void RefreshSoon() { lastRefreshTime = -std::numeric_limits<double>::infinity(); }

    Ref<InformationWindowUGUI> windowUgui;
    bool autoResetOnEnter = true;
    float refreshInterval = 0.2f;

private:
    void ClearColumns();
    std::array<std::string, InformationWindowUGUI::TextCount> columns;
    double lastRefreshTime = 0;
};

}  // namespace CommonGameModule::Debugger
