#pragma once
#include "common/activities/ActivityRecords.h"
#include "framework/data/DataManagerBase.h"

namespace CommonGameModule {

/// Keeps the record of one shared module. Made by name when the activity table holds its activity:
/// `registry.Add<TaskMgr>({CommonModuleManager()})`.
class CommonModuleManagerBase : public GameFramework::DataManagerBase {
public:
    std::string DataKey() const override { return "CommonGameModule" + DataManagerBase::DataKey(); }
    void OnInit() override {}
    void OnSave() override {}
    void OnRelease() override {}

    virtual ActivityID activityID() const = 0;
    /// Loads the record.
    virtual void InitStrategy() {}

    void SaveText(const std::string& text) { SaveLocalData(text); }
    /// The text couldn't be understood.
    void KeepAside(const std::string& text);
};
std::string CommonModuleManager(const std::string& gameName = {});

}  // namespace CommonGameModule
