#include "framework/core/games/GameFrameworkLoad.h"

#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/games/GameStartEntry.h"
#include "framework/core/games/KnownGames.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GameConst.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"

namespace GameFramework {

void GameFrameworkLoad::OnCreated() { appHooks.closeAllWindows(); }

void GameFrameworkLoad::OnFirstFrame() {
    appHooks.setStartGameAction(scope.Guard([this](const std::string& gameName) {
        if (std::find(knownGames.begin(), knownGames.end(), gameName) == knownGames.end()) {
            CLog::Error("非法的游戏名称，长度=" + std::to_string(gameName.size()));
            return;
        }
        // While the modules of one game still start, another one begins with its own.
        if (!GameFrameEntry::GetAllModule().empty()) return GameFrameEntry::StartGame(gameName, {});
        GlobalData::MineAppName = gameName;
        StartGame();
    }));
    CLog::Log("进入到GameFrameworkLoad场景");
    for (GameStartEntry* entry : Scenes::FindComponents<GameStartEntry>(true)) {
        entry->ExitGame();
        DestroyNow(entry->Owner());  // a start that still waits would go on in this frame, without modules
    }
    GameFrameEntry::Shutdown();

    const bool noGameOfOurs = GlobalData::MineAppName == "-1";
    if (GameFrameEntry::IsGoGameMenu) {
        if (noGameOfOurs)
            appHooks.goUnionGameHome();
        else if (GameFrameEntry::GameMenuSceneName.empty())
            CLog::Error("游戏菜单场景是空的");
        else
            Scenes::Load(GameFrameEntry::GameMenuSceneName);
    } else if (!noGameOfOurs) {
        StartGame();
    } else if (!std::exchange(IsFirstEnterLoadScene, false)) {  // the first time the SDK's own screen is up already
        appHooks.showUnionGame(GlobalData::EngineType, GlobalData::GameName);
    }
}

void GameFrameworkLoad::StartGame() {
    AppSetting::SetMineGameName(GlobalData::MineAppName);
    ClassRegistry::I().home = GlobalData::MineAppName;
    GameFrameEntry::GetModule("GameFramework.VersionMondule");
    if (AppSetting::UseNewRes) {
        GameFrameEntry::GetModule("GameFramework.YOResourcesModule");
    } else {
        GameFrameEntry::GetModule("GameFramework.AssetbundleModule");
        GameFrameEntry::GetModule("GameFramework.Resources.ResourcesModule");
    }
    const auto modules = GameFrameEntry::GetAllModule();
    queue = {modules.begin(), modules.end()};
    IsStartInitialize = true;
    InitNext();
}

void GameFrameworkLoad::InitNext() {
    InitializeNextGameFrameModule = false;
    const Ref<GameFrameModule> module = queue.front();
    queue.pop_front();
    const bool isPackageLoader = module.Get() == GameFrameEntry::HaveModule("GameFramework.YOResourcesModule");
    constexpr int hostPlayMode = 3;
    GameFrameEntry::Initialize(module.Get(), scope.Guard([this] { InitializeNextGameFrameModule = true; }),
                               isPackageLoader ? Args{hostPlayMode, TeamType::Team3} : Args{});
}

void GameFrameworkLoad::OnUpdate() {
    if (!IsStartInitialize || !InitializeNextGameFrameModule) return;
    if (!queue.empty()) {
        InitNext();
        return;
    }
    IsStartInitialize = InitializeNextGameFrameModule = false;
    CLog::Log("模块Initialize完成");
    GameFrameEntry::Start();
    if (appHooks.loadGameScene)
        appHooks.loadGameScene(GameConst::MineGameMainScene);
    else
        Scenes::Load(GameConst::MineGameMainScene);
    GameFrameEntry::ResourcesModuleUpdate(Clock::I().delta, Clock::I().unscaledDelta);
}

}  // namespace GameFramework
