#include "games/drawline/data/SavedRecords.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/DataManagerPool.h"
#include "games/drawline/data/Messages.h"

using namespace GameFramework;

namespace Proj_Quib {

void PurseManager::SetCoins(int coins) {
    GlobalData::CommonGold = coins;
    MsgDispatcher::SendMessage(Msg::RefreshSkinItem);
    MsgDispatcher::SendMessage(Msg::RefreshSkinUIBtn);
}

}  // namespace Proj_Quib

namespace Proj_Quib::Skin {

void SkinManager::OnInit() {
    type_id_configMapping.Clear();
    for (const auto& [id, row] : ConfigMgr::Instance().dicSkin)
        type_id_configMapping[SkinConfig::TypeOf(id)].Put(id, row);
    NewPlayerRecord::OnInit();
}

SkinData SkinManager::NewPlayer() const {
    SkinData data;
    for (const auto& [type, skins] : type_id_configMapping) data.choosedSkinList.push_back(skins.Nth(0).first);
    data.areUnlockedSkin = data.choosedSkinList;
    return data;
}

const SkinData& SkinManager::Worn() {
    static const SkinData none;
    const auto saved = DataManagerPool::GetModel<SkinManager>();
    return saved ? saved->data : none;
}

}  // namespace Proj_Quib::Skin
