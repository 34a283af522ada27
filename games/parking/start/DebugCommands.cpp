#include "games/parking/start/DebugCommands.h"

#include "common/messages/DebugCostomControl.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/city/GlobalRegisterControl.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/race/RaceControl.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/travel/TravelControl.h"

using GameFramework::MsgDispatcher;

namespace Proj_Tavik {

namespace {

void Add(const char* label, std::function<void()> action) {
    CommonGameModule::DebugCostomControl::AddFunction(
        label, Delegate<std::string>([action](const std::string&) { action(); }));
}
void AddWithNumber(const char* label, std::function<void(int)> action) {
    CommonGameModule::DebugCostomControl::AddNumberFunction(label, std::move(action));
}

void PassLevel() {
    GameManager* game = GameManager::Instance();
    if (!game || GlobalRegisterControl::InCity()) return;
    if (CollectKeyControl::I().IsCollecting() && Levels().Mode().facts.isOnRoad) CollectKeyControl::I().LightingKey();
    game->GameEnd();
}

void AddItem(int item, int count) { CommonGameModule::GlobalItemManager::Instance().AddRewards({{item, count}}); }

void GetAllSkins() {
    for (const auto& [id, row] : Tables().dicSkinMallAfterProcessCheck) {
        GameSkinData record = Skins().GetGameSkinDataWithID(id);
        record.get_status = GameSkinData::Got;
        Skins().SaveSkinData(record);
    }
    Skins().ResetCurEnvUnlockingGameSkinData();
}

}  // namespace

void AddDebugCommands() {
    Add("快速通关", PassLevel);
    AddWithNumber("设置关卡ID", [](int level) { Levels().Mode().JumpTo(level); });
    AddWithNumber("设置Boss关卡ID", [](int id) { Levels().GM_SetBossID(id); });
    AddWithNumber("加金币", [](int count) { AddItem(ItemManager::Gold, count); });
    AddWithNumber("加时间券", [](int count) { AddItem(ItemManager::TimeTicket, count); });
    AddWithNumber("加步数券", [](int count) { AddItem(ItemManager::StepTicket, count); });
    Add("一键解锁所有皮肤", GetAllSkins);
    AddWithNumber("设置限时", [](int seconds) { Levels().GM_SetLimitTime(seconds); });
    AddWithNumber("设置限步", [](int steps) { Levels().GM_SetLimitStep(steps); });
    AddWithNumber("一键解锁普通挑战关卡",
                  [](int id) { Levels().m_challengeLevelDataManager->GMUnlockChallengeDatas_Normal(id); });
    AddWithNumber("一键解锁困难挑战关卡",
                  [](int id) { Levels().m_challengeLevelDataManager->GMUnlockChallengeDatas_Hard(id); });
    Add("一键刷新任务", [] { MsgDispatcher::SendMessage(Msg::RefreshAllTask); });
    Add("一键完成所有任务", [] { MsgDispatcher::SendMessage(Msg::CompleteAllTask); });
    Add("一键解锁所有明信片", [] { TravelControl::I().UnLockAllPostcard(); });
    Add("一键解锁所有等级(圣诞)", [] { ActControl::I().GM_UnLockAllChristmasItem(); });
    AddWithNumber("增加圣诞袜", [](int count) { ActControl::I().AddCollectItem(2001014, count); });
    Add("竞速活动一键失败", [] { RaceControl::I().GMSetRaceFailure(); });
    AddWithNumber("增加公路活动积分5分", [](int score) { ActControl::I().AddRoadTripScore(score); });
}

}  // namespace Proj_Tavik
