#include "shell/Main.h"

#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/lang/LangModule.h"
#include "framework/data/UserDataPrefs.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;

namespace GameCollection {

void Main::OnCreated() {
    UserDataPrefs::OnInit();
    Scenes::KeepAlways(Owner());
}

void Main::OnFirstFrame() {
    ZephSDK::SDKToolManager::Instance().U3DGameStart();
    GlobalData::appDefaultLangType = appDefaultLangType;
    GlobalData::localELangLibrary = langLibrary;
    LangModule::GetAPPLangType(langLibrary, appDefaultLangType);
    LangModule::CheckIsChinaPhone();                      // the menu asks before any game does
    GameFrameEntry::GameMenuSceneName = ChoiseGameScene;  // also the way out of a game that is started at once
    if (!JumpChoiseGame) {
        Scenes::Load(ChoiseGameScene);
        return;
    }
    std::string game = GlobalData::MineGameMainGame;
    if (game.empty()) {
        Log::Info("本地没有存储主玩发,启动默认值=" + DefaultGame);
        GlobalData::MineGameMainGame = game = DefaultGame;
    } else {
        Log::Info("启动本地存储的主玩发=" + game);
    }
    GameFrameEntry::StartGame(game, "");
}

}  // namespace GameCollection
