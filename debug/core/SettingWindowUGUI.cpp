#include "debug/core/SettingWindowUGUI.h"

#include "debug/core/DebuggerSystemUGUI.h"
#include "debug/core/DebuggerWindowFull.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/input/MultiTouch.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIExtension.h"

using GameFramework::UIExtension;

namespace CommonGameModule::Debugger {

namespace {

constexpr const char* keyScale = "Setting_UIScale";
constexpr const char* keyClickThrough = "Setting_ClickThrough";
constexpr const char* keyMultiTouch = "Setting_MultiTouchEnabled";
constexpr const char* keyMiniFont = "Setting_MiniGMFontSize";
constexpr const char* keyPadding = "Setting_UIPadding";

DebuggerSystemUGUI& Console() { return *DebuggerSystemUGUI::I(); }
constexpr int OnOrOff(bool on) { return on ? 1 : -1; }

}  // namespace

void SettingWindowUGUI::Initialize(const Args&) {
    ReadStored();
    ShowScale();
    m_ToggleClickThrough->SetOn(Console().ClickThrough);
    m_ScaleSlider->changed.Add(Bind<&SettingWindowUGUI::OnScaleSliderChanged>(this));
    m_ResetScaleBtn->AddClick(Bind<&SettingWindowUGUI::OnResetScaleClick>(this));
    UIExtension::AddChange(m_ToggleClickThrough.Get(), Bind<&SettingWindowUGUI::OnClickThroughToggle>(this));
    UIExtension::AddClick(m_ExitDebugerSystem.Get(), Bind<&SettingWindowUGUI::OnExitConsoleClick>(this));

    HandOnPaddings();
    for (size_t i = 0; i < paddings.size(); ++i) {
        Slider* slider = PaddingSliders()[i];
        slider->SetValue(static_cast<float>(paddings[i] - LeastPadding) / (MostPadding - LeastPadding));
        slider->changed.Add(Bind<&SettingWindowUGUI::OnPaddingSliderChanged>(this));
    }
    m_ResetPaddingBtn->AddClick(Bind<&SettingWindowUGUI::OnResetPaddingClick>(this));

    m_ToggleMultiTouchEnabled->SetOn(IsMultiTouch());
    CLog::Log(Format("multiTouchEnabled={0}", IsMultiTouch()));
    UIExtension::AddChange(m_ToggleMultiTouchEnabled.Get(), Bind<&SettingWindowUGUI::OnMultiTouchToggle>(this));

    m_MiniGMFontSzieSlider->least = LeastMiniFont;
    m_MiniGMFontSzieSlider->most = MostMiniFont;
    SetMiniGMFontSize(std::clamp(Store::Int(keyMiniFont, DefaultMiniFont), LeastMiniFont, MostMiniFont));
    m_MiniGMFontSzieSlider->SetValue(static_cast<float>(miniGMFontSize));
    m_MiniGMFontSzieSlider->changed.Add(Bind<&SettingWindowUGUI::OnMiniGMFontSliderChanged>(this));
}

/// Clicks and touches come first: setting the scale stores all three.
void SettingWindowUGUI::ReadStored() {
    Console().ClickThrough = Store::Int(keyClickThrough, 1) == 1;
    if (Store::Has(keyMultiTouch)) Input::SetMultiTouch(Store::Int(keyMultiTouch) == 1);
    Console().SetUIScale(std::clamp(Store::Float(keyScale, DefaultScale), LeastScale, MostScale));
    const std::vector<std::string> parts = Split(Store::Text(keyPadding), ',');
    if (parts.size() == paddings.size())
        for (size_t i = 0; i < paddings.size(); ++i)
            paddings[i] = std::clamp(ParseInt(parts[i]).value_or(0), 0, MostPadding);
}

void SettingWindowUGUI::OnStep(float, float) { m_ToggleMultiTouchEnabled->SetOn(IsMultiTouch()); }

// --- size ---

float SettingWindowUGUI::UIScale() const { return Console().UIScale(); }

void SettingWindowUGUI::SetUIScale(float scale) {
    Console().SetUIScale(std::clamp(scale, LeastScale, MostScale));
    ShowScale();
}

void SettingWindowUGUI::ShowScale() {
    m_ScaleText->SetText(Format("UIScale：{0}", UIScale()));
    m_ScaleSlider->SetValueSilently((UIScale() - LeastScale) / (MostScale - LeastScale));
}

void SettingWindowUGUI::OnScaleSliderChanged(float part) {
    Console().SetUIScale(LeastScale + Clamp01(part) * (MostScale - LeastScale));
    m_ScaleText->SetText(Format("UIScale：{0}", UIScale()));
}

void SettingWindowUGUI::OnResetScaleClick() {
    SetUIScale(DefaultScale);
    SaveSettings();
}

// --- borders ---

std::array<Slider*, 4> SettingWindowUGUI::PaddingSliders() const {
    return {topPadding.Get(), bottomPadding.Get(), leftPadding.Get(), rightPadding.Get()};
}

void SettingWindowUGUI::HandOnPaddings() const {
    DebuggerWindowFull::I->SetPidding({paddings.begin(), paddings.end()});
}

void SettingWindowUGUI::OnPaddingSliderChanged() {
    for (size_t i = 0; i < paddings.size(); ++i)
        paddings[i] =
            RoundToEven(LeastPadding + Clamp01(PaddingSliders()[i]->value) * double(MostPadding - LeastPadding));
    HandOnPaddings();
}

void SettingWindowUGUI::OnResetPaddingClick() {
    for (Slider* slider : PaddingSliders()) slider->SetValue(0);
}

// --- the rest ---

void SettingWindowUGUI::OnClickThroughToggle(bool on) { Console().ClickThrough = on; }
void SettingWindowUGUI::OnExitConsoleClick() { Console().SetActiveWindow(false); }

void SettingWindowUGUI::OnMultiTouchToggle(bool on) {
    Input::SetMultiTouch(on);
    CLog::Log(Format("multiTouchEnabled={0}", IsMultiTouch()));
}

void SettingWindowUGUI::OnMiniGMFontSliderChanged(float size) {
    SetMiniGMFontSize(RoundToEven(size));
    SaveSettings();
}

void SettingWindowUGUI::SetMiniGMFontSize(int size) {
    miniGMFontSize = size;
    m_MiniGMFontSzieValueText->SetText(Format("Example（{0}）", size));
    m_MiniGMFontSzieValueText->SetFontSize(static_cast<float>(size));
}

void SettingWindowUGUI::SaveUIScale() const {
    Store::Set(keyScale, UIScale());
    Store::Set(keyClickThrough, OnOrOff(Console().ClickThrough));
    Store::Set(keyMultiTouch, OnOrOff(IsMultiTouch()));
}

void SettingWindowUGUI::SaveSettings() const {
    SaveUIScale();
    Store::Set(keyMiniFont, miniGMFontSize);
    Store::Set(keyPadding, Format("{0},{1},{2},{3}", paddings[0], paddings[1], paddings[2], paddings[3]));
    Store::Save();
}

}  // namespace CommonGameModule::Debugger
