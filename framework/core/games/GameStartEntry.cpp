#include "framework/core/games/GameStartEntry.h"

#include "engine/device/Device.h"
#include "engine/physics/Physics2D.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/games/GameFrameworkLoad.h"
#include "framework/core/games/MineGameLogicModule.h"
#include "framework/core/machines/FsmManager.h"
#include "framework/core/machines/ProcedureManager.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/pools/ObjectPoolManager.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GamePath.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/TimeModule.h"
#include "framework/core/UpdateManager.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

namespace {

template <class T>
void InitNow() {
    GameFrameEntry::Initialize(GameFrameEntry::GetModule<T>(), {});
}
void InitNow(std::string_view name) { GameFrameEntry::Initialize(GameFrameEntry::GetModule(name), {}); }

/// The stored values, too, in one save: a system that ends apps in the background leaves none without the other.
void SaveData() {
    Guarded("records", [] { appHooks.saveRecords(); });
}

}  // namespace

void GameStartEntry::StageLog(std::string_view text) const {
    if (isShowInitGameLog) CLog::Log(text);
}

void GameStartEntry::Try(const std::function<void()>& step) {
    if (!Guarded("start of the game", step) && !GameFrameEntry::GameMenuSceneName.empty())
        GameFrameEntry::BackToGameGameMenu();
}

void GameStartEntry::InitModule(std::string_view name, std::function<void()> next, const Args& args) {
    GameFrameEntry::Initialize(GameFrameEntry::GetModule(name),
                               scope.Guard([this, next = std::move(next)] { Try(next); }), args);
}

// --- bring-up, in the order in which it runs ---

void GameStartEntry::OnCreated() {
    AppSetting::AutoSaveData = m_AutoSaveData;
    AppSetting::gameCode = gameCode;
    if (!m_GameStart) m_GameStart = Owner()->Get<IGameStart>();
    if (!m_GameStart) {
        CLog::Error("游戏启动失败，缺少游戏启动入口脚本");
        return;
    }
    m_GameStart->m_GameStartEntry = this;
    AppSetting::SetCultureBasedOnSetting();
    if (AppSetting::IsGameColletion) {
        AppName = GlobalData::MineAppName;
        langLibrary = GlobalData::localELangLibrary;
        appDefaultLangType = GlobalData::appDefaultLangType;
    }
    AppSetting::SetMineGameName(AppName);
    Scenes::KeepAlways(Owner());
    appHooks.openUserData();
    InitModule("GameFramework.VersionMondule", [this] { VersionReady(); });
}

void GameStartEntry::VersionReady() {
    StageLog("VersionMondule初始化完成");
    InitLoaders(AssetSource::I().Loaders(m_GameStart.Get()), 0);
}

void GameStartEntry::InitLoaders(const std::vector<AssetSource::Loader>& loaders, size_t at) {
    if (at == 1) StageLog("资源模块初始化完成");
    if (at == loaders.size()) return InitModule("GameFramework.UIModule", [this] { UIReady(); });
    const auto next = [=, this] { InitLoaders(loaders, at + 1); };
    InitModule(loaders[at].module, next, loaders[at].args);
}

void GameStartEntry::UIReady() {
    StageLog("UI模块初始化完成，开始初始化其他次级模块");
    InitNow("GameFramework.LangModule");
    InitNow<Fsm::FsmManager>();
    InitNow<MineGameLogicModule>();
    InitNow<TimeModule>();
    InitNow("GameFramework.EffectModule");
    InitNow<ObjectPool::ObjectPoolManager>();
    GameFrameEntry::Initialize(GameFrameEntry::GetModule<Procedure::ProcedureManager>(),
                               scope.Guard([this] { Try([this] { ProceduresReady(); }); }));
}

void GameStartEntry::ProceduresReady() {
    GameFrameEntry::Start();
    StageLog("核心模块初始化完成");
    ApplyLogSwitch();
    Guarded("game folders", [] { GamePath::Instance().FindMineGamePath(); });
    m_TickOldResources = true;
    appHooks.setLanguages(langLibrary, static_cast<int>(appDefaultLangType));
    MsgDispatcher::SendMessage(GlobalEventType::GF_InitFinish);
    AssetSource::I().Patch(scope.Guard([this] { Try([this] { m_GameStart->InitPatchManager(); }); }));
}

void GameStartEntry::ApplyLogSwitch() {
    const bool release = GlobalData::IsReleaseVersion();
    const bool show = !release || appHooks.isLogSupported();
    CLog::SetIsShowLog(show);
    if (!release || !show) return;
    appHooks.showToast("警告：正式包开启了日志");
    appHooks.reportLogOpened();
}

void GameStartEntry::LoadConfig() {
    StageLog("LoadingUIOpen");
    appHooks.tellGameStart();
    AssetSource::I().LoadConfig(*m_GameStart, scope.Guard([this](Resources::ResourcesInfo* config) {
        StageLog("ConfigLoadOver");
        Try([=, this] { m_GameStart->InitConfig(config); });
    }));
}

void GameStartEntry::ConfigReady() {
    StageLog("开始初始化进游戏前的逻辑");
    if (AppSetting::IsGameColletion) {
        Clock::I().fixedStep = 0.02f;
        Device::SetQuality(0);
        Physics2D::gravity = {0, -9.81f};
    }
    m_GameStart->SetLayerCollisionMatrix();
    m_GameStart->MnieGameProjectSetting();
    m_GameStart->RegisterProcedure();
    m_GameStart->RegisterLogicCtr();
    appHooks.initAudio();
    GameFrameEntry::GetModule<MineGameLogicModule>()->StartRecords(
        !m_Fastmode, scope.Guard([this] { Try([this] { RecordsReady(); }); }));
}

void GameStartEntry::RecordsReady() {
    GameFrameEntry::GetModule<MineGameLogicModule>()->InitCtrl(!m_Fastmode);
    m_ModulesRunning = true;
    m_TickOldResources = false;
    StageLog("开始游戏");
    GameFrameEntry::CommonSettings();
    appHooks.reportGameStart();
    MsgDispatcher::AddEventListener(GlobalEventType::ExitGame, Bind<&GameStartEntry::ExitGame>(this));
    m_GameStart->StartGame();
}

// --- running ---

void GameStartEntry::OnUpdate() {
    if (m_IsExit) return;
    const Clock& clock = Clock::I();
    if (m_TickOldResources) GameFrameEntry::ResourcesModuleUpdate(clock.delta, clock.unscaledDelta);
    if (m_ModulesRunning) GameFrameEntry::Update(clock.delta, clock.unscaledDelta);
}

void GameStartEntry::OnLateUpdate() {
    if (m_ModulesRunning && !m_IsExit) GameFrameEntry::LateUpdate();
}

void GameStartEntry::OnAppFocus(bool focused) {
    StageLog(focused ? "游戏获得焦点" : "游戏失去焦点");
    const bool looksVideo = GlobalData::IsLookVideo;
    if (focused) GlobalData::IsLookVideo = false;  // it is over, also where the phone never says so
    if (!EnterGame) return;
    // A listener that throws must not cost the player the save below.
    if (!looksVideo) Guarded("GamePause", [&] { MsgDispatcher::SendMessage(GlobalEventType::GamePause, {!focused}); });
    if (focused || !m_AutoSaveData) return;
    SaveData();
    StageLog("数据存储完成");
}

void GameStartEntry::OnAppQuit() { SaveData(); }

// --- leaving ---

void GameStartEntry::ExitGame() {
    if (std::exchange(m_IsExit, true)) return;
    StageLog("客户端逻辑退出完成，开始释放资源");
    Guarded("audio", [] { appHooks.destroyAudio(); });
    Destroy(Owner());
    UpdateManager::Drop();
    SaveData();
    MsgDispatcher::ClearEvent();
    EnterGame = false;
}

}  // namespace GameFramework
