#include "games/colourparking/start/DebugCommands.h"

#include "common/messages/DebugCostomControl.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/toolkit/ItemControl.h"

using GameFramework::MsgDispatcher;

namespace Proj_Pelk {

namespace {

void SetLevel(int level) { MsgDispatcher::SendMessage(Msg::Selectlevel, {level}); }
void AddGold(int coins) { ItemControl::I().AddItem(CommonGameModule::ItemConst::ItemId_Gold, coins); }

void UnlockAllSkins(const std::string&) {
    for (const auto& [id, row] : ConfigMgr::Instance().dicSkinMall) ItemControl::I().AddItem(row.itemID, id);
}

void UnlockAllCollection(const std::string&) {
    for (const auto& [id, row] : ConfigMgr::Instance().dicCollection)
        LevelControl::I().mlevelDatamanager->UnlockCollection(id);
}

/// From the next level on.
void SetChannel(int type) { LevelControl::I().levelType = type == 0 ? 0 : 1; }

}  // namespace

void AddDebugCommands() {
    if (GameFramework::GlobalData::IsReleaseVersion()) return;
    const auto add = [](const char* label, Delegate<std::string> action) {
        CommonGameModule::DebugCostomControl::AddFunction(label, std::move(action));
    };
    const auto addWithNumber = &CommonGameModule::DebugCostomControl::AddNumberFunction;
    add("GameEnd-快速通关", [] {
        if (GameManager* game = GameManager::Instance()) game->GameEnd(true);
    });
    addWithNumber("SetLevel-设置关卡ID", &SetLevel);
    addWithNumber("AddGold-添加金币", &AddGold);
    add("UnlockAllSkin-解锁所有皮肤", &UnlockAllSkins);
    add("UnlockAllCollection-解锁所有收藏品", &UnlockAllCollection);
    addWithNumber("SetChannel-切换渠道(a包:0,b包:1),下一关开始生效", &SetChannel);
}

}  // namespace Proj_Pelk
