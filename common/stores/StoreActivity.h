#pragma once
#include "common/activities/ActivityBase.h"
#include "common/stores/StoreRecords.h"

namespace CommonGameModule::Activity::Store {

class StoreManager;
class ChildStoreStrategyBase;
class StoreActivity;

/// One store. "CommonGameModule_Store_RefreshShopList" [store id] tells that its shelf changed,
/// "CommonGameModule_Store_RefreshSingleStore" [store id] that it was restocked.
class ChildStoreActivity : public ChildActivityBase<StoreItemData> {
public:
    std::shared_ptr<StoreItemData> storeData;
    Ref<StoreActivity> storeActivity;

    void EarlyOnInit(std::shared_ptr<StoreItemData> store) { storeData = std::move(store); }
    void UpdateStoreData(std::shared_ptr<StoreItemData> store);

    void OnFirstInit() override;
    void OnLaunch() override;
    void OnLaunchOnceEnter() override;
    void OnReset() override;
    void OnDispose() override;

private:
    std::shared_ptr<ChildStoreStrategyBase> strategy;
};

/// All stores. Screens show `storeDic`: the launched ones by id.
class StoreActivity : public ActivityBase {
public:
    OrderedMap<int, Ref<ChildStoreActivity>> storeActivities, otherActivities;
    OrderedMap<int, std::shared_ptr<StoreItemData>> storeDic, otherDic;

    void OnFirstInit() override;
    void OnDispose() override;
    /// The stores were loaded anew.
    void ApplyStoreData(const StoreData& record);

private:
    ChildStoreActivity* AddStore(int id, const std::shared_ptr<StoreItemData>& store, bool own);
    void OnProductReward(const Args& args);
};

}  // namespace CommonGameModule::Activity::Store
