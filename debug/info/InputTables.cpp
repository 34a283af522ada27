// What the device's input says, and which sensors there are.
#include "debug/info/InformationWindows.h"
#include "debug/info/InfoValues.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/input/MultiTouch.h"
#include "sdk/bridge/SDKToolManager.h"

namespace CommonGameModule::Debugger {

using namespace InfoValues;

namespace {

std::string PointerText() {
    const auto& touches = Input::Touches();
    return VectorText(touches.empty() ? Vec2() : touches.front().position);
}

std::string TouchesText() {
    std::vector<std::string> texts;
    for (const Touch& touch : Input::Touches())
        texts.push_back(Format("{0}, {1}, {2}, {3}, {4}", VectorText(touch.position), VectorText(touch.movement),
                               VectorText(touch.position), 1, touch.phase));
    return Join(texts, "; ");
}

bool AnyKeyDown() {
    const auto& keys = Input::Keys();
    return std::any_of(keys.begin(), keys.end(), [](const KeyEvent& key) { return key.down; });
}

std::string ZeroVector() { return "(0.00, 0.00, 0.00)"; }

}  // namespace

InputSummaryInformationWindowUGUI::InputSummaryInformationWindowUGUI(InformationWindowUGUI& view)
    : TableInformationWindow(view, "<b>Input Summary Information</b>", [] {
          static constexpr InfoRow rows[] = {
              {"Back Button Leaves App", No},
              {"Device Orientation",
               [] {
                   return std::string(Device::ScreenSize().y >= Device::ScreenSize().x ? "Portrait" : "LandscapeLeft");
               }},
              {"Mouse Present", Yes},
              {"Mouse Position", PointerText},
              {"Mouse Scroll Delta",
               [] {
                   return VectorText({0, Input::Wheel()});
               }},
              {"Any Key", [] { return ToText(AnyKeyDown() || !Input::Touches().empty()); }},
              {"Any Key Down", [] { return ToText(AnyKeyDown()); }},
              {"Input String", [] { return Input::TypedText(); }},
              {"IME Is Selected", No},
              {"IME Composition Mode", [] { return std::string("Auto"); }},
              {"Compensate Sensors", No},
              {"Composition Cursor Position", [] { return VectorText({}); }},
              {"Composition String", None},
          };
          return std::span(rows);
      }()) {}

InputTouchInformationWindowUGUI::InputTouchInformationWindowUGUI(InformationWindowUGUI& view)
    : TableInformationWindow(view, "<b>Input Touch Information</b>", [] {
          static constexpr InfoRow rows[] = {
              {"Touch Supported", Yes},
              {"Touch Pressure Supported", No},
              {"Stylus Touch Supported", No},
              {"Simulate Mouse With Touches", Yes},
              {"Multi Touch Enabled", [] { return ToText(IsMultiTouch()); }},
              {"Touch Count", [] { return ToText(Input::Touches().size()); }},
              {"Touches", TouchesText},
          };
          return std::span(rows);
      }()) {}

InputAccelerationInformationWindowUGUI::InputAccelerationInformationWindowUGUI(InformationWindowUGUI& view)
    : TableInformationWindow(view, "", [] {
          static constexpr InfoRow rows[] = {
              {"Acceleration", ZeroVector},
              {"Acceleration Event Count", Zero},
              {"Acceleration Events", None},
          };
          return std::span(rows);
      }()) {}

// --- sensors ---

void SensorInformationWindow::OnEnter() {
    TableInformationWindow::OnEnter();
    windowUgui->AddButton("Enable", [] { ZephSDK::SDKToolManager::Instance().ShowToast("这台设备没有该传感器"); });
    windowUgui->AddButton("Disable", [] {});
}

InputLocationInformationWindowUGUI::InputLocationInformationWindowUGUI(InformationWindowUGUI& view)
    : SensorInformationWindow(view, "<b>Input Location Information</b>", [] {
          static constexpr InfoRow rows[] = {{"Is Enabled By User", No},
                                             {"Status", [] { return std::string("Stopped"); }}};
          return std::span(rows);
      }()) {}

InputGyroscopeInformationWindowUGUI::InputGyroscopeInformationWindowUGUI(InformationWindowUGUI& view)
    : SensorInformationWindow(view, "<b>Input Gyroscope Information</b>", [] {
          static constexpr InfoRow rows[] = {{"Enabled", No}};
          return std::span(rows);
      }()) {}

InputCompassInformationWindowUGUI::InputCompassInformationWindowUGUI(InformationWindowUGUI& view)
    : SensorInformationWindow(view, "<b>Input Compass Information</b>", [] {
          static constexpr InfoRow rows[] = {{"Enabled", No}};
          return std::span(rows);
      }()) {}

}  // namespace CommonGameModule::Debugger
