#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/core/games/ControlBase.h"
#include "framework/data/DataManagerBase.h"
#include "games/parking/data/MetaRows.h"
#include "games/parking/flow/LevelEvents.h"

namespace Proj_Tavik {

struct PopUIRegisterEvent;

struct CollectKeyData {
    bool isCollecting = false;    // the current level has a key
    std::vector<int> collectKey;  // of the running set: 1 won, 0 found in the level that is played
    int curLevelID = 20;          // whose chest was looked up last
    FIELDS(isCollecting, collectKey, curLevelID)
};

class CollectKeyManager : public GameFramework::RecordManager<CollectKeyData> {
public:
    /// A key that was found in a level that was never won is gone.
    void UpdateDataCallBack(const std::string& json) override;
};

/// Every tenth level a car carries a key; three keys open a chest.
class CollectKeyControl : public GameFramework::ControlBase<CollectKeyControl>, public LevelEvents {
public:
    using Amounts = OrderedMap<int, std::vector<int>>;  // what was drawn, by the kind of reward

    static std::vector<PopUIRegisterEvent> PopUps();
    void OnLevelBegins() override { RemoveLightKey(); }  // of a level that was left; it must be found again
    void OnRoadLevelStands() override;
    void OnRoadLevelWon() override;

    // --- the key on the board ---
    /// Whether the current level has one; the record keeps the answer.
    bool isShowKey();
    bool IsCollecting() const { return Record().isCollecting; }
    /// Puts it on one of the cars.
    void GreateKey();
    /// On the roof of its car, also when that got another look.
    void SetKeyPosition();
    bool isHasKey(const SceneObject& car) const;
    SceneObject* GetHasKeyCar() const { return car.Get(); }
    void DestroyKey();
    bool isChangeSkin = false;  // the shop has changed that of the cars
    Ref<SceneObject> car;       // that carries the key

    // --- the keys of the running set ---
    const std::vector<int>& GetKeyList() const { return Record().collectKey; }
    /// It has left the board with its car.
    void LightingKey();
    /// The level was won: the key counts.
    void CollectKey();
    /// Three open a chest, after the level that is played. Nobody is sent after a fourth one.
    bool SetIsFull() const;
    /// The level is left or lost: its key must be found again.
    void RemoveLightKey();

    // --- the chest ---
    bool CheckPopChestUI() const;
    int CurLevelID() const { return Record().curLevelID; }
    /// The level whose rewards are in the chest; those beyond the table come round again.
    int GetCurLevelID();
    const BoxRewardConfig* GetBoxRewardConfig(int level) const;
    const RewardPoolConfig* GetRewardPoolConfig(int rewardId) const;
    const RewardPoolConfig* GetCurRewardConfig(int level) const;
    /// Fills a chest.
    void RandomFreeReward();
    const Amounts* GetFreeReward() const;
    const Amounts* GetADReward() const;
    const OrderedMap<int, int>& GetBestReward() const { return bestRewardDic; }
    int GetBestTime() const { return bestTime; }
    bool isBestReward(int kind, int amount) const;
    /// What is given for a kind: a look that the player has is paid in gold.
    int SetRewardType(int kind) const;
    void InitData();
    void ClearData();
    /// Opens one more of the chests; false without a key. What isn't used stays for the next time.
    bool UseKey();
    void AddKeys(int count);
    bool isGetBestReward = false;
    int availableKey = 0, curOpenBoxTime = 0;
    static constexpr int goldRewardID = 1001;

    void OnInit() override;

private:
    void Save();
    CollectKeyData& Record() const;
    void OnKeyLoaded(SceneObject* loaded);
    void LogKeys(const char* what) const;

    Ref<CollectKeyManager> collectKeyManager;
    mutable CollectKeyData noRecord;  // before the saved one is there
    Ref<SceneObject> Canvas_Key;
    uint64_t keyAsked = 0;  // the car for which it is being loaded
    Amounts FreeRewardDic, ADRewardDic;
    OrderedMap<int, int> bestRewardDic;
    int bestTime = 0;
};

inline CollectKeyControl& Keys() { return CollectKeyControl::I(); }

}  // namespace Proj_Tavik
