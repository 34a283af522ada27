#include "common/stores/StoreManager.h"

#include "common/items/GlobalItemManager.h"
#include "common/statistics/StatistUtils.h"
#include "framework/data/ConfigRead.h"

namespace CommonGameModule::Activity::Store {

// --- records ---

const GameProductConfig* ShopData::Config() const { return ItemConfigMgr::Instance().GetGameProductConfig(configId); }
const PubStoreConfig* StoreItemData::Config() const { return ActivityConfigMgr::I().GetStoreConfig(id); }

void StoreItemData::ResetExtraRefreshTimes() {
    const auto* row = Config();
    extraRefreshNumList.assign(row ? row->ExtraRefreshTimeArray.size() : 0, 0);
}

// --- the manager ---

std::shared_ptr<StoreItemData> StoreManager::Store(int id) const {
    if (data)
        for (const auto& store : data->datas)
            if (store->id == id) return store;
    return nullptr;
}

void StoreManager::InitStrategy() {
    strategy.InitData(
        [this](const std::shared_ptr<StoreData>& record) {
            data = record;
            // At the start it makes its stores by itself, once their activities can begin.
            if (auto* stores = strategy.Activity(); stores && stores->data) stores->ApplyStoreData();
        },
        activityID());
}

// --- loading and saving ---

void StoreOffStrategy::LoadData() {
    RequestData(true);
    if (!moduleData) OnDataReceived({});  // nothing on the device can be read
}

void StoreOffStrategy::OnDataReceived(const std::string& text) {
    auto record = std::make_shared<StoreData>();
    if (!text.empty() && !ActivityUtils::ReadRecord(text, *record)) return mgr->KeepAside(text);
    moduleData = std::move(record);
    const auto& rows = ActivityConfigMgr::I().dicStore;
    auto& stores = moduleData->datas;
    // A table that is missing today must not cost the player what he was offered once in a life.
    if (!rows.Empty()) std::erase_if(stores, [&](const auto& store) { return !rows.Has(store->id); });
    for (const auto& [id, row] : rows)
        if (std::none_of(stores.begin(), stores.end(), [id = id](const auto& store) { return store->id == id; }))
            stores.emplace_back()->id = id;

    for (const auto& store : stores) {
        for (const int product : std::exchange(store->shopIdList, {})) {
            ShopData& offer = *store->shopDataList.emplace_back();
            offer.storeId = store->id;
            offer.configId = product;
        }
        for (const auto& offer : store->shopDataList)
            offer->uid = GlobalItemManager::Instance().GetOrCreateProductUserData(offer->uid, offer->configId).UID();
    }
    updateData(moduleData);
}

void StoreOffStrategy::SaveData() {
    if (moduleData) mgr->SaveText(ActivityUtils::GZipCompressString(ToJson(*moduleData)));
}

// --- the table ---

void StoreConfigMgr::OnInit(std::function<void()> done) {
    GameFramework::ConfigRead::readConfig(ActivityConfigMgr::I().dicStore);
    if (done) done();
}

}  // namespace CommonGameModule::Activity::Store
