#include "common/stores/StoreActivity.h"

#include "common/items/GlobalItemManager.h"
#include "common/items/ItemMsg.h"
#include "common/messages/CommonMsgDispatcher.h"
#include "common/stores/ChildStoreOffStrategy.h"
#include "common/stores/StoreManager.h"
#include "common/stores/StoreMsg.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "sdk/managers/ReportManager.h"

using GameFramework::MsgDispatcher;

namespace CommonGameModule::Activity::Store {

namespace {

constexpr int storeActivityId = static_cast<int>(ActivityID::Store);

}  // namespace

// --- one store ---

ChildStoreActivity::ChildStoreActivity() = default;
ChildStoreActivity::~ChildStoreActivity() = default;

void ChildStoreActivity::UpdateStoreData(std::shared_ptr<StoreItemData> store) {
    storeData = std::move(store);
    CommonMsgDispatcher::SendMessage(StoreMsg::ShelfChanged, {storeData->id});
}

void ChildStoreActivity::OnFirstInit() {
    if (!storeData) return;
    strategy = std::make_unique<ChildStoreOffStrategy>(*this);
    CommonMsgDispatcher::SendMessage(StoreMsg::ShelfChanged, {storeData->id});
}

void ChildStoreActivity::OnLaunch() {
    RegisterLaunched();
    OnReset();
}
void ChildStoreActivity::OnLaunchOnceEnter() {
    ActivityBase::OnLaunchOnceEnter();
    RegisterLaunched();
}
void ChildStoreActivity::OnReset() {
    if (strategy) strategy->OnReset();
}
void ChildStoreActivity::OnDispose() { strategy = nullptr; }

void ChildStoreActivity::RegisterLaunched() {
    auto* stores = ActivityControl::I().GetActivity<StoreActivity>(storeActivityId);
    if (!stores || !storeData || !config()) return;
    for (const int parent : config()->parentActivityID)
        (parent == storeActivityId ? stores->storeDic : stores->otherDic).Add(activityId, storeData);
}

// --- all stores ---

void StoreActivity::OnFirstInit() {
    MsgDispatcher::AddEventListener(ItemMsg::ProductReward, Bind<&StoreActivity::OnProductReward>(this));
    ApplyStoreData();
}
void StoreActivity::OnDispose() {
    MsgDispatcher::RemoveEventListener(ItemMsg::ProductReward, Bind<&StoreActivity::OnProductReward>(this));
}

void StoreActivity::ApplyStoreData() {
    const auto manager = GameFramework::DataManagerPool::GetModel<StoreManager>();
    if (!manager || !manager->data) return;
    storeDic.Clear();
    otherDic.Clear();
    const ActivityConfigMgr& tables = ActivityConfigMgr::I();
    for (const auto& [id, row] : tables.activityDic)
        if (const auto store = tables.dicStore.Has(id) ? manager->Store(id) : nullptr)
            Put(id, store, row.HasParent(storeActivityId));
    for (const auto& [id, row] : tables.dicStore)
        if (!tables.activityDic.Has(id) && row.type != 0 && row.type != storeActivityId)
            CLog::Error(Format("商城id:{0}的type字段不正确，活动管理表无法找到type对应的活动id:{1}", id, row.type));
}

void StoreActivity::Put(int id, const std::shared_ptr<StoreItemData>& store, bool own) {
    auto& activities = own ? storeActivities : otherActivities;
    if (const auto* known = activities.Find(id); known && *known) {
        (*known)->UpdateStoreData(store);
    } else {
        auto* added = New<ChildStoreActivity>();
        ActivityControl::I().AddChild(id, added);
        if (own) AddChild(added);
        activities.Put(id, added);
        added->storeData = store;
        added->Init(id);
    }
    if (activities.At(id)->IsLaunched()) (own ? storeDic : otherDic).Put(id, store);
}

/// [purchase record, ...]
void StoreActivity::OnProductReward(const Args& args) {
    const auto record = GlobalItemManager::Instance().GetUserProductData(args[0].As<int>());
    const auto* product = record ? ItemConfigMgr::Instance().dicGameProduct.Find(record->productId) : nullptr;
    const auto* row = product ? ActivityConfigMgr::I().activityDic.Find(product->storeID) : nullptr;
    const auto* store = row ? ActivityConfigMgr::I().dicStore.Find(product->storeID) : nullptr;
    if (!store) return;
    auto& reports = ZephSDK::ReportManager::Instance();
    const auto report = reports.GetNewReportJsonData<ZephSDK::NewReport::JsonProperties::activity_reward>(true, false);
    report->activity_name = store->name.GetValue(GameFramework::ELangType::ZH_CN);
    report->activity_father_name = row->GetParentReportStr();
    report->activity_param1 = ToText(product->id);
    report->activity_param2 = ToText(record->TotleBuyTimes());
    reports.NewReport_activity_reward(report);
}

}  // namespace CommonGameModule::Activity::Store
