#include "games/colourparking/data/SkinDataManager.h"

#include "games/colourparking/data/ConfigMgr.h"

namespace Proj_Pelk {

void SkinDataManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    for (const auto& [id, row] : ConfigMgr::Instance().dicSkinMall) {
        GameSkinData& saved = GetGameSkinDataWithID(id);
        if (row.Is(SkinUnlockTP::Owned)) saved.get_status = 1;
    }
    OnSave();
}

GameSkinData& SkinDataManager::GetGameSkinDataWithID(int skinId) {
    for (GameSkinData& each : data.gameSkinDatas)
        if (each.skin_id == skinId) return each;
    return data.gameSkinDatas.emplace_back(GameSkinData{skinId, 0});
}

}  // namespace Proj_Pelk
