#pragma once
#include "framework/core/pools/NormalPool.h"
#include "framework/data/DataManagerBase.h"
#include "games/parking/data/SaveRecords.h"
#include "games/parking/data/SkinRows.h"

namespace Proj_Tavik {

/// The looks that the player has, and the scenery that his levels are earning.
class SkinDataManager : public GameFramework::RecordManager<std::vector<GameSkinData>> {
public:
    std::vector<GameSkinData>& skinDatas = data;

    /// A copy; a new record where nothing is saved. Hand it to `SaveSkinData` to keep changes.
    GameSkinData GetGameSkinDataWithID(int skinId) const;
    void SaveSkinData(const GameSkinData& record);
    /// The player has it from now on; tasks, statistics and reports hear of it. False, and nothing, if he had it.
    bool Give(int skinId);
    bool Has(int skinId) const { return GetGameSkinDataWithID(skinId).get_status == GameSkinData::Got; }
    bool IsUnlockAll() const;
    bool CheckAllEnvSkinLevelUnlock() const;
    /// Earned, but the video isn't watched yet; ascending.
    std::vector<int> ReturnEnvSkinNeedAdUnlock() const;
    /// After each won level, with the progress since the last scenery.
    void OnCumulativeFinish(int progress);

    std::optional<GameSkinData> CurEnvUnlockingGameSkinData;  // being earned
    void ResetCurEnvUnlockingGameSkinData() { CurEnvUnlockingGameSkinData = PickEnvSkinToEarn(); }
    std::optional<GameSkinData> CurrentUnlockSkinData;  // earned by the level just won

    /// Null, with an error line, for an unknown one.
    const ISkin* GetSkinConfigByID(int skinId) const;
    /// Whether that one is new in the shop: the player can have it and hasn't chosen it yet.
    bool HasSkinRedDot(const GameSkinData& record, const ISkin& row) const;
    /// Whether the shop has something new.
    bool HaveRP() const;

    // --- rows of the shop ---
    void GetSkinItemMall(int index, std::function<void(int, SceneObject*)> callback);
    void RecycleSkinItemMall(SceneObject* row);
    void DisposeSkinItemMallPool();

    void UpdateDataCallBack(const std::string& json) override;
    void OnRelease() override { DisposeSkinItemMallPool(); }

private:
    std::optional<GameSkinData> PickEnvSkinToEarn();
    GameFramework::ObjectPool::NormalPool& Pool();
    Ref<GameFramework::ObjectPool::NormalPool> skinMallItemPool;
};

}  // namespace Proj_Tavik
