// What the engine and the device say of themselves. A value that the platform lacks reads as its default.
#include <sys/utsname.h>

#include <fstream>

#include "debug/core/AppScenes.h"
#include "debug/info/InformationWindows.h"
#include "debug/info/InfoValues.h"
#include "engine/app/FrameLoop.h"
#include "engine/device/Device.h"
#include "engine/draw/Quality.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/SceneTree.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GamePath.h"
#include "framework/core/settings/GlobalData.h"
#include "sdk/managers/AppInfoManager.h"

using namespace GameFramework;

namespace CommonGameModule::Debugger {

using namespace InfoValues;

namespace {

std::string FromCpuInfo(std::string_view name) {
    std::ifstream file("/proc/cpuinfo");
    for (std::string line; std::getline(file, line);)
        if (line.starts_with(name)) return std::string(Trim(std::string_view(line).substr(line.find(':') + 1)));
    return "";
}

std::string SystemText() {
    utsname names{};
    return uname(&names) == 0 ? Format("{0} {1} {2}", names.sysname, names.release, names.machine) : "";
}

/// -1 where there is none.
float BatteryLevel() {
    int percent = 0;
    std::ifstream file("/sys/class/power_supply/BAT0/capacity");
    return file >> percent ? static_cast<float>(percent) / 100 : -1;
}

std::string ResolutionText() {
    const Vec2 size = Device::ScreenSize();
    return Format("{0} x {1} @ {2}Hz", size.x, size.y, Device::TargetFrameRate());
}

std::string LengthText(float pixels) {
    const float inches = pixels / GameFrameEntry::Dpi;
    return Format("{0} px / {1:F2} in / {2:F2} cm", pixels, inches, inches * 2.54f);
}

std::string RectText(const Rect& area) {
    return Format("(x:{0:F2}, y:{1:F2}, width:{2:F2}, height:{3:F2})", area.x, area.y, area.width, area.height);
}

const Renderer::Card& Card() {
    static Renderer::Card card;
    if (card.name.empty()) card = Renderer::Facts();
    return card;
}

/// Those that no game has left, with something in them.
int SceneRootCount() { return static_cast<int>(Scenes::Tops().size()); }

}  // namespace

// --- device ---

std::string SystemInfomationWindowUGUI::BatteryText(float level) {
    return level < 0 ? "Unavailable" : Format("{0} %", RoundToEven(static_cast<double>(level) * 100));
}

SystemInfomationWindowUGUI::SystemInfomationWindowUGUI(InformationWindowUGUI& view)
    : TableInformationWindow(view, "<b>System Information</b>", [] {
          static constexpr InfoRow rows[] = {
              {"Device Unique ID", [] { return ZephSDK::AppInfoManager::Dev_ID(); }},
              {"Device Name", [] { return Device::Model(); }},
              {"Device Type", [] { return std::string("Desktop"); }},
              {"Device Model", [] { return Device::Model(); }},
              {"Processor Type", [] { return FromCpuInfo("model name"); }},
              {"Processor Count", [] { return ToText(std::thread::hardware_concurrency()); }},
              {"Processor Frequency", [] { return FromCpuInfo("cpu MHz") + " MHz"; }},
              {"System Memory Size", [] { return ToText(Device::SystemMemoryMb()) + " MB"; }},
              {"Operating System Family", [] { return std::string("Linux"); }},
              {"Operating System", SystemText},
              {"Battery Status", [] { return std::string(BatteryLevel() < 0 ? "Unknown" : "Discharging"); }},
              {"Battery Level", [] { return BatteryText(BatteryLevel()); }},
              {"Supports Audio", Yes},
              {"Supports Location Service", No},
              {"Supports Accelerometer", No},
              {"Supports Gyroscope", No},
              {"Supports Vibration", Yes},
          };
          return std::span(rows);
      }()) {}

std::string ScreenInformationWindowUGUI::SleepText(int timeout) {
    return timeout == -1 ? "Never Sleep" : timeout == -2 ? "System Setting" : ToText(timeout);
}

ScreenInformationWindowUGUI::ScreenInformationWindowUGUI(InformationWindowUGUI& view)
    : TableInformationWindow(view, "<b>Screen Information</b>", [] {
          static constexpr InfoRow rows[] = {
              {"Current Resolution", ResolutionText},
              {"Screen Width", [] { return LengthText(Device::ScreenSize().x); }},
              {"Screen Height", [] { return LengthText(Device::ScreenSize().y); }},
              {"Screen DPI", [] { return Format("{0:F2}", GameFrameEntry::Dpi); }},
              {"Screen Orientation",
               [] { return std::string(Device::ScreenSize().y >= Device::ScreenSize().x ? "Portrait" : "Landscape"); }},
              {"Is Full Screen", No},
              {"Full Screen Mode", [] { return std::string("Windowed"); }},
              {"Sleep Timeout", [] { return SleepText(Device::SleepAllowed() ? -2 : -1); }},
              {"Brightness", [] { return std::string("1.00"); }},
              {"Cursor Visible", Yes},
              {"Cursor Lock State", [] { return std::string("None"); }},
              {"Auto Landscape Left", No},
              {"Auto Landscape Right", No},
              {"Auto Portrait", Yes},
              {"Auto Portrait Upside Down", No},
              {"Safe Area", [] { return RectText(Device::SafeArea()); }},
              {"Cutouts", None},
              {"Support Resolutions", ResolutionText},
          };
          return std::span(rows);
      }()) {}

GraphicsInformationWindowUGUI::GraphicsInformationWindowUGUI(InformationWindowUGUI& view)
    : TableInformationWindow(view, "<b>Graphics Information</b>", [] {
          static constexpr InfoRow rows[] = {
              {"Device ID", Zero},
              {"Device Name", [] { return Card().name; }},
              {"Device Vendor ID", Zero},
              {"Device Vendor", [] { return Card().vendor; }},
              {"Device Type", [] { return std::string("OpenGLES3"); }},
              {"Device Version", [] { return Card().version; }},
              {"Memory Size", [] { return Format("{0} MB", Device::GraphicsMemoryMb()); }},
              {"Multi Threaded", No},
              {"Shader Level", [] { return ShaderText(35); }},
              {"Global Maximum LOD", Zero},
              {"Global Render Pipeline", None},
              {"Active Tier", [] { return std::string("Tier1"); }},
              {"Active Color Gamut", [] { return std::string("sRGB"); }},
              {"Preserve Frame Buffer Alpha", No},
              {"NPOT Support", [] { return std::string("Full"); }},
              {"Max Texture Size", [] { return ToText(Card().mostTexture); }},
              {"Supported Render Target Count", [] { return ToText(Card().mostTargets); }},
              {"Copy Texture Support", [] { return std::string("Basic"); }},
              {"Uses Reversed ZBuffer", No},
              {"Max Cubemap Size", [] { return ToText(Card().mostCube); }},
              {"Graphics UV Starts At Top", No},
              {"Min Constant Buffer Offset Alignment", No},
              {"Has Hidden Surface Removal On GPU", No},
              {"Has Dynamic Uniform Array Indexing In Fragment Shaders", Yes},
              {"Has Mip Max Level", Yes},
              {"Supports Sparse Textures", No},
              {"Supports 3D Textures", Yes},
              {"Supports Shadows", Yes},
              {"Supports Raw Shadow Depth Sampling", Yes},
              {"Supports Compute Shader", No},
              {"Supports Instancing", Yes},
              {"Supports 2D Array Textures", Yes},
              {"Supports Motion Vectors", No},
              {"Supports Cubemap Array Textures", No},
              {"Supports 3D Render Textures", Yes},
              {"Supports Texture Wrap Mirror Once", Zero},
              {"Supports Graphics Fence", Yes},
              {"Supports Async Compute", No},
              {"Supports Multisampled Textures", [] { return ToText(Card().mostSamples); }},
              {"Supports Async GPU Readback", No},
              {"Supports 32bits Index Buffer", Yes},
              {"Supports Hardware Quad Topology", No},
              {"Supports Mip Streaming", No},
              {"Supports Multisample Auto Resolve", No},
              {"Supports Separated Render Targets Blend", No},
              {"Supports Set Constant Buffer", Yes},
          };
          return std::span(rows);
      }()) {}

// --- the app ---

EnvironmentInformationWindowUGUI::EnvironmentInformationWindowUGUI(InformationWindowUGUI& view)
    : TableInformationWindow(view, "<b>Environment Information</b>", [] {
          static constexpr InfoRow rows[] = {
              {"Product Name", [] { return std::string("Game Collection"); }},
              {"Company Name", None},
              {"Game Identifier", [] { return ZephSDK::AppInfoManager::GetPackageName(); }},
              {"正式包：", [] { return ToText(GlobalData::IsReleaseVersion()); }},
              {"资源是否加密：", [] { return std::string("是"); }},
              {"发布渠道：", [] { return ToText(AppSetting::EPlatformType); }},
              {"Application Version", [] { return Device::AppVersion(); }},
              {"Engine Version", [] { return AppSetting::appBuildTestApkVer; }},
              {"Platform", [] { return Device::SystemName(); }},
              {"System Language", [] { return Device::SystemLanguage(); }},
              {"Cloud Project Id", None},
              {"Build Guid", None},
              {"Target Frame Rate", [] { return ToText(Device::TargetFrameRate()); }},
              {"Internet Reachability",
               [] {
                   return std::string(ZephSDK::AppInfoManager::IsWifi() ? "ReachableViaLocalAreaNetwork"
                                                                        : "ReachableViaCarrierDataNetwork");
               }},
              {"Background Loading Priority", [] { return std::string("Normal"); }},
              {"Is Playing", Yes},
              {"Splash Screen Is Finished", Yes},
              {"Run In Background", No},
              {"Install Name", None},
              {"Install Mode", Unknown},
              {"Sandbox Type", [] { return std::string("NotSandboxed"); }},
              {"Is Mobile Platform", [] { return ToText(Device::SystemName() == "Android"); }},
              {"Is Console Platform", No},
              {"Is Editor", No},
              {"Is Focused", [] { return ToText(FrameLoop::Focused()); }},
              {"Is Batch Mode", No},
          };
          return std::span(rows);
      }()) {}

SceneInformationWindowUGUI::SceneInformationWindowUGUI(InformationWindowUGUI& view)
    : TableInformationWindow(view, "<b>Scene Information</b>", [] {
          static constexpr InfoRow rows[] = {
              {"Scene Count", [] { return ToText(SceneTree::Count()); }},
              {"Scene Count In Build Settings", [] { return ToText(AppScenes::Names().size()); }},
              {"Active Scene Name", [] { return Scenes::ActiveName(); }},
              {"Active Scene Path", [] { return "scene/" + Scenes::ActiveName(); }},
              {"Active Scene Build Index", [] { return ToText(AppScenes::ActiveIndex()); }},
              {"Active Scene Is Dirty", No},
              {"Active Scene Is Loaded", Yes},
              {"Active Scene Is Valid", Yes},
              {"Active Scene Root Count", [] { return ToText(SceneRootCount()); }},
          };
          return std::span(rows);
      }()) {}

PathInformationWindowUGUI::PathInformationWindowUGUI(InformationWindowUGUI& view)
    : TableInformationWindow(view, "<b>Path Information</b>", [] {
          static constexpr InfoRow rows[] = {
              {"Data Path", [] { return AppSetting::DataPath(); }},
              {"Persistent Data Path", [] { return AppSetting::PersistentDataPath(); }},
              {"Streaming Assets Path", [] { return AppSetting::StreamingAssetsPath(); }},
              {"Temporary Cache Path", [] { return Device::DataFolder(); }},
              {"Console Log Path", [] { return GamePath::Instance().LogPath(); }},
          };
          return std::span(rows);
      }()) {}

std::string TimeInformationWindowUGUI::ScaleText(float scale) {
    return Format("{0} [{1}]", scale, scale <= 0 ? "Pause" : scale < 1 ? "Slower" : scale > 1 ? "Faster" : "Normal");
}

TimeInformationWindowUGUI::TimeInformationWindowUGUI(InformationWindowUGUI& view)
    : TableInformationWindow(view, "<b>Time Information</b>", [] {
          static constexpr InfoRow rows[] = {
              {"Time Scale", [] { return ScaleText(Clock::I().timeScale); }},
              {"Realtime Since Startup", [] { return ToText(Clock::I().RealTime()); }},
              {"Time Since Level Load", [] { return ToText(Clock::I().time - SceneTree::LoadedAt()); }},
              {"Time", [] { return ToText(Clock::I().time); }},
              {"Fixed Time", [] { return ToText(Clock::I().time); }},
              {"Unscaled Time", [] { return ToText(Clock::I().unscaledTime); }},
              {"Fixed Unscaled Time", [] { return ToText(Clock::I().unscaledTime); }},
              {"Delta Time", [] { return ToText(Clock::I().delta); }},
              {"Fixed Delta Time", [] { return ToText(Clock::I().fixedStep); }},
              {"Unscaled Delta Time", [] { return ToText(Clock::I().unscaledDelta); }},
              {"Fixed Unscaled Delta Time", [] { return ToText(Clock::I().fixedStep); }},
              {"Smooth Delta Time", [] { return ToText(Clock::I().delta); }},
              {"Maximum Delta Time", [] { return ToText(FrameLoop::mostCatchUp); }},
              {"Maximum Particle Delta Time", Zero},
              {"Frame Count", [] { return ToText(Clock::I().frame); }},
              {"Rendered Frame Count", [] { return ToText(Renderer::FramesShown()); }},
              {"Capture Framerate", Zero},
              {"Capture Delta Time", Zero},
              {"In Fixed Time Step", No},
          };
          return std::span(rows);
      }()) {}

WebPlayerInformationWindowUGUI::WebPlayerInformationWindowUGUI(InformationWindowUGUI& view)
    : TableInformationWindow(view, "<b>Web Player Information</b>", [] {
          static constexpr InfoRow rows[] = {{"Absolute URL", None}};
          return std::span(rows);
      }()) {}

// --- quality ---

QualityInformationWindowUGUI::QualityInformationWindowUGUI(InformationWindowUGUI& view)
    : BaseInformationWindowUGUI(view) {
    applyToggle = std::make_unique<ToggleBtn>(view.AddButton("ApplyExpensiveChanges"), false, "",
                                              [this](bool on) { applyExpensiveChanges = on; });
    for (int level = 0; level < static_cast<int>(Quality::Levels().size()); ++level)
        levelToggles.push_back(std::make_unique<ToggleBtn>(view.AddButton(Quality::Levels()[size_t(level)].name), false,
                                                           "", [this, level](bool on) {
                                                               if (on) SelectLevel(level);
                                                           }));
    SelectLevel(Device::Quality());
    autoResetOnEnter = false;
}

void QualityInformationWindowUGUI::SelectLevel(int chosen) {
    for (int level = 0; level < static_cast<int>(levelToggles.size()); ++level) {
        ToggleBtn& toggle = *levelToggles[static_cast<size_t>(level)];
        toggle.btn->SetInteractable(level != chosen);
        toggle.SetIsOn(level == chosen);
    }
    shownLevel = chosen;
    if (chosen != Device::Quality()) Quality::Choose(chosen, applyExpensiveChanges);
    RefreshSoon();
}

void QualityInformationWindowUGUI::FillRows() {
    if (shownLevel != Device::Quality()) SelectLevel(Device::Quality());  // a game has begun, or lowered it
    static constexpr InfoRow level[] = {{"Current Quality Level", [] { return std::string(Quality::Now().name); }}};
    static constexpr InfoRow rendering[] = {
        {"Active Color Space", [] { return std::string("Gamma"); }},
        {"Desired Color Space", [] { return std::string("Gamma"); }},
        {"Max Queued Frames", One},
        {"Pixel Light Count", One},
        {"Master Texture Limit", Zero},
        {"Anisotropic Filtering", [] { return std::string("Disable"); }},
        {"Anti Aliasing", [] { return ToText(Quality::OfScreen().samples); }},
        {"Soft Particles", No},
        {"Soft Vegetation", No},
        {"Realtime Reflection Probes", No},
        {"Billboards Face Camera Position", Yes},
        {"Resolution Scaling Fixed DPI Factor",
         [] { return ToText(Device::RenderScale() * Quality::OfScreen().detail); }},
        {"Texture Streaming Enabled", No},
        {"Texture Streaming Add All Cameras", No},
        {"Texture Streaming Memory Budget", Zero},
        {"Texture Streaming Renderers Per Frame", Zero},
        {"Texture Streaming Max Level Reduction", Zero},
        {"Texture Streaming Max File IO Requests", Zero},
    };
    static constexpr InfoRow shadows[] = {
        {"Shadowmask Mode", [] { return std::string("Shadowmask"); }},
        {"Shadow Quality", [] { return std::string("All"); }},
        {"Shadow Resolution", [] { return std::string(Quality::Now().name); }},
        {"Shadow Projection", [] { return std::string("StableFit"); }},
        {"Shadow Distance", Zero},
        {"Shadow Near Plane Offset", Zero},
        {"Shadow Cascades", One},
        {"Shadow Cascade 2 Split", Zero},
        {"Shadow Cascade 4 Split", Zero},
    };
    static constexpr InfoRow others[] = {
        {"Skin Weights", [] { return std::string("TwoBones"); }},
        {"VSync Count", One},
        {"LOD Bias", One},
        {"Maximum LOD Level", Zero},
        {"Particle Raycast Budget", Zero},
        {"Async Upload Time Slice", [] { return std::string("2 ms"); }},
        {"Async Upload Buffer Size", [] { return std::string("0 MB"); }},
        {"Async Upload Persistent Buffer", No},
    };
    const struct {
        const char* heading;
        std::span<const InfoRow> rows;
    } sections[] = {{"<b>Quality Level</b>", level},
                    {"<b>Rendering Information</b>", rendering},
                    {"<b>Shadows Information</b>", shadows},
                    {"<b>Other Information</b>", others}};
    for (const auto& section : sections) {
        if (section.rows.data() != level) AppendSectionBreak();
        AppendRow(section.heading, " ");
        for (const InfoRow& row : section.rows) AppendRow(row.name, row.value());
    }
}

}  // namespace CommonGameModule::Debugger
