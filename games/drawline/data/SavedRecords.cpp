#include "games/drawline/data/SavedRecords.h"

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

}  // namespace Proj_Quib::Skin
