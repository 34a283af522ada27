#include "games/parking/city/GameColletionHelp.h"

#include "engine/device/Device.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/tools/CLog.h"
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/data/Messages.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/BoardMode.h"
#include "games/parking/street/GameManager.h"

using namespace GameFramework;

namespace Proj_Tavik {

void GameColletionHelp::ToCity() {
    const GameManager* game = GameManager::Instance();
    if (game && game->Mode().facts.outlastsCity)
        SwitchToCityGame(game->levelID, game->gameMode(), GameNameEnum::weskal);
    else
        SwitchToCityGame(GameNameEnum::weskal);
}

void GameColletionHelp::SwitchToCityGame(int challengeId, GameMode mode, GameNameEnum game) {
    UserDataPrefs::SetString("LeaveTavikState", Format("{0}|{1}", challengeId, EnumName(mode)));
    SwitchToCityGame(game);
}

void GameColletionHelp::SwitchToCityGame(GameNameEnum game) {
    CLog::Log(Format("开始跳转:{0}", EnumName(game)));
    if (game == GameNameEnum::weskal) Store::Set("FirstEnterWeskel", 1);
    AdMediator::HideBanner();
    MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::WeskelGameModel});
}

bool GameColletionHelp::TaskIsCom() {
    const auto& rows = Tables().dicGameTask;
    for (const GameTask& task : Tasks().gameTaskGroup.gameTasks)
        if (const GameTaskConfig* row = rows.Find(task.taskID); row && task.taskProgress >= row->target) return true;
    return false;
}

bool GameColletionHelp::HaveRed_weskel() {
    if (TaskIsCom()) return true;
    for (const AreaData& area : User().game_weskel_areaDatas)
        if (!area.IsUnlock && area.UnlockLevel < Levels().GetlevelID() && area.UnlockCost <= User().GetGold())
            return true;
    for (const auto& [id, area] : BuildAreaControl::I().Areas()) {
        const AreaConfig* row = Tables().dicArea.Find(id);
        const DecorateConfig* building = BuildAreaManager::BuildingOf(id);
        if (row && building && !area.IsBuilt() && row->unlockLevel <= Levels().GetlevelID() &&
            building->price <= User().GetGold())
            return true;
    }
    return Store::Int("FirstEnterWeskel") == 0;
}

}  // namespace Proj_Tavik
