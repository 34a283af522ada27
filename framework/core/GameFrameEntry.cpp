#include "framework/core/GameFrameEntry.h"

#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameWorkMono.h"
#include "framework/core/games/ControlBase.h"
#include "framework/core/games/GameFrameworkLoad.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/pools/SteadyList.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/settings/ResourceCollection.h"
#include "framework/core/SingleClass.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "framework/tools/InputManager.h"
#include "framework/tools/TimeScaleManager.h"

namespace GameFramework {

namespace {

SteadyList<GameFrameModule>& Modules() {
    static auto& list = *new SteadyList<GameFrameModule>;
    return list;
}

void End(GameFrameModule& module) {
    if (module.m_Initialized)
        Guarded("end of a module", [&] { module.Shutdown(); });
    else
        Log::Warning(ShortClassNameOf(module) + "模块没有初始化，不进行Shutdown操作");
}

/// The switch that is under way, from the request until the boot scene stands.
struct GameSwitch {
    std::function<void()> target;  // says where to go; a later request replaces it
    bool hidesBanner = false;
    bool underWay = false;
    bool left = false;  // the running game has been told
} gameSwitch;

void LeaveGame() {
    Guarded("ReadyExitGame", [] { MsgDispatcher::SendMessage(GlobalEventType::ReadyExitGame); });
    if (gameSwitch.hidesBanner) Guarded("banner", [] { appHooks.hideBanner(); });
    gameSwitch.target();
    gameSwitch.left = true;
    Scenes::Load("GameFrameworkLoad", SceneMode::Single, [](bool) { gameSwitch = {}; });
}

}  // namespace

// --- modules ---

OrderedMap<std::string, const GameFrameEntry::ModuleType*>& GameFrameEntry::Types() {
    static auto& types = *new OrderedMap<std::string, const ModuleType*>;
    return types;
}

GameFrameModule* GameFrameEntry::Find(const ModuleType& type) {
    if (!StartsWith(*type.fullName, "GameFramework."))
        throw std::runtime_error("You must get a Game Framework module, but '" + *type.fullName + "' is not.");
    return Modules().Find([&](const GameFrameModule& module) { return typeid(module) == *type.type; });
}

GameFrameModule* GameFrameEntry::Get(const ModuleType& type) {
    if (GameFrameModule* module = Find(type)) return module;
    GameFrameModule* module = type.create();
    if (!module) throw std::runtime_error("Can not create module '" + *type.fullName + "'.");
    CLog::FrameworkLog("创建模块===" + ShortClassNameOf(*module));
    Modules().AddBefore(module, [&](const GameFrameModule& other) { return other.Priority() < module->Priority(); });
    return module;
}

GameFrameModule* GameFrameEntry::GetModule(std::string_view fullName) {
    if (const auto* type = Types().Find(fullName)) return Get(**type);
    throw std::runtime_error("Can not find Game Framework module type '" + std::string(fullName) + "'.");
}

GameFrameModule* GameFrameEntry::HaveModule(std::string_view fullName) {
    const auto* type = Types().Find(fullName);
    return type ? Find(**type) : nullptr;
}

void GameFrameEntry::ShutdownOne(const ModuleType& type) {
    GameFrameModule* module = Find(type);
    if (!module) return;
    Modules().Remove(module);
    End(*module);
    DestroyNow(module);
}

std::deque<GameFrameModule*> GameFrameEntry::GetAllModule() { return Modules().All<std::deque<GameFrameModule*>>(); }

void GameFrameEntry::Initialize(GameFrameModule* module, std::function<void()> onInitOver, const Args& args) {
    module->m_OnInitOver = std::move(onInitOver);
    module->Init(args);
}

void GameFrameEntry::Start() {
    AppSetting::SetCultureBasedOnSetting();
    Modules().Walk([](GameFrameModule& module) { module.StartModule(); });
    m_IsStarted = true;
}

void GameFrameEntry::Update(float elapseSeconds, float realElapseSeconds) {
    if (m_IsStarted)
        Modules().Walk([=](GameFrameModule& module) { module.UpdateModule(elapseSeconds, realElapseSeconds); });
}

void GameFrameEntry::LateUpdate() {
    if (m_IsStarted) Modules().Walk([](GameFrameModule& module) { module.LateUpdateModule(); });
}

void GameFrameEntry::ResourcesModuleUpdate(float elapseSeconds, float realElapseSeconds) {
    if (!m_IsStarted) return;
    if (GameFrameModule* module = HaveModule("GameFramework.Resources.ResourcesModule"))
        module->UpdateModule(elapseSeconds, realElapseSeconds);
}

void GameFrameEntry::Shutdown() {
    LateControls::gameEnds = true;
    // Until all have ended, each is still found by the others; they would make it anew, and leave it to the next game.
    const auto modules = Modules().All();
    for (auto module = modules.rbegin(); module != modules.rend(); ++module)
        if (!(*module)->Gone()) End(**module);
    for (GameFrameModule* module : Modules().All()) {
        Modules().Remove(module);
        DestroyNow(module);
    }
    LateControls::Clear();
    SingleClasses::Clear();
    ClassRegistry::I().home.clear();
    TimeScaleModule::TimeScaleManager::Drop();
    PauseGame(false, true);  // whoever asked for it is gone
    InputManager::Shutdown();
    appHooks.resetPermissions();
    appHooks.resetConfigReader();
    disposableActions();
}

// --- switching between games ---

void GameFrameEntry::GoToBootScene(std::function<void()> target, bool withOverlay) {
    gameSwitch.target = std::move(target);
    gameSwitch.hidesBanner |= withOverlay;
    if (gameSwitch.left) gameSwitch.target();  // the boot scene is on its way and will read it
    if (std::exchange(gameSwitch.underWay, true)) return;
    if (withOverlay)
        appHooks.coverScreen(LeaveGame);
    else
        LeaveGame();
}

void GameFrameEntry::StartGame(const std::string& appName, const std::string& gameMenuScene) {
    if (!gameMenuScene.empty()) GameMenuSceneName = gameMenuScene;
    GoToBootScene(
        [appName] {
            IsGoGameMenu = false;
            GlobalData::MineAppName = appName;
        },
        true);
}

void GameFrameEntry::BackToGameGameMenu() {
    GoToBootScene(
        [] {
            IsGoGameMenu = true;
            GlobalData::MineAppName = appHooks.isHomePageInEngine() ? "0" : "-1";
        },
        true);
}

void GameFrameEntry::StartOtherEngineGame(int engineType, const std::string& gameName) {
    if (engineType == 1) {
        CLog::Error("本引擎的游戏请使用StartGame启动");
        return;
    }
    GoToBootScene(
        [engineType, gameName] {
            IsGoGameMenu = false;
            GlobalData::MineAppName = "-1";
            GlobalData::EngineType = engineType;
            GlobalData::GameName = gameName;
            GameFrameworkLoad::IsFirstEnterLoadScene = false;  // who asks here sees the app, and not the SDK's screen
        },
        false);
}

void GameFrameEntry::EnterHomeUI() {
    appHooks.homeUIEntered(++m_EnterHomeUICount, static_cast<float>(Clock::I().time));
    appHooks.showUpdateDialog();
}

void GameFrameEntry::PauseGame(bool pause, bool setTimeScale) {
    if (setTimeScale) Clock::I().timeScale = pause ? 0.f : 1.f;
    if (GameFrameWorkMono::IsInit())
        GameFrameWorkMono::Instance().SetGamePause(pause, GamePauseSource::ActiveTriggerPause);
}

bool GameFrameEntry::IsPauseGame() {
    const GameFrameWorkMono* host = GameFrameWorkMono::TryGet();
    return host && host->PauseState() == GamePauseState::Pause;
}

void GameFrameEntry::CommonSettings() {
    appHooks.initSdk();
    Dpi = Device::Dpi() > 0 ? Device::Dpi() : DefaultDpi;
    Device::SetTargetFrameRate(AppSetting::GameFrameRate);
    Device::SetSleepAllowed(false);
    AppSetting::SetCultureBasedOnSetting();
    appHooks.setAdsGameName(AppSetting::MineGameName() + "," + AppSetting::mineGameModelName);
    if (!AppSetting::IsXYXEnvironment())
        if (const auto collection = ResourceCollection::Load()) collection->CheckDomainGroup();
    GameFrameWorkMono::Instance().InitNetReportRatio();
}

void GameFrameEntry::ResetStatics() {
    Shutdown();
    disposableActions.Clear();
    GameMenuSceneName.clear();
    IsGoGameMenu = m_IsStarted = false;
    m_EnterHomeUICount = 0;
    Dpi = DefaultDpi;
    gameSwitch = {};
}

}  // namespace GameFramework
