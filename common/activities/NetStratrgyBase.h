#pragma once
#include "common/activities/ActivityConfigMgr.h"
#include "common/activities/ActivityControl.h"
#include "common/activities/CommonModuleManagerBase.h"
#include "framework/data/DataManagerPool.h"

namespace CommonGameModule {

/// How a data manager of the shared modules comes by its record: `InitData` asks for the saved text, `OnDataReceived`
/// makes the record of it and hands that to `updateData`, `SaveData` writes it.
template <class TData, class TActivity, class TManager>
class NetStratrgyBase {
public:
    using UpdateAction = std::function<void(const std::shared_ptr<TData>&)>;

    virtual ~NetStratrgyBase() = default;
    virtual void OnDataReceived(const std::string& text) = 0;
    virtual void LoadData() = 0;
    virtual void Release() {}  // its manager goes
    virtual void SaveData() = 0;

    /// Loads nothing for an activity that the table lacks.
    void InitData(UpdateAction update, ActivityID id) {
        updateData = std::move(update);
        activityId = id;
        mgr = GameFramework::DataManagerPool::GetModel<TManager>();
        if (ActivityConfigMgr::I().activityDic.Has(static_cast<int>(id))) LoadData();
    }
    void RequestData(bool fromServer) { mgr->UpdataData(fromServer); }
    /// Null before the activities are made.
    TActivity* Activity() const {
        auto* control = ActivityControl::TryGet();
        return control ? control->GetActivity<TActivity>(static_cast<int>(activityId)) : nullptr;
    }

protected:
    Ref<TManager> mgr;
    UpdateAction updateData;
    std::shared_ptr<TData> moduleData;  // none before it was read
    ActivityID activityId{};
};

}  // namespace CommonGameModule
