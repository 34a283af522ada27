#include "debug/core/DebuggerSystemUGUI.h"

#include "debug/commands/BuildInGM.h"
#include "debug/commands/GMWindowUGUI.h"
#include "debug/commands/LangWindow.h"
#include "debug/console/ConsoleWindowUGUI.h"
#include "debug/console/GameInfoWindow.h"
#include "debug/core/DebuggerWindowFull.h"
#include "debug/core/DebuggerWindowIcon.h"
#include "debug/core/SettingWindowUGUI.h"
#include "debug/info/InformationWindows.h"
#include "debug/upload/FeiShuTools.h"
#include "engine/assets/Assets.h"
#include "engine/scene/SceneEvents.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/ReportManager.h"

using namespace GameFramework;

namespace CommonGameModule::Debugger {

// --- where it stands ---

void DebuggerSystemUGUI::StandInEachScene() {
    static const Delegate<const std::string&> open([](const std::string&) { Open(); });
    if (!SceneEvents::loaded.Has(open)) SceneEvents::loaded.Add(open);
}

void DebuggerSystemUGUI::Open() {
    if (instance) return instance->Listen();  // whoever left a game may have cleared all listeners
    SceneObject::Make("DebuggerSystemUGUI")->Add<DebuggerSystemUGUI>();
}

void DebuggerSystemUGUI::OnCreated() {
    if (instance) {
        Log::Warning("场景里面有多个日志系统，删除后创建的一个");
        DestroyNow(Owner());
        return;
    }
    instance = this;
    Listen();
    Scenes::KeepAlways(Owner());
    if (!GMRegistry::registerBuiltIn) GMRegistry::registerBuiltIn = &Tools::BuildInGMIniter::RegisterGM;
    SetConsoleActive(!GlobalData::IsReleaseVersion());
}

void DebuggerSystemUGUI::Listen() {
    const auto listen = [](const char* event, const MsgDispatcher::EventHandler& handler) {
        MsgDispatcher::RemoveEventListener(event, handler);
        MsgDispatcher::AddEventListener(event, handler);
    };
    listen(GlobalEventType::AppChangeTestMode, Bind<&DebuggerSystemUGUI::OnAppChangeTestMode>(this));
    listen(GlobalEventType::ExitGame, Bind<&DebuggerSystemUGUI::OnExitGame>(this));
    if (full) full->Listen();
    GMRegistry::RegisterEvent();
}

void DebuggerSystemUGUI::OnExitGame() {
    MsgDispatcher::RemoveEventListener(GlobalEventType::ExitGame, Bind<&DebuggerSystemUGUI::OnExitGame>(this));
    if (ActiveWindow() && full) full->OnShutDown();
    DestroyNow(Owner());
}

void DebuggerSystemUGUI::OnDestroyed() {
    if (instance != this) return;
    DebuggerWindowFull::ClearStaticMember();
    GMRegistry::ClearStaticMember();
    instance = nullptr;
}

// --- on and off ---

/// Canvas, icon and full window. False where the app was started without its content, as in small tests.
bool DebuggerSystemUGUI::MakeFaces() {
    if (canvasScaler) return true;
    auto* faces = BuiltIn::Load<Template>("UI/Debug/DebuggerSystemFaces");
    if (!faces) return false;
    if (const auto* record = BuiltIn::Load<Template>("UI/Debug/DebuggerSystemSetting")) {
        const auto* setting = record->root->Get<DebuggerSystemSetting>();
        FeiShuTools::Init(*setting);
        skin = pendingSkin = setting->defaultSkin;
    }
    SceneObject* root = faces->Make(Owner());
    canvasScaler = root->Get<Canvas>();
    baseReferenceResolution = canvasScaler->reference;
    icon = root->GetBelow<DebuggerWindowIcon>(true);
    full = root->GetBelow<DebuggerWindowFull>(true);
    fpsCounter = ZephSDK::FpsCounter(0.5f);
    full->Init();
    ConsoleWindowUGUI::InitStaticMember();
    return true;
}

void DebuggerSystemUGUI::SetConsoleActive(bool on) {
    on = on && MakeFaces();
    if (on && GlobalData::IsReleaseVersion()) {
        ZephSDK::SDKToolManager::Instance().ShowToast("警告！，正式包开了非正式模式");
        ZephSDK::ReportManager::Instance().ReportGMToolOpen();
    }
    SetActiveWindow(on);
    if (!on) return;
    SetShowFullWindow(false);
    MsgDispatcher::SendMessage(GlobalEventType::GMWindowShow);
}

void DebuggerSystemUGUI::SetActiveWindow(bool on) {
    const bool was = ActiveWindow(), isNew = !full;
    on = on && MakeFaces();
    Owner()->SetActive(on);
    if (was && !on && full) full->OnShutDown();
    if (on && isNew) SetShowFullWindow(false);
}

void DebuggerSystemUGUI::OnAppChangeTestMode(const Args& args) {
    if (args.Count() == 0) return;
    const int mode = args[0].Get<int>();
    Log::Info("收到消息改变APP测试模式:" + ToText(mode));
    if (mode == 1 && !ActiveWindow()) scope.Start(ReopenIfAllowedAsync());
}

Routine DebuggerSystemUGUI::ReopenIfAllowedAsync() {
    const bool allowed = co_await ZephSDK::SDKToolManager::Instance().IsCanShowGM();
    if (!allowed || ActiveWindow()) co_return;
    SetConsoleActive(true);
    if (full) full->OnReopen();
}

// --- its windows ---

void DebuggerSystemUGUI::OnFirstFrame() {
    if (!full) return;
    RegisterDefaultWindows();
    icon->Init("<b>DebugSystem</b>", AppSetting::appBuildTestApkVer, gmWindow.Get());
}

template <class T>
T* DebuggerSystemUGUI::RegisterFromTemplate(const std::string& path, const char* prefab) {
    T* window = BuiltIn::Load<Template>(std::string("UI/Debug/") + prefab)->Make()->Get<T>();
    full->RegisterDebuggerWindow(path, window);
    return window;
}

void DebuggerSystemUGUI::RegisterDefaultWindows() {
    gmWindow = RegisterFromTemplate<GMWindowUGUI>("GM", "GMWindow");
    consoleWindow = RegisterFromTemplate<ConsoleWindowUGUI>("Log", "ConsoleWindow");
    RegisterFromTemplate<GameInfoWindow>("GameInfo", "GameInfoWindow");
    settingWindow = RegisterFromTemplate<SettingWindowUGUI>("Other/Setting", "SettingWindow");
    RegisterFromTemplate<LangWindow>("Other/Lang", "LangWindow");
    RegisterInformationWindows(*full);
}

void DebuggerSystemUGUI::RegisterDebuggerWindow(const std::string& path, IDebuggerWindowUGUI* window,
                                                const Args& arguments) {
    if (full) full->RegisterDebuggerWindow(path, window, arguments);
}
bool DebuggerSystemUGUI::UnregisterDebuggerWindow(const std::string& path) {
    return full && full->UnregisterDebuggerWindow(path);
}
IDebuggerWindowUGUI* DebuggerSystemUGUI::GetDebuggerWindow(const std::string& path) const {
    return full ? full->GetWindow(path) : nullptr;
}
void DebuggerSystemUGUI::SelectDebuggerWindow(const std::string& path) {
    if (full) full->SelectWindow(path);
}
IDebuggerWindowUGUI* DebuggerSystemUGUI::SelectedWindow() const { return full ? full->SelectedWindow() : nullptr; }

// --- each frame ---

void DebuggerSystemUGUI::OnUpdate() {
    const Clock& clock = Clock::I();
    fpsCounter.Update(clock.delta, clock.unscaledDelta);
    if (showFullWindow)
        full->OnStep(clock.delta, clock.unscaledDelta);
    else
        RefreshIconFps();
}

void DebuggerSystemUGUI::RefreshIconFps() {
    if (!consoleWindow) return;
    const Color colour = consoleWindow->HasLogsError() ? Color(1, 0, 0) : Color::White();
    if (std::exchange(shownFps, fpsCounter.CurrentFps()) != fpsCounter.CurrentFps())
        icon->Refresh(Format("FPS: {0:F2}", fpsCounter.CurrentFps()), colour);
    else
        icon->SetColour(colour);
}

// --- looks ---

void DebuggerSystemUGUI::SetShowFullWindow(bool on) {
    if (!full) return;
    showFullWindow = on;
    full->SetWindowActive(on);
    icon->SetActive(!showFullWindow);
    if (!on || !showFullWindow) return;
    full->RefreshSize();  // the icon has given the window of commands back
    GMRegistry::RegisterEvent();
    if (pendingSkin) SetSkin(pendingSkin.Get());
    if (std::exchange(isFirstShowPending, false)) OnFirstShowFullWindow();
}

void DebuggerSystemUGUI::SetSkin(DebuggerSystemSkinUGUI* to) {
    if (!showFullWindow) {
        pendingSkin = to;
        return;
    }
    skin = to;
    pendingSkin = nullptr;
    if (to) to->GetSkinRuntimeData(Bind<&DebuggerSystemUGUI::OnSkinDataReady>(this));
}

void DebuggerSystemUGUI::OnSkinDataReady(DebuggerSystemSkinUGUI* ready) {
    if (skin == ready) full->ApplySkin(*ready);
}

void DebuggerSystemUGUI::SetUIScale(float scale) {
    uiScale = scale;
    if (!canvasScaler || scale <= 0) return;
    canvasScaler->SetReference(baseReferenceResolution / scale, canvasScaler->match);
    if (auto* settings = dynamic_cast<SettingWindowUGUI*>(GetDebuggerWindow("Other/Setting"))) settings->SaveUIScale();
}

float DebuggerSystemUGUI::IconScale() const { return icon ? icon->Owner()->LocalScale().x : 0; }
void DebuggerSystemUGUI::SetIconScale(float scale) {
    if (icon) icon->Owner()->SetLocalScale(scale);
}

int DebuggerSystemUGUI::MiniGMFontSize() const {
    return settingWindow ? settingWindow->MiniGMFontSize() : SettingWindowUGUI::DefaultMiniFont;
}

}  // namespace CommonGameModule::Debugger
