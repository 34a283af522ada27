#pragma once
#include "common/activities/ActivityBase.h"
#include "common/stores/StoreRecords.h"

namespace CommonGameModule::Activity::Store {

class ChildStoreOffStrategy;
class StoreActivity;

/// One store. What changes is told on `CommonMsgDispatcher`, as `StoreMsg` has it.
class ChildStoreActivity : public ChildActivityBase<StoreItemData> {
public:
    std::shared_ptr<StoreItemData> storeData;
    ChildStoreActivity();
    ~ChildStoreActivity() override;
    void UpdateStoreData(std::shared_ptr<StoreItemData> store);

    void OnFirstInit() override;
    void OnLaunch() override;
    void OnLaunchOnceEnter() override;
    void OnReset() override;
    void OnDispose() override;

private:
    void RegisterLaunched();
    std::unique_ptr<ChildStoreOffStrategy> strategy;
};

/// All stores. Screens show `storeDic`: the launched ones by id.
class StoreActivity : public ActivityBase {
public:
    OrderedMap<int, Ref<ChildStoreActivity>> storeActivities, otherActivities;
    OrderedMap<int, std::shared_ptr<StoreItemData>> storeDic, otherDic;

    void OnFirstInit() override;
    void OnDispose() override;
    /// Makes the stores, and gives them their records, also those that were loaded anew.
    void ApplyStoreData();

private:
    /// `own`: it belongs to this activity, and to no other.
    void Put(int id, const std::shared_ptr<StoreItemData>& store, bool own);
    void OnProductReward(const Args& args);
};

}  // namespace CommonGameModule::Activity::Store
