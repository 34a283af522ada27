#pragma once
#include "debug/commands/GMRegistry.h"
#include "debug/core/DebuggerSystemSkinUGUI.h"
#include "debug/core/IDebuggerWindowUGUI.h"
#include "engine/canvas/Canvas.h"
#include "sdk/bridge/FpsCounter.h"

namespace CommonGameModule::Debugger {

class ConsoleWindowUGUI;
class DebuggerWindowFull;
class DebuggerWindowIcon;
class GMWindowUGUI;
class SettingWindowUGUI;

/// The root of the debug console: a small icon over the app that opens a window of many pages. It lives from scene to
/// scene until a game ends; the next scene brings another.
///
/// Test builds show it always. A released app has no more than this object, switched off, until the phone says that
/// its user may have the rest.
class DebuggerSystemUGUI : public Component {
public:
    /// Null where there is no console.
    static DebuggerSystemUGUI* I() { return instance.Get(); }
    /// From now on each scene brings a console where none stands.
    static void StandInEachScene();
    static void Open();
    /// The full window is shown for the first time.
    static inline Event<> OnFirstShowFullWindow;

    // --- commands ---
    static void AddFunction(const std::string& name, GMRegistry::ButtonAction action,
                            std::vector<std::string> tags = {}) {
        GMRegistry::RegistGM(name, std::move(action), std::move(tags));
    }
    static void AddFunction(const std::string& name, bool isOn, GMRegistry::SwitchAction action,
                            std::vector<std::string> tags = {}) {
        GMRegistry::RegistGM(name, isOn, std::move(action), std::move(tags));
    }
    static void AddFunction(IGMWindowItem* item) { GMRegistry::RegistGM(item); }
    template <class Action>
    static void RenameFunction(const std::string& name, const Action& action) {
        GMRegistry::RenameGM(name, action);
    }
    static void RemoveFunctionByName(const std::string& name) { GMRegistry::UnregistGMByName(name); }
    template <class Action>
    static void RemoveFunctionByCallback(const Action& action) {
        GMRegistry::UnregistGMByCallback(action);
    }

    // --- windows, by paths such as "Other/Setting"; there are none before the console was switched on ---
    void RegisterDebuggerWindow(const std::string& path, IDebuggerWindowUGUI* window, const Args& arguments = {});
    bool UnregisterDebuggerWindow(const std::string& path);
    IDebuggerWindowUGUI* GetDebuggerWindow(const std::string& path) const;
    void SelectDebuggerWindow(const std::string& path);
    IDebuggerWindowUGUI* SelectedWindow() const;

    // --- what is seen ---
    bool ActiveWindow() const { return Owner()->ActiveSelf(); }
    /// Off: windows are shut down; commands and the gathering of log lines go on.
    void SetActiveWindow(bool on);
    /// The full window, or else the icon.
    bool ShowFullWindow() const { return showFullWindow; }
    void SetShowFullWindow(bool on);
    bool HasShowFullWindow() const { return !isFirstShowPending; }
    float UIScale() const { return uiScale; }
    void SetUIScale(float scale);
    float IconScale() const;
    void SetIconScale(float scale);
    bool ClickThrough = false;
    DebuggerSystemSkinUGUI* Skin() const { return skin.Get(); }
    /// Seen when the full window is.
    void SetSkin(DebuggerSystemSkinUGUI* skin);
    int MiniGMFontSize() const;

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnUpdate() override;
    void OnDestroyed() override;

private:
    void Listen();
    bool MakeFaces();
    void SetConsoleActive(bool on);
    void RegisterDefaultWindows();
    template <class T>
    T* RegisterFromTemplate(const std::string& path, const char* prefab);
    void OnSkinDataReady(DebuggerSystemSkinUGUI* ready);
    void RefreshIconFps();
    void OnAppChangeTestMode(const Args& args);
    Routine ReopenIfAllowedAsync();
    void OnExitGame();

    static inline Ref<DebuggerSystemUGUI> instance;
    Ref<Canvas> canvasScaler;  // null until the console was switched on
    Ref<DebuggerWindowIcon> icon;
    Ref<DebuggerWindowFull> full;
    Vec2 baseReferenceResolution;
    float uiScale = 0;
    Ref<DebuggerSystemSkinUGUI> skin, pendingSkin;
    Ref<GMWindowUGUI> gmWindow;
    Ref<ConsoleWindowUGUI> consoleWindow;
    Ref<SettingWindowUGUI> settingWindow;
    ZephSDK::FpsCounter fpsCounter;
    float shownFps = -1;
    bool showFullWindow = false, isFirstShowPending = true;
};

}  // namespace CommonGameModule::Debugger
