#pragma once
#include "common/activities/NetStratrgyBase.h"
#include "common/stores/StoreActivity.h"

namespace CommonGameModule::Activity::Store {

class StoreManager;

/// Brings the saved shelves in line with the table, and saves them.
class StoreOffStrategy : public NetStratrgyBase<StoreData, StoreActivity, StoreManager> {
public:
    void LoadData() override;
    void OnDataReceived(const std::string& text) override;
    void SaveData() override;
};

/// Keeps the stores.
class StoreManager : public CommonModuleManagerBase {
public:
    std::shared_ptr<StoreData> data;  // none before it was read

    /// Null for a store without a record.
    std::shared_ptr<StoreItemData> Store(int id) const;

    CommonGameModule::ActivityID activityID() const override { return ActivityID::Store; }
    void InitStrategy() override;
    void UpdateDataCallBack(const std::string& text) override { strategy.OnDataReceived(text); }
    void OnSave() override { strategy.SaveData(); }
    void OnRelease() override { strategy.Release(); }

private:
    StoreOffStrategy strategy;
};

/// Reads the table of stores.
class StoreConfigMgr : public ActivityConfigCustomMgr {
public:
    void OnInit(std::function<void()> done) override;
    void OnDispose() override { ActivityConfigMgr::I().dicStore.Clear(); }
};

}  // namespace CommonGameModule::Activity::Store
