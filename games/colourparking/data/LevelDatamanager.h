#pragma once
#include "framework/data/DataManagerBase.h"
#include "games/colourparking/data/ConfigRows.h"

namespace Proj_Pelk {

struct CollectionData {
    int collectinID = 0;
    int getStatus = 0;  // 1: the player has it
    FIELDS(collectinID, getStatus)
};

struct CurrentLevels {
    int currentid = 1;    // the level to play next
    int unlocklevel = 1;  // unused, but kept in old texts
    std::vector<CollectionData> collectionDatas;
    int curUnlockingCollectionId = -1;  // won with the last level and not yet shown
    FIELDS(currentid, unlocklevel, collectionDatas, curUnlockingCollectionId)
};

/// How far the player is, and what he has collected on the way.
class LevelDatamanager : public GameFramework::RecordManager<CurrentLevels> {
public:
    void UpdateDataCallBack(const std::string& json) override;
    void OnSave() override;

    int GetLevelId() const { return data.currentid; }
    /// Saved at once.
    void Jump(int levelId);
    /// The caller saves.
    void NextLevel();
    /// Tells the statistics the current level.
    void InitStatChapter() const;

    // --- collection; nothing here saves ---
    std::vector<CollectionData>& CollectionDatas() { return data.collectionDatas; }
    /// Null, with an error line, for one that has left the table.
    const CollectionConfig* GetCollectionConfig(int id) const;
    CollectionData& GetOrAddCollectionData(int id);
    /// The next one to be won; null when the player has all.
    const CollectionConfig* GetUnlockingCollectionConfig() const;
    void UnlockCollection(int id);
    void SetCurUnlockingCollection(int id) { data.curUnlockingCollectionId = id; }
    int CurUnlockingCollectionId() const { return data.curUnlockingCollectionId; }
};

}  // namespace Proj_Pelk
