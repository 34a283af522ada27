#pragma once
#include "debug/core/IDebuggerWindowUGUI.h"
#include "engine/canvas/Controls.h"

namespace CommonGameModule::Debugger {

/// The console's own settings: its size, its borders, what taps do. Kept on the device.
class SettingWindowUGUI : public DebuggerWindow {
public:
    static constexpr float LeastScale = 0.25f, MostScale = 1.5f, DefaultScale = 0.5f;
    static constexpr int LeastPadding = 2, MostPadding = 200;
    static constexpr int LeastMiniFont = 5, MostMiniFont = 15, DefaultMiniFont = 10;

    Outlet<Text> m_ScaleText{this, "m_ScaleText"};
    Outlet<Slider> m_ScaleSlider{this, "m_ScaleSlider"};
    Outlet<Button> m_ResetScaleBtn{this, "m_ResetScaleBtn"};
    Outlet<Toggle> m_ToggleClickThrough{this, "m_ToggleClickThrough"};
    Outlet<Toggle> m_ToggleMultiTouchEnabled{this, "m_ToggleMultiTouchEnabled"};
    Outlet<Button> m_ExitDebugerSystem{this, "m_ExitDebugerSystem"};
    Outlet<Slider> topPadding{this, "topPadding"}, bottomPadding{this, "bottomPadding"},
        leftPadding{this, "leftPadding"}, rightPadding{this, "rightPadding"};
    Outlet<Button> m_ResetPaddingBtn{this, "m_ResetPaddingBtn"};
    Outlet<Text> m_MiniGMFontSzieValueText{this, "m_MiniGMFontSzieValueText"};
    Outlet<Slider> m_MiniGMFontSzieSlider{this, "m_MiniGMFontSzieSlider"};

    bool SupportClickThrough() override { return false; }
    void Initialize(const Args& arguments) override;
    void Shutdown() override { SaveSettings(); }
    void OnLeave() override { SaveSettings(); }
    void OnStep(float elapseSeconds, float realElapseSeconds) override;

    float UIScale() const;
    void SetUIScale(float scale);
    void SaveUIScale() const;
    int MiniGMFontSize() const { return miniGMFontSize; }

private:
    using Paddings = std::array<int, 4>;  // top, bottom, left, right
    std::array<Slider*, 4> PaddingSliders() const;
    void ReadStored();
    void ShowScale();
    void OnScaleSliderChanged(float part);
    void OnResetScaleClick();
    void OnClickThroughToggle(bool on);
    void OnExitConsoleClick();
    void OnPaddingSliderChanged();
    void OnResetPaddingClick();
    void OnMultiTouchToggle(bool on);
    void OnMiniGMFontSliderChanged(float size);
    void SetMiniGMFontSize(int size);
    void SaveSettings() const;
    void HandOnPaddings() const;

    int miniGMFontSize = DefaultMiniFont;
    Paddings paddings{LeastPadding, LeastPadding, LeastPadding, LeastPadding};
};

}  // namespace CommonGameModule::Debugger
