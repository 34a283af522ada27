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
    queue = {{"GameFramework.VersionMondule", {}}};
    for (const auto& loader : AssetSource::I().Loaders(nullptr)) queue.push_back(loader);
    for (const auto& each : queue) GameFrameEntry::GetModule(each.module);
    IsStartInitialize = true;
    InitNext();
}

void GameFrameworkLoad::InitNext() {
    InitializeNextGameFrameModule = false;
    const auto next = queue.front();
    queue.pop_front();
    GameFrameEntry::Initialize(GameFrameEntry::GetModule(next.module),
                               scope.Guard([this] { InitializeNextGameFrameModule = true; }), next.args);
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
    AssetSource::I().LoadScene(GameConst::MineGameMainScene, [] {
        // A game that can't be shown leads back to the menu; the loader has said why.
        if (Scenes::ActiveName() != GameConst::MineGameMainScene && !GameFrameEntry::GameMenuSceneName.empty())
            GameFrameEntry::BackToGameGameMenu();
    });
    GameFrameEntry::ResourcesModuleUpdate(Clock::I().delta, Clock::I().unscaledDelta);
}

}  // namespace GameFramework
