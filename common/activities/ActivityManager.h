#pragma once
#include "common/activities/CommonModuleManagerBase.h"

namespace CommonGameModule {

/// Keeps how far each activity has come.
class ActivityManager : public CommonModuleManagerBase {
public:
    std::optional<ActivityData> activityData;  // none before it was read
    bool isDirty = false;
    bool isInitStrategy = false;  // the managers of tasks and stores are made

    ActivityID activityID() const override { return {}; }
    void InitStrategy() override;
    void UpdateDataCallBack(const std::string& text) override;
    void OnSave() override;

private:
    /// Brings the record in line with the table.
    void Reconcile(ActivityData& record);
};

}  // namespace CommonGameModule
