#pragma once
#include "framework/data/DataManagerBase.h"

namespace Proj_Pelk {

struct GameSkinData {
    int skin_id = 0;
    int get_status = 0;  // 1: the player owns it
    FIELDS(skin_id, get_status)
};

struct SkinData {
    int carSkinId = 1001;
    std::vector<GameSkinData> gameSkinDatas;
    int envSkinId = 2001;
    FIELDS(carSkinId, gameSkinDatas, envSkinId)
};

/// Which skins the player owns, and which he uses.
class SkinDataManager : public GameFramework::RecordManager<SkinData> {
public:
    /// Each skin of the table has an entry from then on.
    void UpdateDataCallBack(const std::string& json) override;
    /// Made where there is none.
    GameSkinData& GetGameSkinDataWithID(int skinId);
    std::vector<GameSkinData>& GameSkinDatas() { return data.gameSkinDatas; }
    int CarSkinID() const { return data.carSkinId; }
    void SetCarSkinID(int skinId) { data.carSkinId = skinId; }
    int EnvSkinId() const { return data.envSkinId; }
};

}  // namespace Proj_Pelk
