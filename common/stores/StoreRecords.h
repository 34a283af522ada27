#pragma once
#include "common/activities/ActivityConfigMgr.h"
#include "common/activities/SharedRecord.h"
#include "common/items/ItemConfigRows.h"

namespace CommonGameModule::Activity::Store {

/// One offer on a shelf.
struct ShopData {
    int uid = 0;  // of the product's purchase record
    int storeId = 0;
    int configId = 0;
    int64_t expireTimeStamp = 0;  // 0 is never
    FIELDS(uid, storeId, configId, expireTimeStamp)

    /// Null, with a line in the log, for a product that is gone.
    const GameProductConfig* Config() const;
};

/// One store and what stands on its shelf, in the order in which it is shown.
struct StoreItemData {
    int id = 0;
    std::vector<int> shopIdList;  // of older saves
    SharedList<ShopData> shopDataList;
    int64_t nextRefreshTimeStamp = 0;
    std::vector<int> extraRefreshNumList;
    int videoTimes = 0;
    FIELDS(id, shopIdList, shopDataList, nextRefreshTimeStamp, extraRefreshNumList, videoTimes)

    const PubStoreConfig* Config() const;
    void ResetExtraRefreshTimes();
};

struct StoreData {
    SharedList<StoreItemData> datas;
    FIELDS(datas)
};

}  // namespace CommonGameModule::Activity::Store
